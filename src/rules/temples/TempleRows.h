#pragma once

#include "protocol/records/Heroes.h"
#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/TimeWindow.h"

namespace game {

/// Whom an extra skill of the temple reaches: nobody, every hero, one hero, the heroes of an element.
enum class TempleAddType : uint8_t { 無, 全部英雄, 英雄編號, 英雄屬性 };
ENUM(TempleAddType)

struct TempleSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"temple.xml"}};

    uint32_t Id = 0;
    Text NormalBG;
    int32_t NormalBGLength = 0;
    Text ExBG;
    int32_t ExBGLength = 0;
    Text StartTimeInfo, EndTimeInfo;
    Array<Text> ResetTimeInfo;
    uint32_t NormalStarReward = 0, ExStarReward = 0;  // the groups of star rewards
    Array<TempleAddType> AddTypes;
    Array<uint32_t> AddTargets, AddSkills;
    Array<Text> AddInfos;

    DateTime StartTime, EndTime;
    Array<DateTime> ResetTimes;  // ascending
    Array<Ref<ExtraSkill>> ExtraSkills;

    bool IsOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    /// The first reset after the given time, or the last one if none follows. The zero time without resets.
    DateTime GetNextResetTime(DateTime currentResetTime) const;
    /// Null without a type or a skill.
    static Ref<ExtraSkill> ParseExtraSkill(TempleAddType addType, uint32_t addTarget, uint32_t addSkill, const Text& addInfo);
    bool OnLoadFinished();
    void TimeInitialize(const Text& timeZone);

    uint32_t Index() const { return Id; }
    ROW(TempleSetting)
};

enum class TempleDiffType : uint8_t { 一般難度, EX難度 };  // normal and EX
ENUM(TempleDiffType)

/// What earns a star: a hero in the team; heroes of an element, rarity or weapon; the rounds; everybody's HP; the same three for each
/// of the teams.
enum class TempleStarCondType : uint8_t {
    無,
    英雄限制,
    屬性限制,
    稀有度限制,
    武器限制,
    總回合限制,
    全員HP百分比,
    每隊屬性限制,
    每隊稀有度限制,
    每隊武器限制,
};
ENUM(TempleStarCondType)

struct TempleStarCond {
    TempleStarCondType Type {};
    uint32_t Target = 0, Num = 0;
};

struct TempleStageSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"temple_stage.xml"}};

    uint32_t Id = 0, TempleId = 0;
    TempleDiffType DiffType {};
    Text StageBG;
    float Width = 0, OffsetY = 0, SDSize = 0;
    uint32_t StageId = 0;
    Array<TempleStarCondType> StarCondTypes;
    Array<uint32_t> StarCondTargets, StarCondNums;
    Text StarCondText;

    Array<TempleStarCond> StarConds;

    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    ROW(TempleStageSetting)
};

struct RewardIndex {
    uint32_t Id = 0, SerialNo = 0;

    bool operator==(const RewardIndex&) const = default;
};

struct TempleStarRewardSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"temple_star_reward.xml"}};

    uint32_t Id = 0, SerialNo = 0, Star = 0;
    Text RewardContentText;
    Array<uint32_t> ItemIds, ItemNums;

    Array<Ref<BaseItem>> Items;

    bool OnLoadFinished();

    RewardIndex Index() const { return {Id, SerialNo}; }
    ROW(TempleStarRewardSetting)
};

struct TempleStageSettingGroup final : GroupIndex<&TempleStageSetting::TempleId> {
    Array<Row<TempleStageSetting>> GetStages(uint32_t templeId) const { return Find(templeId); }
};

}  // namespace game
