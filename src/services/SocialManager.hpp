#pragma once
// The bridge to the web page that hosts a web build: who plays, their friends' profiles, posts and
// invitations.
#include <unordered_map>

#include "engine/engine.hpp"

class SocialData {
 public:
  CLASS(SocialData)
  STATE(std::string, ViewerId);
  STATE(std::string, FirstName);
  STATE(std::string, LastName);
  STATE(std::string, Photo);  ///< an address

  /// First and last name, at most 20 letters.
  const std::string& FormatName();

 private:
  std::string formatNameCache;
};

/// Functions of the page by name. It answers through the bridge's RecvParams and OnGetPlayer.
class HostPage {
 public:
  virtual ~HostPage() = default;
  virtual void call(const std::string& function, const std::string& argument = "") = 0;
};

/// Where there is no page: one player, who is at home here, and a log for posts and invitations.
class LocalPage : public HostPage {
 public:
  void call(const std::string& function, const std::string& argument) override;
};

class SocialManager : public Component {
 public:
  CLASS(SocialManager, Component)
  STATIC(Ref<SocialManager>, instance);
  STATE(bool, IsLoaded) = false;  ///< the launch parameters have come
  STATE(std::string, UserId);
  std::string AuthKey;  ///< a credential: only here, never logged, shown or stored
  STATE(std::string, Protocol) = "http";
  std::unordered_map<std::string, Ptr<SocialData>> players;  ///< by their ids

  std::unique_ptr<HostPage> page = std::make_unique<LocalPage>();

  /// An address whose query holds the player's id and key. One that can't be understood changes nothing.
  void RecvParams(const std::string& a);
  /// "id,first name,last name,picture".
  void OnGetPlayer(const std::string& str);
  Ptr<SocialData> player(const std::string& id) const;  ///< none while it isn't known

  static void Write(const std::string& mes) { log("SM->" + mes); }
  static void GetUserInfo(const std::string& viewer_id);
  static void PostToWall(const std::string& text);
  static void InviteFriends();

  void created() override;
  void start() override;

 private:
  void callPage(const std::string& function, const std::string& argument = "");
};
