#pragma once

#include "engine/assets/Asset.h"
#include "engine/render/Drawing.h"

namespace engine {

/// A look that drawables can wear: the name of a shader and its values. All values are kept; docs/motion.md lists those that
/// change the picture.
class Material final : public AssetObject {
public:
    static const AssetKind Kind;

    /// Makes one with the shader's own values.
    static Asset<Material> Make(Text shaderName);
    Asset<Material> Copy() const;

    const Text& ShaderName() const { return _shader; }
    /// True when the shader brings this value, or when it was set.
    bool Has(std::string_view name) const { return _values.contains(name); }
    /// 0 when there is none.
    float GetFloat(std::string_view name) const { return GetColor(name).R; }
    void SetFloat(std::string_view name, float value) { SetColor(name, {value, 0, 0, 0}); }
    Color GetColor(std::string_view name) const;
    void SetColor(std::string_view name, const Color& value);

    /// The ink with this material applied. `sides` is the area towards whose left and right side a picture may fade.
    Ink Apply(Ink ink, const PixelRect& sides = {}) const;

private:
    Text _shader;
    std::unordered_map<Text, Color, TextHash, std::equal_to<>> _values;
};

}  // namespace engine
