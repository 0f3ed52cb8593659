#include "tests/ui/widgets/Samples.h"
#include "tests/ui/widgets/WidgetClient.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/info/GetWayObj.h"
#include "ui/widgets/layout/LayoutFit.h"
#include "ui/widgets/lists/GridView.h"
#include "ui/widgets/lists/ListView.h"

#include <numeric>

using namespace game;

namespace {

struct Lists : WidgetClient {
    GridView<int, SuperIcon> Grid;

    static Array<int> UpTo(uint32_t count) {
        Array<int> numbers(count);
        std::iota(numbers.begin(), numbers.end(), 1);
        return numbers;
    }
    /// Room for four in a line and three lines; each shows its number as an amount.
    Handle<ScrollList> PutGrid() {
        auto list = Put<ScrollList>(R"(<Object><SuperIcon hidden="true"/><ScrollList size="440 300"/></Object>)");
        Grid.Init(list, list->Object().Parent()->Below<SuperIcon>(true),
                  [](const int& number, SuperIcon& icon) { icon.SetItem(*Tables().Item.begin(), number); });
        return list;
    }
    Text AmountAt(int index) { return Written(Grid.SlotOf(index)->Object().Below<ItemObj>(), "_amount"); }
};

}  // namespace

TEST_F(Lists, AGridScrollsWithTheSlotsThatItOpenedWith) {
    auto list = PutGrid();
    int prepared = 0, clicked = 0;
    Grid.OnNew = {&Caller, [&](SuperIcon&) { ++prepared; }};
    Grid.OnClick = {&Caller, [&](const int& number, SuperIcon&) { clicked = number; }};
    Grid.Show(UpTo(2001));
    auto objects = [&] { return list->Object().AllBelow<Component>(true).Count(); };
    const uint32_t atFirst = objects();
    EXPECT_EQ(prepared, 16);
    EXPECT_EQ(list->Position(), 0);

    for (float at = 0; at < 3000; at += 7) list->SetPosition(at);
    Grid.JumpTo(2000);
    EXPECT_EQ(objects(), atFirst);
    EXPECT_EQ(AmountAt(2000), "2001");
    EXPECT_EQ(list->CellOnScreen(500)->Object().AllBelow<SuperIcon>().Count(), 1u);
    Press(Grid.SlotOf(1998));
    EXPECT_EQ(clicked, 1999);

    Drag(Grid.SlotOf(1996), {0, -60});
    EXPECT_EQ(clicked, 1999);
}

TEST_F(Lists, AGridKeepsItsPlaceOverUpdatesAndNewWidths) {
    auto list = PutGrid();
    Grid.WhenEmpty = World::Make("Empty");
    Grid.Show(UpTo(200));
    Grid.JumpTo(60);
    Grid.Update(UpTo(190));
    EXPECT_EQ(list->FirstVisible(), 15);
    EXPECT_FALSE(Grid.WhenEmpty->IsShown());

    list->Object().SetWidth(640);
    Engine.Step(2);
    EXPECT_EQ(Grid.PerLine(), 6);
    EXPECT_EQ(list->FirstVisible(), 10);
    EXPECT_EQ(AmountAt(65), "66");

    Grid.Show(UpTo(190));
    EXPECT_EQ(list->FirstVisible(), 0);
    Grid.Update({});
    EXPECT_TRUE(Grid.WhenEmpty->IsShown());
    EXPECT_FALSE(list->Object().Below<SuperIcon>());
}

TEST_F(Lists, AListMeasuresItsCellsAndTellsTheClickedItem) {
    auto list = Put<ScrollList>(R"(<Object><GetWayObj hidden="true"/><ScrollList size="600 300" spacing="0"/></Object>)");
    ListView<int, GetWayObj> view;
    int clicked = 0;
    view.Init(list, list->Object().Parent()->Below<GetWayObj>(true),
              [](const int&, GetWayObj& cell) { cell.SetData(*Tables().ShopTab.begin()); });
    view.SizeOf = [](const int& number) { return number % 2 ? 80.0f : 120.0f; };
    view.OnClick = {&Caller, [&](const int& number, GetWayObj&) {
        view.Show({});
        clicked = number;
    }};
    view.Show(UpTo(100));
    EXPECT_EQ(list->ContentSize(), 10000);
    view.JumpTo(50);
    Click(view.CellOf(51), "_btn");
    EXPECT_EQ(clicked, 52);
}

TEST_F(Lists, ADoubleClickDoesNotPressTheNextItem) {
    PutGrid();
    Array<int> clicked;
    Grid.OnClick = {&Caller, [&](const int& number, SuperIcon&) {
        clicked.Add(number);
        Array<int> others = Grid.Items();
        others.RemoveIf([&](int other) { return other == number; });
        Grid.Update(others);
    }};
    Grid.Show(UpTo(9));
    Settle();
    const Vector2 place = Engine.PlaceOf(Grid.SlotOf(2));
    for (int i = 0; i < 2; ++i) {
        Engine.Press(place);
        Engine.Release();
    }
    EXPECT_EQ(clicked, Array {3});
    Press(Grid.SlotOf(2));  // after a look at what lies there now
    EXPECT_EQ(clicked, (Array {3, 4}));
}

TEST_F(Lists, ARebuildReusesCellsInTheirOrder) {
    auto pattern = Put<Label>(R"(<Row><Label hidden="true"/></Row>)");
    RecycleList<Label> list;
    auto rebuild = [&](uint32_t count) {
        list.Fill(UpTo(count), pattern, pattern->Object().Parent(), [](int, Label&) {});
        return list.Cells();
    };
    const auto five = rebuild(5);
    EXPECT_EQ(rebuild(3), Array<Handle<Label>>(five.begin(), five.begin() + 3));
    EXPECT_FALSE(five[3] || five[4]);

    five[1]->Object().Destroy();
    const auto again = rebuild(4);
    EXPECT_TRUE(again[0] == five[0] && again[1] && again[2] == five[2] && again[3]);
}

TEST_F(Lists, AFittedPanelPassesItsSizeOn) {
    auto fit = Put<LayoutFit>(R"(<Object>
        <Row name="Panel" size="10 40">
          <with><LayoutFit _fitWidth="true" _setMinWidth="true" _minWidth="200">
            <list field="_setToRects"><item rect="Frame" fitWidth="true" padding="20 0"/></list>
            <list field="_setToElements"><item element="Asker" fitWidth="true" scale="2 1"/></list>
          </LayoutFit></with>
          <Object name="Content" size="120 30"/>
        </Row>
        <Object name="Frame" size="10 50"/> <LayoutSize name="Asker"/>
      </Object>)");
    Handle<SceneObject> page = fit->Object().Parent();
    EXPECT_EQ(page->Find("Frame")->Size(), Vector2(220, 50));
    page->Find("Content")->SetWidth(300);
    fit->CheckLayout();
    EXPECT_EQ(fit->Object().Size(), Vector2(300, 40));
    EXPECT_EQ(page->Below<LayoutSize>()->width, 600);
}

TEST_F(Lists, TheLowerMarkerStaysAtTheBottomOfTheView) {
    auto marker = Put<Label>(R"(<Object size="400 500"><Object name="Content" size="400 300">
                                  <ListEndHint anchor="bottom" _autoSet="true" _autoSetType="次要"/></Object></Object>)");
    Handle<SceneObject> hint = marker->Object().Parent()->Parent();
    EXPECT_EQ(marker->text, GetString(1031));
    EXPECT_EQ(hint->AnchorPosition().Y, -200);
    hint->Parent()->SetHeight(600);
    Engine.Step();
    EXPECT_EQ(hint->AnchorPosition().Y, 0);
}
