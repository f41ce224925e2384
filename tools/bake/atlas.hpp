#pragma once
#include <string>
#include <vector>

#include "picture.hpp"
#include "sheet.hpp"

namespace bake {

/// Lays the sprites onto pages, writes the pages that are not there yet and returns the index text.
std::string writePages(const std::vector<Sprite>& sprites, const Renders& renders, const fs::path& folder);

}  // namespace bake
