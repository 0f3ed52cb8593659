/*
 * Checks the order in which a sequence player calls its clips and when it reports its stop. Test
 * clips append their calls to one shared string, and the fixture's Stopped listener writes to the
 * same string, so one comparison covers both what happened and in which order. A test loads a
 * timeline from XML text, drives the player, then takes the string, which empties it for the next
 * check.
 */
#include "engine/testing/TestEngine.h"
#include "engine/timeline/SequencePlayer.h"
#include "libs/utilities/Format.h"
#include "tests/engine/ParseAsset.h"

namespace {

using namespace engine;

std::string seen;
std::function<void(std::string_view)> react;

/// Writes down every call with its mark.
struct MarkClip final : ClipAsset {
    Text Mark;
    Handle<SceneObject> Target;
    Array<int> Numbers;
    bool Quiet = false;
    RECORD(MarkClip, ClipAsset)

    std::unique_ptr<ClipBehaviour> Make(const Ref<ClipAsset>& self, SceneObject&) const override;
};
RECORD_FIELDS("Test.Clips.MarkClip", MarkClip, Mark, Target, Numbers, Quiet)

struct MarkBehaviour final : ClipBehaviour {
    Ref<MarkClip> Asset;

    void See(std::string_view call) {
        // The call is written down before react runs, so what react sets off stands behind it: a
        // Stop during "p" gives "ap a) b) stopped".
        seen += (seen.empty() ? "" : " ") + std::string(Asset->Mark) + std::string(call);
        if (react) react(call);
    }
    void OnGraphStart() override { See("!"); }
    void OnClipStart() override { See("("); }
    void OnClipEnd() override { See(")"); }
    void OnPrepare(double time, double) override {
        if (!Asset->Quiet) See("p");
    }
    void OnProcess(double time, double duration) override {
        if (!Asset->Quiet) See(std::string(Format("{0:0.0}/{1:0.0}", time, duration)));
    }
};
std::unique_ptr<ClipBehaviour> MarkClip::Make(const Ref<ClipAsset>& self, SceneObject&) const {
    auto behaviour = std::make_unique<MarkBehaviour>();
    behaviour->Asset = self.As<MarkClip>();
    return behaviour;
}

struct LoudTrack final : TrackAsset {
    RECORD(LoudTrack, TrackAsset)
    void Prepare(TimelineTrack& track) const override {
        // Changes the clip asset itself, so the marks grow with each play: c becomes c' on the
        // first and c'' on the second.
        for (TimelineClip& clip : track.Clips) clip.Asset.As<MarkClip>()->Mark += "'";
    }
};
RECORD_FIELDS("Test.Clips.LoudTrack", LoudTrack)

class SequencePlayerTest : public testing::Test {
protected:
    TestEngine Engine;
    Handle<SceneObject> Object = World::Make("player"), Child = World::Make("child", Object);
    Handle<SequencePlayer> Player = Object->Add<SequencePlayer>();

    SequencePlayerTest() {
        seen.clear();
        Player->Stopped.Add({Player.Get(), [] { seen += " stopped"; }});
    }
    // react captures the running test by reference and is a global, so it is emptied before the
    // fixture's members are destroyed.
    ~SequencePlayerTest() override { react = nullptr; }
    void Load(std::string_view clips) {
        Player->file = ParseAsset<Timeline>(std::string("<timeline>") + std::string(clips) + "</timeline>");
    }
    std::string Take() { return std::exchange(seen, {}); }
    std::string Step(double seconds = 0.1) {
        Engine.Step(1, seconds);
        return Take();
    }
};

TEST_F(SequencePlayerTest, ClipsRunInOrder) {
    Load(R"(<track><MarkClip Mark="a" start="0" seconds="0.2"/><MarkClip Mark="b" start="0.2" seconds="0.2"/></track>
            <track muted="true"><MarkClip Mark="m" seconds="9"/></track>
            <track kind="LoudTrack"><MarkClip Mark="c" Quiet="true" start="0.12" seconds="0.05"/><MarkClip Mark="d" Quiet="true" start="0.4"/></track>)");
    // The muted track's 9 seconds count for the length although its clip is never called.
    EXPECT_EQ(Player->Duration(), 9);
    Player->Timeline().Duration = 0.4;
    Player->Play();
    EXPECT_EQ(Take(), "a! b! c'! d'!");
    // The first step after Play shows time 0; only the next one moves on by 0.1.
    EXPECT_EQ(Step(), "a( ap a0.0/0.2");
    EXPECT_EQ(Step(), "ap a0.1/0.2");
    EXPECT_EQ(Step(), "c'( c') a) b( bp b0.0/0.2") << "a clip between two steps gets both calls";
    EXPECT_EQ(Step(), "bp b0.1/0.2");
    // Five seconds overshoot the end, so the time is held at 0.4 and b, begun at 0.2, is processed
    // at its full 0.2 before it ends.
    EXPECT_EQ(Step(5), "d'( bp b0.2/0.2 b) d') stopped");
    EXPECT_EQ(Player->Time(), 0.4);
    EXPECT_EQ(Step(), "");
    Player->Play();
    EXPECT_EQ(Take(), "a! b! c''! d''!");
}

TEST_F(SequencePlayerTest, PausingEndsClipsAndResumingStartsThem) {
    Load(R"(<track><MarkClip Mark="a" seconds="1" Quiet="true"/></track>)");
    Player->Play();
    Step();
    Player->Pause();
    EXPECT_EQ(Take(), "a)");
    EXPECT_EQ(Step(), "");
    Player->Resume();
    EXPECT_EQ(Take(), "a(");
    Step();
    EXPECT_NEAR(Player->Time(), 0.1, 1e-6);
    Player->Stop();
    Player->Stop();
    EXPECT_EQ(Take(), "a) stopped");
    Player->Play();
    Step();
    Object->Hide();
    EXPECT_EQ(Take(), "a) stopped");
    Object->Show();
    // Showing the object does not resume the play. Evaluate works without Play, and going back
    // from 0.5 to 0.2 stays inside the clip, so it starts just once.
    Player->Evaluate(0.5);
    Player->Evaluate(0.2);
    EXPECT_EQ(Take(), "a! a(");
}

TEST_F(SequencePlayerTest, AClipMayEndThePlay) {
    Load(R"(<track><MarkClip Mark="a" seconds="1"/><MarkClip Mark="b" seconds="1"/></track>)");
    react = [&](std::string_view call) {
        if (call == "p") Player->Stop();
    };
    Player->Play();
    // Stop runs inside a's prepare: b has already started, so it is ended too, but it is not
    // prepared and neither clip is processed.
    EXPECT_EQ(Step(), "a! b! a( b( ap a) b) stopped");
    react = [&](std::string_view call) {
        if (call == "(") throw InvalidOperation("no");
        if (call == "p") Object->Destroy();
    };
    Player->Play();
    // A clip whose start threw still gets its end, and the exception goes to the log, once for
    // each clip, instead of out of the step.
    EXPECT_TRUE(Step().ends_with("a) b) stopped"));
    const LogLine failed {LogLevel::Error, "Test.Clips.MarkClip.OnClipStart: no"};
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {failed, failed}));
}

TEST_F(SequencePlayerTest, EachPlayerHasItsOwnClips) {
    Load(R"(<track><MarkClip Target="child" Numbers="1, 2,3"/></track>)");
    Handle<SequencePlayer> copy = Duplicate(Player);
    auto clip = [](const Handle<SequencePlayer>& player) { return player->Timeline().Tracks[0].Clips[0].Asset.As<MarkClip>(); };
    EXPECT_EQ(clip(Player)->Target, Child);
    // Target is looked up by name under each player's own object, so the copy points to its own
    // child.
    EXPECT_EQ(clip(copy)->Target, copy->Object().Child("child"));
    EXPECT_EQ(clip(copy)->Numbers, (Array<int> {1, 2, 3}));
    for (const char* bad : {"<track><Missing/></track>", "<track><MarkClip Other='1'/></track>", "<track kind='MarkClip'/>",
                            "<track><MarkClip Quiet='no'/></track>"}) {
        EXPECT_THROW(Load(bad), FormatError) << bad;
    }
}

}  // namespace
