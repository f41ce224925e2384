/*
 * Queues earned achievements for display and keeps the profile and the games service in step. The
 * work is done in frame: it shows the next achievement, asks for the service's list once, sends
 * marked unlocks and then synchronises if that was requested. UnlockAchievement only queues and
 * marks, so it can be called at any time. The list from the service is the shared state, and
 * nothing is marked or synchronised until it has loaded.
 */
#include "services/games/AchievementsControl.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Achievement.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/games/SocialAPI.hpp"
#include "services/games/gui_AchievementPlank.hpp"
#include "shell/loading/LoadingPanel.hpp"
#include "shell/start/Kept.hpp"

REGISTER(AchievementsControl)

void AchievementsControl::created() {
  if (!keepFirst(self, this)) return;
  log("Initializing achievements");
  initialized = true;
}

void AchievementsControl::LocateAchievementPanel() {
  achievement_plank = world().first<gui_AchievementPlank>();
  if (achievement_plank) achievement_plank->initialize();
}

void AchievementsControl::forgetGame() {
  achievements_to_show.clear();
  achievements_from_server.clear();
  // With both flags down, the next frame can ask for the list again, and unlocks aren't marked
  // until it has come.
  requested_stats = achievements_loaded = false;
}

int AchievementsControl::isAchievementFinished(int achid) const {
  int state = -1;
  // The loop doesn't stop at a match, so the last entry with this id decides.
  for (auto& known : achievements_from_server)
    if (known.achievement_game_id == achid) state = known.achievement_finished ? 2 : 1;
  return state;
}

bool AchievementsControl::isToBeEarned(int achid) { return self && self->isAchievementFinished(achid) == 1; }

void AchievementsControl::UnlockAchievement(int id, int, bool show_panel) {
  // Showing doesn't depend on the service: the player sees the achievement even when nobody is
  // signed in.
  if (show_panel) achievements_to_show.push_back(id);
  // The profile keeps it, and the next synchronisation sends it.
  if (!SocialAPI::self || !SocialAPI::self->isUserAuthorized() || !achievements_loaded) return;
  auto known = std::find_if(achievements_from_server.begin(), achievements_from_server.end(),
                            [&](auto& entry) { return entry.achievement_game_id == id; });
  bool found = known != achievements_from_server.end();
  log("Trying to unlock " + (found ? known->achievement_name : ""));
  if (!found) return;
  log("Unlocking process of " + known->achievement_store_id + " started ");
  known->achievement_to_finish = true;
  store_stats_on_next_frame = true;
}

void AchievementsControl::frame() {
  if (!GameEnter::initialized) return;
  showNext();
  requestList();
  // The flag is cleared as it is read. Unlocks marked by the synchronisation below raise it again
  // and go out in the next frame.
  if (std::exchange(store_stats_on_next_frame, false)) sendUnlocked();
  // A request made before the list has loaded stays pending until it has.
  if (synchronize_achievements_onload && achievements_loaded) {
    synchronize_achievements_onload = false;
    synchronizeAchievementsWithCurrentSave();
  }
}

void AchievementsControl::showNext() {
  // The plank shows one achievement at a time; the others wait in the order they were earned.
  if (!achievement_plank || achievements_to_show.empty() || !achievement_plank->free) return;
  if (auto panel = LoadingPanel::self; panel && panel->object->activeInScene()) return;
  achievement_plank->loadAchievementAndShow(achievements_to_show.front());
  achievements_to_show.erase(achievements_to_show.begin());
}

void AchievementsControl::requestList() {
  if (requested_stats || !SocialAPI::self || !SocialAPI::self->isUserAuthorized()) return;
  // This is set before the call because the service may answer within it. It stays set after a
  // failure too, so the list isn't asked for again in every frame.
  requested_stats = true;
  SocialAPI::self->CallAchievementMetadata(
      false, [me = Ref<AchievementsControl>(this)](const GamesService::Achievements& answer) {
        // The answer may come after this component is gone, hence the check.
        if (me) me->OnAchievementsLoadedFromServer(answer);
      });
}

void AchievementsControl::OnAchievementsLoadedFromServer(const GamesService::Achievements& answer) {
  // A failed load leaves the earlier list as it was.
  if (!answer.error.empty()) return log("Load Achievements Failed: " + answer.error);
  achievements_loaded = true;
  log("Load Achievements Succeeded, count: " + std::to_string(answer.list.size()));
  achievements_from_server.clear();
  for (auto& theirs : answer.list) {
    // An achievement the game doesn't know stays in the list under unknownToGame.
    auto ours = GameEnter::self->getAchievementByStoreId(theirs.id);
    achievements_from_server.push_back(
        {theirs.name, theirs.unlocked, ours ? ours->id : unknownToGame, theirs.id, false});
  }
}

void AchievementsControl::sendUnlocked() {
  for (auto& known : achievements_from_server) {
    if (!std::exchange(known.achievement_to_finish, false)) continue;
    SocialAPI::self->UnlockAchievement(known.achievement_store_id);
    // It counts as finished without waiting for the service's word, so a later synchronisation
    // finds both sides equal.
    known.achievement_finished = true;
  }
}

void AchievementsControl::synchronizeAchievementsWithCurrentSave() {
  for (auto& known : achievements_from_server) {
    auto saved = Saves::curSaves->getSaveAchievementById(known.achievement_game_id);
    // A finish on either side is carried to the other and never taken back. One finished only in
    // the profile is marked for sending, without showing the plank again; one finished only in the
    // service is set in the profile.
    if (!saved || saved->finished == known.achievement_finished) continue;
    if (saved->finished)
      UnlockAchievement(known.achievement_game_id, 0, false);
    else
      saved->finished = true;
  }
}
