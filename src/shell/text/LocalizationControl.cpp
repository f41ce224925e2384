/*
 * Holds the game's texts, finds them by id and keeps the current language both as a code and as a
 * number. The constructor settles the language first, then reads the records, indexes them and
 * looks up the unit labels through that index. A later change of language is saved, then the same
 * record objects are translated again, so the index needs no rebuilding.
 */
#include "shell/text/LocalizationControl.hpp"

#include "engine/platform/device.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "windows/manager/zn_ScreensControl.hpp"

REGISTER(LocalizationControl)

LocalizationControl::LocalizationControl(TextAsset stringsasset) {
  self = this;
  // The saved settings come first, then the device's Prefs, and the system's language only when
  // neither has a choice.
  if (Saves::settings) {
    curlang_int = uint32_t(Saves::settings->language);
  } else if (Prefs::has("Language")) {
    curlang_int = uint32_t(Prefs::getInt("Language"));
  } else {
    curlang_int = GetLanguageFromSystemLanguage();
    log("Getting system lang " + getLangNameByInt(curlang_int));
  }
  log("SYSTEM LANGUAGE " + Device::language());
  curlang = LANGUAGE_FROM_PREFS = getLangNameByInt(curlang_int);

  // A document passed in wins. If there is none here either, strings stays empty and each lookup
  // gives back its id.
  if (stringsasset.name.empty() && zn_ScreensControl::self)
    stringsasset = zn_ScreensControl::self->localization_texts;
  if (!stringsasset.name.empty())
    world().attempt(stringsasset.name, [&] {
      strings = readRecords<descr_LocalizationString>(XMLParser().Parse(stringsasset), "loctext>0>string");
    });
  // emplace keeps the first record when an id occurs twice. The index holds plain pointers, so the
  // records in strings must outlive it.
  for (auto& record : strings) byId_.emplace(record->id, record.get());
  readUnitLabels();
  initialized = true;
}

const descr_LocalizationString* LocalizationControl::find(std::string_view id) const {
  auto record = byId_.find(id);
  return record == byId_.end() ? nullptr : record->second;
}

std::string LocalizationControl::getTextById(std::string_view id) const {
  auto* record = find(id);
  return record ? record->text : std::string(id);
}

void LocalizationControl::setNewLanguage(const std::string& lang) {
  curlang = lang;
  // getIntLang() searches by curlang, so the code has to be set before the number.
  curlang_int = getIntLang();
  if (Saves::settings) {
    Saves::settings->language = int(curlang_int);
    Saves::saveSettings();
  }
  // Prefs gets the number as well, for a start at which no settings are loaded.
  Prefs::setInt("Language", int(curlang_int));
  Prefs::flush();
  LANGUAGE_FROM_PREFS = lang;

  for (auto& record : strings) record->reTranslate();
  if (QuestControl::self)
    for (auto& dialog : QuestControl::self->dialogs) dialog->reTranslate();
  loccounter = 0;
  localization_updated = true;
  // The labels are copies of texts, so they are read again, and only after the records have been
  // translated.
  readUnitLabels();
}

void LocalizationControl::readUnitLabels() {
  day_label = getTextById("dD");
  hour_label = getTextById("dH");
  minute_label = getTextById("dM");
  second_label = getTextById("dS");
}

const Language& LocalizationControl::language() const {
  for (auto& language : languages)
    if (*language.code == curlang) return language;
  // An unknown code falls back to the first row of the table, which setNewLanguage then saves as
  // the number.
  return languages[0];
}

std::string LocalizationControl::getLangNameByInt(uint32_t langint) {
  for (auto& language : languages)
    if (language.number == langint) return *language.code;
  return Constants::LANGUAGE_ENGLISH;
}

uint32_t LocalizationControl::GetLanguageFromSystemLanguage() {
  // A system language that the table has but does not offer ends up as English, like an unknown
  // one.
  for (auto& language : languages)
    if (language.offered && language.name == Device::language()) return language.number;
  return Constants::LANGUAGE_ENGLISH_INT;
}

std::string LocalizationControl::getLanguageName(uint32_t langid) const {
  auto* record = find("stLanguage");
  // Asks the record itself, because getTextById would give the name in the current language.
  return record ? record->getTranslationToLang(getLangNameByInt(langid)) : "stLanguage";
}

std::optional<std::string> LocalizationControl::tryToGetLanguage(const XMLNode& xml, std::string_view lang) {
  auto& words = xml.all(lang);
  // Only the first child counts; if it is empty, a second one of the same name is not tried.
  if (words.empty() || words[0]->GetValue("_text")->empty()) return std::nullopt;
  return *words[0]->GetValue("_text");
}

std::string filledIn(std::string text, const std::vector<std::string>& values) {
  constexpr std::string_view slot = "###";
  size_t at = 0;
  for (size_t i = 0; (at = text.find(slot, at)) != text.npos; ++i) {
    std::string value = i < values.size() ? values[i] : "";
    text.replace(at, slot.size(), value);
    // Skips past the inserted value, so a ### inside it is not filled in turn. "### of ###" with
    // only "3" becomes "3 of ", as the second slot gets an empty value.
    at += value.size();
  }
  return text;
}
