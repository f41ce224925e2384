/*
 * Keeps numbers by name, as text in memory, for the data folder in use. The first access after a
 * change of folder reads that folder's preferences.txt. Getters parse the text at each call,
 * setters touch only the memory, and flush() hands the whole set over for writing.
 */
#include "engine/platform/prefs.hpp"

#include <string>

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/platform/files.hpp"

namespace eng::Prefs {

namespace {
struct Store {
  std::string path;
  Files::Values values;  // the numbers as text
};

/// The values of the present data folder.
Store& store() {
  static Store all;
  std::string path = Files::data() + "/preferences.txt";
  if (all.path == path) return all;
  // The former folder's values are dropped here, so flush before changing the folder.
  all = {path, {}};
  for (auto& line : split(Files::read(path).value_or(""), '\n'))
    if (size_t middle = line.rfind('='); middle != line.npos)  // a name may hold one, a number doesn't
      all.values[line.substr(0, middle)] = line.substr(middle + 1);
  return all;
}

template <class N>
N number(std::string_view key, N otherwise) {
  auto& values = store().values;
  auto found = values.find(key);
  N value{};
  // Text that doesn't parse gives `otherwise` just as a missing key does, although has() is true
  // for it.
  return found != values.end() && parseNumber(found->second, value) ? value : otherwise;
}
}  // namespace

bool has(std::string_view key) { return store().values.contains(key); }
int getInt(std::string_view key, int otherwise) { return number(key, otherwise); }
float getFloat(std::string_view key, float otherwise) { return number(key, otherwise); }
void setInt(std::string_view key, int value) { store().values[std::string(key)] = toText(value); }
void setFloat(std::string_view key, float value) { store().values[std::string(key)] = toText(value); }

void flush() {
  try {
    Files::writeValues(store().path, store().values);
  } catch (const std::exception& failure) {
    // A failed write is logged and the run goes on with the values in memory.
    logError(std::string("preferences are not kept: ") + failure.what());
  }
}

}  // namespace eng::Prefs
