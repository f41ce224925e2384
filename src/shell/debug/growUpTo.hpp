#pragma once
// A profile somewhere in the story, with a town, a map and stores to match: for tours, tests and benchmarks.
#include <string>

/// Before the city is entered. All quests before this one are finished; it must begin a zone, such as "z6q1".
void growUpTo(const std::string& quest);
