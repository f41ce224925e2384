// The documents' reader: what it makes of well-formed documents and of odd ones.
#include <gmock/gmock-matchers.h>

#include "gamedata/documents/XMLParser.hpp"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// The value at a path; "none" when there is no text there.
std::string valueAt(const std::string& document, const std::string& path) {
  auto root = XMLParser().Parse(document);
  auto* value = root.GetValue(path);
  return value ? "'" + *value + "'" : "none";
}

TEST(Reader, TakesDocumentsByItsOwnRules) {
  struct Case {
    const char *document, *path, *expected;
  };
  static const Case cases[] = {
      // Attributes.
      {"<a b=\"1\" c='x y' />", "a>0>@b", "'1'"},
      {"<a b=\"1\" c='x y' />", "a>0>@c", "'x y'"},
      {"<a b=\"1\" c='x y' />", "a>0>_name", "'a'"},
      {"<a b=\"1\" c='x y' />", "a>0>_text", "''"},
      {"<a b=\"1\" b=\"2\" />", "a>0>@b", "'2'"},
      {"<a b=\"</a>/>\" />", "a>0>@b", "'</a>/>'"},
      {"<a b=\"it's\" />", "a>0>@b", "'it'"},  // either quote closes
      {"<a b />", "a>0>@b", "none"},           // stored without a value
      {"<a b/>", "a>0>@b", "none"},
      {"<a b></a>", "a>0>@b", "''"},
      {"<a b= \"1\" />", "a>0>@b", "''"},        // a blank behind = ends it
      {"<a b= \"1\" />", "a>0>@\"1\"", "none"},  // and the rest begins the next name
      {"<a b =\"1\" />", "a>0>@b", "'1'"},
      {"<a b=\"1\"\nc=\"2\" />", "a>0>@\nc", "'2'"},  // only the blank divides attributes
      {"<a b=\"&lt;\" />", "a>0>@b", "'&lt;'"},
      // Text.
      {"<a>x<b />y\n z</a>", "a>0>_text", "'xy\n z'"},
      {"<a>&amp;</a>", "a>0>_text", "'&amp;'"},
      {"<a>1<![CDATA[<b>]] ]>]]>2</a>and more", "a>0>_text", "'1<b>]] ]>2'"},
      {"\n<a></a>\n<b></b>rest", "_text", "'\n\n'"},  // what follows the last tag is nobody's
      // What is passed over.
      {"<?xml version=\"1.0\"?><!-- <b> --><a><!-- - -->x</a>", "a>0>_text", "'x'"},
      {"<!DOCTYPE a><a />", "a>0>_name", "none"},
      {"<!DOCTYPE a> --><a />", "a>0>_name", "'a'"},
      {"<a><![CDATA[]]></a>", "a>0>_text", "''"},
      {"<a><![CDATA[", "a>0>_text", "''"},  // too near the end: a comment
      // Names and nesting.
      {"<a/><b />", "a/>0>b>0>_name", "'b'"},  // without a blank the slash belongs to the name
      {"<a><b>1</c><b>2</b></a>", "a>0>b>1>_text", "'2'"},
      // Paths.
      {"<a x=\"1\" />", "a>0>@x>any>thing", "'1'"},
      {"<a />", "a>0>b>0>c", "none"},
      {"<a />", "", "none"},
      {"<a />", "_name", "none"},
  };
  for (auto& c : cases) EXPECT_EQ(valueAt(c.document, c.path), c.expected) << c.document << " at " << c.path;
}

TEST(Reader, KeepsChildrenInOrderByName) {
  auto root = XMLParser().Parse("<zones><zone id=\"0\" /><other /><zone id=\"1\" /></zones>");
  std::vector<std::string> ids;
  for (auto* zone : *root.GetNodeList("zones>0>zone")) ids.push_back(*zone->GetValue("@id"));
  EXPECT_THAT(ids, ElementsAre("0", "1"));
  EXPECT_EQ(root.GetNode("zones>0>zone>1")->GetValue("@id"), root.GetValue("zones>0>zone>1>@id"));
  EXPECT_FALSE(root.GetNodeList("zones>0"));
  EXPECT_FALSE(root.GetNode("zones"));
}

TEST(Reader, ThrowsOnlyForClosingNothingAndForBadPositions) {
  for (auto* text : {"</a>", "<a></a></a>", "<a /></a>", "<a />/></a >"})
    EXPECT_THROW(XMLParser().Parse(text), std::out_of_range);
  for (auto* text :
       {"<a><b", "<!-- ", "<a b=\"", "< a>", "<>", "<?", ">", "<a><![CDATA[ and on", "<_text>x</_text>"})
    EXPECT_NO_THROW(XMLParser().Parse(text));
  auto root = XMLParser().Parse("<a />");
  EXPECT_THROW(root.GetNode("a>1"), std::out_of_range);
  EXPECT_THROW(root.GetNode("a>first"), std::invalid_argument);
}

TEST(Reader, ReadsDeepDocuments) {
  // A document full of <a/> nests every element in the one before.
  std::string text;
  for (int i = 0; i < 300000; ++i) text += "<a/>";
  EXPECT_TRUE(XMLParser().Parse(text).GetNode("a/>0>a/>0"));
}

std::string complaintOf(const std::function<void(const XMLNode&)>& read) {
  auto root = XMLParser().Parse(
      "<zones>\n\n  <zone id=\"x1\" price=\"99999999999\" when=\"nan\" flag /></zones>", "data/zones.xml");
  try {
    read(*root.GetNode("zones>0>zone>0"));
  } catch (const DataError& e) {
    return e.what();
  }
  return "";
}

TEST(Reader, NamesFileLineAndElementOfABadValue) {
  EXPECT_EQ(complaintOf([](auto& xml) { xml.template number<int>("id"); }),
            "data/zones.xml:3: <zone>: 'id' is no number: \"x1\"");
  EXPECT_EQ(complaintOf([](auto& xml) { xml.template number<int>("gold"); }),
            "data/zones.xml:3: <zone>: 'gold' is missing");
  EXPECT_THAT(complaintOf([](auto& xml) { xml.number("price", 5); }), HasSubstr("'price' is no number"));
  EXPECT_THAT(complaintOf([](auto& xml) { xml.number("when", 5.f); }), HasSubstr("'when' is no number"));
  EXPECT_THAT(complaintOf([](auto& xml) { xml.template numbers<int>("flag"); }),
              HasSubstr("'flag' is missing"));
  EXPECT_THAT(complaintOf([](auto& xml) { xml.first("ups"); }), HasSubstr("holds no <ups>"));
  EXPECT_EQ(complaintOf([](auto& xml) { EXPECT_EQ(xml.number("flag", 5), 5); }), "");
}

}  // namespace
