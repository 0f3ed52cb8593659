#pragma once

#include "engine/Prelude.h"

namespace engine {

/// The calls that led to an error that was logged lately, a line for each, for whoever prints its message. Empty where the message says
/// enough by itself, and in builds without the sanitizers.
Text CallsOf(const Text& message);

}  // namespace engine
