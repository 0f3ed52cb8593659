#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

// Banners, cut-ins and the wipe last as long as their tweens.

namespace game {

/// Those below the object, hidden ones too, that end by themselves.
Array<Handle<Tween>> FiniteTweens(const SceneObject& object);
/// A tween that is hidden stands still, so it is not waited for.
Routine WhileTweensRun(Array<Handle<Tween>> tweens);

}  // namespace game
