#pragma once

#include "core/Prelude.h"
#include "engine/render/Material.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Drawable;
class Manifest;
}  // namespace engine

// What windows do with scene objects beyond `SceneObject` and `Duplicate`.

namespace game {

/// For objects that a template need not have.
template <class T>
void SetActive(const Handle<T>& target, bool active) {
    if (target) target->Show(active);
}
template <class T>
bool ActiveSelf(const Handle<T>& target) {
    return target && target->IsShown();
}

struct TransformExtension {
    using Part = std::optional<float>;
    // Parts that are not given keep their values.
    static void AdjustLocalScale(SceneObject& t, Part x, Part y = {}, Part z = {});
    static void AdjustLocalPosition(SceneObject& t, Part x, Part y = {}, Part z = {});
    static void AdjustPosition(SceneObject& t, Part x, Part y = {}, Part z = {});
    /// Moves and turns `self`. Place and rotation are those in the space of `target`.
    static void SetPositionAndRotationInTransform(SceneObject& self, const SceneObject& target, Vector3 position,
                                                  const Quaternion& rotation);
};

/// The materials that mark units.
struct MaterialExtension {
    static Asset<Material> NewFlash() { return Material::Make("NX/NpcFlash"); }
    // One material for all three: it has the look of whichever was asked for first.
    static Asset<Material> OutlineMaterial();
    static Asset<Material> OutlineDiffuse3();
    static Asset<Material> OutlineNxSimple();
    static bool IsOutline(const Material& mat);
};

struct EngineExtension {
    static void SetGraphicMaterial(Drawable& graphic, const Asset<Material>& mat, bool includeChilds);
    static void SetTextPerferredSize(Label& text, bool setWidth, bool setHeight);

    // Fades in scaled time. `onEnd` also runs when what fades is gone.
    static Routine TweenColor(Array<Handle<Drawable>> graphics, Color to, float dur, Action<> onEnd = {});
    static Routine TweenColor(Array<Handle<Drawable>> graphics, Color from, Color to, float dur, Action<> onEnd = {});
    static Routine FillAni(Handle<Image> img, float to, float dur, Action<> onEnd = {});
    static Routine FillAni(Handle<Image> img, float from, float to, float dur, Action<> onEnd = {});

    /// Reads "1,2,3". When it fails, `v` may have some of the parts.
    static bool TryParse(std::string_view text, Vector3& v);
    static Vector3 Multiply(Vector3 v, std::optional<float> x, std::optional<float> y = {}, std::optional<float> z = {});
    /// Changes whenever an archive does.
    static uint32_t TotalHash(const Manifest& manifest);
};

}  // namespace game
