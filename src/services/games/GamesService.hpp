#pragma once
// The platform's service for accounts, achievements and leaderboards.
#include <functional>

#include "engine/engine.hpp"

class GamesService {
 public:
  struct SignIn {
    std::string account;  ///< the player's name there; empty when it failed
    std::string error;
    int code = 0;
  };
  struct Achievement {
    std::string id, name;
    bool unlocked = false;
  };
  struct Achievements {
    std::vector<Achievement> list;
    std::string error;  ///< empty when the list was loaded
  };
  struct Failure {
    int code = 0;
    std::string message;
  };

  virtual ~GamesService() = default;
  virtual bool available() const { return true; }
  virtual bool hasAccounts() const { return true; }  ///< else everybody is signed in
  virtual bool signedIn() const = 0;
  /// Silently, or with the service's own questions to the player.
  virtual void signIn(bool interactive, std::function<void(const SignIn&)>) = 0;
  virtual void signOut(std::function<void()>) = 0;
  virtual void loadAchievements(bool forceReload, std::function<void(const Achievements&)>) = 0;
  virtual void unlock(const std::string& achievementId) = 0;
  virtual void submitScore(const std::string& leaderboard, int score) = 0;
  /// Its screens over the game; a failure is told when one can't be opened.
  virtual std::optional<Failure> showAchievements(std::function<void()> closed) = 0;
  virtual std::optional<Failure> showLeaderboards() = 0;
  /// Where its own messages appear: 49 is above, in the middle.
  virtual void placePopups(int /*gravity*/) {}
};

/// Where there is no such service, scores are kept in "games.txt" in the data folder, and each game keeps its
/// own medals.
class LocalGames : public GamesService {
 public:
  static constexpr size_t placesKept = 10;

  bool hasAccounts() const override { return false; }
  bool signedIn() const override { return true; }
  void signIn(bool interactive, std::function<void(const SignIn&)>) override;
  void signOut(std::function<void()> done) override { done(); }
  void loadAchievements(bool forceReload, std::function<void(const Achievements&)>) override;
  void unlock(const std::string&) override {}
  void submitScore(const std::string& leaderboard, int score) override;
  std::optional<Failure> showAchievements(std::function<void()> closed) override;
  std::optional<Failure> showLeaderboards() override;

  /// The best scores, highest first.
  static std::vector<int> scores(const std::string& leaderboard);
};
