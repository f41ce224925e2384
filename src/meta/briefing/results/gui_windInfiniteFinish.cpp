#include "meta/briefing/results/gui_windInfiniteFinish.hpp"

#include "services/SocialAPI.hpp"
#include "shell/text/loc_Text.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(gui_windInfiniteFinish)

void gui_windInfiniteFinish::setParameters(float infpoints, float inflevel, float oldmaxpoints, int waves,
                                           int goldreward) {
  auto say = [](loc_DynamicText& text, const char* id, auto value) {
    text.setVars({toText(value)});
    text.initialize(id);
  };
  curscore->setText(toText(infpoints));
  say(*waves_text, "winf_waves", waves);
  say(*curdifficulty, "winf_curdifficulty", inflevel);
  say(*recordtext, infpoints > oldmaxpoints ? "winf_newrecord" : "winf_lastrecord", oldmaxpoints);
  goldtext->setText(toText(goldreward));
  LevelManager::activeLevel = nullptr;
}

void gui_windInfiniteFinish::onLeaderboardButtonClicked() {
  if (SocialAPI::self) SocialAPI::self->displayLeaderboard();
}
