#pragma once

#include "engine/scene/OptionalHandle.h"
#include "engine/ui/Image.h"

namespace engine {

/// The base of what the player presses: buttons, switches and so on. It brings an `Image`, whose look follows its state.
class Control : public Component {
    COMPONENT(Control)

public:
    /// When off, it takes presses but does nothing.
    bool interactable = true;
    /// Shown while it is not interactable, over its caption too.
    OptionalHandle<SceneObject> veil;

protected:
    void OnAdded() override;
    void OnCreated() override;
    Routine OnStart() override;
    void OnLateFrame() override;
    void OnHidden() override;

    // These two run only while it is interactable.
    virtual void OnClick() {}
    virtual void OnPress(const PointerEvent& event) {}

    enum class State : uint8_t { Normal, Highlighted, Pressed, Selected, Disabled };
    State GetState() const;
    /// The sprite to show in this state; none: the usual one.
    virtual Asset<Sprite> SpriteFor(State state) const { return {}; }

private:
    bool _isInside = false, _isDown = false;

    void OnPointer(const PointerEvent& event);
    static Color TintOf(State state);
};

}  // namespace engine
