#include "engine/input/InputQueue.h"
#include "engine/render/Camera.h"
#include "engine/testing/TestEngine.h"
#include "tests/engine/render/Box.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

class PointerTest : public testing::Test, public Owner {
protected:
    TestEngine engine;
    Handle<SceneObject> canvas = Frame::MakeCanvas();
    std::string log;

    Handle<SceneObject> Make(Text name, Rect place, std::initializer_list<PointerKind> kinds, Handle<SceneObject> parent = {}) {
        Handle<SceneObject> object = Box::Make(name, place, parent ? parent : canvas);
        for (PointerKind kind : kinds) {
            object->Pointer(kind).Add({this, [this, name](const PointerEvent& event) {
                log += std::string(name) + "." + std::string(NameOf(event.Kind)) + (event.Dragging ? "* " : " ");
            }});
        }
        return object;
    }
    std::string TakeLog() { return std::exchange(log, {}); }
};

using enum PointerKind;

TEST_F(PointerTest, APressOnAnIconGoesToTheButtonAroundIt) {
    auto button = Make("Button", {0, 0, 100, 100}, {Down, Up, Click});
    auto icon = Make("Icon", {0, 0, 50, 50}, {Enter, Exit}, button);
    engine.Step();
    engine.Click(icon);
    EXPECT_EQ(TakeLog(), "Icon.Enter Button.Down Button.Up Button.Click Icon.Exit ");

    auto cover = Make("Cover", {0, 0, 400, 400}, {});
    engine.Step();
    engine.Click(icon);
    EXPECT_EQ(TakeLog(), "");
    cover->Get<Box>()->Enable(false);
    engine.Press(icon);
    engine.DragTo(Vector2 {5, 5});
    engine.Release();
    EXPECT_EQ(TakeLog(), "Icon.Enter Button.Down Icon.Exit Button.Up ");
}

TEST_F(PointerTest, ADragTakesThePressFromAButtonInside) {
    auto list = Make("List", {0, 0, 400, 400}, {BeginDrag, Drag, EndDrag});
    auto button = Make("Button", {0, 0, 100, 100}, {Down, Up, Click}, list);
    engine.Step();
    engine.Press(button);
    Vector2 place = engine.PlaceOf(button);
    engine.DragTo(place + Vector2 {5, 0});
    EXPECT_EQ(TakeLog(), "Button.Down ");
    engine.DragTo(place + Vector2 {11, 0});
    engine.Release();
    EXPECT_EQ(TakeLog(), "List.BeginDrag* Button.Up* List.Drag* List.EndDrag* ");
}

TEST_F(PointerTest, AnObjectThatIsDraggedItselfIsStillClicked) {
    auto card = Make("Card", {0, 0, 200, 200}, {Up, Click, Drag, EndDrag});
    engine.Step();
    engine.Press(card);
    engine.DragTo(engine.PlaceOf(card) + Vector2 {40, 0});
    TakeLog();
    engine.Release();
    EXPECT_EQ(TakeLog(), "Card.Up* Card.Click* Card.EndDrag* ");
}

TEST_F(PointerTest, ADropGoesToTheObjectThatWasThereBeforeTheRelease) {
    auto card = Make("Card", {-300, 0, 100, 100}, {Drag, EndDrag, Up});
    auto slot = Make("Slot", {300, 0, 100, 100}, {Drop});
    card->Pointer(Up).Add({this, [=](const PointerEvent&) { slot->SetAnchorPosition({0, -300}); }});
    engine.Step();
    engine.Press(card);
    engine.DragTo(slot);
    TakeLog();
    engine.Release();
    EXPECT_EQ(TakeLog(), "Card.Up* Slot.Drop* Card.EndDrag* ");
}

TEST_F(PointerTest, AnObjectHiddenDuringItsPressGetsNothingMore) {
    auto button = Make("Button", {0, 0, 100, 100}, {Down, Up, Click});
    engine.Step();
    engine.Press(button);
    button->Hide();  // for a moment, as a list does that gives a cell another entry
    button->Show();
    engine.Step();
    engine.Release();
    EXPECT_EQ(TakeLog(), "Button.Down ");

    engine.Press(button);
    button->Destroy();
    engine.Release();
    EXPECT_EQ(TakeLog(), "Button.Down ");
}

TEST_F(PointerTest, APressIsNoClickOnWhatHasTakenThePlace) {
    auto button = Make("Button", {0, 0, 100, 100}, {Down, Up, Click});
    engine.Step();
    engine.Press(button);
    EndPressRun(*button);
    engine.Release();
    EXPECT_EQ(TakeLog(), "Button.Down Button.Up* ");
}

TEST_F(PointerTest, APressThatEndsWithTheFocusReadsAsADragThatHasLeft) {
    auto button = Make("Button", {0, 0, 100, 100}, {Exit, Down, Up, Click});
    engine.Step();
    engine.Press(button);
    PostInput({.Is = InputEvent::Lost});
    engine.Step();
    EXPECT_EQ(TakeLog(), "Button.Down Button.Exit Button.Up* ");
}

TEST_F(PointerTest, QuickPressesAtOnePlaceCountOnlyForTheFirstObject) {
    auto below = Make("Below", {-200, -200, 400, 400}, {Click});
    auto above = Make("Above", {-100, -100, 200, 200}, {Click});
    const auto open = [&] { above->Show(); };
    const auto close = [&] { above->Hide(); };
    const auto press = [&](float aside) {
        engine.Press(engine.PlaceOf(canvas) + Vector2 {aside, 0});
        engine.Release();
    };
    const auto tapOn = [&] {
        for (int i = 0; i < 4; ++i) engine.Step(16), press(0);
    };
    struct Case {
        const char* What;
        bool IsOpen;  // before the first press
        std::function<void()> Change;
        double Pause;  // seconds between the presses
        float Aside;   // pixels from the first press to the second
        const char* Clicks;
    };
    const Case cases[] {
        {"nothing changes", true, [] {}, 0.1, 0, "Above.Click Above.Click "},
        {"it opens something", false, open, 0.3, 5, "Below.Click "},
        {"it opens something, to be read first", false, open, 0.45, 0, "Below.Click Above.Click "},
        {"it opens something, pressed elsewhere", false, open, 0.1, 50, "Below.Click Above.Click "},
        {"it uncovers something", true, close, 0.3, 0, "Above.Click "},
        {"what has opened is gone again", false, [&] { open(), engine.Step(), close(); }, 0.1, 0, "Below.Click Below.Click "},
        {"another price", true, [&] { EndPressRun(*above); }, 0.3, 0, "Above.Click "},
        {"another price, to be read first", true, [&] { EndPressRun(*above); }, 0.45, 0, "Above.Click Above.Click "},
        {"the price of something else", false, [&] { EndPressRun(*above); }, 0.1, 0, "Below.Click Below.Click "},
        {"something comes by itself", true, [] { RestPresses(1, 1); }, 0.9, 50, "Above.Click "},
        {"it has been there for a while", true, [] { RestPresses(1, 1); }, 1.1, 50, "Above.Click Above.Click "},
        {"it has come by itself, pressed elsewhere", true, [] { RestPresses(); }, 0.4, 50, "Above.Click Above.Click "},
        {"the presses go on through the rest", true, [&] { RestPresses(), engine.Step(18), press(0); }, 0.6, 0, "Above.Click "},
        {"they go on for so long that they are meant", true, [&] { RestPresses(), tapOn(); }, 0.6, 0, "Above.Click Above.Click "},
        {"they go on elsewhere", true, [&] { RestPresses(), press(50), engine.Step(18); }, 0.1, 50, "Above.Click Above.Click "},
    };
    for (const Case& each : cases) {
        engine.Step(60);
        above->Show(each.IsOpen);
        engine.Step();
        press(0);
        each.Change();
        engine.Step(static_cast<int>(each.Pause * 30) - 1);
        press(each.Aside);
        EXPECT_EQ(TakeLog(), each.Clicks) << each.What;
    }
}

TEST_F(PointerTest, PressesThatGoOnCountAgainAfterAMoment) {
    auto below = Make("Below", {-200, -200, 400, 400}, {Click});
    auto above = Make("Above", {-100, -100, 200, 200}, {Click});
    const std::function<void()> open = [&] { above->Show(); }, changePrice = [&] { EndPressRun(*below); };
    for (const auto& [effect, clicks] :
         {std::pair(open, "Below.Click Above.Click Above.Click "), {changePrice, "Below.Click Below.Click "}}) {
        engine.Step(60);
        above->Hide();
        engine.Step();
        std::string clicked;
        for (int press = 0; press < 5; ++press) {  // each 0.27 seconds
            engine.Press(engine.PlaceOf(canvas));
            engine.Release();
            const std::string click = TakeLog();
            if (!click.empty()) effect();  // only a press that counts has one
            clicked += click;
            engine.Step(6);
        }
        EXPECT_EQ(clicked, clicks);
    }
}

TEST_F(PointerTest, ClippedPartsAndObjectsThatHaveNotStartedGetNoPress) {
    auto area = Make("Area", {0, 0, 100, 100}, {});
    area->Add<Frame>();
    auto wide = Make("Wide", {0, 0, 600, 50}, {Down}, area);
    engine.Step();
    Vector2 middle = engine.PlaceOf(area);
    engine.Press(middle + Vector2 {60, 0});
    engine.Release();
    EXPECT_EQ(TakeLog(), "");
    engine.Step(30);
    engine.Press(middle + Vector2 {40, 0});
    engine.Release();
    EXPECT_EQ(TakeLog(), "Wide.Down ");

    Make("New", {0, 0, 600, 600}, {Down});
    PostInput({.Is = InputEvent::TouchDown, .Position = middle});
    engine.Step();
    EXPECT_EQ(TakeLog(), "Wide.Down ");
}

TEST_F(PointerTest, TheEventTellsWhereItWas) {
    Handle<SceneObject> eye = World::Make("Eye");
    eye->SetTag("MainCamera");
    auto camera = eye->Add<Camera>();
    camera->ViewSize = 180;  // two pixels a unit
    auto world = Box::Make("World", {100, 0, 50, 50});
    PointerEvent last;
    world->Object().Pointer(Drag).Add({this, [&](const PointerEvent& event) { last = event; }});
    engine.Step();
    engine.Press(world);
    engine.DragTo(engine.PlaceOf(world) + Vector2 {20, -40});
    EXPECT_EQ(last.Position, (Vector2 {640 + 250 + 20, 360 + 50 - 40}));
    EXPECT_EQ(last.Delta, (Vector2 {5, -10}));
    EXPECT_EQ(last.DeltaUnits, (Vector2 {2.5f, -5}));
    EXPECT_EQ(last.Camera, camera);
    EXPECT_EQ(last.Camera->ToWorld(last.Position, 0).XY(), (Vector2 {135, 5}));
}

TEST_F(PointerTest, KeysAndTouchesTellWhatHappenedInTheFrame) {
    auto button = Make("Button", {0, 0, 100, 100}, {Down});
    engine.Step();
    Vector2 place = engine.PlaceOf(button);
    SetSinglePress(true);
    for (int32_t touch : {0, 1}) PostInput({.Is = InputEvent::TouchDown, .Touch = touch, .Position = place});
    PostInput({.Is = InputEvent::TouchMove, .Touch = 1, .Position = {1, 2}});
    PostInput({.Is = InputEvent::KeyDown, .Key = Key::RightControl});
    PostInput({.Is = InputEvent::KeyDown, .Key = Key::Escape});
    PostInput({.Is = InputEvent::KeyUp, .Key = Key::Escape});
    engine.Step();
    EXPECT_EQ(TakeLog(), "Button.Down ");
    ASSERT_EQ(Touches().size(), 2u);
    EXPECT_FALSE(Touches()[0].HasMoved);
    EXPECT_TRUE(Touches()[1].HasMoved);
    EXPECT_TRUE(Keys::BackWentUp() && Keys::AnyWentDown() && Keys::WentDown(Key::RightControl));
    engine.Step();
    EXPECT_FALSE(Keys::BackWentUp() || Keys::AnyWentDown() || Touches()[1].HasMoved);
    EXPECT_TRUE(Keys::IsDown(Key::RightControl));
    PostInput({.Is = InputEvent::Lost});
    engine.Step();
    EXPECT_FALSE(Keys::IsDown(Key::RightControl));
    EXPECT_TRUE(Touches().empty());
}

}  // namespace
}  // namespace engine
