// The windows of quests and dialogs.
#include "windows/manager/zn_ScreensControl.hpp"

using Window = zn_ScreensControl::Window;

// PENDING quests
Window zn_ScreensControl::showQuestWindow(const Ptr<quest_Description>&, bool) { return nullptr; }
Window zn_ScreensControl::showQuestComplete(const Ptr<quest_Description>&, bool) { return nullptr; }
void zn_ScreensControl::showDialog(const std::string&, const Ptr<zn_queueWindDescriptor>&, bool) {}
