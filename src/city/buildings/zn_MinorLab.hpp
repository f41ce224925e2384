#pragma once
// The workshop of one family of guns. At level 1 it is an empty plot; three of them wait for a quest.
#include "city/buildings/zn_Building.hpp"

class zn_MinorLab : public zn_Building {
 public:
  CLASS(zn_MinorLab, zn_Building)
  FIELD(std::string, family);                ///< mc, hc, sc, ec or rc
  STATE(Ref<SpriteAnimator>, ec_lightning);  ///< of its view, if that has one: it flashes now and then
  STATE(float, ec_counter) = 0;              ///< seconds until the next flash
  STATE(bool, ec_status) = false;            ///< it flashes

  void createSprite() override;
  void stopConstruction() override;
  void hideLightning();

 private:
  void showState() override;
  void tapped() override;
  bool startsAsPlot() const override { return true; }
  bool isOpen() const;
  void flash();
};
