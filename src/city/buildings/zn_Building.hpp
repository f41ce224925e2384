#pragma once
// A building of the city: it shows the view of its level, or a yard while it is worked on, lights up under
// the pointer and opens its window. Its object's name is that of its descriptor and of its saved record.
#include "city/buildings/gui_BuildingIcon.hpp"
#include "engine/anim/sprite_animator.hpp"
#include "engine/draw/label.hpp"

class descr_Building;
class sav_Building;
class zn_BuildingYard;

/// What is seen of a building at one level; its box is what is tapped.
class zn_BuildingView : public MouseInteractiveColls {
 public:
  CLASS(zn_BuildingView, MouseInteractiveColls)
};

class zn_Building : public Component {
 public:
  CLASS(zn_Building, Component)
  FIELD(Ref<Label>, infotext);                  ///< the timer
  FIELD(Ref<gui_BuildingIcon>, building_icon);  ///< the next upgrade can be started
  STATE(int, level) = 1;
  STATE(bool, TUTORIAL_BLOCK) = false;  ///< only Hortense's berth heeds it
  STATE(bool, initialized) = false;
  STATE(Ptr<descr_Building>, description);
  STATE(Ptr<sav_Building>, save);              ///< none for those that only follow the industrial centre
  STATE(Ref<zn_BuildingView>, view);           ///< none while the yard stands
  STATE(Ref<zn_BuildingYard>, building_yard);  ///< there while work goes on

  void initialize();  ///< once
  virtual void initializeIcon();
  virtual void createSprite();
  void destroyView();
  bool isLastLevel() const;

  // --- works
  virtual void startConstruction();
  virtual void stopConstruction();
  /// Its name or its timer; it lies below the view.
  Object* plate() const;
  /// Seconds until its work is done, 0 or less when it is due; nothing when it isn't worked on.
  std::optional<double> workTimeLeft() const;

  // --- the pointer
  /// A tap on it, on its icon or on a shortcut to it.
  void onBuildingClick(MouseInteractive* sender = nullptr);
  void onDown(MouseInteractive*);
  void onUp(MouseInteractive*);
  void deUp(bool noAnimation);

  void frame() override;

 protected:
  /// The record that its level comes from.
  virtual Ptr<sav_Building> levelRecord() const { return save; }
  /// The kind's share of `initialize`, before the first view is made.
  virtual void setUp() {}
  /// The kind's share of a frame.
  virtual void showState() {}
  virtual void tapped() {}
  virtual const char* yardTemplate() const { return "buildingyard"; }
  virtual color restingTint() const { return select_color; }
  /// At level 1 nothing stands there yet.
  virtual bool startsAsPlot() const { return false; }

  /// Shows the timer and the yard of a running work; false when there is none.
  bool showWork(bool saysReady);
  /// The same, and without a work the icon of the next upgrade, if it is available and `allowed`.
  void showWorkOrUpgrade(bool saysReady, bool allowed = true);
  bool isUpgradeAvailable() const;
  void showTimer(std::string text);
  void hideTimer();

  void listenTo(zn_BuildingView&);
  void tellTutorialOfTap() const;
  /// The build window for an empty plot, else the upgrade window.
  void showBuildOrUpgradeWindow();
  /// What waits under the icon doesn't fit into the Warehouse; `counter` of the top bar shows it.
  void refuseToCollect(gui_BuildingIcon& icon, std::string_view counter) const;

 private:
  void makeSmoke(int ofLevel);
  void fadeHighlight();
  void restHighlight(color);

  static constexpr color select_color{1, 0.99f, 0.8f, 0.68f};
  Ref<Sprite> selecting_effect, selecting_effect_luch;  // the view's glow and rays
  float selecting_effect_basic_width = 1;
  bool deUpAnimation = false;
};

/// The plain kind.
class zn_Storage : public zn_Building {
 public:
  CLASS(zn_Storage, zn_Building)

 private:
  void showState() override { showWorkOrUpgrade(true); }
  void tapped() override;
};

/// Stands in a building's place while it is worked on.
class zn_BuildingYard : public zn_Building {
 public:
  CLASS(zn_BuildingYard, zn_Building)
  FIELD(Ref<gui_BuildingIcon>, icon_free_construciton);  ///< the last minute is a gift
  STATE(Ref<zn_Building>, masterbuilding);

  void initialize(zn_Building* master);

 private:
  bool isFreeToFinish() const;
  void showState() override { icon_free_construciton->show(isFreeToFinish()); }
  void tapped() override;
};

/// The dust at the start and the end of a work.
class zn_constructionSmoke : public Component {
 public:
  CLASS(zn_constructionSmoke, Component)
  FIELD(std::vector<Ref<SpriteAnimator>>, animations);

  void start() override;
  void frame() override;
};
