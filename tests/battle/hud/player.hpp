/*
 * Sets up a player for battle tests: a fresh save, a small shop with a restart and three strikes,
 * and the quests that open them. It takes over the global player and save while it lives and lets
 * go of the save at its end. Tests then set gems and charges directly through it.
 */
#pragma once
// A player with a new game, and a shop that sells what a battle needs.
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_shopItem.hpp"
#include "gamedata/player/pi_TowerGlobal.hpp"
#include "gamedata/saves/Saves.hpp"
#include "guidance/quests/QuestControl.hpp"
#include "shell/text/LocalizationControl.hpp"

/// Make it after the game and before the battle begins.
class BattlePlayer {
 public:
  static constexpr int restartPrice = 8, strikePrice = 6;

  BattlePlayer() {
    // The global pointer comes first, so that what is loaded below already finds this player.
    GameEnter::self = &data;
    Saves::deInitialize();
    Saves::load();
    data.tower = make<pi_TowerGlobal>();
    data.localization_control = make<LocalizationControl>();
    addItem(39, "restart_level", restartPrice);
    for (int strike : {3, 4, 5}) addItem(strike, "bonus" + std::to_string(strike), strikePrice);
    for (auto* quest : {"z1q1", "z1q3", "z3q1", "z4q3"}) finishQuest(quest);  // laser and strikes
  }
  ~BattlePlayer() {
    Saves::deInitialize();
    Saves::curSaves = nullptr;
    Saves::statistics = nullptr;
  }

  PlayerInfo& info() { return *PlayerInfo::self; }
  // The other purse is emptied, so the player has exactly this many gems.
  void setGems(int count) {
    info().cashFree = count;
    info().cashCard = 0;
  }
  int charges(int strike) { return data.getBonusByCode(strike)->count(); }
  // Paid and free charges are kept apart, so a test can see which are used first.
  void setCharges(int strike, int paid, int free) {
    data.getBonusByCode(strike)->p = paid;
    data.getBonusByCode(strike)->f = free;
  }

  GameEnter data;
  QuestControl quests;

 private:
  void finishQuest(const std::string& name) {
    quests.finishedQuests.push_back(make<quest_Description>());
    quests.finishedQuests.back()->name = name;
  }
  void addItem(int id, std::string name, int price) {
    auto& item = data.shopDescriptions.emplace_back(make<descr_shopItem>());
    item->id = id;
    item->name = std::move(name);
    item->pricetype = 1;
    // The strikes 3, 4 and 5 fall under this limit and count as bonuses; the restart with 39
    // doesn't.
    item->isBonus = id < 7;
    item->setPrice(price);
  }
};
