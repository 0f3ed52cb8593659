#pragma once

#include "core/Prelude.h"
#include "engine/render/Drawable.h"

namespace game {

/// The drawing order of a figure. What was never set follows the canvas and the tree around it.
struct Sorting {
    std::optional<int32_t> Order;
    std::optional<SortLayer> Layer;

    /// Sorts the drawable's `SortGroup`, or without one the drawable itself.
    void ApplyTo(Drawable& drawable) const {
        if (Handle<SortGroup> group = drawable.Object().Get<SortGroup>()) {
            group->sortOrder = Order.value_or(group->sortOrder);
            group->sortLayer = Layer.value_or(group->sortLayer);
            return;
        }
        if (Order) drawable.SetSortOrder(*Order);
        if (Layer) drawable.SetSortLayer(*Layer);
    }
};

}  // namespace game
