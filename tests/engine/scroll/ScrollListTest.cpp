#include "engine/scroll/ScrollArea.h"
#include "engine/scroll/ScrollList.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class NumberCell final : public ListCell {
    COMPONENT(NumberCell)

public:
    Handle<Label> _label;
    Handle<Button> _button;
    int Refreshed = 0;

    void OnRefresh() override { ++Refreshed; }
};
COMPONENT_FIELDS(NumberCell, _label, _button)

/// A list of numbers, 100 units high, with rows of 20 units and a gap of 5.
class NumberWnd final : public Component, public ListSource {
    COMPONENT(NumberWnd)

public:
    Handle<ScrollList> _list;
    Handle<NumberCell> _cell;
    int Count = 1000;
    std::vector<int> Asked, Pressed;
    std::string Events;

    int CellCount(ScrollList&) override { return Count; }
    float CellSize(ScrollList&, int) override { return 20; }
    Handle<ListCell> CellAt(ScrollList& list, int index) override {
        Asked.push_back(index);
        auto cell = list.Take(_cell);
        cell->_label->text = std::to_string(index);
        if (!std::exchange(cell->Initialised, true)) {
            cell->_button->Click.Add({this, [this, cell] { Pressed.push_back(cell->DataIndex()); }});
        }
        return cell;
    }

protected:
    void OnCreated() override {
        _list->SetSource(this);
        _list->Scrolled.Add({this, [this](ScrollList& list) { Events += "moved "; }});
        _list->CellShown.Add({this, [this](const Handle<ListCell>& cell) { Events += "+" + std::to_string(cell->DataIndex()) + " "; }});
        _list->CellHidden.Add({this, [this](const Handle<ListCell>& cell) { Events += "-" + std::to_string(cell->DataIndex()) + " "; }});
    }
};
COMPONENT_FIELDS(NumberWnd, _list, _cell)

class ScrollListTest : public testing::Test {
protected:
    TestEngine engine;
    Asset<Template> file = TestEngine::LoadTemplate(R"(<Canvas>
        <NumberWnd _list="List" _cell="Cell">
            <ScrollList name="List" size="200 100" spacing="5"/>
            <NumberCell name="Cell" size="200 20" hidden="true" _label="Label" _button="Button">
                <Button name="Button" stretch="all"/><Label name="Label" stretch="all"/>
            </NumberCell>
        </NumberWnd>
    </Canvas>)");
    Handle<NumberWnd> wnd;
    ScrollList* list = nullptr;

    ScrollListTest() {
        Duplicate(file->Root());
        wnd = World::FindFirst<NumberWnd>();
        list = wnd->_list.Get();
    }
    std::vector<int> TakeAsked() { return std::exchange(wnd->Asked, {}); }
    std::string TakeEvents() { return std::exchange(wnd->Events, {}); }
    std::string Shown() {
        std::string shown;
        for (const auto& cell : list->VisibleCells()) shown += std::string(cell.As<NumberCell>()->_label->text) + " ";
        return shown;
    }
};
using Numbers = std::vector<int>;

TEST_F(ScrollListTest, AThousandRowsTakeSixCells) {
    EXPECT_EQ(list->CellCount(), 0);
    engine.Step();
    EXPECT_EQ(Shown(), "0 1 2 3 ");
    EXPECT_EQ(TakeEvents(), "+0 +1 +2 +3 moved ");
    EXPECT_EQ(list->ContentSize(), 1000 * 25 - 5);
    EXPECT_EQ(list->ScrollSize(), 1000 * 25 - 105);

    TakeAsked();
    for (int i = 0; i < 500; ++i) {
        list->SetPosition(list->Position() + 33);
        engine.Step();
    }
    EXPECT_EQ(list->FirstVisible(), 33 * 500 / 25);
    EXPECT_EQ(wnd->Asked.size(), static_cast<size_t>(list->LastVisible()) - 3);
    EXPECT_LE(list->Object().Child("Content")->ChildCount(), 6);
    list->SetPosition(1e9f);
    EXPECT_EQ(Shown(), "996 997 998 999 ");
    EXPECT_TRUE(list->IsAtEnd());
    EXPECT_EQ(list->Progress(), 1);
}

TEST_F(ScrollListTest, RebindKeepsTheCellOfEachEntry) {
    engine.Step();
    list->JumpTo(10);
    auto tenth = list->CellOnScreen(10);
    TakeAsked();
    TakeEvents();
    list->Rebind();
    EXPECT_EQ(list->CellOnScreen(10), tenth);
    EXPECT_EQ(TakeAsked(), (Numbers {10, 11, 12, 13}));
    EXPECT_EQ(TakeEvents(), "");
    engine.Step();
    EXPECT_EQ(TakeEvents(), "moved ");

    list->RefreshCells();
    EXPECT_EQ(tenth.As<NumberCell>()->Refreshed, 1);
    EXPECT_EQ(TakeAsked(), Numbers());

    wnd->Count = 2;
    list->Rebind();
    EXPECT_EQ(Shown(), "0 1 ");
    EXPECT_EQ(list->Position(), 0);
    EXPECT_TRUE(list->IsAtEnd());
    wnd->Count = 0;
    list->Reload();
    EXPECT_EQ(Shown(), "");
    EXPECT_LT(list->LastVisible(), list->FirstVisible());
}

TEST_F(ScrollListTest, JumpToPutsAnEdgeOfTheCellOnAnEdgeOfTheView) {
    engine.Step();
    struct {
        int Index;
        float ViewEdge, CellEdge;
        bool Spacing;
        float Position;
    } cases[] {{10, 0, 0, true, 245}, {10, 0, 0, false, 250}, {10, 1, 1, true, 170}, {10, 0.5f, 0.5f, true, 210},
               {0, 0, 0, true, 0},    {-1, 0, 0, true, 0},    {0, 1, 0, false, 0},   {5000, 0, 0, true, 24895}};
    for (const auto& one : cases) {
        list->JumpTo(one.Index, one.ViewEdge, one.CellEdge, one.Spacing);
        EXPECT_EQ(list->Position(), one.Position) << one.Index;
    }
    list->ReloadAtCell(4);
    EXPECT_EQ(list->Position(), 100);
}

TEST_F(ScrollListTest, GoesOnShowingWhereItHasJumpedWhenTheViewChanges) {
    wnd->Count = 10;
    engine.Step();
    auto shownAt = [&](float height) {
        list->Object().SetHeight(height);
        engine.Step();
        return Shown();
    };
    list->JumpTo(9, 1, 1);
    EXPECT_EQ(shownAt(45), "8 9 ");
    list->JumpTo(4);
    EXPECT_EQ(shownAt(245), "0 1 2 3 4 5 6 7 8 9 ");
    EXPECT_EQ(shownAt(45), "4 5 ");

    list->SetPosition(50);
    engine.Step();
    TakeEvents();
    EXPECT_EQ(shownAt(44), "2 3 ");
    EXPECT_EQ(TakeEvents(), "moved ");  // its progress is another one
}

TEST_F(ScrollListTest, AHiddenListDoesTheLastReloadWhenItIsShown) {
    engine.Step();
    TakeAsked();
    list->Object().Hide();
    list->JumpTo(3);
    list->Reload(1);
    list->Reload(0);
    list->Rebind();
    list->JumpTo(20, 0, 0, false);
    engine.Step();
    EXPECT_EQ(TakeAsked(), Numbers());
    list->Object().Show();
    EXPECT_EQ(Shown(), "20 21 22 23 ");
}

TEST_F(ScrollListTest, ADragMovesTheListAndTakesThePressFromItsButtons) {
    engine.Step(2);
    auto second = list->CellOnScreen(1);
    engine.Click(second);
    EXPECT_EQ(wnd->Pressed, (Numbers {1}));
    engine.Press(second);
    engine.DragTo(engine.PlaceOf(second) + Vector2 {0, 40});
    engine.Release();
    EXPECT_EQ(wnd->Pressed, (Numbers {1}));
    EXPECT_GE(list->Position(), 40);
    engine.Step(100);
    float rest = list->Position();
    engine.Step();
    EXPECT_EQ(list->Position(), rest);
    engine.TurnWheel(list, 1);
    EXPECT_EQ(list->Position(), std::max(rest - 80, 0.0f));
}

TEST_F(ScrollListTest, AListThatLoadsPagesAtItsEndFillsItsView) {
    wnd->Count = 1;
    list->Scrolled.Add({wnd.Get(), [this](ScrollList&) {
        if (!list->IsAtEnd()) return;
        ++wnd->Count;
        list->Rebind();
    }});
    engine.Step(20);
    EXPECT_EQ(wnd->Count, 5);
}

TEST(ScrollAreaTest, MovesItsContentWithinItsEnds) {
    TestEngine engine;
    auto file = TestEngine::LoadTemplate(R"(<Canvas><ScrollArea size="200 100" content="Content">
        <Panel name="Content" anchor="top" pivot="0.5 1" size="200 300"><Image name="Last" anchor="bottom" size="50 20" pos="0 10"/></Panel>
    </ScrollArea></Canvas>)");
    auto area = Duplicate<Canvas>(file)->Object().Below<ScrollArea>();
    int moves = 0;
    area->Scrolled.Add({area.Get(), [&](ScrollArea&) { ++moves; }});
    engine.Step();
    moves = 0;
    area->SetProgress(0.5f);
    area->SetProgress(0.25f);
    engine.Step();
    EXPECT_EQ(moves, 1);
    EXPECT_EQ(area->content->Position().Y, 50 + 50);
    engine.TurnWheel(area, 100);
    EXPECT_EQ(area->Progress(), 0);
    area->ShowChild(area->content->Child("Last"));
    EXPECT_EQ(area->Progress(), 1);
    area->content->Child("Last")->SetPosition({0, -120, 0});
    area->SnapTo(*area->content->Child("Last"));
    engine.Step();
    EXPECT_EQ(area->content->Position().Y, 120);
    area->Enable(false);
    engine.TurnWheel(area, 1);
    EXPECT_EQ(area->content->Position().Y, 120);
    area->Enable();
    area->content->SetHeight(60);
    engine.Step();
    EXPECT_EQ(area->content->Position().Y, 50);
}

}  // namespace
}  // namespace engine
