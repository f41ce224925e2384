#pragma once
// The interface over the city and the map: the planks along the edges, the map buttons, every tooltip, and
// the bubbles that rise when something is collected.
#include <deque>

#include "windows/interface/gui_MapButton.hpp"
#include "windows/interface/topbar/gui_TopPlank.hpp"

class TrainMission;
class descr_Cannon;
class descr_Item;
class gm_ZoneButton;
class gui_QuestPlank;
class gui_ToolTip;
class gui_TopSalesPlank;
class gui_TrainStationBubble;
class sav_TRPlant;
class sav_TRWork;
class zn_Level;

class zn_UIControl : public Component {
 public:
  CLASS(zn_UIControl, Component)
  STATIC(Ref<zn_UIControl>, self);
  FIELD(Ref<gui_MapButton>, btnOptions);
  FIELD(Ref<gui_MapButton>, btnGlobalMap);
  FIELD(Ref<gui_MapButton>, btnCloseGlobalMap);
  FIELD(Ref<gui_MapButton>, btnGMAdditionalInfo);
  FIELD(Ref<gui_MapButton>, btnResetScale);
  FIELD(Ref<gui_TopPlank>, topplank);
  FIELD(Ref<gui_TopSalesPlank>, salesplank);
  FIELD(Ref<gui_QuestPlank>, questPlank);
  FIELD(Ref<Object>, bottomplank);
  FIELD(Ref<Panel>, panel_gui);
  FIELD(Ref<Panel>, panel_city);       ///< takes points of the city; its tooltips move with the city
  FIELD(Ref<Panel>, panel_globalmap);  ///< likewise for the map
  STATE(bool, TUTORIAL_BLOCK) = false;
  STATE(bool, GM_ADDITIONAL_SHOW) = false;  ///< the map's factories show what they make
  STATE(bool, TESTHIDDEN) = false;
  STATE(bool, update_actions) = true;  ///< the offers have changed
  // City control's state, as it writes it each frame.
  STATE(bool, GUIOPENED) = false;
  STATE(bool, GUICLICKED) = false;
  STATE(int, scrollstate) = 0;
  STATE(int, gamestate) = 0;
  STATE(std::vector<Ref<gui_ToolTip>>, tooltips);
  Event<gui_ToolTip*> onOpenTTP;  ///< a tooltip has popped up whole
  Ref<zn_Level> level;

  void initialize(zn_Level*);
  void initializeQuests();
  void updateUI();

  // --- what is shown
  void showGlobalMapInterface();
  void hideGlobalMapInterface();
  void hideImmediately();
  void showImmediately();
  void hideTween();
  void showTween();
  void hideTest();
  void showTest();

  // --- the top bar's actions
  void resetGMScale();
  void showMansionDetailsPlank();
  void showHideAdditionalInfo();

  // --- tooltips. Points are world points, texts are ids. A tooltip stands to the right of its point.
  using Parameters = std::vector<std::string>;
  void showToolTip(vec3 pos, Panel* motherpanel, const std::string& text);
  void showTooltipWithParameter(vec3 pos, Panel* motherpanel, const std::string& text, Parameters);
  void showCharacterTooltip(vec3 pos, Panel* motherpanel, const std::string& text);
  void showCharacterTooltipWithParameter(vec3 pos, Panel* motherpanel, const std::string& text, Parameters);
  void showTechToolTip(vec3 pos, Panel* motherpanel, const std::string& title, const std::string& text);
  void showFactoryTooltip(vec3 pos, Panel* motherpanel, const std::string& detail);
  /// A big part, with the gun that it is for.
  void showSpecDetailTooltip(vec3 pos, Panel* motherpanel, const std::string& detail);
  /// For the running construction: a point of the city, and the whole time that the work takes.
  void showSpeedUpToolTip(vec3 pos, int type, double time, Panel* motherpanel = nullptr);
  void showSpeedUpToolTip(vec3 pos, int type, const gm_ZoneButton& zone, Object* parentpanel = nullptr);
  // For trains: points of the map. These tooltips follow the icon.
  void showTrMisTooltipPC(vec3 pos, const Ptr<sav_TRWork>&, const Ptr<TrainMission>&, Object* charicon);
  void showPlMisTooltipPC(vec3 pos, const Ptr<sav_TRPlant>&, double totaltime, Object* charicon);
  void showTrMisTooltipMobile(vec3 pos, const Ptr<sav_TRWork>&, const Ptr<TrainMission>&, Object* charicon);
  void showPlMisTooltipMobile(vec3 pos, const Ptr<sav_TRPlant>&, double totaltime, Object* charicon);
  void hideTooltips(bool IGNORE_TUTORIAL_CLOSE = false);
  void callToolTipOpenEvent(gui_ToolTip*);

  // --- bubbles; `pos` is a world point under the camera of `basego`
  void addTrainstationGunBubble(vec3 pos, Object* basego, const Ptr<descr_Cannon>&);
  void addTrainstationDetailBubble(vec3 pos, Object* basego, const Ptr<descr_Item>&);
  void addTrainstationEtheriumBubble(vec3 pos, Object* basego, int ether, bool isEtherium);

  void created() override { self = this; }

 private:
  /// Bubbles of one kind rise one after another.
  struct BubbleQueue {
    float interval, counter = 0;
    std::deque<Ref<gui_TrainStationBubble>> waiting = {};
    void add(gui_TrainStationBubble&, vec3 pos, Object* basego);
    void update();
  };
  BubbleQueue train_turret_icons_queue{0.8f}, train_details_bubble_queue{0.8f},
      train_etherium_bubble_queue{0.2f};
};

/// Hides the tooltips of the city, where there is a city.
void hideCityTooltips();
