#pragma once

#include "rules/arrive/ArriveKinds.h"
#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/TimeWindow.h"

#include <map>

namespace game {

struct ShopTabSetting;

/// What the event's main button opens: its bosses, a damage battle, raids (two kinds), an expedition, a reward event, a tower.
enum class ArriveType : uint8_t { 活動, 活動封印戰, 常駐RAID, 活動RAID, 活動地下城, 活動獎勵群組, 活動塔 };
ENUM(ArriveType)

/// Every day, no day, or one day from Monday to Sunday.
enum class ArriveOpenCycle : uint8_t { 無限制, 不開放, 星期一, 星期二, 星期三, 星期四, 星期五, 星期六, 星期日 };
ENUM(ArriveOpenCycle)

/// A story event in two halves, with its own stages, bosses and shop. Linked events tell one story.
struct ArriveSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"arrive.xml"}};

    uint32_t Id = 0;
    ArriveType Type {};
    uint32_t TypePar1 = 0;  // the row that the main button opens
    uint32_t LastArriveId = 0, NextArriveId = 0;
    Text Name, BossBtnText, Background, BGM, Icon;
    uint32_t HeroId = 0, StoryId = 0, DrawId = 0, ActivityRewardId = 0, ShopTabIdBefore = 0, ShopTabIdAfter = 0;
    uint32_t StageAreaNormalBefore = 0, StageAreaHardBefore = 0, StageAreaVeryHardBefore = 0;
    uint32_t StageAreaNormalAfter = 0, StageAreaHardAfter = 0, StageAreaVeryHardAfter = 0;
    Text AfterStartTimeInfo;  // when the second half begins
    uint32_t BossCostItemId = 0;
    Text StartTimeInfo, EndTimeInfo;
    Array<ArriveOpenCycle> OpenCycle;  // null for every day, empty for none
    Text ResetTimeInfo;

    DateTime AfterStartTime, StartTime, EndTime, ResetTime;

    bool IsOpen(DateTime utcNow, TimeSpan refreshTimeSpan) const {
        return InWindow(utcNow, StartTime, EndTime) && IsOpenToday(OpenCycle, utcNow, refreshTimeSpan);
    }
    /// The half that is running. Without an `AfterStartTime`, always the second one.
    ArriveBeforeAfterType Half(DateTime utcNow) const {
        return utcNow >= AfterStartTime ? ArriveBeforeAfterType::後半 : ArriveBeforeAfterType::前半;
    }
    /// The shop of a half; the second half keeps that of the first when it has none of its own.
    Row<ShopTabSetting> ShopTab(const GameSettingContext& settings, ArriveBeforeAfterType half) const;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ArriveSetting)
};

enum class ArriveBossDifficulty : uint8_t { normal, hard, veryhard };
ENUM(ArriveBossDifficulty)

struct ArriveBossSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"arrive_boss.xml"}};

    uint32_t Id = 0;
    Text Name;
    uint32_t ArriveId = 0;
    ArriveBeforeAfterType BeforeAfterType {};
    ArriveBossDifficulty Difficulty {};
    uint32_t PreId = 0, CostItemNum = 0;
    Text Background;
    uint32_t StageId = 0;
    bool CanSkip = false;
    uint16_t RecommendLv = 0;
    Text RecommendHero, RecommendSkill;  // ids between slashes
    Array<uint32_t> FirstPassItemIds, FirstPassItemNums, ItemIds, ItemNums;
    Array<float> ItemGetRates;

    Array<uint32_t> RecommendHeros, RecommendSkills;
    Array<Ref<BaseItem>> FirstPassItems;
    Array<DropItemInfo> Items;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(ArriveBossSetting)
};

struct CollectBook {
    uint32_t CollectHero = 0, BonusSkillId = 0, BonusItemId = 0, BonusItemNum = 0;
};

/// The heroes to collect in one half of an event.
struct ArriveBookSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"arrive_book.xml"}};

    uint32_t Id = 0, ArriveId = 0;
    ArriveBeforeAfterType BeforeAfterType {};
    bool BeforeAfterTypeShow = false;
    Text Title;
    Array<uint32_t> CollectHeros, BonusSkillIds, BonusItemIds, BonusItemNums, ItemIds, ItemNums;

    Array<CollectBook> CollectBooks;
    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(ArriveBookSetting)
};

/// Stages of an event that are played for their materials.
struct ArriveBrushMaterialSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"arrive_brush_material.xml"}};

    uint32_t Id = 0;
    Text Name, Background, BGM, Icon;
    Array<uint32_t> AreaStageIds;
    Array<Text> AreaStagePics;
    Array<uint32_t> ShopTabIds;
    Text StartTimeInfo, EndTimeInfo;
    Array<ArriveOpenCycle> OpenCycle;  // null for every day, empty for none
    Text ResetTimeInfo;

    DateTime StartTime, EndTime;

    bool IsOpen(DateTime utcNow, TimeSpan refreshTimeSpan) const {
        return InWindow(utcNow, StartTime, EndTime) && IsOpenToday(OpenCycle, utcNow, refreshTimeSpan);
    }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(ArriveBrushMaterialSetting)
};

struct ArriveRaidRankingIndex {
    uint32_t Id = 0;
    int32_t Ranking = 0;

    bool operator==(const ArriveRaidRankingIndex&) const = default;
};

struct ArriveRaidRankingRewardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"arrive_raid_ranking_reward.xml"}};

    uint32_t Id = 0;
    int32_t Ranking = 0;  // the best rank of the band
    Text RewardContentText;
    uint32_t GuildStickersId = 0, AchievementQuestId = 0;

    bool OnLoadFinished() { return Id != 0 && Ranking != 0; }

    ArriveRaidRankingIndex Index() const { return {Id, Ranking}; }
    ROW(ArriveRaidRankingRewardSetting)
};

struct AwardIndex {
    uint32_t Id = 0, SerialNo = 0;

    bool operator==(const AwardIndex&) const = default;
};

/// A reward for a player's contribution to the event's raids.
struct ArriveScoreRewardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"arrive_score_reward.xml"}};

    uint32_t Id = 0, SerialNo = 0, Score = 0;
    Text RewardContentText;
    Array<uint32_t> ItemIds, ItemNums;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    AwardIndex Index() const { return {Id, SerialNo}; }
    ROW(ArriveScoreRewardSetting)
};

struct ArriveStoryIndex {
    uint32_t Id = 0, SerialNo = 0;

    bool operator==(const ArriveStoryIndex&) const = default;
};

struct ArriveStorySetting {
    static constexpr XmlSettingFileAttribute Files[] {{"arrive_story.xml"}};

    uint32_t Id = 0, SerialNo = 0;
    Text Title, Pic;
    uint32_t PreStage = 0, PreQuest = 0, PreBoss = 0, DialogId = 0;
    Array<uint32_t> ItemIds, ItemNums;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    ArriveStoryIndex Index() const { return {Id, SerialNo}; }
    ROW(ArriveStorySetting)
};

struct ArriveBossGroup final : GroupIndex<&ArriveBossSetting::ArriveId> {
    Array<Row<ArriveBossSetting>> GetArriveBossSettings(uint32_t arriveId) const { return Find(arriveId); }
    /// The bosses of these events that have one of the difficulties, event by event.
    Array<Row<ArriveBossSetting>> GetArriveBossSettings(const Array<uint32_t>& arriveIds, const Array<ArriveBossDifficulty>& types) const;
};

struct ArriveRaidRankingRewardGroup final : RankBands<ArriveRaidRankingRewardSetting> {
    Array<RankBand<ArriveRaidRankingRewardSetting>> GetRankingReward(uint32_t id) const { return Find(id); }
    Row<ArriveRaidRankingRewardSetting> GetRankingReward(uint32_t id, int32_t ranking) const { return At(id, ranking); }
    /// The band of the last places; without a row when the event has none.
    RankBand<ArriveRaidRankingRewardSetting> GetMaxRankingReward(uint32_t id) const;
};

struct ArriveStoryGroup final : IGameSettingGroup {
    Row<ArriveStorySetting> GetArriveStory(uint32_t id, uint32_t serialNo) const;
    /// In the order of the serial numbers.
    Array<Row<ArriveStorySetting>> GetArriveStory(uint32_t id) const;

    void ClearGroup() override { _stories.clear(); }
    void SetGroup(const GameSettingContext& context) override;

private:
    std::map<uint32_t, std::map<uint32_t, Row<ArriveStorySetting>>> _stories;
};

}  // namespace game
