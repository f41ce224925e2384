/*
 * Exchanges calls with the page that hosts the game and keeps the profiles it sends. At the start
 * the bridge asks for the launch parameters; their arrival sets the player's id and leads to a
 * request for that player's profile, which ends up in the players map. Requests go out through
 * callPage, and answers come back through RecvParams and OnGetPlayer. The local page answers
 * inside the request itself, so the whole exchange can be over before start returns.
 */
#include "services/SocialManager.hpp"

#include "engine/draw/font.hpp"

REGISTER(SocialData)
REGISTER(SocialManager)

/// The place in UTF-8 text where so many letters end.
static size_t endOfLetters(std::string_view text, size_t letters) {
  size_t at = 0;
  // Bytes of the form 10xxxxxx continue a letter and aren't counted. For "aéb" and 2 letters the
  // loop stops at byte 3, where "b" begins; a shorter text gives its full size.
  for (; at < text.size(); ++at)
    if ((text[at] & 0xc0) != 0x80 && letters-- == 0) break;
  return at;
}

const std::string& SocialData::FormatName() {
  // The name is built once, so later changes to FirstName or LastName don't show here.
  if (!formatNameCache.empty()) return formatNameCache;
  formatNameCache = FirstName + " " + LastName;
  // A name of 21 letters becomes 17 and three dots, 20 in all; one of exactly 20 stays whole.
  if (lettersOf(formatNameCache).size() > 20)
    formatNameCache = formatNameCache.substr(0, endOfLetters(formatNameCache, 17)) + "...";
  return formatNameCache;
}

void LocalPage::call(const std::string& function, const std::string& argument) {
  auto& bridge = SocialManager::instance;
  if (function == "GetParams")
    bridge->RecvParams("http://localhost/?viewer_id=1");
  else if (function == "GetProfile")
    bridge->OnGetPlayer(argument + ",The,Keeper,none");
  else
    log("page: " + function + " " + argument);
}

void SocialManager::created() {
  // This must be set before start runs, because the local page answers through it.
  instance = this;
  Write("Create SocialManager instance!");
  world().keep(object);
}

void SocialManager::start() { callPage("GetParams"); }

void SocialManager::callPage(const std::string& function, const std::string& argument) {
  try {
    page->call(function, argument);
  } catch (const std::exception& failure) {
    Write(function + " failed: " + failure.what());
  }
}

void SocialManager::RecvParams(const std::string& a) {
  // The address itself stays out of the log, since its query can hold the key.
  Write("Launch parameters received");
  size_t question = a.find('?');
  if (question == a.npos) return Write("They hold no query");
  // The pairs are collected first, so that one without "=" ends the call before a member has
  // changed.
  std::map<std::string, std::string> values;
  for (auto& pair : split(std::string_view(a).substr(question + 1), '&')) {
    size_t middle = pair.find('=');
    if (middle == pair.npos) return Write("They can't be understood");
    values[pair.substr(0, middle)] = pair.substr(middle + 1);
  }
  Protocol = a.starts_with("https") ? "https" : "http";
  if (values.contains("auth_key")) AuthKey = values["auth_key"];
  if (values.contains("viewer_id")) {
    UserId = values["viewer_id"];
    Write("UserID set to " + UserId);
  }
  GetUserInfo(UserId);
  IsLoaded = true;
}

void SocialManager::OnGetPlayer(const std::string& str) {
  auto parts = split(str, ',');
  // Empty parts don't count: "5,The,,none" leaves three and is refused.
  std::erase(parts, "");
  if (parts.size() < 4) return Write("A profile can't be understood");
  auto known = make<SocialData>();
  known->ViewerId = parts[0];
  known->FirstName = parts[1];
  known->LastName = parts[2];
  known->Photo = parts[3];
  players[parts[0]] = known;
  Write("OnGetPlayer: " + str);
}

Ptr<SocialData> SocialManager::player(const std::string& id) const {
  auto found = players.find(id);
  return found == players.end() ? nullptr : found->second;
}

void SocialManager::GetUserInfo(const std::string& viewer_id) {
  // A player whose profile is already here isn't asked for again.
  if (instance && !instance->player(viewer_id)) instance->callPage("GetProfile", viewer_id);
}
void SocialManager::PostToWall(const std::string& text) {
  if (instance) instance->callPage("PostToWall", text);
}
void SocialManager::InviteFriends() {
  if (instance) instance->callPage("ShowInvite");
}
