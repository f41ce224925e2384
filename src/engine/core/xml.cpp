/*
 * Stores records as XML and reads them back, led by their class description. saveXml goes through
 * a type's fields and lets each field's kind write its element through XmlWriter; loadXml parses
 * the text with pugixml and hands each field's kind the child element of that name. Only fields
 * with the role Own take part. writeRecord and readRecord do the same for a record known by its
 * TypeKey. The writer appends to a single string, so every open needs its close, in nested order.
 */
#include "engine/core/xml.hpp"

#include <pugixml.hpp>

namespace eng {

void XmlWriter::newLine() {
  if (!indented_) return;
  text_ += '\n';
  text_.append(size_t(depth_) * 2, ' ');
}

void XmlWriter::open(const char* element) {
  newLine();
  text_.append("<").append(element).append(">");
  ++depth_;
  justOpened_ = true;
}

void XmlWriter::close(const char* element) {
  // Lowered first, so that the end tag lines up with its start tag.
  --depth_;
  if (justOpened_) {  // nothing inside: <a> becomes <a />
    text_.pop_back();
    text_ += " />";
  } else {
    newLine();
    text_.append("</").append(element).append(">");
  }
  // Whatever encloses this element now has content, so its own close must write a full end tag.
  justOpened_ = false;
}

void XmlWriter::leaf(const char* element, std::string_view value) {
  newLine();
  justOpened_ = false;
  if (value.empty()) {
    text_.append("<").append(element).append(" />");
    return;
  }
  text_.append("<").append(element).append(">");
  // Quotes need escaping only in attributes, and this writer makes none.
  for (char c : value) {
    if (c == '&')
      text_ += "&amp;";
    else if (c == '<')
      text_ += "&lt;";
    else if (c == '>')
      text_ += "&gt;";
    else if (c == '\r')
      text_ += "&#xD;";  // readers turn a raw one into a line feed
    else
      text_ += c;
  }
  text_.append("</").append(element).append(">");
}

void writeLeaf(XmlWriter& out, const char* element, std::string_view text) { out.leaf(element, text); }
std::string_view leafText(const pugi::xml_node& in) { return in.text().get(); }

void writeList(XmlWriter& out, const char* element, const std::vector<Place>& items) {
  out.open(element);
  // Items have no name of their own; given a null name, the kind picks one, as vec3 does below.
  for (auto& item : items) item.kind->write(item.at, nullptr, out);
  out.close(element);
}

// Passes over comments and stray text between the elements.
void eachElement(const pugi::xml_node& in, const std::function<void(const pugi::xml_node&)>& visit) {
  for (auto& child : in.children())
    if (child.type() == pugi::node_element) visit(child);
}

static void writeFields(const void* record, const TypeInfo& type, const char* element, XmlWriter& out) {
  out.open(element ? element : type.name);
  for (auto* field : type.allFields())
    if (field->role == Field::Own)
      field->kind->write(type.place(const_cast<void*>(record), *field), field->name, out);
  out.close(element ? element : type.name);
}

static void readFields(void* record, const TypeInfo& type, const pugi::xml_node& in) {
  // Looked up by name, so the order in the document is free and unknown elements are ignored. If a
  // name occurs twice, the first one counts.
  for (auto* field : type.allFields())
    if (auto element = in.child(field->name); element && field->role == Field::Own)
      field->kind->read(type.place(record, *field), element);
}

void writeRecord(const void* record, TypeKey type, const char* element, XmlWriter& out) {
  // The key names the declared class, while the object may be of a derived one. The real class
  // decides which fields are written, and names the element when none is given.
  auto [object, real] = TypeInfo::of(type)->whole(const_cast<void*>(record));
  writeFields(object, *real, element, out);
}

// Makes exactly the class that the key names; fields without an element keep what makeRecord gave
// them.
std::shared_ptr<void> readRecord(TypeKey type, const pugi::xml_node& in) {
  const TypeInfo& info = *TypeInfo::of(type);
  auto record = info.makeRecord();
  readFields(record.get(), info, in);
  return record;
}

std::string saveXml(const void* record, const TypeInfo& type, bool indented) {
  XmlWriter out(indented);
  writeFields(record, type, nullptr, out);
  return out.text();
}

void loadXml(void* record, const TypeInfo& type, std::string_view text) {
  pugi::xml_document document;
  // By default pugixml drops text made up only of blanks. The extra flag keeps it where it is the
  // sole content of an element, so a string of one space survives, while indentation between
  // elements is still dropped.
  auto result =
      document.load_buffer(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
  if (!result)
    throw std::runtime_error(std::string(result.description()) + " at byte " + std::to_string(result.offset));
  auto root = document.document_element();
  // Checked before any field is read, so a document of another class leaves the record untouched.
  if (std::string_view(root.name()) != type.name)
    throw std::runtime_error("the document holds <" + std::string(root.name()) + ">, not <" + type.name +
                             ">");
  readFields(record, type, root);
}

// --- kinds that need the writer or the class table --------------------------------------------------

void KindOf<bool>::read(void* field, const pugi::xml_node& in) const {
  auto text = trim(leafText(in));
  if (text == "1" || text == "0")
    *static_cast<bool*>(field) = text == "1";
  else
    author(field, text);
}

void KindOf<vec3>::write(const void* field, const char* element, XmlWriter& out) const {
  auto& v = *static_cast<const vec3*>(field);
  out.open(element ? element : "vec3");
  out.leaf("x", toText(v.x));
  out.leaf("y", toText(v.y));
  out.leaf("z", toText(v.z));
  out.close(element ? element : "vec3");
}

void KindOf<vec3>::read(void* field, const pugi::xml_node& in) const {
  auto& v = *static_cast<vec3*>(field);
  // A missing coordinate keeps its value: an element with only y inside changes y and leaves x and
  // z alone.
  for (auto [name, number] : {std::pair{"x", &v.x}, {"y", &v.y}, {"z", &v.z}})
    if (auto element = in.child(name)) kindOf<float>().read(number, element);
}

// Goes one step down a path, to the field named `step`. The result is an empty Place when there is
// no record, no known class or no such field; fields of the real, derived class are found too.
Place insideRecord(void* record, TypeKey key, std::string_view step) {
  auto declared = TypeInfo::of(key);
  if (!record || !declared) return {};
  auto [object, type] = declared->whole(record);
  auto field = type->field(step);
  return field ? Place{type->place(object, *field), field->kind} : Place{};
}

std::string recordName(const void* record, TypeKey key) {
  if (!record) return "none";
  auto declared = TypeInfo::of(key);
  return declared ? declared->whole(const_cast<void*>(record)).second->name : "something";
}

}  // namespace eng
