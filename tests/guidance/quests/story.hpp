#pragma once
// The city with its story running.
#include "city/city.hpp"
#include "content/check.hpp"
#include "guidance/dialogs/gui_windDialog.hpp"
#include "guidance/quests/QuestControl.hpp"

struct StoryTest : CityTest {
  StoryTest() { storyGoesOn = true; }

  static QuestControl& control() { return *QuestControl::self; }
  static quest_Description& quest(std::string_view name) { return *control().getQuestByName(name); }

  /// Before `enter`: all quests before this one are finished.
  static void reach(std::string_view name) {
    for (auto* xml : document("data/quests").first("quests").all("quest")) {
      if (xml->text("title") == name) return;
      finishQuests({xml->text("title").c_str()});
    }
  }

  /// Waits until this window is on top and fully open.
  void await(const std::string& window) {
    for (int frame = 0; frame < 600; ++frame, game.step())
      if (topWindow() == window && screens().getTopWindow()->mayAct()) return;
    throw std::runtime_error("waited for " + window + ", and saw '" + topWindow() + "'\n" + game.errors());
  }
  void skipDialog() {
    await("dialogWindow");
    game.tap("skip");
  }
  void confirm(const std::string& window) {
    await(window);
    game.tap("button_ok");
    game.seconds(0.4f);
  }
  /// Enters the city and hears that quest out.
  void begin(std::string_view name) {
    reach(name);
    enter();
    skipDialog();
    confirm("questWindow");
  }

  static void tell(const char* type, std::string name = "", int result = 1, int zone = 0) {
    quest_Event event(type);
    event.name = std::move(name);
    event.result = result;
    event.zone = zone;
    tellQuests(event);
  }
};
