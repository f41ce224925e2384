#pragma once

/// Mends the tower as far as the player's gold goes, and saves. Without any gold the shop opens instead.
/// False when nothing was mended.
bool repairTower(int fullPrice);
