#pragma once
// Saved documents, written and read by class description. The root is named after the record's class, fields
// after themselves, list items after their class or "int", "float", "string"... None is no element at all, an
// empty string an empty one.
#include "engine/core/type.hpp"

namespace eng {

class XmlWriter {
 public:
  explicit XmlWriter(bool indented) : indented_(indented) {}
  void open(const char* element);
  void close(const char* element);
  void leaf(const char* element, std::string_view text);
  const std::string& text() const { return text_; }

 private:
  void newLine();
  std::string text_ = "<?xml version=\"1.0\" encoding=\"utf-8\"?>";
  bool indented_;
  bool justOpened_ = false;
  int depth_ = 0;
};

std::string saveXml(const void* record, const TypeInfo&, bool indented);
/// Reads into `record`, whose present values stay where the document has none. Throws a readable message when
/// the text is no such document; the record may then be half filled.
void loadXml(void* record, const TypeInfo&, std::string_view text);

template <class T>
std::string saveXml(const T& record, bool indented = true) {
  return saveXml(&record, *TypeInfo::of(keyOf<T>()), indented);
}
template <class T>
void loadXml(T& record, std::string_view text) {
  loadXml(&record, *TypeInfo::of(keyOf<T>()), text);
}

}  // namespace eng
