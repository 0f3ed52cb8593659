#include "ui/widgets/effects/ScreenClickEffect.h"

#include "engine/input/Keys.h"
#include "engine/platform/Application.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/Particles.h"
#include "engine/scene/Duplicate.h"

namespace game {

COMPONENT_FIELDS(ScreenClickEffect, _particle)

// The pressed place, from the middle of the screen, in units of the canvas.
static std::optional<Vector3> PrimaryPointer() {
    auto touch = std::ranges::find_if(Touches(), [](const Touch& touch) { return touch.Number >= Touch::kLeftButton; });
    if (touch == Touches().end()) return {};
    const Vector2 place = (touch->Position - Screen::Size() * 0.5f) * (kCanvasHeight / Screen::Size().Y);
    return Vector3(place.X, place.Y, 0);
}

void ScreenClickEffect::OnCreated() {
    Application::Paused.Add({this, [this] {
        _resuming.Stop();
        _isPaused = true;
        EndSparks();
    }});
    Application::Resumed.Add({this, [this] {
        _resuming.Stop();
        _resuming = Start(Resume());
    }});
}

// The press that brought the player back was not meant for the game.
Routine ScreenClickEffect::Resume() {
    co_await Seconds {2};
    _isPaused = false;
}

void ScreenClickEffect::OnFrame() {
    const std::optional<Vector3> pointer = PrimaryPointer();
    const bool wasDown = std::exchange(_isDown, pointer.has_value());
    if (_isPaused || !pointer) return EndSparks();
    if (!wasDown) {
        _nowParticle = Duplicate(_particle, Object(), *pointer);
        _nowParticle->Show();
    } else if (_nowParticle) {
        _nowParticle->Object().SetPosition(*pointer);
    }
}

void ScreenClickEffect::EndSparks() {
    const Handle<Particles> sparks = std::exchange(_nowParticle, {});
    if (!sparks) return;
    sparks->StopEmitting();
    sparks->Object().Destroy(1);
}

}  // namespace game
