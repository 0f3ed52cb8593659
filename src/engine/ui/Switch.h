#pragma once

#include "engine/ui/Control.h"

namespace engine {

/// Something that is on or off; a click changes it.
class Switch final : public Control {
    COMPONENT(Switch)

public:
    /// Shown while it is on.
    OptionalHandle<SceneObject> mark;
    Event<bool> Changed;

    bool IsOn() const { return _on; }
    void SetOn(bool on);
    void SetSilently(bool on);

protected:
    void OnCreated() override;
    void OnClick() override { SetOn(!_on); }

private:
    bool _on = false;
};

}  // namespace engine
