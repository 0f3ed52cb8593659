#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {

/// Lies in a `ScrollList` or `ScrollArea` and shows where there is more: a mark at each such end, and a thumb for the part that is seen.
class ScrollHints final : public Component {
    COMPONENT(ScrollHints)

protected:
    void OnLateFrame() override;

private:
    Handle<SceneObject> _before, _after, _thumb;
    bool _horizontal = false;
};

}  // namespace engine
