/*
 * Pays the gold of one period, however long it has waited. `createSprite` reads amount and period
 * for the level, and `showState` chooses in each frame between the work's timer, the running
 * production and the coin icon. A tap collects what is ready or else opens the window. The period
 * is measured from `save->t`; where the bar is used, `save->dt` keeps the progress, from which
 * `setUp` can work out the start again.
 */
#include "city/buildings/zn_GoldQuartal.hpp"

#include "city/zn_Level.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Building.hpp"
#include "gamedata/saves/GeneralStatistics.hpp"
#include "gamedata/saves/Saves.hpp"
#include "services/reports/AnalyticsControl.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundManager.hpp"
#include "shell/text/LocalizationControl.hpp"
#include "windows/interface/zn_UIControl.hpp"

REGISTER(zn_GoldQuartal)

void zn_GoldQuartal::setUp() {
  // On the desktop only time in the game counts: the period goes on where it stood.
  if (Utilities::isPC() && !zn_Level::self->LOADED_FROM_BATTLE)
    save->t = GameEnter::getCurrentTimeStamp() - save->dt;
  icon_money->onClick.add(this, &zn_Building::onBuildingClick);
}

void zn_GoldQuartal::initializeIcon() {
  zn_Building::initializeIcon();
  icon_money->initialize(this);
}

void zn_GoldQuartal::createSprite() {
  // Read with every new view, which is how a finished upgrade brings in its new amount and period.
  money = int(description->getValue1(level));
  time = description->getValue2(level);
  zn_Building::createSprite();
}

void zn_GoldQuartal::stopConstruction() {
  save->dt = 0;  // saved with the work's end, so that a restart doesn't bring the old period back
  zn_Building::stopConstruction();
}

// A clock that stands before `save->t` counts as no time passed.
double zn_GoldQuartal::elapsed() const { return std::max(0.0, GameEnter::self->curdate - save->t); }

bool zn_GoldQuartal::isGoldReady() const { return level > 1 && save->s == 1 && elapsed() >= time; }

void zn_GoldQuartal::showState() {
  // The order matters: `showWork` also puts up timer and yard, and each of the later values builds
  // on the one before.
  bool standing = !showWork(false) && view, producing = standing && level > 1,
       ready = producing && isGoldReady();
  icon_money->show(ready);
  bar_back->setActive(Utilities::isPC() && producing && !ready);
  if (!standing) return;
  building_icon->show(!ready && isUpgradeAvailable());
  if (producing)
    showProduction();
  else
    hideTimer();
}

void zn_GoldQuartal::showProduction() {
  if (Utilities::isMobile())
    return showTimer(isGoldReady() ? localized("stReady") : Utilities::formatTimestamp(time - elapsed()));
  hideTimer();
  // Must be read before `dt` is overwritten. With a period of 3600, the frame that takes `dt` from
  // 3599.9 to 3600 saves, and the following ones don't.
  bool wasReady = save->dt >= time;
  save->dt = std::min(elapsed(), time);
  bar->fill = float(save->dt / time);
  if (!wasReady && save->dt >= time) Saves::save();  // so that a power cut doesn't take the load
}

void zn_GoldQuartal::tapped() {
  if (isGoldReady()) {
    collect();
  } else {
    showBuildOrUpgradeWindow();
    SoundManager::playDistrict();
  }
  tellTutorialOfTap();
}

/// What the store has no room for is lost; with no room at all the gold waits.
void zn_GoldQuartal::collect() {
  auto& player = *PlayerInfo::self;
  // With 500 gold ready and 1800 of 2000 in store, 200 are paid and 300 lost. At 2000 the call
  // ends before `save->t` changes, so the gold stays ready.
  int amount = std::min(money, player.moneyMax() - player.money);
  if (amount <= 0) return refuseToCollect(*icon_money, "gold");
  player.addMoney(amount, false);
  // Both values are reset before the save, since `setUp` may derive `t` from `dt`.
  save->t = GameEnter::self->curdate;
  save->dt = 0;
  GeneralStatistics::self->addGoldFromQuartal(*description, amount);
  zn_UIControl::self->addTrainstationEtheriumBubble(icon_money->object->pos(), icon_money->object, amount,
                                                    false);
  Saves::save();
  SoundManager::playTakeCoin();
  icon_money->hide();
  if (auto analytics = AnalyticsControl::self) {
    analytics->ReportCustomEvent(
        "get_gold_from_district",
        {{"district", description->name}, {"gold", amount}, {"pl_level", player.level}});
    analytics->ReportCensusResourceSource(AnalyticsControl::GA_GOLD, float(amount),
                                          AnalyticsControl::GA_RES_ITEM_BUILDING, description->name);
  }
}
