#pragma once
// One text of the game in all its languages.
#include "engine/engine.hpp"

class XMLNode;

/// Texts by language code, such as "en_EN".
using Translations = std::map<std::string, std::string, std::less<>>;
/// What an element holds in its children "English", "Russian" and so on.
Translations readTranslations(const XMLNode&);
/// The word in the current language, else the English one.
std::string currentWord(const Translations&, const std::string& otherwise);

class descr_LocalizationString {
 public:
  CLASS(descr_LocalizationString)
  STATE(bool, initialized) = false;
  STATE(std::string, text);  ///< in the current language
  STATE(std::string, id);
  Translations words;

  void loadFromXML(const XMLNode&);
  /// Takes the current language's word, else the English one, else the id.
  void reTranslate();
  const std::string& getTranslationToLang(std::string_view language) const;
};
