/*
 * Holds what the baking steps share: the list of problems, reading and replacing whole files,
 * clearing out old ones, a hash and a parallel loop. Jobs run by inParallel report through
 * Problems from several threads at once, which is why its set is used only under the mutex.
 */
#include "common.hpp"

#include <unistd.h>

#include <atomic>
#include <fstream>
#include <iterator>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace bake {
namespace {
std::mutex problemsLock;
std::set<std::string> problems;
}  // namespace

void Problems::add(const std::string& line) {
  std::scoped_lock lock(problemsLock);
  problems.insert(line);
}

bool Problems::any() {
  std::scoped_lock lock(problemsLock);
  return !problems.empty();
}

std::set<std::string> Problems::take() {
  std::scoped_lock lock(problemsLock);
  // Fetching and emptying happen under one lock, so a line added meanwhile is not lost but waits
  // for the next call.
  return std::exchange(problems, {});
}

std::string readFile(const fs::path& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw std::runtime_error(file.string() + ": cannot be read");
  return {std::istreambuf_iterator<char>(in), {}};
}

void writeFile(const fs::path& file, const std::function<void(const fs::path&)>& write) {
  static std::atomic<int> count;
  fs::path temporary = file;
  // The process id keeps builds apart and the counter keeps threads apart. The temporary file lies
  // beside its target, because a rename cannot cross file systems.
  temporary += "." + std::to_string(getpid()) + "-" + std::to_string(count++);
  write(temporary);
  fs::rename(temporary, file);
}

void writeFile(const fs::path& file, std::string_view bytes) {
  writeFile(file, [&](const fs::path& temporary) {
    std::ofstream out(temporary, std::ios::binary);
    out.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    // Small writes may sit in the buffer, so a full disk might show only after flushing. Throwing
    // here prevents the rename, and the old file stays.
    if (!out.flush()) throw std::runtime_error(temporary.string() + ": cannot be written");
  });
}

void removeOthers(const fs::path& folder, const std::function<bool(const std::string&)>& wanted,
                  std::chrono::seconds age) {
  auto old = fs::file_time_type::clock::now() - age;
  for (const auto& entry : fs::directory_iterator(folder))
    if (!wanted(entry.path().filename().string()) && entry.last_write_time() < old) fs::remove(entry.path());
}

std::string hash(std::string_view bytes) {
  std::uint64_t value = 0xcbf29ce484222325;  // FNV-1a
  // Unsigned bytes matter: a negative char would change the upper bits too. The product wraps at
  // 64 bits, as the algorithm expects.
  for (unsigned char byte : bytes) value = (value ^ byte) * 0x100000001b3;
  std::string digits(16, '0');
  // Filled from the right, four bits at a time, so small values keep their leading zeros.
  for (auto digit = digits.rbegin(); digit != digits.rend(); ++digit, value >>= 4)
    *digit = "0123456789abcdef"[value & 15];
  return digits;
}

void inParallel(std::size_t count, const std::function<void(std::size_t)>& work) {
  // Declared before the workers and so destroyed after them: the threads are joined when the
  // vector goes, before the function returns.
  std::atomic<std::size_t> next = 0;
  std::vector<std::jthread> workers(std::min<std::size_t>(count, std::thread::hardware_concurrency()));
  for (auto& worker : workers)
    worker = std::jthread([&] {
      // The atomic increment hands each index to one worker. The try lies inside the loop, so a
      // failed job does not stop those after it.
      for (std::size_t i = next++; i < count; i = next++) try {
          work(i);
        } catch (const std::exception& error) {
          Problems::add(error.what());
        }
    });
}

}  // namespace bake
