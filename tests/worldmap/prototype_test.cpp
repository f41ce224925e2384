// The prototype of the map.
#include "game.hpp"
#include "worldmap/prototype/ms_View.hpp"

// Plays through the prototype map: a drag along one axis leaves it in place, a slanting one moves
// it, and neither changes the scene. A tap on a tile opens its zone with three missions, and the
// close button removes it.
TEST(PrototypeMap, ATapLoadsItsTilesSceneAndADragDoesNot) {
  Game game(Game::All);
  game.play("scene prototypemap\nwait 5\ntap tile4\nwait 5\ndrag 984,220 884,220 10\nwait 5");
  EXPECT_EQ(game.w.named("backMap")->localPos(), vec3{}) << "along one axis it stays";
  game.play("drag 984,220 884,280 10\nwait 5");
  EXPECT_LT(game.w.named("backMap")->localPos().x, -50);
  EXPECT_EQ(game.w.scene, "prototypemap");

  game.play("tap tile3\nwait-until scene=zone3\nwait 5");
  EXPECT_EQ(game.w.named("ms_zone")->all<ms_MissionView>().size(), 3u);
  game.play("tap closebtn\nwait 2");
  EXPECT_FALSE(game.w.named("ms_zone"));
  EXPECT_EQ(Game::errors(), "");
}
