#pragma once

#include "protocol/Message.h"

namespace protocol {

/// What the player has seen and reached in an event.
struct ActivityDialogRecordData : ProtocolBase {
    enum class ActivityDialogType : int32_t {
        Tower = 1,
        Expedition,
        ActivityReward_Draw,
        ActivityReward_Poke,
        ActivityReward_Integral,
        ActivityReward_Monopoly,
        ActivityReward_QuestBingo,
        ActivityReward_CostBingo,
        ActivityReward_FlopCard,
        ActivityReward_CollectCard,
        ActivityReward_GuessingAward,
    };

    Guid AccountId;
    ActivityDialogType DialogType {};
    uint32_t SettingId = 0;
    bool StartTag = false;   // the opening dialog was played
    bool FinishTag = false;  // the closing dialog was played
    int32_t Parameter1 = 0;
    int32_t Parameter2 = 0;
    int32_t Parameter3 = 0;
    int32_t Parameter4 = 0;

    // What the parameters mean for towers and for the monopoly board.
    int32_t TowerFloor() const { return Parameter1; }
    bool TowerFloorClear() const { return Parameter2 > 0; }
    int32_t TowerExFloor() const { return Parameter3; }
    bool TowerExFloorClear() const { return Parameter4 > 0; }
    uint32_t MonopolyCycle() const { return static_cast<uint32_t>(Parameter1); }

    MESSAGE(ActivityDialogRecordData)
};
ENUM(ActivityDialogRecordData::ActivityDialogType)

enum class ActivityAddType : uint8_t {
    None,
    Stage_Money_Ratio,
    Stage_Drop_Num_Ratio,
    Stage_Drop_Ratio,
    Stage_Ap_Cost_Ratio,
    Hero_Stage_SkillExp_Ratio = 6,
    Explore_Award_Add_Ratio,
    Hero_Strengthen_Exp_Scale = 11,
    Hero_Strengthen_RankExp_Scale,
    Hero_Strengthen_Skill_Discount_Scale,
    Hero_Strengthen_FavorabilityExp_Scale,
    QuestDaily_Award_Add_Ratio = 21,
    Expedition_Normal_Award_Add_Ratio = 31,
    Expedition_Activity_Award_Add_Ratio,
};
ENUM(ActivityAddType)

enum class ActivityAddTargetType : uint8_t {
    All,
    MainStageArea,
    WeekStageArea,
    ActivityStageArea,
    HeroID,
    ExploreId,
    ChallengeAPStageArea,
    ExpeditionId,
};
ENUM(ActivityAddTargetType)

/// A bonus that raises rewards or lowers costs for some time.
struct ActivityAddData : ProtocolBase {
    Guid Id;
    ActivityAddType AddType {};
    float AddParameter1 = 0;  // a factor: 1.2 adds 20%; for AP, 0.8 leaves 80% to pay
    ActivityAddTargetType TargetType {};
    uint32_t TargetParameter1 = 0;  // the target's row
    DateTime StartTime;
    DateTime EndTime;
    MESSAGE(ActivityAddData)
};

}  // namespace protocol
