#pragma once
// What views answer when a model asks how far a clip or state has come.

/// Enemies and their parts.
enum class EnemyClip {
  Playing = 0,
  Other = 1,  ///< another state is current, or this one was asked for and has not begun
  Finished = 2,
};

/// Guns and bullets.
enum class GunClip {
  Other = 0,
  Playing = 1,
  Finished = 2,  ///< stands on its last picture
};
