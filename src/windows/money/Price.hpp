#pragma once
// What something costs: showing it, paying it, and sending the player to the shop when it can't be paid.
#include "engine/draw/label.hpp"
#include "engine/draw/sprite.hpp"
#include "engine/engine.hpp"

struct Price {
  /// The three resources come first, by their index in the player's record.
  enum Currency { Coal, Etherium, BlackEtherium, Gold, Gems, Fuel };
  Currency currency = Gold;
  int amount = 0;

  static Price gold(int amount) { return {Gold, amount}; }
  static Price gems(int amount) { return {Gems, amount}; }
  static Price fuel(int amount) { return {Fuel, amount}; }
  static Price resource(int index, int amount) { return {Currency(std::clamp(index, 0, 2)), amount}; }

  int owned() const;
  int missing() const { return std::max(amount - owned(), 0); }
  bool isMet() const { return missing() == 0; }

  const std::string& icon() const;
  /// The amount in the label: red when the player has too little.
  void show(Label&, color met = {}) const;
  void show(Label&, Sprite& icon, color met = {}) const;

  /// True when it can be paid. Otherwise the shop opens where the currency is sold and says what is
  /// missing, in the usual words or with this text.
  bool demand(const std::string& textid = "") const;
  /// Takes it from the player, who has it. Quests that count gold or coal may hear of that. Callers save.
  void pay(bool tellQuests = true) const;
};
