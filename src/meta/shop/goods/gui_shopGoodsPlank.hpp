/*
 * Gives the planks one common course of ask, yes and sell, in which a subclass replaces `sell`
 * and, if its price moves, `priceOf`.
 */
#pragma once
// The planks that sell for gems. All ask first; they differ in what a yes brings.
#include "meta/shop/gui_shopPlank.hpp"
#include "windows/qv7_YesNoHandler.hpp"

class gui_shopGoodsPlank : public gui_shopPlank, public qv7_YesNoHandler {
 public:
  CLASS(gui_shopGoodsPlank, gui_shopPlank)
  void onBuyClick(gui_shopCell*, const Ptr<descr_shopItem>&) override;
  // Only 1 is a yes; other answers change nothing.
  void YesNoResult(int result) override;

 protected:
  // Used for the question and again for the payment, so an override must suit both.
  virtual int priceOf(const descr_shopItem&) const;
  // Called after the yes but before payment: an override has to take the price itself.
  virtual void sell(const descr_shopItem&) {}
  /// False when the gems are too few.
  bool exchange(const std::function<void()>& grant);
  void congratulate(int amount);
};

class gui_shopBoxPlank : public gui_shopGoodsPlank {
 public:
  CLASS(gui_shopBoxPlank, gui_shopGoodsPlank)

 protected:
  void sell(const descr_shopItem&) override;
};

class gui_shopCannonsPlank : public gui_shopGoodsPlank {
 public:
  CLASS(gui_shopCannonsPlank, gui_shopGoodsPlank)

 protected:
  void sell(const descr_shopItem&) override;
};

class gui_shopFuelPlank : public gui_shopGoodsPlank {
 public:
  CLASS(gui_shopFuelPlank, gui_shopGoodsPlank)

 protected:
  // A fill-up's price depends on the energy now missing.
  int priceOf(const descr_shopItem&) const override;
  void sell(const descr_shopItem&) override;
};

class gui_shopResourcesPlank : public gui_shopGoodsPlank {
 public:
  CLASS(gui_shopResourcesPlank, gui_shopGoodsPlank)

 protected:
  void sell(const descr_shopItem&) override;
};
