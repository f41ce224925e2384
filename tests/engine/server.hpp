#pragma once
// A tiny web server on this machine that notes what it is asked and always answers the same.
#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/core/world.hpp"

class WebServer {
 public:
  explicit WebServer(std::string status = "200 OK", std::string body = "thanks")
      : answer_("HTTP/1.1 " + status + "\r\nConnection: close\r\nContent-Length: " +
                std::to_string(body.size()) + "\r\n\r\n" + body) {
    setenv("no_proxy", "127.0.0.1", 1);
    socket_ = ::socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(place);
    bind(socket_, reinterpret_cast<sockaddr*>(&place), size);
    listen(socket_, 16);
    getsockname(socket_, reinterpret_cast<sockaddr*>(&place), &size);
    port_ = ntohs(place.sin_port);
    thread_ = std::thread([this] { serve(); });
  }
  ~WebServer() { close(); }

  /// From now on nobody answers here.
  void close() {
    if (!thread_.joinable()) return;
    shutdown(socket_, SHUT_RDWR);
    thread_.join();
    ::close(socket_);
  }

  std::string address() const { return "http://127.0.0.1:" + std::to_string(port_); }
  /// As "POST /path body" or "GET /path?query ", in the order of their coming.
  std::vector<std::string> requests() {
    std::lock_guard lock(mutex_);
    return requests_;
  }

  /// Lets the game run until that has come true; false when it doesn't within some seconds.
  static bool wait(const std::function<bool()>& come) {
    for (int i = 0; i < 3000; ++i) {
      if (come()) return true;
      eng::world().step();
      std::this_thread::sleep_for(std::chrono::milliseconds(2));
    }
    return false;
  }

 private:
  void serve() {
    for (int peer; (peer = accept(socket_, nullptr, nullptr)) >= 0; ::close(peer)) {
      std::string heard;
      char bytes[4096];
      while (!isWhole(heard)) {
        ssize_t count = read(peer, bytes, sizeof(bytes));
        if (count <= 0) break;
        heard.append(bytes, size_t(count));
      }
      {
        std::lock_guard lock(mutex_);
        requests_.push_back(heard.substr(0, heard.find(" HTTP/")) + " " + heard.substr(endOfHead(heard)));
      }
      if (write(peer, answer_.data(), answer_.size()) < 0) break;
    }
  }
  static size_t endOfHead(const std::string& heard) {
    size_t end = heard.find("\r\n\r\n");
    return end == heard.npos ? heard.size() : end + 4;
  }
  static bool isWhole(const std::string& heard) {
    if (heard.find("\r\n\r\n") == heard.npos) return false;
    size_t length = heard.find("Content-Length: ");
    return length == heard.npos || heard.size() >= endOfHead(heard) + std::stoul(heard.substr(length + 16));
  }

  std::string answer_;
  int socket_ = -1, port_ = 0;
  std::mutex mutex_;
  std::vector<std::string> requests_;
  std::thread thread_;
};
