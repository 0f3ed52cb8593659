/*
 * Declares the rows of the quest tables, the enums that give their numbers a meaning, and the
 * lookups built over them. A quest row is filled in steps: first its columns, then the reward list
 * in OnLoadFinished and the real times in TimeInitialize, after which IsTimeOpen and QuestGetItems
 * can be used. QuestSettingRelationCollection is built last, from the finished tables, and answers
 * which quests count a given thing, accumulate together or belong to a given day.
 */
#pragma once

#include "libs/settings/SettingTables.h"
#include "rules/items/RewardItems.h"
#include "settings/GroupIndex.h"
#include "settings/TimeWindow.h"

#include <map>

namespace game {

enum class QuestType : uint8_t { Quest, Achievement };
ENUM(QuestType)

/// Where a quest is listed.
enum class QuestPlaceType : uint8_t {
    None,
    Normal,
    Activity,
    MonthlyActivity,
    NoviceSprint,
    Bingo,
    Hero,
    GrowthFund,
    GrowthFund2,
    VeteranReturns,
    NewReturnCall_New,
    NewReturnCall_Return,
};
ENUM(QuestPlaceType)

enum class QuestFinishType : uint8_t { None, Once, DayRefresh, WeekRefresh, MonthRefresh };
// Only the three Refresh values lead to a reset; None and Once are treated alike by
// QuestSetting::RefreshPeriod.
ENUM(QuestFinishType)

/// What a quest counts.
enum class QuestTargetType : uint8_t {
    None,
    StageFinishTimes,
    StageFinishTimes_WithCheckTarget,
    StageTypeFinishTimes,
    StageStarTimes,
    StageFinishWithHeroTimes,
    CostAp,
    CostBp,
    ExploreStartTimes,
    BattleMonsterGroupIdAmount,
    BattleMonsterIdAmount,
    BattleMonsterAmountWithFeature,
    PlayerLevel,
    LoginDays,
    LoginTotalDays,
    LoginDays_New,
    DrawCradTimes,
    DrawCradHeroTimes,
    DrawCradNotHeroTimes,
    HaveHero,
    HaveHeroEX,
    HeroLevel,
    HeroLevelEX,
    HeroLevelUpTimes,
    HeroRank,
    HeroRankEX,
    HeroRankUpTimes,
    HeroSkillLevel,
    HeroSkillLevelUpTimes,
    HeroSkillLevelTotal,
    HeroFavorabilityLevel,
    HeroFavorabilityLevelEX,
    HeroFavorabilityLevelUpTimes,
    HaveHeroFeatureAmount,
    HaveOverLvHeroCount,
    MoneyGet,
    MoneyHave,
    MoneyCost,
    ItemGet,
    ItemHave,
    EquipLvUpTimes,
    EquipTypeLvUpTimes,
    EquipExceedTimes,
    EquipTypeExceedTimes,
    EquipRefinedTimes,
    EquipTypeRefinedTimes,
    GuildCheckInTimes,
    GuildDonateTimes,
    GuildPrickTimes,
    GuildGetLuckyPosTimes,
    GuildJoinTimes,
    GuildWarExploreTimes,
    GuildWarGuerrillaStage,
    GuildWarGetRes,
    GuildWarBoss,
    PVPTimes,
    ArriveMutiRaidBossJoin,
    ArriveMutiRaidBossEnd,
    ArriveSingleRaidBossJoin,
    ArriveSingleRaidBossKill,
    BookEquipAmount,
    BookEquipSeriesAmount,
    HaveAchievementAmount,
    CreateDamageBattle,
    ResidentStartTimes,
    AndroidLoginTimes,
    WebLoginTimes,
    QPLLoginTimes,
    ExpeditionFinTimes,
    ExpeditionOpenTreasureTimes,
    ActivityRewardDrawCount,
    MonopolyStayNodeTimes_未知,
    MonopolyStayNodeTimes_角色,
    MonopolyStayNodeTimes_事件移動,
    MonopolyStayNodeTimes_事件道具,
    NewReturnCall_LinkCount,
    NewReturnCall_BeLinkCount,
    ArriveBrushMaterialTimes,
    QTMPoint_Cost,
    ItemSynthesisTimes,
    TowerPass,
    TowerExPass,
    DailyTypeStageTimes,
};
ENUM(QuestTargetType)

enum class AchievementType : uint8_t { None, Profession, Story, Behavior, Narrative, Deeds, Relation };
ENUM(AchievementType)

enum class AchievementLevel : uint8_t { None, Ordinary, Advanced, Premium, Legend };
ENUM(AchievementLevel)

/// The kinds of stages that a quest can ask for.
enum class StageTypeValue : int32_t {
    // The numbers are fixed because FinishTarget is cast straight to this enum. They run in three
    // blocks, 1 to 4, 11 to 17 and 21 to 23, so a FinishTarget of 12 means Exp_Stage. A new value
    // belongs at the end of its block, or the ones after it would shift away from the table's
    // numbers.
    MainStage = 1,
    MainStageHard,
    MainStageVaryHard,
    MainStageAny,
    Daily_Stage = 11,
    Exp_Stage,
    Money_Stage,
    Equip_Stage,
    Skill_Stage,
    RoleGift_Stage,
    ChallengeAP_Stage,
    PVP_Stage = 21,
    Tower_Stage,
    Expedition_Stage,
};
ENUM(StageTypeValue)

using QuestGetItem = AwardItem;

// One quest or achievement. The members down to ShareCallPoint are columns; StartTime, EndTime and
// QuestGetItems are derived from them.
struct QuestSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"quest.xml"}};

    uint32_t Id = 0;
    // The member has the same name as its type and hides it inside the struct, so the type needs
    // the game:: prefix here and in the two achievement members below.
    game::QuestType QuestType {};
    bool Open = false, NotShowFinishHint = false;
    bool GetAwardShow = false;  // still listed after its reward was taken
    // 0 means no group. The quest joins the group only if AccumulationQuest is set as well.
    uint32_t AccumulationGroupId = 0;
    bool AccumulationQuest = false;
    uint32_t PreQuest = 0;
    Text Content;
    QuestPlaceType PlaceType {};
    QuestFinishType FinishType {};
    QuestTargetType TargetType {};
    // What FinishTarget means follows from TargetType: an item for ItemGet, a stage for
    // StageFinishTimes, a hero for HaveHero. Never read it without checking the type first.
    // FinishTarget2 points to a hero for the EX kinds.
    uint32_t FinishTarget = 0, FinishTarget2 = 0;
    int32_t FinishNum = 0;
    // Parallel lists, matched by position. Read QuestGetItems instead, where they are already
    // paired.
    Array<uint32_t> GetItemIds, GetItemAmounts;
    uint32_t MonthlyActivity = 0;
    Text AchievementGet;
    game::AchievementType AchievementType {};
    game::AchievementLevel AchievementLevel {};
    uint32_t GuildStickersGet = 0;
    Text StartTimeInfo, EndTimeInfo;
    uint32_t VoteSetId = 0, ArriveId = 0, ActivityRewardGroup = 0;  // the event that it belongs to
    uint32_t NewReturnPoint = 0, SelfCallPoint = 0, ShareCallPoint = 0;

    // Derived from StartTimeInfo and EndTimeInfo, which need a time zone to become points in time.
    DateTime StartTime, EndTime;
    Array<QuestGetItem> QuestGetItems;

    // Has a meaning only if the quest's target is a kind of stage. The cast checks nothing: a
    // FinishTarget of 5 gives a value that matches no enumerator.
    StageTypeValue StageType() const { return StageTypeValue(FinishTarget); }
    /// The reset after which its progress starts again.
    Period RefreshPeriod() const;
    // Looks at the time window alone, not at Open, and needs TimeInitialize to have run before.
    bool IsTimeOpen(DateTime utcNow) const { return InWindow(utcNow, StartTime, EndTime); }
    bool OnLoadFinished();

    uint32_t Index() const { return Id; }
    void TimeInitialize(const Text& timeZone);
    ROW(QuestSetting)
};

/// The day of the novice sprint on which a quest is offered.
struct QuestNoviceSprintSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"quest_novice_sprint.xml"}};

    // Several rows may share a Day. The lookup by day is keyed by QuestId, not by Id.
    uint32_t Id = 0, Day = 0, QuestId = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(QuestNoviceSprintSetting)
};

/// The day of the event for returning players on which a quest is offered.
struct QuestVeteranReturnsSetting {
    static constexpr XmlSettingFileAttribute Files[] {{"quest_veteran_returns.xml"}};

    uint32_t Id = 0, Day = 0, QuestId = 0;

    uint32_t Index() const { return Id; }
    bool OnLoadFinished() { return Id != 0; }
    ROW(QuestVeteranReturnsSetting)
};

/// The quests of a reward event.
struct QuestSettingGroup final : GroupIndex<&QuestSetting::ActivityRewardGroup> {
    Array<Row<QuestSetting>> GetActivityRewardQuests(uint32_t activityRewardGroup) const;
};

// Lookups across the quest tables, replaced as a whole by each LoadData.
struct QuestSettingRelationCollection {
    // Quests that need 10 and 50 of item 5 both stand in the list under ItemGet and 5. Look
    // entries up with find, as operator[] would add an empty one for a missing key.
    std::map<QuestTargetType, std::map<uint32_t, Array<Row<QuestSetting>>>> QuestTypeGroups;  // by what is counted, then by its target
    std::map<uint32_t, Array<Row<QuestSetting>>> GroupsDatas;                                 // quests that accumulate together
    // Both map a quest's ID to its day; a quest that is missing has no day in that event.
    std::map<uint32_t, uint32_t> QuestNoviceSprintDay, QuestVeteranReturnsDay;                // the day on which a quest is offered

    void LoadData(const SettingDictionary<QuestSetting>& quest, const SettingDictionary<QuestNoviceSprintSetting>& questNoviceSprint,
                  const SettingDictionary<QuestVeteranReturnsSetting>& questVeteranReturns);
    // Assigning a fresh object also empties members that are added later.
    void OnClear() { *this = {}; }
};

}  // namespace game
