#include "core/Tables.h"
#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/audio/AudioManager.h"
#include "engine/input/InputQueue.h"
#include "libs/utilities/Json.h"
#include "network/NetworkExtension.h"
#include "rules/events/ActivityAdd.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "state/extensions/ItemExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "tests/client/TestClient.h"
#include "tests/rules/Tables.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/heroes/strengthen/Pupil.h"
#include "ui/heroes/HeroPlotUnlockShow.h"
#include "ui/heroes/info/ElementKindInfoWnd.h"
#include "ui/heroes/info/HeroViewWnd.h"
#include "ui/heroes/info/SkillInfoWnd.h"
#include "ui/heroes/strengthen/FeedPages.h"
#include "ui/heroes/strengthen/HeroStimulationPotentialPage.h"
#include "ui/heroes/strengthen/HeroStrengthenAllPreview.h"
#include "ui/heroes/strengthen/HeroStrengthenAllResult.h"
#include "ui/heroes/strengthen/PageParts.h"
#include "ui/heroes/strengthen/SkillPages.h"
#include "ui/heroes/strengthen/UnlockHeroSkeletonShow.h"
#include "ui/items/synthesis/ItemSynthesisWnd.h"
#include "ui/items/synthesis/SynthesisPage.h"
#include "ui/shared/items/ItemInfoPanel.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/FastPass.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/widgets/figures/HeroPicObj.h"
#include "ui/widgets/info/SkillObj.h"

using namespace game;

namespace {

using Page = HeroStrengthenWnd::Page;
using Kind = HeroStrengthenKind;
using Wnd = HeroStrengthenWnd;
constexpr uint32_t kDiaryPage = 211, kBadge = 270, kFlowers = 401, kFireEssence = 311, kApple = 251, kEraser = 250;

uint32_t Stock(uint32_t itemId) {
    return Service<ItemManager>().GetItemAmount(itemId);
}
uint32_t Money() {
    return Service<CoinManager>().Money();
}

struct Strengthen : HomeClient {
    Strengthen() : HomeClient("late") {}

    void Open(Page page, const std::function<void(HeroData&)>& change = {}, const Ref<ReturnTarget>& back = {}) {
        OpenPupil(*this, page, change, back);
        Server.TakeRequests();
    }
    template <class T>
    Handle<T> Nth(uint32_t index) {
        return ScreenWindow::NowOpenWnd()->Object().AllBelow<T>()[index];  // runs no frame, since a hold would go on in it
    }
    Handle<SceneObject> Slot(uint32_t index) { return Nth<ExpItemObj>(index)->Object().Find("Feed"); }
    /// Leaves Liese a single story, which one gift unlocks.
    static void LeaveLieseOneStory() {
        game::Fill(Service<GameSettingContext>().HeroDialog, {{.Id = 1, .HeroId = kLiese, .FavorabilityLevelOpen = 2, .DialogId = 100011}});
    }
    /// Presses a slot, and keeps the finger on it.
    void BeginHold(uint32_t slot, double seconds) {
        Engine.Press(Slot(slot));
        Pass(seconds);
    }
    /// Ends the hold at once, before another frame can feed one more item.
    void LetGo(uint32_t slot) { Slot(slot)->Parent()->Pointer(PointerKind::Up).Raise({}); }
    void EndHold() {
        Engine.Release();
        Settle();
    }
    /// A short tap that waits for no reply, so that the next one follows at once.
    void Tap(Vector2 place) {
        Engine.Press(place);
        Engine.Release();
        Pass(0.15);
    }
    /// Chooses a tab, also while a finger holds a slot.
    void TouchTab(Page page) {
        Nth<TabTyp3ButtonObj>(static_cast<uint32_t>(page))->Object().Below<ButtonEvent>()->Execute(PointerKind::Click, {});
    }
    Text LabelOf(const Handle<Component>& owner, const char* field) { return Widget(owner, field)->Get<Label>()->text; }
    /// The level, what is missing to the next one, and the battle power.
    Text Shows() {
        return LabelOf(Nth<GrowthBar>(0), "_nowLv") + " " + LabelOf(Nth<GrowthBar>(0), "_needExp") + " " +
               LabelOf(Nth<Wnd>(0), "_battlePowerText");
    }
    uint32_t Need(const Handle<Component>& owner) {
        return std::stoul(std::string(LabelOf(Widget(owner, "_need")->Get<NeedText>(), "_realText")));
    }
    uint32_t Cost() { return std::stoul(std::string(LabelOf(Widget(Nth<PriceView>(0), "_costMoney")->Get<NeedText>(), "_realText"))); }
    /// How many requests to strengthen were sent since the last call.
    int64_t Requests() {
        return std::ranges::count_if(Server.TakeRequests(), [](const Text& name) { return name.Contains("HeroStrengthen"); });
    }
    /// From an item's icon to its first source of that kind.
    template <class Source>
    void GoToSource(const Handle<ItemObj>& icon) {
        const auto ways = ItemExtensions::GetItemGetWayXmls(Tables(), icon->ItemXml->Id, ResetTime());
        const auto way = std::ranges::find_if(ways, [](const auto& each) { return std::holds_alternative<Row<Source>>(each); });
        ASSERT_NE(way, ways.end()) << icon->ItemXml->Name;
        Press(icon);
        Press("Where to Get");
        Click(CellOf<ItemInfoPanel>("_getwayScroller", static_cast<int>(way - ways.begin())), "_btn");
    }
    Text Face() { return Nth<HeroPicObj>(0)->FacePic(); }
    void SetStock(uint32_t itemId, uint32_t amount) {
        Server.Change([=](server::Player& player) { server::Find(player.Items(), &ItemData::ItemId, itemId)->Amount = amount; });
    }
};

struct Feeding {
    const char* Name;
    Page On;
    uint32_t Item;
};
struct Holding : Strengthen, testing::WithParamInterface<Feeding> {
    Text Before;
    uint32_t Held = 0;

    void SetUp() override {
        // Her first story lies behind her, so that no gift ends the hold.
        Open(GetParam().On, [](HeroData& hero) { hero.FavorabilityLevel = 2; });
        Before = Shows();
        Held = Stock(GetParam().Item);
        BeginHold(0, 0.95);
        ASSERT_NE(Shows(), Before);
    }
    void ExpectNothingSpentAndUsable() {
        EXPECT_EQ(Shows(), Before);
        EXPECT_EQ(Stock(GetParam().Item), Held);
        EXPECT_EQ(Nth<ExpItemObj>(0)->UseAmount(), 0u);
        Server.Restore<C2M_HeroStrengthen>();
        Server.TakeRequests();
        Hold(Slot(0), 0.3);  // a slow tap
        EXPECT_EQ(Requests(), 1);
        EXPECT_EQ(Server.Last<C2M_HeroStrengthen>()->Datas[0]->Parameters[0]->Data, 1u);
    }
};
INSTANTIATE_TEST_SUITE_P(Pages, Holding,
                         testing::Values(Feeding {"Level", Page::Lv, kDiaryPage}, Feeding {"Rank", Page::RankUp, kBadge},
                                         Feeding {"Favorability", Page::Favorability, kFlowers}),
                         [](const auto& info) { return info.param.Name; });

}  // namespace

TEST_P(Holding, TheReleaseBringsWhatWasPreviewed) {
    const Text promised = Shows();
    const uint32_t used = Nth<ExpItemObj>(0)->UseAmount();
    EXPECT_GE(used, 6u);
    LetGo(0);
    EndHold();
    EXPECT_EQ(Requests(), 1);
    EXPECT_EQ(Shows(), promised);
    EXPECT_EQ(Stock(GetParam().Item), Held - used);
    Pass(3);
    EXPECT_EQ(Face(), "011");
}

TEST_P(Holding, TheNextHeroGetsNoNoticeOfTheLast) {
    auto speaks = [player = &Service<AudioManager>()] { return player->VoicePlayer() && player->VoicePlayer()->IsPlaying(); };
    LetGo(0);
    EndHold();
    EXPECT_TRUE(Shown<HeroStrengthenShowResult>());
    EXPECT_TRUE(speaks());
    Click<Wnd>("_rightArrow");
    EXPECT_FALSE(Shown<HeroStrengthenShowResult>());
    EXPECT_FALSE(speaks());
}

TEST_P(Holding, AnotherTabDropsWhatWasFed) {
    EXPECT_NE(Face(), "011");
    TouchTab(Page::Status);
    EndHold();
    EXPECT_EQ(Requests(), 0);
    EXPECT_EQ(Face(), "011");
    TouchTab(GetParam().On);
    Settle();
    ExpectNothingSpentAndUsable();
}

TEST_P(Holding, TheBackKeySendsNothing) {
    PressBack();
    EndHold();
    EXPECT_FALSE(Shown<Wnd>());
    EXPECT_EQ(Requests(), 0);
    Wnd::Reopen(GetParam().On, RecordOf()->UniqueId);
    Settle();
    ExpectNothingSpentAndUsable();
}

TEST_P(Holding, ARefusalShowsTheTrueRecord) {
    Server.Reply<C2M_HeroStrengthen>({.Result = HeroStrengthenResultType::Item_Amount_Not_Enough});
    EndHold();
    EXPECT_EQ(TakeAlert(*this), GetString(438));
    ExpectNothingSpentAndUsable();
}

TEST_P(Holding, ATimeOutShowsTheTrueRecord) {
    Server.Ignore<C2M_HeroStrengthen>();
    EndHold();
    Pass(12);
    EXPECT_EQ(Requests(), 1);
    EXPECT_EQ(TakeAlert(*this), GetString(1006));
    ExpectNothingSpentAndUsable();
}

TEST_F(Strengthen, WithAnEventAndACampaignThePreviewsStillHold) {
    Server.Change(&GiveEveryBonus);
    Open(Page::Lv, [](HeroData& hero) { hero.FavorabilityLevel = 2; });
    EXPECT_EQ(TextOf(Nth<ExpItemObj>(0), "_addExp"), "+468");  // 200, and 50% for the event, 20% for herself, 30% for the campaign
    for (Page next : {Page::RankUp, Page::Favorability, Page::Skill}) {
        BeginHold(0, 0.65);
        const Text promised = Shows();
        LetGo(0);
        EndHold();
        EXPECT_EQ(Requests(), 1);
        EXPECT_EQ(Shows(), promised);
        TouchTab(next);
        Settle();
    }
    Press(Nth<SkillSmallObj>(1));
    EXPECT_EQ(Cost(), 896u);  // 70% of 2000, and twice 80%
    const uint32_t money = Money() - Cost(), essence = Stock(kFireEssence) - Need(Nth<MaterialItem>(0));
    Click<HeroStrengthenSkillPage>("_strengthBtn");
    EXPECT_EQ(Money(), money);
    EXPECT_EQ(Stock(kFireEssence), essence);
}

TEST_F(Strengthen, TheShopLeadsBackToThePageAndTheHero) {
    Open(Page::Lv);
    Click<Wnd>("_rightArrow");
    TouchTab(Page::RankUp);
    GoToSource<ShopTabSetting>(Nth<ItemObj>(0));
    ASSERT_TRUE(Shown<ShopWnd>());
    Press("ShopWnd/_closeBtn");
    EXPECT_TRUE(Shown<HeroStrengthenRankUpPage>());
    EXPECT_EQ(TextOf<Wnd>("_heroName"), "Blaze");
}

TEST_F(Strengthen, WhatAQuickBattleBringsIsCounted) {
    Open(Page::Skill);
    Press(Nth<SkillSmallObj>(1));
    const Handle<ItemObj> icon = Nth<ItemObj>(0);
    GoToSource<StageSetting>(icon);
    Click<StageInfoWnd>("_skipBattleBtn");
    SetStock(kFireEssence, 500);  // whatever it drops
    Click<StageSkipWnd>("_sureBtn");
    Pass(3);
    PressBack();
    PressBack();
    EXPECT_EQ(LabelOf(icon, "_amount"), Format("{0}", Stock(kFireEssence)));
}

TEST_F(Strengthen, ASynthesisCanFreeTheBreakthrough) {
    constexpr uint32_t kRichFireEssence = 321;
    SetStock(kRichFireEssence, 3);
    Open(Page::Lv, [](HeroData& hero) { hero.Level = 40, hero.BreakthroughLevel = 2; });
    EXPECT_TRUE(Widget<HeroBreakthroughArea>("_breakthroughBtnMask")->IsVisible());
    GoToSource<ItemSynthesisSetSetting>(Nth<ItemObj>(1));
    Press("_pageSynthesis/_sureBtn");
    Click<ItemSynthesisChangeWnd>("_sureBtn");
    Pass(2);
    PressBack();
    PressBack();
    EXPECT_FALSE(Widget<HeroBreakthroughArea>("_breakthroughBtnMask")->IsVisible());
}

TEST_F(Strengthen, AReplyAfterATabChangeReachesThePageThatShows) {
    Open(Page::Lv);
    BeginHold(2, 0);
    LetGo(2);
    TouchTab(Page::Status);
    EndHold();
    EXPECT_GT(RecordOf()->Level, 1);
    EXPECT_EQ(TextOf<HeroStrengthenStatusPage>("_lv"), Format("{0}", RecordOf()->Level));
}

TEST_F(Strengthen, TheLastStepTakesWhatIsLeft) {
    SetStock(kBadge, 150);
    Open(Page::RankUp);
    BeginHold(2, 0.5);
    const Text promised = Shows();
    EndHold();
    EXPECT_EQ(Server.Last<C2M_HeroStrengthen>()->Datas[0]->Parameters[0]->Data, 150u);
    EXPECT_EQ(Shows(), promised);
    Press(Slot(2));
    EXPECT_EQ(Requests(), 1);
}

TEST_F(Strengthen, TheHighestRankPlaysTheUnlockShow) {
    SetStock(kBadge, 5000);
    Open(Page::RankUp, [](HeroData& hero) { hero.RankLevel = 9; });
    Server.Change([](server::Player& player) { player.Account()->MainHeroBookId = kBlaze; });
    Hold(Slot(2), 3);
    EXPECT_EQ(Stock(kBadge), 5000u - 167);  // 2000 points at 12 each
    Pass(2);
    AnswerLate(*this, [this] { Click<UnlockHeroSkeletonShow>("_setMainHeroBtn"); });
    EXPECT_EQ(Service<Character>().MainHeroBookId(), kLiese);
    EXPECT_TRUE(Widget<UnlockHeroSkeletonShow>("_mainHeroMark")->IsVisible());
    Click<UnlockHeroSkeletonShow>("_sureBtn");
    EXPECT_TRUE(Shown<HeroViewWnd>()->Object().Below<HeroPicObj>()->UseSkeleton());
    PressBack();
    Press(Slot(0));
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(442));
}

TEST_F(Strengthen, AGiftThatOpensAStoryEndsTheHold) {
    LeaveLieseOneStory();
    Open(Page::Favorability);
    BeginHold(0, 2);
    EXPECT_EQ(Requests(), 1);
    EXPECT_EQ(RecordOf()->FavorabilityLevel, 2);
    EndHold();
    EXPECT_EQ(Requests(), 0);
    EXPECT_TRUE(Shown<HeroPlotUnlockShow>());
}

TEST_F(Strengthen, TheTutorialsGiftOpensTheFirstStoryWithoutTheServer) {
    LeaveLieseOneStory();
    Open(Page::Favorability);
    Shown<Wnd>()->HeroStrengthenWnd_Add_Favorability_ForGuide(0);
    EXPECT_TRUE(Shown<HeroPlotUnlockShow>());
    EXPECT_EQ(RecordOf()->FavorabilityLevel, 2);
    EXPECT_EQ(Requests(), 0);
}

TEST_F(Strengthen, ABreakthroughCostsWhatItShowsAndLeavesTheNextHeroAlone) {
    Open(Page::Lv, [](HeroData& hero) { hero.Level = 20; });
    const uint32_t money = Money() - Cost(), essence = Stock(kFireEssence) - Need(Nth<MaterialItem>(0));
    EXPECT_EQ(Cost(), 1600u);
    Click<HeroBreakthroughArea>("_breakthroughBtn");
    Click<HeroBreakthroughArea>("_breakthroughBtn");
    EXPECT_EQ(Requests(), 1);
    EXPECT_EQ(Money(), money);
    EXPECT_EQ(Stock(kFireEssence), essence);
    Click<Wnd>("_rightArrow");
    Pass(3);
    EXPECT_EQ(TextOf<Wnd>("_battlePowerText"), Format("{0}", UnitOf(RecordOf(kBlaze))->BattlePower));
    EXPECT_FALSE(Sees("/30"));
    Click<Wnd>("_rightArrow");
    EXPECT_EQ(TextOf(Nth<GrowthBar>(0), "_maxLv"), "/30");
}

TEST_F(Strengthen, AfterALostReplyNothingIsPaidBeforeThePlayerSeesWhatHasCome) {
    Open(Page::RankUp);
    const uint32_t badges = Stock(kBadge);
    const Vector2 slot = Engine.PlaceOf(Slot(0));
    HoldReplies(12);
    Tap(slot);
    Pass(11);
    TakeAlert(*this);
    EXPECT_TRUE(PassUntil([this] { return Sees(GetString(TextId("Popups.LookFirst"))); }, 3));
    for (int i = 0; i < 20; ++i) Tap(slot);
    EXPECT_EQ(Stock(kBadge), badges - 1);
    Pass(1);
    Tap(slot);
    Settle();
    EXPECT_EQ(Stock(kBadge), badges - 2);
}

TEST_F(Strengthen, RepeatedTapsDoNotPayTheNextPrice) {
    SetStock(kFireEssence, 99);
    Open(Page::Skill, [](HeroData& hero) { hero.Level = 60, hero.BreakthroughLevel = 4; });
    Press(Nth<SkillSmallObj>(1));
    const Vector2 raise = Engine.PlaceOf(Widget<HeroStrengthenSkillPage>("_strengthBtn"));
    for (int i = 0; i < 2; ++i) Tap(raise);
    EXPECT_EQ(Requests(), 1);
    Pass(0.4);
    HoldReplies(0.8);
    for (int i = 0; i < 8; ++i) Tap(raise);
    EXPECT_EQ(Requests(), 1);

    Open(Page::Lv, [](HeroData& hero) { hero.Level = 19; });
    const Vector2 slot = Engine.PlaceOf(Slot(2));
    for (int taps = 0; taps < 99 && !Nth<Wnd>(0)->Object().Below<HeroBreakthroughArea>(); ++taps) Tap(slot);
    EXPECT_GT(Requests(), 0);
    for (int i = 0; i < 9; ++i) Tap(slot);  // where the breakthrough's button lies now
    EXPECT_EQ(Requests(), 0);
}

TEST_F(Strengthen, ABreakthroughWithoutMaterialSaysSo) {
    SetStock(kFireEssence, 3);
    Open(Page::Lv, [](HeroData& hero) { hero.Level = 20; });
    Click<HeroBreakthroughArea>("_breakthroughBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(457));
    EXPECT_EQ(Requests(), 0);
}

TEST_F(Strengthen, ASkillCostsWhatItShows) {
    Open(Page::Skill);
    Press(Nth<SkillSmallObj>(2));
    EXPECT_TRUE(Sees(FormatString(450, 10)));
    Press(Nth<SkillSmallObj>(1));
    PressBack();  // to the list
    Press(Nth<SkillSmallObj>(1));
    const Text promised = TextOf(Nth<SkillInfoBlock>(0), "_comment");
    const uint32_t money = Money() - Cost(), essence = Stock(kFireEssence) - Need(Nth<MaterialItem>(0));
    Click<HeroStrengthenSkillPage>("_strengthBtn");
    EXPECT_TRUE(Widget<HeroStrengthenSkillPage>("_effect")->IsVisible());
    EXPECT_EQ(TextOf<HeroStrengthenSkillPage>("_beforeComment"), promised);
    EXPECT_EQ(Money(), money);
    EXPECT_EQ(Stock(kFireEssence), essence);
    EXPECT_TRUE(Sees(FormatString(493, 1)));
    Click<HeroStrengthenSkillPage>("_strengthBtn");
    EXPECT_EQ(Requests(), 1);
    EXPECT_EQ(Face(), "041");
    TouchTab(Page::Status);
    EXPECT_EQ(Face(), "011");
}

TEST_F(Strengthen, TheNextHeroDoesNotShineForASkillOfTheLast) {
    Open(Page::Skill);
    Press(Nth<SkillSmallObj>(1));
    Click<HeroStrengthenSkillPage>("_strengthBtn");
    EXPECT_TRUE(Widget<HeroStrengthenSkillPage>("_effect")->IsVisible());
    Click<Wnd>("_rightArrow");
    EXPECT_FALSE(Widget<HeroStrengthenSkillPage>("_effect")->IsVisible());
}

TEST_F(Strengthen, PotentialsTakeTheDiscountedMaterialAndCanBeReset) {
    using Potentials = HeroStimulationPotentialPage;
    SetStock(kApple, 4);  // three levels take 1 + 2 + 3, less her discount
    Open(Page::PotentialStimulation, [](HeroData& hero) { hero.Level = 30, hero.BreakthroughLevel = 1; });
    EXPECT_FALSE(CanPress(Widget<Potentials>("_resetBtn")));
    const auto hp = Nth<HeroStimulationPotentialAddObj>(0);
    for (int i = 0; i < 4; ++i) Click(hp, "_addBtn");
    Click<Potentials>("_strengthenBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(514));
    Click(hp, "_cutBtn");
    EXPECT_EQ(Need(hp), 4u);
    const uint32_t money = Money() - Cost(), erasers = Stock(kEraser);
    auto number = [&](const char* field) { return std::stoi(std::string(TextOf(hp, field))); };
    const int promised = number("_nowValue") + number("_addValue");

    Server.Reply<C2M_HeroStimulatePotential>({.Result = M2C_HeroStimulatePotential::ResultType::NoEnoughMoney});
    Click<Potentials>("_strengthenBtn");
    EXPECT_EQ(TakeAlert(*this), GetString(513));
    Server.Restore<C2M_HeroStimulatePotential>();
    Click<Potentials>("_strengthenBtn");  // the plan has stayed
    EXPECT_EQ(TextOf(hp, "_nowLv"), "+3");
    EXPECT_EQ(number("_nowValue"), promised);
    EXPECT_EQ(Money(), money);
    EXPECT_EQ(Stock(kApple), 0u);

    Click<Potentials>("_resetBtn");
    Click<AlertYesNoWnd>("_sureBtn");
    EXPECT_EQ(TextOf(hp, "_nowLv"), "+0");
    EXPECT_EQ(Stock(kEraser), erasers - 1);
}

TEST_F(Strengthen, TheServerDoesWhatEachPlanPromises) {
    using enum StrengthenAllPlan::ActioType;
    Open(Page::Status);
    const auto bonus = std::make_shared<HeroStrengthenAddCal>(ActivityAddStageAdd(), Tables(), 0, Array<uint32_t>());
    const Array<Kind> all {Kind::Level, Kind::Rank, Kind::Skill, Kind::Favorability};
    auto expectKept = [&](const StrengthenAllPlan& plan, uint32_t heroId) {
        const uint32_t money = Money() - plan.Result().AccumulationCostMoney;
        std::map<uint32_t, uint32_t> left;
        for (const auto& [itemId, cost] : plan.Result().AccumulationCostItems) left[itemId] = Stock(itemId) - cost.CostAmount;
        NetworkExtension::SendProtocol(plan.Result().ToProtocol(RecordOf(heroId)->UniqueId));
        Settle();
        EXPECT_EQ(ToJson(*PreviewCopy(RecordOf(heroId))), ToJson(*plan.FakeHeroData()));
        EXPECT_EQ(Money(), money);
        for (auto [itemId, amount] : left) EXPECT_EQ(Stock(itemId), amount) << itemId;
    };

    StrengthenAllPlan chosen(UnitOf(RecordOf()), bonus, all, StrengthenAllPlan::Limits::Chosen);
    const int32_t top = chosen.FakeHeroData()->Level;
    chosen.SetAmountCall(Kind::Level, add);
    EXPECT_EQ(chosen.FakeHeroData()->Level, top);
    chosen.SetAmountCall(Kind::Level, sub);
    EXPECT_EQ(chosen.FakeHeroData()->Level, top - 1);
    chosen.SetAmountCall(Kind::Favorability, min);
    EXPECT_EQ(chosen.FakeHeroData()->FavorabilityLevel, 1);
    chosen.SetAmountCall(Kind::Skill, max);
    chosen.SetOn(Kind::Rank, false);
    const Array<Ref<SkillInfo>> skills = SkillsWithMaterials(*UnitOf(chosen.FakeHeroData()));
    EXPECT_GT(skills.First()->Level, 1);
    for (const Ref<SkillInfo>& skill : skills) EXPECT_TRUE(skill->IsOpenUse() || skill->Level == 1) << "a closed skill is paid for";
    expectKept(chosen, kLiese);

    const StrengthenAllPlan unlimited(UnitOf(RecordOf(kBlaze)), bonus, all, StrengthenAllPlan::Limits::None);
    ASSERT_TRUE(unlimited.Result().CanStrengthen());
    expectKept(unlimited, kBlaze);
}

TEST_F(NewPlayer, EachPressGoesToALevelThatTheItemsReach) {
    using enum StrengthenAllPlan::ActioType;
    const auto bonus = std::make_shared<HeroStrengthenAddCal>(ActivityAddStageAdd(), Tables(), 0, Array<uint32_t>());
    StrengthenAllPlan plan(UnitOf(RecordOf()), bonus, {Kind::Level}, StrengthenAllPlan::Limits::Chosen);
    auto level = [&] { return plan.FakeHeroData()->Level; };
    auto press = [&](StrengthenAllPlan::ActioType button) {
        const int32_t before = level();
        plan.SetAmountCall(Kind::Level, button);
        return level() - before;
    };
    const int32_t top = level();
    while (level() > 1) ASSERT_LT(press(sub), 0) << level();
    while (level() < top) ASSERT_GT(press(add), 0) << level();
    EXPECT_EQ(press(add), 0);
    EXPECT_GT(top, 1);
}

TEST_F(Strengthen, AllAtOnceStaysOpenOnARefusalAndRefreshesThePage) {
    Open(Page::Status);
    Click<Wnd>("_strengthenAllBtn");
    auto costs = [&] {
        const auto cells = Shown<HeroStrengthenAllPreview2>()->Object().AllBelow<HeroStrengthenCostItem>();
        return std::ranges::count_if(cells, [](const auto& cell) { return cell->Object().IsVisible(); });
    };
    const auto all = costs();
    Press("LevelSwitch/Switch");
    EXPECT_LT(costs(), all);
    Press("LevelSwitch/Switch");
    EXPECT_EQ(costs(), all);
    Server.Reply<C2M_HeroStrengthen>({.Result = HeroStrengthenResultType::Money_Not_Enough});
    Click<HeroStrengthenAllPreview2>("_sureBtn");
    Click<AlertWnd>("_sureBtn");
    Server.Restore<C2M_HeroStrengthen>();
    Click<HeroStrengthenAllPreview2>("_sureBtn");
    EXPECT_EQ(RecordOf()->RankLevel, 1);  // the rank is not chosen beforehand
    Click<HeroStrengthenAllResult>("_sureBtn");
    EXPECT_GT(RecordOf()->Level, 20);
    EXPECT_EQ(TextOf<HeroStrengthenStatusPage>("_lv"), Format("{0}", RecordOf()->Level));
}

TEST_F(Strengthen, AFinishedHeroHasNothingToPlan) {
    Open(Page::Status, [](HeroData& hero) {
        hero.Level = 90, hero.BreakthroughLevel = 7, hero.RankLevel = 10, hero.FavorabilityLevel = 20;
        for (const Ref<HeroSkill>& skill : hero.Skills) skill->Level = 10;
    });
    EXPECT_FALSE(Widget<Wnd>("_strengthenAllBtn")->IsVisible());
    Click<Wnd>("_strengthenAllMaxBtn");
    EXPECT_TRUE(Sees(GetString(480)));
    EXPECT_FALSE(Shown<HeroStrengthenAllPreview2>());
    TouchTab(Page::Skill);
    EXPECT_FALSE(Widget<HeroStrengthenSkillPage>("_strengthenAllBtn")->IsVisible());
}

TEST_F(Strengthen, TheWayBackLearnsTheHeroThatWasShown) {
    uint32_t shown = 0;
    Open(Page::Status, {}, New<ReturnTarget>({[&](const BattleOutcome& outcome) { shown = outcome.HeroId; }}));
    Click<Wnd>("_leftArrow");
    PressBack();
    EXPECT_EQ(shown, kBlaze);
}

TEST_F(Strengthen, AnEmptyListShowsNoHero) {
    Wnd::Create(Page::Lv, {}, 0);
    Click<Wnd>("_rightArrow");
    Press("Skills");
    Click<Wnd>("_strengthenAllBtn");
    EXPECT_FALSE(Shown<HeroStrengthenSkillPage>() || Shown<HeroStrengthenAllPreview2>());
}

TEST_F(Strengthen, TheSheetExplainsSkillsAndTheElement) {
    Open(Page::Status);
    const Array<Ref<SkillInfo>> skills = SkillsInScreenOrder(*UnitOf(RecordOf()));
    Press(Nth<SkillObj>(0));
    Click<SkillInfoWnd>("_leftArrow");
    EXPECT_EQ(TextOf<SkillInfoBlock>("_name"), skills.Last()->Xml().Name);
    PressBack();
    Click<HeroKindsRow>("_elementBtn");
    EXPECT_EQ(TextOf<ElementKindInfoWnd>("_comment"), GetString(1111));
}

TEST_F(HomeClient, PotentialsAreLockedForALowPlayer) {
    OpenPupil(*this, Page::Status);
    Click<Wnd>("_potentialLockBtn");
    EXPECT_TRUE(Sees(FormatString(506, 25)));
    EXPECT_FALSE(Shown<HeroStimulationPotentialPage>());
}

TEST_F(TestClient, StepsListWhatTheyBring) {
    auto at = [](int32_t level, int32_t rank) { return UnitOf(New<HeroData>({.HeroId = kLiese, .Level = level, .RankLevel = rank})); };
    EXPECT_EQ(NextStepRows(Kind::Level, *at(8, 1), *at(9, 1)).Lines().Count(), 4u);
    EXPECT_EQ(NextStepRows(Kind::Level, *at(9, 1), *at(10, 1)).Lines().Count(), 5u);
    EXPECT_EQ(OpenedRows(*at(1, 1), *at(1, 5)).Lines().Count(), 2u);
    constexpr uint32_t kWithTwoTriggerSkills = 10003, kEx = 10101;  // the EX hero's second is always open
    for (auto [id, opened] : {std::pair(kWithTwoTriggerSkills, 1u), {kEx, 0u}}) {
        EXPECT_EQ(OpenedSkills(*UnitOf(New<HeroData>({.HeroId = id})), Kind::Rank, 5, 6).Count(), opened) << id;
    }
    EXPECT_TRUE(StatusRows(*at(1, 1), *at(1, 1)).Lines().IsEmpty());

    using Show = HeroStrengthenShowResult;
    EXPECT_TRUE(Show::RowsOf({Show::ShowType::Lv, 9, 20, at(9, 1)}).Lines().IsEmpty());
    const StatList overSeveral = Show::RowsOf({Show::ShowType::Rank, 1, 10, at(1, 6)});
    EXPECT_EQ(overSeveral.Lines().First().Value, "6/10");
    EXPECT_TRUE(overSeveral.Lines().Contains({.Title = GetString(419), .Bonus = "+5"}));  // of the third
}
