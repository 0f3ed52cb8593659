#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Shows the object at the index `place` and hides all others. Without such an index all are hidden.
template <class Handles>
void ShowOnly(const Array<Handles>& choices, auto place) {
    for (uint32_t i = 0; i < choices.Count(); ++i) choices[i]->Show(int64_t {i} == static_cast<int64_t>(place));
}

}  // namespace game
