#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

// The two waits that the shows of a battle are made of.

namespace game {

/// Calls `step` once a frame with the share of the scaled seconds that has passed: first with 0, last with 1.
Routine OverTime(float seconds, std::function<void(float share)> step);

/// Those below the object, hidden ones too, that end by themselves.
Array<Handle<Tween>> FiniteTweens(const SceneObject& object);
/// A tween that is hidden stands still, so it is not waited for.
Routine WhileTweensRun(Array<Handle<Tween>> tweens);

}  // namespace game
