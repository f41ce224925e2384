/*
 * Describes the machine from the environment, uname, SDL and the system's own files. The id is the
 * one value that is stored, in a file of the data folder; the others are looked up anew at each
 * call.
 */
#include "engine/platform/device.hpp"

#include <SDL_platform.h>
#include <sys/utsname.h>

#include <cstdlib>
#include <map>
#include <random>

#include "engine/core/log.hpp"
#include "engine/core/text.hpp"
#include "engine/platform/files.hpp"

namespace eng {

std::string Device::id() {
  const std::string file = Files::data() + "/device";
  if (auto known = Files::read(file); known && !trim(*known).empty()) return std::string(trim(*known));
  std::random_device random;
  std::string made;
  for (int digit = 0; digit < 32; ++digit) made += "0123456789abcdef"[random() & 15];
  try {
    Files::write(file, made);
  } catch (const std::exception& failure) {
    // Failing to store is only logged: the caller still gets an id, but the next call draws
    // another one.
    logError(std::string("the device's id can't be kept: ") + failure.what());
  }
  return made;
}

std::string Device::language() {
  static const std::map<std::string, std::string, std::less<>> names{
      {"cs", "Czech"},      {"de", "German"},  {"en", "English"},   {"es", "Spanish"}, {"fr", "French"},
      {"hu", "Hungarian"},  {"it", "Italian"}, {"ja", "Japanese"},  {"nl", "Dutch"},   {"pl", "Polish"},
      {"pt", "Portuguese"}, {"ru", "Russian"}, {"uk", "Ukrainian"}, {"zh", "Chinese"}};
  // The first variable that isn't empty decides, even if its language is not in the table:
  // LC_ALL=C gives English whatever LANG says, while LANG=de_DE.UTF-8 alone is cut to "de" and
  // gives German.
  for (auto* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
    const char* locale = std::getenv(variable);
    if (!locale || !*locale) continue;
    auto name = names.find(std::string_view(locale).substr(0, 2));
    return name == names.end() ? "English" : name->second;
  }
  return "English";
}

std::string Device::platform() { return SDL_GetPlatform(); }

static utsname machine() {
  utsname names{};
  uname(&names);
  return names;
}
std::string Device::system() { return platform() + " " + machine().release; }
std::string Device::name() { return machine().nodename; }
std::string Device::model() {
  // Where no product name can be read, the processor's architecture stands in, such as x86_64.
  auto known = Files::read("/sys/class/dmi/id/product_name");
  return known ? std::string(trim(*known)) : machine().machine;
}

}  // namespace eng
