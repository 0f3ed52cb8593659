#include "engine/assets/XmlFile.h"

#include "libs/utilities/Format.h"

namespace engine {
namespace {

Text PlaceOf(const AssetFile& file, ptrdiff_t offset) {
    auto start = file.Content.begin(), end = start + std::clamp<ptrdiff_t>(offset, 0, file.Content.Count());
    return Format("{0}, line {1}: ", file.Path, std::count(start, end, '\n') + 1);
}

}  // namespace

XmlFile::XmlFile(const AssetFile& file, const char* root) : _file(file) {
    auto result = _document.load_buffer(file.Content.begin(), file.Content.Count(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) throw FormatError(PlaceOf(file, result.offset) + result.description());
    if (Root().name() != std::string_view(root)) Fail(Root(), Text("the root element must be <") + root + ">.");
}

void XmlFile::Fail(pugi::xml_node at, const Text& message) const {
    throw FormatError(PlaceOf(_file, at.offset_debug()) + message);
}

bool XmlFile::Read(pugi::xml_node node, const char* name, const TypeInfo& type, void* value) const {
    pugi::xml_attribute attribute = node.attribute(name);
    if (!attribute) return false;
    if (!ParseValue(type, attribute.value(), value)) Fail(node, Format("\"{0}\" is no value for {1}.", attribute.value(), name));
    return true;
}

}  // namespace engine
