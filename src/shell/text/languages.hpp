#pragma once
// The game's languages. Whatever lists them reads this table, so that a new one is a row here.
#include "gamedata/Constants.hpp"

struct Language {
  const char* name;         ///< of its element in every text, and the system's name for it
  const std::string* code;  ///< under which its texts are kept
  uint32_t number;          ///< in the settings, so it must never change
  char decimalSign;
  bool offered;  ///< in the options, in this order, and to whoever's system speaks it
};

inline constexpr Language languages[] = {
    {"English", &Constants::LANGUAGE_ENGLISH, Constants::LANGUAGE_ENGLISH_INT, '.', true},
    {"Russian", &Constants::LANGUAGE_RUSSIAN, Constants::LANGUAGE_RUSSIAN_INT, ',', true},
    {"Spanish", &Constants::LANGUAGE_SPANISH, Constants::LANGUAGE_SPANISH_INT, ',', true},
    {"German", &Constants::LANGUAGE_GERMAN, Constants::LANGUAGE_GERMAN_INT, ',', true},
    {"Hungarian", &Constants::LANGUAGE_HUNGARIAN, Constants::LANGUAGE_HUNGARIAN_INT, ',', true},
    {"French", &Constants::LANGUAGE_FRENCH, Constants::LANGUAGE_FRENCH_INT, ',', false},
};
