#include "protocol/Heroes.h"
#include "rules/battle/BattleUnit.h"
#include "rules/events/ActivityAdd.h"
#include "rules/heroes/HeroRows.h"
#include "rules/heroes/HeroStrengthenAddCal.h"
#include "rules/items/ItemRows.h"
#include "settings/SmallRows.h"
#include "state/heroes/HeroStrengthenManager.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "tests/state/StateClient.h"

using namespace game;

namespace {

using enum HeroStrengthenKind;
using Limit = HeroStrengthenManager::CalculateStrengthenLimit;

constexpr uint32_t kLarge = 1, kSmall = 2, kStone = 3, kOwnShard = 4, kCommonShard = 5, kScroll = 6, kFlower = 7;

/// Each level takes 250, each rank 120. The hero can reach level 2, or 6 after a breakthrough for two stones. A skill's level costs a
/// scroll.
class Strengthening : public StateClient {
protected:
    Ref<BattleUnit> Hero = New<BattleUnit>();

    Strengthening() {
        using enum ParameterDefine;
        game::Fill(Rows.Parameter, {{Hero_Max_Rank_Level, 2},
                                    {Hero_Max_Favorability_Level, 3},
                                    {Item_CommonRankUpItemId, kCommonShard},
                                    {Hero_Breakthrough_PlayerLv_Limit_1, 5}});
        game::Fill(Rows.Hero, {{.Id = 7, .RankUpItemId = kOwnShard, .GrowSpEndTime = Yesterday}});
        game::Fill(Rows.HeroBreakthroughMaterial, {{7, 0, 2}, {7, 1, 6, 0, {kStone}, {2}}});
        game::Fill(Rows.Item, {{.Id = kSmall, .ItemFeature = ItemFeature::HeroExp, .Parameter1 = 100},
                               {.Id = kLarge, .ItemFeature = ItemFeature::HeroExp, .Parameter1 = 1000},
                               {.Id = kOwnShard, .ItemFeature = ItemFeature::HeroFragment, .Parameter1 = 100},
                               {.Id = kCommonShard, .ItemFeature = ItemFeature::HeroFragment, .Parameter1 = 50},
                               {.Id = kFlower, .ItemFeature = ItemFeature::HeroFavorability, .Parameter1 = 4}});
        Array<ExpSetting> curve;
        Array<MaterialSetting> prices;
        for (int32_t level = 2; level <= 6; ++level) {
            curve.Add({.Level = static_cast<uint32_t>(level), .HeroExp = 250, .HeroRank = 120, .HeroFavorability = 5});
            prices.Add({.GroupId = 1, .Level = level, .BreakthrougLevel = level == 6, .Money = 10, .Items = {kScroll}, .Amounts = {1}});
        }
        game::Fill(Rows.Exp, curve);
        game::Fill(Rows.Materials, prices);
        game::Fill(Rows.Skill, {{.Id = 11, .MaxLevel = 6, .MaterialGroupId = 1}, {.Id = 12, .MaxLevel = 6, .MaterialGroupId = 1}});
        Hero->Id = 7;
        Hero->RankLevel = Hero->FavorabilityLevel = 1;
        // As texts the ace skill's id comes first, as bytes that of the other.
        Hero->AceSkill = MakeSkill(11, 1, "00000001-0000-0000-0000-000000000000");
        Hero->NormalAtk = MakeSkill(12, 3, "00000100-0000-0000-0000-000000000000");
        Service<Character>().Initialize(New<AccountData>({.Level = 5}));
        Service<CoinManager>().LoadData(New<CoinData>({.Money = 1000}));
    }

    Ref<SkillInfo> MakeSkill(uint32_t row, int32_t level, std::string_view id) {
        return New(SkillInfo(Rows, HeroSkill {.UniqueId = Guid::Parse(id), .SkillId = row, .Level = level}, ElementType::None));
    }

    /// Like "Level1 2x5; Skill0 11>4; $31": each step, its breakthrough, its items (id x amount) or skills (id > level); then the money.
    Text Plan(std::initializer_list<std::pair<uint32_t, uint32_t>> stock, const Array<HeroStrengthenKind>& kinds,
              std::optional<Limit> limit = {}) {
        Array<Ref<ItemData>> stacks;
        for (auto [item, amount] : stock) stacks.Add(New<ItemData>({.UniqueId = Id(item), .ItemId = item, .Amount = amount}));
        Service<ItemManager>().LoadData(stacks);
        auto plan = Service<HeroStrengthenManager>().CalculateStrengthen(Hero, kinds, HeroStrengthenAddCal({}, Rows, 0, {}), limit);
        Text text = "";
        for (Ref<C2M_HeroStrengthen> request = plan->ToProtocol({}); const auto& step : request->Datas) {
            text += Format("{0}{1}", step->Kind, step->BreakthroughLevel);
            for (const auto& part : step->Parameters)
                text +=
                    part->ItemId ? Format(" {0}x{1}", part->ItemId, part->Data) : Format(" {0}>{1}", part->Data, part->SkillTargetLevel);
            text += "; ";
        }
        return text + Format("${0}", plan->AccumulationCostMoney);
    }
};

}  // namespace

TEST_F(Strengthening, LevelsTakeLargeItemsFirstAndCoverTheRestWithOne) {
    EXPECT_EQ(Plan({{kSmall, 5}}, {Level}), "Level0 2x3; $0");
    EXPECT_EQ(Plan({{kLarge, 2}, {kSmall, 1}}, {Level}), "Level0 2x1 1x1; $0");
    EXPECT_EQ(Plan({{kSmall, 2}, {kStone, 2}}, {Level}), "Level0 2x2; $0");
    EXPECT_EQ(Plan({}, {Level, Rank, Skill, Favorability}), "$0");
}

TEST_F(Strengthening, ABreakthroughPlansTheWholeWayAnew) {
    EXPECT_EQ(Plan({{kLarge, 2}, {kSmall, 5}, {kStone, 2}}, {Level}), "Level1 1x1 2x3; $1");
    EXPECT_EQ(Plan({{kLarge, 2}, {kSmall, 9}, {kStone, 2}}, {Level}, Limit {.LevelLimit = 3}), "Level1 2x5; $1");
    Hero->Level = 2;
    EXPECT_EQ(Plan({{kStone, 2}}, {Level}), "Level1; $1");
    EXPECT_EQ(Plan({{kStone, 1}}, {Level}), "$0");
    Service<Character>().Initialize(New<AccountData>({.Level = 4}));
    EXPECT_EQ(Plan({{kStone, 2}}, {Level}), "$0");
}

TEST_F(Strengthening, RanksAndFavourabilityAreToppedUpFromTheLastItem) {
    EXPECT_EQ(Plan({{kOwnShard, 5}, {kCommonShard, 5}, {kFlower, 9}}, {Rank, Favorability}), "Rank0 4x1 5x1; Favorability0 7x3; $0");
    EXPECT_EQ(Plan({{kOwnShard, 5}, {kFlower, 9}}, {Rank, Favorability}, Limit {.RankLevelLimit = 9, .FavorabilityLevelLimit = 2}),
              "Rank0 4x2; Favorability0 7x2; $0");
}

TEST_F(Strengthening, SkillsRiseOneAfterTheOtherOrEvenly) {
    const Limit toFive {.SkillLevelLimit = 5};
    EXPECT_EQ(Plan({{kScroll, 5}}, {Skill}), "Skill0 11>5 12>4; $50");
    EXPECT_EQ(Plan({{kScroll, 9}}, {Skill}, toFive), "Skill0 11>5 12>5; $60");
    EXPECT_EQ(Plan({{kScroll, 5}}, {Skill}, toFive), "Skill0 11>4 12>4; $40");
    EXPECT_EQ(Plan({{kScroll, 2}}, {Skill}, toFive), "Skill0 11>3; $20");
    toFive.Copy().DesableSkills->insert(Hero->NormalAtk->Id);
    EXPECT_EQ(Plan({{kScroll, 9}}, {Skill}, toFive), "Skill0 11>5; $40");
    *toFive.DesableSkills = {Hero->AceSkill->Id};  // the lowest one, which must not hold the others back
    EXPECT_EQ(Plan({{kScroll, 9}}, {Skill}, toFive), "Skill0 12>5; $20");

    Hero->Level = 2;
    EXPECT_EQ(Plan({{kScroll, 5}, {kStone, 2}}, {Level, Skill}), "Level1; Skill0 11>6; $51");
    EXPECT_EQ(Plan({{kScroll, 5}, {kStone, 2}}, {Skill, Level}), "Skill0 11>5 12>4; Level1; $51");
    Service<CoinManager>().LoadData(New<CoinData>({.Money = 29}));
    EXPECT_EQ(Plan({{kScroll, 5}}, {Skill}), "Skill0 11>3; $20");
}

TEST_F(Strengthening, ACostIsTakenWholeOrNotAtAll) {
    Plan({{kScroll, 5}, {kStone, 1}}, {});
    HeroStrengthenCalculationResult plan;
    EXPECT_FALSE(plan.CostItemsAndMoney({{kStone, 1}, {kScroll, 3}, {kScroll, 3}}, 5));
    EXPECT_TRUE(plan.AccumulationCostItems.IsEmpty());
    EXPECT_TRUE(plan.CostItemsAndMoney({{kScroll, 2}, {kScroll, 2}, {kLarge, 0}}, 5));
    EXPECT_EQ(plan.CostItem(kScroll, 9), 1u);
    EXPECT_EQ(plan.AccumulationCostMoney, 5u);
}
