#pragma once
// The client of the platform's games service: it signs the player in and passes on achievements and scores.
#include "services/games/GamesService.hpp"

class SocialAPI : public Component {
 public:
  CLASS(SocialAPI, Component)
  STATIC(Ref<SocialAPI>, self);
  STATE(bool, use_api) = true;   ///< off, nobody signs in or out
  STATE(bool, use_GPGS) = true;  ///< the device has the service
  STATE(bool, authorized) = false;
  STATE(bool, did_gdrp) = false;  ///< the player had consented when the client started
  STATE(bool, showLeaderBoardUIOnSignIn) = false;
  STATE(double, lastSignInCheck) = 0;
  STATE(bool, isSigningIn) = false;
  STATE(bool, PreventAutoSignIn) = false;  ///< the player refused or left the service

  std::unique_ptr<GamesService> service = std::make_unique<LocalGames>();

  void AutorizateMe();  ///< without being asked
  void ForceSignIn();   ///< at the player's wish
  void SignOut();
  bool isUserAuthorized() const { return authorized; }
  bool isSignedIn() const { return service->signedIn(); }

  void ShowAchievementUI();
  void displayLeaderboard();
  void storeLeaderboardScore(int score);
  void UnlockAchievement(const std::string& achievementId);
  void CallAchievementMetadata(bool forceReload,
                               std::function<void(const GamesService::Achievements&)> onComplete);
  void Popups();

  void created() override;
  void start() override;
  void frame() override;

 private:
  void signInSilently();
  void signInInteractively();
  void signedIn();
};
