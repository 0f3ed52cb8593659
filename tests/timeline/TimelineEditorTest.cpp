#include "tests/timeline/TimelineFixture.h"

namespace game {
namespace {

using TimelineEditorTest = TimelineFixture;
using Amounts = std::vector<int64_t>;

TEST_F(TimelineEditorTest, LetsTheBattleGoOnAtTheFirstEndClipAndDeletesItselfLater) {
    Play("<OtherTimelineEnd seconds='1'/><OtherTimelineEnd start='2' PlayMode='AtStart'/>");
    GoTo(0.5);
    Editor->Pause(false);
    EXPECT_EQ(Stage.Ends, 0);
    Editor->Resume();
    GoTo(1);
    EXPECT_EQ(Stage.Ends, 1);
    GoTo(9);
    EXPECT_EQ(Editor->PlayFrame(), 270);
    GoTo(10);
    EXPECT_EQ(Stage.Ends, 1);
    EXPECT_FALSE(Editor);
}

TEST_F(TimelineEditorTest, CleansUpOnceHoweverItEnds) {
    const auto destroyWhilePaused = [&] {
        Editor->Pause(true);
        Editor->Object().Destroy();
    };
    const std::function<void()> endings[] {[&] { GoTo(10); }, [&] { Editor->Stop(); }, [&] { Editor->Hide(); },
                                           [&] { Editor->Object().Destroy(); }, destroyWhilePaused};
    Engine.Step();
    std::string before = Stage.Describe();
    for (const auto& end : endings) {
        Stage.Ends = 0;
        Play(R"(<ObjectCreate ObjectId="a" Obj="Spark"/> <UnitGhost seconds="20"/> <UnitOutline seconds="20" OffsetPos="2 2 1"/>
                <CameraUnitLight seconds="20"/> <PlayAudio seconds="20" Loop="true"/>
                <OtherFogController FogController="true" FogControllerMode="Adjust"/>
                <OtherInsertTimeline seconds="20" InserTimeline="Inner" StartReset="false"/>)",
             R"(<OtherTimeScale seconds="20" Scale="0.5" Curve="0 1"/>)");
        Engine.Step(4);
        EXPECT_EQ(Clock::Scale(), 0.5);
        EXPECT_TRUE(Fog::Current.IsOn);
        EXPECT_EQ(Stage.Sounding.size(), 1u);
        end();
        Engine.Step(2);
        EXPECT_EQ(Stage.Ends, 1);
        EXPECT_TRUE(Stage.Sounding.empty());
        EXPECT_EQ(Stage.Describe(), before);
    }
    EXPECT_TRUE(Engine.TakeLog().IsEmpty());
}

TEST_F(TimelineEditorTest, RunsTheEndActionWhenItStopsBeforeTheEndClip) {
    double stoppedAt = 0;
    Play("<OtherTimelineEnd seconds='5'/><UnitColor seconds='4' EndColor='#000000'/><PlayAudio seconds='4'/>");
    Editor->EndAction = {&Stage, [&](TimelineEditor& editor) { stoppedAt += editor.PlayTime(); }};
    GoTo(2);
    Editor->Stop();
    Engine.Step();
    EXPECT_EQ(stoppedAt, 2);
    EXPECT_EQ(Stage.Ends, 0);
    EXPECT_EQ(Caster->Model().color.R, 0.5f) << "neither the clip's end nor a reset";
    EXPECT_EQ(Stage.Sounding.size(), 1u) << "it rings out";
}

TEST_F(TimelineEditorTest, MayBeDestroyedByItsEndAction) {
    Play("<OtherTimelineEnd seconds='10'/><OtherTimeScale seconds='10' Scale='2'/><ObjectCreate ObjectId='a' Obj='Spark'/>");
    Editor->ClipEndAction = {&Stage, [&](TimelineEditor& editor) {
        ++Stage.Ends;
        editor.Object().Destroy();
    }};
    Engine.Step();
    Handle<SceneObject> effect = Created("a").MirrorObj;
    GoTo(10);
    Engine.Step();
    EXPECT_EQ(Stage.Ends, 1);
    EXPECT_EQ(Clock::Scale(), 1);
    EXPECT_FALSE(effect);
    EXPECT_TRUE(Engine.TakeLog().IsEmpty());
}

TEST_F(TimelineEditorTest, LogsAMissingSequencePlayer) {
    EXPECT_FALSE(World::Make("Empty")->Add<TimelineEditor>()->SetData(Parameter));
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Warning, "The timeline Empty has no SequencePlayer."}}));
}

TEST_F(TimelineEditorTest, PlaysEveryKindOfClipWithoutMapAndUnits) {
    std::string clips;
    int kinds = 0;
    for (const TypeInfo* type : AllTypes()) {
        if (type->Kind != TypeKind::Record || !type->Ops || !type->IsA(TypeOf<ClipAsset>())) continue;
        clips += "<" + std::string(type->Name) + " seconds='1'/>";
        ++kinds;
    }
    EXPECT_EQ(kinds, 35);
    Parameter = {.AffectedTargets = {nullptr, std::make_shared<TargetInfo>(nullptr, 5)}};
    Play(clips);
    for (double time : {0.0, 0.5, 10.0}) GoTo(time);
    EXPECT_EQ(Stage.Ends, 1);
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Warning, "Insert timeline fail, the instance is missing."}}));
}

TEST_F(TimelineEditorTest, APauseReleasesAllHitsAndEndsEffectsButKeepsOtherClips) {
    int paused = 0;
    Parameter.PauseAudioAction = {&Stage, [&](const AudioHandle&) { ++paused; }};
    Parameter.ResumeAudioAction = {&Stage, [&](const AudioHandle&) { --paused; }};
    Play(R"(<OtherDamageValue seconds="4" Hit="4"/> <UnitGhost seconds="4"/> <OtherInsertTimeline seconds="4" InserTimeline="Inner"/>
            <UnitMove seconds="4" Offset="-4 0 0"/> <ObjectCreate ObjectId="a" Obj="Spark"/> <PlayAudio seconds="4"/>
            <UnitMove seconds="4" HeroType="MainTarget" Offset="0 1 0" FollowTime="false"/> <OtherTimelineEnd seconds="9"/>)");
    GoTo(1);
    EXPECT_EQ(World::FindAll<TimelineEditor>().Count(), 2u);
    Editor->Pause(true);
    EXPECT_EQ(Main->Amounts(), Amounts(4, 250));
    EXPECT_TRUE(IsNear(Caster->WorldPosition(), {-3, 0}));
    EXPECT_EQ(Created("a").MainObject->Layer(), 31);
    EXPECT_EQ(paused, 1);
    Editor->Resume();
    GoTo(3);
    EXPECT_EQ(Main->Amounts().size(), 4u);
    EXPECT_TRUE(IsNear(Caster->WorldPosition(), {-1, 0}));
    EXPECT_TRUE(IsNear(Main->WorldPosition(), {2, 1})) << "it jumps once";
    EXPECT_EQ(Created("a").MainObject->Layer(), 0);
    EXPECT_EQ(paused, 0);
    EXPECT_EQ(Stage.Sounds.size(), 1u);
    EXPECT_FALSE(World::FindFirst<GhostTrail>());
    EXPECT_EQ(World::FindAll<TimelineEditor>().Count(), 1u);
}

TEST_F(TimelineEditorTest, PutsBackEachKindOfChangeAtTheEndClipOrWhenItsLastClipEnds) {
    Parameter.TargetMove = 0.5f;
    Play(R"(<UnitMove seconds="2" HeroType="MainAndAffectedTargets" Offset="0 1 0"/>
            <UnitMove start="2" seconds="2" HeroType="AffectedTargets" Offset="0 2 0"/>
            <UnitColor seconds="1" EndColor="#000000"/> <UnitColor seconds="9" IsPlay="false"/>
            <UnitScale start="0.1" seconds="2.9000001" Scale="2 2 2"/>
            <OtherTimelineEnd seconds="3"/>
            </track><track muted="true"><UnitColor seconds="9"/>)");
    Vector3 scaleAtEnd;
    Editor->ClipEndAction = {&Stage, [&](TimelineEditor&) { scaleAtEnd = Caster->LocalScale(); }};
    GoTo(2.9);
    EXPECT_TRUE(IsNear(Main->WorldPosition(), {2, 1}));
    EXPECT_EQ(Caster->Model().color, Color::Black);
    GoTo(3.5);
    EXPECT_TRUE(IsNear(Main->WorldPosition(), {2.5f, 0})) << "repelled";
    EXPECT_TRUE(IsNear(Second->WorldPosition(), {4, 2.5f}));
    EXPECT_EQ(Caster->Model().color, Color::White);
    EXPECT_GT(scaleAtEnd.X, 1.9f) << "a clip that ends with the end clip resets by itself";
    EXPECT_EQ(Caster->LocalScale(), Vector3::One);
    GoTo(4);
    EXPECT_TRUE(IsNear(Second->WorldPosition(), {4.5f, 0}));
    EXPECT_TRUE(IsNear(Caster->WorldPosition(), {-4, 0}));
}

TEST_F(TimelineEditorTest, SplitsAmountsByWeight) {
    const struct {
        std::string Clips;
        int64_t Total;
        Amounts Shown;
    } cases[] {
        {"<OtherDamageValue seconds='1' Hit='2'/><OtherDamageValue start='2' seconds='1' Weight='3'/>", 1000, {125, 125, 750}},
        {"<OtherRecoverHP seconds='3' Hit='3'/>", 100, {33, 33, 34}},
        {"<OtherDamageValue start='1' Hit='3'/>", 100, {33, 33, 34}},
        {"<OtherDamageValue Weight='0'/><OtherDamageValue start='1' Weight='0'/>", 100, {100, 100}},
        {"<OtherDamageValue Hit='2'/>", (1ll << 60) + 1, {1ll << 59, (1ll << 59) + 1}},
        {"<OtherDamageValue/><OtherDamageValue IsPlay='false'/><OtherDamageValue TargetType='AffectedTargets'/>", 7, {7}},
    };
    for (const auto& one : cases) {
        Main->Numbers.clear();
        Parameter = Stage.Cast(Caster, {Main, Second}, one.Total);
        Play(one.Clips);
        for (double time = 0; Editor; time += 0.5) GoTo(time);
        EXPECT_EQ(Main->Amounts(), one.Shown) << one.Clips;
        EXPECT_TRUE(Main->Numbers.back().IsLast);
        EXPECT_EQ(Main->Numbers.back().IsHeal, one.Clips.starts_with("<OtherRecoverHP"));
    }
}

TEST_F(TimelineEditorTest, ShowsEachHitWhenItIsDue) {
    Play("<OtherDamageValue seconds='1' Hit='3'/><OtherPlayHurtVoice/>");
    for (auto [time, hits] : {std::pair {0.0, 1u}, {0.3, 1u}, {0.5, 2u}, {0.7, 3u}, {1.0, 3u}}) {
        GoTo(time);
        EXPECT_EQ(Third->Numbers.size(), hits) << time;
    }
    EXPECT_EQ(Third->HurtVoices, 1);
}

TEST_F(TimelineEditorTest, AFadeOutEndsOnlyTheObjectsThatItFound) {
    Play(R"(<ObjectCreate ObjectId="a" Obj="Spark"/> <ObjectRemove start="0.2" ObjectId="a" RemoveMode="FadeOut"/>
            <ObjectCreate start="0.4" ObjectId="a" Obj="Spark"/> <ObjectRemove start="2" ObjectId="a" RemoveMode="FadeOut"/>)");
    Engine.Step(10);
    Handle<SceneObject> first = Created("a").MirrorObj;
    Engine.Step(60);
    EXPECT_FALSE(first);
    ASSERT_EQ(Editor->GetObjectInfos("a").Count(), 1u) << "its particles still fly";
    Engine.Step(10);
    EXPECT_TRUE(Editor->GetObjectInfos("a").IsEmpty());
    EXPECT_EQ(World::FindAll<Particles>().Count(), 1u) << "only the map's";
}

TEST_F(TimelineEditorTest, DestroysAnInsertedObjectThatIsNoTimeline) {
    Play("<OtherInsertTimeline seconds='1' InserTimeline='Spark'/>");
    GoTo(0);
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Warning, "Insert timeline fail, Inser TimelineEditor is null."}}));
    EXPECT_EQ(World::FindAll<Particles>().Count(), 1u) << "only the map's";
}

TEST_F(TimelineEditorTest, AnInsertedTimelineStartsFreshAndSharesTheTargets) {
    Play(
        "<UnitColor seconds='9' StartColor='#000000' FollowTime='false'/><OtherMapActive/>"
        "<OtherInsertTimeline start='0.1' seconds='1' InserTimeline='Inner'/>",
        "<OtherDamageValue seconds='5' Hit='2'/>");
    Engine.Step(2);
    EXPECT_FALSE(Stage.Map->BattleMap->IsShown());
    Engine.Step(5);
    EXPECT_TRUE(Stage.Map->BattleMap->IsShown());
    EXPECT_EQ(Second->Amounts(), Amounts {500});
    Engine.Step(30);
    EXPECT_EQ(Second->Amounts(), (Amounts {500, 500}));
    EXPECT_EQ(Stage.Ends, 0);
}

TEST_F(TimelineEditorTest, ATimeScaleClipNeverStopsTheClockNorStartsIt) {
    Play("<OtherTimeScale seconds='1' Scale='0' Curve='0 0 2 2; 0.5 1 2 2'/><OtherTimeScale start='2' seconds='1' Scale='3'/>");
    Clock::SetScale(2);
    GoTo(0.25);
    EXPECT_NEAR(Clock::Scale(), 1, 1e-4);
    GoTo(0.9);
    EXPECT_EQ(Clock::Scale(), 0.05);
    GoTo(1);
    EXPECT_EQ(Clock::Scale(), 2);
    Clock::SetScale(0);
    GoTo(2);
    EXPECT_EQ(Clock::Scale(), 0);
    Clock::SetScale(1.5);
    for (double time : {2.5, 3.0}) GoTo(time);
    EXPECT_EQ(Clock::Scale(), 1.5);
}

TEST_F(TimelineEditorTest, ATimeScaleClipPutsBackWhatItFoundWhateverCameBetween) {
    for (double between : {0.0, 3.0}) {
        Clock::SetScale(2);
        Play("<OtherTimeScale seconds='1' Scale='0.5'/>");
        GoTo(0.5);
        Clock::SetScale(between);
        GoTo(0.6);
        EXPECT_EQ(Clock::Scale() == 0, between == 0);  // a pause stays one
        Editor->Stop();
        EXPECT_EQ(Clock::Scale(), 2) << between;
    }
}

TEST_F(TimelineEditorTest, TheAudioTrackHandsOnOffsetAndSpeed) {
    Play("</track><track kind='NXAudioTrack'><PlayAudio seconds='2' clipIn='0.5' speed='1.5' Volume='0.25' PlayType='Voice'/>");
    GoTo(1);
    ASSERT_EQ(Stage.Sounds.size(), 1u);
    const AudioInfo& sound = Stage.Sounds[0];
    EXPECT_EQ(std::tuple(sound.Type, sound.StartTime, sound.Pitch, sound.Volume),
              std::tuple(TimelineEnum::AudioType::Voice, 0.5f, 1.5f, 0.25f));
    GoTo(2);
    EXPECT_TRUE(Stage.Sounding.empty());
}

}  // namespace
}  // namespace game
