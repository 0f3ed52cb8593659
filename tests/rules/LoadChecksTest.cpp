/*
 * Runs OnLoadFinished on rows built by hand and checks what it refuses, drops or derives. Rows
 * with bad columns go through the BrokenRows suite, which compares the whole message of the
 * TableError. The other tests look at the lists that a good row builds from its raw columns, and
 * at failures that come as other exception types. A temple row also needs TimeInitialize after the
 * load check, before its reset times can be asked for.
 */
#include "libs/settings/Zip.h"
#include "protocol/records/Rewards.h"
#include "rules/account/AccountRows.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/expeditions/ExpeditionRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/pvp/PVPRows.h"
#include "rules/residents/ResidentRows.h"
#include "rules/stages/StageRows.h"
#include "rules/temples/TempleRows.h"
#include "rules/towers/TowerRows.h"

#include <gtest/gtest.h>

namespace {

using namespace game;

// The row is taken by value because OnLoadFinished changes the row it is called on, and this lets
// a test pass a temporary.
template <class R>
bool Load(R row) {
    return row.OnLoadFinished();
}

struct BrokenRow {
    const char* Message;
    // A plain function pointer, so the lambdas below can't capture anything. The row is built and
    // loaded only when the test calls it, which keeps the exception inside the try block.
    bool (*Load)();
};
class BrokenRows : public testing::TestWithParam<BrokenRow> {};

TEST_P(BrokenRows, SayWhatIsWrongWithThem) {
    try {
        GetParam().Load();
        // FAIL returns from the test without throwing, so the handler below doesn't see it. An
        // exception of another type leaves the body and is reported by the test framework.
        FAIL() << "The row was taken.";
    } catch (const TableError& error) {
        EXPECT_EQ(error.Message(), GetParam().Message);
    }
}

constexpr auto kScore = PVPAwardRankType::Score;
constexpr auto kPlace = PVPAwardRankType::MaxStageWithRank;
// Most rows break one rule, such as parallel lists of unequal length or a stage that names itself
// as its neighbour. The bounds of a PVP award run in opposite directions: by score, Up 3 with Down
// 5 is refused, and by place, Up 5 with Down 3. In the ASMR row the first unlock has a bad
// parameter but no type, and the message names only the second unlock and its Par5.
INSTANTIATE_TEST_SUITE_P(
    Rows, BrokenRows,
    testing::Values(
        BrokenRow {"英雄突破素材表 群組ID:7 突破等級:2 道具設定有誤，請檢查",
                   [] { return Load(HeroBreakthroughMaterialSetting {.GroupId = 7, .BreakthrougLevel = 2, .Items = {1}}); }},
        BrokenRow {"關卡表 Id:7 道具掉落設定有誤，請檢查",
                   [] { return Load(StageSetting {.Id = 7, .ItemDropProbs = {1}, .ItemDropIds = {1}, .ItemDropAmounts = {1, 2}}); }},
        BrokenRow {"遠征關卡表 Id:7 左右下一關設定有誤，請檢查", [] { return Load(ExpeditionStageSetting {.Id = 7, .LeftNextId = 7}); }},
        BrokenRow {"PVP獎勵表 Id:7 下界有誤，請檢查", [] { return Load(PVPAwardSetting {.Id = 7, .RankType = kPlace, .Down = -1}); }},
        BrokenRow {"PVP獎勵表 Id:7 類型有誤，請檢查", [] { return Load(PVPAwardSetting {.Id = 7}); }},
        BrokenRow {"PVP獎勵表 Id:7 上界下界有誤，請檢查",
                   [] { return Load(PVPAwardSetting {.Id = 7, .RankType = kScore, .Up = 3, .Down = 5}); }},
        BrokenRow {"PVP獎勵表 Id:7 上界下界有誤，請檢查",
                   [] { return Load(PVPAwardSetting {.Id = 7, .RankType = kPlace, .Up = 5, .Down = 3}); }},
        BrokenRow {"轉蛋表 Id:7 類型:IAP 類型ID 重複",
                   [] {
                       return Load(DrawCardSetting {.Id = 7,
                                                    .Draw_1_Cost_Type = DrawCardCostType::IAP,
                                                    .Draw_1_Cost_Type_Id = 3,
                                                    .Draw_4_Cost_Type = DrawCardCostType::IAP,
                                                    .Draw_4_Cost_Type_Id = 3});
                   }},
        BrokenRow {"ASMR品項表 Id:7 解鎖設定2有誤-unlock_Par5設定有誤，請檢查，請檢查",
                   [] {
                       return Load(ASMRItemSetting {
                           .Id = 7, .Unlock_1_Par1 = "?", .Unlock_2_Type = UnlockType::Item, .Unlock_2_Par2 = "x", .Unlock_2_Par5 = "y"});
                   }},
        BrokenRow {"派駐表 Id:7 機率道具 設定有誤，請檢查", [] { return Load(ResidentSetting {.Id = 7, .item_prob_drop_ = {1}}); }}));

TEST(LoadChecks, KeepZerosInSomeTablesAndDropThemInOthers) {
    // The id decides and not the amount: item 0 is dropped with its amount of 3, while item 501
    // stays with an amount of 0.
    HeroBreakthroughMaterialSetting material {.GroupId = 1, .Items = {0, 501}, .Amounts = {3, 0}};
    EXPECT_TRUE(material.OnLoadFinished());
    ASSERT_EQ(material.MaterialItems.Count(), 1u);
    EXPECT_EQ(material.MaterialItems[0].ItemId, 501u);

    TowerStageSetting floor {.Id = 1, .FloorDailyAwardItemIds = {0, 5}, .FloorDailyAwardItemAmounts = {0, 1}};
    EXPECT_TRUE(floor.OnLoadFinished());
    // Here the entry with id 0 and amount 0 is kept, so the awards stay in step with the columns.
    EXPECT_EQ(floor.FloorDailyAwards.Count(), 2u);

    // Item 8 has an amount of 0 and item 9 has no amount at all, so only item 7 is left. The
    // unequal lengths are accepted.
    DesignationSetting title {.Id = 1, .ItemIds = {7, 8, 9}, .ItemNums = {1, 0}};
    EXPECT_TRUE(title.OnLoadFinished());
    ASSERT_EQ(title.Items.Count(), 1u);
    EXPECT_EQ(title.Items[0]->ItemId, 7u);
    EXPECT_THROW(Load(DesignationSetting {.Id = 1}), ArgumentNull);

    // Ids and amounts agree in length here, and the row still fails with an index error instead of
    // a TableError.
    EXPECT_THROW(Load(GuildWarBossSetting {.Id = 1, .SerialNo = 1, .NormalItemId = {1, 2}, .NormalItemNum = {1, 2}}), IndexOutOfRange);
}

TEST(LoadChecks, MakeVoiceLinesOfWhatIsSaidOrSeen) {
    // A delay alone makes no voice line, but a face without any sound does, so the only line comes
    // from the second group of columns.
    VoiceSetting voice {.GroupId = 1, .VoiceDelay1 = 1, .PicFace_2 = "smile"};
    EXPECT_TRUE(voice.OnLoadFinished());
    ASSERT_EQ(voice.VoiceDatas.Count(), 1u);
    EXPECT_EQ(voice.VoiceDatas[0].PicFace, "smile");
}

TEST(LoadChecks, MakeADrawOfEachKindThatHasAPrice) {
    // Either a replacement item or a cost id is enough to make a draw. DrawSetId keeps the number
    // from the column names, so the first entry of the list is draw 2.
    DrawCardSetting pool {.Id = 1, .Draw_2_Replace_Item_Id = 9, .Draw_3_Cost_Type_Id = 4, .Draw_3_Extra_Open = Solution::Yes};
    EXPECT_TRUE(pool.OnLoadFinished());
    ASSERT_EQ(pool.DrawSets.Count(), 2u);
    EXPECT_EQ(pool.DrawSets[0].DrawSetId, 2);
    EXPECT_TRUE(pool.DrawSets[1].Draw_Extra_Open);
}

TEST(LoadChecks, ReadCodesAndIdLists) {
    // Whole lists are compared, so a code that lands in the wrong list, or one too many, fails the
    // test.
    StageLimitTypeCheck limit({6, 11, 33, 40, 7});
    EXPECT_EQ(limit.LimitElements, Array<ElementType> {ElementType::Dark});
    EXPECT_EQ(limit.LimitArmses, Array<ArmsType> {ArmsType::Sword});
    EXPECT_EQ(limit.LimitRares, Array<RareType> {RareType::SSR});

    // Empty parts, zeros and repeats are left out, and the ids keep the order in which they first
    // appear.
    ActivityRewardGroupSetting event {.Id = 1, .CostItemDiscountHero = "12//5/12/0"};
    EXPECT_TRUE(event.OnLoadFinished());
    EXPECT_EQ(event.CostItemDiscountHeroIds, (Array<uint32_t> {12, 5}));
    EXPECT_THROW(Load(ActivityRewardGroupSetting {.Id = 1, .CostItemDiscountHero = "12/hero"}), FormatError);
    // Without an Id the row is turned down before the text is parsed, so a remark in that column
    // doesn't throw.
    EXPECT_FALSE(Load(ActivityRewardGroupSetting {.CostItemDiscountHero = "a remark"}));
}

TEST(LoadChecks, GiveATempleItsSkillsAndResets) {
    // The times are out of order, with a blank and a repeat, and the second skill is 0. One skill
    // and two sorted times should remain.
    TempleSetting temple {.Id = 1,
                          .ResetTimeInfo = {"2024/1/8 5:0:0", "", "2024/1/1 5:0:0", "2024/1/8 5:0:0"},
                          .AddTypes = {TempleAddType::英雄屬性, TempleAddType::全部英雄},
                          .AddTargets = {2, 0},
                          .AddSkills = {900, 0},
                          .AddInfos = {"", ""}};
    EXPECT_TRUE(temple.OnLoadFinished());
    ASSERT_EQ(temple.ExtraSkills.Count(), 1u);
    EXPECT_EQ(temple.ExtraSkills[0]->Type, ExtraSkill::ExtraType::HeroElement);

    // The texts are local times at +09, so 5:00 on January 1 becomes 20:00 on December 31.
    temple.TimeInitialize("+09");
    DateTime first(2023, 12, 31, 20), second(2024, 1, 7, 20);
    ASSERT_EQ(temple.ResetTimes, (Array<DateTime> {first, second}));
    EXPECT_EQ(temple.GetNextResetTime(DateTime()), first);
    // The next reset is strictly later than the time given. Once the last one is reached there is
    // no later one, and the last is returned again.
    EXPECT_EQ(temple.GetNextResetTime(first), second);
    EXPECT_EQ(temple.GetNextResetTime(second), second);
}

}  // namespace
