#pragma once
// What the device remembers beside the saves, such as volumes and the language: whole numbers and fractions
// by name.
#include <string_view>

namespace eng::Prefs {

bool has(std::string_view key);
int getInt(std::string_view key, int otherwise = 0);
float getFloat(std::string_view key, float otherwise = 0);
void setInt(std::string_view key, int value);
void setFloat(std::string_view key, float value);
/// Writes the file; what was not flushed is gone with the run.
void flush();

}  // namespace eng::Prefs
