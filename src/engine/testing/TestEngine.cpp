#include "engine/testing/TestEngine.h"

#include "engine/input/InputQueue.h"
#include "engine/platform/Screen.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/testing/FrameWatch.h"
#include "engine/text/Font.h"

namespace engine {

TestEngine::TestEngine(DateTime utc) {
    Clock::DriveByHand(utc);
    Screen::Set({1280, 720});
    Font::SetDefault(Font::Test());
    ResetInput();
}

TestEngine::~TestEngine() {
    World::Clear();
    World::SetNetworkStep({});
    Clock::Restart();
    Font::SetDefault({});
    ResetInput();
}

void TestEngine::Step(int frames, double seconds) {
    for (int i = 0; i < frames; ++i) Advance(seconds * Clock::Scale(), seconds);
}

void TestEngine::Advance(double scaled, double real) {
    Clock::BeginFrame(scaled, real);
    const auto begin = std::chrono::steady_clock::now();
    RunFrame();
    FrameWatch::Longest = std::max(FrameWatch::Longest, std::chrono::steady_clock::now() - begin);
}

void TestEngine::SetUtc(DateTime utc) {
    Clock::SetUtc(utc);
}

void TestEngine::Screenshot(const Text& file) {
    if (!Capture().Save(file)) throw IoError("The picture cannot be written: " + file);
}

Vector2 TestEngine::PlaceOf(const Handle<SceneObject>& object) {
    std::optional<Vector2> place = FindOnScreen(*object);
    if (!place) throw InvalidOperation(object->Name() + " is not to be seen.");
    return *place;
}

void TestEngine::Click(const Handle<SceneObject>& object) {
    Press(object);
    Release();
}

void TestEngine::Press(Vector2 pixel) {
    _finger = pixel;
    PostInput({.Is = InputEvent::TouchDown, .Position = pixel});
    Step();
}

void TestEngine::DragTo(Vector2 pixel) {
    constexpr int kSteps = 4;
    Vector2 from = _finger;
    for (int i = 1; i <= kSteps; ++i) {
        _finger = from + (pixel - from) * (float(i) / kSteps);
        PostInput({.Is = InputEvent::TouchMove, .Position = _finger});
        Step();
    }
}

void TestEngine::Release() {
    PostInput({.Is = InputEvent::TouchUp, .Position = _finger});
    Step();
}

void TestEngine::TurnWheel(const Handle<SceneObject>& object, float steps) {
    PostInput({.Is = InputEvent::Hover, .Touch = Touch::kLeftButton, .Position = PlaceOf(object)});
    PostInput({.Is = InputEvent::Wheel, .Position = {0, steps}});
    Step();
}

void TestEngine::PressKey(Key key) {
    PostInput({.Is = InputEvent::KeyDown, .Key = key});
    PostInput({.Is = InputEvent::KeyUp, .Key = key});
    Step();
}

void TestEngine::Type(const Text& text) {
    PostInput({.Is = InputEvent::Typed, .Text = text});
    Step();
}

}  // namespace engine
