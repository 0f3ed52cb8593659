#pragma once

#include "engine/render/Drawable.h"
#include "engine/time/Clock.h"
#include "engine/ui/PressStop.h"

namespace engine {

/// Swallows the presses on its rectangle for a moment each time it is shown: the second press of a double click would else count for what
/// the first one has brought there. Drags still reach a list.
class PressPause final : public Drawable {
    COMPONENT(PressPause)

public:
    float seconds = 0.3f;  // real ones

    void Draw(Pen&) override {}

protected:
    void OnAdded() override { Object().GetOrAdd<PressStop>(); }
    void OnShown() override {
        hit = true;
        _since = Clock::RealNow();
    }
    void OnFrame() override {
        if (hit && Clock::HasPassed(_since + seconds, Clock::RealNow())) hit = false;
    }

private:
    double _since = 0;
};

}  // namespace engine
