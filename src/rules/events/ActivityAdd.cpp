#include "rules/events/ActivityAdd.h"

#include "libs/utilities/Utility.h"

#include <cmath>

namespace game {

namespace {

/// The types of stage areas that each target stands for.
constexpr std::pair<ActivityAddTargetType, StageAreaType> kTargetAreas[] {
    {ActivityAddTargetType::MainStageArea, StageAreaType::Main},
    {ActivityAddTargetType::WeekStageArea, StageAreaType::Week},
    {ActivityAddTargetType::ActivityStageArea, StageAreaType::Arrive},
    {ActivityAddTargetType::ActivityStageArea, StageAreaType::ArriveBrushMaterial},
    {ActivityAddTargetType::ChallengeAPStageArea, StageAreaType::ChallengeAP},
};

/// Does not check that `id` is of the kind that the bonus names.
bool IsForTarget(const ActivityAddData& bonus, uint32_t id) {
    switch (bonus.TargetType) {
        case ActivityAddTargetType::All: return true;
        case ActivityAddTargetType::HeroID:
        case ActivityAddTargetType::ExploreId:
        case ActivityAddTargetType::ExpeditionId: return ActivityAddProcess::IsFor(bonus, id);
        default: return false;
    }
}

template <class F>
float Product(const Array<Ref<ActivityAddData>>& bonuses, ActivityAddType type, F fits) {
    float product = 1;
    for (const Ref<ActivityAddData>& bonus : bonuses) {
        if (bonus->AddType == type && fits(*bonus)) product *= bonus->AddParameter1;
    }
    return product;
}

}  // namespace

float ActivityAddStageAdd::AreaRatio(ActivityAddType type, Row<StageAreaSetting> area) const {
    return area ? Product(CheckDatas, type, [&](const ActivityAddData& bonus) { return ActivityAddProcess::IsForArea(bonus, *area); }) : 1;
}

float ActivityAddStageAdd::TargetRatio(ActivityAddType type, uint32_t id) const {
    return Product(CheckDatas, type, [&](const ActivityAddData& bonus) { return IsForTarget(bonus, id); });
}

float ActivityAddStageAdd::Ratio(ActivityAddType type) const {
    return Product(CheckDatas, type, [](const ActivityAddData&) { return true; });
}

int32_t ActivityAddStageAdd::GetCostAp(int32_t costAp, Row<StageAreaSetting> area) const {
    float cost = AreaRatio(ActivityAddType::Stage_Ap_Cost_Ratio, area) * static_cast<float>(costAp);
    return Utility::Truncate<int32_t>(std::abs(std::ceil(cost)));
}

bool ActivityAddProcess::IsOpen(DateTime utcNow, DateTime startTime, DateTime endTime) {
    return InWindow(utcNow, startTime, endTime);
}

ActivityAddStageAdd ActivityAddProcess::GetActivityAddStageAdd(const Array<Ref<ActivityAddData>>& datas, DateTime utcNow) {
    ActivityAddStageAdd open;
    for (const Ref<ActivityAddData>& data : datas) {
        if (IsOpen(utcNow, data->StartTime, data->EndTime)) open.CheckDatas.Add(data);
    }
    return open;
}

bool ActivityAddProcess::IsForArea(const ActivityAddData& bonus, const StageAreaSetting& area) {
    if (bonus.TargetType == ActivityAddTargetType::All) return true;
    return std::ranges::find(kTargetAreas, std::pair(bonus.TargetType, area.AreaType)) != std::end(kTargetAreas) && IsFor(bonus, area.Id);
}

bool ActivityAddProcess::NamesAreas(ActivityAddTargetType target) {
    return std::ranges::any_of(kTargetAreas, [&](const auto& areas) { return areas.first == target; });
}

}  // namespace game
