/*
 * Tests the widgets that show heroes, monsters, teams, rewards and stats, together with the
 * effects around them. Many of them load assets over time, so a typical test builds a widget from
 * a small template, gives it data, lets client time pass and then looks at the model, image or
 * text. Several tests issue a second request before the first has arrived, or look in the middle
 * of an animation, so the lengths of the waits are part of what is tested. Model, sprite and
 * material checks read the live objects and not the data that was set.
 */
#include "core/GData.h"
#include "core/Widgets.h"
#include "engine/animation/StatePlayer.h"
#include "engine/platform/Application.h"
#include "engine/render/Particles.h"
#include "engine/skeleton/RigView.h"
#include "engine/template/Template.h"
#include "protocol/records/Teams.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/widgets/Samples.h"
#include "ui/widgets/effects/MaterialControllers.h"
#include "ui/widgets/effects/Performance.h"
#include "ui/widgets/effects/ScreenClickEffect.h"
#include "ui/widgets/effects/Tweens.h"
#include "ui/widgets/figures/BossView.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/figures/HeroSDObj.h"
#include "ui/widgets/figures/SkeletonAnimationControl.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/layout/LayoutFit.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"
#include "ui/widgets/rewards/SlotRow.h"
#include "ui/widgets/stats/StatLines.h"
#include "ui/widgets/teams/TeamStrip.h"

using namespace game;

namespace {

constexpr uint32_t kHero = 10001, kOtherHero = 10005, kBoss = 20101;

class Figures : public TestClient {
protected:
    Owner Caller;

    // Parses a layout, places a copy on the main canvas and returns the T at its root or below it.
    // T need not be the root, as the layout for the click effect shows.
    template <class T>
    Handle<T> Make(std::string_view layout) {
        // Kept in the fixture so that the template outlives this call, together with what was made
        // from it.
        Asset<Template> page = _pages.Emplace(Template::Parse(layout, "Assets/Page.xml"));
        return Duplicate(page->Root(), GData::MainCanvas)->template Below<T>(true);
    }
    // Gives a loaded model in its idle animation. Each call builds a new figure, so two calls
    // return two independent models.
    Handle<RigView> Model() {
        auto figure = Make<HeroSDObj>("<HeroSDObj/>");
        figure->SetData(kHero, {});
        Pass(0.2);
        return figure->SkeletonModel();
    }
    // Some heroes have only a still picture; tests that need a skeleton take the first row that
    // has one.
    static Row<HeroBookSetting> WithModel() {
        return FirstRow(Tables().HeroBook, [](auto& row) { return row.HaveSkeleton; });
    }
    static Handle<Image> ImageIn(const Handle<Component>& widget, std::string_view name) {
        return widget->Object().Find(name)->Get<Image>();
    }

private:
    Array<Asset<Template>> _pages;
};

// When requests overlap, only the last may be placed, but the end callback of the overtaken one
// still has to run.
TEST_F(Figures, ASlotPlacesOnlyTheNewestRequestAndKeepsTheOthers) {
    AssetSlot<Template> slot;
    Array<Text> placed, ended;
    auto request = [&](const Text& name) {
        // The name is captured by value because the callbacks can run long after this call has
        // returned.
        slot.Request(GameDefine::HeroSDPath(name), {&Caller, [&, name](Asset<Template>) { placed.Add(name); }},
                     {&Caller, [&, name] { ended.Add(name); }});
    };
    request("10001");
    request("10005");
    EXPECT_TRUE(slot.IsLoading());
    Pass(0.2);
    EXPECT_EQ(placed, Array<Text> {"10005"});
    // Both requests have ended although only one was placed, so a caller that waits for the end is
    // not left hanging.
    EXPECT_EQ(ended.Count(), 2u);

    request("10002");
    request("10001");
    // 10001 was loaded in the first round though it was not placed. The slot kept it, so this
    // request is served at once and overtakes 10002.
    EXPECT_FALSE(slot.IsLoading());
    Pass(0.2);
    EXPECT_EQ(placed, (Array<Text> {"10005", "10001"}));
}

TEST_F(Figures, APictureShowsOnlyItsLatestRequestAlsoWhenItWasHidden) {
    auto picture = Make<HeroPicObj>(R"(<HeroPicObj hidden="true"/>)");
    // Asks for the model and directly afterwards for another hero's still picture, all while
    // hidden. Only the second may be visible once the widget is shown.
    picture->SetData(WithModel(), true);
    picture->SetData(kOtherHero, false);
    EXPECT_TRUE(picture->isLoading());
    Pass(0.2);
    picture->Show();
    EXPECT_FALSE(picture->Object().Below<RigView>());
    EXPECT_TRUE(ImageIn(picture, "_heroBody")->IsEnabled());

    picture->SetFacePic("041");
    EXPECT_EQ(ImageIn(picture, "_heroFace")->SpriteName(), "041");
    // An unknown face switches off the face alone; the body stays.
    picture->SetFacePic("999");
    EXPECT_FALSE(ImageIn(picture, "_heroFace")->IsEnabled());
    EXPECT_TRUE(ImageIn(picture, "_heroBody")->IsEnabled());

    picture->SetData(WithModel(), true);
    // Available without any wait, since the model asked for at the start was kept when its request
    // was overtaken.
    Handle<RigView> model = picture->HeroSkeleton();
    EXPECT_TRUE(model) << "the overtaken load was kept";
    EXPECT_FALSE(ImageIn(picture, "_heroBody")->IsEnabled());
    picture->SetData(WithModel(), true);
    // The handle still points to a living object, so the same data again did not rebuild the
    // model.
    EXPECT_TRUE(model);
}

TEST_F(Figures, APictureIdlesAgainWhenTheLastTapsAnimationEnds) {
    auto picture = Make<HeroPicObj>("<HeroPicObj/>");
    picture->SetData(WithModel(), true);
    Pass(0.2);
    const Handle<RigView> model = picture->HeroSkeleton();
    // The second tap comes at 0.7 of the animation's length and restarts it. At 1.4 lengths it
    // must still play, although the first run would have ended at 1.0; an end left over from the
    // first tap would bring the idle too early. At 1.9 it is over, as the second run ends at 1.7.
    for (int tap = 0; tap < 2; ++tap) {
        picture->HeroPicClick();
        Pass(model->Length("sp") * 0.7);
        EXPECT_EQ(model->Current(), "sp");
    }
    Pass(model->Length("sp") * 0.5);
    // A face that does not exist must leave the idle animation as it is.
    picture->ChangeFace("missing", "");
    EXPECT_EQ(model->Current(), "fp");
    EXPECT_TRUE(model->loop);
}

// Clearing while a load is under way means that no model appears later, yet the end callback runs
// exactly once.
TEST_F(Figures, ClearingAFigureDropsItsLoadButRunsTheEnd) {
    auto figure = Make<HeroSDObj>("<HeroSDObj/>");
    int ends = 0;
    figure->SetSkeleton(kHero, 1, "", {&Caller, [&] { ++ends; }});
    EXPECT_FALSE(figure->LoadComplete());
    figure->Clear();
    EXPECT_TRUE(figure->LoadComplete());
    Pass(0.2);
    EXPECT_FALSE(figure->SkeletonModel());
    EXPECT_EQ(ends, 1);
}

TEST_F(Figures, AFigureAttacksOnceAndCanBePressed) {
    auto figure = Make<HeroSDObj>("<HeroSDObj/>");
    int presses = 0;
    figure->ClickAction = {&Caller, [&] { ++presses; }};
    figure->SetData(kHero, {.Animation = "at2"});
    Pass(0.3);
    EXPECT_EQ(figure->SkeletonModel()->Current(), "at2");
    Pass(1);
    // The attack does not loop and gives way to the idle animation by itself.
    EXPECT_EQ(figure->SkeletonModel()->Current(), "fp");
    // An unknown animation gives a waiting time of 0, so a caller does not wait for something that
    // is not playing.
    EXPECT_EQ(figure->PlayAniToWait(0, "missing"), 0);
    Press("_btn");
    EXPECT_EQ(presses, 1);
}

// Effects are placed by the skeleton's bones, which exist only after the model has loaded, hence
// the wait before each check.
TEST_F(Figures, AMonstersEffectsSitAtItsBonesAndGoWithIt) {
    auto figure = Make<HeroSDObj>("<HeroSDObj/>");
    figure->SetData(Tables().Monster.Find(kBoss), {.UIEffect = true});
    Pass(0.3);
    ASSERT_TRUE(figure->Object().Child("t"));
    EXPECT_NEAR(figure->Object().Child("t")->WorldPosition().Y, figure->GetSkeletonBonePosition("top").Y, 15);
    EXPECT_EQ(figure->Object().Child("b")->Scale().X, 150);

    figure->SetData(*Tables().Monster.begin(), {.UIEffect = true});
    Pass(0.3);
    // The second monster brings no particles, so any found here would be left over from the first.
    EXPECT_FALSE(figure->Object().Below<Particles>());
}

TEST_F(Figures, EventsDriveTheModelOfTheirKey) {
    auto control = Make<SkeletonAnimationMutiControl>("<SkeletonAnimationMutiControl/>");
    Handle<RigView> replaced = Model(), model = Model();
    // No model is registered under key 1 yet, and the event must simply pass.
    control->Call("AniPlayMuti", {.Text = "wk", .Int = 1});
    control->SetSkeletonAnimationMuti(1, replaced);
    // Registering the same key again replaces the earlier model. Events for key 1 then reach only
    // the new one, and the first keeps idling.
    control->SetSkeletonAnimationMuti(1, model);

    control->Call("AniPlayMuti", {.Text = "at1", .Int = 1, .Float = 0.2f});
    EXPECT_EQ(model->Current(), "at1");
    EXPECT_FALSE(model->loop);
    EXPECT_EQ(replaced->Current(), "fp");
    control->Call("AniPlayMuti", {.Text = "wk", .Int = 1});
    EXPECT_TRUE(model->loop) << "as it was before";

    control->Call("AniPlayFadeOutMuti", {.Int = 1, .Float = 2});
    Pass(0.5);
    // A quarter of the two-second fade has passed: 1 - 0.5 / 2 = 0.75.
    EXPECT_NEAR(model->Alpha, 0.75, 0.05);
    Pass(2);
    EXPECT_EQ(model->Alpha, 0);
}

TEST_F(Figures, AReplacementMaterialIsUsedOnlyWhileItIsEnabled) {
    Handle<RigView> model = Model();
    model->material = Material::Make("Cutoff");
    auto replacement = model->Object().Add<SkeletonMaterialReplacement>();
    // The lists are matched by index. The model's material is the second original, so Grey is the
    // one to expect and not Dissolve.
    replacement->OriginalMaterial = {Material::Make("Other"), model->material};
    replacement->ReplacementMaterial = {Material::Make("Dissolve"), Material::Make("Grey")};
    // Goes on, off and on again, so it also shows that the original comes back and that a second
    // use works.
    for (bool enabled : {true, false, true}) {
        replacement->ReplacementEnabled = enabled;
        Pass(0.1);
        EXPECT_EQ(model->material->ShaderName(), enabled ? "Grey" : "Cutoff");
        EXPECT_EQ(model->material->GetFloat("_FillPhase"), 1);
    }
    // The model's material had _FillPhase set while the listed replacement has no such value, so
    // the component works on a copy.
    EXPECT_FALSE(replacement->ReplacementMaterial[1]->Has("_FillPhase"));
}

TEST_F(Figures, MaterialControllersChangeOnlyTheirOwnCopy) {
    auto image = Make<Image>(R"(<Image color="$ink"><with><DissolveController transparencyLevel="1"/></with></Image>)");
    // Image and test hold the same asset here. The controller must give the image its own copy
    // before it writes, or everything else using this material would change too.
    const Asset<Material> shared = image->material = Material::Make("Dissolve");
    Pass(1);
    // The value nears its target of 1 by an even share of what remains: after one second 1 - 1/e,
    // about 0.63.
    EXPECT_NEAR(image->material->GetFloat("_TransparencyLevel"), 0.63, 0.05);
    EXPECT_EQ(shared->GetFloat("_TransparencyLevel"), 0);

    EXPECT_EQ(TweenCutoff::Begin(image->Object(), 0, 0.8f)->Value(), 0) << "its material has no such value";
    image->material = Material::Make("Cutoff");
    auto cutoff = TweenCutoff::Begin(image->Object(), 0, 0.8f);
    // A duration of 0 arrives at the target at once and leaves nothing running.
    EXPECT_EQ(cutoff->Value(), 0.8f);
    EXPECT_FALSE(cutoff->IsRunning());
}

TEST_F(Figures, AGroupPlaysItsShownTweensToTheEndOfTheirDirection) {
    auto group = Make<TweenGroup>(R"(
        <TweenGroup tweenGroup="2">
          <Image name="Member"><with><TweenFillAmount group="2" from="0.2" to="0.9" curve="0 0.3; 1 0.5" enabled="false"/></with></Image>
          <Image name="Other"><with><TweenFillAmount group="3" to="0.5" enabled="false"/></with></Image>
          <Image name="Hidden" hidden="true"><with><TweenFillAmount group="2" to="0.5" enabled="false"/></with></Image>
        </TweenGroup>)");
    Pass(1.2);
    // The curve ends at 0.5, which would give 0.2 + 0.5 * 0.7 = 0.55. The tween must still finish
    // exactly on its end value, and likewise on 0.2 when played backwards.
    EXPECT_EQ(ImageIn(group, "Member")->fill, 0.9f);
    group->ResetToPlay(false);
    Pass(1.2);
    EXPECT_EQ(ImageIn(group, "Member")->fill, 0.2f);
    // Neither a member of another group nor a hidden one is played, so both keep a full fill.
    EXPECT_EQ(ImageIn(group, "Other")->fill, 1);
    EXPECT_EQ(ImageIn(group, "Hidden")->fill, 1);
}

TEST_F(Figures, AChangeOfSizeRunsTheEvent) {
    auto listener = Make<ListenRectTransformDimensionsChange>("<ListenRectTransformDimensionsChange/>");
    // The first layout may change the size as well. It has to be over before the listener is
    // added, or the count would be wrong.
    Pass(0.1);
    int changes = 0;
    listener->onEvent.Add({&Caller, [&] { ++changes; }});
    listener->Object().SetWidth(300);
    Pass(0.1);
    EXPECT_EQ(changes, 1);
}

TEST_F(Figures, APressLeavesSparksForASecondButNotRightAfterAPause) {
    auto effect = Make<ScreenClickEffect>(R"(
        <Object><Button name="Pad" pos="200 100" color="$ink"/><Include template="Assets/Resources/GUI/Common/ScreenClickEffect"/></Object>)");
    auto sparks = [&] { return effect->Object().Below<Particles>(); };
    Hold("Pad", 0.2);
    ASSERT_TRUE(sparks());
    // The sparks belong where the press was, at the pad's position.
    EXPECT_NEAR(sparks()->Object().Position().X, 200, 1);
    EXPECT_NEAR(sparks()->Object().Position().Y, 100, 1);
    Pass(1.1);
    EXPECT_FALSE(sparks());

    Application::Paused.Raise();
    Application::Resumed.Raise();
    // Directly after resuming, a press leaves nothing; two seconds later it works again.
    Hold("Pad", 0.2);
    EXPECT_FALSE(sparks());
    Pass(2);
    Hold("Pad", 0.2);
    EXPECT_TRUE(sparks());
}

TEST_F(Figures, APerformanceEndsByTimeOrByAPress) {
    constexpr std::string_view kShow = R"(
        <Performance _aniPlayTime="2" _staysOpen="{0}"><Button name="_backBg" stretch="all" color="$night"/><HeroSDObj/></Performance>)";
    auto timed = Make<Performance>(Format(kShow, "false"));
    timed->Object().Below<HeroSDObj>()->SetData(kHero, {});
    // Comes before any time has passed, so the performance is not playing yet and the skip must
    // have no effect.
    timed->Skip();
    // Just short of the play time of 2 seconds; the next wait goes past it, and the object must
    // then be gone.
    Pass(1.9);
    EXPECT_TRUE(timed) << "nothing is skipped before it plays";
    Pass(0.5);
    EXPECT_FALSE(timed);

    auto skipped = Make<Performance>(Format(kShow, "true"));
    // The performance has to be playing before a press can skip it.
    Pass(0.1);
    Press("_backBg");
    // With _staysOpen the object remains after its end, which is why it can still be asked.
    EXPECT_TRUE(skipped->IsOver());
}

// Five entries go in and two lines come out. Dropped are a total of 0 despite its bonus, a change
// from 3 to 3, and a loss of 2 where only gains above zero are wanted. Fractions turn into
// percentages: 0.125 becomes 12.50%.
TEST_F(Figures, StatsLeaveOutWhatTellsNothing) {
    const StatList stats = StatList()
                               .Total(871, 0, 5)
                               .Total(871, Decimal::Parse("0.125"), Decimal::Parse("0.02"))
                               .Change(871, 3, 3)
                               .Gain(871, 872, -2, StatList::Gains::AboveZero)
                               .Gain(871, 872, -2);
    const Array<StatList::Line> expected {{.Title = "HP", .Value = "12.50%", .Bonus = "(+2.00%)"},
                                          {.Title = "HP", .What = "ATK", .Bonus = "-2"}};
    ASSERT_EQ(stats.Lines().Count(), 2u);
    EXPECT_EQ(stats.Lines()[0].Value, expected[0].Value);
    EXPECT_EQ(stats.Lines(), expected);
}

TEST_F(Figures, ATeamStandsByPositionsAndCountsItsGear) {
    auto strip = Make<TeamStrip>("<TeamStrip/>");
    const Ref<HeroData> hero = Service<HeroManager>().Datas().First();
    const Guid gear = Service<EquipManager>().Datas().First()->UniqueId;
    // Positions count from 1, so position 3 fills places[2]. The second member carries the id of a
    // piece of gear as its hero, which matches no hero and must leave the place without a unit.
    const Array<Ref<TeamMemberData>> members {New<TeamMemberData>({.Position = 3, .HeroId = hero->UniqueId, .EquipId2 = gear}),
                                              New<TeamMemberData>({.Position = 1, .HeroId = gear})};
    const Array<TeamPlace> places = strip->OwnPlaces(members);
    EXPECT_FALSE(places[0].Unit) << "no such hero";
    EXPECT_EQ(places[2].Hero, hero);
    const auto spoilt = New<HeroData>(*hero);
    // A level this high has no values to build a unit from; the result is a place without one and
    // not an error.
    spoilt->Level = INT32_MAX;
    EXPECT_FALSE(TeamPlace::Of(spoilt).Unit);

    int32_t pressed = 0;
    strip->OnClick = {&Caller, [&](int32_t position) { pressed = position; }};
    strip->SetData(places);
    // The hero alone is the lower bound; the piece of gear must add to it.
    EXPECT_GT(strip->BattlePower(), TeamPlace::Of(hero).Unit->BattlePower);
    Pass(0.1);
    Click(strip->Object().AllBelow<TeamSlot>()[1], "_action");
    // The slot at index 1 reports position 2, as callers count from 1.
    EXPECT_EQ(pressed, 2);
}

TEST_F(Figures, TheLastPlaceOfARowListsAllWhenThereAreTooMany) {
    auto row = Make<SlotRow>(R"(<SlotRow places="3"/>)");
    Array<Ref<ShowGetResult>> drops;
    for (int i = 0; i < 4; ++i) drops.Add(New<ShowGetResult>({.ShowId = (*Tables().Item.begin())->Id}));
    row->SetData(drops);
    Pass(0.1);
    // Four drops do not fit into three places, so two are shown and the last place becomes the
    // button that lists them all.
    EXPECT_EQ(row->Object().AllBelow<SuperIcon>().Count(), 2u);
    Press("_infoBtn");
    EXPECT_TRUE(Shown<MutiShowInfoWnd>());

    drops.RemoveAt(0);
    row->SetData(drops);
    // With exactly three drops no place is given up for the button, so the limit itself still
    // fits.
    EXPECT_EQ(row->Object().AllBelow<SuperIcon>().Count(), 3u);
    EXPECT_FALSE(row->Object().Child("_infoBtn")->IsShown());
}

TEST_F(Figures, AStageWithoutABossLeavesTheViewBlank) {
    auto view = Make<BossView>("<BossView/>");
    view->SetData(FirstRow(Tables().MonsterGroup, [](auto& group) { return group.IsBoss(); }));
    view->SetHp(1);
    Pass(0.3);
    EXPECT_TRUE(Sees(Format("HP 1/{0}", view->Unit()->MaxHP())));
    // Stage 0 has no boss. The view must drop the old model and text, and the health set
    // afterwards must not bring the bar back.
    view->SetStage(0);
    view->SetHp(1);
    EXPECT_FALSE(Sees("HP"));
    EXPECT_FALSE(view->Object().Below<RigView>());
    EXPECT_EQ(ImageIn(view, "_hpBar")->fill, 0);
}

}  // namespace
