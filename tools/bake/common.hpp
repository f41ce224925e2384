#pragma once
#include <chrono>
#include <cstdint>
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <string_view>

namespace bake {
namespace fs = std::filesystem;

/// What is wrong with the art, gathered from all threads; one line each, beginning with file and line.
class Problems {
 public:
  static void add(const std::string& line);
  static bool any();
  /// Hands them over, in order, and forgets them.
  static std::set<std::string> take();
};

std::string readFile(const fs::path& file);

/// Other builds read the folder while this one writes it, so a file appears whole or not at all.
void writeFile(const fs::path& file, const std::function<void(const fs::path& temporary)>& write);
void writeFile(const fs::path& file, std::string_view bytes);

/// Removes files that are neither wanted nor younger than the given age: another build or a running game
/// may still use those.
void removeOthers(const fs::path& folder, const std::function<bool(const std::string& name)>& wanted,
                  std::chrono::seconds age);

/// Sixteen hexadecimal digits that differ when the bytes do.
std::string hash(std::string_view bytes);

/// Calls work(0) .. work(count - 1) on all cores. An exception's text becomes a problem.
void inParallel(std::size_t count, const std::function<void(std::size_t)>& work);

}  // namespace bake
