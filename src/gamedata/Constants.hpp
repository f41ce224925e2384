#pragma once
// The game's tuning table. Times are seconds and chances fractions unless stated; a larger z is drawn farther
// back. Only what stands as STATIC changes, once, at start-up: by the platform or by remote settings. What is
// marked "not read" belongs to the table, but no rule uses it: changing it changes nothing.
#include <array>

#include "engine/draw/label.hpp"
#include "engine/engine.hpp"

class Constants {
 public:
  CLASS(Constants)

  static inline const std::string LANGUAGE_ENGLISH = "en_EN";
  static inline const std::string LANGUAGE_RUSSIAN = "ru_RU";
  static inline const std::string LANGUAGE_FRENCH = "fr_FR";
  static inline const std::string LANGUAGE_GERMAN = "de_DE";
  static inline const std::string LANGUAGE_SPANISH = "es_ES";
  static inline const std::string LANGUAGE_HUNGARIAN = "hu_HU";
  static constexpr uint32_t LANGUAGE_ENGLISH_INT = 0;
  static constexpr uint32_t LANGUAGE_RUSSIAN_INT = 1;
  static constexpr uint32_t LANGUAGE_FRENCH_INT = 2;
  static constexpr uint32_t LANGUAGE_GERMAN_INT = 4;
  static constexpr uint32_t LANGUAGE_SPANISH_INT = 8;
  static constexpr uint32_t LANGUAGE_HUNGARIAN_INT = 16;

  // --- test values and zoom
  static constexpr float TESTLASERDAMAGE = 16;        ///< for a battle scene that runs without game data
  static constexpr bool TESTALLGROUNDTOONEY = false;  ///< every ground unit of a platoon starts at one height
  static constexpr float ZOOM_SCROLL_FACTOR_BASIC = 1;
  static constexpr float ZOOM_SCROLL_FACTOR_SPEED = 10;

  // --- endless mode, levels and rewards
  static constexpr float INFINITE_LEVEL_DIFFICULTY_GROW = 0.15f;
  static constexpr int INFINITE_LEVEL_GOLD_MULTIPLIER = 50;  ///< gold for each percent above the best run
  static constexpr int INFINITE_LEVEL_FIRST_GOLD = 2000;
  static constexpr float MOBILE_BOSS_BONUS_DAMAGE_REDUCTION = 0.5f;
  static constexpr int ITEM_FOR_CANNONS_EXP_MULTIPLIER = 3;  ///< for an item used on a cannon of its line
  // The gem price of finishing a timer now, point by point.
  static constexpr std::array<int, 5> CASH_TIME_TO_PRICE = {1, 2, 25, 300, 800};
  static constexpr std::array<double, 5> CASH_TIME_INSEC = {1, 60, 3600, 86400, 608800};
  // What leads to player level 2 and on, and what reaching it gives.
  static constexpr std::array<float, 18> levelsExp = {100,   300,   600,   950,   1350,  1900,
                                                      2700,  3600,  4700,  5800,  7900,  10300,
                                                      13000, 15500, 19000, 26000, 35000, 50000};
  static constexpr std::array<int, 18> levelsMoneyGift = {800,  1000,  1250,  1500,  2000,  2500,
                                                          3000, 4000,  5000,  6000,  7000,  8000,
                                                          9000, 10000, 12000, 15000, 20000, 30000};
  static constexpr std::array<int, 18> levelsCashGift = {10, 11, 12, 13, 13, 13, 13, 13, 14,
                                                         14, 14, 14, 14, 15, 15, 15, 15, 15};
  static constexpr float SECOND_WIN_EXP_MODIFIER =
      0.2f;  ///< experience and gold of a story mission won again
  // Chests of each kind in every ten random ones.
  static constexpr int RANDOM_GOLD_CHANCE = 5;
  static constexpr int RANDOM_DETAIL_CHANCE = 3;
  static constexpr int RANDOM_COAL_CHANCE = 2;
  static constexpr float GLOBAL_MUSIC_VOLUME_MULTIPLIER = 0.5f;

  // --- battle field and drawing depths
  static constexpr float LEFT_BORDER = -544;    ///< not read
  static constexpr float RIGHT_BORDER = 560;    ///< not read
  static constexpr float TOP_BORDER = 260;      ///< not read
  static constexpr float BOTTOM_BORDER = -260;  ///< not read
  static constexpr float Z_ENEMIES = 6750;
  static constexpr float Z_ENEMIES_FURTHEST = 13500;
  static constexpr float Z_ENEMIES_SHIFT = 15;
  static constexpr float Z_ENEMIES_EFFECT_LOCAL = -25;
  static constexpr float Z_ENEMIES_BULLETS = -500;
  static constexpr float Z_RAY = -1750;
  static constexpr float Z_BZZ = -800;
  static constexpr float Z_Cannons = 795;
  static constexpr float Z_Cannons_MSSC = 795;
  static constexpr float Z_Cannons_HCEC = 785;

  // --- enemies
  static constexpr float ENEMY_SHOCK_TIME = 5;
  static constexpr float ENEMY_BURNING_TIME = 5;
  static constexpr int ENEMY_BAGGER_UNIT2_COUNT = 9;
  static constexpr int ENEMY_BURNING_DAMAGE = 4;  ///< of one tick
  static constexpr int CANNON_LINE_LENGTH = 5;    ///< not read

  // --- trains on the global map
  static constexpr float TRAIN_ROTATIONY_MULT = 1.33f;
  static constexpr float TRAIN_ROTATION_COUNTER_BASIC_VALUE = 0.1f;
  STATIC(int, TRAIN_SPEED) = 40;  ///< one of the next two, by platform
  static constexpr int TRAIN_SPEED_PC = 40;
  static constexpr int TRAIN_SPEED_MOBILE = 10;
  static constexpr int TRAIN_CHARACTER_WAIT_PC = 0;
  static constexpr int TRAIN_CHARACTER_WAIT_MOBILE = 0;
  static constexpr float TRAIN_MISSION_CHARACTER_BIG_BONUS = 0.2f;
  static constexpr float TRAIN_MISSION_CHARACTER_SMALL_BONUS = 0.1f;

  // --- cannons, their bullets and super shots
  static constexpr float MC_SINGLE_TARGTET_BULLETS_COUNT_1 = 10;
  static constexpr float MC_SINGLE_TARGTET_BULLETS_COUNT_2 = 20;  ///< of the models 3 and 5
  static constexpr float MC_MEGASHOT_DURATION = 4;
  static constexpr float MC_MEGASHOT_FIRECHANCE = 0.2f;
  static constexpr float HC_MEGASHOT_FIRECHANCE = 0.2f;  ///< not read
  static constexpr float HC_ARMOR_DAMAGE_BUST = 0.1f;
  static constexpr float HC_SPLASH_DAMAGE_DISPERSION = 0.5f;
  static constexpr float HC_SSRADIUS = 70;
  static constexpr float LC_SPLASH_DAMAGE_DISPERSION = 0.5f;
  static constexpr float LC_SSWIDTH = 450;
  static constexpr float LC_SPLASH_RADIUS = 140;
  static constexpr float WC_SHOCK_RADIUS = 110;
  static constexpr float WC_SPLASH_DAMAGE_DISPERSION = 0.4f;
  static constexpr float WC_SHOCK = 0.3f;
  static constexpr float EC_SHOCK = 0.25f;
  static constexpr float EC_CHAIN_DAMAGE_REDUCTION = 0.5f;  ///< from one link to the next
  static constexpr float SC_CRITCHANCE = 0.07f;
  static constexpr float SC_DAMAGE_REDUCTION = 0.01f;
  static constexpr int PC_SPLASH_RADIUS = 55;
  static constexpr float RC_SPLASH_DAMAGE_DISPERSION = 0.45f;
  static constexpr float RC_SPLASH_DAMAGE_RADIUS = 55;
  static constexpr float RC_MEGASHOT_DAMAGE_RADIUS = 95;
  static constexpr int EC_MEGASHOT_RADIUS = 135;
  static constexpr float FC_MEGASHOT_DURATION = 3;
  static constexpr float FC_MEGASHOT_RADIUS = 100;
  static constexpr float Z_CANNON_ROCKET = -600;
  static constexpr float CANNON_ROCKET_RADIUS = 70;  ///< of homing
  static constexpr float CANNON_ROCKETRC2_MSRADIUS = 60;
  static constexpr float CANNON_ROCKETRC2_MSTARGETRADIUS = 100;
  static constexpr float BOSS_SILEZIA_SHOCK_TIME = 10;

  // --- tower
  static constexpr int TOWER_BASIC_FLOORS = 2;
  static constexpr int TOWER_MAXIMUM_STEAM_ADD_ON_SKULL = 16;
  static constexpr int TOWER_BARREL_IN_POINTS = 200;
  static constexpr int TOWER_LASER_STEAM_PER_ATTACK = 4;
  static constexpr float TOWER_BASIC_HEALTH = 300;
  static constexpr int TOWER_BASIC_LASER_DAMAGE_MIN = 20;
  static constexpr int TOWER_BASIC_LASER_DAMAGE_MAX = 26;
  static constexpr int TOWER_BASIC_LASER_BARRELS = 1;
  static constexpr int TOWER_LIFE_REPAIR_PRICE = 2;  ///< gold for each missing point
  static constexpr vec2 TOWER_RANDOM_SMOKE_TIME = {1, 4};

  // --- battle bonuses and character strikes
  static constexpr float PERM3_ATTACK_SPEED_MULT = 0.2f;
  static constexpr float PERM3_RELOAD_MULT = 0.5f;
  static constexpr float PERM2_SLOW_POSITION = 600;  ///< from the tower's axis
  static constexpr float ENEMY_SLOW_EFFECT = 0.5f;
  static constexpr float SUPERSHOT_VICTOR_DAMAGE = 600;
  static constexpr float SUPERSHOT2_DAMAGE = 50;      ///< of Elizabeth's electro wave
  static constexpr float SUPERSHOT_VOR_DAMAGE = 400;  ///< of each rocket
  static constexpr int SUPERSHOT_VOR_COUNT = 6;
  static constexpr float SUPERSHOT_COOLDOWN_TIME = 2;
  static constexpr float SUPERSHOT_VOR_RADIUS = 100;

  // --- fuel and train generation
  static constexpr std::array<float, 5> FUEL_TIME = {900, 1800, 5400, 7800, 15600};
  static constexpr std::array<int, 5> FUEL_AMOUNT = {5, 10, 30, 50, 100};
  static constexpr std::array<float, 5> FUEL_PRICES = {100, 200, 600, 900, 1800};  ///< in coal
  static constexpr float FUEL_ADD_TIME = 210;                     ///< for one unit that comes by itself
  static constexpr double TIME_BETWEEN_TRAIN_GENERATIONS = 1800;  ///< not read

  // --- colours
  static constexpr color COLOR_YELLOW_PRICE = {0.86f, 0.66f, 0.32f, 1};
  static constexpr color COLOR_RED_PRICE = Label::deepRed;
  static constexpr color COLOR_GREEN_VALUE = {0, 0.91f, 0, 1};
  static constexpr color COLOR_YELLOW_TITLE = {1, 0.64f, 0, 1};  ///< not read
  static constexpr color COLOR_YELLOW_INFO_VALUE = {1, 0.84f, 0, 1};
  static constexpr color COLOR_EXP_BLUE = {0.41f, 0.61f, 1, 1};
  static constexpr color COLOR_EXP_GREEN = {0, 1, 0, 1};
  static constexpr color COLOR_TWHEALTH_PRICE_NORMAL = {1, 1, 0.66f, 1};
  static constexpr color COLOR_TWHEALTH_BUTTON_DISABLED = {0.5f, 0.5f, 0.5f, 1};
  static constexpr color COLOR_ROPES_GREEN = {0, 0.63f, 0.008f, 1};
  static constexpr color COLOR_ROPES_ORANGE = {0.93f, 0.81f, 0.58f, 1};
  static constexpr color COLOR_ROPES_GRAY = {0.23f, 0.23f, 0.23f, 1};
  static constexpr color COLOR_ITEMBACK_MC = {1, 0.64f, 0, 1};
  static constexpr color COLOR_ITEMBACK_HC = {0.91f, 0.2f, 0.2f, 1};
  static constexpr color COLOR_ITEMBACK_EC = {0.153f, 0.745f, 0.98f, 1};
  static constexpr color COLOR_ITEMBACK_SC = {0.245f, 0.949f, 0.082f, 1};
  static constexpr color COLOR_ITEMBACK_RC = {0.874f, 0.353f, 0.859f, 1};
  static constexpr color COLOR_BOSSAIM_BUGS = {0.725f, 1, 0.286f, 1};
  static constexpr color COLOR_BOSSAIM_SHOCK = {0, 0.78f, 1, 1};

  // --- texts and icons
  static inline const std::string MESSAGE_DONT_HAVE_CASHE = "msg_nocash";
  static inline const std::string MESSAGE_DONT_HAVE_GOLD = "msg_nogold";
  static inline const std::string MESSAGE_DONT_HAVE_GOLD_OPENZONE = "msg_nogold_openzone";
  static inline const std::array<std::string, 3> RESOURCES_SPRITENAMES = {"raweth_small", "ether64",
                                                                          "dark_ether64"};
  /// By the map factories' own order, not by that of the resources.
  static inline const std::array<std::string, 3> RESOURCES_NAMES = {"resEtherium", "resDarkEtherium",
                                                                    "resCoal"};
  static inline const std::string CACH_ICON = "dmnd_small";
  static inline const std::string FUEL_ICON = "fuel128";
  static inline const std::string GOLD_ICON = "top_bar_ico_coins";

  // --- offers and sales, mostly replaced by remote settings
  STATIC(int, ACTION_THRESHOLD_GOLD) = 5000;  ///< held at each of the last three finished quests
  STATIC(int, ACTION_THRESHOLD_ETHERIUM) = 400;
  STATIC(int, ACTION_THRESHOLD_DETAILS) = 60;
  STATIC(int, ACTION_GED_QUEST_THRESHOLD) = 10;  ///< the quest after which the three sales may come at all
  STATIC(int, ACTION_GOLD_QUEST_THRESHOLD) = 0;
  STATIC(int, ACTION_ETHERIUM_QUEST_THRESHOLD) = 0;
  STATIC(int, ACTION_DETAILS_QUEST_THRESHOLD) = 0;
  STATIC(float, ACTION_GED_RANDOM_ADDITION) = 0;
  STATIC(double, ACTIONG_GOLD_DELAY) = 604800;
  STATIC(double, ACTIONG_ETHERIUM_DELAY) = 604800;
  STATIC(double, ACTIONG_DETAILS_DELAY) = 604800;
  STATIC(int, ULTRAPACK_GOODS_TO_BUY_TO_OPEN) = 2;
  STATIC(double, ULTRAPACK_DELAY) = 864000;
  STATIC(double, ULTRAPACK_START_DELAY) = 172800;
  STATIC(float, ULTRAPACK_INCOME_THRESHOLD) = 0.6f;  ///< of the store price of "cash4"
  STATIC(double, GEMSACTION_BASIC_DELAY) = 604800;
  STATIC(float, GEMSACTION_RANDOM_DELAY) = 345600;
  STATIC(double, GEMSACTION_START_DELAY) = 345600;
  STATIC(int, GEMSACTION_MAX_COUNT) = 4;
  STATIC(int, GUNPACK_QUEST_THRESHOLD) = 34;
  static constexpr float ACTIONS_CHECK_TIME = 300;
  static constexpr double SHOP_EVENTS_DELAY = 180;
  static inline const std::string MAXIMUM_PRICE_TIER = "prisms_4000";  ///< not read
  STATIC(float, REMOTE_Cash6sale) = 0;
  STATIC(double, SALES_Cash6time) = 0;
  STATIC(float, REMOTE_Cash5sale) = 0;
  STATIC(double, SALES_Cash5time) = 0;
  STATIC(float, REMOTE_Cash4sale) = 0;
  STATIC(double, SALES_Cash4time) = 0;
  STATIC(std::string, SALES_startdate) = "20181215";  ///< year, month, day

  // --- daily gift, wheel of fortune and other timings
  static inline const std::array<std::string, 10> gifts_names = {
      "Gold", "Metall_8", "Etherium", "MC_gold", "HC_gold", "Gold", "EC_gold", "SC_gold", "Etherium", "Cash"};
  static constexpr std::array<int, 10> gifts_amount = {500, 1, 50, 1, 1, 2000, 1, 1, 200, 30};
  static inline const std::array<std::string, 8> wheel_gift_names = {"Gold", "Metall_82", "Etherium", "Fuel",
                                                                     "Gold", "Metall_83", "Etherium", "Cash"};
  static constexpr std::array<int, 8> wheel_gift_count = {500, 1, 50, 10, 500, 1, 50, 10};
  static constexpr std::array<int, 8> wheel_gift_xcount = {2, 3, 5, 2, 10, 2, 5, 3};
  static constexpr double wheel_wait_time = 57600;
  static constexpr float time_for_free_finish_construction = 60;
  static constexpr double time_to_show_RateUS = 604800;
};
