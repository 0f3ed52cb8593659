/*
 * Checks the x that a position tween gives frame by frame, and when it reports its end. Run joins
 * the rounded x of each frame into one string: the tween goes from 0 to 10 in 0.1 s and a frame
 * covers a third of that, so 3.33, 6.67 and 10 read as "3 7 10".
 */
#include "engine/testing/TestEngine.h"
#include "engine/tween/Tween.h"

namespace {

using namespace engine;

class TweenTest : public testing::Test {
protected:
    TestEngine Engine;
    Handle<SceneObject> Object = World::Make("object");
    Handle<PositionTween> Tween = Add();
    std::string Seen;

    Handle<PositionTween> Add() {
        auto tween = Object->Add<PositionTween>();
        tween->Stop();
        tween->to = {10, 0, 0};
        tween->duration = 0.1f;
        // Writes "running" if the tween still counts as running while it reports its end, so the
        // tests also check that it has stopped by then.
        tween->Finished.Add({Object.Get(), [this](engine::Tween& t) { Seen += t.IsRunning() ? "running" : "end"; }});
        return tween;
    }
    /// Runs the frames and returns the x after each.
    std::string Run(int frames) {
        std::string places;
        for (int i = 0; i < frames; ++i) {
            Engine.Step();
            places += std::to_string(static_cast<int>(std::lround(Object->Position().X))) + " ";
        }
        return places;
    }
};

TEST_F(TweenTest, ItEndsExactlyAndOnce) {
    Tween->Play();
    EXPECT_EQ(Run(4), "3 7 10 10 ");
    EXPECT_EQ(Object->Position().X, 10);
    EXPECT_EQ(std::exchange(Seen, ""), "end");
    Tween->Play(false);
    EXPECT_EQ(Run(1), "7 ");
    Tween->Stop();
    EXPECT_EQ(Run(1), "7 ");
    Tween->Enable();
    // Enable goes on with the backward run from where Stop left it.
    EXPECT_EQ(Run(3), "3 0 0 ");
    Tween->Restart();
    Tween->ToEnd();
    EXPECT_EQ(Object->Position().X, 10);
    EXPECT_EQ(Seen, "end");
}

TEST_F(TweenTest, EachStyleRunsAsOftenAsItShould) {
    struct Case {
        TweenStyle Style;
        int Runs;
        float Delay;
        const char* Places;
        const char* Seen;
    };
    // Runs of 0 repeat without end. Each way of a ping-pong is one run, so two lead back to 0,
    // while the last of two loops rests at 10 instead of jumping to 0. The delay of 0.1 s takes
    // three frames at the start value.
    for (const Case& c :
         {Case {TweenStyle::Loop, 0, 0, "3 7 0 3 7 0 3 ", ""}, Case {TweenStyle::PingPong, 0, 0, "3 7 10 7 3 0 3 ", ""},
          Case {TweenStyle::PingPong, 2, 0, "3 7 10 7 3 0 0 ", "end"}, Case {TweenStyle::Loop, 2, 0, "3 7 0 3 7 10 10 ", "end"},
          Case {TweenStyle::Once, 0, 0.1f, "0 0 0 3 7 10 10 ", "end"}}) {
        Tween->style = c.Style;
        Tween->runs = c.Runs;
        Tween->delay = c.Delay;
        Tween->Restart();
        EXPECT_EQ(Run(7), c.Places);
        EXPECT_EQ(std::exchange(Seen, ""), c.Seen) << c.Places;
    }
}

TEST_F(TweenTest, ATweenWithoutDurationEndsInTheNextStep) {
    Tween->duration = 0;
    int ends = 0;
    Tween->Finished.Add({Object.Get(), [&](engine::Tween& tween) {
        ++ends;
        // A restart inside the report must wait for the next step; ending at once would call this
        // listener again without end.
        tween.Restart();
    }});
    Tween->Play();
    EXPECT_EQ(ends, 0);
    Engine.Step(3);
    EXPECT_EQ(ends, 3);
}

TEST_F(TweenTest, ItReplaysWhenShownAndRunsOnRealTime) {
    Tween->replay = true;
    Tween->realTime = true;
    Clock::SetScale(0);
    Object->Hide();
    Object->Show();
    EXPECT_EQ(Run(4), "3 7 10 10 ");
    Object->Hide();
    Object->Show();
    EXPECT_EQ(Object->Position().X, 0);
    EXPECT_EQ(Run(1), "3 ");
}

TEST_F(TweenTest, CurvesAreSmoothBetweenTheirKeys) {
    Curve curve;
    ASSERT_TRUE(Curve::TryParse("0 0; 0.5 1 0 0; 1 0", curve));
    // Outside the keys the curve holds the value of the nearest one.
    EXPECT_EQ(curve.At(-1), 0);
    EXPECT_FLOAT_EQ(curve.At(0.25f), 0.5f);
    EXPECT_FLOAT_EQ(curve.At(0.5f), 1);
    EXPECT_EQ(curve.At(2), 0);
    EXPECT_FLOAT_EQ(Curve::Linear().At(0.3f), 0.3f);
    for (const char* bad : {"", "0", "1 0; 0 0", "0 a", "round"}) EXPECT_FALSE(Curve::TryParse(bad, curve)) << bad;
}

TEST_F(TweenTest, BeginStartsFromThePresentValue) {
    Object->SetScale({2, 2, 1});
    // One third of the way from 2 to 4 is 2.667.
    Tween::Begin<ScaleTween>(Object, 0.1f)->to = {4, 4, 1};
    Engine.Step();
    EXPECT_NEAR(Object->Scale().X, 2.667, 1e-3);
    Engine.Step(2);
    EXPECT_EQ(Object->Scale(), Vector3(4, 4, 1));
}

}  // namespace
