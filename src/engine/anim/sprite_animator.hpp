#pragma once
// Plays sprite clips. Rules poll it; it raises no events.
#include "engine/anim/clip.hpp"
#include "engine/draw/sprite.hpp"

namespace eng {

class SpriteAnimator : public Component {
 public:
  CLASS(SpriteAnimator, Component)
  FIELD(std::string, clip);  // the one played by `play()` and, with auto_play, from the start
  FIELD(bool, auto_play) = true;
  UP(Ref<Sprite>, picture);
  static constexpr int stepOrder = -1000;

  void play() { play(clip); }
  void play(const std::string& name);  ///< from its first picture, at once
  void stop() { playing_ = false; }
  void pause() { playing_ = false; }
  void resume() { playing_ = now_ != nullptr; }
  bool playing() const { return playing_; }

  /// The clip played last. One that doesn't repeat stays current when it has run out, keeps its last picture
  /// and reports an index equal to its count.
  const std::string& current() const { return name_; }
  int frameIndex() const { return index_; }
  int frameCount() const { return now_ ? int(now_->frames.size()) : 0; }
  bool finished() const { return now_ && index_ >= frameCount(); }
  float fps = 0;  ///< of the current clip; may be changed while it plays

  void created() override;
  void frame() override;

 private:
  void show();
  std::string name_;
  const Clip* now_ = nullptr;
  double passed_ = 0;  // pictures
  int index_ = 0;
  bool playing_ = false;
};

}  // namespace eng
