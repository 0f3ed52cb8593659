#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "tests/client/TestClient.h"
#include "tests/ui/equipment/Pieces.h"
#include "ui/equipment/EquipIntactInfoWnd.h"
#include "ui/equipment/EquipSelectWnd.h"
#include "ui/equipment/EquipSetInfoWnd.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/shared/equipment/EquipInfoBlocks.h"
#include "ui/shared/equipment/EquipSortFilterWnd.h"
#include "ui/shared/equipment/EquipStats.h"
#include "ui/widgets/icons/EquipObj.h"

using namespace game;

namespace {

using State = EquipSortFilterData;

Ref<BattleEquip> Piece(uint32_t equipId, int32_t level, const Guid& id = {}) {
    return New(BattleEquip(Tables(), New<EquipData>({.UniqueId = id, .EquipId = equipId, .Level = level})));
}

class EquipList : public HomeClient {
protected:
    EquipList() : HomeClient("late") {}
    Guid Selected() { return Shown<EquipSelectWnd>()->ToOpenInfo().SelectEquip; }
    Handle<EquipObj> Slot(int line, int place) { return CellOf<EquipSelectWnd>("_scroller", line)->Object().Child(place)->Get<EquipObj>(); }
};

}  // namespace

TEST_F(TestClient, EquipFilterButtonsFollowTheirUse) {
    using enum EquipRare;
    struct Case {
        EquipSortUse Use;
        EquipRare Before, Pressed, After;
    };
    const auto list = EquipSortUse::EquipSelectWnd, sale = EquipSortUse::EquipSellSetWnd;
    for (const Case& test : {Case {list, All, All, All},
                             {list, All, R, R},
                             {list, R, SR, R | SR},
                             {list, R | SR, R, SR},
                             {list, R, R, All},
                             {sale, All, All, None},
                             {sale, R, R, None},
                             {sale, None, All, All}}) {
        State state(test.Use, EquipShowTabType::Arms);
        state.RareFilter = test.Before;
        state.SetRareFilter(test.Pressed);
        EXPECT_EQ(state.RareFilter, test.After);
    }
    State state(list, EquipShowTabType::Accessory);
    state.SetArmsFilter(EquipKind::Sword);
    EXPECT_TRUE(state.CheckArmsFilter(EquipKind::Sword));
    state.SetArmsFilter(EquipKind::Sword);
    state.Reset();
    EXPECT_EQ(state.ArmsFilter, EquipKind::None);
    EXPECT_TRUE(state.IsFiltering());

    State sold(sale, EquipShowTabType::Arms);
    for (EquipKind kind : {EquipKind::Sword, EquipKind::Special_Short}) EXPECT_FALSE(sold.CheckEquipFilter(kind));
    sold.SetEquipFilter(EquipKind::Special_Short);  // which "all" does not hold
    EXPECT_TRUE(sold.CheckEquipFilter(EquipKind::AllEquip) && sold.CheckEquipFilter(EquipKind::Special_Short));
    sold.SetEquipFilter(EquipKind::Special_Short);
    EXPECT_TRUE(sold.CheckEquipFilter(EquipKind::AllEquip) && !sold.CheckEquipFilter(EquipKind::Special_Short));
}

TEST_F(TestClient, EquipsAreFilteredAndSortedByAllKeys) {
    // By their bytes in memory these two would come the other way round.
    const auto low = Piece(kTrailSword, 10, Guid::Parse("000000ff-0000-0000-0000-000000000000")),
               high = Piece(kTrailSword, 10, Guid::Parse("00000100-0000-0000-0000-000000000000"));
    const auto worn = GivePiece(*this, {.EquipId = kTrailSword, .Level = 10}), rare = Piece(kStarwoodSword, 10),
               first = Piece(kTrailSword, 1), last = Piece(kTrailSword, 11);
    Wear(*this, worn->UniqueId());
    const Array<Ref<BattleEquip>> all {high, last, nullptr, rare, Piece(kNoviceBell, 1), low, worn, first};

    State state(EquipSortUse::WareHouseWnd, EquipShowTabType::Arms);
    EXPECT_TRUE(state.Sort(state.Filter(all)) == (Array {last, rare, worn, high, low, first}));
    state.IsPositive = state.IsEquipping = true;
    state.Sell_Lv_FilterType = State::EquipSell_Lv_Filter::Lv10_Following;
    EXPECT_TRUE(state.Sort(state.Filter(all)) == (Array {worn, first, low, high, rare}));

    state.SortType = EquipSortType(17);
    state.SavePlayerPrefs();
    const State stored(EquipSortUse::WareHouseWnd, EquipShowTabType::Arms);
    EXPECT_TRUE(stored.SortType == EquipSortType::Rare && stored.IsPositive && stored.IsEquipping);
    EXPECT_FALSE(State(EquipSortUse::EditEquipWnd, EquipShowTabType::Arms).IsPositive);
}

TEST_F(TestClient, EquipStatsTellWhatAPieceHas) {
    const EquipSetting row {.Id = 1,
                            .LvLimit = 20,
                            .InitialHP = 100,
                            .InitialHPAdd = 10,
                            .InitialDef = 7,
                            .Def = Decimal::Parse("0.05"),
                            .DefAdd = Decimal::Parse("0.001"),
                            .STAddAdd = Decimal::Parse("0.4")};
    const BattleEquip piece(Tables(), New<EquipData>({.Level = 3}), &row);
    using Lines = Array<StatList::Line>;
    EXPECT_TRUE(EquipStats::Totals(piece).Lines() ==
                (Lines {{.Title = "HP", .Value = "120"}, {.Title = "DEF", .Value = "7"}, {.Title = "DEF", .Value = "5.20%"}}));
    EXPECT_EQ(EquipStats::LevelChanges(piece, piece).Lines().Last().Bonus, "+0.4");
    EXPECT_EQ(EquipStats::Rises(piece, 2).Last().Value, "0.20%");  // less than one point of Spirit gets no line
    EXPECT_EQ(EquipStats::Rises(piece, 3).Last().Value, "1");
}

TEST_F(TestClient, EquipInfoPagesAroundAndLeavesATabThatIsGone) {
    const Ref<BattleEquip> plain = Piece(kTrailSword, 2);
    plain->Data->Exp = 40;
    EquipIntactInfoWnd::Create(7, "", {Piece(kStarwoodScarf, 1), plain});
    Press("Skills");
    EXPECT_TRUE(Sees("Starlight Guard"));
    Click<EquipIntactInfoWnd>("_leftArrow");
    EXPECT_FALSE(Sees("Skills"));
    EXPECT_TRUE(Sees("ATK"));
    EXPECT_EQ(TextOf<EquipInfoBlock>("_needExp"), "100");
}

TEST_F(TestClient, EquipSetShowsTheChosenEffectAlone) {
    Row<EquipSetSetting> set = Tables().EquipSettingRelation.GetEquipSet(kTrailSword);
    EquipSetInfoWnd::Create(set, set->Effect_3_Id);
    EXPECT_TRUE(Sees("3-piece bonus"));
    EXPECT_FALSE(Sees("2-piece bonus"));
    EXPECT_TRUE(Sees("Trail Sword (owned)"));
}

TEST_F(EquipList, SortsOnlyWhenThatIsConfirmed) {
    EquipSelectWnd::Create();
    Settle();
    const Guid first = Selected();
    for (const char* way : {"Cancel", "OK"}) {
        EXPECT_EQ(Selected(), first);
        Press("_sortBtn");
        Press("Rarity");
        Press("N");
        Press("Bow");
        Press(way);
    }
    EXPECT_EQ(TextOf<EquipInfoBlock>("_equipName"), "Novice Bow");
    EXPECT_EQ(State(EquipSortUse::EquipSelectWnd, EquipShowTabType::Arms).SortType, EquipSortType::Rare);
    Press("Charms");
    EXPECT_EQ(TextOf<EquipInfoBlock>("_equipName"), "Novice Charm Bell");
}

TEST_F(EquipList, LocksAndComesBackToTheSamePlace) {
    EquipSelectWnd::Create({{.ScrollPosition = 0.5f}});
    Settle();
    EXPECT_NEAR(Shown<EquipSelectWnd>()->ToOpenInfo().ScrollPosition, 0.5f, 0.01f);
    Hold(Slot(7, 2), 2);
    const Guid chosen = Selected();
    EXPECT_EQ(chosen, Slot(7, 2)->Data->UniqueId);
    const float place = Shown<EquipSelectWnd>()->ToOpenInfo().ScrollPosition;
    Press("_lockBtn");
    EXPECT_TRUE(OwnedEquip(chosen)->IsLock());
    EXPECT_EQ(Selected(), chosen);
    EXPECT_NEAR(Shown<EquipSelectWnd>()->ToOpenInfo().ScrollPosition, place, 0.001f);

    Server.Reply<C2M_EquipLock>({.Result = M2C_EquipLock::ResultType::Data_Null});
    Press("_lockBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), GetString(5303));
}

TEST_F(EquipList, TakesAPieceOffItsTeams) {
    EquipSelectWnd::Create();
    Press("_teamShowBtn");
    Press(Slot(0, 0));
    const Guid worn = Selected();
    ASSERT_TRUE(CheckEquipInTeam::IsEquipInTeam(worn));
    Press("Take Off");
    Press("AlertYesNoWnd/_sureBtn");
    EXPECT_FALSE(CheckEquipInTeam::IsEquipInTeam(worn));
    EXPECT_FALSE(Sees("Take Off"));
    EXPECT_EQ(Slot(0, 0)->Data->UniqueId, worn);  // not sorted anew
}
