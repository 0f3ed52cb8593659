#pragma once

#include "engine/Prelude.h"

namespace engine {

class SceneObject;

/// The steps of a frame that other folders fill.
enum class Step : uint8_t {
    Input,    // keys and touches, aimed at what the last frame showed
    Network,  // finished loads and requests
    Layout,   // groups, sizes, lists
    Drawing,
};

/// One frame of everything: input, network, starts, frames, routines, starts of what these have made, motion, late frames, layout, end of
/// frame, destruction, drawing. Call `Clock::BeginFrame` before it.
void RunFrame();

/// Runs `OnStart` now of all that is visible in this tree. A new object is not drawn before its start, so one that is made after the
/// routines of a frame, but must be seen in it, needs this.
void StartNow(SceneObject& tree);

/// Adds what a folder does in a step; once, as a static object in its source file. Within a step, the lowest `order` runs first.
struct StepRegistrar {
    StepRegistrar(Step step, void (*run)(), int order = 0);
};

}  // namespace engine
