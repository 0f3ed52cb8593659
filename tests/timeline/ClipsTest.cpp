/*
 * Plays short timelines, written as XML clips, on a small stage and compares what they do to
 * camera, units, effects and scene with values worked out by hand. Most tests pass a list of cases
 * to Check, which plays each one in steps and reads a single vector at its end; the others call
 * Play and GoTo themselves. The expected numbers rest on the fixture's places: the caster stands
 * at (-4, 0), the main target at (2, 0), the second at (4, 0) and the third at (6, 3). Many x
 * values have the opposite sign of their offset, because the caster's side mirrors them.
 */
#include "tests/timeline/TimelineFixture.h"
#include "timeline/SkeletonOutline.h"

namespace game {
namespace {

class ClipsTest : public TimelineFixture {
protected:
    struct Case {
        std::string Clips;
        double Time;
        Vector3 Wanted;
    };

    /// Plays each case on a reset stage: at 0, at half its time, at its time. The skill ends only at 10 seconds, so nothing is undone
    /// before.
    void Check(std::initializer_list<Case> cases, const std::function<Vector3()>& read) {
        for (const Case& one : cases) {
            Play(one.Clips + "<OtherTimelineEnd seconds='10'/>");
            // The step at half time matters to cases with two clips: at a time of 2, a clip that
            // starts at 1 is met at its very start, after the first has done its work. A time of 0
            // just goes to 0 three times.
            for (double share : {0.0, 0.5, 1.0}) GoTo(one.Time * share);
            EXPECT_TRUE(IsNear(read(), one.Wanted)) << one.Clips << " at " << one.Time;
            // The timeline ends before the stage is reset, so that the next case starts from the
            // original places.
            Editor->Stop();
            Stage.Reset();
        }
    }
};

TEST_F(ClipsTest, MovesTheCamera) {
    Check(
        {{"<CameraMove seconds='1' Offset='2 5 1' UseY='false'/>", 1, {-2, 0, 1}},
         {"<CameraMove seconds='1' Offset='4 0 0' MirrorX='false' Power='2' Hight='1'/>", 0.5, {1, 1}},
         {"<CameraMove seconds='1' StartOffset='1 1 0' UseY='false'/>", 0, {1, 0}},
         {"<CameraMove seconds='1' MoveType='FollowCaster' TargetReferPoint='ImageTop' Offset='3 0 0' FollowTime='false'/>", 0, {-7, 2}},
         {"<CameraMove seconds='1' MoveType='FollowCaster' Offset='3 0 0' ReferTargetMirror='true'/>", 1, {-1, 0}},
         {"<CameraMove seconds='1' MoveType='FollowTargetsCenter'/>", 1, {4, 1}},
         {"<CameraMove seconds='1' MoveType='FollowCasterAndMainTargetCenter'/>", 1, {-1, 0}},
         {"<ObjectCreate ObjectId='a' Obj='Spark'/><CameraMove seconds='1' MoveType='FollowObject' ObjectId='a'/>", 1, {-4, 0}},
         {"<CameraMove MoveType='ToWorldPosition' Offset='0 4 4'/><CameraMove start='1' seconds='2' MoveType='BackToOrigin' UseZ='false'/>",
          2,
          {0, 2, 4}}},
        [&] { return Stage.Map->CameraControlLocalPosition(); });
    // With no main target to follow, the offset counts from zero.
    Parameter.MainTarget = nullptr;
    Check({{"<CameraMove seconds='1' MoveType='FollowMainTarget' Offset='0 3 0'/>", 1, {0, 3}}},
          [&] { return Stage.Map->CameraControlLocalPosition(); });
}

TEST_F(ClipsTest, TurnsAndShakesTheCamera) {
    // Halfway to (10, 30, 20), with y and z mirrored but not x. In the second case the camera
    // returns from 350 by the long way, through 175, unlike a unit, which by default takes the
    // nearest angle.
    Check({{"<CameraRotation seconds='2' RotationType='RotateToAngle' Offset='10 30 20'/>", 1, {5, -15, -10}},
           {"<CameraRotation Offset='350 0 0'/><CameraRotation start='1' seconds='2' RotationType='BackToOriginal'/>", 2, {175, 0}}},
          [&] { return Stage.Map->CameraControlLocalAngle(); });
    // The units' models turn with the camera, but by half a turn less: 200 - 180 = 20.
    Check({{"<CameraRotation Offset='0 200 0' MirrorY='false'/>", 0, {0, 20}}},
          [&] { return Third->Model().Object().WorldRotation().Angles(); });
    // The shake follows a sine. At 0.125 with speed 2 a quarter of a wave has passed, so the full
    // amplitude shows. At 0.75 the sine is -1 and the linear curve 0.75, which gives -0.75; the
    // AmplitudeX of 9 is ignored in Curve mode. After the end the offset is zero again.
    Check({{"<CameraShake seconds='1' Speed='2' AmplitudeX='0.3' AmplitudeY='0.1'/>", 0.125, {-0.3f, 0.1f}},
           {"<CameraShake seconds='1' AmplitudeType='Curve' AmplitudeX='9' AmplitudeCurveY='linear'/>", 0.75, {0, -0.75f}},
           {"<CameraShake seconds='1' AmplitudeX='1'/>", 1.5, {}}},
          [&] { return Stage.Map->CameraShakeParent->Position(); });
}

TEST_F(ClipsTest, MovesUnits) {
    // This size outlasts the reset between the cases. It doubles the offset from a target, so (1,
    // 1) from (2, 0) leads to (0, 2), but not CastDirection, which stops 1 short of the target.
    Main->SetBaseLocalScale({2, 2, 1});
    Check({{"<UnitMove seconds='1' MoveType='ToMainTarget' CastDirection='1 0 0'/>", 1, {1, 0}},
           {"<UnitMove seconds='1' MoveType='ToMainTarget' Offset='1 1 0'/>", 1, {0, 2}},
           {"<UnitMove seconds='1' MoveType='ToMainTarget' Offset='1 0 0' ReferTargetMirror='true' ReferTargetBaseScaleX='false'/>",
            1,
            {1, 0}},
           {"<UnitMove seconds='1' HeroType='MainTarget' Offset='0 2 0'/><UnitMove seconds='1' MoveType='ToMainTarget'/>", 1, {2, 2}},
           {"<UnitMove seconds='1' HeroType='MainTarget' Offset='0 2 0'/><UnitMove seconds='1' MoveType='ToMainTarget' "
            "DynamicFollow='false'/>",
            1,
            {2, 0}},
           {"<UnitMove seconds='1' Shift='1' Hight='2' HightPower='0.25'/>", 0.25, {-4.7071f, 2}},
           {"<UnitMove seconds='1' ChangeMode='Curve' Offset='-2 0 2' CurveX='0 5' Hight='3'/>", 0.5, {-2, 3, 1}},
           {"<UnitMove seconds='1' StartOffset='1 0 0'/>", 0, {-5, 0}},
           {"<UnitMove seconds='1' StartOffset='1 0 0' Offset='0 1 0' FollowTime='false'/>", 0, {-4, 1}},
           {"<UnitMove MoveType='ToWorldPosition'/><UnitMove start='1' seconds='2' MoveType='BackToOrigin' StartOffset='0 9 0'/>",
            2,
            {-2, 0}}},
          [&] { return Caster->WorldPosition(); });
    // A repelled unit is pushed by TargetMove, so after half the time the second target is at 4 +
    // 1 = 5.
    Parameter.TargetMove = 2;
    Check(
        {{"<UnitRepel seconds='1'/>", 0.5, {5, 0}},
         {"<UnitDiffusion seconds='1' HeroType='AffectedTargets' TargetType='MainTarget' Distance='2' Curve='0 1.5'/>", 0.5, {7, 0}},
         {"<UnitDiffusion seconds='1' HeroType='AffectedTargets' TargetType='TargetsCenter' Distance='2' Curve='flat' FollowTime='false'/>",
          0,
          {4, -2}},
         {"<UnitDiffusion HeroType='AffectedTargets' TargetType='WorldPosition' Position='4 0 0' Distance='2'/>", 0, {4, 0}}},
        [&] { return Second->WorldPosition(); });
}

TEST_F(ClipsTest, TurnsScalesAndShakesUnits) {
    const std::string turned = "<UnitRotation Offset='350 0 0'/>";
    Check({{"<UnitRotation seconds='2' Offset='10 20 30'/>", 1, {5, 10, -15}},
           {turned + "<UnitRotation start='1' seconds='2' RotationType='BackToOriginal'/>", 2, {-5, 0}},
           {turned + "<UnitRotation start='1' seconds='2' RotationType='BackToOriginal' UseNearestAngle='false'/>", 2, {175, 0}},
           {turned + "<UnitRotation start='1' RotationType='RotateToAngle' Offset='0 7 0' UseX='false'/>", 2, {350, 7}}},
          [&] { return Caster->LocalRecordAngle(); });
    // Half a turn about the image's centre, 1 above the feet, takes the model's origin from y 0 to
    // 2. A pivot of 1, mirrored to x = -5, takes it from -4 to -6.
    Check({{"<UnitRotation seconds='2' Offset='0 0 360' TargetReferPoint='ImageCenter'/>", 1, {-4, 2}},
           {"<UnitRotation seconds='2' Offset='0 0 360' Pivot='1 0 0'/>", 1, {-6, 0}},
           {"<UnitRotation seconds='2' Offset='0 0 180' TargetReferPoint='NamedBone' TargetReferBone='hand'/>", 2, {-4, 0}},
           {"<UnitScale seconds='2' Scale='3 3 1' TargetReferPoint='ImageTop'/>", 1, {-4, -2}}},
          [&] { return Caster->Model().Object().WorldPosition(); });
    // Scales multiply: 2 * 2 = 4 and 2 * 3 = 6 in x, while y keeps the first 2 because UseY is
    // off.
    Check({{"<UnitScale Scale='2 2 1'/><UnitScale start='1' Scale='2 2 1' UseY='false'/>", 2, {4, 2, 1}},
           {"<UnitScale Scale='2 2 1'/><UnitShadowScale seconds='2' Scale='3 0.5' UseY='false'/>", 2, {6, 2, 1}}},
          [&] { return Caster->ShadowScale->Scale(); });
    // Two values are read as one vector: the shadow's x and its alpha. With FollowTime the alpha
    // falls from 1 towards EndAlpha, a quarter of the way after 1 of 4 seconds; without it Alpha
    // applies at once.
    Check({{"<UnitShadowMove seconds='2' Offset='1 0 0'/><UnitShadowAlpha seconds='4' EndAlpha='0'/>", 1, {-0.5f, 0.75f}},
           {"<UnitShadowAlpha seconds='4' EndAlpha='0' Alpha='0.3' FollowTime='false'/>", 1, {0, 0.3f}}},
          [&] { return Vector3(Caster->ShadowPosition->Position().X, Caster->ShadowPic->color.A); });
    // AmplitudeCurveXs holds one curve for each affected target, and the third target takes the
    // second one. A shake of the main target leaves it still.
    Check({{"<UnitShake seconds='1' TargetType='AffectedTargets' AmplitudeType='Curve' AmplitudeCurveXs='0 2, 0 2' AmplitudeCurveY='0 1'/>",
            0.25,
            {-2, 1}},
           {"<UnitShake seconds='1' TargetType='MainTarget' AmplitudeX='1'/>", 0.25, {}}},
          [&] { return Third->Shake->Position(); });
}

TEST_F(ClipsTest, PlacesAndMovesEffects) {
    // Doubles the offset at which an effect is created: -4 - 2 * 1 = -6 and 2 * 0.5 = 1.
    Caster->SetBaseLocalScale({2, 2, 1});
    auto create = [](const std::string& settings) { return "<ObjectCreate ObjectId='a' Obj='Spark' " + settings + "/>"; };
    const std::string three = "AmountType='FixedCount' Amount='3' ";
    Check({{create("Offset='1 0.5 0'"), 0, {-6, 1}},
           {create("AmountType='AllTargetsCount' PositionType='EachTargetPosition' TargetReferPoint='SkeletonCenter'"), 0, {6, 3.8f}},
           {create("AmountType='AffectedCount' PositionType='AffectedPosition' Offset='0 1 0' CreateUseY='false'"), 0, {6, 0}},
           {create("PositionType='CameraPosition' Offset='1 0 5'"), 0, {-1, 1, -5}},
           {create("FollowParent='true'") + "<UnitMove start='1' Offset='0 1 0'/>", 1, {-4, 2}},
           {create("UseMove='true' MoveType='ToMainTarget' CastDirection='1 0 0' seconds='1'"), 1, {1, 0}},
           {create("UseMove='true' MoveStartOffset='1 0 0' MoveFollowTime='false' Hight='5' seconds='1'"), 0.5, {-5, 0}},
           {create("") + "<ObjectMove ObjectId='a' start='1' StartOffset='1 0 0' FollowTime='false'/>", 1, {-4, 0}},
           {create(three) + "<ObjectMove ObjectId='a' start='1' seconds='2' MoveType='ToEachTarget'/>", 2, {1, 1.5f}},
           {create(three) + "<ObjectMove ObjectId='a' start='1' seconds='2' MoveType='ToEachAffected'/>", 3, {0, 0}}},
          [&] { return Editor->GetObjectInfos("a").Last()->WorldPosition(); });
    Check({{create("UseRotation='true' RotationOffset='10 20 30' seconds='2'"), 1, {5, -10, 15}},
           {create("UseRotation='true' RotationOffset='0 0 350'") +
                "<ObjectRotation ObjectId='a' start='1' seconds='2' RotationType='BackToOriginal'/>",
            2,
            {0, 0, -5}}},
          [&] { return Created("a").LocalRecordAngle(); });
    // The effect's holder is turned round and has the caster's size: (-2, 2, -1).
    Check({{create("UseScale='true' Scale='2 2 1'") + "<ObjectScale ObjectId='a' start='1' seconds='2' Scale='4 9 1' UseY='false'/>",
            2,
            {-6, 4, -1}}},
          [&] { return Created("a").MainObject->WorldMatrix().Turn(Vector3::One); });
}

TEST_F(ClipsTest, TintsAndRestagesTheScene) {
    // The caster is among its own targets here, so that NoEffectWhenAttacker has somebody to
    // spare: it stays white while the main target is tinted.
    Parameter = Stage.Cast(Caster, {Caster, Main});
    Play(R"(<UnitColor seconds="2" HeroType="MainAndAffectedTargets" NoEffectWhenAttacker="true" EndColor="#FF000000"/>
            <OtherSetBattleMapColor seconds="2" EndColor="#000000" FollowTime="false"/>
            <OtherSetPanoramicImage seconds="2" ImageType="SetBackground" EndColor="#FFFFFF00"/>
            <OtherLightActive seconds="2" PlayMode="AtEnd"/> <CameraUnitLight seconds="2" Intensity="3"/>
            <OtherFogController FogController="true" FogControllerMode="Adjust" FogMode="Exponential" FogExponentialDensity="0.5"/>
            <OtherFogController seconds="2" PlayMode="AtEnd"/>)");
    GoTo(1);
    MapInfo& map = *Stage.Map;
    EXPECT_EQ(Caster->Model().color, Color::White);
    // Halfway from white to a red with alpha 0. The shadow fades along with the model.
    EXPECT_EQ(Main->Model().color, (Color {1, 0.5f, 0.5f, 0.5f}));
    EXPECT_EQ(Main->ShadowPic->color.A, 0.5f);
    // Without FollowTime the map is fully black already at 1. The change reaches sprites and
    // particle materials, but not the Unused child.
    EXPECT_EQ(map.BattleMap->Child("Ground")->Get<SpriteView>()->color, Color::Black);
    EXPECT_EQ(map.BattleMap->Child("Unused")->Get<SpriteView>()->color, Color::White);
    EXPECT_EQ(map.BattleMap->Child("Air")->Get<Particles>()->material->GetColor("_Color"), Color::Black);
    EXPECT_TRUE(map.Background->IsShown() && !map.Foreground->IsShown() && map.LightControl->IsShown());
    EXPECT_EQ(map.Background->color.A, 0.5f);
    EXPECT_EQ(map.CameraTransform()->Below<Light>()->strength, 3);
    EXPECT_EQ(std::tuple(Fog::Current.IsOn, Fog::Current.Density, Fog::Current.End), std::tuple(true, 0.5f, 0.0f));
    // At the end the light control and the fog are switched off by their AtEnd clips, and the
    // light at the camera is removed.
    GoTo(2);
    EXPECT_FALSE(map.LightControl->IsShown() || Fog::Current.IsOn || map.CameraTransform()->Below<Light>());
}

TEST_F(ClipsTest, ACasterIsNotInterruptedAsATarget) {
    Play("<UnitAction seconds='2' ActionType='at1' FlipX='true'/>");
    GoTo(0);
    // Play puts a new timeline into Editor, so the handle keeps the first one, which has to be
    // stopped by itself later. From here on GoTo moves only the second.
    Handle<TimelineEditor> casting = Editor;
    Parameter = Stage.Cast(Main, {Caster});
    Play("<UnitAction seconds='2' HeroType='MainTarget' ActionType='Custom' ActionName='dg'/>");
    GoTo(0);
    EXPECT_EQ(Caster->Model().Current(), "at1");
    EXPECT_EQ(Caster->Model().ScaleX, -1);
    // Only once its own cast has ended does the caster take the action meant for it as a target.
    // When that ends too, it goes back to its resting animation.
    casting->Stop();
    GoTo(1);
    EXPECT_EQ(Caster->Model().Current(), "dg");
    GoTo(2);
    EXPECT_EQ(Caster->Model().Current(), "fp");
}

TEST_F(ClipsTest, PlaysAnimationsByFrames) {
    EXPECT_EQ(Caster->SetAnimation(SetAnimationInfo::WaitAnimationInfo()), 0) << "it rests already";
    // The result is the length in seconds: 30 frames, from 15 to 45, take 1.
    EXPECT_EQ(Caster->SetAnimation({.StartFrame = 15, .EndFrame = 45, .ActionName = "at1"}), 1);
    // An unknown name gives length 0 and a warning and leaves at1 playing, but the loop and speed
    // of the request are still applied.
    EXPECT_EQ(Caster->SetAnimation({.ActionName = "none", .Loop = true, .TimeScale = 2}), 0);
    EXPECT_EQ(Engine.TakeLog(), (Array<LogLine> {{LogLevel::Warning, Caster->Object().Name() + " has no animation \"none\"."}}));
    EXPECT_EQ(std::tuple(Caster->Model().Current(), Caster->Model().loop, Caster->Model().speed), std::tuple("at1", true, 2.0f));
}

TEST_F(ClipsTest, ANewModelBeginsToRest) {
    Handle<SceneObject> old = Caster->Model().Object();
    Caster->SetModel(old, false);
    EXPECT_EQ(Caster->Model().Current(), "fp");
}

TEST_F(ClipsTest, OutlinesWithARingOfCopies) {
    Play("<UnitOutline seconds='1' OffsetPos='3 2 0' DrawDelta='0.25'/>");
    Engine.Step(2);
    auto copies = World::FindAll<SkeletonOutlineRenderer>();
    ASSERT_EQ(copies.Count(), 16u);
    // Offsets count in hundredths: (3, 2), mirrored in x, puts the first copy 0.03 left of the
    // caster and 0.02 above.
    EXPECT_TRUE(IsNear(copies[0]->Object().WorldPosition(), {-4.03f, 0.02f}));
    EXPECT_TRUE(IsNear(copies[0]->Object().Scale(), Vector3::One * 0.01f));
    // Without an offset in x and y there is no ring to draw, so after the next step a single copy
    // remains of the 16.
    World::FindFirst<SkeletonOutline>()->offsetPos = {0, 0, 0.1f};
    Engine.Step();
    EXPECT_EQ(World::FindAll<SkeletonOutlineRenderer>().Count(), 1u);
}

}  // namespace
}  // namespace game
