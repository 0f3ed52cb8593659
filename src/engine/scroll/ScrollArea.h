#pragma once

#include "engine/scene/OptionalHandle.h"
#include "engine/scroll/Scroller.h"

namespace engine {

/// Shows a part of a larger object, which the player moves. For long lists take `ScrollList`.
class ScrollArea final : public Scroller {
    COMPONENT(ScrollArea)

public:
    /// `content` is what moves. It is a child of `viewport`, or of this object if that is empty.
    OptionalHandle<SceneObject> content, viewport;
    bool horizontal = false, vertical = true;
    /// Once in a frame in which the content moved, whoever moved it.
    Event<ScrollArea&> Scrolled;

    /// 0 at the start, 1 at the end; up and down when the content moves both ways.
    float Progress() const;
    void SetProgress(float progress);
    /// Scrolls just far enough to bring the object into view.
    void ShowChild(const Handle<SceneObject>& object);
    /// Where the content stands when this child of it lies at the origin of the view.
    Vector2 GetSnapToPosition(const SceneObject& child) const;
    /// Goes to `GetSnapToPosition`, as far as the ends allow.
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
