#pragma once
// All texts of the game by their ids, and the language they are shown in.
#include <unordered_map>

#include "gamedata/documents/descr_LocalizationString.hpp"
#include "shell/text/languages.hpp"

class LocalizationControl : public Alive {
 public:
  CLASS(LocalizationControl)
  STATIC(Ref<LocalizationControl>, self);
  /// Rows in the options windows.
  static constexpr int languages_count = int(std::ranges::count_if(languages, &Language::offered));
  /// Chosen at the start or by the last change; applied again once all game data has been read.
  STATIC(std::string, LANGUAGE_FROM_PREFS) = "en_EN";

  STATE(bool, initialized) = false;
  STATE(std::vector<Ptr<descr_LocalizationString>>, strings);
  STATE(std::string, curlang) = "en_EN";
  STATE(uint32_t, curlang_int) = 0;
  // The units of durations.
  STATE(std::string, day_label) = "d";
  STATE(std::string, hour_label) = "h";
  STATE(std::string, minute_label) = "m";
  STATE(std::string, second_label) = "s";
  STATE(bool, localization_updated) = false;  ///< for one second after a change of language
  STATE(float, loccounter) = 0;               ///< seconds since then

  /// Without a document it takes the one that the city's window manager holds.
  explicit LocalizationControl(TextAsset stringsasset = {});

  /// The text in the current language; an id without a record stands for itself.
  std::string getTextById(std::string_view id) const;
  void setNewLanguage(const std::string& lang);
  const Language& language() const;  ///< the current one
  uint32_t getIntLang() const { return language().number; }
  static std::string getLangNameByInt(uint32_t langint);
  static uint32_t GetLanguageFromSystemLanguage();
  /// A language's name in its own tongue.
  std::string getLanguageName(uint32_t langid) const;
  /// The text of the first child of that name; none when there is no such child or no text in it.
  static std::optional<std::string> tryToGetLanguage(const XMLNode&, std::string_view lang);

 private:
  const descr_LocalizationString* find(std::string_view id) const;
  void readUnitLabels();
  std::unordered_map<std::string_view, const descr_LocalizationString*> byId_;  // the first record of each id
};

/// The text of this id in the current language.
inline std::string localized(std::string_view id) { return LocalizationControl::self->getTextById(id); }
/// Puts the values where the text says ###. What is too much on either side is left out.
std::string filledIn(std::string text, const std::vector<std::string>& values);
inline std::string localized(std::string_view id, const std::vector<std::string>& values) {
  return filledIn(localized(id), values);
}
/// With the sign as the language sets it: "50%" or "50 %".
inline std::string percentage(const std::string& number) { return localized("stPercent", {number}); }
