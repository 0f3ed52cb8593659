#include "core/PermanentControl.h"
#include "engine/render/Stage.h"
#include "engine/render/Surface.h"
#include "tests/client/SampleClient.h"
#include "ui/home/MainWnd.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

struct AtHome : SampleClient {
    AtHome() : SampleClient({.Player = "large", .HasMainBar = true}) {
        MainWnd::Create();
        Pass(15);  // until the hero has spoken
    }
};

/// From the call until the window has started, with its badges and those of the bar, for 500 heroes. Limit: 16 ms.
void Home_Open(benchmark::State& state) {
    AtHome client;
    for (auto _ : state) {
        const Handle<ScreenWindow> before = ScreenWindow::NowOpenWnd();
        MainWnd::Create();
        while (before || !ScreenWindow::NowOpenWnd()->HasStarted()) client.Engine.Step(1, 0);
    }
}
BENCHMARK(Home_Open)->Unit(benchmark::kMillisecond);

/// A frame in which nobody does anything, with its drawing; the marquee and the banners move. Limit: 0.8 ms, 5% of a core at 60 a second.
void Home_FrameAtRest(benchmark::State& state) {
    AtHome client;
    Drawing drawing;
    Surface surface;
    for (auto _ : state) {
        client.Engine.Step(1, 1.0 / 60);
        DrawAll(drawing);
        surface.Show(drawing);
    }
}
BENCHMARK(Home_FrameAtRest)->Unit(benchmark::kMicrosecond)->MeasureProcessCPUTime()->Iterations(1200);

}  // namespace
