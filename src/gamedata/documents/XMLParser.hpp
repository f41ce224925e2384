#pragma once
// The reader of the game's documents and the tree it makes of them.
//
// It takes the subset of XML that the documents are written in: attributes stand on one line as name="value",
// an empty element has a blank before its slash (<a />), no entity is decoded, and text is taken as it
// stands.
#include <deque>

#include "engine/engine.hpp"

/// A document that breaks the rules of its loader, as "data/zones.xml:12: <zone>: 'id' is missing".
struct DataError : std::runtime_error {
  using runtime_error::runtime_error;
};

class XMLNode;

/// Elements of one name, in document order. They belong to the root of their tree.
class XMLNodeList : public std::vector<XMLNode*> {
 public:
  int Push(XMLNode*);
  XMLNode* Pop();  ///< throws out_of_range when there is none
};

/// An element: a table of its name ("_name"), its text ("_text"), its attributes ("@" and their name) and one
/// list for each name among its children. The root of a document has no name.
class XMLNode {
 public:
  // A path is a key, or goes on through a list as "zones>0>zone". A missing key gives none; a position that
  // is no number or beyond the list throws.
  const XMLNodeList* GetNodeList(std::string_view path) const;
  const XMLNode* GetNode(std::string_view path) const;
  const std::string* GetValue(std::string_view path) const;  ///< also none for an attribute without a value

  // What loaders take from an element. They throw a DataError for what is needed and missing, and for text
  // that is no number.

  /// The children of that name; an empty list when there are none.
  const XMLNodeList& all(std::string_view name) const;
  /// The first child of that name, which must be there.
  const XMLNode& first(std::string_view name) const;

  bool has(std::string_view attribute) const { return findAttribute(attribute); }
  std::string text(std::string_view attribute, std::string_view fallback = {}) const;
  template <class N>
  N number(std::string_view attribute) const {
    return toNumber<N>(attribute, needed(attribute));
  }
  template <class N>
  N number(std::string_view attribute, N fallback) const {
    auto* value = valueOf(attribute);
    return value ? toNumber<N>(attribute, *value) : fallback;
  }
  /// The parts of a needed attribute between its commas.
  std::vector<std::string> list(std::string_view attribute) const { return split(needed(attribute), ','); }
  template <class N>
  std::vector<N> numbers(std::string_view attribute) const {
    std::vector<N> all;
    for (auto& part : list(attribute)) all.push_back(toNumber<N>(attribute, part));
    return all;
  }

  /// For messages: "data/zones.xml:12: <zone>".
  std::string where() const;
  [[noreturn]] void fail(std::string_view problem) const;

 private:
  friend class XMLParser;
  struct Attribute {
    std::string name;
    std::optional<std::string> value;  // none: written without one, just before "/>"
  };
  struct Found {
    const XMLNodeList* list = nullptr;
    const XMLNode* node = nullptr;
    const std::string* value = nullptr;
  };
  Found GetObject(std::string_view path) const;
  Found at(std::string_view key) const;
  const Attribute* findAttribute(std::string_view name) const;
  const std::string* valueOf(std::string_view attribute) const;
  const std::string& needed(std::string_view attribute) const;
  template <class N>
  N toNumber(std::string_view attribute, std::string_view text) const {
    N number{};
    if (!parseNumber(trim(text), number) || !std::isfinite(double(number)))
      fail("'" + std::string(attribute) + "' is no number: \"" + std::string(text) + "\"");
    return number;
  }

  struct Tree {
    std::string document;  // its name, for messages
    std::deque<XMLNode> nodes;
  };

  std::string name_, text_;
  std::vector<Attribute> attributes_;  // in order; the last one of a name counts
  std::map<std::string, XMLNodeList, std::less<>> children_;
  const Tree* home_ = nullptr;
  int line_ = 1;
  std::unique_ptr<Tree> tree_;  // only the root's: every element of the document
};

class XMLParser {
 public:
  static constexpr char LT = '<', GT = '>', SPACE = ' ', QUOTE = '"', QUOTE2 = '\'', SLASH = '/', QMARK = '?',
                        EQUALS = '=', EXCLAMATION = '!', DASH = '-', SQR = ']';

  /// Reads a whole document in one pass. Forgives nearly everything; a closing tag with nothing open throws.
  XMLNode Parse(std::string_view text, std::string documentName = "document") const;
  XMLNode Parse(const TextAsset&) const;

 private:
  class Pass;
};

/// Every element at `path` of a document, such as "zones>0>zone", as a fresh record in document order.
template <class Record>
std::vector<Ptr<Record>> readRecords(const XMLNode& root, std::string_view path) {
  root.first(path.substr(
      0, path.find(XMLParser::GT)));  // a document of another kind is an error, an empty one isn't
  std::vector<Ptr<Record>> records;
  if (auto* list = root.GetNodeList(path))
    for (const XMLNode* xml : *list) records.emplace_back(make<Record>())->loadFromXML(*xml);
  return records;
}
