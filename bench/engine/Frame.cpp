#include "engine/testing/TestEngine.h"
#include "engine/tween/Tween.h"

#include <benchmark/benchmark.h>

namespace {

using namespace engine;

class Mover final : public Component {
    COMPONENT(Mover)
    void OnFrame() override { Object().SetAngles({0, 0, static_cast<float>(Clock::Now() * 90)}); }
    Routine OnStart() override {
        while (true) co_await Seconds {0.1};
    }
};
COMPONENT_FIELDS(Mover)

Handle<SceneObject> MakeMoving(int objects) {
    auto root = World::Make("root");
    for (int i = 0; i < objects; ++i) {
        auto object = World::Make("object", root);
        object->Add<Mover>();
        auto tween = Tween::Begin<PositionTween>(object, 1);
        tween->style = TweenStyle::PingPong;
        tween->to = {100, 0, 0};
    }
    return root;
}

/// Each object is turned, has a tween and a routine.
void FrameInMotion(benchmark::State& state) {
    TestEngine engine;
    MakeMoving(static_cast<int>(state.range(0)));
    for (auto _ : state) engine.Step();
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(FrameInMotion)->Arg(200)->Arg(5000)->Unit(benchmark::kMicrosecond);

/// What it costs to open and close a window: its template is copied, and the copy destroyed.
void CopyAndDestroy(benchmark::State& state) {
    TestEngine engine;
    auto window = MakeMoving(static_cast<int>(state.range(0)));
    window->Hide();
    for (auto _ : state) {
        auto copy = Duplicate(window);
        copy->Show();
        engine.Step();
        copy->Destroy();
        engine.Step();
    }
}
BENCHMARK(CopyAndDestroy)->Arg(200)->Unit(benchmark::kMicrosecond);

}  // namespace
