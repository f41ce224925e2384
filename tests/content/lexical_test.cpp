// The game's reader knows less than XML: a document may be well formed and still be misread. So every
// document is read by both, and they must agree.
#include <pugixml.hpp>

#include "content/check.hpp"
#include "gamedata/documents.hpp"

namespace {

// Parses every .xml file listed in the data and texts folders twice, with pugixml and with the
// game's XMLParser, and walks the two trees side by side. The pugixml tree is the reference: what
// it holds must turn up in the game's tree, while anything extra there goes unnoticed. run()
// compares only after pugixml has accepted the source, because compare() takes the expected values
// and the offsets for its line numbers from that tree. Each document stops at its first
// difference, and the next one is still checked.
class Comparison {
 public:
  Comparison(std::string name, std::string source) : file(std::move(name)), text(std::move(source)) {}

  void run() {
    pugi::xml_document strict;
    // Without parse_escapes, pugixml leaves entities as written, so compare() can still find the
    // '&' in them. Text made only of blanks is kept too, since the game's text must match exactly.
    auto result = strict.load_buffer(text.data(), text.size(), pugi::parse_cdata | pugi::parse_ws_pcdata);
    if (!result) return complain(result.offset, std::string("is no XML: ") + result.description());
    try {
      auto root = XMLParser().Parse(text, file);
      compare(root, strict);
    } catch (const std::exception& failure) {
      ADD_FAILURE() << file << ": " << failure.what();
    }
  }

 private:
  void complain(ptrdiff_t offset, const std::string& what) {
    auto line = std::count(text.begin(), text.begin() + offset, '\n') + 1;
    ADD_FAILURE() << file << ":" << line << ": " << what;
  }

  /// Whether the reader found everything in this element; what differs first is told.
  bool compare(const XMLNode& read, const pugi::xml_node& written) {
    auto differs = [&](const pugi::xml_node& at, const std::string& what) {
      complain(at.offset_debug(), "<" + std::string(at.name()) + ">: " + what);
      return false;
    };
    for (auto attribute : written.attributes()) {
      std::string name = attribute.name(), value = attribute.value();
      auto* found = read.GetValue("@" + name);
      if (!found || *found != value)
        return differs(
            written,
            "'" + name +
                "' is misread: all attributes stand on one line, parted by blanks, without quotes inside");
      if (value.find('&') != value.npos)
        return differs(written, "'" + name + "' holds an entity, which is not decoded");
    }
    std::string content;
    std::map<std::string, size_t> seen;
    for (auto child : written.children()) {
      if (child.type() != pugi::node_element) {
        content += child.value();
        continue;
      }
      auto& list = read.all(child.name());
      // The game's reader groups children by name, so each name has its own counter: in a, b, a
      // the last child is number 1 of the a's. The order between different names isn't compared.
      size_t index = seen[child.name()]++;
      if (index >= list.size())
        return differs(child,
                       "is misread: a name ends with a blank or '>', so an empty element is written <a />");
      if (!compare(*list[index], child)) return false;
    }
    // Only the document node has no parent. It isn't an element, so it has no text to compare.
    if (!written.parent()) return true;
    if (content.find('&') != content.npos) return differs(written, "holds an entity, which is not decoded");
    return *read.GetValue("_text") == content || differs(written, "its text is misread");
  }

  std::string file, text;
};

TEST(Content, DocumentsAreReadAsTheyAreWritten) {
  int documents = 0;
  for (auto* folder : {"data/", "texts/"})
    for (auto& file : Files::list(Files::content() + "/" + folder, ".xml")) {
      Comparison(folder + file, Files::read(Files::content() + "/" + folder + file).value()).run();
      ++documents;
    }
  // Without a lower bound, an empty or wrong folder would let the test pass with nothing compared.
  EXPECT_GT(documents, 50);
}

TEST(Content, DocumentsAreAccepted) {
  Game game;
  LoadedGame loaded;
  EXPECT_EQ(Game::errors(), "");
}

}  // namespace
