/*
 * Turns events of the game into clips and keeps like noises from piling up. The name of a gun or
 * an enemy is looked up in a table of cues, anyOf draws one of the clips, and play asks the cue's
 * rule whether it may start now. playOnce and playLoop choose the music or the effects source by
 * the clip's name and can enter a KestSound in sounds; countOf and getLastTime read that list for
 * the next decision. frame drops sounds that have ended and moves the fades on. Nothing plays
 * before created has set instance.
 */
#include "shell/sound/SoundManager.hpp"

#include "engine/core/backwards.hpp"

#include "battle/enemies/mEnemy.hpp"
#include "gamedata/Constants.hpp"
#include "gamedata/documents/descr_Enemy.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/ThreadSafeRandom.hpp"
#include "shell/Utilities.hpp"
#include "shell/sound/SoundsLibrary.hpp"

REGISTER(KestSound)
REGISTER(SoundManager)

using Names = std::vector<std::string>;

// Clips named here play on the music source, and playOnce does not amplify them; other names go to
// the effects source. A new piece of music has to be added, or it is treated as an effect.
const Names SoundManager::musicNames = {"map_music",      "battle_1",
                                        "battle_2",       "battle_3",
                                        "boss",           "snd_radio3",
                                        "snd_radio4",     "snd_radio5",
                                        "snd_radio6",     "snd_radio7",
                                        "snd_radio8",     "snd_radio9",
                                        "snd_upgr_music", "battlefield_ambience",
                                        "city_ambience",  "desert_ambience"};

static bool contains(const Names& names, std::string_view name) {
  return std::ranges::count(names, name) > 0;
}

/// A source of its own: what is heard must not change the course of a battle.
static RandomSource& chance() {
  static RandomSource source(1);
  return source;
}

// --- the sounds that play -----------------------------------------------------------------------------

KestSound::KestSound(std::string called, const Sound* sound)
    : name(std::move(called)), clip(sound), startTime(world().time), totaltime(sound->seconds) {}

float SoundManager::musicVolume() { return Utilities::musicVol * Constants::GLOBAL_MUSIC_VOLUME_MULTIPLIER; }

void SoundManager::created() {
  instance = this;
  if (audioSrcMusic) audioSrcMusic->volume = musicVolume();  // a battle sets it only once its tower lands
}

/// Moves the volume one frame on; false once it has arrived.
static bool fade(float& volume, vec2 params) {
  // params.x is the volume to reach, params.y the seconds that a change of 1 takes. With {0, 1}
  // and a frame of 0.02 s the step is 0.02, so a volume of 0.4 is gone after 0.4 s.
  float step = world().dt / params.y;
  bool down = params.x <= volume;
  volume = down ? std::max(volume - step, params.x) : std::min(volume + step, params.x);
  // An exact comparison works here, because max and min above return params.x itself once the step
  // would pass it.
  return volume != params.x;
}

void SoundManager::frame() {
  // The test also moves each sound on, by real time, so one that has ended leaves the list in the
  // same frame and no longer counts in countOf or getLastTime.
  std::erase_if(sounds, [](auto& sound) {
    sound->update(world().realDt());
    return sound->played();
  });
  // The flag takes the result of fade and so clears itself on arrival; from then on others may set
  // the volume without being overruled.
  if (mooteMusic) mooteMusic = fade(audioSrcMusic->volume, mooteMusicParams);
  if (mooteSound) mooteSound = fade(audioSrcSounds->volume, mooteSoundParams);
}

// --- clips by name ------------------------------------------------------------------------------------

AudioSource* SoundManager::sourceOf(std::string_view name) const {
  return contains(musicNames, name) ? audioSrcMusic : audioSrcSounds;
}

Ptr<KestSound> SoundManager::playOnce(const std::string& name, float vol) {
  // Null comes back when there is no manager, the volume is 0, or the name has no clip or source.
  // Nothing is entered in the list then, so a clip that wasn't heard holds no later one back.
  if (!instance || vol == 0) return nullptr;
  auto* clip = instance->audioLib->getSoundByName(name);
  auto* source = instance->sourceOf(name);
  if (!clip || !source) return nullptr;
  // Effects are played five times as loud as clips from musicNames. With soundVol at 0.5 and vol
  // at 0.1, an effect gets 0.25 and a piece of music 0.05.
  source->playOneShot(clip, Utilities::soundVol * vol * (contains(musicNames, name) ? 1 : 5));
  return instance->sounds.emplace_back(make<KestSound>(name, clip));
}

Ptr<KestSound> SoundManager::playLoop(const std::string& name, float, bool addToArray) {
  if (!instance) return nullptr;
  auto* clip = instance->audioLib->getSoundByName(name);
  auto* source = instance->sourceOf(name);
  if (!clip || !source) return nullptr;
  // A source holds one loop, so a new one replaces the old. The source's volume is left as it is;
  // a caller that wants another sets it first, as Radio::playMusic does.
  source->stop();
  source->clip = clip;
  source->loop = true;
  source->play();
  auto sound = make<KestSound>(name, clip);
  // A loop that is not added is known to the caller alone: countOf and getLastTime don't see it.
  if (addToArray) instance->sounds.push_back(sound);
  return sound;
}

static int countOf(const Names& group) {
  auto belongs = [&](auto& sound) { return contains(group, sound->name); };
  return SoundManager::instance ? int(std::ranges::count_if(SoundManager::instance->sounds, belongs)) : 0;
}
int SoundManager::getCount(std::string_view name) { return countOf({std::string(name)}); }

// Searches from the newest sound back, so the first match is the latest start. With no match the
// answer lies so far in the past that the short waits of the rules have passed even at world time
// 0.
double SoundManager::getLastTime(const Names& names) {
  if (instance)
    for (auto& sound : backwards(instance->sounds))
      if (contains(names, sound->name)) return sound->startTime;
  return -1000;
}

// --- fades and jingles --------------------------------------------------------------------------------

void SoundManager::muteSmooth() {
  if (!instance) return;
  // The volumes are noted before the fade starts, while they are still the ones in use.
  volMusic = instance->audioSrcMusic->volume;
  volSound = instance->audioSrcSounds->volume;
  muteSmoothMusic();
}

void SoundManager::muteSmoothMusic() {
  if (!instance) return;
  // Both sources fade, effects as well as music, and at a rate of 1 a second.
  instance->mooteSound = instance->mooteMusic = true;
  instance->mooteSoundParams = instance->mooteMusicParams = {0, 1};
}

void SoundManager::muteSmoothOnlyMusic() {
  if (!instance) return;
  volMusic = instance->audioSrcMusic->volume;
  instance->mooteMusic = true;
  instance->mooteMusicParams = {0, 1};
}

void SoundManager::restoreSmooth() {
  if (!instance) return;
  instance->mooteSound = instance->mooteMusic = true;
  // A change of 1 takes 4 seconds, so music that returns from 0 to 0.5 needs 2. The target is read
  // once, here; a setting changed during the fade doesn't move it.
  instance->mooteMusicParams = {musicVolume(), 4};
  instance->mooteSoundParams = {1, 4};  // each effect brings the player's volume along
}

void SoundManager::playJingle(const std::string& name, float scale) {
  // Jingles need a loaded game. They have a source of their own that the fades don't touch, so
  // they are heard while the rest is muted, and they are not entered in sounds.
  if (!instance || !Saves::curSaves) return;
  instance->audioSrcSounds2->volume = Utilities::soundVol;
  instance->audioSrcSounds2->playOneShot(instance->audioLib->getSoundByName(name), scale);
}

// --- which clip, and whether now ------------------------------------------------------------------------

void SoundManager::play(const std::string& clip, float factor, const Repeat& rule) {
  if (!instance) return;
  // Without a group, the rule looks at the chosen clip alone; with one, any clip of the group
  // counts against it.
  const Names& group = rule.group.empty() ? Names{clip} : rule.group;
  double passed = world().time - getLastTime(group);
  // The wait is drawn anew for each request: from 0.1 to 0.2 with a fraction of 0.5 gives 0.15 s.
  // A request that comes too early is dropped, not put off.
  double wait = rule.from + chance().fraction() * (rule.to - rule.from);
  // The count is taken before the new clip is added: with most at 2, two that are playing still
  // let another start.
  if (countOf(group) <= rule.most && passed >= wait) playOnce(clip, factor);
}

// The list must not be empty, since at throws when there is no such element.
std::string SoundManager::anyOf(const Names& clips) {
  return clips.at(size_t(chance().next(int(clips.size()))));
}
// The draw counts from 0 and the files from 1: a count of 3 gives the prefix followed by 1, 2 or
// 3.
std::string SoundManager::anyOf(const std::string& prefix, int count) {
  return prefix + std::to_string(1 + chance().next(count));
}

// Takes the clips in turn, with the counter in the member that turn points to, so each series
// keeps its own place. The count must be at least 1, or the clamp has no valid range.
std::string SoundManager::nextOf(const std::string& prefix, int count, int SoundManager::*turn) {
  if (!instance) return "";
  int& counter = instance.get()->*turn;
  // A counter still at 0 is lifted to 1. With a count of 3 the numbers run 1, 2, 3 and then 1
  // again, as 3 % 3 + 1 = 1.
  int number = std::clamp(counter, 1, count);
  counter = number % count + 1;
  return prefix + std::to_string(number);
}

// --- guns -----------------------------------------------------------------------------------------------

enum CueShot { AnyShot, Normal, Super };

/// A line of a table: who is heard with which of these clips.
struct SoundManager::Cue {
  Names who;  // empty: everybody
  Names clips;
  float factor;
  Repeat rule = {};
  CueShot shot = AnyShot;
};

/// By the first line that fits.
void SoundManager::playShot(const Cues& cues, const std::string& cannon, bool isMegaShot) {
  // Order matters: a line for everybody hides the lines after it for the same kind of shot, so in
  // these tables the Super line comes first. A cannon that fits no line stays silent.
  for (auto& cue : cues) {
    bool fits = cue.shot == AnyShot || cue.shot == (isMegaShot ? Super : Normal);
    if (!fits || !(cue.who.empty() || contains(cue.who, cannon))) continue;
    // Shots get quieter as the game runs faster, since more of them fall into a second: at a
    // timeScale of 2, a factor of 0.2 becomes 0.1. The scale must not be 0 here.
    return play(anyOf(cue.clips), cue.factor / world().timeScale, cue.rule);
  }
}

void SoundManager::playSawgun(const std::string& cannon_name, bool isMegaShot) {
  // The group holds the clips of every line below, so a super shot or a shot of sc31 also delays
  // the next one of sc0 to sc22, though those two lines carry no such wait themselves.
  static const Repeat rule =
      Repeat::after(0.1f, 0.2f, {"snd_saw1_shoot1", "snd_saw1_shoot2", "snd_saw1_shoot3", "saw_super_shot"});
  static const Cues cues = {
      {{}, {"saw_super_shot"}, 0.2f, {}, Super},
      {{"sc31", "sc32"}, {"snd_saw1_shoot3"}, 0.2f},
      {{"sc0", "sc1", "sc21", "sc22"}, {"snd_saw1_shoot1", "snd_saw1_shoot2"}, 0.1f, rule},
  };
  playShot(cues, cannon_name, isMegaShot);
}

void SoundManager::playRocketgun(const std::string& cannon_name, bool isMegaShot) {
  // playEnemyRocket uses some of these clips too, and the list goes by name, so a rocket just
  // fired by an enemy can hold back the sound of a cannon's.
  static const Repeat rule =
      Repeat::after(0.05f, 0.1f, {"enemy_rocket_1", "enemy_rocket_2", "enemy_rocket_3"});
  static const Cues cues = {
      {{"rc0", "rc1", "rc31", "rc32"}, {"enemy_rocket_1"}, 0.5f, rule},
      {{"rc21", "rc22"}, {"enemy_rocket_2", "enemy_rocket_3"}, 0.5f, rule},
  };
  playShot(cues, cannon_name, isMegaShot);
}

// One line without names or kind of shot: every cannon and both kinds draw from the same three
// clips and share one wait.
void SoundManager::playZenitkaGun(const std::string& cannon_name, bool isMegaShot) {
  static const Names shots = {"anti-aircraft_2.1", "anti-aircraft_2.2", "anti-aircraft_2.3"};
  static const Cues cues = {{{}, shots, 0.2f, Repeat::after(0.05f, 0.15f, shots)}};
  playShot(cues, cannon_name, isMegaShot);
}

void SoundManager::playMachinegun(const std::string& cannon_name, bool isMegaShot) {
  static const Names light = {"mc0", "mc1", "mc21", "mc22"}, heavy = {"mc31", "mc32"};
  static const Names all = {"mg_1.1", "mg_1.2",      "mg_1.3",      "mg_2.1",     "mg_2.2",
                            "mg_2.3", "supermg_1.1", "supermg_1.2", "supermg_1.3"};
  // Cut out of all by position: loud begins at mg_2.1 and heavyShots at supermg_1.1. Reordering or
  // inserting names in all shifts both.
  static const Names loud(all.begin() + 3, all.end()), heavyShots(all.begin() + 6, all.end());
  // The groups rank the guns. Light normal shots wait for any machine gun clip, heavy ones only
  // for those from mg_2.1 on, so a light normal shot never delays a heavy one.
  static const Cues cues = {
      {light, {"mg_2.1", "mg_2.2"}, 0.1f, Repeat::after(0.01f, 0.05f, {"mg_2.1", "mg_2.2"}), Super},
      {light, {"mg_1.1", "mg_1.2", "mg_1.3"}, 0.1f, Repeat::after(0.01f, 0.05f, all), Normal},
      {heavy, heavyShots, 0.05f, Repeat::after(0.01f, 0.05f, loud)},
  };
  playShot(cues, cannon_name, isMegaShot);
}

void SoundManager::playHeavygun(const std::string& cannon_name, bool isMegaShot) {
  // Only the line of the lighter cannons uses this rule. Its group includes the clips of hc31 and
  // hc32, so the heavier guns hold the lighter ones back but not the other way round.
  static const Repeat rule =
      Repeat::after(0.1f, 0.2f, {"snd_heavygun1_shoot1", "snd_heavygun2_shoot1", "snd_heavygun2_shoot2"});
  static const Cues cues = {
      {{}, {"snd_hc_megashot"}, 0.4f, {}, Super},
      {{"hc0", "hc1", "hc21", "hc22"}, {"snd_heavygun1_shoot1"}, 0.4f, rule},
      {{"hc31", "hc32"}, {"snd_heavygun2_shoot1", "snd_heavygun2_shoot2"}, 0.3f},
  };
  playShot(cues, cannon_name, isMegaShot);
}

void SoundManager::playElectrogun(const std::string& cannon_name, bool isMegaShot) {
  static const Names bolts = {"lightnin_shot_2", "lightnin_shot_5", "lightnin_shot_6", "lightnin_shot_7"};
  static const Cues cues = {
      {{}, {"ball_lightning_explo_2"}, 0.2f, {}, Super},
      {{"ec0", "ec1", "ec21", "ec22"}, bolts, 0.2f},
      {{"ec31", "ec32"}, {"snd_lightning2_shoot1"}, 0.2f},
  };
  playShot(cues, cannon_name, isMegaShot);
}

void SoundManager::playShotgun(const std::string& cannon_name, bool isMegaShot) {
  // The second line gives no group, so a normal shot waits only for its own clip; a super shot
  // just before it doesn't silence it.
  static const Cues cues = {
      {{}, {"snd_pc_shootMS"}, 0.3f, {}, Super},
      {{}, {"snd_pc_shoot1"}, 0.3f, Repeat::after(0.05f, 0.15f)},
  };
  playShot(cues, cannon_name, isMegaShot);
}

void SoundManager::playMeteoGun(const std::string& cannon_name, bool isMegaShot) {
  // Normal and super shots share this line, and so its clip and its wait.
  static const Cues cues = {{{}, {"thunder_01"}, 0.1f, Repeat::after(0.1f, 0.2f)}};
  playShot(cues, cannon_name, isMegaShot);
}

void SoundManager::playPlasmaGun(const std::string& cannon_name, bool isMegaShot) {
  // Both lines draw from the same clips and differ in the rule: the wait applies to normal shots,
  // so a super shot isn't swallowed by the one before it.
  static const Cues cues = {
      {{}, {"lc_shot_1", "lc_shot_2"}, 0.3f, {}, Super},
      {{}, {"lc_shot_1", "lc_shot_2"}, 0.3f, Repeat::after(0.1f, 0.2f)},
  };
  playShot(cues, cannon_name, isMegaShot);
}

// --- strikes --------------------------------------------------------------------------------------------

void SoundManager::playVictorGunExplode() {
  // Heard at normal speed only; at any other timeScale the explosion is silent.
  if (world().timeScale == 1) play("artillery_explosion", 0.25f);
}

void SoundManager::playTowerThrow() {
  // The effects source is left out of the fade, because the clip below plays on it.
  muteSmoothOnlyMusic();
  play("cutscene_tower_releasing", 0.1f);
}

// --- enemies --------------------------------------------------------------------------------------------

void SoundManager::playEnemy(const Cues& cues, const mEnemy& enemy) {
  // Unlike in playShot, an empty list of names fits nobody here, and the factor isn't divided by
  // timeScale. An enemy in no line makes no sound.
  for (auto& cue : cues)
    if (contains(cue.who, enemy.description->name)) return play(anyOf(cue.clips), cue.factor, cue.rule);
}

void SoundManager::playEnemyShoot(const mEnemy& e) {
  // No group is given, so each clip waits for itself: Tank1 and Bug share a clip and delay each
  // other, while a Car goes on being heard beside them.
  static const Repeat rule = Repeat::after(0.15f, 0.2f);
  static const Names tanks = {"Tank1", "AeroDropper", "Tank2", "Bug", "Robo_Zenitka", "Robot_Legger"};
  static const Names roundTanks = {"RoundTank1", "RoundTank2", "RoundTank3", "Artillery", "Boss_Silezia"};
  static const Cues cues = {
      {{"Unit1", "Tanket", "Airship", "Traktor"}, {"snd_soldat_balloon_tanket"}, 0.5f, rule},
      {{"Unit2", "Car", "MineFactory", "Buggy"}, {"snd_steam_car"}, 0.3f, rule},
      {tanks, {"snd_tank1_tank2"}, 0.5f, rule},
      {roundTanks, {"snd_tank3_tank4"}, 0.5f, rule},
      {{"Walker_Small", "Walker_Drop"}, {"snd_walker"}, 0.15f, rule},
      {{"Walker_Big"}, {"snd_walker2"}, 0.5f, rule},
      {{"Airplane", "Hopter", "Aerostat", "Heavy_Hopter"}, {"snd_air_attack_1"}, 0.2f, rule},
      {{"Robot_Bagger_Armored", "Robot_Bagger"}, {"snd_air_attack_2"}, 0.5f, rule},
  };
  playEnemy(cues, e);
}

void SoundManager::playEnemyDie(const mEnemy& e) {
  // The limit holds for each clip apart. The three small explosions are counted separately, so
  // more of them can overlap than of snd_exp_big, which has a single clip.
  static const Repeat rule = Repeat::atMost(2);
  static const Names small = {"Airplane",     "Tanket",       "Heavy_Hopter", "Balloon",
                              "Robo2_Shock",  "Robo_Zenitka", "Robot_Bagger", "Robot_Bagger_Armored",
                              "Car",          "Hopter",       "Wheel",        "Aerostat",
                              "Mina",         "Bug",          "Buggy",        "Robot_Mortair",
                              "BaggerBullet", "EggBullet"};
  static const Names big = {"Airship",     "Tank1",     "Tank2",       "RoundTank1",   "RoundTank2",
                            "MineFactory", "TankBugs",  "RoundTank3",  "Robot_Legger", "Walker_Small",
                            "Walker_Big",  "Artillery", "Walker_Drop", "AeroDropper"};
  static const Cues cues = {
      {small, {"snd_exp_small_1", "snd_exp_small_2", "snd_exp_small_3"}, 0.5f, rule},
      {big, {"snd_exp_big"}, 0.5f, rule},
      {{"Boss_Bagger"}, {"big_explo_3"}, 0.5f, rule},
  };
  playEnemy(cues, e);
}

void SoundManager::playInfantryDie(const mEnemy& e, const std::string& cannonline) {
  static const Names thuds = {"flesh_1", "flesh_2", "flesh_3"},
                     screams = {"scream_1", "scream_2", "scream_3"};
  const std::string& name = e.description->name;
  // Only these two kinds of infantry are heard, and only when the line of the cannon that killed
  // them is known.
  if ((name != "Unit1" && name != "Unit2") || cannonline.empty()) return;
  // Here the thuds are counted together, whichever of the three was drawn.
  if (cannonline == "hc") return play(anyOf(thuds), 0.1f, Repeat::atMost(2, thuds));
  if (cannonline == "sc") return play("snd_human_saw_death", 0.3f, Repeat::atMost(2));

  // Other cannons bring a scream, with at least 3 seconds of game time between two of them.
  if (!instance || countOf(screams) > 2 || world().time - lastScreamTime < 3) return;
  // Noted before the clip is drawn, so a Unit2 that draws scream_2 and stays silent still starts
  // the 3 seconds.
  lastScreamTime = world().time;
  std::string scream = anyOf(screams);
  if (name != "Unit2" || scream != "scream_2") play(scream, 0.1f);  // the stout ones have no second scream
}

void SoundManager::playBigExplosion(const std::string&) {
  static const Names clips = {"big_explo_1", "big_explo_2", "big_explo_3"};
  // The three clips share one wait: if 0.14 s is drawn and one of them began 0.12 s ago, this
  // explosion is left out. The big_explo_3 of a dying Boss_Bagger counts too.
  play(anyOf(clips), 0.25f, Repeat::after(0.1f, 0.2f, clips));
}

void SoundManager::playEnemyLightning(const mEnemy&) {
  static const Names clips = {"boss_lightning_shot_1", "boss_lightning_shot_2", "boss_lightning_shot_3"};
  // The group makes any of the three hold back the next, not just a repeat of the same one.
  play(anyOf(clips), 0.15f, Repeat::after(0.1f, 0.2f, clips));
}

void SoundManager::playEnemyRocket(const mEnemy&) {
  play(anyOf("enemy_rocket_", 2), 0.3f, Repeat::after(0.1f, 0.15f, {"enemy_rocket_1", "enemy_rocket_6"}));
}
