/*
 * Binds the event tables to their rows, checks and completes the rows after loading, and answers
 * lookups over groups of them. Columns are read as parallel arrays and as text; each
 * `OnLoadFinished` defined here first rejects a row without its key and then joins the arrays into
 * the item lists that other code uses. The groups work on loaded rows: bosses are found by event,
 * ranking rewards by band, and stories through a nested map that `SetGroup` fills.
 */
#include "rules/arrive/ArriveRows.h"

#include "libs/settings/Zip.h"
#include "protocol/records/Rewards.h"
#include "rules/shops/ShopRows.h"
#include "settings/Columns.h"
#include "settings/GameSettingContext.h"
#include "settings/References.h"

namespace game {

// The conditions on `Type` in the references below use these names. They decide which table
// `TypePar1` points into: for 活動塔 it is a row of `Tower`, for 活動地下城 one of `Expedition`.
ENUM_NAMES("GameCore.Arrives.ArriveType", ArriveType, 活動, 活動封印戰, 常駐RAID, 活動RAID, 活動地下城, 活動獎勵群組, 活動塔)
ENUM_NAMES("GameCore.Arrives.ArriveOpenCycle", ArriveOpenCycle, 無限制, 不開放, 星期一, 星期二, 星期三, 星期四, 星期五, 星期六, 星期日)

ROW_FIELDS("GameCore.Arrives.ArriveSetting", ArriveSetting, Id, Type, TypePar1, LastArriveId, NextArriveId, Name, BossBtnText, Background,
           BGM, Icon, HeroId, StoryId, DrawId, ActivityRewardId, ShopTabIdBefore, ShopTabIdAfter, StageAreaNormalBefore,
           StageAreaHardBefore, StageAreaVeryHardBefore, StageAreaNormalAfter, StageAreaHardAfter, StageAreaVeryHardAfter,
           AfterStartTimeInfo, BossCostItemId, StartTimeInfo, EndTimeInfo, OpenCycle, ResetTimeInfo)
ROW_REFERENCES(ArriveSetting, {"ActivityRewardId", "ActivityRewardGroups"}, {"BossCostItemId", "Item"}, {"DrawId", "DrawCard"},
               {"HeroId", "Hero"}, {"LastArriveId", "Arrive"}, {"NextArriveId", "Arrive"}, {"ShopTabIdAfter", "ShopTab"},
               {"ShopTabIdBefore", "ShopTab"}, {"StageAreaHardAfter", "StageArea"}, {"StageAreaHardBefore", "StageArea"},
               {"StageAreaNormalAfter", "StageArea"}, {"StageAreaNormalBefore", "StageArea"}, {"StageAreaVeryHardAfter", "StageArea"},
               {"StageAreaVeryHardBefore", "StageArea"}, {"StoryId", "ArriveStories"},
               {"TypePar1", "ActivityRewardGroups", {"Type", "活動獎勵群組"}}, {"TypePar1", "DamageBattle", {"Type", "活動封印戰"}},
               {"TypePar1", "Expedition", {"Type", "活動地下城"}}, {"TypePar1", "Tower", {"Type", "活動塔"}}, {"BGM", "BGM/{0}.mp3"},
               {"Background", "LoadData/{0}.png"}, {"Icon", "LoadData/{0}.png"})
TIME_FIELDS(ArriveSetting, {AfterStartTimeInfo, AfterStartTime}, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime},
            {ResetTimeInfo, ResetTime})

Row<ShopTabSetting> ArriveSetting::ShopTab(const GameSettingContext& settings, ArriveBeforeAfterType half) const {
    // Falls through to the first half's shop not only when `ShopTabIdAfter` is unset but also when
    // its row does not exist. With a `ShopTabIdBefore` of 5 and no such row, both halves get shop
    // 5.
    if (half == ArriveBeforeAfterType::後半) {
        if (Row<ShopTabSetting> after = settings.ShopTab.Find(ShopTabIdAfter)) return after;
    }
    return settings.ShopTab.Find(ShopTabIdBefore);
}

ENUM_NAMES("GameCore.Arrives.ArriveBossDifficulty", ArriveBossDifficulty, normal, hard, veryhard)

ROW_FIELDS("GameCore.Arrives.ArriveBossSetting", ArriveBossSetting, Id, Name, ArriveId, BeforeAfterType, Difficulty, PreId, CostItemNum,
           Background, StageId, CanSkip, RecommendLv, RecommendHero, RecommendSkill, FirstPassItemIds, FirstPassItemNums, ItemIds, ItemNums,
           ItemGetRates)
ROW_REFERENCES(ArriveBossSetting, {"ArriveId", "Arrive"}, {"FirstPassItemIds", "Item"}, {"ItemIds", "Item"}, {"PreId", "ArriveBoss"},
               {"RecommendHero", "Hero"}, {"RecommendSkill", "Skill"}, {"StageId", "Stage"}, {"Background", "LoadData/{0}.png"})

bool ArriveBossSetting::OnLoadFinished() {
    if (Id == 0) return false;
    // The texts are split into ids once, at loading, so readers of the row can use the arrays
    // directly.
    RecommendHeros = ReadIds(RecommendHero);
    RecommendSkills = ReadIds(RecommendSkill);
    FirstPassItems = Zip<Ref<BaseItem>>(Slots {3}, Zeros::SkipAny, FirstPassItemIds, FirstPassItemNums);
    // The arguments are in the order id, rate, number, although the columns list the numbers
    // before the rates. Zeros are kept at this step, and the next one decides what is no drop.
    Items = Zip<DropItemInfo>(Shortest(), Zeros::Keep, ItemIds, ItemGetRates, ItemNums);
    Items.RemoveIf([](const DropItemInfo& item) { return !item.HaveDrop(); });
    return true;
}

ROW_FIELDS("GameCore.Arrives.ArriveBookSetting", ArriveBookSetting, Id, ArriveId, BeforeAfterType, BeforeAfterTypeShow, Title, CollectHeros,
           BonusSkillIds, BonusItemIds, BonusItemNums, ItemIds, ItemNums)
ROW_REFERENCES(ArriveBookSetting, {"ArriveId", "Arrive"}, {"BonusItemIds", "Item"}, {"BonusSkillIds", "Skill"}, {"CollectHeros", "Hero"},
               {"ItemIds", "Item"})

bool ArriveBookSetting::OnLoadFinished() {
    if (Id == 0) return false;
    // The arrays are passed in the order of `CollectBook`'s members: hero, skill, item, number.
    // All but the first have the same type, and so has the first, so a swap would still compile
    // and give wrong bonuses.
    CollectBooks = Zip<CollectBook>(Slots {4}, Zeros::SkipFirst, CollectHeros, BonusSkillIds, BonusItemIds, BonusItemNums);
    Items = Zip<Ref<BaseItem>>(Slots {4}, Zeros::SkipAny, ItemIds, ItemNums);
    return true;
}

// `TIME_FIELDS` names only the start and the end here, so `ResetTimeInfo` stays a text, unlike in
// `ArriveSetting`.
ROW_FIELDS("GameCore.Arrives.ArriveBrushMaterialSetting", ArriveBrushMaterialSetting, Id, Name, Background, BGM, Icon, AreaStageIds,
           AreaStagePics, ShopTabIds, StartTimeInfo, EndTimeInfo, OpenCycle, ResetTimeInfo)
ROW_REFERENCES(ArriveBrushMaterialSetting, {"AreaStageIds", "StageArea"}, {"ShopTabIds", "ShopTab"}, {"BGM", "BGM/{0}.mp3"},
               {"Background", "LoadData/{0}.png"}, {"Icon", "LoadData/{0}.png"}, {"AreaStagePics", "LoadData/{0}.png"})
TIME_FIELDS(ArriveBrushMaterialSetting, {StartTimeInfo, StartTime}, {EndTimeInfo, EndTime})

ROW_FIELDS("GameCore.Arrives.ArriveRaidRankingRewardSetting", ArriveRaidRankingRewardSetting, Id, Ranking, RewardContentText,
           GuildStickersId, AchievementQuestId)
ROW_REFERENCES(ArriveRaidRankingRewardSetting, {"AchievementQuestId", "Quest"}, {"GuildStickersId", "GuildStickers"}, {"Id", "Arrive"})

ROW_FIELDS("GameCore.Arrives.ArriveScoreRewardSetting", ArriveScoreRewardSetting, Id, SerialNo, Score, RewardContentText, ItemIds, ItemNums)
ROW_REFERENCES(ArriveScoreRewardSetting, {"Id", "Arrive"}, {"ItemIds", "Item"})

bool ArriveScoreRewardSetting::OnLoadFinished() {
    // The key is the pair of both numbers: `Id` is the event, and `SerialNo` tells its rewards
    // apart. A zero in either leaves no usable key.
    if (Id == 0 || SerialNo == 0) return false;
    Items = Zip<Ref<BaseItem>>(Slots {4}, Zeros::SkipAny, ItemIds, ItemNums);
    return true;
}

ROW_FIELDS("GameCore.Arrives.ArriveStorySetting", ArriveStorySetting, Id, SerialNo, Title, Pic, PreStage, PreQuest, PreBoss, DialogId,
           ItemIds, ItemNums)
ROW_REFERENCES(ArriveStorySetting, {"ItemIds", "Item"}, {"PreQuest", "Quest"}, {"PreStage", "Stage"},
               {"DialogId", "Assets/DialogXml/{0}/dialog_show.xml"}, {"Pic", "LoadData/{0}.png"})

bool ArriveStorySetting::OnLoadFinished() {
    // Both numbers are needed, as `ArriveStoryGroup` files the row under `Id` first and `SerialNo`
    // second.
    if (Id == 0 || SerialNo == 0) return false;
    Items = Zip<Ref<BaseItem>>(Slots {2}, Zeros::SkipAny, ItemIds, ItemNums);
    return true;
}

Array<Row<ArriveBossSetting>> ArriveBossGroup::GetArriveBossSettings(const Array<uint32_t>& arriveIds,
                                                                     const Array<ArriveBossDifficulty>& types) const {
    Array<Row<ArriveBossSetting>> bosses;
    // Keeps the order of `arriveIds`. An id that is listed twice brings its bosses twice.
    for (uint32_t id : arriveIds) bosses.AddRange(Find(id));
    // An empty `types` matches no difficulty and so removes every boss; it does not mean that all
    // are wanted.
    bosses.RemoveIf([&](Row<ArriveBossSetting> boss) { return !types.Contains(boss->Difficulty); });
    return bosses;
}

RankBand<ArriveRaidRankingRewardSetting> ArriveRaidRankingRewardGroup::GetMaxRankingReward(uint32_t id) const {
    // Relies on `Find` listing the band of the last places first. If that order changed, this
    // would return another band without any error.
    auto bands = Find(id);
    return bands.IsEmpty() ? RankBand<ArriveRaidRankingRewardSetting>() : bands.First();
}

Row<ArriveStorySetting> ArriveStoryGroup::GetArriveStory(uint32_t id, uint32_t serialNo) const {
    // Uses `find` and not `[]`, which would insert an empty group for an unknown id and is not
    // available in a const method.
    auto group = _stories.find(id);
    if (group == _stories.end()) return nullptr;
    auto story = group->second.find(serialNo);
    return story == group->second.end() ? nullptr : story->second;
}

Array<Row<ArriveStorySetting>> ArriveStoryGroup::GetArriveStory(uint32_t id) const {
    auto group = _stories.find(id);
    if (group == _stories.end()) return {};
    // The inner map is sorted by its key, so the stories come out by serial number whatever their
    // order in the table: rows 10, 2, 1 are returned as 1, 2, 10.
    auto stories = group->second | std::views::values;
    return {stories.begin(), stories.end()};
}

void ArriveStoryGroup::SetGroup(const GameSettingContext& context) {
    // Adds to what the map holds, so `ClearGroup` has to run before a reload, or stories that are
    // gone from the table would remain. Of two rows with the same `Id` and `SerialNo`, the later
    // one replaces the earlier.
    for (Row<ArriveStorySetting> row : RowsOf<ArriveStorySetting>(context)) _stories[row->Id][row->SerialNo] = row;
}

}  // namespace game
