#pragma once
// The one research that may run at a time, whether for a gun or for the tower.
#include "services/reports/AnalyticsService.hpp"
#include "windows/interface/Countdown.hpp"

class descr_Techs;

/// What stands for the tower where a research names its gun.
inline constexpr int towerSaveId = -1;

/// Takes the gold and the big parts, begins the research and saves. False, and nothing is taken, while
/// another one runs or when something is missing.
bool beginResearch(const descr_Techs&, int saveId);
void reportResearch(std::string_view event, const descr_Techs&, ReportParameters details = {});
bool isUnderResearch(const descr_Techs&, int saveId);
int bigDetailsHeld(const descr_Techs&);
bool hasBigDetailsFor(const descr_Techs&);
/// The text id of its name; a big tech is called after the gun that it makes.
const std::string& titleOf(const descr_Techs&);
std::string durationOf(const descr_Techs&);
inline std::string gunSprite(const std::string& model) { return model + "_icon"; }

/// Fills as the running research goes on, for as long as it is shown.
class ResearchBar : public Countdown {
 public:
  CLASS(ResearchBar, Countdown)
  void frame() override;
};
