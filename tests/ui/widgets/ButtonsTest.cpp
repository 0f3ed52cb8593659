/*
 * Presses, drags and pinches small button widgets and checks what their handlers hear and how they
 * look. Each test puts one widget on the page, or drives the object by hand, and compares a
 * recorded string or list, so both the order and the number of calls count.
 */
#include "engine/input/InputQueue.h"
#include "tests/ui/widgets/WidgetClient.h"
#include "ui/widgets/buttons/ButtonEvent.h"
#include "ui/widgets/buttons/ButtonLooks.h"
#include "ui/widgets/buttons/ButtonMotions.h"
#include "ui/widgets/buttons/LongPressEvent.h"
#include "ui/widgets/buttons/ScrollWheelUpdate.h"

using namespace game;
using Buttons = WidgetClient;

TEST_F(Buttons, ALongPressFiresOnceInRealTimeAndIsNoClick) {
    auto press = Put<LongPressEvent>("<ClickArea><with><LongPressEvent/></with></ClickArea>");
    std::string heard;
    press->ClickAction = {&Caller, [&] { heard += "click "; }};
    press->LongPressAction = {&Caller, [&] { heard += "long "; }};
    Hold(press, 0.3);
    Pass(1);
    EXPECT_EQ(heard, "click ");

    // Ten steps of 0.3 make 3 seconds of real time while game time stands still. The long press
    // must come once although the finger stays down, and the release must add no click.
    Engine.Press(press);
    for (int i = 0; i < 10; ++i) Engine.Advance(0, 0.3);
    Engine.Release();
    EXPECT_EQ(heard, "click long ");
}

TEST_F(Buttons, ADragIsSilent) {
    // The content is 900 high in a column of 300, so there is room for the drag to scroll.
    auto button = Put<Button>(R"(<ScrollColumn size="400 300"><TextButton/><Object size="100 900"/></ScrollColumn>)");
    Press(button);
    EXPECT_EQ(Engine.TakeSounds().Count(), 1u);
    Drag(button, {0, 80});
    EXPECT_EQ(Engine.TakeSounds().Count(), 0u);
}

TEST_F(Buttons, TheRelayKeepsTheOrderOfItsHandlers) {
    auto relay = Put<ButtonEvent>("<ClickArea><with><ButtonEvent/></with></ClickArea>");
    std::string heard;
    auto note = [&](char mark) { return ButtonEvent::Handler(&Caller, [&heard, mark](const PointerEvent&) { heard += mark; }); };
    relay->AddPointerClickEvent(note('1'));
    relay->AddPointerUpEvent(note('u'));
    relay->AddPointerClickEvent(note('2'));
    relay->AddPointerDownEvent(note('d'));
    Press(relay);
    // Down, up and click arrive in the pointer's order, whatever order they were added in. The two
    // click handlers keep theirs: 1 before 2.
    EXPECT_EQ(heard, "du12");
}

TEST_F(Buttons, ALookFollowsThePointerWhileItIsInteractable) {
    auto look = Put<ButtonText>(R"(<Button color="$raised"><Label name="Word"/>
        <with><ButtonText HighlightPosition="1 0 0" PressPosition="2 0 0" DisablePosition="3 0 0"/></with></Button>)");
    auto statesAfter = [&](std::initializer_list<PointerKind> kinds, Handle<SceneObject> pressed = {}) {
        std::string states;
        for (PointerKind kind : kinds) {
            // Each look moves the label to its own X, so 0 to 3 can serve as an index into the
            // letters.
            look->Object().Pointer(kind).Raise({.Kind = kind, .Pressed = pressed});
            // normal, highlighted, pressed, disabled
            states += "NHPD"[static_cast<int>(look->Word->Object().AnchorPosition().X)];
        }
        return states;
    };
    using enum PointerKind;
    // Leaving while pressed shows the highlight and coming back shows the press again. Only the
    // last release, outside the button, returns to normal.
    EXPECT_EQ(statesAfter({Enter, Down, Exit, Enter, Up, Down, Exit, Up}), "HPHPHPHN");
    // While another object is being pressed, entering does not highlight this one.
    EXPECT_EQ(statesAfter({Enter}, World::Make("Other")), "N");
    look->SetInteractable(false);
    EXPECT_FALSE(look->Object().Get<Button>()->interactable);
    EXPECT_EQ(statesAfter({Enter, Up, Exit, Down}), "DDDD");
    look->SetInteractable(true);
    // After the button is enabled again, a click leaves the disabled look in place; the release is
    // what clears it.
    EXPECT_EQ(statesAfter({Click, Up}), "DN");
}

TEST_F(Buttons, WhatIsHiddenDuringAPressComesBackAtItsNormalScale) {
    auto scale = Put<ButtonScale>(R"(<ClickArea><with><ButtonScale _pressScale="2 2 2"/></with></ClickArea>)");
    Engine.Press(scale);
    EXPECT_EQ(scale->Object().Scale().X, 2);
    scale->Hide();
    EXPECT_EQ(scale->Object().Scale().X, 1);
}

TEST_F(Buttons, APinchReportsItsChanges) {
    ScrollWheelUpdate pinch(0.5f, 2);
    std::vector<float> steps;
    pinch.SetAction({&Caller, [&](float step) { steps.push_back(step); }});
    // The engine step has to process the posted touch before the pinch reads it.
    auto frame = [&](InputEvent::Kind kind, int finger, float x) {
        PostInput({.Is = kind, .Touch = finger, .Position = {x, 100}});
        Engine.Step();
        pinch.Update();
    };
    frame(InputEvent::TouchDown, 0, 100);
    frame(InputEvent::TouchDown, 1, 200);
    for (float x : {210, 230, 250, 270, 260}) frame(InputEvent::TouchMove, 1, x);
    frame(InputEvent::TouchUp, 1, 260);
    frame(InputEvent::TouchDown, 1, 400);
    frame(InputEvent::TouchMove, 1, 410);
    // During the moves the fingers are 110, 130, 150, 170 and 160 apart, and -20 is twice the last
    // change. The 300 is twice 310 - 160, the distance after the new touch against the one before
    // the lift.
    EXPECT_EQ(steps, (std::vector<float> {40, -20, 0, 300}));
}
