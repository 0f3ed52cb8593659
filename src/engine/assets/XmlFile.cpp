#include "engine/assets/XmlFile.h"

#include "libs/utilities/Format.h"

namespace engine {
namespace {

Text PlaceOf(const AssetFile& file, ptrdiff_t offset) {
    std::string_view before = file.AsText().substr(0, static_cast<size_t>(std::max<ptrdiff_t>(offset, 0)));
    return Format("{0}, line {1}, column {2}: ", file.Path, std::ranges::count(before, '\n') + 1,
                  before.size() - (before.rfind('\n') + 1) + 1);
}

}  // namespace

XmlFile::XmlFile(const AssetFile& file) : _file(file) {
    auto result = _document.load_buffer(file.Content.begin(), file.Content.Count(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) throw FormatError(PlaceOf(file, result.offset) + result.description());
}

XmlFile::XmlFile(const AssetFile& file, const char* root) : XmlFile(file) {
    if (Root().name() != std::string_view(root)) Fail(Root(), Text("the root element must be <") + root + ">.");
}

void XmlFile::Fail(pugi::xml_node at, const Text& message) const {
    throw FormatError(PlaceOf(_file, at.offset_debug()) + message);
}

void XmlFile::Fail(pugi::xml_node node, pugi::xml_attribute at, const Text& message) const {
    if (!at) Fail(node, message);
    // Only elements know their place, but all names lie in one text.
    throw FormatError(PlaceOf(_file, node.offset_debug() + (at.name() - node.name())) + message);
}

bool XmlFile::Read(pugi::xml_node node, const char* name, const TypeInfo& type, void* value) const {
    pugi::xml_attribute attribute = node.attribute(name);
    if (!attribute) return false;
    if (!ParseValue(type, attribute.value(), value)) Fail(node, attribute, Format("\"{0}\" is no value for {1}.", attribute.value(), name));
    return true;
}

}  // namespace engine
