#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Of things that stand for the values of a number or an enumeration, shows the one at this place; none for a place beyond them.
template <class Handles>
void ShowOnly(const Array<Handles>& choices, auto place) {
    for (int64_t i = 0; const Handles& choice : choices) choice->Show(i++ == static_cast<int64_t>(place));
}

}  // namespace game
