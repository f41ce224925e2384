#pragma once
// People talk: a portrait on either side, and their phrases one by one as the player taps.
#include "guidance/dialogs/dialog_Bubble.hpp"
#include "guidance/dialogs/dialog_Speaker.hpp"
#include "windows/gui_windInterfaceWindow.hpp"

class dialog_Descrition;
class dialog_Phrase;

struct dialogEvent {
  std::string name;  ///< of the dialog that has ended
};

class gui_windDialog : public gui_windInterfaceWindow {
 public:
  CLASS(gui_windDialog, gui_windInterfaceWindow)
  FIELD(Ref<dialog_Speaker>, left);
  FIELD(Ref<dialog_Speaker>, right);
  FIELD(Ref<dialog_Bubble>, leftbig);
  FIELD(Ref<dialog_Bubble>, rightbig);
  FIELD(Ref<dialog_Bubble>, leftsmall);
  FIELD(Ref<dialog_Bubble>, rightsmall);
  FIELD(Ref<Object>, skip_button);
  FIELD(Ref<Sprite>, vignet_sprite);
  FIELD(color, active_ribbon_color);
  STATE(int, index) = 0;          ///< phrases shown so far
  STATE(bool, inactive) = false;  ///< true while it runs and takes taps
  Ptr<dialog_Descrition> dialog;
  Ptr<dialog_Phrase> currentPhrase;
  Event<gui_windDialog*, const dialogEvent&> finishDialog;  ///< raised as the window begins to close

  void loadDialog(const Ptr<dialog_Descrition>&);
  void nextStep();
  void onSkipClick();
  ACTION(nextStep)
  ACTION(onSkipClick)

  void initialize() override;
  void showImmediately() override;
  void onEndShow() override;
  void hide() override;
  void handleHotKey(const HotKey&) override;
  void frame() override;

 private:
  void fitToScreen();
  void startDialog();
  void finish();
  void say();
  void delayedStart();
  void cancelDelayedStart();
  void setDialogBubble();
  float topOfSmall(const dialog_Bubble&) const;
  void cleardialogs();
  dialog_Speaker& speaker() const;

  bool changingSpeaker_ = false;  // the old portrait slides out, and the phrase waits for the new one
  vec2 pixels_;                   // of the screen that it was fitted to
};
