#pragma once
// What the player sees while a scene loads: Hortense falls into a battle, rises out of it, or stands at home.
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

class LoadingPanel : public Component {
 public:
  CLASS(LoadingPanel, Component)
  STATIC(Ref<LoadingPanel>, self);

  // --- the three pictures, of which one is active
  FIELD(Ref<Object>, loading_2_bg);
  FIELD(Ref<Object>, loading_towerfall);
  FIELD(Ref<Object>, loading_towerup);
  FIELD(Ref<Sprite>, tower_fall_background);
  FIELD(Ref<Sprite>, tower_up_background);

  // --- clouds, and the places they hang from
  FIELD(const Template*, backCloudPrefab) = nullptr;
  FIELD(Ref<Object>, towerfall_transform);
  FIELD(Ref<Object>, towerup_transform);
  FIELD(std::vector<Ref<Object>>, clouds);
  FIELD(std::vector<Ref<Object>>, clouds_up);

  // --- signs that go beside the anchor of the loaded scene, where it has one
  FIELD(Ref<Object>, loading_text_fall);
  FIELD(Ref<Object>, loading_text_up);
  FIELD(Ref<Object>, loading_gears_black);
  FIELD(Ref<Object>, LoadingGearFromBlackScreen);  ///< only seen until the panel hides for the first time

  STATE(bool, ddd) = false;            ///< a load was begun and the panel hasn't finished with it
  STATE(bool, panelRemoving) = false;  ///< the panel may go when the load has ended

  /// Shows the panel and loads the scene behind it. Of the scene being left only "GameToMainMenu" matters.
  void loadLevel(const std::string& level, const std::string& prevlevel = "");
  void hideLoadingPanel();

  void created() override;
  void frame() override;

 private:
  void choosePicture(const std::string& level, const std::string& prevlevel);
  void placeTexts();
  void renewClouds(std::vector<Ref<Object>>& list, Object* parent, int direction);
};
