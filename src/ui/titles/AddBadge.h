#pragma once

#include "engine/scene/Duplicate.h"

namespace game {

/// Shows a title in a copy of the hidden `cellTemplate`, after those already shown.
void AddBadge(const auto& cellTemplate, auto title) {
    const auto badge = Duplicate(cellTemplate, cellTemplate->Object().Parent());
    badge->SetData(title);
    badge->Show();
}

}  // namespace game
