#include "core/screen/ScreenExtension.h"

#include "core/screen/ScreenSets.h"
#include "engine/platform/Screen.h"
#include "engine/scene/World.h"

namespace game {

COMPONENT_FIELDS(ScreenUpdateCall)

void ScreenExtension::Start() {
    if (World::FindFirst<ScreenUpdateCall>()) return;
    Handle<SceneObject> object = World::Make("ScreenUpdateCall");
    object->KeepAcrossScenes();
    object->Add<ScreenUpdateCall>();
    SetScreenCal();
}

const ScreenExtension::Screen& ScreenExtension::Values() {
    if (_now.Size.X == 0) SetScreenCal();
    return _now;
}

void ScreenExtension::SetScreenCal() {
    const Vector2 size = engine::Screen::Size();
    if (size.X <= 0 || size.Y <= 0) return;  // a minimised window
    constexpr float kWide = 16.0f / 9, kHigh = 9.0f / 16;
    const auto [width, height] = DefaultDisplayScreen;
    _now.Size = size;
    if (size.X / size.Y < kWide) {
        _now.Design = {width, size.Y / size.X / kHigh * height};
    } else {
        _now.Design = {size.X / size.Y / kWide * width, height};
    }
    _now.Scale = height / _now.Design.Y;
}

bool ScreenExtension::CheckHaveScreenBorderSet(const SceneObject& object) {
    return static_cast<bool>(object.Above<ScreenBorderSet>());
}

int ScreenExtension::NowScreenWDiffWithScreenBorderSet(bool have) {
    return have ? ScreenBorderSet::DisplayScreenWDiff() : NowScreenWDiff();
}

void ScreenUpdateCall::OnFrame() {
    if (Clock::RealNow() < _nextCheck) return;
    _nextCheck = Clock::RealNow() + 1;
    const Vector2 size = Screen::Size();
    if (size == ScreenExtension::ScreenSize() || size.X <= 0 || size.Y <= 0) return;
    ScreenExtension::SetScreenCal();
    _firstCalls.Raise();
    _canCallOut = true;
}

void ScreenUpdateCall::OnLateFrame() {
    if (std::exchange(_canCallOut, false)) _calls.Raise();
}

}  // namespace game
