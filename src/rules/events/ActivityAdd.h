#pragma once

#include "protocol/records/Activities.h"
#include "rules/stages/StageRows.h"

namespace game {

/// The event bonuses in force. Each function returns the product of those that apply; 1 when none does. For the id 0, only bonuses for all
/// ids apply.
class ActivityAddStageAdd {
public:
    ActivityAddStageAdd() = default;
    explicit ActivityAddStageAdd(Array<Ref<ActivityAddData>> datas) : CheckDatas(std::move(datas)) {}

    Array<Ref<ActivityAddData>> CheckDatas = Empty;

    float Stage_Money_Ratio(Row<StageAreaSetting> area) const { return AreaRatio(ActivityAddType::Stage_Money_Ratio, area); }
    float Stage_Drop_Num_Ratio(Row<StageAreaSetting> area) const { return AreaRatio(ActivityAddType::Stage_Drop_Num_Ratio, area); }
    float Stage_Drop_Ratio(Row<StageAreaSetting> area) const { return AreaRatio(ActivityAddType::Stage_Drop_Ratio, area); }
    /// The AP that a stage in `area` costs with the bonuses, rounded up.
    int32_t GetCostAp(int32_t costAp, Row<StageAreaSetting> area) const;

    float Hero_Stage_SkillExp_Ratio(uint32_t heroId) const { return TargetRatio(ActivityAddType::Hero_Stage_SkillExp_Ratio, heroId); }
    float Explore_Award_Add_Ratio(uint32_t exploreId) const { return TargetRatio(ActivityAddType::Explore_Award_Add_Ratio, exploreId); }
    float Expedition_Activity_Award_Add_Ratio(uint32_t expeditionId) const {
        return TargetRatio(ActivityAddType::Expedition_Activity_Award_Add_Ratio, expeditionId);
    }

    float Hero_Strengthen_Exp_Scale() const { return Ratio(ActivityAddType::Hero_Strengthen_Exp_Scale); }
    float Hero_Strengthen_RankExp_Scale() const { return Ratio(ActivityAddType::Hero_Strengthen_RankExp_Scale); }
    float Hero_Strengthen_Skill_Discount_Scale() const { return Ratio(ActivityAddType::Hero_Strengthen_Skill_Discount_Scale); }
    float Hero_Strengthen_FavorabilityExp_Scale() const { return Ratio(ActivityAddType::Hero_Strengthen_FavorabilityExp_Scale); }
    float QuestDaily_Award_Add_Ratio() const { return Ratio(ActivityAddType::QuestDaily_Award_Add_Ratio); }
    float Expedition_Normal_Award_Add_Ratio() const { return Ratio(ActivityAddType::Expedition_Normal_Award_Add_Ratio); }

private:
    float AreaRatio(ActivityAddType type, Row<StageAreaSetting> area) const;
    float TargetRatio(ActivityAddType type, uint32_t id) const;
    float Ratio(ActivityAddType type) const;
};

struct ActivityAddProcess {
    /// A bound in the year 1 was never set and does not count.
    static bool IsOpen(DateTime utcNow, DateTime startTime, DateTime endTime);
    static ActivityAddStageAdd GetActivityAddStageAdd(const Array<Ref<ActivityAddData>>& datas, DateTime utcNow);

    /// True when the bonus names this id or none. Does not check the kind of its target.
    static bool IsFor(const ActivityAddData& bonus, uint32_t id) { return bonus.TargetParameter1 == 0 || bonus.TargetParameter1 == id; }
    static bool IsForArea(const ActivityAddData& bonus, const StageAreaSetting& area);
    /// Whether the target is a kind of stage area.
    static bool NamesAreas(ActivityAddTargetType target);
};

}  // namespace game
