#pragma once
#include "common.hpp"

namespace bake {

/// Brings the folder `baked` up to date with the sheets in `art`.
void bakeAll(const fs::path& art, const fs::path& baked);

/// Draws a sprite, or all of a sheet, as it stands on its sheet.
void show(const fs::path& art, const fs::path& baked, const std::string& nameOrSheet, const fs::path& out,
          double zoom);

}  // namespace bake
