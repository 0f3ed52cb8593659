#include "engine/render/Material.h"

#include "engine/assets/AssetKind.h"

#include <charconv>
#include <pugixml.hpp>

namespace engine {

namespace {

AnyAsset Decode(const AssetFile& file) {
    pugi::xml_document document;
    auto result = document.load_buffer(file.Content.begin(), file.Content.Count());
    pugi::xml_node root = document.child("material");
    if (!result || !root) throw FormatError(file.Path + " is no material.");
    Asset<Material> material = Material::Make(root.attribute("shader").value());
    for (pugi::xml_attribute attribute : root.attributes()) {
        std::string_view name = attribute.name(), value = attribute.value();
        if (name == "shader") continue;
        Color color {0, 0, 0, 0};
        auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), color.R);
        bool isNumber = error == std::errc() && end == value.data() + value.size();
        if (!isNumber && !Color::TryParse(value, color)) throw FormatError(file.Path + ": bad value of " + name);
        material->SetColor(name, color);
    }
    return material;
}

}  // namespace

const AssetKind Material::Kind {"Material", ".material", &Decode};

Asset<Material> Material::Make(Text shaderName) {
    auto material = std::make_shared<Material>();
    material->_shader = std::move(shaderName);
    return material;
}

Asset<Material> Material::Copy() const {
    return std::make_shared<Material>(*this);
}

Color Material::GetColor(std::string_view name) const {
    auto found = _values.find(name);
    return found == _values.end() ? Color::Clear : found->second;
}

void Material::SetColor(std::string_view name, const Color& value) {
    _values.insert_or_assign(Text(name), value);
}

Ink Material::Wear(Ink ink) const {
    if (!Has("_Color")) return ink;
    Color color = GetColor("_Color");
    if (_shader.View().find("Flash") != std::string_view::npos) {
        ink.Flash = color;
    } else if (_shader.View().find("Outline") == std::string_view::npos) {  // there it is the colour of the line
        ink.Tint = ink.Tint * color;
    }
    return ink;
}

}  // namespace engine
