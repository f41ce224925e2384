/*
 * Keeps what scene files declare in maps by name and hands it out through lookups. `add` merely
 * stores the parsed sources, and `build` then resolves inheritance and makes the templates, so a
 * base may stand in a file that is read later than its heir. Mistakes go into one shared list and
 * loading carries on with the rest. The last part reads XML documents and can join a folder of
 * them into one text.
 */
#include "engine/scene/library.hpp"

#include "engine/platform/files.hpp"

namespace eng {

Library& library() {
  // Never destroyed, so code that runs at exit can still use it.
  static auto& all = *new Library;
  return all;
}

void Library::loadFolder(const std::string& folder) {
  // A file that can't be read counts as empty and adds nothing.
  for (auto& file : Files::list(folder, ".scene")) add(file, Files::read(folder + "/" + file).value_or(""));
  build();
}

void Library::add(const std::string& file, std::string_view text) {
  SourceFile source = parseSource(file, text, problems_);
  for (auto& top : source.objects) {
    std::string name = top.object.name;
    // The first object of a name stays and a later one is reported and dropped. Clips, machines
    // and fonts differ: there the later one replaces the earlier.
    auto [place, isNew] = entries_.try_emplace(name);
    if (!isNew) {
      problems_.add(top.object.origin,
                    "'" + name + "' exists already in " + place->second.source.origin.file);
      continue;
    }
    place->second.source = std::move(top.object);
    place->second.onlyBase = top.kind == "base";
    place->second.result.name = name;
  }
  for (auto& block : source.blocks) {
    // parseSource gives a block its first line when it makes it, so this index exists. A font
    // without a file fails at `at(0)` and is reported below.
    const Origin& at = block.lines[0].origin;
    try {
      if (block.kind == "clip")
        clips_[block.name] = Clip::parse(block);
      else if (block.kind == "machine")
        machines_[block.name] = MachineSource::parse(block, problems_);
      else if (block.kind == "font")
        fonts_[block.name] = block.lines[0].words.at(0).text;
      else
        problems_.add(at, "'" + block.kind + "' is none of template, base, scene, clip, machine, font");
    } catch (const std::exception& failure) {
      problems_.add(at, block.kind + " " + block.name + ": " + failure.what());
    }
  }
}

/// The object with everything it inherits, all the way down.
ObjectSource Library::withBases(const ObjectSource& source, int depth) {
  // For "Tank1:vehicle" the result begins as the finished vehicle, then Tank1 is laid over it.
  // Children get their own bases first, because merge pairs them with inherited children by name.
  // The depth grows with nesting and inheritance alike, which ends a circle of bases; the object
  // then goes on with what it has itself.
  ObjectSource result;
  if (!source.base.empty()) {
    auto base = entries_.find(source.base);
    if (base == entries_.end())
      problems_.add(source.origin, "unknown template '" + source.base + "'");
    else if (depth > 30)
      problems_.add(source.origin, "'" + source.base + "' inherits from itself");
    else
      result = withBases(base->second.source, depth + 1);
  }
  ObjectSource own = source;
  for (auto& child : own.children) child = withBases(child, depth + 1);
  result.merge(own);
  // merge leaves the name alone, so without this the heir would carry its base's name. The base is
  // cleared as it is already worked in.
  result.name = source.name;
  result.base.clear();
  return result;
}

void Library::build() {
  for (auto& [name, entry] : entries_) {
    // Finished entries are skipped, so `build` can run again after a further `add`. Bases get no
    // template; their source is read by withBases.
    if (entry.built || entry.onlyBase) continue;
    entry.built = true;
    entry.result.build(withBases(entry.source), problems_);
  }
}

const Template* Library::find(std::string_view name) const {
  // A base is treated as unknown. The pointer stays good until `clear`, since map entries don't
  // move.
  auto found = entries_.find(name);
  return found == entries_.end() || found->second.onlyBase ? nullptr : &found->second.result;
}
const Clip* Library::clip(std::string_view name) const {
  auto found = clips_.find(name);
  return found == clips_.end() ? nullptr : &found->second;
}
const MachineSource* Library::machine(std::string_view name) const {
  auto found = machines_.find(name);
  return found == machines_.end() ? nullptr : &found->second;
}
std::string_view Library::font(std::string_view name) const {
  auto found = fonts_.find(name);
  return found == fonts_.end() ? std::string_view{} : found->second;
}

std::vector<const Template*> Library::templates() const {
  std::vector<const Template*> all;
  for (auto& [name, entry] : entries_)
    if (!entry.onlyBase) all.push_back(&entry.result);
  return all;
}

void Library::clear() {
  entries_.clear();
  clips_.clear();
  machines_.clear();
  fonts_.clear();
  problems_ = {};
}

// --- documents --------------------------------------------------------------------------------------

static std::vector<std::string> filesOf(const std::string& name) {
  if (!name.ends_with('/')) return {name + ".xml"};
  auto files = Files::list(Files::content() + "/" + name, ".xml");
  for (auto& file : files) file = name + file;
  return files;
}

std::string TextAsset::text() const {
  std::string joined;
  for (auto& file : filesOf(name)) {
    std::string text = Files::read(Files::content() + "/" + file).value_or("");
    if (text.empty()) logError("the document '" + file + "' is missing or empty");
    if (joined.empty()) {
      joined = std::move(text);
      continue;
    }
    // Put this root's children before the end of the first one.
    auto from =
        text.find('>', text.find_first_not_of(" \r\n", text.starts_with("<?") ? text.find("?>") + 2 : 0));
    // The last "</" is the root's end tag. Joining "<a><b/></a>" and "<a><c/></a>" copies the 4
    // characters "<c/>" to place 7 and gives "<a><b/><c/></a>".
    auto to = text.rfind("</"), end = joined.rfind("</");
    if (from == text.npos || to == text.npos || end == joined.npos) continue;
    joined.insert(end, text, from + 1, to - from - 1);
  }
  return joined;
}

void KindOf<TextAsset>::author(void* field, std::string_view text) const {
  auto& asset = *static_cast<TextAsset*>(field);
  // "none" stands for no document. Of a folder just the first file is looked up, and an empty
  // folder is refused.
  asset.name = text == "none" ? "" : text;
  if (!asset.name.empty() &&
      (filesOf(asset.name).empty() || !Files::exists(Files::content() + "/" + filesOf(asset.name)[0])))
    badValue(text, "document");
}

}  // namespace eng
