#pragma once

#include "core/Prelude.h"
#include "engine/ui/Layout.h"

namespace game {

/// Sizes a panel to its content, with minimums, and passes that size on, so that a frame grows with its text. To size only the panel, take
/// the engine's `FitContent`.
class LayoutFit final : public Component {
    COMPONENT(LayoutFit)

public:
    /// How a size is passed on: times `scale`, plus `padding`.
    struct Passing {
        bool fitWidth = false, fitHeight = false;
        Vector2 padding, scale {1, 1};

        /// A side that does not follow stays as in `now`.
        Vector2 Of(Vector2 size, Vector2 now) const;
        RECORD(Passing)
    };
    struct PreferredRect : Passing {
        Handle<SceneObject> rect;
        RECORD(PreferredRect, Passing)
    };
    struct PreferredElement : Passing {
        Handle<LayoutSize> element;
        RECORD(PreferredElement, Passing)
    };

    /// Fits this panel and every one below it, at once.
    void CheckLayout();
    void CheckSelf();

protected:
    /// The layout step has fitted those below already.
    void OnLayout(Axis) override { CheckSelf(); }

private:
    OptionalHandle<LayoutGroup> _group;  // without one: the first component of the object that prefers a size
    bool _fitWidth = false, _fitHeight = false, _setMinWidth = false, _setMinHeight = false;
    float _minWidth = 0, _minHeight = 0;
    Array<PreferredRect> _setToRects;
    Array<PreferredElement> _setToElements;

    /// Below 0 if nothing prefers a size.
    float Preferred(Axis axis) const;
};

/// Tells layouts and code when the size of its object has changed.
class ListenRectTransformDimensionsChange final : public Component {
    COMPONENT(ListenRectTransformDimensionsChange)

public:
    Event<> onEvent;

protected:
    void OnCreated() override;
};

}  // namespace game
