#include "engine/template/FieldReader.h"

#include "engine/template/Expansion.h"
#include "engine/template/Template.h"
#include "libs/utilities/Format.h"

namespace engine {

namespace {

Field FindFileField(const Field& record, std::string_view name) {
    for (const TypeInfo* type = record.Type; type; type = type->Base ? &type->Base() : nullptr) {
        for (const FieldInfo& field : type->Fields) {
            if (field.FileName == name) return {static_cast<char*>(record.Address) + field.Offset, &field.Type()};
        }
    }
    return {};
}

}  // namespace

void FieldReader::WantAssets(pugi::xml_node node, const AssetFile& file) {
    auto want = [&](std::string_view list) {
        for (const Text& part : Text(list).Split(",")) {
            Text path = part.Trim();
            if (path.StartsWith("@")) {
                file.Want(&Template::Kind, path.View().substr(1));
            } else if (path.StartsWith("./") || path.StartsWith("Assets/")) {
                file.Want(nullptr, path.View().substr(0, path.View().find('#')));
            }
        }
    };
    std::set<std::string_view> elements;
    auto wantAllOf = [&](pugi::xml_node at) {
        // The file of a widget names assets too.
        if (IsObjectElement(at) && elements.insert(at.name()).second)
            file.Want(&Template::Kind, Format("{0}{1}.xml", kWidgetFolder, at.name()));
        for (pugi::xml_attribute attribute : at.attributes()) want(attribute.value());
        want(at.child_value());
        return false;
    };
    wantAllOf(node);
    node.find_node(wantAllOf);  // reaches all elements in a loop, however deep they lie in each other
}

void FieldReader::Read(pugi::xml_node node, pugi::xml_attribute attribute, const Field& field) const {
    if (_filled) _filled->insert(field.Address);
    if (ReadValue(*field.Type, attribute.value(), field.Address, _context)) return;
    _xml.Fail(node, attribute, Format("\"{0}\" is no value for {1}.", attribute.value(), attribute.name()));
}

void FieldReader::ReadElement(pugi::xml_node node, const Field& field) const {
    if (node.name() == std::string_view("list")) {
        if (field.Type->Kind != TypeKind::Array) _xml.Fail(node, Format("{0} is no list.", node.attribute("field").value()));
        if (_filled) _filled->insert(field.Address);
        auto items = node.children("item");
        auto count = std::distance(items.begin(), items.end());
        for (pugi::xml_node other : node.children()) {
            if (other.name() != std::string_view("item")) _xml.Fail(other, "a list holds <item> elements.");
        }
        Items places = field.Type->Ops->Renew(field.Address, count);
        const TypeInfo& type = field.Type->Element();
        char* place = static_cast<char*>(places.First);
        for (pugi::xml_node item : items) {
            ReadItem(item, {place, &type});
            place += type.Size;
        }
    } else if (field.Type->Kind == TypeKind::Record) {
        ReadRecord(node, field);
    } else if (pugi::xml_attribute value = node.attribute("value")) {
        Read(node, value, field);
    } else {
        _xml.Fail(node, "there is no value.");
    }
}

void FieldReader::ReadItem(pugi::xml_node item, const Field& element) const {
    if (element.Type->Kind == TypeKind::Record) return ReadRecord(item, element);
    if (ReadValue(*element.Type, item.child_value(), element.Address, _context)) return;
    _xml.Fail(item, Format("\"{0}\" is no value for this list.", item.child_value()));
}

void FieldReader::ReadRecord(pugi::xml_node node, const Field& record) const {
    auto find = [&](pugi::xml_node at, pugi::xml_attribute attribute, std::string_view name) {
        Field field = FindFileField(record, name);
        if (!field) _xml.Fail(at, attribute, Format("{0} has no field \"{1}\".", record.Type->Name, name));
        return field;
    };
    for (pugi::xml_attribute attribute : node.attributes()) {
        if (attribute.name() != std::string_view("field")) Read(node, attribute, find(node, attribute, attribute.name()));
    }
    for (pugi::xml_node child : node.children()) {
        if (!IsFieldElement(child.name())) _xml.Fail(child, Format("<{0}> has no meaning here.", child.name()));
        ReadElement(child, find(child, child.attribute("field"), child.attribute("field").value()));
    }
}

}  // namespace engine
