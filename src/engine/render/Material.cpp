#include "engine/render/Material.h"

#include "engine/assets/XmlFile.h"

namespace engine {

namespace {

struct ShaderValue {
    std::string_view Shader, Name;
    float Value;
};
constexpr ShaderValue kShaderValues[] {
    {"Grey", "_Grey", 1},
    {"SideFade", "_SideFade", 0.2f},
    {"Cutoff", "_Cutoff", 0.5f},
    {"Dissolve", "_TransparencyLevel", 0},
};

AnyAsset Decode(const AssetFile& file) {
    XmlFile xml(file, "material");
    pugi::xml_node root = xml.Root();
    Asset<Material> material = Material::Make(root.attribute("shader").value());
    for (pugi::xml_attribute attribute : root.attributes()) {
        std::string_view name = attribute.name();
        if (name == "shader") continue;
        float number = 0;
        if (ParseValue(TypeOf<float>(), attribute.value(), &number)) {
            material->SetFloat(name, number);
        } else {
            material->SetColor(name, xml.Get<Color>(root, attribute.name()));
        }
    }
    return material;
}

}  // namespace

const AssetKind Material::Kind {"Material", ".material", &Decode};

Asset<Material> Material::Make(Text shaderName) {
    auto material = std::make_shared<Material>();
    material->_shader = std::move(shaderName);
    for (const ShaderValue& value : kShaderValues) {
        if (material->_shader == value.Shader) material->SetFloat(value.Name, value.Value);
    }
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

Ink Material::Apply(Ink ink, const PixelRect& sides) const {
    ink.Grey = GetFloat("_Grey");
    ink.Cutoff = GetFloat("_Cutoff");
    ink.Fade = {float(sides.Left), float(sides.Right), GetFloat("_SideFade") * float(sides.Width())};
    ink.Tint.A *= 1 - std::clamp(GetFloat("_TransparencyLevel"), 0.0f, 1.0f);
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
