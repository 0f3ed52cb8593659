/*
 * Defines the rows of a guild war and the lookups over them. The war's Id ties the tables
 * together: bosses, skills and ranking rewards carry it as the first half of their key, while
 * explorations are reached from a boss through ExploreGroup. Each row checks its own key in
 * OnLoadFinished, and bosses and rewards also build their item lists there. The Group types then
 * find the rows that belong to one war or one exploration group.
 */
#pragma once

#include "rules/explores/ExploreRows.h"
#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/Solution.h"
#include "settings/TimeWindow.h"

namespace game {

struct GuildWarSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"guild_war.xml"}};

    uint32_t Id = 0;
    Text Name, StageAreaBossIcon, MapTemplate;
    int32_t MapPosX = 0, MapPosY = 0;
    // Works apart from the times: when false, the war is closed even inside its window.
    bool Open = false;
    Text StartTimeInfo, EndTimeInfo;

    // Derived from the two Info texts and not columns themselves. IsOpenTime compares against
    // these, so they must be filled before it is asked.
    DateTime StartTime, EndTime;

    /// Still open at exactly its end.
    bool IsOpenTime(DateTime utcNow) const { return Open && InWindow(utcNow, StartTime, EndTime, Ends::Included); }

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    void TimeInitialize(const Text& timeZone);
    ROW(GuildWarSetting)
};

// Id is the war and not the boss. Several bosses share it, and SerialNo tells them apart.
struct GuildWarBossIndex {
    uint32_t Id = 0, SerialNo = 0;

    bool operator==(const GuildWarBossIndex&) const = default;
};

struct GuildWarBossSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"guild_war_boss.xml"}};

    uint32_t Id = 0;
    uint32_t SerialNo = 0;  // the position in the war's row of bosses, from 1
    Text Name;
    int32_t PosX = 0, PosY = 0;
    Text Background;
    uint32_t StageId = 0, GuerrillaStageArea = 0;
    uint32_t ExploreGroup = 0, ExploreMaxRes = 0;
    float ScoreAddScale = 0;
    Text DmgRewardContentText;
    uint32_t DmgRewardMoney = 0;
    Text NormalContentText;
    // Parallel lists: the amount at an index belongs to the item id at the same index. The kill
    // lists below work alike.
    Array<uint32_t> NormalItemId, NormalItemNum;
    Text KillContentText;
    Array<uint32_t> KillItemId, KillItemNum;

    // Built by OnLoadFinished from the id and amount columns, so they are empty before it has run.
    Array<AwardItem> NormalItems, KillItems;

    bool OnLoadFinished();

    GuildWarBossIndex Index() const { return {Id, SerialNo}; }
    ROW(GuildWarBossSetting)
};

// One exploration, with the common columns inherited from IExploreSetting. Its key is Id alone,
// while Group is shared by the explorations that a boss offers.
struct GuildWarExploreSetting : IExploreSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"guild_war_explore.xml"}};

    uint32_t Group = 0;
    uint32_t GetRes = 0;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(GuildWarExploreSetting)
};

// The key of a reward row: the war and the rank at which the band begins.
struct GuildWarRankingIndex {
    uint32_t Id = 0;
    int32_t Ranking = 0;

    bool operator==(const GuildWarRankingIndex&) const = default;
};

struct GuildWarRankingRewardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"guild_war_ranking_reward.xml"}};

    uint32_t Id = 0;
    int32_t Ranking = 0;  // the best rank of the band
    uint32_t GuildIcon = 0;
    Text RewardContentText;
    uint32_t GuildStickersId = 0, AchievementQuestId = 0;
    Array<uint32_t> ItemId, ItemNum;

    // Built by OnLoadFinished from ItemId and ItemNum.
    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    GuildWarRankingIndex Index() const { return {Id, Ranking}; }
    ROW(GuildWarRankingRewardSetting)
};

// The key of a skill within a war. The same SkillId may appear in several wars, each with its own
// row.
struct GuildWarSkillIndex {
    uint32_t Id = 0, SkillId = 0;

    bool operator==(const GuildWarSkillIndex&) const = default;
};

struct GuildWarSkillSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"guild_war_skill.xml"}};

    uint32_t Id = 0, SkillId = 0;
    uint32_t PreBossSerialNo = 0;  // the boss whose defeat unlocks the skill
    Array<int64_t> LvExps;         // what each level takes, from level 0 on

    // Equals the lowest level at which TryGetNextExp returns false, since both treat an entry of 0
    // or less as the end.
    uint32_t GetMaxLv() const;
    /// At the highest level, returns false and sets 0.
    bool TryGetNextExp(uint32_t level, int64_t& nextExp) const;
    bool OnLoadFinished() { return Id != 0 && SkillId != 0; }

    GuildWarSkillIndex Index() const { return {Id, SkillId}; }
    ROW(GuildWarSkillSetting)
};

// Gathers the boss rows by their war Id, so one lookup gives the whole row of bosses.
struct GuildWarBossGroup final : GroupIndex<&GuildWarBossSetting::Id> {
    Array<Row<GuildWarBossSetting>> GetBoss(uint32_t id) const { return Find(id); }
    /// 0 for a war without bosses.
    uint32_t GetMaxSerialNo(uint32_t id) const;
    /// A number past the last boss names the last boss.
    GuildWarBossIndex GetBossIndex(uint32_t id, uint32_t serialNo) const;
};

// Keyed by Group and not by Id, because a boss names its explorations through ExploreGroup.
struct GuildWarExploreGroup final : GroupIndex<&GuildWarExploreSetting::Group> {
    Array<Row<GuildWarExploreSetting>> GetExplore(uint32_t group) const { return Find(group); }
};

struct GuildWarSkillGroup final : GroupIndex<&GuildWarSkillSetting::Id> {
    Array<Row<GuildWarSkillSetting>> GetSkill(uint32_t id) const { return Find(id); }
};

// A row stands for a band of ranks, so the rank asked for need not equal the Ranking of a row.
struct GuildWarRankingRewardGroup final : RankBands<GuildWarRankingRewardSetting> {
    Row<GuildWarRankingRewardSetting> GetGuildWarRankingReward(uint32_t id, int32_t ranking) const { return At(id, ranking); }
};

}  // namespace game
