/*
 * Checks how quest progress is counted, which quests are listed and when a reward is announced or
 * claimed. QuestCal does the work: it takes a quest row, the player's records and the time, and
 * some kinds of quest ask the hero, stage, equip or coin managers instead of the quest's own
 * count. The tests fill rows first, then set records through QuestManager or the other managers,
 * and then compare counts or lists. A Memo keeps results within one calculation, so a new one is
 * needed once records have changed.
 */
#include "protocol/Quests.h"
#include "rules/battle/BattleRows.h"
#include "rules/equips/EquipRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/quests/QuestKinds.h"
#include "rules/stages/StageRows.h"
#include "state/extensions/QuestExtensions.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/StageManager.h"
#include "state/quests/QuestCal.h"
#include "tests/state/StateClient.h"

using namespace game;

namespace {

using enum QuestTargetType;
using Tab = QuestCal::QuestShowTabType;

// Turns lists into short texts, so one comparison covers which quests appear, their order and
// their marks.
class Quests : public StateClient {
protected:
    QuestCal& Cal = Service<QuestCal>();

    int32_t Progress(Row<QuestSetting> quest) {
        // A fresh memo per call, because the tests change the records in between and an old result
        // must not be reused.
        QuestCal::Memo memo;
        return Cal.GetQuestFinCount(quest, Now, memo);
    }
    // Replaces the quest's record. `at` matters for quests that start again each day, and without
    // it the record dates from Now.
    void SetCount(uint32_t id, int32_t count, bool isTaken = false, std::optional<DateTime> at = {}) {
        Service<QuestManager>().UpdateData(
            Array {New<QuestData>({.QuestId = id, .FinCount = count, .IsGetAward = isTaken, .UpdateTime = at.value_or(Now)})});
    }
    /// The ids, with "!" if they can be claimed and "." if they were.
    static Text Marked(const Array<QuestCal::Listed>& list) {
        Text text = "";
        for (auto [quest, canGet, isGet] : list) text += Format(" {0}{1}{2}", quest->Id, canGet ? "!" : "", isGet ? "." : "");
        return text.Trim();
    }
    Text Listed(Tab tab) {
        QuestCal::Memo memo;
        return Marked(Cal.GetShowXml(tab, Now, memo));
    }
    // A quest that is open, is done once and needs a count of 2. `after` names the quest that must
    // be finished first, with 0 for none.
    static QuestSetting Once(uint32_t id, uint32_t after = 0) {
        return {.Id = id,
                .Open = true,
                .PreQuest = after,
                .PlaceType = QuestPlaceType::Normal,
                .FinishType = QuestFinishType::Once,
                .FinishNum = 2};
    }
};

}  // namespace

TEST_F(Quests, CountWhatThePlayerHolds) {
    game::Fill(Rows.Parameter,
               {{ParameterDefine::StageArea_Money, 1}, {ParameterDefine::StageArea_Exp, 2}, {ParameterDefine::StageArea_Skill, 3}});
    game::Fill(Rows.Stage, {{.Id = 1}, {.Id = 2, .PlayType = StagePlayType::Story}});
    game::Fill(Rows.Hero, {{.Id = 7, .Features = {4}}});
    game::Fill(Rows.Skill, {{.Id = 1, .Type = SkillType::ActiveSkill}, {.Id = 2, .Type = SkillType::PassiveSkill}});
    game::Fill(Rows.Equip, {{.Id = 1, .SeriesId = 5, .Kind = EquipKind::Amulet}, {.Id = 2}, {.Id = 3}});
    // Both heroes share these skills. The passive one has the higher level, so it shows which
    // kinds of quest leave passive skills out.
    const Array skills {New<HeroSkill>({.SkillId = 1, .Level = 3}), New<HeroSkill>({.SkillId = 2, .Level = 6})};
    Service<HeroManager>().UpdateHero({New<HeroData>({.UniqueId = Id(1), .HeroId = 7, .Level = 10, .Skills = skills, .RankLevel = 4}),
                                       New<HeroData>({.UniqueId = Id(2), .HeroId = 8, .Level = 30, .Skills = skills, .RankLevel = 2})});
    Service<StageManager>().LoadData({New<StageData>({.StageId = 1, .Star = 2, .WinTimes = 6}), New<StageData>({.StageId = 2, .Star = 3})},
                                     {New<StageAreaData>({.StageAreaId = 1, .DailyTimes = 1, .DailyUpdateTime = Today}),
                                      New<StageAreaData>({.StageAreaId = 2, .DailyTimes = 2, .DailyUpdateTime = Today}),
                                      New<StageAreaData>({.StageAreaId = 3, .DailyTimes = 4, .DailyUpdateTime = Yesterday})});
    // Equip 4 is in the book but has no row, so it must not be counted.
    for (uint32_t id : {1, 2, 3, 4}) Service<EquipManager>().UpdateData(Array {New<EquipBookData>({.EquipId = id})});
    Service<CoinManager>().LoadData(New<CoinData>({.Money = 3'000'000'000}));
    struct Case {
        QuestTargetType Type;
        uint32_t Target, Other;
        int32_t Progress;
    };
    // StageFinishTimes relies on the quest's own record and finds none, while the variant with the
    // check target reads the stage's 6 wins. Stars of the Story stage are left out. HeroLevelEX
    // still gives hero 7's level when hero 9 is missing, but HeroRankEX gives 0 then, and for
    // heroes 7 and 8 the lower rank. HeroSkillLevelTotal adds the levels above 1 of active skills,
    // 3 - 1 = 2 per hero. The money stops at the largest int32_t instead of overflowing.
    // DailyTypeStageTimes 11 adds today's 1 + 2 without yesterday's 4.
    const Case cases[] {{StageFinishTimes, 1, 0, 0},
                        {StageFinishTimes_WithCheckTarget, 1, 0, 6},
                        {StageStarTimes, 0, 0, 2},
                        {PlayerLevel, 0, 0, 1},
                        {LoginDays_New, 0, 0, 1},
                        {HaveHero, 0, 0, 2},
                        {HaveHero, 7, 0, 1},
                        {HaveHeroEX, 7, 9, 0},
                        {HeroLevel, 0, 0, 30},
                        {HeroLevel, 7, 0, 10},
                        {HeroLevelEX, 7, 9, 10},
                        {HeroLevelEX, 7, 0, 0},
                        {HeroRankEX, 7, 8, 2},
                        {HeroRankEX, 7, 9, 0},
                        {HeroSkillLevel, 0, 0, 6},
                        {HeroSkillLevelTotal, 7, 0, 2},
                        {HeroSkillLevelTotal, 0, 0, 4},
                        {HaveHeroFeatureAmount, 4, 0, 1},
                        {HaveOverLvHeroCount, 30, 0, 1},
                        {MoneyHave, 0, 0, INT32_MAX},
                        {BookEquipAmount, 0, 0, 3},
                        {BookEquipAmount, 1, 0, 2},
                        {BookEquipAmount, 3, 0, 1},
                        {BookEquipSeriesAmount, 5, 0, 1},
                        {DailyTypeStageTimes, 11, 0, 3},
                        {DailyTypeStageTimes, 12, 0, 1},
                        {DailyTypeStageTimes, 17, 0, 0}};
    QuestCal::Memo memo;
    uint32_t id = 0;
    for (auto [type, target, other, progress] : cases) {
        // A new id for each case, so that no two cases share one in the common memo.
        const QuestSetting quest {.Id = ++id, .TargetType = type, .FinishTarget = target, .FinishTarget2 = other};
        EXPECT_EQ(Cal.GetQuestFinCount(&quest, Now, memo), progress) << NameOf(type) << ' ' << target << ' ' << other;
    }
}

TEST_F(Quests, AccumulateAndStartAgainWithTheirDay) {
    auto ofGroup = [](uint32_t id) {
        return QuestSetting {.Id = id, .Open = true, .AccumulationGroupId = 1, .AccumulationQuest = true, .FinishNum = 50};
    };
    QuestSetting daily = Once(4);
    daily.FinishType = QuestFinishType::DayRefresh;
    game::Fill(Rows.Quest, {ofGroup(3), ofGroup(2), ofGroup(1), daily});
    Rows.OnLoadFinished();
    SetCount(1, 7);
    SetCount(3, 9);
    // Quest 2 has no record of its own and takes the 7 of quest 1, which comes before it in the
    // group. The 9 of quest 3, further on, doesn't reach back to it.
    EXPECT_EQ(Progress(Rows.Quest.Find(2)), 7);
    EXPECT_EQ(Progress(Rows.Quest.Find(3)), 9);

    // Claimed today, the daily quest leaves the list and counts as one award.
    SetCount(4, 2, true, Today);
    EXPECT_EQ(Listed(Tab::Daily), "");
    EXPECT_EQ(Service<QuestManager>().DailyQuestGetAwardCount(Now, kReset), 1);
    // The same record from yesterday no longer counts, so the quest is back, neither finished nor
    // claimed.
    SetCount(4, 2, true, Yesterday);
    EXPECT_EQ(Listed(Tab::Daily), "4");
}

TEST_F(Quests, AreRevealedLinkByLink) {
    QuestSetting kept = Once(1), over = Once(4), fund = Once(8);
    kept.GetAwardShow = true;
    over.EndTime = Today;
    fund.PlaceType = QuestPlaceType::GrowthFund;
    // Quest 5 waits for a quest that has no row, and 6 and 7 wait for each other. None of these
    // may ever appear, and the loop must not hang the search.
    game::Fill(Rows.Quest, {kept, Once(2, 1), Once(3, 2), over, Once(5, 99), Once(6, 7), Once(7, 6), fund});
    for (uint32_t id : {2, 6, 7}) SetCount(id, 2);
    // Quest 2 is finished but stays hidden until quest 1 is. Quest 4 is past its end and has
    // nothing to claim.
    EXPECT_EQ(Listed(Tab::Normal), "1");
    SetCount(1, 2);
    SetCount(4, 2);
    // Finishing quest 1 is enough to reveal 2, and since 2 is finished already, 3 follows at once.
    // Quest 4 returns despite its end because its reward is still unclaimed.
    EXPECT_EQ(Listed(Tab::Normal), "1! 2! 3 4!");
    EXPECT_EQ(Cal.GetShowTipNum(Tab::Normal, Now), 3);
    SetCount(1, 2, true);
    SetCount(2, 2, true);
    // Once claimed, quest 2 disappears, while GetAwardShow keeps quest 1 in the list. Quest 3
    // remains revealed although the quest before it is gone.
    EXPECT_EQ(Listed(Tab::Normal), "1. 3 4!");
    EXPECT_EQ(Listed(Tab::GrowthFund), "");
}

TEST_F(Quests, OfTheSprintWaitForTheirDay) {
    game::Fill(Rows.Quest, {{.Id = 1, .PlaceType = QuestPlaceType::NoviceSprint, .FinishNum = 1},
                            {.Id = 2, .PlaceType = QuestPlaceType::NoviceSprint, .FinishNum = 1}});
    game::Fill(Rows.QuestNoviceSprint, {{1, 1, 1}, {2, 2, 2}});
    Rows.OnLoadFinished();
    SetCount(2, 1);
    QuestCal::Memo memo;
    EXPECT_EQ(Marked(Cal.GetShowXmlForNoviceSprint(2, Now, memo)), "2!");
    // The finished quest belongs to day 2. A role created today is on its first day, so there is
    // no tip yet, while one created yesterday has reached it.
    Service<Character>().Initialize(New<AccountData>({.CreateRoleTime = Today}));
    EXPECT_FALSE(Cal.GetShowTipForNoviceSprintAll(Now));
    Service<Character>().Initialize(New<AccountData>({.CreateRoleTime = Yesterday}));
    EXPECT_TRUE(Cal.GetShowTipForNoviceSprintAll(Now));
}

TEST_F(Quests, AreAnnouncedAndClaimed) {
    game::Fill(Rows.Quest, {Once(1), Once(2), Once(3), {.Id = 4, .NotShowFinishHint = true}});
    auto record = [](uint32_t id, int32_t count, bool isTaken = false) {
        return New<QuestData>({.QuestId = id, .FinCount = count, .IsGetAward = isTaken});
    };
    // Just quest 2 is announced. Quest 1 is one short of its 2, quest 3 has been claimed, quest 4
    // hides its hint and 9 has no row.
    auto update =
        New<UpdateQuestData>({.UpdateDatas = {record(1, 1), nullptr, record(2, 2), record(3, 2, true), record(4, 2), record(9, 2)}});
    EXPECT_EQ(Each(QuestManager::GetShowQuestCompleteXmls(update), &QuestSetting::Id), Ids {2});

    using Result = M2C_GetQuestReward::ResultType;
    // Success has to come last, since it marks quest 2 as claimed and that mark would stay for the
    // results after it.
    for (auto [result, alert] : {std::pair {Result::NotComplete, "string#18205"},
                                 {Result::NoMonthlyActivityXmlData, "NoMonthlyActivityXmlData"},
                                 {Result::Success, ""}}) {
        const M2C_GetQuestReward reply {.Result = result, .UpdateQuests = {record(2, 2, true)}};
        Receive(reply);
        // A refusal shows an error and must not store the claimed record it carries. A success
        // does the opposite, so the two values always differ.
        EXPECT_NE(QuestManager::CheckShowError(New(reply)), Cal.QuestIsGetAward(Rows.Quest.Find(2), Now));
        EXPECT_EQ(TakeAlert(), alert);
    }
}

TEST_F(Quests, OfEveryKindHaveTheirRow) {
    // Goes through the members of the enum itself, so a new kind without a matching row fails here
    // by name.
    for (const NX::MemberInfo& kind : TypeOf<QuestTargetType>().Members)
        EXPECT_EQ(QuestKind::Of(static_cast<QuestTargetType>(kind.Value)).Counts, static_cast<QuestTargetType>(kind.Value)) << kind.Name;
}

TEST_F(Quests, LeadToPlacesThatAreOpen) {
    game::Fill(Rows.WndOpenSettings, {{.Wnd = WndOpenType::塔, .PlayerLv = 2}, {.Wnd = WndOpenType::公會, .StageId = 9}});
    auto isOpen = [](QuestSetting quest) { return QuestExtensions::CheckQuestCanGoWndOpen(&quest); };
    // This kind leads to no place, so there is nothing to open.
    EXPECT_FALSE(isOpen({.TargetType = PlayerLevel}));
    EXPECT_FALSE(isOpen({.TargetType = StageTypeFinishTimes, .FinishTarget = 22}));
    EXPECT_TRUE(isOpen({.TargetType = DailyTypeStageTimes, .FinishTarget = 23}));
    // Level 2 is what the row of 塔 asks for. The row of 公會 asks for stage 9, which has no record
    // here, so the level alone doesn't open it.
    Service<Character>().Initialize(New<AccountData>({.Level = 2}));
    EXPECT_TRUE(isOpen({.TargetType = TowerExPass}));
    EXPECT_FALSE(isOpen({.TargetType = GuildWarBoss}));
}
