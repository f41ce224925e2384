/*
 * Finds the templates of the city scene and spawns objects from them. A building's name leads
 * through looksOf to its lists of views and smoke, and createBuildingView picks from such a list
 * by level. Other things are spawned by a fixed set of names, and turrets by cannon id. All of
 * these end in create, which settles the parent.
 */
#include "city/zn_Templates.hpp"

REGISTER(zn_Templates)

zn_Templates::Looks zn_Templates::looksOf(std::string_view building) const {
  // Built on each call, because it points at the lists of this very component; the result is valid
  // only as long as the component lives. A null smoke has to be checked before it is passed to
  // createSmoke, which takes a reference. minorlab_rc shares the smoke of minorlab_sc.
  const std::pair<std::string_view, Looks> table[] = {
      {"Storage", {&storage_templates, &smoke_storage}},
      {"IndustrialCenter", {&industrialzone_templates, &smoke_industrialzone}},
      {"FuelFactory", {&fuelplant_templates, &smoke_fuelplant}},
      {"UpperQuartal", {&upperquartal_templates, &smoke_upperquartal}},
      {"MiddleQuartal", {&middlequartal_templates, &smoke_middlequartal}},
      {"TrainQuartal", {&trainquartal_templates, &smoke_trainquartal}},
      {"minorlab_mc", {&mc_templates, &smoke_mc}},
      {"minorlab_hc", {&hc_templates, &smoke_hc}},
      {"minorlab_sc", {&sc_templates, &smoke_sc}},
      {"minorlab_ec", {&ec_templates, &smoke_ec}},
      {"minorlab_rc", {&rc_templates, &smoke_sc}},
      {"TrainStation", {&trainstation_templates, &smoke_trainstation}},
      {"armory", {&armory_templates, nullptr}},
      {"Carrier", {&carrier_templates, nullptr}},
      {"mansion", {&mansion_templates, nullptr}},
      {"road", {&decor_road_templates, nullptr}},
      {"decor_city_low_1", {&decor_city_low_templates, nullptr}},
      {"decor_city_low_2", {&decor_city_low_2_templates, nullptr}},
      {"decor_city_low_3", {&decor_city_low_3_templates, nullptr}}};
  for (auto& [name, looks] : table)
    if (name == building) return looks;
  // The match is exact, so a misspelled object name ends here instead of yielding an empty view.
  throw std::runtime_error("there are no views of a building '" + std::string(building) + "'");
}

Ref<Object> zn_Templates::create(const Template* from, Object* parent) const {
  return world().spawn(from, parent ? parent : object->parent());
}

Ref<Object> zn_Templates::createBuildingView(const Levels& list, int index, Object* trans) const {
  // Levels count from 1 and are clamped to the list. With three templates, level 0 gives the first
  // and level 5 becomes 3, which is element 2. The check for an empty list must come first, since
  // clamp needs a lower limit no higher than the upper one.
  return list.empty() ? nullptr : create(list[size_t(std::clamp(index, 1, int(list.size())) - 1)], trans);
}

Ref<Object> zn_Templates::createView(std::string_view name, Object* trans) const {
  static constexpr std::string_view known[] = {"questComplete",
                                               "buildingyard",
                                               "buildingyard_trains",
                                               "buildingyard_industrial_zone",
                                               "lab_item_back",
                                               "trainsmoke",
                                               "train",
                                               "wag_coal",
                                               "wag_pass",
                                               "wag_bigcoal",
                                               "ship",
                                               "gm_character_icon"};
  // The list is checked before the world is asked, so a new name has to be entered above to be
  // spawned.
  return std::ranges::count(known, name) ? create(world().tmpl(name), trans) : nullptr;
}

const Template* zn_Templates::getCarrTurretTemplate(int id) const {
  // A negative id turns into a huge size_t and fails the same comparison as one that is too large.
  return size_t(id) < carrTurrets.size() ? carrTurrets[size_t(id)] : nullptr;
}

Ref<Object> zn_Templates::createCarrTurret(int id, Object* parent) const {
  return create(getCarrTurretTemplate(id), parent);
}
