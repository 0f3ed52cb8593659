/*
 * Lets tweens change the look of an object without knowing its components, by searching them at
 * run time for a field of a given name and writing straight into it.
 */
#include "engine/tween/Appearance.h"

namespace engine {
namespace {

/// The first component's field of this name and type.
template <class T>
T* Find(const SceneObject& object, std::string_view name) {
    for (auto& component : object.RawComponents()) {
        Field field = component->FindFileField(name);
        // The type must match exactly: a field of the right name but another type is passed over,
        // and the search goes on.
        if (field && field.Type == &TypeOf<T>()) return static_cast<T*>(field.Address);
    }
    return nullptr;
}

}  // namespace

Color Appearance::GetColor(const SceneObject& object) {
    Color* color = Find<Color>(object, "color");
    return color ? *color : Color::White;
}

void Appearance::SetColor(SceneObject& object, const Color& color) {
    if (Color* found = Find<Color>(object, "color")) *found = color;
}

float Appearance::GetAlpha(const SceneObject& object) {
    float* alpha = Find<float>(object, "alpha");
    return alpha ? *alpha : GetColor(object).A;
}

void Appearance::SetAlpha(SceneObject& object, float alpha) {
    // An `alpha` field on any component comes before a colour, even if the component with the
    // colour stands earlier.
    if (float* found = Find<float>(object, "alpha")) {
        *found = alpha;
    } else if (Color* color = Find<Color>(object, "color")) {
        color->A = alpha;
    }
}

void Appearance::SetFill(SceneObject& object, float fill) {
    if (float* found = Find<float>(object, "fill")) *found = fill;
}

}  // namespace engine
