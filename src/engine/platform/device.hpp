#pragma once
// What the machine tells of itself.
#include <string>

namespace eng::Device {

/// The same in every run of this player on this machine, and nothing but a random number.
std::string id();
/// The language of the desktop by its English name, such as "German"; "English" when it names none.
std::string language();
/// "Linux", "Windows", "Mac OS X", "iOS" or "Android".
std::string platform();
std::string system();  ///< the same with its version
std::string name();    ///< as the player called the machine
std::string model();
/// The design pixels of a desktop monitor, whatever its real size.
constexpr float dotsPerInch = 96;

}  // namespace eng::Device
