// When and where raids strike: one point at a time is announced, and gets its waves when the zone's interval
// is over. The clock is a stamp in the profile, so time away from the game counts.
#include "gamedata/GameEnter.hpp"
#include "gamedata/saves/Saves.hpp"
#include "shell/Utilities.hpp"
#include "worldmap/gm_Main.hpp"
#include "worldmap/missions/LevelManager.hpp"

static bool canBeRaided(const Ref<gm_ZoneButton>& zone) {
  return zone->isOpened && zone->hasFreeRandomPoints();
}

// A raid whose id matches no point in the zone is left unbound.
static void bindRaid(gm_ZoneButton& zone, const Ptr<sav_MisRandom>& raid) {
  if (auto point = zone.getRandomPointFromId(raid->id)) point->initializeFromSave(raid, zone.zoneNumber);
}

void gm_Main::restartRaidClock() {
  Saves::curSaves->lrg = GameEnter::self->curdate;
  Saves::curSaves->dlrg = 0;
}

// The zone marked as chosen holds the announced raid. Once its interval is over that raid gets
// waves, and the loop below looks for the next one, making up for intervals that passed
// unattended.
void gm_Main::updateMissionGeneration() {
  auto& profile = *Saves::curSaves;
  double now = GameEnter::self->curdate;
  // Elapsed time would be negative otherwise. With now at 500 and 30 gathered, the stamp becomes
  // 470 and the progress is kept.
  if (profile.lrg > now) profile.lrg = now - std::max(profile.dlrg, 0.0);  // the clock was set back
  double elapsed = now - profile.lrg;
  bool changed = false;

  auto zone = getZoneUnderAttack();
  if (zone && elapsed >= zone->timeBetweenGenerations) {
    if (auto announced = zone->getAttackedRMPoint()) {
      zone->generateWaves(*announced);
      bindRaid(*zone, announced);
      profile.lrg = now;
      elapsed -= zone->timeBetweenGenerations;
      changed = true;
    }
    // Also done when the zone had no announced point, so that the loop chooses afresh.
    zone = nullptr;
  }

  // With intervals of 100, 250 elapsed and no zone chosen, two raids get their waves at once (250,
  // 150, 50) and a third is announced with 50 already gathered. The loop ends with an announcement
  // or when no open zone has a free point.
  while (!zone && (zone = chooseNewZone())) {
    int point = Utilities::anyOf(zone->getListOfFreeRandomPoints());
    changed = true;
    if (elapsed < zone->timeBetweenGenerations) {
      bindRaid(*zone, zone->save->addNewRandomMission(make<sav_MisRandom>(point)));
    } else {
      bindRaid(*zone, zone->generateAndLoadRandomMissionToPoint(point));
      elapsed -= zone->timeBetweenGenerations;
      profile.lrg = now - elapsed;
      zone = nullptr;
    }
  }

  // Progress counts only while a raid is announced.
  profile.dlrg = zone ? elapsed : 0;
  if (changed) Saves::save();
}

// Clearing the old marks first keeps at most one zone chosen. `raidedFirst` is preferred as long
// as it can be raided; otherwise chance decides among the open zones with free points.
Ref<gm_ZoneButton> gm_Main::chooseNewZone() {
  setAllZonesToNotChosen();
  auto chosen = getZoneFromId(gm_ZoneButton::raidedFirst);
  if (!chosen || !canBeRaided(chosen)) {
    std::vector<Ref<gm_ZoneButton>> candidates;
    std::ranges::copy_if(zones, std::back_inserter(candidates), canBeRaided);
    if (candidates.empty()) return nullptr;
    chosen = Utilities::anyOf(candidates);
  }
  chosen->setChosenForRandom(true);
  return chosen;
}

Ref<gm_ZoneButton> gm_Main::getZoneUnderAttack() const {
  auto found = std::ranges::find_if(zones, [](auto& zone) { return zone->chosen_for_random; });
  return found == zones.end() ? nullptr : *found;
}

void gm_Main::setAllZonesToNotChosen() {
  for (auto& zone : zones) zone->setChosenForRandom(false);
}

bool gm_Main::hasNotAttackedRPointOnMap() const {
  return std::ranges::any_of(zones,
                             [](auto& zone) { return zone->isOpened && !zone->isAllRMPointsAttacked(); });
}

bool gm_Main::hasFreeRPOnMap() const { return std::ranges::any_of(zones, canBeRaided); }

void gm_Main::liberateAllRandomMissionsLinkedToHardMission(int hardMission) {
  for (auto& zone : zones)
    for (auto& point : zone->randomMissionPoints) {
      if (point->linked_hard_mission != hardMission || !point->randomMission) continue;
      if (point->isTargetedForRandomMission()) {
        // The withdrawn raid was the announced one, so the zone gives up its mark and the next
        // step chooses again with a whole interval ahead.
        zone->chosen_for_random = false;
        restartRaidClock();
      }
      zone->withdrawRaid(point->levelId);
    }
}
