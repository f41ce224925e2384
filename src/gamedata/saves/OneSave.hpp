#pragma once

/// While one lives, `Saves::save` writes nothing; the last one to go saves, if anybody asked for it. A deal
/// of several steps is thus on disk whole or not at all, although quests and payments save as they go.
class OneSave {
 public:
  OneSave();
  ~OneSave();
  OneSave(const OneSave&) = delete;
  OneSave& operator=(const OneSave&) = delete;
};
