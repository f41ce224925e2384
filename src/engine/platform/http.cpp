/*
 * Sends GET and POST requests through curl on one thread of its own and hands the replies back to
 * the game's. A request is queued under the mutex, taken over by the courier's thread and filled
 * in there until its done flag is set; the condition given to world().when() reads that flag, and
 * the callback gets the reply. Shared pointers keep the request alive for whichever side still
 * needs it.
 */
#include "engine/platform/http.hpp"

#include <curl/curl.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "engine/core/world.hpp"

namespace eng::Http {

namespace {

constexpr long secondsToConnect = 10, secondsInAll = 30;

struct Request {
  std::string address, form;
  bool isPost;
  Reply reply;
  char error[CURL_ERROR_SIZE] = "";
  std::atomic<bool> done = false;  // from then on the reply belongs to the game's thread
};
using Shared = std::shared_ptr<Request>;

// curl calls this for each piece of the body as it arrives; returning another number than it was
// given would break off the transfer.
size_t receive(char* bytes, size_t, size_t count, void* request) {
  static_cast<Request*>(request)->reply.body.append(bytes, count);
  return count;
}

/// The thread that all requests travel on.
class Courier {
 public:
  Courier() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
    thread_ = std::jthread([this](std::stop_token stop) { work(stop); });
  }
  /// What is still on its way is given up.
  ~Courier() {
    thread_.request_stop();
    curl_multi_wakeup(multi_);
    thread_.join();
    // Only after the join may this thread touch travelling_, which has no lock.
    for (auto& [easy, request] : travelling_) release(easy);
    curl_multi_cleanup(multi_);
    curl_global_cleanup();
  }

  void send(Shared request) {
    std::lock_guard lock(mutex_);
    fresh_.push_back(std::move(request));
    // Without this a new request could wait for the poll to run out, up to 1000 milliseconds. A
    // wakeup that comes just before the poll is not lost: it makes that poll return at once.
    curl_multi_wakeup(multi_);
  }

 private:
  void work(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
      takeFresh();
      int running = 0;
      curl_multi_perform(multi_, &running);
      settle();
      curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
  }

  void takeFresh() {
    std::vector<Shared> fresh;
    {
      std::lock_guard lock(mutex_);
      // Swapping keeps the lock short, so send() doesn't wait while transfers are set up.
      fresh.swap(fresh_);
    }
    for (auto& request : fresh) begin(request);
  }

  void begin(const Shared& request) {
    CURL* easy = curl_easy_init();
    curl_easy_setopt(easy, CURLOPT_URL, request->address.c_str());
    curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // or all wait for a name server that keeps silent
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT, secondsToConnect);
    curl_easy_setopt(easy, CURLOPT_TIMEOUT, secondsInAll);
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, request->error);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, request.get());
    if (request->isPost) {
      curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request->form.size()));
      // curl doesn't copy the form, so it has to live until the transfer ends. The entry in
      // travelling_ sees to that, as it does for the reply and the error buffer.
      curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request->form.c_str());
    }
    travelling_.emplace(easy, request);
    curl_multi_add_handle(multi_, easy);
  }

  void settle() {
    int left = 0;
    while (CURLMsg* message = curl_multi_info_read(multi_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      CURL* easy = message->easy_handle;
      // Copied now, because the message is no longer valid once the handle is removed.
      CURLcode result = message->data.result;
      auto request = std::move(travelling_.extract(easy).mapped());
      long status = 0;
      curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
      // For curl a 404 is a transfer that went well, so its status is made the error here, while
      // its body stays in the reply. Redirects aren't followed, so a 302 ends as an error too.
      if (result != CURLE_OK)
        request->reply.error = *request->error ? request->error : curl_easy_strerror(result);
      else if (status < 200 || status > 299)
        request->reply.error = "HTTP status " + std::to_string(status);
      release(easy);
      request->done = true;
    }
  }

  void release(CURL* easy) {
    curl_multi_remove_handle(multi_, easy);
    curl_easy_cleanup(easy);
  }

  CURLM* multi_;
  std::mutex mutex_;
  std::vector<Shared> fresh_;  // guarded by the mutex
  std::map<CURL*, Shared> travelling_;
  std::jthread thread_;
};

void send(Alive* owner, const std::string& address, std::string form, bool isPost, Done done) {
  // Made at the first request, so a run that sends none starts no thread.
  static Courier courier;
  auto request = std::make_shared<Request>();
  request->address = address;
  request->form = std::move(form);
  request->isPost = isPost;
  courier.send(request);
  world().when(
      owner, [request] { return request->done.load(); },
      [request, done = std::move(done)] { done(request->reply); });
}

std::string encode(const std::string& text) {
  if (text.empty()) return "";
  std::unique_ptr<char, void (*)(void*)> encoded(curl_easy_escape(nullptr, text.data(), int(text.size())),
                                                 curl_free);
  return encoded.get();
}

}  // namespace

void post(Alive* owner, const std::string& address, const Form& form, Done done) {
  std::string body;
  // Encoding keeps & and = inside a value apart from the separators: a with "x&y" and b with "1 2"
  // become a=x%26y&b=1%202.
  for (auto& [name, value] : form) body += (body.empty() ? "" : "&") + encode(name) + "=" + encode(value);
  send(owner, address, std::move(body), true, std::move(done));
}

void get(Alive* owner, const std::string& address, Done done) {
  send(owner, address, "", false, std::move(done));
}

}  // namespace eng::Http
