/*
 * Signs the player in to the games service and passes scores, achievements and screens on to it.
 * Signing in goes silently first and asks the player only if that fails; success from either way
 * ends in signedIn. It is tried at the start, then from frame at intervals, and whenever the
 * player opens a screen that needs it. Consent and the player's refusal are read from the current
 * profile, and they hold back only the automatic attempts. Calls to the service run inside a guard
 * that logs exceptions.
 */
#include "services/games/SocialAPI.hpp"

#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/settings/serviceSetting.hpp"
#include "shell/start/Kept.hpp"

REGISTER(SocialAPI)

static constexpr double secondsBetweenSignIns = 60;
static constexpr int aboveInTheMiddle = 49;

// Without a profile there is no consent, so no automatic attempt is made.
static bool hasConsent() { return Saves::curSaves && Saves::curSaves->GDRP_SHOWN; }

/// Runs a call to the service. What fails out there is logged and changes nothing here.
template <class Call>
static void outside(Call&& call) {
  // Only exceptions thrown during the call are caught; a callback that the service runs later is
  // outside this guard.
  try {
    call();
  } catch (const std::exception& failure) {
    log(std::string("The games service failed: ") + failure.what());
  }
}

void SocialAPI::created() { keepFirst(self, this); }

void SocialAPI::start() {
  did_gdrp = hasConsent();
  // A service without accounts counts as signed in from the start, so frame has nothing to
  // attempt.
  authorized = !service->hasAccounts();
  PreventAutoSignIn = Saves::curSaves && Saves::curSaves->PreventAutoSignIng;
  if (use_api && did_gdrp && !PreventAutoSignIn) AutorizateMe();
}

void SocialAPI::frame() {
  // The current profile can change during play, so its refusal is read anew in each frame.
  if (Saves::curSaves) PreventAutoSignIn = Saves::curSaves->PreventAutoSignIng;
  const std::string& scene = world().scene;
  if (scene != "zone1" && scene != "firstScene") return;
  double now = GameEnter::getCurrentTimeStamp();
  // After an attempt at second 100, the next can come only later than 160.
  if (now - lastSignInCheck <= secondsBetweenSignIns) return;
  if (!hasConsent() || authorized || !use_GPGS || !use_api || isSigningIn || PreventAutoSignIn) return;
  AutorizateMe();
  // The time is noted only for a real attempt. While a condition above fails, the wait isn't
  // restarted, and signing in can follow as soon as the condition is met.
  lastSignInCheck = now;
}

// --- signing in and out -------------------------------------------------------------------------------

void SocialAPI::AutorizateMe() {
  log("Trying authorization Mode");
  outside([&] {
    if (!service->available()) {
      // With both flags off, neither frame nor ForceSignIn tries again.
      use_api = use_GPGS = false;
    } else if (service->signedIn()) {
      authorized = true;
      Popups();
    } else {
      signInSilently();
    }
  });
}

void SocialAPI::ForceSignIn() {
  if (!use_api) return;
  log("Force sign in called");
  outside([&] { signInSilently(); });
}

void SocialAPI::signInSilently() {
  // This comes before the call because the service may answer within it. Set afterwards, it would
  // stay true and block the attempts in frame.
  isSigningIn = true;
  service->signIn(false, [me = Ref<SocialAPI>(this)](const GamesService::SignIn& result) {
    if (!me) return;
    me->isSigningIn = false;
    if (result.error.empty()) {
      log("Silent signIn Succeeded " + result.account);
      me->signedIn();
    } else {
      log("Silent sign in failed: " + result.error);
      me->signInInteractively();
    }
  });
}

void SocialAPI::signInInteractively() {
  isSigningIn = true;
  service->signIn(true, [me = Ref<SocialAPI>(this)](const GamesService::SignIn& result) {
    if (!me) return;
    log("Sign In StatusCode: " + std::to_string(result.code));
    me->isSigningIn = false;
    if (result.error.empty()) {
      log("SignIn Succeeded " + result.account);
      return me->signedIn();
    }
    log("SignIn failed: " + result.error + " code: " + std::to_string(result.code));
    // The refusal goes into the profile as well, since frame copies the profile's value over this
    // one.
    if (Saves::curSaves) me->PreventAutoSignIn = Saves::curSaves->PreventAutoSignIng = true;
  });
}

void SocialAPI::signedIn() {
  authorized = true;
  Popups();
  // The wish is cleared before the screen opens, so it is met once. authorized is already true
  // here, or displayLeaderboard would start another sign-in.
  if (std::exchange(showLeaderBoardUIOnSignIn, false)) displayLeaderboard();
}

void SocialAPI::SignOut() {
  if (!use_api) return;
  outside([&] {
    service->signOut([me = Ref<SocialAPI>(this)] {
      log("On signed out");
      if (!me) return;
      me->authorized = false;
      // Without this, frame would soon sign the player in again.
      me->PreventAutoSignIn = true;
      if (!Saves::curSaves) return;
      Saves::curSaves->PreventAutoSignIng = true;
      Saves::save();
    });
  });
}

// --- screens, scores and achievements -----------------------------------------------------------------

void SocialAPI::ShowAchievementUI() {
  // This only starts the sign-in; unlike the leaderboard, the screen doesn't open by itself
  // afterwards.
  if (!authorized) return ForceSignIn();
  outside([&] {
    auto failure = service->showAchievements([] { log("AchUI normal"); });
    if (failure) log("AchUI erro " + std::to_string(failure->code) + " " + failure->message);
  });
}

void SocialAPI::displayLeaderboard() {
  if (!authorized) {
    // Noted before the sign-in starts, because signedIn may run within that call and looks for it.
    showLeaderBoardUIOnSignIn = true;
    return ForceSignIn();
  }
  outside([&] {
    if (auto failure = service->showLeaderboards())
      log("Failed to Get leaderboards Intent " + failure->message);
  });
}

void SocialAPI::storeLeaderboardScore(int score) {
  // The setting is read inside the guard, so an exception from that lookup is logged as well.
  outside([&] { service->submitScore(serviceSetting("leaderboard"), score); });
}

void SocialAPI::UnlockAchievement(const std::string& achievementId) {
  log("Attemting to unlock achievement: " + achievementId);
  outside([&] { service->unlock(achievementId); });
}

void SocialAPI::CallAchievementMetadata(bool forceReload,
                                        std::function<void(const GamesService::Achievements&)> onComplete) {
  outside([&] { service->loadAchievements(forceReload, std::move(onComplete)); });
}

void SocialAPI::Popups() {
  outside([&] { service->placePopups(aboveInTheMiddle); });
}
