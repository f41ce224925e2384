#pragma once
// How the content tests speak: every complaint names file, line, element and rule.
#include <gtest/gtest.h>

#include <set>

#include "game.hpp"
#include "gamedata/documents/XMLParser.hpp"

inline void rule(bool holds, const XMLNode& xml, const std::string& otherwise) {
  if (!holds) ADD_FAILURE() << xml.where() << ": " << otherwise;
}

/// Documents stay as long as the test runs, so that records can be checked beside their elements.
inline const XMLNode& document(const std::string& name) {
  static std::map<std::string, XMLNode> read;
  auto known = read.find(name);
  if (known == read.end()) known = read.emplace(name, XMLParser().Parse(TextAsset{name})).first;
  return known->second;
}

/// Visits every record with the element it was read from.
template <class Record, class Visit>
void each(const std::string& name, const char* path, const std::vector<Ptr<Record>>& records, Visit visit) {
  auto& elements = *document(name).GetNodeList(path);
  ASSERT_EQ(elements.size(), records.size()) << name << ".xml was not read whole:\n" << Game::errors();
  for (size_t i = 0; i < records.size(); ++i) visit(*records[i], *elements[i]);
}

using Names = std::set<std::string, std::less<>>;

/// The names of the records, each of which must be the only one of its name.
template <class Record>
Names namesOf(const std::string& name, const char* path, const std::vector<Ptr<Record>>& records) {
  Names names;
  each(name, path, records, [&](Record& record, const XMLNode& xml) {
    rule(names.insert(record.name).second, xml, "the name '" + record.name + "' is taken");
  });
  return names;
}
