/*
 * Builds a tree from a document's text and answers look-ups in it. Parse gives the text to a Pass,
 * which walks it once: isAside takes declarations, comments and CDATA, and take handles the rest
 * according to the place reached. The elements live in the Tree that the root owns, while child
 * lists and home_ merely point into it, so the root must outlive every node taken from it. The
 * Tree is on the heap, so these pointers survive a move of the root.
 */
#include "gamedata/documents/XMLParser.hpp"

#include "engine/core/backwards.hpp"

// --- the tree -----------------------------------------------------------------------------------------

int XMLNodeList::Push(XMLNode* node) {
  push_back(node);
  return int(size());
}

XMLNode* XMLNodeList::Pop() {
  if (empty()) throw std::out_of_range("there is no element to take off");
  XMLNode* last = back();
  pop_back();
  return last;
}

const XMLNodeList* XMLNode::GetNodeList(std::string_view path) const { return GetObject(path).list; }
const XMLNode* XMLNode::GetNode(std::string_view path) const { return GetObject(path).node; }
const std::string* XMLNode::GetValue(std::string_view path) const { return GetObject(path).value; }

XMLNode::Found XMLNode::GetObject(std::string_view path) const {
  // Steps alternate between nodes and lists: in "zones>0>zone" the first key gives a list, 0 its
  // first element, and the last key the list of that element's children.
  Found found{.node = this};
  for (auto& part : split(path, XMLParser::GT)) {
    if (found.node) {
      found = found.node->at(part);
      if (!found.list) return found;  // whatever else follows is ignored
    } else {
      size_t position = 0;
      if (!parseNumber(part, position))
        throw std::invalid_argument("'" + part + "' is no position in a list");
      // NOLINTNEXTLINE(clang-analyzer-core.CallAndMessage): what is no node here is a list
      found = {.node = found.list->at(position)};
    }
  }
  return found;
}

XMLNode::Found XMLNode::at(std::string_view key) const {
  if (key == "_text") return {.value = &text_};
  // The nameless root falls through to its children and gives none.
  if (key == "_name" && !name_.empty()) return {.value = &name_};
  if (key.starts_with('@'))
    if (auto* attribute = findAttribute(key.substr(1)))
      return {.value = attribute->value ? &*attribute->value : nullptr};
  auto children = children_.find(key);
  return {.list = children == children_.end() ? nullptr : &children->second};
}

const XMLNode::Attribute* XMLNode::findAttribute(std::string_view name) const {
  // Searched from the back, so of a="1" a="2" the second is found.
  for (auto& attribute : backwards(attributes_))
    if (attribute.name == name) return &attribute;
  return nullptr;
}

// Null both for a missing attribute and for one written without a value. So text and number use
// their fallback for the latter, although has() is true for it.
const std::string* XMLNode::valueOf(std::string_view attribute) const {
  auto* found = findAttribute(attribute);
  return found && found->value ? &*found->value : nullptr;
}

const std::string& XMLNode::needed(std::string_view attribute) const {
  if (auto* value = valueOf(attribute)) return *value;
  fail("'" + std::string(attribute) + "' is missing");
}

std::string XMLNode::text(std::string_view attribute, std::string_view fallback) const {
  auto* value = valueOf(attribute);
  return value ? *value : std::string(fallback);
}

const XMLNodeList& XMLNode::all(std::string_view name) const {
  // Static, because a reference to it is returned.
  static const XMLNodeList none;
  auto children = children_.find(name);
  return children == children_.end() ? none : children->second;
}

const XMLNode& XMLNode::first(std::string_view name) const {
  auto& children = all(name);
  if (children.empty()) fail("holds no <" + std::string(name) + ">");
  return *children[0];
}

std::string XMLNode::where() const {
  return home_->document + ":" + std::to_string(line_) + ": " +
         (name_.empty() ? "the document" : "<" + name_ + ">");
}

void XMLNode::fail(std::string_view problem) const { throw DataError(where() + ": " + std::string(problem)); }

// --- the reader ---------------------------------------------------------------------------------------

/// One pass over one document. Declarations, comments and CDATA sections may stand anywhere outside quotes,
/// even inside one another or a tag; what they interrupt goes on behind them.
class XMLParser::Pass {
 public:
  Pass(std::string_view text, std::string documentName) : text_(text) {
    root_.tree_ = std::make_unique<XMLNode::Tree>();
    root_.tree_->document = std::move(documentName);
    root_.home_ = root_.tree_.get();
  }

  XMLNode read() {
    // The loop itself takes one step, so whatever skips ahead must leave i_ on the last character
    // it used, not behind it.
    for (; i_ < text_.size(); ++i_)
      if (!isAside(text_[i_])) take(text_[i_]);
    return std::move(root_);
  }

 private:
  enum Place { Content, ElementName, InTag, AttributeName, AttributeValue, Quoted };

  // The '~' stands for "nothing there" and equals none of the characters looked for. It also
  // covers i_ - 1 at the very start, which wraps round to a huge index.
  char at(size_t i) const { return i < text_.size() ? text_[i] : '~'; }

  /// Passes over what is no part of the elements.
  bool isAside(char c) {
    char next = at(i_ + 1);
    // Inside quotes '<' is ordinary text, so nothing can open there.
    bool opens = c == LT && place_ != Quoted;
    // The order of these branches lets a declaration open inside a comment or CDATA section. The
    // outer flag stays set meanwhile, so the outer section goes on when the inner one ends.
    if (inDeclaration_) {
      if (c == QMARK && next == GT) endOf(inDeclaration_, 2);
    } else if (opens && next == QMARK) {
      inDeclaration_ = true;
    } else if (inComment_) {
      if (c == DASH && at(i_ - 1) == DASH && next == GT) endOf(inComment_, 2);
    } else if (opens && next == EXCLAMATION) {
      constexpr std::string_view cdata = "<![CDATA[";
      if (text_.substr(i_).starts_with(cdata) && i_ + cdata.size() < text_.size()) {
        inCdata_ = true;
        i_ += cdata.size() - 1;
      } else {
        inComment_ = true;
      }
    } else if (inCdata_) {
      // Other characters join the element's text, so a '<' before a letter opens no tag here. The
      // end mark is three long: endOf skips two and the loop the third.
      if (c == SQR && next == SQR && at(i_ + 2) == GT)
        endOf(inCdata_, 3);
      else
        content_ += c;
    } else {
      return false;
    }
    return true;
  }
  void endOf(bool& section, size_t length) {
    section = false;
    i_ += length - 1;
  }

  void take(char c) {
    switch (place_) {
      case Content:
        if (c == LT)
          place_ = ElementName;
        else
          takeUntil(content_, [](char end) { return end == LT; });
        break;
      case ElementName:
        if ((c == SPACE || c == GT) && !name_.empty()) {
          // The slash of a closing tag is gathered as part of the name, so "/zone" is told apart
          // by its first character.
          name_[0] == SLASH ? closeElement() : openElement();
          name_.clear();
          place_ = c == GT ? Content : InTag;
        } else {
          name_ += c;
        }
        break;
      case Quoted:
        // Either kind of quote ends the value, whichever one opened it.
        if (isQuote(c))
          store(std::move(value_));
        else
          takeUntil(value_, isQuote);
        break;
      default: takeInTag(c);
    }
  }

  /// Outside quotes, behind the element's name.
  void takeInTag(char c) {
    bool closesElement = c == SLASH && at(i_ + 1) == GT;
    if (closesElement || c == GT) {
      // An attribute still unfinished is stored before the tag ends: b in <a b> gets an empty
      // value, in <a b/> none at all.
      if (place_ != InTag) store(closesElement ? std::nullopt : std::optional(""));
      if (closesElement) {
        // The blank behind the name has already opened this element, so it is closed like any
        // other; the '>' is then skipped.
        current_ = ancestors_.Pop();
        ++i_;
      }
      place_ = Content;
    } else if (place_ == InTag) {
      if (c == SPACE) return;
      attribute_ = c;
      place_ = AttributeName;
    } else if (place_ == AttributeName) {
      if (c == SPACE || c == EQUALS)
        place_ = AttributeValue;
      else
        attribute_ += c;
    } else if (isQuote(c)) {
      value_.clear();
      place_ = Quoted;
    } else if (c == SPACE) {
      // A blank before the opening quote ends the attribute with an empty value; other characters
      // here, such as the '=' in a ="1", are passed over.
      store("");
    }
  }

  static bool isQuote(char c) { return c == QUOTE || c == QUOTE2; }

  /// Takes everything before the next character that ends it in one go.
  template <class Ends>
  void takeUntil(std::string& part, Ends ends) {
    // The present character is known not to be an end, so at least one is taken. From 5 with the
    // end at 9 it takes 5 to 8 and leaves i_ at 8.
    auto from = text_.begin() + i_, to = std::find_if(from, text_.end(), ends);
    part.append(from, to);
    i_ += to - from - 1;
  }

  void store(std::optional<std::string> value) {
    current_->attributes_.push_back({std::move(attribute_), std::move(value)});
    attribute_.clear();
    place_ = InTag;
  }

  // Text around children is joined: <a>x<b>y</b>z</a> gives "xz" for a.
  void giveContent() {
    current_->text_ += content_;
    content_.clear();
  }

  void openElement() {
    // Must come before current_ changes, as the text so far belongs to the parent.
    giveContent();
    // A deque keeps its elements in place as it grows; lists, ancestors_ and current_ hold
    // pointers to them.
    auto& node = root_.tree_->nodes.emplace_back();
    node.name_ = name_;
    node.home_ = root_.home_;
    node.line_ = line();
    current_->children_[name_].Push(&node);
    ancestors_.Push(current_);
    current_ = &node;
  }

  // The name isn't compared: a closing tag ends whichever element is open, and Pop throws when
  // there is none.
  void closeElement() {
    giveContent();
    current_ = ancestors_.Pop();
  }

  int line() {
    // Counts only what was passed since the last call, so long documents aren't counted from the
    // start for each element.
    line_ += int(std::count(text_.begin() + counted_, text_.begin() + i_, '\n'));
    counted_ = i_;
    return line_;
  }

  std::string_view text_;
  size_t i_ = 0;
  Place place_ = Content;
  bool inDeclaration_ = false, inComment_ = false, inCdata_ = false;

  XMLNode root_;
  XMLNode* current_ = &root_;
  XMLNodeList ancestors_;
  std::string content_, name_, attribute_, value_;  // gathered so far

  int line_ = 1;
  size_t counted_ = 0;  // the line breaks before this place are in line_
};

XMLNode XMLParser::Parse(std::string_view text, std::string documentName) const {
  return Pass(text, std::move(documentName)).read();
}

XMLNode XMLParser::Parse(const TextAsset& asset) const {
  // Only for messages: "data/zones" becomes "data/zones.xml", while a name ending in a slash
  // stays.
  return Parse(asset.text(), asset.name.ends_with('/') ? asset.name : asset.name + ".xml");
}
