/*
 * Drives the tabs, amount, filter, page dot, countdown, running line and sound widgets the way a
 * player does. Most tests put a layout on the screen, press, hold or type, let time pass, and
 * compare what is shown with what the callbacks wrote into locals of the test. Those callbacks are
 * tied to Caller. The rules for flags and for wrapping need no screen and are checked on plain
 * numbers.
 */
#include "engine/ui/TextInput.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "state/managers/CoinManager.h"
#include "tests/ui/widgets/Questions.h"
#include "tests/ui/widgets/WidgetClient.h"
#include "ui/widgets/effects/PlaySound.h"
#include "ui/widgets/tabs/PageGrid.h"
#include "ui/widgets/tabs/TabSet.h"
#include "ui/widgets/tabs/WrapStep.h"
#include "ui/widgets/time/Countdown.h"
#include "ui/widgets/time/RunningLine.h"

using namespace game;

// Counts the calls a TabSet makes to its page, which tells the single Init from the repeated
// updates. Tip is set by the test and drives the badge on the page's button.
class CountingPage final : public TabPage {
    COMPONENT(CountingPage)

public:
    int Inits = 0, Updates = 0;
    bool Tip = false;

    void UpdatePage() override { ++Updates; }
    bool HaveTip() const override { return Tip; }

protected:
    void Init() override { ++Inits; }
};
COMPONENT_FIELDS(CountingPage)

using Selectors = WidgetClient;

TEST_F(Selectors, TabsShowOnePageAndKeepTheBadges) {
    // Put returns the first page, so the parent is taken to reach the buttons and both pages.
    Handle<SceneObject> root =
        Put<CountingPage>(
            R"(<Object stretch="all"><Tabs><Tab name="A"/><Tab name="B"/><Tab name="Spare"/></Tabs><CountingPage/><CountingPage/></Object>)")
            ->Object()
            .Parent();
    Array<Handle<TabButtonObj>> buttons = root->AllBelow<TabButtonObj>();
    Array<Handle<CountingPage>> pages = root->AllBelow<CountingPage>();
    TabSet<int> tabs;
    // Keys are not positions: 5 is the first button and 2 the second. The third button gets no
    // page and is expected to be hidden.
    tabs.Bind(buttons, {{5, pages[0]}, {2, pages[1]}});
    pages[1]->Tip = true;
    tabs.Select(5);
    EXPECT_TRUE(IsOn(buttons[1], "tip"));
    EXPECT_FALSE(IsOn(buttons[0], "_btn") || pages[1]->IsShown() || buttons[2]->IsShown());
    // A page is not initialised before its tab is first selected, though its badge already shows.
    EXPECT_EQ(pages[1]->Inits, 0);

    Click(buttons[1], "_btn");
    EXPECT_EQ(tabs.Selected(), 2);
    EXPECT_FALSE(pages[0]->IsShown());
    // Taking away the selected tab falls back to the one still available.
    tabs.SetAvailable(2, false);
    EXPECT_EQ(tabs.Selected(), 5);
    // Page 5 was selected twice, so it has two updates but still one Init.
    EXPECT_EQ(std::pair(pages[0]->Inits, pages[0]->Updates), std::pair(1, 2));

    int asked = 0;
    tabs.SetAvailable(2, true);
    // With OnAsk set, a press only reports the key; the selection stays at 5.
    tabs.OnAsk = {&Caller, [&](int key) { asked = key; }};
    Click(buttons[1], "_btn");
    EXPECT_EQ(std::pair(asked, tabs.Selected()), std::pair(2, 5));
}

TEST_F(Selectors, AmountIsSteppedHeldAndTyped) {
    Handle<SelectAmountObj> selector = Put<SelectAmountObj>("<SelectAmountObj/>");
    int amount = 4;
    // Returning false refuses a value and leaves the amount as it was.
    const auto takeAllBut50 = [&](int value) {
        if (value == 50) return false;
        amount = value;
        return true;
    };
    selector->InitObj(99, {&Caller, [&] { return amount; }}, {&Caller, takeAllBut50});
    EXPECT_EQ(amount, 4);
    Click(selector, "_subBtn");
    EXPECT_EQ(amount, 3);
    Hold(Widget(selector, "_addBtn"), 0.65);
    EXPECT_EQ(amount, 6);  // two repeats and the click
    Hold(Widget(selector, "_addBtn"), 4);
    EXPECT_EQ(amount, 49);  // a refusal ends it

    Handle<TextInput> input = Widget(selector, "_inputAmount")->Get<TextInput>();
    // Each entry starts from the amount the one before it left. 250 is cut to the maximum, abc
    // changes nothing, 0 is raised to 1, and 50 is refused by the callback, so 1 stays. 4000000000
    // does not fit an int yet still ends at 99, and full-width digits count as digits.
    for (auto [typed, shown] : {std::pair {"250", 99}, {"abc", 99}, {"0", 1}, {"50", 1}, {"", 1}, {"4000000000", 99}, {"１２", 12}}) {
        input->SetText(typed);
        EXPECT_EQ(amount, shown) << typed;
        // The field is rewritten with the amount in force, even after a refused entry.
        EXPECT_EQ(input->Text(), Format("{0}", shown));
    }
    Engine.Click(Widget(selector, "_inputAmount"));
    Engine.PressKey(Key::Backspace);
    Engine.Type("25");  // takes the place of the number that is filled in
    EXPECT_EQ(amount, 25);
    // The new maximum of 7 pulls 25 down at once; a maximum of 0 forces 0, whatever is typed.
    selector->ReSetObj(7);
    EXPECT_EQ(amount, 7);
    selector->ReSetObj(0);
    input->SetText("5");
    EXPECT_EQ(amount, 0);
}

TEST_F(Selectors, AmountQuestionOffersWhatThePlayerCanPay) {
    Handle<SweepWnd> pattern = Put<SweepWnd>(SweepWnd::kLayout);
    const uint32_t money = Service<CoinManager>().Money();
    int answer = 0;
    // A third of the money, rounded down, pays for three, and the two free ones make five.
    SweepWnd::Create(pattern, {.ItemId = 101, .Each = money / 3, .Free = 2}, {&Caller, [&](int32_t times) { answer = times; }});
    Press("Max");
    Press("OK");
    EXPECT_EQ(answer, 5);

    // The price is one more than the player has, so the line shows -1 left and the button is
    // blocked.
    SweepWnd::Create(pattern, {.ItemId = 101, .Each = money + 1}, {});
    EXPECT_FALSE(CanPress(Widget<SweepWnd>("_sureBtn")));
    EXPECT_TRUE(Sees("-1 ("));
    // One more coin covers the price exactly, and the open window must follow without being
    // created again.
    Server.Change([](server::Player& player) { player.GrantMoney(1); });
    Pass(0.5);
    EXPECT_TRUE(CanPress(Widget<SweepWnd>("_sureBtn")));
    EXPECT_TRUE(Sees("0 ("));
}

// From 7, pressing 2 selects 2 alone instead of removing it. After that flags toggle: 2 and 4 give
// 6, and pressing 2 again leaves 4. Only clearing the last flag depends on the rule, giving 7, 2
// or 0.
TEST(ChoiceRule, TogglesFlags) {
    using enum Emptied;
    struct Case {
        Emptied Rule;
        int Value, Pressed, After;
    };
    for (Case each : {Case {BackToAll, 7, 2, 2},
                      {BackToAll, 2, 4, 6},
                      {BackToAll, 6, 2, 4},
                      {BackToAll, 2, 7, 7},
                      {BackToAll, 2, 2, 7},
                      {KeepsLast, 2, 2, 2},
                      {StaysEmpty, 2, 2, 0}}) {
        EXPECT_EQ(AnyOf(7, each.Rule).AfterPress(each.Value, each.Pressed), each.After) << each.Value << " " << each.Pressed;
    }
    EXPECT_FALSE(AnyOf(7).IsMarked(7, 2, true));
    EXPECT_TRUE(AnyOf(7).IsMarked(7, 2, false));
}

TEST_F(Selectors, FilterEditsACopy) {
    RankFilter filter {.Ranks = 4};
    FilterWnd::Create(Put<FilterWnd>(FilterWnd::kLayout), filter, {&Caller, [&](RankFilter edited) { filter = edited; }});
    // Ranks goes from 4 to 7 by the reset, to 1 by R and to 3 by SR. The first Water press turns
    // fire off, and the second changes nothing because water is the last one on.
    for (const char* aim : {"_resetBtn", "R/_btn", "SR/_btn", "Water/_btn", "Water/_btn", "Falling/_btn"}) Press(aim);
    // The caller's filter is untouched until OK runs the answer.
    EXPECT_EQ(filter.Ranks, 4);
    Press("OK");
    EXPECT_EQ(std::pair(filter.Ranks, filter.IsPositive), std::pair(3, false));
    EXPECT_TRUE(filter.IsWater && !filter.IsFire);
}

TEST_F(Selectors, DotsFollowThePage) {
    Handle<PageGrid> pattern = Put<PageGrid>(R"(<Object stretch="all"><PageGrid/><Row name="Dots"><Object/></Row></Object>)");
    Handle<SceneObject> row = pattern->Object().Parent()->Find("Dots");
    // Five dots are made in the row, and the callback refuses page 2, so pressing that dot leaves
    // page 0 marked.
    Handle<PageGrid> dots = PageGrid::InitDuplicate(pattern, row, 5, [](int32_t page) { return page != 2; });
    auto marks = [&] {
        Text shown = "";
        // The second child of a dot is the mark of the current page.
        for (const Handle<SceneObject>& dot : row->Children()) shown = shown + (dot->Child(1)->IsShown() ? "x" : ".");
        return shown;
    };
    Press(row->Child(2));
    EXPECT_EQ(marks(), "x....");
    Press(row->Child(1));
    EXPECT_EQ(marks(), ".x...");
    // Two steps back from page 1 go to 0 and then wrap to 4, where a step forward fails once
    // IsSycle is off.
    EXPECT_TRUE(dots->SetLast() && dots->SetLast());
    dots->IsSycle = false;
    EXPECT_FALSE(dots->SetNext());
    EXPECT_EQ(marks(), "....x");
    // A new count leaves three dots and none of them marked.
    dots->ResetCount(3);
    EXPECT_EQ(marks(), "...");
}

// From -1, a step forward lands on the first index and a step back on the last.
static_assert(WrapStep(2, 3, 1) == 0 && WrapStep(0, 3, -1) == 2 && WrapStep(-1, 3, -1) == 2 && WrapStep(-1, 3, 1) == 0);

TEST_F(Selectors, CountdownEndsOnce) {
    // 3183 minutes are 2 days (2880) and 303 minutes, which is 5 hours and 3 minutes.
    EXPECT_EQ(TimeLeftText(TimeSpan::Minutes(3183), {.Form = TimeText::DaysAndClock}), "2d 05:03:00");
    EXPECT_EQ(TimeLeftText(TimeSpan::Minutes(-1)), "0s");

    Handle<Label> label = Put<Label>("<Label/>");
    int ends = 0;
    // 62 seconds start just above a minute, so the 3 seconds that pass move the text to the next
    // form.
    Countdown::Start(label, GData::ServerTime() + TimeSpan::Seconds(62), {.Seconds = 1014, .Over = "--"}, {&Caller, [&] { ++ends; }});
    EXPECT_EQ(label->text, "1 min");
    Pass(3);
    EXPECT_EQ(label->text, "under 1 min");
    Engine.Advance(60, 60);
    Pass(2);
    EXPECT_EQ(label->text, "--");
    EXPECT_EQ(ends, 1);
}

TEST_F(Selectors, TextsOfARunningLineTakeTurns) {
    Handle<RunningLine> line = Put<RunningLine>("<PeriodActivityShow/>");
    line->SetData({});
    EXPECT_FALSE(line->IsShown());
    line->SetData({"one", "two", "three"});
    Pass(1);
    for (const char* text : {"one", "two", "three", "one"}) {
        // The text whose turn it is sits at X 0 and the others do not; the fourth round is back at
        // the first text.
        for (const Handle<Label>& label : line->Object().AllBelow<Label>())
            EXPECT_EQ(label->Object().Position().X == 0, label->text == text);
        Pass(4.1);
    }
}

TEST_F(Selectors, SoundPlaysOnceUnlessItsDelayIsCutShort) {
    // The widget is shown by Put and again by Show. Without _canReplay the second showing is
    // silent. With the delay, Hide comes before 0.8 seconds are over, and the second showing does
    // not start the wait again, though a full second passes.
    for (auto [fields, sounds] : {std::pair {"", 1u}, {R"(_canReplay="true")", 2u}, {R"(_delayTime="0.8")", 0u}}) {
        Handle<PlaySound> sound = Put<PlaySound>(Format(R"(<PlaySound _audioClip="$click" {0}/>)", fields));
        sound->Hide();
        sound->Show();
        Pass(1);
        EXPECT_EQ(Engine.TakeSounds().Count(), sounds) << fields;
    }
}
