/*
 * Reads the phrases of a dialog and keeps all their translations, so that reTranslate can renew
 * each text without the XML.
 */
#include "gamedata/documents/dialog_Descrition.hpp"

#include "gamedata/documents/XMLParser.hpp"

REGISTER(dialog_Phrase)
REGISTER(dialog_Descrition)

void dialog_Phrase::loadFromXML(const XMLNode& xml) {
  // Side, size and number in one word: "lb3" is a big phrase on the left.
  auto& place = *xml.first("p").GetValue("_text");
  // The length is tested first, since substr(2) throws on a text shorter than two characters.
  if (place.size() < 3 || !parseNumber(std::string_view(place).substr(2), id))
    xml.fail("<p> is no side, size and number: \"" + place + "\"");
  // Any letter other than 'l' means right, and any other than 'b' means not big.
  side = place[0] == 'l' ? -1 : 1;
  size = place[1] == 'b';
  if (auto& speaker = xml.all("character"); !speaker.empty()) character = *speaker[0]->GetValue("_text");
  translations = readTranslations(xml);
  reTranslateText();
}

void dialog_Phrase::reTranslateText() { text = currentWord(translations, ""); }

void dialog_Descrition::addFromXML(const XMLNode& xml) {
  phrases.emplace_back(make<dialog_Phrase>())->loadFromXML(xml);
}

void dialog_Descrition::reTranslate() {
  for (auto& phrase : phrases) phrase->reTranslateText();
}
