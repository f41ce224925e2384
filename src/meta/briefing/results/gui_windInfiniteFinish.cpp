/*
 * Writes the results of an endless battle into the window and lets go of the mission, since all
 * the figures are handed in.
 */
#include "meta/briefing/results/gui_windInfiniteFinish.hpp"

#include "services/games/SocialAPI.hpp"
#include "shell/text/loc_Text.hpp"
#include "worldmap/missions/LevelManager.hpp"

REGISTER(gui_windInfiniteFinish)

void gui_windInfiniteFinish::setParameters(float infpoints, float inflevel, float oldmaxpoints, int waves,
                                           int goldreward) {
  curscore->setText(toDecimal(infpoints));
  waves_text->say("winf_waves", {toText(waves)});
  curdifficulty->say("winf_curdifficulty", {toText(inflevel)});
  // Only a higher score is a record: 100 against 100 is still "winf_lastrecord". Both texts are
  // given the old record.
  recordtext->say(infpoints > oldmaxpoints ? "winf_newrecord" : "winf_lastrecord", {toDecimal(oldmaxpoints)});
  goldtext->setText(toText(goldreward));
  LevelManager::activeLevel = nullptr;
}

void gui_windInfiniteFinish::onLeaderboardButtonClicked() {
  if (SocialAPI::self) SocialAPI::self->displayLeaderboard();
}
