#pragma once
// What quests do to the rest of the game besides paying: people join, gifts arrive, offers and story events
// begin. What merely opens once a quest is finished asks for that itself.

class quest_Description;

void applyStartEffects(const quest_Description&);
void applyFinishEffects(const quest_Description&);
