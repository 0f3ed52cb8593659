#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

// Banners, cut-ins and the wipe last as long as their tweens.

namespace game {

/// The tweens below the object that end by themselves, with the hidden ones.
Array<Handle<Tween>> FiniteTweens(const SceneObject& object);
/// Waits until none of the tweens runs. Hidden ones stand still, so they are not waited for.
Routine WhileTweensRun(Array<Handle<Tween>> tweens);

}  // namespace game
