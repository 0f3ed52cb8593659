#include "engine/ui/PressPause.h"

#include "engine/scene/World.h"
#include "engine/time/Clock.h"

namespace engine {

COMPONENT_FIELDS(PressPause, seconds)

void PressPause::LayOver(SceneObject& object) {
    if (!object.IsVisible()) return;
    Handle<SceneObject> pause = World::Make("PressPause", object);
    pause->SetAnchors({0, 0}, {1, 1});
    pause->SetCorners({}, {});
    pause->Add<PressPause>()->_isForOnce = true;
}

void PressPause::OnShown() {
    hit = true;
    _passed = 0;
    _last = Clock::RealNow();
}

void PressPause::OnFrame() {
    // What is pressed while the picture stands still comes after that, one press a frame. So a long frame counts as a short one.
    constexpr double kLongFrame = 0.1;
    const double now = Clock::RealNow();
    _passed += std::min(now - std::exchange(_last, now), kLongFrame);
    if (!Clock::HasPassed(seconds, _passed)) return;
    hit = false;
    if (_isForOnce) Object().Destroy();
}

}  // namespace engine
