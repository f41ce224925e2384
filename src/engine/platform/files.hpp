#pragma once
// Files and the folders the game knows.
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace eng::Files {

/// What was authored, and what the build rendered from it.
std::string content();
std::string baked();
/// Where saves, settings and preferences live: the user's data folder unless set. Created when first asked
/// for.
std::string data();
void setData(std::string folder);

bool exists(const std::string& path);
std::optional<std::string> read(const std::string& path);
/// Thrown by `write` when it can't even begin.
struct CantOpen : std::runtime_error {
  using runtime_error::runtime_error;
};
enum class Flush {
  Wait,   ///< until the disk holds the file; that may take longer than a frame
  Start,  ///< and go on: a power cut within the next seconds may bring the old file back
};
/// Writes to a neighbour, flushes it, then renames: a crash leaves the old or the new file, never half of
/// one. Throws with a readable message when that fails.
void write(const std::string& path, std::string_view bytes, Flush = Flush::Wait);
void createFolder(const std::string& path);  ///< throws when it can't
bool remove(const std::string& path);        ///< false when there was none; throws when it can't
/// Puts the file out of the way under a free name beside it, and returns that name; empty when there was
/// none.
std::string setAside(const std::string& path);
/// Lines of NAME=VALUE; those that begin with # are remarks. Empty when there is no such file.
using Values = std::map<std::string, std::string, std::less<>>;
Values readValues(const std::string& path);
void writeValues(const std::string& path, const Values&);  ///< throws like `write`
/// The files below the folder that have this ending, sorted, with their path from the folder.
std::vector<std::string> list(const std::string& folder, std::string_view ending);

}  // namespace eng::Files
