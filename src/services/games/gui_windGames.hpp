#pragma once
// The local games service's screens: all medals, and the longest watches.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/ui/layout.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class loc_DynamicText;

class GamesRow : public Component {
 public:
  CLASS(GamesRow, Component)
  FIELD(Ref<Sprite>, icon);
  FIELD(Ref<loc_DynamicText>, title);
  FIELD(Ref<loc_DynamicText>, text);
  FIELD(Ref<Label>, place);
  FIELD(Ref<Label>, score);
};

class gui_windGames : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windGames, gui_windInterfaceWindow)
  FIELD(const Template*, row) = nullptr;
  FIELD(Ref<Grid>, rows);
  FIELD(Ref<Object>, watch_none);  ///< what is said in place of scores
  FIELD(bool, medals) = false;     ///< else scores
  std::function<void()> closed;

  /// False outside the city.
  static bool open(std::string_view name, std::function<void()> closed);

  void initialize() override;
  void deleteFromArray() override;
  void handleHotKey(const HotKey&) override;

 private:
  void listMedals();
  void listScores();
  GamesRow& addRow(int number);
};
