#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "engine/ui/Button.h"
#include "state/managers/EquipManager.h"
#include "tests/client/TestClient.h"
#include "tests/ui/Alerts.h"
#include "tests/ui/LateReply.h"
#include "tests/ui/equipment/Pieces.h"
#include "tests/ui/items/Goods.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/EquipStrengthenWnd.h"
#include "ui/equipment/strengthen/EnchantWindows.h"
#include "ui/equipment/strengthen/EquipStrengthenPreviews.h"
#include "ui/equipment/strengthen/EquipStrengthenRankUpPage.h"
#include "ui/equipment/strengthen/SelectMaterialEquipWnd.h"
#include "ui/heroes/info/SkillUpInfoWnd.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/info/SkillInfoBlock.h"

#include <chrono>

using namespace game;

namespace {

using Page = EquipStrengthenWnd::Page;
using Result = M2C_EquipStrengthen::ResultType;
using Amounts = Array<std::pair<uint32_t, uint32_t>>;

// The player "mid" has level 16 and ten of each item. A Trail Sword has the level caps 25, 30, 35 and 40 and two slots for enchants, and
// its second tier takes a copy.
class Smithy : public HomeClient {
protected:
    Guid Id;

    void OpenWith(const EquipData& piece, Page page = Page::StrengthenAndRankUp) {
        Ref<BattleEquip> equip = GivePiece(*this, piece);
        Id = equip->UniqueId();
        EquipStrengthenWnd::Create({equip, page});
        Settle();
        Server.TakeRequests();
    }
    Ref<BattleEquip> Piece() { return OwnedEquip(Id); }
    Text ShownLevel() { return TextOf<EquipInfoBlock>("_level"); }
    void Enchant() {
        Press("_enchantBtn");
        Press("EquipEnchantAlert/_sureBtn");
    }
    Array<Decimal> Rolls() {
        Array<Decimal> rolls;
        for (const Ref<EquipEnchantData>& slot : Piece()->Data->Enchants) rolls.Add(slot->EffectValue);
        return rolls;
    }
    Handle<SceneObject> Copy(int place) { return CellOf<SelectMaterialEquipWnd>("_scroller", 0)->Object().Child(place); }
};

}  // namespace

TEST_F(Smithy, APlanTakesWholeItemsAndThenTheSmallestThatCovers) {
    struct Case {
        int64_t Need;
        uint32_t Whetstones, Oils;  // of 100 and 500
        Amounts Used;
        int32_t Level;
    };
    SetStock(*this, kStarWhetstone, 0);
    const Ref<BattleEquip> piece = GivePiece(*this, {.EquipId = kTrailSword, .Level = 24});
    for (const Case& test : {Case {1200, 9, 1, {{kOil, 1}, {kWhetstone, 7}}, 25},
                             {250, 9, 1, {{kWhetstone, 3}}, 25},
                             {250, 2, 1, {{kWhetstone, 2}, {kOil, 1}}, 25},
                             {250, 2, 0, {{kWhetstone, 2}}, 24},
                             {250, 0, 0, {}, 24}}) {
        SetStock(*this, kWhetstone, test.Whetstones);
        SetStock(*this, kOil, test.Oils);
        Ref<EquipData> data = EquipExtensions::Clone(piece->Data);
        data->Exp = EquipManager::GetNextLevelExp(24) - test.Need;
        const auto plan = EquipStrengthenPlan::CalStrengthenDatas(BattleEquip(Tables(), data), 99, false);
        auto isSame = [](const AwardItem& used, const auto& wanted) { return std::pair(used.ItemId, used.Amount) == wanted; };
        EXPECT_TRUE(std::ranges::equal(plan.CostExpItems, test.Used, isSame)) << test.Need;
        EXPECT_EQ(plan.AfterEquipData->Level, test.Level);
        EXPECT_EQ(plan.Changes(*data), !test.Used.IsEmpty());
    }
}

TEST_F(Smithy, APlanEndsAtOnceAlsoForAnAbsurdRecord) {
    const Ref<BattleEquip> piece = GivePiece(*this, {.EquipId = kTrailSword});
    const auto start = std::chrono::steady_clock::now();
    for (auto [level, rank] : {std::pair {std::numeric_limits<int32_t>::min(), 1}, {1, 400'000'000}}) {
        Ref<EquipData> data = EquipExtensions::Clone(piece->Data);
        data->Level = level;
        data->Rank = rank;
        EquipStrengthenPlan::CalStrengthenDatas(BattleEquip(Tables(), data), 99, false);
    }
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));  // without a limit it takes a minute
}

TEST_F(Smithy, APlanEndsAtTheFirstTierThatCannotBePaid) {
    SetStock(*this, kStarWhetstone, 200);
    const Ref<BattleEquip> piece = GivePiece(*this, {.EquipId = kTrailSword});
    auto rankFor = [&](int32_t playerLv) { return EquipStrengthenPlan::CalStrengthenDatas(*piece, playerLv, true).AfterEquipData->Rank; };
    GivePiece(*this, {.EquipId = kTrailSword, .IsLock = true});
    GivePiece(*this, {.EquipId = kTrailSword, .Exp = 1});
    Wear(*this, GivePiece(*this, {.EquipId = kTrailSword})->UniqueId());
    EXPECT_EQ(rankFor(99), 1);  // none of those is a spare copy
    GivePiece(*this, {.EquipId = kTrailSword});
    EXPECT_EQ(rankFor(14), 1);
    EXPECT_EQ(rankFor(99), 2);  // the third takes nine of each material, and the first two have left one
    Server.Change([](server::Player& player) { player.Coins().Money = 5999; });
    Settle();
    EXPECT_EQ(rankFor(99), 1);
}

TEST_F(Smithy, EnhancingAllGivesAndChargesWhatItShows) {
    SetStock(*this, kStarWhetstone, 200);
    const Guid spare = GivePiece(*this, {.EquipId = kTrailSword})->UniqueId();
    OpenWith({.EquipId = kTrailSword, .Level = 3, .Exp = 17});
    const auto plan = EquipStrengthenPlan::CalStrengthenDatas(*Piece(), 16, true);
    Amounts left {{MoneyItemId(), HeldAmount(MoneyItemId()) - plan.TotalCostMoney}};
    for (auto [item, amount] : plan.CostShows) left.Emplace(item, HeldAmount(item) - amount);

    Press("_strengthenAllBtn");
    EXPECT_TRUE(Sees("6000"));
    Press("EquipStrengthenAllPreview/_sureBtn");
    EXPECT_TRUE(Shown<EquipStrengthenAllResult>());
    EXPECT_EQ(std::tuple(Piece()->Level(), Piece()->Exp(), Piece()->Rank()), std::tuple(35, plan.AfterEquipData->Exp, 2));
    for (auto [item, amount] : left) EXPECT_EQ(HeldAmount(item), amount) << item;
    EXPECT_FALSE(OwnedEquip(spare));
    PressBack();
    EXPECT_TRUE(Shown<EquipStrengthenRankUpPage>());
    Press("_rankUpBtn");  // it wants player level 25
    EXPECT_EQ(TakeAlert(*this), GetString(969));
}

TEST_F(Smithy, APlanIsSentOnceAndWaitsForItsReply) {
    OpenWith({.EquipId = kTrailSword});
    Press("_strengthenAllBtn");
    Server.Ignore<C2M_EquipStrengthen>();
    Press("EquipStrengthenAllPreview/_sureBtn");
    Widget<EquipStrengthenAllPreview>("_sureBtn")->Get<Button>()->Click.Raise();  // as in the moment before the screen is covered
    PressBack();
    EXPECT_TRUE(Shown<EquipStrengthenAllPreview>());
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
}

TEST_F(Smithy, AHoldFeedsTheStockInOneRequest) {
    OpenWith({.EquipId = kTrailSword});
    Press(FeedButton(*this, kWhetstone));
    EXPECT_EQ(std::pair(Piece()->Level(), Piece()->Exp()), std::pair(2, int64_t {50}));
    Hold(FeedButton(*this, kWhetstone), 3);
    EXPECT_EQ(Server.TakeRequests().Count(), 2u);
    EXPECT_EQ(HeldAmount(kWhetstone), 0);
    EXPECT_EQ(ShownLevel(), "Lv.5");
    Press(FeedButton(*this, kWhetstone));
    EXPECT_TRUE(Sees(GetString(918)));
}

TEST_F(Smithy, AHoldEndsAtTheCap) {
    OpenWith({.EquipId = kTrailSword, .Level = 24});
    Hold(FeedButton(*this, kStarWhetstone), 2);
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
    EXPECT_EQ(HeldAmount(kStarWhetstone), 8);
    Press("_rankUpBtn");
    EXPECT_EQ(Piece()->Rank(), 1);
    Press(FeedButton(*this, kOil));
    EXPECT_EQ(Piece()->Exp(), 500);
}

TEST_F(Smithy, AFailedHoldShowsTheTruePieceAgain) {
    OpenWith({.EquipId = kTrailSword, .Level = 24});
    Server.Reply<C2M_EquipStrengthen>({.Result = Result::Item_Amount_Not_Enough});
    Hold(FeedButton(*this, kStarWhetstone), 1);
    EXPECT_EQ(TakeAlert(*this), GetString(918));
    EXPECT_EQ(ShownLevel(), "Lv.24");

    Server.Ignore<C2M_EquipStrengthen>();
    Hold(FeedButton(*this, kStarWhetstone), 1);
    EXPECT_EQ(ShownLevel(), "Lv.25");
    ASSERT_TRUE(PassUntil([&] { return bool(Shown<AlertWnd>()); }, 120));
    EXPECT_EQ(TakeAlert(*this), GetString(1006));
    EXPECT_EQ(ShownLevel(), "Lv.24");
    EXPECT_TRUE(CanPress(FeedButton(*this, kOil)));
}

TEST_F(Smithy, APageThatIsHiddenDuringAHoldSendsWhatWasFed) {
    OpenWith({.EquipId = kTrailSword});
    const Handle<EquipStrengthenLvPage> page = Shown<EquipStrengthenLvPage>();
    const Handle<ExpItemObj> slot = page->Object().Below<ExpItemObj>();
    slot->PointerDownAction(*slot);
    Pass(0.65);
    Press("Enchant");
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
    EXPECT_LT(HeldAmount(kWhetstone), 8);
}

TEST_F(Smithy, AWindowThatClosesDuringAHoldSpendsNothing) {
    OpenWith({.EquipId = kTrailSword});
    const auto held = HeldAmount(kWhetstone);
    const Handle<ExpItemObj> slot = Shown<EquipStrengthenLvPage>()->Object().Below<ExpItemObj>();
    slot->PointerDownAction(*slot);
    Pass(0.65);
    PressBack();
    EXPECT_FALSE(Shown<EquipStrengthenWnd>());
    EXPECT_TRUE(Server.TakeRequests().IsEmpty());
    EXPECT_EQ(HeldAmount(kWhetstone), held);
}

TEST_F(Smithy, ALockedOrWornCopyIsFreedBeforeItIsPicked) {
    const Guid locked = GivePiece(*this, {.EquipId = kStarwoodSword, .IsLock = true})->UniqueId();
    const Guid worn = GivePiece(*this, {.EquipId = kStarwoodSword})->UniqueId();
    Wear(*this, worn);
    OpenWith({.EquipId = kStarwoodSword, .Level = 48, .Rank = 1});
    Press("_rankUpBtn");
    EXPECT_TRUE(Sees(GetString(930)));

    Press("Choose");
    for (int place : {0, 1}) {
        Press(Copy(place));
        EXPECT_TRUE(Sees(GetString(place == 0 ? 984 : 983)));
        Press("AlertYesNoWnd/_sureBtn");
        Press(Copy(place));  // the second finds the one place taken
    }
    Press("SelectMaterialEquipWnd/_sureBtn");
    Press("_rankUpBtn");
    EXPECT_EQ(Piece()->Rank(), 2);
    EXPECT_FALSE(OwnedEquip(locked));
    EXPECT_TRUE(OwnedEquip(worn));
}

TEST_F(Smithy, AnotherCopyTakesThePlaceOfOneThatIsWornMeanwhile) {
    const Guid first = GivePiece(*this, {.EquipId = kStarwoodSword})->UniqueId();
    const Guid second = GivePiece(*this, {.EquipId = kStarwoodSword})->UniqueId();
    OpenWith({.EquipId = kStarwoodSword, .Level = 48, .Rank = 1});
    Wear(*this, first);
    Press("_rankUpBtn");
    EXPECT_EQ(Piece()->Rank(), 2);
    EXPECT_TRUE(OwnedEquip(first) && !OwnedEquip(second));
}

TEST_F(Smithy, ACopyThatArrivesIsPickedUnlessThePlayerHasChosen) {
    OpenWith({.EquipId = kStarwoodSword, .Level = 48, .Rank = 1});
    auto picked = [&] { return Shown<EquipStrengthenRankUpPage>()->Object().Find("_useAmountText")->Get<Label>()->text; };
    EXPECT_EQ(picked(), "0");
    GivePiece(*this, {.EquipId = kStarwoodSword});
    Pass(0.5);
    EXPECT_EQ(picked(), "1");
    Press("Choose");
    Press(Copy(0));
    Press("SelectMaterialEquipWnd/_sureBtn");
    Pass(1);
    EXPECT_EQ(picked(), "0");
}

TEST_F(Smithy, ATierWithoutCopiesForgetsThoseOfTheOneBefore) {
    Server.Change([](server::Player& player) { player.Account()->Level = 30; });
    for (uint32_t item : {341, 342, 343, 352}) SetStock(*this, item, 99);
    GivePiece(*this, {.EquipId = kTrailSword});
    OpenWith({.EquipId = kTrailSword, .Level = 30, .Rank = 1});
    Press("_rankUpBtn");
    SetStock(*this, kStarWhetstone, 99);
    Hold(FeedButton(*this, kStarWhetstone), 3);
    Press("_rankUpBtn");
    EXPECT_TRUE(Server.Last<C2M_EquipStrengthen>()->RankUpCostEeuipIds.IsEmpty());
    EXPECT_EQ(Piece()->Rank(), 3);
}

TEST_F(Smithy, ATierShowsTheSkillsThatItPromised) {
    OpenWith({.EquipId = kStarwoodScarf, .Level = 40});
    auto takeLevels = [&] {
        auto levelIn = [&](const char* side) { return TextOf(Widget<SkillUpInfoWnd>(side)->Below<SkillInfoBlock>(), "_lv"); };
        const std::pair levels {levelIn("_before"), levelIn("_after")};
        PressBack();
        return levels;
    };
    Click<EquipStrengthenRankUpPage>("_previewBtn");
    const auto promised = takeLevels();
    EXPECT_NE(promised.first, promised.second);
    PressTwice(*this, Widget<EquipStrengthenRankUpPage>("_rankUpBtn"));
    EXPECT_EQ(Server.TakeRequests().Count(), 1u);
    EXPECT_EQ(takeLevels(), promised);
    EXPECT_TRUE(Shown<EquipStrengthenLvPage>());
}

TEST_F(Smithy, ADoubleClickPaysForOneTier) {
    GivePiece(*this, {.EquipId = kNoviceBell});       // the second tier takes a copy
    OpenWith({.EquipId = kNoviceBell, .Level = 40});  // above all caps, so that another tier could be paid at once
    const Vector2 raise = Engine.PlaceOf(Widget<EquipStrengthenRankUpPage>("_rankUpBtn"));
    for (int click = 0; click < 2; ++click) {
        Engine.Press(raise);
        Engine.Release();
        Pass(0.2);
    }
    EXPECT_EQ(Piece()->Rank(), 1);
}

TEST_F(Smithy, NoDoublePressEnchantsOrLocksTwice) {
    OpenWith({.EquipId = kTrailSword}, Page::Enchant);
    Press("_enchantBtn");
    PressTwice(*this, Widget<EquipEnchantAlert>("_sureBtn"));
    PressTwice(*this, Widget<EquipEnchantResult>("_sureBtn"));
    Click(EnchantSlot(*this, 0), "_lockBtn");
    PressTwice(*this, Widget<EnchantLockAlert>("_sureBtn"));
    PressTwice(*this, Widget<EquipInfoBlock>("_lockBtn"));
    EXPECT_EQ(Server.TakeRequests().Count(), 3u);
    EXPECT_TRUE(Piece()->IsLock());
}

TEST_F(Smithy, TheServerRefusesWhatMayNotBeSpent) {
    const Guid id = GivePiece(*this, {.EquipId = kTrailSword, .Level = 30, .Rank = 1})->UniqueId();
    const Guid worn = GivePiece(*this, {.EquipId = kTrailSword})->UniqueId();
    Wear(*this, worn);
    const Guid locked = GivePiece(*this, {.EquipId = kTrailSword, .IsLock = true})->UniqueId();
    const Guid other = GivePiece(*this, {.EquipId = kNoviceBell})->UniqueId();
    auto ask = [&](const C2M_EquipStrengthen& request) { return Server.Ask(New(request))->Result; };
    for (const Array<Guid>& copies : {Array<Guid> {id}, {worn}, {locked}, {other}, {}})
        EXPECT_EQ(ask({.EquipId = id, .RankUpLevel = 2, .RankUpCostEeuipIds = copies}), Result::RankUp_RankUpEeuipIds_Error);
    EXPECT_EQ(ask({.EquipId = worn, .RankUpLevel = 1}), Result::Level_Not_Max);
    EXPECT_EQ(ask({.EquipId = id, .RankUpLevel = 4}), Result::Rank_Max);
    const auto oil = New<EquipStrengthenCostExpItem>({.UseItemId = kOil, .UseItemAmount = 11});
    EXPECT_EQ(ask({.EquipId = id, .CostExpItems = {oil}, .RankUpLevel = 1}), Result::Level_Max);
    EXPECT_EQ(ask({.EquipId = worn, .CostExpItems = {oil}}), Result::Item_Amount_Not_Enough);
}

TEST_F(Smithy, EnchantsAreKeptRestoredAndLocked) {
    SetStock(*this, kRunestoneR, 1);
    OpenWith({.EquipId = kTrailSword}, Page::Enchant);
    Enchant();
    PressBack();
    Press("Keep New");
    const Array<Decimal> kept = Rolls();
    ASSERT_EQ(kept.Count(), 2u);

    Enchant();  // with the next rarer stone
    EXPECT_EQ(HeldAmount(kRunestoneSR), 9);
    EXPECT_FALSE(Rolls() == kept);
    Press("Keep Old");
    EXPECT_TRUE(Rolls() == kept);

    Click(EnchantSlot(*this, 1), "_lockBtn");
    Press("EnchantLockAlert/_sureBtn");
    Enchant();
    Press("Keep New");
    EXPECT_EQ(Rolls()[1], kept[1]);
    Click(EnchantSlot(*this, 0), "_lockBtn");
    Press("EnchantLockAlert/_sureBtn");
    Press("_enchantBtn");
    EXPECT_TRUE(Sees(GetString(935)));
    Click(EnchantSlot(*this, 1), "_lockedBtn");
    EXPECT_TRUE(Sees("The Little Lock isn't returned. Unlock it?"));
    Press("AlertYesNoWnd/_sureBtn");
    EXPECT_FALSE(Piece()->Data->Enchants[1]->IsLock);
    EXPECT_EQ(HeldAmount(kLittleLock), 8);
}

TEST_F(Smithy, TheComparisonTellsWhatARollHasTakenAway) {
    auto with = [](EnchantEffect effect) {
        return New<EquipData>({.EquipId = kTrailSword,
                               .Enchants = {New<EquipEnchantData>({.SettingIndex = 1, .Effect = effect, .EffectValue = Decimal(0.02)})}});
    };
    OpenWith({.EquipId = kTrailSword}, Page::Enchant);
    Server.Reply<C2M_EquipEnchant>(
        {.OldEquip = with(EnchantEffect::Atk), .UpdateEquip = with(EnchantEffect::Def), .CostItemId = kRunestoneR});
    Enchant();
    const auto lines = Shown<EquipEnchantResult>()->Object().AllBelow<EnchantResultInfo>();  // for each side two stats and two slots
    auto colour = [&](uint32_t line) { return Widget(lines[line], "_value")->Get<Label>()->color; };
    EXPECT_EQ(TextOf(lines[5], "_title"), TextOf(lines[2], "_title"));
    EXPECT_FALSE(colour(5) == colour(1) || colour(4) == colour(0) || colour(4) == colour(5));
    EXPECT_TRUE(Widget(lines[4], "_rise")->IsShown() && Widget(lines[5], "_drop")->IsShown());
    EXPECT_FALSE(Widget(lines[4], "_drop")->IsShown() || Widget(lines[5], "_rise")->IsShown());
}

TEST_F(Smithy, AfterAFailedRestoreThePlayerCanStillChoose) {
    OpenWith({.EquipId = kTrailSword}, Page::Enchant);
    Enchant();
    Server.Reply<C2M_EnchantRestore>({.Result = M2C_EnchantRestore::ResultType::Load_Db_Fail});
    Press("Keep Old");
    EXPECT_EQ(TakeAlert(*this), GetString(1008));
    Server.Restore<C2M_EnchantRestore>();
    Press("Keep Old");
    EXPECT_TRUE(Sees("Free slot"));
    EXPECT_FALSE(Shown<EquipEnchantResult>());
}

TEST_F(Smithy, ALostReplyTakesNoChoiceBetweenOldAndNew) {
    OpenWith({.EquipId = kTrailSword}, Page::Enchant);
    Enchant();
    Press("Keep New");
    const Array<Decimal> old = Rolls();
    AnswerLate(*this, [this] { Enchant(); });
    EXPECT_FALSE(Rolls() == old);

    Server.Ignore<C2M_EnchantRestore>();
    Press("Keep Old");
    Pass(11);
    TakeAlert(*this);
    Server.Restore<C2M_EnchantRestore>();
    Pass(3);
    AnswerLate(*this, [this] { Press("Keep Old"); });
    EXPECT_TRUE(Rolls() == old);
    EXPECT_FALSE(Shown<EquipEnchantResult>());
}

TEST_F(Smithy, LeadsBackToTheListAsItWas) {
    EquipSelectWnd::Create();
    Press("Accessories");
    const Guid selected = Shown<EquipSelectWnd>()->ToOpenInfo().SelectEquip;
    Press("_strengthenBtn");
    Press("_lockBtn");
    Press(FeedButton(*this, kOil));
    EXPECT_TRUE(Widget<EquipInfoBlock>("_unlockObj")->IsShown());
    PressBack();
    const EquipSelectWnd::OpenInfo now = Shown<EquipSelectWnd>()->ToOpenInfo();
    EXPECT_EQ(now.SelectEquip, selected);
    EXPECT_EQ(now.SortFilterData->TabType, EquipShowTabType::Accessory);
}
