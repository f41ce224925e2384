#pragma once
// A dialog and its phrases.
#include "gamedata/documents/descr_LocalizationString.hpp"

class dialog_Phrase {
 public:
  CLASS(dialog_Phrase)
  STATE(std::string, text);  ///< in the current language
  STATE(std::string, character);
  STATE(int, side) = 1;  ///< -1 left, 1 right
  STATE(int, id) = 0;
  STATE(bool, size) = false;  ///< a big phrase
  Translations translations;

  void loadFromXML(const XMLNode&);
  void reTranslateText();
};

class dialog_Descrition {
 public:
  CLASS(dialog_Descrition)
  STATE(std::vector<Ptr<dialog_Phrase>>, phrases);
  STATE(std::string, name);

  void addFromXML(const XMLNode&);
  void reTranslate();
};
