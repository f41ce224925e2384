// The start of the game data over the real documents.
#include "game.hpp"
#include "gamedata/documents.hpp"
#include "shell/start/VeryFirstScene.hpp"

namespace {

// Clearing initialized makes the first call build the data whatever ran before. With the saves
// shut down, only documents fill it, hence no enemies and day 0.
TEST(GameEnter, StartsOnceWithTheFirstScenesDocuments) {
  Game game;
  VeryFirstScene first;
  first.strings.name = "texts/";
  first.achievements.name = "data/achievements";
  first.shopitems.name = "data/shopitems";
  first.actionsasset.name = "data/actions";
  VeryFirstScene::self = &first;
  GameEnter::initialized = false;
  Saves::deInitialize();
  GameEnter::initialize(true);
  auto data = GameEnter::self;
  EXPECT_EQ(data->achievements.size(), size_t(Medal::amount));
  EXPECT_TRUE(data->getShopItemByName("cash4") && data->getActionByName("starterpack"));
  EXPECT_EQ(data->localization_control.get(), LocalizationControl::self);
  EXPECT_TRUE(data->enemies.empty());
  EXPECT_FALSE(data->getBuildingByBuildingId(100));
  EXPECT_EQ(data->curdate_day, 0);
  // The 7 is a mark: a second initialize that rebuilt or reset anything would lose it or replace
  // self.
  data->curdate = 7;
  GameEnter::initialize(false);
  EXPECT_EQ(GameEnter::self, data);
  EXPECT_EQ(data->curdate, 7);
  GameEnter::initialized = false;
}

// Repeating initializeXmlData on the same profile has to keep the cannon objects, since others may
// hold pointers to them. Only clearing the saves and deInitialize lead to new ones, and these must
// write to the new profile's records, not to copies.
TEST(GameEnter, ReadsTheCityOncePerProfile) {
  Game game;
  LoadedGame loaded;
  auto& data = loaded.data;
  EXPECT_EQ(data.enemies.size(), size_t(SavesProfile::enemyKinds));
  EXPECT_EQ(data.cannons.size(), 2u);
  data.update();
  EXPECT_EQ(data.curdate_day, 20813);

  auto gun = data.cannons[0];
  data.initializeXmlData();
  EXPECT_EQ(data.cannons[0], gun);
  Saves::curSaves->clear();
  data.deInitialize();
  data.initializeXmlData();
  EXPECT_NE(data.cannons[0], gun);
  EXPECT_EQ(data.cannons[0]->save(), PlayerInfo::self->cannons[0]);
  EXPECT_EQ(Game::errors(), "");
}

}  // namespace
