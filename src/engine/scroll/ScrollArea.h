#pragma once

#include "engine/scene/OptionalHandle.h"
#include "engine/scroll/Scroller.h"

namespace engine {

/// Shows a part of a larger object, which the player moves. For long lists take `ScrollList`.
class ScrollArea final : public Scroller {
    COMPONENT(ScrollArea)

public:
    /// What moves: a child of the viewport, or of this object where there is none.
    OptionalHandle<SceneObject> content, viewport;
    bool horizontal = false, vertical = true;
    /// Once in a frame in which the content moved, whoever moved it.
    Event<ScrollArea&> Scrolled;

    /// From 0 at the start to 1 at the end; up and down where it moves both ways.
    float Progress() const;
    void SetProgress(float progress);
    /// Moves as little as brings the object into view.
    void ShowChild(const Handle<SceneObject>& object);
    /// Where the content stands when this child of it lies at the origin of the view.
    Vector2 GetSnapToPosition(const SceneObject& child) const;
    /// Goes there, as far as its ends allow.
    void SnapTo(const SceneObject& child);

protected:
    SceneObject& View() const override { return viewport ? *viewport : Object(); }
    void MoveBy(Vector2 way) override;
    void Settle() override;

private:
    Vector3 _lastPlace;

    /// How far the content reaches over the view on the left and right, or above and below.
    struct Reach {
        float Before, After;
    };
    Reach Along(Axis axis) const;
};

}  // namespace engine
