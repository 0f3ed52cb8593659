#include "engine/assets/XmlFile.h"

#include "libs/utilities/Format.h"

namespace engine {

Text XmlFile::Place::Describe(const Text& message) const {
    if (!File) return message;
    std::string_view before = File->AsText().substr(0, static_cast<size_t>(std::max<ptrdiff_t>(Offset, 0)));
    return Format("{0}, line {1}, column {2}: {3}", File->Path, std::ranges::count(before, '\n') + 1,
                  before.size() - (before.rfind('\n') + 1) + 1, message);
}

XmlFile::XmlFile(const AssetFile& file) : _file(&file) {
    auto result = _document.load_buffer(file.Content.begin(), file.Content.Count(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) Place {_file, result.offset}.Fail(result.description());
}

XmlFile::XmlFile(const AssetFile& file, const char* root) : XmlFile(file) {
    if (Root().name() != std::string_view(root)) Fail(Root(), Text("the root element must be <") + root + ">.");
}

XmlFile::Place XmlFile::PlaceOf(pugi::xml_node node, pugi::xml_attribute attribute) const {
    // Only elements know their place. But all names lie in one text, so their distance leads to the attribute.
    if (_file) return {_file, node.offset_debug() + (attribute ? attribute.name() - node.name() : 0)};
    auto found = _places.find(attribute ? static_cast<const void*>(attribute.internal_object()) : node.internal_object());
    return found == _places.end() ? Place() : found->second;
}

void XmlFile::Fail(pugi::xml_node at, const Text& message) const {
    PlaceOf(at).Fail(message);
}

void XmlFile::Fail(pugi::xml_node node, pugi::xml_attribute at, const Text& message) const {
    PlaceOf(node, at).Fail(message);
}

void XmlFile::AllowOnly(std::initializer_list<std::string_view> names, pugi::xml_node node) const {
    for (pugi::xml_attribute attribute : node.attributes()) {
        if (std::ranges::find(names, attribute.name()) == names.end())
            Fail(node, attribute, Format("<{0}> has no attribute \"{1}\".", node.name(), attribute.name()));
    }
}

bool XmlFile::Read(pugi::xml_node node, const char* name, const TypeInfo& type, void* value) const {
    pugi::xml_attribute attribute = node.attribute(name);
    if (!attribute) return false;
    if (!ParseValue(type, attribute.value(), value)) Fail(node, attribute, Format("\"{0}\" is no value for {1}.", attribute.value(), name));
    return true;
}

}  // namespace engine
