#pragma once
// A quarter that pays gold by the clock. At level 1 it is an empty plot.
#include "city/buildings/zn_Building.hpp"

class zn_GoldQuartal : public zn_Building {
 public:
  CLASS(zn_GoldQuartal, zn_Building)
  FIELD(Ref<gui_BuildingIcon>, icon_money);  ///< the gold is ready
  FIELD(Ref<Object>, bar_back);              ///< the desktop shows a bar in place of the timer
  FIELD(Ref<Sprite>, bar);
  STATE(int, money) = 0;    ///< gold of one period
  STATE(double, time) = 0;  ///< its seconds

  void initializeIcon() override;
  void createSprite() override;
  void stopConstruction() override;

 private:
  void setUp() override;
  void showState() override;
  void tapped() override;
  bool startsAsPlot() const override { return true; }

  double elapsed() const;
  bool isGoldReady() const;
  void showProduction();
  void collect();
};
