#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// Colour, alpha and fill of an object, on the first component that has them. Without one, the setters do nothing.
struct Appearance {
    static Color GetColor(const SceneObject& object);
    static void SetColor(SceneObject& object, const Color& color);
    /// The field `alpha`, like that of an `AlphaGroup`, or else the alpha of the colour.
    static float GetAlpha(const SceneObject& object);
    static void SetAlpha(SceneObject& object, float alpha);
    static void SetFill(SceneObject& object, float fill);
};

}  // namespace engine
