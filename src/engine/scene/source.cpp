/*
 * Turns scene text into object trees and flat blocks, one line at a time. parseSource cuts a line
 * into words, finds the parent by indentation and lets readWords sort the words into components,
 * settings, values and marks of the object. A word that can't be read is reported with its origin,
 * and reading goes on behind it. Names of classes and fields are not checked here. Later, merge
 * lays an heir's tree over that of its base, pairing components by type and children by name.
 */
#include "engine/scene/source.hpp"

#include <algorithm>

#include "engine/core/kind.hpp"

namespace eng {

void Problems::add(const Origin& at, std::string_view message) {
  std::string line = at.file + ":" + std::to_string(at.line) + ": " + std::string(message);
  // A base's settings keep their origin in its heirs, so one mistake would otherwise be listed
  // once for each heir.
  if (std::find(list_.begin(), list_.end(), line) == list_.end()) list_.push_back(std::move(line));
}

/// Words are divided by blanks outside quotes and brackets.
static std::vector<Word> wordsOf(std::string_view line) {
  std::vector<Word> words;
  for (size_t i = 0; i < line.size();) {
    if (line[i] == ' ') {
      ++i;
      continue;
    }
    // A comment needs a blank or the line's end behind the sign, so "#ff0000" remains a word.
    if (line[i] == '#' && (i + 1 == line.size() || line[i + 1] == ' ')) break;
    // Counts as quoted only if the quote comes first: text="Play now" becomes the word "text=Play
    // now" and is still a setting.
    Word word{"", line[i] == '"'};
    bool inQuotes = false;
    // An open bracket holds a word together, as in "go(a, b)". Brackets inside quotes don't count.
    int brackets = 0;
    for (; i < line.size() && (inQuotes || brackets > 0 || line[i] != ' '); ++i) {
      if (line[i] == '"') {
        inQuotes = !inQuotes;
        continue;
      }
      if (!inQuotes) brackets += (line[i] == '(') - (line[i] == ')');
      word.text += line[i];
    }
    words.push_back(std::move(word));
  }
  return words;
}

static bool isComponent(const Word& w) {
  // The letter is required so that a value such as "+5" isn't taken for a class.
  return !w.quoted && w.text.size() > 1 && w.text[0] == '+' &&
         std::isalpha(static_cast<unsigned char>(w.text[1]));
}
static size_t settingAt(const Word& w) {
  // An equals sign at the very beginning has no field before it, so that word is no setting.
  size_t at = w.quoted ? std::string::npos : w.text.find('=');
  return at == 0 ? std::string::npos : at;
}

template <class T>
static std::optional<T> parsed(std::string_view text) {
  // Uses the parser of the field kinds, so places and numbers are written as they are in fields.
  // Failures are caught in readWords.
  T value{};
  kindOf<T>().author(&value, text);
  return value;
}

/// "name:base" into its two halves.
static void setName(ObjectSource& object, const Word& word) {
  // "Tank1:vehicle" gives the name Tank1 and the base vehicle; a quoted name keeps its colon.
  auto colon = word.quoted ? std::string::npos : word.text.find(':');
  object.name = word.text.substr(0, colon);
  if (colon != std::string::npos) object.base = word.text.substr(colon + 1);
}

static void readObjectWord(ObjectSource& object, const Word& word) {
  // Needs a word that isn't empty, which readWords sees to. "*2,3" scales the axes separately,
  // "*2" both alike.
  std::string_view rest = std::string_view(word.text).substr(1);
  if (word.text == "off")
    object.off = true;
  else if (word.text == "on")
    object.on = true;
  else if (word.text == "mirror")
    object.mirror = true;
  else if (word.text[0] == '@')
    object.place = parsed<vec3>(rest);
  else if (word.text[0] == '~')
    object.angle = parsed<float>(rest);
  else if (word.text[0] == '*' && rest.find(',') != rest.npos)
    object.scale = parsed<vec2>(rest);
  else if (word.text[0] == '*')
    object.scale = vec2{*parsed<float>(rest), *parsed<float>(rest)};
  else
    throw std::runtime_error("unexpected '" + word.text + "'");
}

static void readSetting(ObjectSource& object, const Word& word, size_t equals, const Origin& origin) {
  std::string field = word.text.substr(0, equals), value = word.text.substr(equals + 1);
  // From the first component on, a setting belongs to the latest one. In "tag=t +Machine life=40"
  // the tag goes to the object and life to Machine. Other settings before a component wait for the
  // template to find their field.
  if (!object.components.empty())
    object.components.back().settings.push_back({field, value, origin});
  else if (field == "layer")
    object.layer = parsed<int>(value);
  else if (field == "tag")
    object.tag = value;
  else
    object.settings.push_back({field, value, origin});
}

static void readWords(ObjectSource& object, const std::vector<Word>& words, size_t from, const Origin& origin,
                      Problems& problems) {
  // The try stands inside the loop, so a bad word doesn't cost the rest of the line. The order of
  // the tests matters: after a component, "off" is one of its values and no longer a mark of the
  // object. An empty quoted word keeps its place among values but means nothing to the object.
  for (size_t i = from; i < words.size(); ++i) try {
      const Word& word = words[i];
      if (isComponent(word))
        object.components.push_back({word.text.substr(1), origin, {}, {}});
      else if (size_t equals = settingAt(word); equals != std::string::npos)
        readSetting(object, word, equals, origin);
      else if (!object.components.empty())
        object.components.back().values.push_back(word.text);
      else if (!word.text.empty())
        readObjectWord(object, word);
    } catch (const std::exception& failure) {
      problems.add(origin, failure.what());
    }
}

SourceFile parseSource(const std::string& file, std::string_view text, Problems& problems) {
  SourceFile result;
  std::vector<std::pair<int, ObjectSource*>> open;  // the objects around this line, by indentation
  // Set while the lines belong to a block; `open` is empty then.
  Block* block = nullptr;
  int number = 0;
  // Objects move when their list grows, but the open path stays valid: only the last of each level is open.
  for (size_t at = 0; at < text.size();) {
    size_t end = std::min(text.find('\n', at), text.size());
    std::string_view line = text.substr(at, end - at);
    at = end + 1;
    // Counts blank and comment lines too, so that origins match the file.
    Origin origin{file, ++number};
    if (line.ends_with('\r')) line.remove_suffix(1);
    if (line.find('\t') != line.npos) problems.add(origin, "indent with blanks, not tabs");
    auto words = wordsOf(line);
    if (words.empty()) continue;
    int indent = int(line.find_first_not_of(' '));

    if (indent == 0) {
      // Cleared even if the name is missing, so that the lines below don't join the previous
      // object.
      open.clear();
      block = nullptr;
      const std::string& kind = words[0].text;
      if (words.size() < 2) {
        problems.add(origin, "'" + kind + "' needs a name");
        continue;
      }
      if (kind == "template" || kind == "base" || kind == "scene") {
        auto& object = result.objects.emplace_back(SourceFile::Top{kind, {}}).object;
        object.origin = origin;
        setName(object, words[1]);
        readWords(object, words, 2, origin, problems);
        open = {{0, &object}};
      } else {
        // Takes any other first word as a block; Library::add rejects the kinds it doesn't know.
        block = &result.blocks.emplace_back(Block{kind, words[1].text, {}});
        block->lines.push_back({0, origin, {words.begin() + 2, words.end()}});
      }
      continue;
    }
    if (block) {
      block->lines.push_back({indent, origin, std::move(words)});
      continue;
    }
    while (!open.empty() && open.back().first >= indent) open.pop_back();
    // With objects open at 0, 2 and 4, a line at 2 has closed the last two, and the root is its
    // parent.
    if (open.empty()) {
      problems.add(origin, "belongs to nothing above it");
      continue;
    }
    ObjectSource& parent = *open.back().second;
    if (isComponent(words[0]) || settingAt(words[0]) != std::string::npos) {
      readWords(parent, words, 0, origin, problems);
      continue;
    }
    auto& child = parent.children.emplace_back();
    child.origin = origin;
    setName(child, words[0]);
    readWords(child, words, 1, origin, problems);
    open.push_back({indent, &child});
  }
  return result;
}

/// The n-th of `list` that has the same name as the n-th of its kind in `among`, so that equals pair up in
/// order.
template <class T, class Name>
static T* counterpart(std::vector<T>& list, const std::vector<T>& among, const T& wanted, Name name,
                      size_t had) {
  // Counts the earlier ones of that name by address, so `wanted` must be an element of `among`. If
  // the base has one Sprite and the heir two, the first pairs up and the second finds nothing and
  // is appended.
  auto nth = std::count_if(among.data(), &wanted, [&](auto& each) { return name(each) == name(wanted); });
  for (size_t i = 0; i < had; ++i)
    if (name(list[i]) == name(wanted) && nth-- == 0) return &list[i];
  return nullptr;
}

void ObjectSource::merge(const ObjectSource& over) {
  if (over.place) place = over.place;
  if (over.scale) scale = over.scale;
  if (over.angle) angle = over.angle;
  if (over.layer) layer = over.layer;
  if (over.tag) tag = over.tag;
  if (over.off || over.on) off = over.off;
  if (over.mirror) mirror = !mirror;
  // The heir's settings come last and so win when they are applied in order.
  settings.insert(settings.end(), over.settings.begin(), over.settings.end());

  // Taken before the loop, so that components appended in it aren't matched by later ones.
  size_t had = components.size();
  for (auto& added : over.components) {
    auto typeOf = [](const ComponentSource& c) -> const std::string& { return c.type; };
    if (auto* own = counterpart(components, over.components, added, typeOf, had)) {
      // Values are replaced as a whole: a heir that writes one drops all of the base's. Settings
      // add up.
      if (!added.values.empty()) own->values = added.values;
      own->settings.insert(own->settings.end(), added.settings.begin(), added.settings.end());
    } else {
      components.push_back(added);
    }
  }
  had = children.size();
  for (auto& added : over.children) {
    auto nameOf = [](const ObjectSource& o) -> const std::string& { return o.name; };
    if (auto* own = counterpart(children, over.children, added, nameOf, had))
      own->merge(added);
    else
      children.push_back(added);
  }
  origin = over.origin;
}

}  // namespace eng
