#include "core/Doors.h"
#include "core/EscapeManager.h"
#include "core/PermanentControl.h"
#include "core/SolidColorMask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/input/InputQueue.h"
#include "engine/render/Camera.h"
#include "engine/skeleton/RigView.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AlphaGroup.h"
#include "rules/heroes/HeroRows.h"
#include "tests/client/TestClient.h"
#include "tests/driver/Glimpses.h"
#include "tests/ui/story/Theater.h"
#include "ui/profile/SettingWnd.h"
#include "ui/story/DialogHero.h"
#include "ui/story/RubyText.h"

using namespace game;
using enum game::ShowType;

namespace {

constexpr Text kFlo = "10013", kJester = "10014";
using Steps = Array<DialogShowSetting>;

/// A step that shows "line N", where N is the id.
DialogShowSetting Line(uint32_t id, float delay = 0) {
    return StepOf(id, InsertDialog, {"", "Player", "", Format("{0}", id)}, delay);
}

DialogShowSetting Flo(uint32_t id) {
    return StepOf(id, InsertHero, {"1", "Center", kFlo, "011", "", "Immediately"});
}

class Story : public TestClient {
protected:
    Theater Stage {*this};
    Handle<DialogScreen> Screen;

    static DialogSettingContext ScriptOf(Steps steps, const Text& text = "line {0}") {
        DialogSettingContext script;
        script.LoadShowSetting(std::move(steps));
        for (uint32_t id = 1; id < 50; ++id) script.LoadTextSetting({{id, Format(text, id)}});
        return script;
    }
    void Play(Steps steps, const Text& text = "line {0}") {
        const int frames = static_cast<int>(steps.Count());
        Screen = Stage.Play(ScriptOf(std::move(steps), text));
        Engine.Step(frames);
    }

    template <class T = SceneObject>
    Handle<T> Part(std::string_view field) {
        if constexpr (std::same_as<T, SceneObject>)
            return Widget(Screen, field);
        else
            return Widget(Screen, field)->Get<T>();
    }
    Text Said() { return Part<Label>("_talkDialog")->Lay().Plain(); }
    void Push(std::string_view button) {
        Engine.Click(Part(button));
        Engine.Step(3);
    }
    void Next() { Push("_playNextDialogBtn"); }
    void Skip() { Push("_skipBtn"); }
    void Wheel(float steps) {
        Engine.TurnWheel(Part("_menuBtn"), steps);
        Engine.Step(3);
    }
    Array<Text> Backlog() {
        Push("_openLogBtn");
        Array<Text> lines;
        for (auto& unit : Part("_logWndArea")->AllBelow<DialogLogUnit>())
            lines.Add(Widget(unit, "_talkContent")->Get<Label>()->Lay().Plain());
        return lines;
    }
    float Covered() {
        Handle<Image> cover = Part<Image>("_fullScreen");
        return cover->IsShown() ? float(cover->fill) * float(Part<AlphaGroup>("_fullScreen")->alpha) : 0;
    }
    static AudioManager& Audio() { return Service<AudioManager>(); }
    static Array<Handle<AudioSource>> Sources(const Text& clip) {
        auto sources = World::FindAll<AudioSource>();
        sources.RemoveIf([&](const Handle<AudioSource>& source) { return source->clip->Name != clip; });
        return sources;
    }

    /// All that stays on the stage, as a text.
    Text Describe() {
        Text all;
        auto place = [&](const SceneObject& object) {
            auto whole = [](float value) { return std::lround(value); };
            all += Format("{0} at {1} {2} x{3:F2} turned {4}\n", object.Name(), whole(object.Position().X), whole(object.Position().Y),
                          object.Scale().X, whole(object.Angles().Y));
        };
        auto paint = [&](const Image& image) {
            place(image.Object());
            all += Format("{0} {1:F2} {2:F2} {3}\n", image.SpriteName(), image.color.R, image.color.A, bool(image.material));
        };
        for (auto& hero : Part("_heroAnchor")->Children()) {
            place(*hero);
            place(*hero->Find("_scaleSetArea"));
            for (auto& image : hero->Find("_picBlock")->AllBelow<Image>()) paint(*image);
            all += Format("alpha {0:F2}\n", float(hero->Get<AlphaGroup>()->alpha));
        }
        paint(*Part<Image>("_backgroundPic"));
        paint(*Part<Image>("_backgroundMask"));
        place(*Part("_actionCamera"));
        place(*Part("_actionArea"));
        for (auto& effect : Part("_frontEffectAnchor")->Children()) place(*effect);
        return all + Format("view {0}, cover {1}, picture {2}, music {3:F2}, rain {4}, crowd {5}, size {6}",
                            Screen->ActionCamera()->ViewSize, Covered(), Part("_dynamicCGAnchor")->ChildCount(),
                            Audio().BgmPlayer()->VolumnScale(), Sources("rain").Count(), Sources("Crowd").Count(),
                            Part<RubyText>("_talkDialog")->fontSize());
    }
};

// The way through

TEST_F(Story, FollowsIdsAndJumpsUntilAnIdHasNoSteps) {
    Play({Line(7), StepOf(7, NextDialog, {"7"}), Line(2), StepOf(3, NextDialog, {"7"}), Line(4), Line(8), StepOf(8, NextDialog, {"40"})});
    for (std::string_view line : {"line 2", "line 7", "line 8"}) {
        EXPECT_EQ(Said(), line);
        Next();
    }
    EXPECT_FALSE(Screen);
    EXPECT_EQ(Stage.Ends, 1);

    Play({Line(1), Line(2)});
    Pass(0.4);
    Next();  // tapped in the pace of the story before
    EXPECT_EQ(Said(), "line 2");
}

TEST_F(Story, ChoiceLeadsToItsIdAndTakesTheClicksBesideIt) {
    Play({Line(1), StepOf(1, InsertOption, {"31", "", "12", "32", "", "0", "33", "", "14"}), Line(2), Line(12), Line(14)});
    EXPECT_FALSE(CanPress(Part("_playNextDialogBtn")));
    EXPECT_FALSE(Part("_dialogFinPic")->IsShown());
    EXPECT_FALSE(Sees("line 32"));
    Wheel(-1);
    Press(Part("_optionAnchor")->Child(1)->Child(0));
    Pass(0.1);
    EXPECT_EQ(Backlog(), (Array<Text> {"line 1", "line 33", "line 14"}));
}

TEST_F(Story, GoesOnAfterWhatMakesNoSense) {
    Play({StepOf(1, InsertBackground, {"nothing"}), StepOf(1, InsertHero, {"1", "14", "9"}), StepOf(1, HeroFlip, {"1"}),
          StepOf(1, InsertDynamicCG, {"nothing"}), StepOf(1, InsertDialog, {"", "9", "", "1"}), StepOf(2, InsertDialog),
          StepOf(3, DialogEffect, {"", "Custom", "2", "10"}), StepOf(3, Flash, {"#FFFFFF", "1", "", "", "100"}), Line(3)});
    Next();
    Next();
    Pass(0.2);
    EXPECT_EQ(Said(), "line 3");
    EXPECT_FALSE(Part<PositionTween>("_talkBlock")->IsRunning());
    EXPECT_EQ(Covered(), 0);
}

TEST_F(Story, ShowsThePlayersNameAsItIs) {
    Stage.PlayerName = "[<b>M]<x>";
    Play({Line(1)}, "Hi [USER], [you]<there>");
    EXPECT_EQ(Said(), "Hi [<b>M]<x>, you");
    EXPECT_EQ(Part<Label>("_talkerName")->Lay().Plain(), Stage.PlayerName);
    ASSERT_EQ(Part("_talkDialog")->ChildCount(), 1);
    const Array<CharacterBox> boxes = Part<Label>("_talkDialog")->CharacterBoxes();
    EXPECT_NEAR(Part("_talkDialog")->Child(0)->Position().X, (boxes[14].X + boxes[16].X + boxes[16].Width) / 2, 0.01);
    EXPECT_EQ(Backlog(), Array<Text> {"Hi [<b>M]<x>, you"});
}

TEST_F(Story, TitleWaitsAndCloses) {
    Play({StepOf(1, InsertTitle, {"1", "", "SectionTitle", "2"}), StepOf(2, RemoveTitle, {"SectionTitle"}), Line(2)});
    Pass(3);
    EXPECT_TRUE(Sees("line 1"));
    Next();
    EXPECT_TRUE(Part("_sectionTitle")->IsShown());
    Pass(0.5);
    EXPECT_FALSE(Part("_sectionTitle")->IsShown());
}

TEST_F(Story, TitleThatIsRemovedOutOfSightDoesNotCloseTheNext) {
    DialogScreen::DialogAuto.Set(1);
    Play({StepOf(1, InsertTitle, {"1"}), StepOf(2, RemoveTitle), StepOf(3, InsertTitle, {"3"}, 9)});
    Pass(4);
    EXPECT_TRUE(Sees("line 3"));
}

TEST_F(Story, TitleThatFollowsAClosingOneStays) {
    Play({StepOf(1, InsertTitle, {"1"}, 1), StepOf(1, RemoveTitle), StepOf(1, RemoveTitle), StepOf(1, InsertTitle, {"2"})});
    Pass(2);
    EXPECT_TRUE(Sees("line 2"));
}

TEST_F(Story, RubyStandsAboveTheFirstLineOfABaseThatWraps) {
    Play({Line(1)}, "Far out on the right of a line that is long stands [a base of so many words that it wraps]<ruby>");
    const Array<CharacterBox> boxes = Part<Label>("_talkDialog")->CharacterBoxes();
    ASSERT_LT(boxes.Last().Y, boxes[51].Y - 14);
    EXPECT_GT(Part("_talkDialog")->Child(0)->Position().X, boxes[51].X);
}

TEST_F(Story, BoxShakesAtItsOwnPaceAfterACustomShake) {
    Play({Line(1), StepOf(1, DialogEffect, {"", "Custom", "2", "10", "0.1"}), Line(2), StepOf(2, DialogEffect, {"", "Small"})});
    const Handle<PositionTween> shake = Part<PositionTween>("_talkBlock");
    EXPECT_EQ(shake->runs, 10);
    Next();
    EXPECT_TRUE(shake->IsRunning());
    Pass(1);
    EXPECT_FALSE(shake->IsRunning());
    EXPECT_EQ(Part("_talkBlock")->Position(), Vector3());
}

// Controls

TEST_F(Story, AutomaticPlayWaitsForTheVoiceAndEndsWithAClick) {
    Play({Line(1), StepOf(2, InsertDialog, {kFlo, "Hero", "", "2", "", "Soft/Tell"}), Line(3), Line(4)});
    Push("_autoOffBtn");
    EXPECT_EQ(Said(), "line 2");
    EXPECT_EQ(Clock::Scale(), 0.7);
    Push("_autoOnX07Btn");
    Pass(1.6);
    EXPECT_EQ(Said(), "line 2");
    ASSERT_TRUE(PassUntil([&] { return Said() == "line 3"; }, 3));
    Push("_autoOnX1Btn");
    EXPECT_EQ(DialogScreen::DialogAuto.Get(), 2);
    Next();
    Pass(5);
    EXPECT_EQ(Said(), "line 4");
    EXPECT_EQ(Clock::Scale(), 1);
}

TEST_F(Story, AutomaticPlayFromTheLastLineOnEndsTheStory) {
    Play({Line(1)});
    Push("_autoOffBtn");
    EXPECT_FALSE(Screen);
}

TEST_F(Story, WheelAndControlKeyMoveOn) {
    Play({Line(1), Line(2), Line(3), Line(4), StepOf(4, InsertOption, {"9", "", "9"})});
    Wheel(1);
    Wheel(-1);
    EXPECT_EQ(Said(), "line 1");
    PressBack();
    EXPECT_FALSE(Shown<DialogLogWnd>());
    Wheel(1);
    Click<DialogLogWnd>("_closeBtn");
    Wheel(-1);
    EXPECT_EQ(Said(), "line 2");
    PostInput({InputEvent::KeyDown, Key::RightControl, 0, {}, {}});
    Pass(1);
    EXPECT_EQ(Said(), "line 4");
}

TEST_F(Story, TheWheelMovesNothingUnderTheOptions) {
    Play({Line(1), Line(2)});
    Push("_setBtn");
    ASSERT_TRUE(Shown<SettingWnd>());
    Wheel(-1);
    EXPECT_EQ(Said(), "line 1");
    Click<SettingWnd>("_closeBtn");
    Wheel(-1);
    EXPECT_EQ(Said(), "line 2");
}

TEST_F(Story, BacklogOpensAtItsNewestLineAndSpeaksAgain) {
    Steps steps {StepOf(40, SkipInterrput), StepOf(40, InsertDialog, {kFlo, "Hero", "", "40", "", "Soft/Tell"})};
    for (uint32_t id = 1; id < 40; ++id) steps.Add(Line(id));
    Play(steps);
    Skip();
    EXPECT_EQ(Backlog().Count(), 40u);
    EXPECT_TRUE(Sees("line 39"));
    EXPECT_FALSE(Sees("line 20"));
    Audio().DestroyVoice();
    Press("_voiceBtn");
    EXPECT_EQ(Sources("Tell").Count(), 1u);
}

TEST_F(Story, ClickWaitsForAnEntry) {
    Play({StepOf(1, InsertHero, {"1", "Center", kFlo, "011", "", "FadeIn", "", "", "1"}), Line(1), Line(2)});
    Next();
    EXPECT_EQ(Said(), "line 1");
    Pass(1);
    Next();
    EXPECT_EQ(Said(), "line 2");
}

TEST_F(Story, BoxesTakeTheAlphaOfTheOptions) {
    Play({Line(1)});
    PlayerPrefsManager::DialogBlackAlpha.Set(0.25f);
    DialogScreen::UpdateDialogBlackAlpha();
    for (std::string_view box : {"_talkBackground", "_asideBackground"}) {
        const auto plates = Part(box)->AllBelow<Image>(true);
        EXPECT_EQ(plates.Count(), 2u);
        for (const Handle<Image>& plate : plates) EXPECT_EQ(plate->color.A, 0.25f);
    }
}

// Skipping

TEST_F(Story, SkipRunsTheRestOfItsIdTakesFirstChoicesAndStopsAtTheInterrupt) {
    Play({Line(1, 9), StepOf(1, NextDialog, {"5"}), Line(2), StepOf(5, InsertOption, {"31", "", "0", "32", "", "8", "33", "", "2"}),
          Line(8), Line(9), StepOf(9, SkipInterrput), Line(10)});
    Skip();
    EXPECT_EQ(Said(), "line 9");
    EXPECT_EQ(Backlog(), (Array<Text> {"line 1", "line 32", "line 8", "line 9"}));
}

TEST_F(Story, SkipEndsWhereACircleCloses) {
    Play({Line(1), StepOf(1, SkipInterrput), Line(2), StepOf(2, NextDialog, {"1"})});
    Skip();
    EXPECT_EQ(Backlog(), (Array<Text> {"line 1", "line 2", "line 1", "line 2"}));
}

TEST_F(Story, SkipEndsWhatRunsBeforeItsOwnSteps) {
    Play({StepOf(1, InsertBGM, {"story", "5", "0.2"}), StepOf(1, BackgroundColor, {"#FF0000", "1", "", "5"}),
          StepOf(1, BackgroundMove, {"2", "100", "", "5"}), StepOf(1, CameraMovePosition, {"50", "50", "Near", "5"}),
          StepOf(1, SceneLeave, {"5", "BlackFadeOut", "1"}), StepOf(1, Flash, {"", "9", "1", "", "100"}), StepOf(1, SceneShake, {"Fall"}),
          Line(1), StepOf(2, InsertBGM, {"story"}), StepOf(2, BackgroundColor), StepOf(2, BackgroundMove, {"1", "10"}),
          StepOf(2, CameraMovePosition), StepOf(2, SceneEnter), StepOf(3, SkipInterrput), Line(3)});
    Skip();
    const Text atOnce = Describe();
    EXPECT_EQ(Part("_backgroundPic")->Position().X, 110);
    EXPECT_TRUE(atOnce.Contains("view 360, cover 0, picture 0, music 1.00")) << atOnce;
    Pass(7);
    EXPECT_EQ(Describe(), atOnce);
}

TEST_F(Story, SkippedTransitionsLeaveTheCoverThatPlayedOnesDo) {
    struct Case {
        Steps Transitions;
        float Cover;
    };
    const DialogShowSetting wipeIn = StepOf(2, SceneEnter, {"0.1", "StepBlackToClockwise"}, 0.3f),
                            fadeOut = StepOf(2, SceneLeave, {"0.1", "BlackFadeOut"}, 0.3f);
    const Case cases[] {{{fadeOut, StepOf(2, SceneEnter)}, 0},
                        {{fadeOut, StepOf(2, SceneEnter, {"0.1", "PresceneFadeIn"})}, 0},
                        {{wipeIn, StepOf(2, SceneLeave, {"", "None", "0.1"})}, 1},
                        {{StepOf(2, SceneEnter, {"0.1", "WhiteFadeIn"}, 0.3f), StepOf(2, SceneLeave, {"0.1", "StepBlackToClockwise"})}, 1}};
    for (const auto& [transitions, cover] : cases) {
        for (bool skips : {false, true}) {
            Steps steps {Line(1), StepOf(3, SkipInterrput), Line(3)};
            steps.AddRange(transitions);
            Play(steps);
            skips ? Skip() : Next();
            Pass(1);
            EXPECT_EQ(Covered(), cover) << transitions[1].Parameter2 << (skips ? " skipped" : " played");
            Screen->ExitDialogScreen();
            Pass(1);  // presses rest after a story
        }
    }
}

TEST_F(Story, SkipEndsEveryApproachOfAPortrait) {
    Play({Flo(1), StepOf(1, HeroDistance, {"1", "Far", "5"}), StepOf(1, HeroDistance, {"1", "Near", "3"}), Line(1),
          StepOf(2, SkipInterrput), Line(2)});
    Skip();
    Pass(1);
    EXPECT_EQ(Part("_heroAnchor")->Child(0)->Scale().X, 1.2f);
}

TEST_F(Story, SkipOfAnEntryKeepsWhatHasChangedSince) {
    for (std::string_view how : {"FadeIn", "SlideIn", "ShakeIn"}) {
        Play({StepOf(1, InsertHero, {"1", "Left1", kFlo, "011", "", how, "", "Right", "0.5"}),
              StepOf(1, HeroExpressionChange, {"1", "041"}), StepOf(1, HeroFlip, {"1", "Yes"}), Line(1), StepOf(2, SkipInterrput),
              Line(2)});
        const Handle<DialogHero> hero = Screen->Object().Below<DialogHero>();
        EXPECT_TRUE(hero->IsPlaying());
        Skip();
        EXPECT_FALSE(hero->IsPlaying());
        EXPECT_EQ(hero->Object().Position(), Vector3(-160, 0)) << how;
        EXPECT_EQ(hero->Object().Get<AlphaGroup>()->alpha, 1) << how;
        EXPECT_EQ(Widget(hero, "_face")->Get<Image>()->SpriteName(), "041") << how;
        EXPECT_EQ(Widget(hero, "_scaleSetArea")->Scale().X, -1) << how;
        Screen->ExitDialogScreen();
        Pass(1);
    }
}

TEST_F(Story, SkipFromAnyLineLeavesTheStageThatPlayingDoes) {
    // The rehearsal's stops are the choice of id 6 and the bows of id 30.
    auto stageAfterSkipAt = [&](int skipAt, std::string_view goal) {
        Screen = Stage.Play(Stage.Rehearsal());
        for (int line = 0; Engine.Step(50, 0.1), !Said().Contains(goal); ++line) {
            Handle<SceneObject> choice = Part("_optionAnchor")->Find("_clickButton");
            Engine.Click(line == skipAt ? Part("_skipBtn") : choice ? choice : Part("_playNextDialogBtn"));
        }
        const Text stage = Describe();
        Screen->ExitDialogScreen();
        return stage;
    };
    for (auto [goal, first, last] : {std::tuple("our audience", 0, 4), std::tuple("all of them", 6, 10)}) {
        const Text played = stageAfterSkipAt(-1, goal);
        for (int line = first; line <= last; ++line) EXPECT_EQ(stageAfterSkipAt(line, goal), played) << "from line " << line;
    }
}

// The stage

TEST_F(Story, PortraitsComeAndGoAlongTheirWays) {
    struct Way {
        Text Slot, How, Direction;
        Vector3 Far;
    };
    const Way entries[] {{"Left1", "OutskirtIn", "Right", {-480, 0}}, {"Left1", "OutskirtIn", "Left", {160, 0}},
                         {"Right5", "OutskirtIn", "Left", {1280, 0}}, {"Center", "RemoteIn", "LeftTop", {1280, -1200}},
                         {"Left2", "SlideIn", "Lower", {-280, 1200}}, {"Center", "ShakeIn", "None", {-1280, 0}}};
    const Way exits[] {{"Left2", "OutskirtOut", "Left", {-555, 0}},
                       {"Left4", "OutskirtOut", "Left", {-1275, 0}},
                       {"Center", "ShakeOut", "RightTop", {1285, 1200}},
                       {"Right1", "SlideOut", "None", {165, 0}}};
    for (const auto& [slot, how, direction, from] : entries) {
        Play({StepOf(1, InsertHero, {"1", slot, kFlo, "011", "", how, "", direction, "0.3"}), Line(1)});
        Handle<DialogHero> hero = Screen->Object().Below<DialogHero>();
        EXPECT_EQ(hero->Object().Get<PositionTween>()->from, from) << how << direction;
        EXPECT_TRUE(PassUntil([&] { return !hero->IsPlaying(); }, 1)) << how;
        Screen->ExitDialogScreen();
    }
    for (const auto& [slot, how, direction, to] : exits) {
        Play({StepOf(1, InsertHero, {"1", slot, kFlo, "011", "", "FadeIn", "", "", "0.1"}),
              StepOf(1, RemoveHero, {"1", how, direction, "5", "", "0.5"}), Line(1)});
        Handle<DialogHero> hero = Screen->Object().Below<DialogHero>();
        EXPECT_EQ(hero->Object().Get<PositionTween>()->to, to) << how << direction;
        EXPECT_TRUE(PassUntil([&] { return !hero; }, 1)) << how;
        Screen->ExitDialogScreen();
    }
}

TEST_F(Story, SpeakerIsBrightAndInFrontAndTheCameraFindsHisFace) {
    Play({StepOf(1, InsertHero, {"1", "Left2", kJester, "041", "", "Immediately"}),
          StepOf(1, InsertHero, {"2", "Right2", kFlo, "none", "9", "Immediately", "", "", "", "Close"}),
          StepOf(1, CameraMoveHero, {"Left2", "", "", "Near", "0"}), StepOf(1, InsertDialog, {kJester, "Hero", "1", "1"})});
    Pass(1);
    const auto heroes = Screen->Object().AllBelow<DialogHero>();
    EXPECT_EQ(Part<Label>("_talkerName")->text, server::SampleTables().HeroBook.Find(10014)->Name);
    EXPECT_EQ(Widget(heroes[0], "_body")->Get<Image>()->color.R, 0.6f);
    EXPECT_FALSE(Widget(heroes[0], "_face")->IsShown());
    EXPECT_EQ(Widget(heroes[1], "_body")->Get<Image>()->color.R, 1);
    EXPECT_EQ(Screen->ActionCamera()->ViewSize, 320);
    EXPECT_LT(heroes[1]->FacePosition().Length(), 0.01);  // the middle of the screen
}

TEST_F(Story, GreyPortraitGetsItsColoursBack) {
    Play({Flo(1), StepOf(1, HeroColor, {"1", "Gray"}), Line(1), StepOf(2, HeroColor, {"1", "Alpha25"}), Line(2)});
    const Handle<Image> body = Widget(Screen->Object().Below<DialogHero>(), "_body")->Get<Image>();
    EXPECT_TRUE(body->material);
    Next();
    EXPECT_FALSE(body->material);
    EXPECT_EQ(body->color.A, 0.5f);
}

TEST_F(Story, LaterShakeOfAPortraitKeepsItsTime) {
    Play({Flo(1), StepOf(1, HeroShake, {"1", "UpDown", "0.3", "4"}), StepOf(1, HeroShake, {"1", "LeftRight", "1", "4"}), Line(1)});
    const Handle<SceneObject> shaken = Widget(Screen->Object().Below<DialogHero>(), "_shakeTweenP");
    Pass(0.6);
    EXPECT_TRUE(shaken->Get<PositionTween>()->IsRunning());
    Pass(0.6);
    EXPECT_EQ(shaken->Position(), Vector3());
}

TEST_F(Story, EyesCloseInRealTime) {
    Array<float> lids;
    for (int32_t speed : {1, 4}) {
        DialogScreen::DialogAuto.Set(speed);
        Play({StepOf(1, SceneLeave, {"1", "CloseEyes"}, 99)});
        Pass(0.3);
        lids.Add(Part("_stageEffectAnchor")->Find("Upper")->Position().Y);
        Screen->ExitDialogScreen();
    }
    EXPECT_NEAR(lids[0], lids[1], 30);
}

TEST_F(Story, TransitionsCountRealTimeAndAHeldWhiteEndsBlack) {
    DialogScreen::DialogAuto.Set(4);
    Play({StepOf(1, SceneLeave, {"1", "WhiteFadeOut", "2"}, 99)});
    Pass(0.5);
    EXPECT_NEAR(Covered(), 0.5, 0.1);
    Pass(2);
    EXPECT_EQ(Part<Image>("_fullScreen")->color, Color::White);
    Pass(1);
    EXPECT_EQ(Part<Image>("_fullScreen")->color, Color::Black);
    EXPECT_EQ(Covered(), 1);
}

TEST_F(Story, EffectOutlivesTheOneThatItReplaced) {
    Play({StepOf(1, InsertEffect, {"DialogEffect/Rain", "1", "", "", "", "1"}), StepOf(1, InsertEffect, {"DialogEffect/Leaves", "1"}),
          Line(1), StepOf(2, RemoveEffect, {"1"}), Line(2)});
    Pass(2);
    EXPECT_EQ(Part("_frontEffectAnchor")->ChildCount(), 1);
    Next();
    EXPECT_EQ(Part("_frontEffectAnchor")->ChildCount(), 0);
}

TEST_F(Story, ActionOfAMovingPictureOutlivesIt) {
    const Array<Text> whale {"Whale", "swim", "1", "Open", "Open", "sing"};
    Play({StepOf(1, InsertDynamicCG, whale), Line(1), StepOf(2, InsertDynamicCG, whale), Line(2)});
    Push("_changeActionNameBtn");
    Next();
    ASSERT_EQ(Screen->Object().AllBelow<RigView>().Count(), 1u);
    EXPECT_EQ(Screen->Object().Below<RigView>()->Current(), "sing");
    Push("_changeActionNameBtn");
    EXPECT_EQ(Screen->Object().Below<RigView>()->Current(), "swim");
}

TEST_F(Story, PictureWithoutARigCanBeReplacedAndRemoved) {
    const DialogShowSetting still = StepOf(1, InsertDynamicCG, {"Still"});
    DialogInfo info = Stage.InfoFor(ScriptOf({still, still, Line(1), StepOf(2, RemoveDynamiceCG), Line(2)}));
    auto resources = std::make_shared<DialogResourceManager>();
    resources->AddDynamicCG("Still", info.ResourceManager->GetEffect("DialogEffect/Rain"));
    info.ResourceManager = resources;
    Screen = Stage.NewScreen();
    Screen->DialogInfo = info;
    Pass(0.2);
    EXPECT_EQ(Part("_dynamicCGAnchor")->ChildCount(), 1);
    Next();
    EXPECT_EQ(Part("_dynamicCGAnchor")->ChildCount(), 0);
}

TEST_F(Story, EachStepShowsItsEffectForAMoment) {
    struct Case {
        DialogShowSetting Step;
        Text Part;
    };
    const Case cases[] {
        {StepOf(1, InsertEffect, {"DialogEffect/Rain", "1"}), "_frontEffectAnchor"},
        {StepOf(1, SceneSituation, {"Dream"}), "_situationAnchor"},
        {StepOf(1, HeroEmoticon, {"1", "Shock"}), "_emoticonPart"},
        {StepOf(1, BackgroundColor, {"#232A4D", "0.5"}), "_backgroundMask"},
        {StepOf(1, Flash, {"#FFFFFF", "1", "1", "", "50"}), "_fullScreen"},
        {StepOf(1, FlashFadeOut, {"#FFFFFF", "1", "1", "", "50"}), "_fullScreen"},
        {StepOf(1, FlashFadeInOut, {"#FFFFFF", "1", "1", "", "50"}), "_fullScreen"},
        {StepOf(1, SceneEnter, {"0.5", "WhiteFadeIn"}), "_fullScreen"},
        {StepOf(1, SceneEnter, {"0.5", "PresceneFadeIn"}), "_maskImage"},
        {StepOf(1, SceneEnter, {"1", "OpenEyes"}), "_stageEffectAnchor"},
        {StepOf(1, SceneLeave, {"1", "CloseEyes"}), "_stageEffectAnchor"},
        {StepOf(1, InsertDynamicCG, {"Whale", "swim"}), "_dynamicCGAnchor"},
        {StepOf(1, InsertTitle, {"1", "", "ChapterTitle"}), "_chapterTitle"},
        {StepOf(1, InsertTitle, {"1", "", "SectionTitle"}), "_sectionTitle"},
        {StepOf(1, InsertDialog, {kFlo, "Hero", "1", "1", "", "", "Yes"}), "_talkerIconArea"},
    };
    auto lacks = [this](Steps steps, const Text& part) {
        Play(std::move(steps));
        Glimpses seen;
        for (int frame = 0; frame < 10; ++frame) {
            seen.Look();
            Pass(0.1);
        }
        Screen->ExitDialogScreen();
        return !seen.Lacks({part}).IsEmpty();
    };
    for (const auto& [step, part] : cases) {
        EXPECT_TRUE(lacks({Flo(1), Line(1)}, part)) << part;
        EXPECT_FALSE(lacks({Flo(1), Line(1), step}, part)) << part << " " << step.Parameter1 << " " << step.Parameter2;
    }
}

// Sound

TEST_F(Story, NewMusicEndsTheFadeOfTheOld) {
    Play({StepOf(1, InsertBGM, {"story"}), StepOf(1, RemoveBGM, {"FadeOut", "1"}), StepOf(1, InsertBGM, {"story", "", "0.5"}), Line(1)});
    Pass(2);
    EXPECT_EQ(Audio().BgmPlayer()->VolumnScale(), 0.5f);
}

TEST_F(Story, BackgroundVoicesAreSilentUnderASpokenLine) {
    // Also one that is still fading in.
    Play({StepOf(1, InsertBackgroundVoice, {"Crowd", "9", "0.8"}), StepOf(1, InsertDialog, {kFlo, "Hero", "", "1", "", "Soft/Tell"})});
    Pass(0.6);
    EXPECT_EQ(Sources("Crowd")[0]->volume, 0);
    Pass(3);
    EXPECT_FLOAT_EQ(Sources("Crowd")[0]->volume, 0.8f * Audio().BackgroundVoiceVolume());
}

TEST_F(Story, BackgroundVoiceGoesOnFadingInWhileThePlayerReads) {
    Play({StepOf(1, InsertBackgroundVoice, {"Crowd", "4", "0.8"}), Line(1), Line(2)});
    Next();
    Pass(2);
    EXPECT_NEAR(Sources("Crowd")[0]->volume, 0.4f * Audio().BackgroundVoiceVolume(), 0.05f);
    Pass(3);
    EXPECT_FLOAT_EQ(Sources("Crowd")[0]->volume, 0.8f * Audio().BackgroundVoiceVolume());
}

// Beginning and end

TEST_F(Story, GivesEverythingBackWhateverEndsIt) {
    Handle<SceneObject> main = World::Make("Camera");
    main->SetTag("MainCamera");
    CameraStack& stack = main->Add<Camera>()->Overlays();
    for (int i = 0; i < 2; ++i) stack.Append(World::Make("Other")->Add<Camera>());
    const auto before = stack.All();
    Audio().PlayBgm("home");
    Settle();

    enum Way { Played, Skipped, Destroyed };
    for (Way way : {Played, Skipped, Destroyed}) {
        DialogScreen::DialogAuto.Set(4);
        Stage.Ended = {&Stage, [] { Audio().PlaySound(std::make_shared<AudioClip>(DecodedSound(), 60), true); }};
        Play({StepOf(1, InsertBGM, {"story", "", "0.3"}), StepOf(1, InsertSound, {"Dialog/Sound/rain", "", "", "Open"}), Line(1, 4)});
        EXPECT_EQ(stack.All()[3], Screen->ActionCamera());
        EXPECT_TRUE(GData::EscapeManager->Lock);
        if (way == Skipped) Skip();
        if (way == Destroyed) Screen->Object().Destroy();
        ASSERT_TRUE(PassUntil([&] { return !Screen; }, 3));
        Settle();
        EXPECT_TRUE(stack.All() == before);
        EXPECT_EQ(Clock::Scale(), 1);
        EXPECT_FALSE(GData::EscapeManager->Lock);
        EXPECT_EQ(Sources("home").Count(), 1u);
        EXPECT_EQ(Audio().BgmPlayer()->VolumnScale(), 1);
        EXPECT_TRUE(Sources("rain").IsEmpty());
        EXPECT_EQ(Sources("").Count(), way == Destroyed ? 0u : 1u) << "what the caller has started goes on";
    }
}

TEST_F(Story, LeavesTheMusicWhenItNeverBegins) {
    Audio().PlayBgm("home");
    Settle();
    Screen = Stage.NewScreen();
    Screen->DialogInfo = Stage.InfoFor(ScriptOf({Line(1)}));
    Screen->Object().Destroy();
    Settle();
    EXPECT_EQ(Sources("home").Count(), 1u);
}

TEST_F(Story, EditorPlaysChosenStepsAndStays) {
    Array<uint32_t> heard;
    Screen = Stage.NewScreen();
    const DialogInfo info = Stage.InfoFor(ScriptOf({}));
    Screen->InitEditor(info, {&Stage, [&](const DialogShowSetting* last) { heard.Add(last ? last->Id : 0); }},
                       {&Stage, [&](uint32_t id) { heard.Add(id); }});
    Screen->ExecuteDialogShow(info.Settings, {Line(3), StepOf(4, InsertOption, {"31", "", "12"})}, false);
    Pass(0.2);
    Press(Part("_optionAnchor")->Child(0)->Child(0));
    Screen->ExecuteDialogShow(info.Settings, {}, true);
    Screen->ExitDialogScreen();
    EXPECT_EQ(heard, (Array<uint32_t> {4, 12, 0}));
    EXPECT_EQ(Said(), "line 3");
}

class StoryLoad : public TestClient {
protected:
    Owner Caller;
    int Ends = 0, Backs = 0;
    EscapeManager::Entry Below {{&Caller, [this] { ++Backs; }}};

    void Open(uint32_t group) {
        Doors::Story(group, 1, {&Caller, [this] { ++Ends; }});
    }
    Handle<DialogScreen> WaitForStory() {
        PassUntil([] { return bool(World::FindFirst<DialogScreen>()); }, 10);
        Pass(0.5);
        return World::FindFirst<DialogScreen>();
    }
    void ExpectAllIsBack() {
        Settle();
        EXPECT_FALSE(GData::AlertCanvas->Below<DialogLoadScreen>(true));
        EXPECT_TRUE(std::ranges::none_of(HeldAssets(), [](const Text& path) { return path.Contains("Dialog"); }));
        PressBack();
        EXPECT_EQ(Backs, 1);
    }
};

TEST_F(StoryLoad, HoldsTheBackKeyFromTheLoadToTheEnd) {
    Open(10101);
    Engine.PressBack();
    ASSERT_TRUE(WaitForStory());
    GData::EscapeManager->Lock = false;  // as the options window leaves it
    PressBack();
    EXPECT_EQ(Backs, 0);
    Press("Skip");
    EXPECT_EQ(Ends, 1);
    ExpectAllIsBack();
}

TEST_F(StoryLoad, LeavesTheScreenDarkForTheCoverThatFollows) {
    Doors::Story(10101, 1, [] { GData::PermanentControl->IntoSoliderMask(Color::Black, {}); });
    ASSERT_TRUE(WaitForStory());
    Press("Skip");
    EXPECT_EQ(World::FindFirst<SolidColorMask>()->Object().Below<Image>()->color.A, 1);
}

TEST_F(StoryLoad, GoesOnWithoutAScript) {
    Open(42);
    Click<AlertYesNoWnd>("_cancelBtn");
    Pass(0.5);
    EXPECT_EQ(Ends, 1);
    EXPECT_TRUE(Engine.TakeLog().Contains({engine::LogLevel::Warning, "DialogXml Load Fail, Path = Assets/DialogXml/42/dialog_text.xml"}));
    ExpectAllIsBack();
}

TEST_F(StoryLoad, EndsWithAScreenThatIsDestroyed) {
    Open(10101);
    WaitForStory()->Object().Destroy();
    ExpectAllIsBack();
    EXPECT_EQ(Ends, 0);
}

}  // namespace
