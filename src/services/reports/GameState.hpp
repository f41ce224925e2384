#pragma once
// The small panel of web builds: the player's name, an invitation and a post.
#include "engine/draw/label.hpp"
#include "services/SocialManager.hpp"

class GameState : public Component {
 public:
  CLASS(GameState, Component)
  FIELD(Ref<Label>, loading);
  FIELD(Ref<Label>, username);
  FIELD(Ref<Object>, invite);
  FIELD(Ref<Object>, post);

  static Ref<SocialManager> SM() { return SocialManager::instance; }
  void onInvite() { SocialManager::InviteFriends(); }
  void onPost() { SocialManager::PostToWall("Hello"); }
  ACTION(onInvite)
  ACTION(onPost)

  void frame() override;
};
