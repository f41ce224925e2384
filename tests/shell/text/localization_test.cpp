// Texts, dialogs and the change of language.
#include "game.hpp"
#include "gamedata/documents/XMLParser.hpp"
#include "gamedata/documents/dialog_Descrition.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/text/LocalizationControl.hpp"

namespace {

/// No settings or preferences, and an English desktop.
struct Localization : testing::Test {
  Game game;
  Localization() {
    Saves::settings = nullptr;
    speak("en_GB.UTF-8");
  }
  // The environment belongs to the whole process, so the locale must not be left behind for other
  // tests.
  ~Localization() override { unsetenv("LC_ALL"); }
  static void speak(const char* locale) { setenv("LC_ALL", locale, 1); }

  // Wraps the given language elements in a one-string document and reads it the way records are
  // read. If nothing is read, at(0) throws.
  static Ptr<descr_LocalizationString> text(const std::string& id, const std::string& words) {
    auto document = "<loctext><string><id>" + id + "</id>" + words + "</string></loctext>";
    return readRecords<descr_LocalizationString>(XMLParser().Parse(document), "loctext>0>string").at(0);
  }
};

TEST_F(Localization, ShowsTheLanguageElseEnglishElseTheId) {
  LocalizationControl control;
  // Has to be set before the strings are read, as each text is chosen for the current language.
  control.curlang = "de_DE";
  EXPECT_EQ(text("tea", "<English>Tea</English><Russian>Чай</Russian>")->text, "Tea");
  EXPECT_EQ(text("tea", "<English>Tea</English><German>Tee</German>")->text, "Tee");
  // An empty translation counts as a missing one.
  EXPECT_EQ(text("tea", "<English>Tea</English><German></German>")->text, "Tea");
  EXPECT_EQ(text("tea", "<Russian>Чай</Russian>")->text, "tea");
  // Asking for a given language does not fall back to English; the id comes back although an
  // English text exists.
  EXPECT_EQ(text("tea", "<English>Tea</English>")->getTranslationToLang("ru_RU"), "tea");
}

// Each step adds a stronger source while the weaker ones stay set: the desktop's locale, then the
// preference, then the settings. With all three present, the settings' 2 wins over the
// preference's 8.
TEST_F(Localization, StartsInTheStoredLanguageElseInThatOfTheDesktop) {
  auto start = [] { return LocalizationControl().curlang; };
  speak("fr_FR.UTF-8");
  EXPECT_EQ(start(), "en_EN");  // only four languages are taken from the desktop
  speak("hu_HU.UTF-8");
  EXPECT_EQ(start(), "hu_HU");
  Prefs::setInt("Language", 8);
  EXPECT_EQ(start(), "es_ES");
  Saves::settings = make<sav_Settings>();
  Saves::settings->language = 2;
  EXPECT_EQ(start(), "fr_FR");
  Saves::settings = nullptr;
}

TEST_F(Localization, ChangesEveryTextAndDialogWithTheLanguage) {
  LocalizationControl control(TextAsset{"texts/"});
  ASSERT_FALSE(control.strings.empty());
  EXPECT_EQ(control.getTextById("1920x1080"), "1920x1080");

  QuestControl quests;
  // The dialog has to be in the quests' list, where the change of language finds it.
  auto dialog = quests.dialogs.emplace_back(make<dialog_Descrition>());
  auto phrase = XMLParser().Parse(
      "<dialog><p>rs12</p><character>abby</character><English>Tea?</English><Russian>Чай?</Russian></"
      "dialog>");
  dialog->addFromXML(*phrase.GetNode("dialog>0"));
  // The place rs12 holds three things: the side, the size and the number 12.
  EXPECT_EQ(dialog->phrases[0]->side, 1);
  EXPECT_EQ(dialog->phrases[0]->id, 12);
  EXPECT_FALSE(dialog->phrases[0]->size);
  EXPECT_EQ(dialog->phrases[0]->text, "Tea?");

  std::string before = control.getTextById("stLanguage");
  control.setNewLanguage("ru_RU");
  // The phrase was read before the switch, so it must have kept its translations.
  EXPECT_EQ(dialog->phrases[0]->text, "Чай?");
  EXPECT_NE(control.getTextById("stLanguage"), before);
  EXPECT_EQ(control.getTextById("stLanguage"), control.getLanguageName(1));
  EXPECT_NE(control.hour_label, "h");
  // The gap is a no-break space; an ordinary one would fail.
  EXPECT_EQ(percentage("-50"), "-50\u00a0%");
  EXPECT_TRUE(control.localization_updated);
  EXPECT_EQ(Prefs::getInt("Language"), 1);
  // The preference just stored outranks the English desktop for a new control.
  EXPECT_EQ(LocalizationControl().curlang, "ru_RU");
}

TEST_F(Localization, RefusesDialogsWithoutAPlace) {
  LocalizationControl control;
  // A place is refused when it is missing, has no number, or has a letter where the number
  // belongs.
  for (auto* place : {"", "<p>lb</p>", "<p>lbx</p>"}) {
    auto root = XMLParser().Parse("<dialog>" + std::string(place) + "</dialog>");
    EXPECT_THROW(dialog_Phrase().loadFromXML(*root.GetNode("dialog>0")), DataError) << place;
  }
}

}  // namespace
