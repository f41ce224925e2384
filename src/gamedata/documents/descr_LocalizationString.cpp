/*
 * Reads a text in each known language and picks the one to show. The words stay in the map, so
 * reTranslate() can switch the language without reading the XML again.
 */
#include "gamedata/documents/descr_LocalizationString.hpp"

#include "gamedata/documents/XMLParser.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "shell/text/languages.hpp"

REGISTER(descr_LocalizationString)

Translations readTranslations(const XMLNode& xml) {
  Translations words;
  for (auto& language : languages)
    if (auto word = LocalizationControl::tryToGetLanguage(xml, language.name)) words[*language.code] = *word;
  return words;
}

std::string currentWord(const Translations& words, const std::string& otherwise) {
  for (auto& language : {LocalizationControl::self->curlang, Constants::LANGUAGE_ENGLISH})
    if (auto word = words.find(language); word != words.end()) return word->second;
  return otherwise;
}

void descr_LocalizationString::loadFromXML(const XMLNode& xml) {
  id = *xml.first("id").GetValue("_text");
  words = readTranslations(xml);
  reTranslate();
}

void descr_LocalizationString::reTranslate() { text = currentWord(words, id); }

const std::string& descr_LocalizationString::getTranslationToLang(std::string_view language) const {
  auto word = words.find(language);
  // Unlike reTranslate() it doesn't try English but goes straight to the id. The reference points
  // into this object and lasts only as long as that string.
  return word == words.end() ? id : word->second;
}
