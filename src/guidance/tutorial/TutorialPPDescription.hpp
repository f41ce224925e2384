#pragma once
// A hint: somebody's bubble inside a window, for as long as a quest's task is open. It follows the windows'
// comings and goings, and has nothing to do with the running tutorial.
#include "engine/engine.hpp"

class XMLNode;
class gui_tutPopUp;
class gui_windInterfaceWindow;
class quest_Description;

class TutorialPPDescription : public Alive {
 public:
  enum State { New, Armed, Shown, Collapsed };
  /// "guns_requirements", "bonus_ss", "hangar_tech", "autobattle", or "repair_tower", which never shows.
  std::string type;
  std::string window, character, text;
  vec2 shifts;
  std::string questname;
  int tasknumber = -1;          ///< the task that must be open; -1 for the whole quest
  int zone = -1, levelid = -1;  ///< of the mission
  int count = -1;               ///< the mission's type, or a tech of the tower
  int parameter_int3 = -1;      ///< a bonus cell; 10 is the steam bar

  Ptr<quest_Description> quest;
  bool enabled = false;
  State state = New;
  Ref<gui_tutPopUp> popup;

  void loadFromXML(const XMLNode&);
  void enable(const Ptr<quest_Description>&);
  void update();
  bool checkDestroying() const;
  void collapse();

 private:
  bool isAutobattle() const { return type == "autobattle"; }
  bool isTaskDone(const quest_Description&) const;
  bool isCoveredBy(const std::string& wname) const;
  Object* targetIn(gui_windInterfaceWindow&) const;
  bool show();
  void hide();

  void onWindowsOpenHandler(gui_windInterfaceWindow*, const std::string& wname);
  void onWindowsClose(gui_windInterfaceWindow*, const std::string& wname);
  void onStartWindowOpeningHandler(const std::string& wname);
  void onWindowCloseHandler(const std::string& wname);
  enum { Deaf, AwaitsWindow, InWindow, Covered } listening_ = Deaf;
};
