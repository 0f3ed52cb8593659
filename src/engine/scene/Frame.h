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

/// One frame of everything: input, network, starts, frames, routines, motion, late frames, layout, end of frame, destruction, drawing.
/// `Clock::BeginFrame` goes first.
void RunFrame();

/// Starts what is shown in this tree now. An object is not drawn before its start, so what is made in the midst of a frame, and must be
/// seen in that frame, needs this.
void StartNow(SceneObject& tree);

/// Adds what a folder does in a step; once, as a static object in its source file. Those of one step run by `order`.
struct StepRegistrar {
    StepRegistrar(Step step, void (*run)(), int order = 0);
};

}  // namespace engine
