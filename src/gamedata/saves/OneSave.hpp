#pragma once

/// For a deal that takes more than a frame, so that it is on disk whole or not at all: while one lives,
/// `Saves::save` writes nothing, and the last one to go saves, if anybody asked for it.
class OneSave {
 public:
  OneSave();
  ~OneSave();
  OneSave(const OneSave&) = delete;
  OneSave& operator=(const OneSave&) = delete;
};
