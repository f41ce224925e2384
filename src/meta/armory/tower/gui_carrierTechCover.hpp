#pragma once
// The tower's research tree. Its nodes are placed in the scene; the first six, from left to right, give the
// scale and the buildings' marks.
#include "meta/armory/research/ResearchTree.hpp"
#include "meta/armory/research/TechNode.hpp"

class gui_carrierTech : public TechNode {
 public:
  CLASS(gui_carrierTech, TechNode)
  FIELD(int, techid) = 0;
  FIELD(Ref<gui_carrierTech>, techBefore);  ///< the node whose ropes lead here

  void initialize(ResearchTree&);
  void colorRopes();
  void onTap() override;
  float getCenter() const { return object->localPos().x; }

 protected:
  State findState() const override;
};

class gui_carrierTechCover : public ResearchTree {
 public:
  CLASS(gui_carrierTechCover, ResearchTree)
  FIELD(std::vector<Ref<gui_carrierTech>>, techs);

  void initialize(ResearchWindow&);

  int saveId() const override;
  int experience() const override;
  int worthOf(const descr_Item&) const override;
  std::vector<TechNode*> nodes() const override { return {techs.begin(), techs.end()}; }
  void startLabWork(TechNode&) override;

 protected:
  int buildingLevel() const override;
  void applyBuildingLocks() override;
  void redrawSteps() override;
  void gainExperience(int) override;
  const char* detailEvent() const override { return "carrier_detail"; }

 private:
  void initializeTechs();
};
