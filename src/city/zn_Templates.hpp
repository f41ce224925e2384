#pragma once
// The tables of templates in the city scene. What needs no table is spawned by its template's name.
#include "engine/engine.hpp"

class zn_Templates : public Component {
 public:
  CLASS(zn_Templates, Component)
  /// By level, from 1. The last one also serves all higher levels.
  using Levels = std::vector<const Template*>;

  // --- what buildings look like
  FIELD(Levels, mc_templates);
  FIELD(Levels, hc_templates);
  FIELD(Levels, sc_templates);
  FIELD(Levels, ec_templates);
  FIELD(Levels, rc_templates);
  FIELD(Levels, storage_templates);
  FIELD(Levels, fuelplant_templates);
  FIELD(Levels, upperquartal_templates);
  FIELD(Levels, middlequartal_templates);
  FIELD(Levels, trainquartal_templates);
  FIELD(Levels, industrialzone_templates);
  FIELD(Levels, trainstation_templates);
  FIELD(Levels, armory_templates);
  FIELD(Levels, carrier_templates);
  FIELD(Levels, mansion_templates);
  FIELD(Levels, decor_road_templates);
  FIELD(Levels, decor_city_low_templates);
  FIELD(Levels, decor_city_low_2_templates);
  FIELD(Levels, decor_city_low_3_templates);

  // --- the dust at the start and the end of a work
  FIELD(Levels, smoke_industrialzone);
  FIELD(Levels, smoke_fuelplant);
  FIELD(Levels, smoke_storage);
  FIELD(Levels, smoke_upperquartal);
  FIELD(Levels, smoke_middlequartal);
  FIELD(Levels, smoke_trainquartal);
  FIELD(Levels, smoke_trainstation);
  FIELD(Levels, smoke_mc);
  FIELD(Levels, smoke_hc);
  FIELD(Levels, smoke_sc);
  FIELD(Levels, smoke_ec);

  FIELD(std::vector<const Template*>, carrTurrets);  ///< by cannon id: one sprite each, around its middle

  /// The lists of the building whose object has this name; it has no smoke when it is never worked on.
  struct Looks {
    const Levels *views, *smoke;
  };
  Looks looksOf(std::string_view building) const;

  // Without a parent, what is made stands beside the registry.
  Ref<Object> createBuildingView(const Levels& list, int index, Object* trans = nullptr) const;
  Ref<Object> createSmoke(const Levels& list, int index, Object* trans = nullptr) const {
    return createBuildingView(list, index, trans);
  }
  /// None for a name that isn't among those of the city and its trains.
  Ref<Object> createView(std::string_view name, Object* trans = nullptr) const;
  // None for an unknown id.
  Ref<Object> createCarrTurret(int id, Object* parent = nullptr) const;
  const Template* getCarrTurretTemplate(int id) const;

 private:
  Ref<Object> create(const Template*, Object* parent) const;
};
