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
/// Claims the data folder until the program ends or sets another one. False when another program holds it.
bool claimData();

bool exists(const std::string& path);
/// The system says that there is no such file. One that it can't look for is neither there nor missing.
bool missing(const std::string& path);
std::optional<std::string> read(const std::string& path);
/// Thrown by `write` when it can't even begin.
struct CantOpen : std::runtime_error {
  using runtime_error::runtime_error;
};
/// Off, `write` doesn't wait for the disk: for folders that are thrown away after the run.
inline bool flushing = true;
/// Writes to a neighbour, flushes it, then renames: a crash leaves the old or the new file, never half of
/// one. Throws with a readable message when that fails.
void write(const std::string& path, std::string_view bytes);
void createFolder(const std::string& path);  ///< throws when it can't
bool remove(const std::string& path);        ///< false when there was none; throws when it can't
/// Puts the file out of the way under a free name beside it, and returns that name; empty when there was
/// none. Throws when it can't.
std::string setAside(const std::string& path);
/// Lines of NAME=VALUE; those that begin with # are remarks. Empty when there is no such file.
using Values = std::map<std::string, std::string, std::less<>>;
Values readValues(const std::string& path);
void writeValues(const std::string& path, const Values&);  ///< throws like `write`
/// The files below the folder that have this ending, sorted, with their path from the folder.
std::vector<std::string> list(const std::string& folder, std::string_view ending);

}  // namespace eng::Files
