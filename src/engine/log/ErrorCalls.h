#pragma once

#include "engine/Prelude.h"

namespace engine {

/// The calls that led to a null reference or an index out of range that was logged lately, a line for each. Empty for other errors, and in
/// builds without the sanitizers.
Text CallsOf(const Text& message);

}  // namespace engine
