#pragma once
// Random and fixed rewards: which kind of chest comes next, what is in it, and what a bought box holds.
#include <array>
#include <deque>

#include "engine/engine.hpp"

class descr_Item;

/// Decides the kinds of random mission chests. They come from shuffled bags of ten, so that their shares are
/// exact.
class RandomRewardPrecalculator {
 public:
  enum Kind { Gold = 1, Details, Coal };

  void generate();
  int getReward();

 private:
  std::deque<int> rewards;
};

/// One reward and its payment.
class rewardChestDescriptor {
 public:
  CLASS(rewardChestDescriptor)
  enum Type { Gold, Coal, Items, Gems, Fuel };
  STATE(int, type) = Gold;
  STATE(std::vector<Ptr<descr_Item>>, items);  ///< one entry for each piece
  STATE(int, amount) = 0;
  STATE(std::string, cannonname);  ///< a cannon that comes with it; a name with "bonus" in it brings none

  rewardChestDescriptor() = default;
  rewardChestDescriptor(int kind, int much) : type(kind), amount(much) {}
  /// Pays it to the player. Callers save.
  void openChest(bool ignore_max);
};

/// How likely each rarity of scrap is. What was drawn becomes less likely, the others more.
class RarityTable {
 public:
  /// The class of the next item, 1 common to 4 rarest; `otherwise` when the draw falls beyond all chances.
  int draw(int otherwise) const;
  void rebalance(int drawnClass);
  const std::array<float, 4>& chances() const { return chances_; }

 private:
  std::array<float, 4> chances_ = {5, 15, 30, 50};  // of the classes 4 to 1, compared in this order
};

/// Details of one kind for a cannon line; see descr_Item::type.
std::vector<Ptr<descr_Item>> detailsOfLine(int type, std::string_view line);
/// One of them by even chance; none when there is none.
Ptr<descr_Item> pickAny(const std::vector<Ptr<descr_Item>>&);

std::vector<Ptr<descr_Item>> scrapOfClass(int rclass);
/// The same, though never the last of several.
Ptr<descr_Item> pickScrap(const std::vector<Ptr<descr_Item>>&);
/// Draws scrap until it is worth that many points.
void addScrap(std::vector<Ptr<descr_Item>>& drawn, RarityTable&, float points);
/// Adds the item and takes its points off what is left to draw. False ends the draw: there was no item, or it
/// has no points and would go on for ever.
bool addDrawn(std::vector<Ptr<descr_Item>>& drawn, const Ptr<descr_Item>&, float& left);

/// Fills a bought box with details.
class ShopBoxItemsGenerator {
 public:
  /// `exp`: the worth of the details. `forcannon`: the cannon line they are for; empty for scrap.
  ShopBoxItemsGenerator(float exp, std::string forcannon)
      : detailsexp(exp), forcannon(std::move(forcannon)) {}
  std::vector<Ptr<descr_Item>> generateItems() const;

 private:
  float detailsexp;
  std::string forcannon;
};
