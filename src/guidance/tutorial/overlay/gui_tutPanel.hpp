#pragma once
// What a tutorial draws over the city, the map and the windows. Each piece finds its target anew in every
// frame, through the target's own camera, so it stays there when that moves or the window changes its shape.
#include "guidance/tutorial/overlay/gui_tutArrow.hpp"
#include "guidance/tutorial/overlay/gui_tutBlackCover.hpp"
#include "guidance/tutorial/overlay/gui_tutHandCarrArmory.hpp"
#include "guidance/tutorial/overlay/gui_tutText.hpp"

class gui_tutPanel : public Component {
 public:
  CLASS(gui_tutPanel, Component)
  STATIC(Ref<gui_tutPanel>, self);
  UP(Ref<Panel>, panel);
  FIELD(Ref<gui_tutBlackCover>, cover);
  FIELD(Ref<gui_tutArrow>, arrow);
  FIELD(Ref<gui_tutText>, chartext);
  FIELD(Ref<gui_tutHandCarrArmory>, hand_details);

  void begin();  ///< from now on taps get through the cover's hole only
  void clear();  ///< between two steps: nothing is shown, and no tap gets through
  void end();
  bool isPointing() const { return cover->isOpen(); }
  bool invitesATap() const;     ///< it points, and not at a button that is switched off
  bool isTargetTapped() const;  ///< the arrow's, in this frame

  void created() override { self = this; }
  void lateFrame() override;
};
