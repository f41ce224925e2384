#include "worldmap/gm_Main.hpp"

#include "battle/rules/generators/GeneratorMain.hpp"
#include "gamedata/GameEnter.hpp"
#include "gamedata/documents/descr_Zone.hpp"
#include "gamedata/saves/Saves.hpp"

REGISTER(gm_ZoneButton)
REGISTER(gm_Main)

// --- a zone -----------------------------------------------------------------------------------------

sav_GlZone& gm_ZoneButton::save() const { return *Saves::curSaves->global_zones.at(size_t(zoneNumber)); }

void gm_ZoneButton::finishStoryMission(int id, int result) {
  auto& story = save().story;
  auto record = findBy(story, &sav_Mission::id, id);
  if (!record) record = story.emplace_back(make<sav_Mission>(id, 0, true));
  record->res = result;
}

Ptr<sav_MisRandom> gm_ZoneButton::generateAndLoadRandomMissionToPoint(int point) {
  auto mission = make<sav_MisRandom>(point);
  mission->saveMission(GeneratorMain::self->generateMission(*GameEnter::self->zones.at(size_t(zoneNumber))));
  return save().addNewRandomMission(mission);
}

void gm_ZoneButton::finishRandomMission(int point) {
  auto& zone = save();
  zone.removeRandomMission(point);
  if (std::find(zone.rm_fin.begin(), zone.rm_fin.end(), point) == zone.rm_fin.end())
    zone.rm_fin.push_back(point);
  Saves::save();
}

// --- the map ----------------------------------------------------------------------------------------

void gm_Main::created() {
  self = this;
  for (int id = 0; id < int(SavesProfile::Zones().size()); ++id) {
    auto zone = world().make("zone" + std::to_string(id), object)->add<gm_ZoneButton>();
    zone->zoneNumber = id;
    zones.push_back(zone);
  }
}

Ref<gm_ZoneButton> gm_Main::getZoneFromId(int id) const {
  return size_t(id) < zones.size() ? zones[size_t(id)] : nullptr;
}

void gm_Main::enterZone(int id) {
  auto zone = getZoneFromId(id);
  if (!zone || std::exchange(zone->save().state, 1) == 1) return;
  Saves::save();
}
