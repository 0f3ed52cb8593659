#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// What motion changes on whatever component of an object shows it.
struct Appearance {
    static Color GetColor(const SceneObject& object);
    static void SetColor(SceneObject& object, const Color& color);
    /// Of the object's `AlphaGroup`, else of its drawable.
    static float GetAlpha(const SceneObject& object);
    static void SetAlpha(SceneObject& object, float alpha);
    static void SetFill(SceneObject& object, float fill);
};

}  // namespace engine
