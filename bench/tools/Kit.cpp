#include "engine/assets/Archive.h"
#include "engine/testing/TestEngine.h"
#include "tests/driver/SampleContent.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

/// What it costs a frame to build a full screen of the kit's pieces.
void Template_LoadKit(benchmark::State& state) {
    TestEngine engine;
    BuiltIn::Use(Archive::Open(game::SampleContent("Assets/Resources/")));
    Bytes layout = ReadFile("tests/ui/kit/Pieces.xml");
    for (auto _ : state) Template::Parse(AsText(layout), "Assets/Pieces.xml");
}
BENCHMARK(Template_LoadKit)->Unit(benchmark::kMicrosecond);

}  // namespace
