/*
 * Describes the quest tables to the settings code and turns the loaded rows into lookups. The
 * macro lists name the enumerators, the columns and the tables that ID columns point to; what
 * FinishTarget refers to depends on TargetType, so the same column is listed many times with
 * different conditions. Once a quest row has its columns, OnLoadFinished pairs its item IDs with
 * their amounts. LoadData then walks the three finished tables and sorts their rows by target, by
 * accumulation group and by day, so it has to run after they are loaded and again whenever they
 * change.
 */
#include "rules/quests/QuestRows.h"

#include "libs/settings/Zip.h"
#include "settings/References.h"

namespace game {

// As() pairs a Chinese word with the enumerator that follows it, while entries such as None stand
// without one. A new enumerator in the header needs an entry in the matching list here too.
ENUM_NAMES("GameCore.Quests.QuestType", QuestType, As("任務", Quest), As("成就", Achievement))
ENUM_NAMES("GameCore.Quests.QuestPlaceType", QuestPlaceType, None, As("一般任務", Normal), As("活動任務", Activity),
           As("月活躍任務", MonthlyActivity), As("新手衝刺任務", NoviceSprint), As("賓果任務", Bingo), As("角色任務", Hero),
           As("成長基金", GrowthFund), As("成長基金2", GrowthFund2), As("老手回歸任務", VeteranReturns),
           As("新手回歸招集_新手", NewReturnCall_New), As("新手回歸招集_回歸", NewReturnCall_Return))
ENUM_NAMES("GameCore.Quests.QuestFinishType", QuestFinishType, None, As("單次限定", Once), As("每日重置", DayRefresh),
           As("每周重置", WeekRefresh), As("每月重置", MonthRefresh))
ENUM_NAMES("GameCore.Quests.QuestTargetType", QuestTargetType, None, As("關卡通關次數", StageFinishTimes),
           As("關卡通關次數_目標判斷型", StageFinishTimes_WithCheckTarget), As("關卡類別通關次數", StageTypeFinishTimes),
           As("關卡通關星數數量", StageStarTimes), As("攜帶角色通關次數", StageFinishWithHeroTimes), As("消耗AP值", CostAp),
           As("消耗BP值", CostBp), As("探索派遣次數", ExploreStartTimes), As("打倒怪物群組ID數量", BattleMonsterGroupIdAmount),
           As("打倒怪物ID數量", BattleMonsterIdAmount), As("打倒特性怪物數量", BattleMonsterAmountWithFeature), As("玩家等級", PlayerLevel),
           As("登入天數", LoginDays), As("總計登入天數", LoginTotalDays), As("登入天數_新版", LoginDays_New), As("招募行為", DrawCradTimes),
           As("招募角色", DrawCradHeroTimes), As("招募物品", DrawCradNotHeroTimes), As("擁有角色", HaveHero), As("擁有角色EX", HaveHeroEX),
           As("角色等級", HeroLevel), As("角色等級EX", HeroLevelEX), As("角色等級提升次數", HeroLevelUpTimes), As("角色階級等級", HeroRank),
           As("角色階級等級EX", HeroRankEX), As("角色階級提升次數", HeroRankUpTimes), As("角色技能等級", HeroSkillLevel),
           As("角色技能等級提升次數", HeroSkillLevelUpTimes), As("角色技能等級總和", HeroSkillLevelTotal),
           As("角色好感等級", HeroFavorabilityLevel), As("角色好感等級EX", HeroFavorabilityLevelEX),
           As("角色好感等級提升次數", HeroFavorabilityLevelUpTimes), As("擁有角色特性數量", HaveHeroFeatureAmount),
           As("擁有LV英雄人數", HaveOverLvHeroCount), As("獲得遊戲幣", MoneyGet), As("擁有遊戲幣", MoneyHave), As("消費遊戲幣", MoneyCost),
           As("獲得道具數量", ItemGet), As("擁有道具數量", ItemHave), As("裝備等級提升次數", EquipLvUpTimes),
           As("裝備類別等級提升次數", EquipTypeLvUpTimes), As("裝備突破次數", EquipExceedTimes),
           As("裝備類別突破次數", EquipTypeExceedTimes), As("裝備洗練次數", EquipRefinedTimes),
           As("裝備類別洗練次數", EquipTypeRefinedTimes), As("公會簽到次數", GuildCheckInTimes), As("公會捐獻次數", GuildDonateTimes),
           As("公會應援次數", GuildPrickTimes), As("得到公會幸運位次數", GuildGetLuckyPosTimes), As("申請公會", GuildJoinTimes),
           As("公會戰探索派遣次數", GuildWarExploreTimes), As("公會戰討伐自由關卡", GuildWarGuerrillaStage),
           As("公會戰獲得資源點", GuildWarGetRes), As("公會戰討伐BOSS", GuildWarBoss), As("PVP戰鬥次數", PVPTimes),
           As("活動多人RAID參加次數", ArriveMutiRaidBossJoin), As("活動多人RAID討伐完成次數", ArriveMutiRaidBossEnd),
           As("活動單人BOSS參加次數", ArriveSingleRaidBossJoin), As("活動單人BOSS擊敗", ArriveSingleRaidBossKill),
           As("圖鑑裝備蒐集數量", BookEquipAmount), As("系列裝備蒐集數量", BookEquipSeriesAmount),
           As("持有稱號數量", HaveAchievementAmount), As("封印戦進入戰鬥", CreateDamageBattle), As("派駐次數", ResidentStartTimes),
           As("Android登入次數", AndroidLoginTimes), As("Web登入次數", WebLoginTimes), As("QPL登入次數", QPLLoginTimes),
           As("地下城完成次數", ExpeditionFinTimes), As("地下城開寶箱次數", ExpeditionOpenTreasureTimes),
           As("活動獎勵轉蛋機次數", ActivityRewardDrawCount), As("大富翁停留未知節點次數", MonopolyStayNodeTimes_未知),
           As("大富翁停留角色節點次數", MonopolyStayNodeTimes_角色), As("大富翁停留事件移動節點次數", MonopolyStayNodeTimes_事件移動),
           As("大富翁停留事件道具節點次數", MonopolyStayNodeTimes_事件道具), As("新手回歸招集綁定次數", NewReturnCall_LinkCount),
           As("新手回歸招集被綁定次數", NewReturnCall_BeLinkCount), As("活動刷材料關次數", ArriveBrushMaterialTimes),
           As("消費QTM點數", QTMPoint_Cost), As("素材鍊金次數", ItemSynthesisTimes), As("塔通過層數", TowerPass),
           As("塔EX通過層數", TowerExPass), As("每日類型關卡次數", DailyTypeStageTimes))
ENUM_NAMES("GameCore.Quests.AchievementType", AchievementType, None, As("職業", Profession), As("故事", Story), As("行為", Behavior),
           As("敘述", Narrative), As("事蹟", Deeds), As("關係", Relation))
ENUM_NAMES("GameCore.Quests.AchievementLevel", AchievementLevel, None, As("普通", Ordinary), As("高級", Advanced), As("特級", Premium),
           As("傳說", Legend))
ENUM_NAMES("GameCore.Quests.StageTypeValue", StageTypeValue, MainStage, MainStageHard, MainStageVaryHard, MainStageAny, Daily_Stage,
           Exp_Stage, Money_Stage, Equip_Stage, Skill_Stage, RoleGift_Stage, ChallengeAP_Stage, PVP_Stage, Tower_Stage, Expedition_Stage)

ROW_FIELDS("GameCore.Quests.QuestSetting", QuestSetting, Id, QuestType, Open, NotShowFinishHint, GetAwardShow, AccumulationGroupId,
           AccumulationQuest, PreQuest, Content, PlaceType, FinishType, TargetType, FinishTarget, FinishTarget2, FinishNum, GetItemIds,
           GetItemAmounts, MonthlyActivity, AchievementGet, AchievementType, AchievementLevel, GuildStickersGet, StartTimeInfo, EndTimeInfo,
           VoteSetId, ArriveId, ActivityRewardGroup, NewReturnPoint, SelfCallPoint, ShareCallPoint)
ROW_REFERENCES(QuestSetting, {"ActivityRewardGroup", "ActivityRewardGroups"}, {"ArriveId", "Arrive"}, {"GetItemIds", "Item"},
               {"GuildStickersGet", "GuildStickers"}, {"PreQuest", "Quest"}, {"VoteSetId", "VoteSetSettings"},
               {"FinishTarget", "ActivityRewardGroups", {"TargetType", "ActivityRewardDrawCount"}},
               {"FinishTarget", "Arrive", {"TargetType", "RaidBoss"}},
               {"FinishTarget", "ArriveBrushMaterial", {"TargetType", "ArriveBrushMaterialTimes"}},
               {"FinishTarget", "DrawCard", {"TargetType", "DrawCrad"}}, {"FinishTarget", "Equip", {"TargetType", "EquipExceedTimes"}},
               {"FinishTarget", "Equip", {"TargetType", "EquipLvUpTimes"}}, {"FinishTarget", "Equip", {"TargetType", "EquipRefinedTimes"}},
               {"FinishTarget", "Expedition", {"TargetType", "Expedition"}}, {"FinishTarget", "Feature", {"TargetType", "Feature"}},
               {"FinishTarget", "Hero", {"TargetType", "EX"}}, {"FinishTarget", "Hero", {"TargetType", "HaveHero"}},
               {"FinishTarget", "Hero", {"TargetType", "HeroFavorabilityLevel"}}, {"FinishTarget", "Hero", {"TargetType", "HeroLevel"}},
               {"FinishTarget", "Hero", {"TargetType", "HeroRank"}}, {"FinishTarget", "Hero", {"TargetType", "HeroRankUpTimes"}},
               {"FinishTarget", "Hero", {"TargetType", "HeroSkillLevel"}}, {"FinishTarget", "Hero", {"TargetType", "HeroSkillLevelTotal"}},
               {"FinishTarget", "Hero", {"TargetType", "LevelUpTimes"}},
               {"FinishTarget", "Hero", {"TargetType", "StageFinishWithHeroTimes"}}, {"FinishTarget2", "Hero", {"TargetType", "EX"}},
               {"FinishTarget", "Item", {"TargetType", "ItemGet"}}, {"FinishTarget", "Item", {"TargetType", "ItemHave"}},
               {"FinishTarget", "Monster", {"TargetType", "BattleMonsterIdAmount"}},
               {"FinishTarget", "Monster.PicId", {"TargetType", "BattleMonsterGroupIdAmount"}},
               {"FinishTarget", "Stage", {"TargetType", "StageFinishTimes"}},
               {"FinishTarget", "Stage", {"TargetType", "StageFinishTimes_WithCheckTarget"}},
               {"FinishTarget", "Tower", {"TargetType", "TowerExPass"}}, {"FinishTarget", "Tower", {"TargetType", "TowerPass"}})
TIME_FIELDS(QuestSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

Period QuestSetting::RefreshPeriod() const {
    // None and Once both end in the default case, so their progress is kept for good. The other
    // three map straight to a period: a DayRefresh quest gives Period::Daily, and QuestProcess
    // then stops counting what was stored before the latest daily reset.
    switch (FinishType) {
        case QuestFinishType::DayRefresh: return Period::Daily;
        case QuestFinishType::WeekRefresh: return Period::Weekly;
        case QuestFinishType::MonthRefresh: return Period::Monthly;
        default: return Period::Never;
    }
}

// Runs on a row whose columns are already filled, since it derives QuestGetItems from two of them.
// The result tells whether the row is usable.
bool QuestSetting::OnLoadFinished() {
    // An ID of 0 marks a row without a quest. It is turned down before the reward lists are looked
    // at, so such a row can't raise the message about them.
    if (Id == 0) return false;
    // The two columns belong together by position: IDs 5 and 7 with amounts 10 and 20 become 10 of
    // item 5 and 20 of item 7. SameLength carries the message for lists that don't match, with the
    // quest's ID filled in so that the row can be found in the table. Zeros::SkipFirst concerns
    // pairs whose first value, the item ID, is 0.
    QuestGetItems =
        Zip<QuestGetItem>(SameLength {"任務表 Id:{0} 道具獲得設定有誤，請檢查", Id}, Zeros::SkipFirst, GetItemIds, GetItemAmounts);
    return true;
}

// Both day tables have the same shape: a row's own Id only identifies the row, and QuestId is what
// links it to a quest.
ROW_FIELDS("GameCore.Quests.QuestNoviceSprintSetting", QuestNoviceSprintSetting, Id, Day, QuestId)
ROW_REFERENCES(QuestNoviceSprintSetting, {"QuestId", "Quest"})

ROW_FIELDS("GameCore.Quests.QuestVeteranReturnsSetting", QuestVeteranReturnsSetting, Id, Day, QuestId)
ROW_REFERENCES(QuestVeteranReturnsSetting, {"QuestId", "Quest"})

Array<Row<QuestSetting>> QuestSettingGroup::GetActivityRewardQuests(uint32_t activityRewardGroup) const {
    // 0 is the column's default and means that a quest belongs to no reward event. Asking for it
    // gives an empty list without a search, so quests outside such events are not returned as if
    // they formed one.
    return activityRewardGroup == 0 ? Array<Row<QuestSetting>>() : Find(activityRewardGroup);
}

// Fills the four maps in one pass over each table. The quest table feeds both the target lookup
// and the accumulation groups; the other two tables only supply days.
void QuestSettingRelationCollection::LoadData(const SettingDictionary<QuestSetting>& quest,
                                              const SettingDictionary<QuestNoviceSprintSetting>& questNoviceSprint,
                                              const SettingDictionary<QuestVeteranReturnsSetting>& questVeteranReturns) {
    // Must come first. The lists are appended to and emplace keeps what is there, so a second load
    // on old contents would list quests twice and hold on to outdated days.
    OnClear();
    for (Row<QuestSetting> row : quest) {
        // Each quest is entered here, whatever its Open flag or time window says, so callers have
        // to check those themselves.
        QuestTypeGroups[row->TargetType][row->FinishTarget].Add(row);
        // Joining a group takes both a group ID and the AccumulationQuest flag. A quest with group
        // 4 but without the flag stays out of GroupsDatas, yet it is already in QuestTypeGroups.
        if (row->AccumulationGroupId == 0 || !row->AccumulationQuest) continue;
        // The first quest to arrive fixes what its group counts. If that is StageFinishTimes with
        // target 101, a later quest of the same group with target 102 is left out. The order of
        // the quest table therefore matters when a group is mixed.
        auto& group = GroupsDatas[row->AccumulationGroupId];
        // Only quests that count the same thing can accumulate.
        if (group.IsEmpty() || (group[0]->TargetType == row->TargetType && group[0]->FinishTarget == row->FinishTarget)) group.Add(row);
    }
    // emplace doesn't overwrite: if quest 12 is listed for day 1 and again for day 3, the row met
    // first wins and the quest stays on day 1.
    for (Row<QuestNoviceSprintSetting> row : questNoviceSprint) QuestNoviceSprintDay.emplace(row->QuestId, row->Day);
    // The same rule as above holds for returning players, in a map of its own, so one quest can
    // have a different day in each event.
    for (Row<QuestVeteranReturnsSetting> row : questVeteranReturns) QuestVeteranReturnsDay.emplace(row->QuestId, row->Day);
}

}  // namespace game
