/*
 * A component reached through the static `self`: its fields carry text assets and the armory
 * carrier window. Its three methods keep no state, so `isOnScreen` answers no for any name and the
 * other two leave everything as it was.
 */
#pragma once
// The city's window manager, which also holds the documents of the city scene.
#include "engine/engine.hpp"

class gui_windArmoryCarrier;
class zn_queueWindDescriptor;

class zn_ScreensControl : public Component {
 public:
  CLASS(zn_ScreensControl, Component)
  STATIC(Ref<zn_ScreensControl>, self);
  FIELD(TextAsset, questsxml);
  FIELD(TextAsset, dialogxml);
  FIELD(TextAsset, shopitemxml);
  FIELD(TextAsset, itemsxml);
  FIELD(TextAsset, techsnbuilds);
  FIELD(TextAsset, cannons);
  FIELD(TextAsset, missions_texts);
  FIELD(TextAsset, enemies);
  FIELD(TextAsset, localization_texts);
  FIELD(TextAsset, zones_texts);
  FIELD(TextAsset, actionsasset);
  FIELD(TextAsset, achievements_xml);
  FIELD(Ref<gui_windArmoryCarrier>, armory_carrier_window);

  bool isOnScreen(std::string_view) const { return false; }
  void addWindowToQueue(Ptr<zn_queueWindDescriptor>) {}
  void callEventDelegateItemsTableUpdated() {}
};
