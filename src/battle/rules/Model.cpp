/*
 * Registers both model classes and gives each new model the current battle as its level.
 */
#include "battle/rules/Model.hpp"

#include "battle/rules/Main_Battle.hpp"

REGISTER(Model)
REGISTER(mClickedObject)

Model::Model() : level(Main_Battle::self) {}
