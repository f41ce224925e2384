/*
 * Finds the game's folders and reads and writes its files whole. The data folder is worked out
 * once and kept, so claimData() and the callers of data() see the same place until setData()
 * changes it. The value files are built on read() and write(), so a file that can't be read gives
 * an empty map, while a failed write throws.
 */
#include "engine/platform/files.hpp"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <utility>

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"

namespace fs = std::filesystem;

namespace eng::Files {

static std::string folderFrom(const char* variable, const char* builtIn) {
  const char* set = std::getenv(variable);
  return set && *set ? set : builtIn;
}
std::string content() { return folderFrom("LANTHORN_CONTENT", LANTHORN_CONTENT); }
std::string baked() { return folderFrom("LANTHORN_BAKED", LANTHORN_BAKED); }

static std::string& dataFolder() {
  static std::string folder;
  return folder;
}

void setData(std::string folder) { dataFolder() = std::move(folder); }

std::string data() {
  std::string& folder = dataFolder();
  if (!folder.empty()) return folder;
  const char *shared = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
  folder = shared && *shared ? std::string(shared) + "/lanthorn"
           : home && *home   ? std::string(home) + "/.local/share/lanthorn"
                             : fs::temp_directory_path().string() + "/lanthorn";
  std::error_code failed;
  fs::create_directories(folder, failed);
  if (failed) logError("progress can't be kept: " + folder + ": " + failed.message());
  return folder;
}

bool claimData() {
  static int held = -1;
  // The lock lasts as long as its descriptor is open, so that is kept in a static, and closing it
  // here frees the folder claimed before.
  if (held >= 0) ::close(held);
  held = ::open((data() + "/lock").c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0644);
  // A folder that takes no lock is no reason not to play.
  return held < 0 || ::flock(held, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

bool missing(const std::string& path) {
  std::error_code failed;
  // The link itself is looked at, so one that points nowhere is not missing here, although
  // exists() denies it.
  return fs::symlink_status(path, failed).type() == fs::file_type::not_found;
}

bool exists(const std::string& path) {
  std::error_code failed;
  return fs::exists(path, failed);
}

std::optional<std::string> read(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  if (!in || fs::is_directory(path)) return {};
  return std::string(std::istreambuf_iterator<char>(in), {});
}

void write(const std::string& path, std::string_view bytes) {
  auto message = [&](const char* what) { return path + ": " + what + ": " + std::strerror(errno); };
  std::string neighbour = path + ".new";
  int file = ::open(neighbour.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
  if (file < 0) throw CantOpen(message("can't be written"));
  auto fail = [&](const char* what) {
    // The message takes errno before close and unlink can change it.
    std::runtime_error failure(message(what));
    if (file >= 0) ::close(file);
    ::unlink(neighbour.c_str());
    throw failure;
  };
  for (std::string_view rest = bytes; !rest.empty();) {
    // One call may take only a part: after 4096 of 10000 bytes the loop goes on with the other
    // 5904. An interrupted call is repeated.
    ssize_t written = ::write(file, rest.data(), rest.size());
    if (written >= 0)
      rest.remove_prefix(size_t(written));
    else if (errno != EINTR)
      fail("can't be written");
  }
  // The bytes have to be on the disk before the rename, or a crash could leave the proper name on
  // an unfinished file.
  if (flushing && ::fdatasync(file) != 0) fail("can't be flushed");
  // The exchange marks the file as closed, so that fail() doesn't close it again.
  if (::close(std::exchange(file, -1)) != 0) fail("can't be closed");
  if (::rename(neighbour.c_str(), path.c_str()) != 0) fail("can't be replaced");
}

void createFolder(const std::string& path) { fs::create_directories(path); }
bool remove(const std::string& path) { return fs::remove(path); }

std::string setAside(const std::string& path) {
  if (missing(path)) return "";
  std::string name;
  // With .damaged1 and .damaged2 taken, this stops at .damaged3.
  for (int n = 1; name.empty() || exists(name); ++n) name = path + ".damaged" + std::to_string(n);
  fs::rename(path, name);
  return name;
}

Values readValues(const std::string& path) {
  Values values;
  // The first = divides the line, so a=b=c gives a the value b=c. Of two lines with the same name
  // the later one counts.
  for (auto& line : split(read(path).value_or(""), '\n'))
    if (size_t middle = line.find('='); middle != line.npos && line[0] != '#')
      values[line.substr(0, middle)] = trim(std::string_view(line).substr(middle + 1));
  return values;
}

// A name with = in it or # in front, or a value with a line break, would not read back as it was.
void writeValues(const std::string& path, const Values& values) {
  std::string text;
  for (auto& [name, value] : values) text += name + "=" + value + "\n";
  write(path, text);
}

std::vector<std::string> list(const std::string& folder, std::string_view ending) {
  std::vector<std::string> found;
  std::error_code failed;
  for (fs::recursive_directory_iterator at(folder, failed), end; at != end; at.increment(failed))
    if (at->is_regular_file() && at->path().filename().string().ends_with(ending))
      found.push_back(fs::relative(at->path(), folder).string());
  // The system lists folders in no fixed order.
  std::sort(found.begin(), found.end());
  return found;
}

}  // namespace eng::Files
