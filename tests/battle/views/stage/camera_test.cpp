/*
 * Follows the battle camera through fitting to the screen, turning to one side, shaking, flying to
 * the gun and zooming out. Each test calls the camera, steps frames and compares its position with
 * the things that must move along: field bounds, sky, clouds and the place where enemies appear.
 * The bounds change at the call itself while the camera object takes time to arrive, so tests look
 * at both. Listeners count the events that report the end of a move or a shake.
 */
#include "battle/rules/waves/wPlatoon.hpp"
#include "battle/views/stage.hpp"

TEST(BattleCamera, FitsTheFieldToEveryScreen) {
  using enum CurrentGlobalPlatform;
  struct {
    vec2 screen;
    CurrentGlobalPlatform platform;
    vec2 view;
    // On PC the height is fixed at 1462.86 and the width follows the screen: 1462.86 * 1280 / 720
    // = 2600.63. At 1024 x 768 that would give 1950, below the minimum of 2048, so the width is
    // held there and the height grows to 1536.
    float bottom = -768;
  } cases[] = {
      {{1280, 720}, PC, {2600.63f, 1462.86f}},
      {{1024, 768}, PC, {2048, 1536}},  // never narrower than this
      {{3440, 1440}, PC, {3494.6f, 1462.86f}},
      {{1280, 720}, MOBILE, {2133.33f, 1200}, -670},  // low: the background lifts it to the tower's eye
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.screen.x);
    BattleStage game(c.screen, c.platform);
    auto& view = game.camera->cam->view();
    EXPECT_NEAR(view.w, c.view.x, 1);
    EXPECT_NEAR(view.h, c.view.y, 1);
    EXPECT_NEAR(game.camera->bottom_y_border(), c.bottom, 1) << "the ground stays at the lower edge";
    EXPECT_NEAR(game.battle->leftBound.x, -c.view.x / 2, 1);
    EXPECT_NEAR(game.battle->rightBound.x, c.view.x / 2, 1);
    // The distance at which enemies appear grows with the view: 1200 for a width of 2048, about
    // 1524 for 2600.63, where the edge itself lies at 1300.
    EXPECT_NEAR(wPlatoon::zeroPoint, 1200 * c.view.x / 2048, 1) << "enemies appear beyond the edge";
    constexpr float ship = 2300;
    EXPECT_LE(ship * game.battle->background->sky->scale().x, c.view.x) << "landmarks are seen whole";
  }
}

TEST(BattleCamera, FitsItselfAgainWhenTheWindowChanges) {
  BattleStage game;
  game.landTower();
  game.camera->moveToSingleWave(1);
  game.seconds(1);
  Camera::pixels = {1920, 800};
  game.seconds(1);
  EXPECT_NEAR(game.camera->cam->view().h, 1462.86f, 1);
  float border = battleMainCamera::single_wave_shift_border;
  // The new window is 2.4 times as wide as high, so the view is 1462.86 * 2.4 = 3511 wide and the
  // border moves to about 1269. A camera that already looks aside must follow it there.
  EXPECT_NEAR(border, 740 * game.camera->cam->view().w / 2048, 1);
  EXPECT_NEAR(game.camera->object->pos().x, border, 0.1f) << "it still looks to the right";
  EXPECT_NEAR(game.battle->leftBound.x, game.camera->cam->view().x, 1);
}

TEST(BattleCamera, TheFieldTurnsAtOnceAndComesBackExactly) {
  BattleStage game;
  auto& camera = *game.camera;
  float left = game.battle->leftBound.x, border = battleMainCamera::single_wave_shift_border;
  // How far the field has turned from where it began, read from its left bound.
  auto field = [&] { return game.battle->leftBound.x - left; };
  float clouds = game.battle->background->cloud_converter->xleft;

  camera.shake(50, 3);
  // Four frames into the shake the camera is off its resting place. The move must not take that
  // offset along, or the final position would be wrong.
  game.step(4);
  camera.moveToSingleWave(1);
  EXPECT_NEAR(field(), border, 0.1f);
  EXPECT_EQ(camera.current_camera_status, battleMainCamera::CENTER) << "until it has arrived";
  game.seconds(1);
  EXPECT_EQ(camera.current_camera_status, battleMainCamera::SINGLE_WAVE_RIGHT);
  EXPECT_EQ(camera.object->pos(), camera.originalpos) << "a shake ends where a move begins";
  EXPECT_NEAR(game.battle->background->sky->pos().x, border, 0.1f);

  camera.moveToSingleWave(1);
  camera.moveToSingleWave(-1);  // assaults from both sides
  // The later call wins. Shifts are measured from the centre and don't add up: after right, right
  // and left the field stands at -border, not at 0 or +border.
  EXPECT_NEAR(field(), -border, 0.1f);
  game.step(3);
  camera.initializeStartGameParameters();  // a restart on the way
  // The restart comes three frames into a move, with the field already turned and the camera still
  // under way. Bounds and clouds must be back at once, the camera itself after one more step.
  EXPECT_NEAR(field(), 0, 0.1f);
  EXPECT_NEAR(game.battle->background->cloud_converter->xleft, clouds, 0.1f);
  game.step();
  EXPECT_EQ(camera.object->pos(), camera.startpos);
  EXPECT_EQ(camera.current_camera_status, battleMainCamera::CENTER);
}

class CameraListener : public Alive {
 public:
  int moves = 0, direction = 0, shakes = 0;
  void moved(int to) {
    ++moves;
    direction = to;
  }
  void shaken() { ++shakes; }
};

TEST(BattleCamera, ShakesFadeAndEndAtRest) {
  BattleStage game;
  CameraListener listener;
  game.camera->onCameraStopShakes.add(&listener, &CameraListener::shaken);
  vec3 rest = game.camera->originalpos;
  game.camera->shake({0, -200}, 40, 0.5f);
  float farthest = 0, late = 0;
  // Half a second is 30 frames, so these 29 end just before the shake does. The last six of them
  // must stay within 25 of rest, against 200 at the start.
  for (int frame = 0; frame < 29; ++frame) {
    game.step();
    float away = (game.camera->object->pos() - rest).xy().length();
    farthest = std::max(farthest, away);
    if (frame > 22) late = std::max(late, away);
  }
  EXPECT_NEAR(farthest, 200, 1) << "it begins with the jerk that was asked for";
  EXPECT_LT(late, 25);
  EXPECT_EQ(listener.shakes, 0);
  game.step(3);
  // The event comes once, not again in the frames after the end.
  EXPECT_EQ(listener.shakes, 1);
  EXPECT_EQ(game.camera->object->pos(), rest);
}

TEST(BattleCamera, FliesToTheGunAndBack) {
  BattleStage game;
  CameraListener listener;
  auto& camera = *game.camera;
  auto blur = game.battle->background->blur_victor_supershot, valley = game.battle->background->elsewhere;
  camera.onCameraMoved.add(&listener, &CameraListener::moved);
  camera.move_camera_to({9000, 0});
  game.step(10);
  EXPECT_TRUE(blur->active());
  camera.shake(40, 1);
  EXPECT_FALSE(camera.shaking) << "not in flight";
  // The window changes in mid-flight. Fitting the view again at this moment would pull the camera
  // off its way to 9000.
  Camera::pixels = {1920, 1080};
  game.seconds(1);
  EXPECT_EQ(camera.object->pos().x, 9000) << "a new size of the window waits for the way back";
  EXPECT_FALSE(blur->active());
  EXPECT_TRUE(valley->active());
  EXPECT_EQ(listener.direction, 1);
  // Flying to the anchor is what counts as the way back: the listener gets -1 instead of 1, and
  // the far scenery is switched off again.
  camera.move_camera_to(camera.anchorpos.xy());
  game.seconds(1);
  EXPECT_EQ(camera.object->pos(), camera.startpos);
  EXPECT_FALSE(valley->active()) << "a far view would reach it";
  EXPECT_EQ(listener.direction, -1);
  EXPECT_EQ(listener.moves, 2);
}

TEST(BattleCamera, TheCutSceneKeepsTheLowerLeftCorner) {
  BattleStage game;
  auto& camera = *game.camera;
  Rect before = camera.cam->view();
  camera.startZoomingCutScene();
  game.seconds(2);
  camera.shake(20, 0.2f);  // begins the far view anew
  game.seconds(2.5f);
  Rect far = camera.cam->view();
  EXPECT_NEAR(far.x, before.x, 1);
  EXPECT_NEAR(far.y, before.y, 1);
  // The view becomes 2.5 times as wide, from 2600 to about 6500. It grows up and to the right, as
  // x and y of the lower left corner stay put, so the sky has to move to the new middle and grow
  // by the same factor.
  EXPECT_NEAR(far.w, before.w / 0.4f, 1);
  auto sky = game.battle->background->sky;
  EXPECT_NEAR(sky->pos().x, far.x + far.w / 2, 1);
  EXPECT_NEAR(sky->scale().y, far.h / before.h, 0.01f) << "it still fills the view";
  game.seconds(2);
  EXPECT_FALSE(camera.zooming_cutscene);
  EXPECT_EQ(camera.object->pos(), camera.startpos);
}
