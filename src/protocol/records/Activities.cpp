/*
 * Gives the field macros the names used by event progress records and by timed bonuses. A bonus
 * combines what it changes, AddType, with what it applies to, TargetType, and each of the two has
 * its own parameter.
 */
#include "protocol/records/Activities.h"

#include "protocol/Fields.h"

namespace protocol {

// Only names are listed; the numbers come from the header and are not always consecutive. Tower
// starts at 1, and in ActivityAddType Stage_Ap_Cost_Ratio is 4 but Hero_Stage_SkillExp_Ratio is 6,
// so a position in the list is not a value.
NESTED_ENUM_MEMBERS(ActivityDialogRecordData, ActivityDialogType, Tower, Expedition, ActivityReward_Draw, ActivityReward_Poke,
                    ActivityReward_Integral, ActivityReward_Monopoly, ActivityReward_QuestBingo, ActivityReward_CostBingo,
                    ActivityReward_FlopCard, ActivityReward_CollectCard, ActivityReward_GuessingAward)
FIELDS(ActivityDialogRecordData, AccountId, DialogType, SettingId, StartTag, FinishTag, Parameter1, Parameter2, Parameter3, Parameter4)
ENUM_MEMBERS(ActivityAddType, None, Stage_Money_Ratio, Stage_Drop_Num_Ratio, Stage_Drop_Ratio, Stage_Ap_Cost_Ratio,
             Hero_Stage_SkillExp_Ratio, Explore_Award_Add_Ratio, Hero_Strengthen_Exp_Scale, Hero_Strengthen_RankExp_Scale,
             Hero_Strengthen_Skill_Discount_Scale, Hero_Strengthen_FavorabilityExp_Scale, QuestDaily_Award_Add_Ratio,
             Expedition_Normal_Award_Add_Ratio, Expedition_Activity_Award_Add_Ratio)
ENUM_MEMBERS(ActivityAddTargetType, All, MainStageArea, WeekStageArea, ActivityStageArea, HeroID, ExploreId, ChallengeAPStageArea,
             ExpeditionId)
FIELDS(ActivityAddData, Id, AddType, AddParameter1, TargetType, TargetParameter1, StartTime, EndTime)

}  // namespace protocol
