#pragma once

#include "core/Prelude.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// A heading that shows or hides the part below it. In a column, the others make room.
class FoldGroup final : public Component {
    COMPONENT(FoldGroup)

public:
    /// Raised with the new state. Make or drop the children of `Body` then.
    Event<bool> Changed;

    bool IsOpen() const { return _body->IsShown(); }
    void SetOpen(bool open);
    const Handle<SceneObject>& Body() const { return _body; }

protected:
    void OnCreated() override;

private:
    Handle<Button> _headBtn;
    Handle<SceneObject> _body, _openMark, _closedMark;
};

}  // namespace game
