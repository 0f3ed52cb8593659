#include "engine/render/Stage.h"
#include "engine/render/Surface.h"
#include "tests/client/SampleClient.h"
#include "ui/residents/ResidentWnd.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

/// A frame of the whole map, played and drawn, with every room full and everybody on their feet. Limit: 8 ms, a quarter of a frame.
void Residents_Frame(benchmark::State& state) {
    SampleClient client({.Player = "late", .HasMainBar = true});
    ResidentWnd::Create();
    client.Press("_mapBtn");
    client.Pass(2);
    Drawing drawing;
    Surface surface;
    for (auto _ : state) {
        client.Engine.Step(1, 1.0 / 30);
        DrawAll(drawing);
        surface.Show(drawing);
    }
}
BENCHMARK(Residents_Frame)->Unit(benchmark::kMillisecond)->Iterations(600);

}  // namespace
