#pragma once

#include "engine/render/Drawable.h"
#include "engine/ui/PressStop.h"

namespace engine {

/// Swallows the presses on its rectangle for a moment each time it is shown: the second press of a double click would else count for what
/// the first one has brought there. Drags still reach a list around it.
class PressPause final : public Drawable {
    COMPONENT(PressPause)

public:
    float seconds = 0.3f;  // real ones

    /// Lays one over an object for once: what a press there does, or costs, has changed under the finger.
    static void LayOver(SceneObject& object);

    void Draw(Pen&) override {}

protected:
    void OnAdded() override { Object().GetOrAdd<PressStop>(); }
    void OnShown() override;
    void OnFrame() override;

private:
    double _passed = 0, _last = 0;
    bool _isForOnce = false;
};

}  // namespace engine
