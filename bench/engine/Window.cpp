#include "engine/input/InputQueue.h"
#include "engine/scroll/ScrollList.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

class BenchCell final : public ListCell {
    COMPONENT(BenchCell)

public:
    Handle<Label> _name;
};
COMPONENT_FIELDS(BenchCell, _name)

class RowSource final : public Component, public ListSource {
    COMPONENT(RowSource)

public:
    Handle<BenchCell> _row;

    int CellCount(ScrollList&) override { return 1000; }
    float CellSize(ScrollList&, int) override { return 60; }
    Handle<ListCell> CellAt(ScrollList& list, int index) override {
        auto row = list.Take(_row);
        row->_name->text = std::to_string(index);
        return row;
    }
};
COMPONENT_FIELDS(RowSource, _row)

std::string MakeWindow() {
    std::string text =
        "<Canvas><RowSource _row='BenchCell'/><ScrollList name='List' anchor='right' size='500 700'/>"
        "<BenchCell name='BenchCell' size='500 60' hidden='true' _name='Name'><Image/><Button><Label name='Name'/></Button></BenchCell>"
        "<Grid stretch='all' cell='60 60'>";
    for (int i = 0; i < 50; ++i) text += "<Button><Image/><Column><Label text='Level'/><Label text='99'/></Column></Button>";
    return text + "</Grid></Canvas>";
}

/// All that a frame does before it draws: 200 widgets at rest, a list in motion, and a mouse that may be over any of them.
void Frame_WithoutDrawing(benchmark::State& state) {
    TestEngine engine;
    auto window = Duplicate<Canvas>(TestEngine::LoadTemplate(MakeWindow()));
    auto list = window->Object().Below<ScrollList>();
    list->SetSource(window->Object().Below<RowSource>());
    engine.Step(2);
    PostInput({.Is = InputEvent::Hover, .Touch = Touch::kLeftButton, .Position = {1000, 300}});
    float way = 25;
    for (auto _ : state) {
        if (list->IsAtEnd() || list->Position() == 0) way = list->IsAtEnd() ? -25 : 25;
        list->SetPosition(list->Position() + way);
        engine.Step();
    }
}
BENCHMARK(Frame_WithoutDrawing)->Unit(benchmark::kMicrosecond);

void Window_Open(benchmark::State& state) {
    TestEngine engine;
    auto file = TestEngine::LoadTemplate(MakeWindow());
    for (auto _ : state) {
        Duplicate<Canvas>(file)->Object().Destroy();
        engine.Step();
    }
}
BENCHMARK(Window_Open)->Unit(benchmark::kMicrosecond);

void Template_Load(benchmark::State& state) {
    TestEngine engine;
    std::string text = MakeWindow();
    for (auto _ : state) TestEngine::LoadTemplate(text);
}
BENCHMARK(Template_Load)->Unit(benchmark::kMicrosecond);

}  // namespace
