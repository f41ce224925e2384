/*
 * Builds a tree from a text in one pass, with flags that tell what the present character belongs
 * to. The node being filled is current, and the open ones above it wait in ancestors. The flags
 * are tested in a fixed order, which is itself part of the rules. Closing with nothing open throws
 * std::out_of_range, and the caller owns the tree through its nameless root.
 */
#pragma once
// The documents' rules once more, one character after the other: slow and plain, to compare the real reader
// with.
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

struct PlainNode {
  std::string name, text;
  std::map<std::string, std::optional<std::string>> attributes;
  std::map<std::string, std::vector<std::unique_ptr<PlainNode>>> children;
};

inline std::unique_ptr<PlainNode> plainParse(const std::string& text) {
  auto root = std::make_unique<PlainNode>();
  PlainNode* current = root.get();
  // Plain pointers stay valid while siblings grow, since the vectors move only the unique_ptrs and
  // not the nodes.
  std::vector<PlainNode*> ancestors;
  std::string name, content, attribute, value;
  bool declaration = false, comment = false, cdata = false, tag = false, inName = false, inAttribute = false,
       inValue = false, quoted = false;

  auto at = [&](size_t i) { return i < text.size() ? text[i] : '~'; };
  auto pop = [&] {
    if (ancestors.empty()) throw std::out_of_range("nothing is open");
    current = ancestors.back();
    ancestors.pop_back();
  };
  auto flush = [&] {
    current->text += content;
    content.clear();
  };
  auto store = [&](std::optional<std::string> stored) {
    current->attributes[attribute] = std::move(stored);
    attribute.clear();
    value.clear();
    inAttribute = inValue = quoted = false;
  };

  for (size_t i = 0; i < text.size(); ++i) {
    char c = text[i], next = at(i + 1);
    if (declaration) {
      if (c == '?' && next == '>') declaration = false, ++i;
      continue;
    }
    // Tested before comment and cdata, so "<?" opens a declaration even inside those.
    if (!quoted && c == '<' && next == '?') {
      declaration = true;
      continue;
    }
    if (comment) {
      if (at(i - 1) == '-' && c == '-' && next == '>') comment = false, ++i;
      continue;
    }
    if (!quoted && c == '<' && next == '!') {
      // Any other "<!" opens a comment that lasts until "-->". The marker has nine characters:
      // eight are skipped here and one by the loop.
      if (i + 9 < text.size() && text.compare(i, 9, "<![CDATA[") == 0)
        cdata = true, i += 8;
      else
        comment = true;
      continue;
    }
    if (cdata) {
      if (c == ']' && next == ']' && at(i + 2) == '>')
        cdata = false, i += 2;
      else
        content += c;
      continue;
    }
    if (!tag) {
      if (c == '<')
        tag = inName = true;
      else
        content += c;
      continue;
    }
    if (inName) {
      // A slash belongs to the name: <b/> opens an element called "b/", while <b /> closes itself.
      if ((c != ' ' && c != '>') || name.empty()) {
        name += c;
        continue;
      }
      inName = false;
      if (c == '>') tag = false;
      // Text goes to the element open before this tag, so this must precede the change of current:
      // <p>a<b />c</p> gives p the text "ac".
      flush();
      if (name[0] == '/') {
        pop();
      } else {
        auto& siblings = current->children[name];
        siblings.push_back(std::make_unique<PlainNode>());
        ancestors.push_back(current);
        current = siblings.back().get();
        current->name = name;
      }
      name.clear();
      continue;
    }
    if (!quoted && c == '/' && next == '>') {
      // <a b /> stores b without a value, while <a b> stores an empty one.
      if (!attribute.empty()) store(value.empty() ? std::nullopt : std::optional(value));
      pop();
      tag = false;
      ++i;
    } else if (!quoted && c == '>') {
      if (!attribute.empty()) store(value);
      tag = false;
    } else if (inAttribute) {
      if (c == ' ' || c == '=')
        inAttribute = false, inValue = true;
      else
        attribute += c;
    } else if (inValue) {
      // Either quote sign ends a value, whichever began it.
      if (c == '"' || c == '\'') {
        if (quoted)
          store(value);
        else
          quoted = true;
      } else if (quoted) {
        value += c;
      } else if (c == ' ') {
        // A space before the opening quote ends the attribute: b= "x" gives an empty b and another
        // attribute named "x", quotes included.
        store(value);
      }
    } else if (c != ' ') {
      attribute = c;
      inAttribute = true;
    }
  }
  // Elements still open are accepted, and text after the last tag is dropped.
  return root;
}
