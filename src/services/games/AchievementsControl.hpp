#pragma once
// Shows the achievements that the player earns, one after another, and mirrors them in the games service.
#include "services/games/GamesService.hpp"

class gui_AchievementPlank;

class AchievementsControl : public Component {
 public:
  CLASS(AchievementsControl, Component)
  /// One achievement of the service.
  class AchievementSteamSave {
   public:
    std::string achievement_name;
    bool achievement_finished = false;
    int achievement_game_id = unknownToGame;
    std::string achievement_store_id;
    bool achievement_to_finish = false;  ///< its unlocking is still to be sent
  };
  static constexpr int unknownToGame = -1;

  STATIC(Ref<AchievementsControl>, self);
  STATE(bool, requested_stats) = false;  ///< the service's list is asked for once a game
  STATE(bool, store_stats_on_next_frame) = false;
  STATE(bool, synchronize_achievements_onload) = false;
  std::vector<AchievementSteamSave> achievements_from_server;
  STATE(bool, initialized) = false;
  Ref<gui_AchievementPlank> achievement_plank;  ///< that of the present scene
  STATE(std::vector<int>, achievements_to_show);
  STATE(bool, achievements_loaded) = false;

  /// The player earned it.
  void UnlockAchievement(int id, int, bool show_panel);
  void SynchronizeAchievementsWithServer() { synchronize_achievements_onload = true; }
  void LocateAchievementPanel();
  /// Another one may follow, with medals of its own.
  void forgetGame();
  int isAchievementFinished(int achid) const;  ///< there: 2 finished, 1 not yet, -1 unknown
  /// The games service lists it, and not as finished.
  static bool isToBeEarned(int achid);

  void created() override;
  void frame() override;

 private:
  void OnAchievementsLoadedFromServer(const GamesService::Achievements&);
  void showNext();
  void requestList();
  void sendUnlocked();
  void synchronizeAchievementsWithCurrentSave();
};
