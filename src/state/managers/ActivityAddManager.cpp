#include "state/managers/ActivityAddManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/events/ActivityAdd.h"
#include "settings/Percent.h"

namespace game {

static const ManagerService<ActivityAddManager> service;

namespace {

using enum ActivityAddType;
using Target = ActivityAddTargetType;

struct LineText {
    ActivityAddType Type;
    uint32_t Text;
};
constexpr LineText kStageLines[] {
    {Stage_Money_Ratio, 1311}, {Stage_Drop_Num_Ratio, 1316}, {Stage_Drop_Ratio, 1313}, {Stage_Ap_Cost_Ratio, 1314}};
constexpr LineText kExploreLines[] {{Hero_Stage_SkillExp_Ratio, 1315}, {Explore_Award_Add_Ratio, 1341}};
constexpr LineText kHeroLines[] {{Hero_Stage_SkillExp_Ratio, 1315},
                                 {Hero_Strengthen_Exp_Scale, 1331},
                                 {Hero_Strengthen_RankExp_Scale, 1332},
                                 {Hero_Strengthen_Skill_Discount_Scale, 1333},
                                 {Hero_Strengthen_FavorabilityExp_Scale, 1334}};
constexpr LineText kQuestDailyLines[] {{QuestDaily_Award_Add_Ratio, 1342}};
constexpr LineText kNormalExpeditionLines[] {{Expedition_Normal_Award_Add_Ratio, 1343}};
constexpr LineText kEventExpeditionLines[] {{Expedition_Activity_Award_Add_Ratio, 1344}};

/// The percentage that is added, or for AP, the one that is left to pay.
int32_t PercentOf(const ActivityAddData& bonus) {
    return ToPercent<int32_t>(bonus.AddParameter1) - (bonus.AddType == Stage_Ap_Cost_Ratio ? 0 : 100);
}

/// The lines come in the order of `texts`, which is that of the kinds.
Array<Text> Lines(const ActivityAddStageAdd& data, std::span<const LineText> texts, auto fits) {
    Array<Text> lines = Empty;
    for (auto [type, text] : texts) {
        for (const Ref<ActivityAddData>& bonus : data.CheckDatas) {
            if (bonus->AddType == type && fits(*bonus)) lines.Add(FormatString(text, PercentOf(*bonus)));
        }
    }
    return lines;
}

Array<Text> LinesForTarget(const ActivityAddStageAdd& data, std::span<const LineText> texts, const Array<ActivityAddType>& addTypes,
                           Target target, uint32_t id) {
    return Lines(data, texts, [&](const ActivityAddData& bonus) {
        return addTypes.Contains(bonus.AddType) && (bonus.TargetType != target || ActivityAddProcess::IsFor(bonus, id));
    });
}

bool Any(const ActivityAddData&) {
    return true;
}

}  // namespace

void ActivityAddManager::LoadData(const Array<Ref<ActivityAddData>>& datas) {
    _bonuses.Load(datas);
    SetReady();
}

void ActivityAddManager::UpdateData(const Array<Ref<ActivityAddData>>& updateDatas, const Array<Guid>& removeIds) {
    _bonuses.Update(updateDatas);
    _bonuses.RemoveAll(removeIds);
}

ActivityAddStageAdd ActivityAddManager::GetActivityAddStageAdd() const {
    return ActivityAddProcess::GetActivityAddStageAdd(_bonuses.All(), GData::ServerTime());
}

Array<Text> ActivityAddManager::GetActivityAddStageAddText(const ActivityAddStageAdd& data, const Array<ActivityAddType>& addTypes,
                                                           Row<StageAreaSetting> stageAreaXml) {
    return Lines(data, kStageLines, [&](const ActivityAddData& bonus) {
        if (!addTypes.Contains(bonus.AddType)) return false;
        return !ActivityAddProcess::NamesAreas(bonus.TargetType) || (stageAreaXml && ActivityAddProcess::IsForArea(bonus, *stageAreaXml));
    });
}

Array<Text> ActivityAddManager::GetActivityAddExploreAddText(const ActivityAddStageAdd& data, const Array<ActivityAddType>& addTypes,
                                                             uint32_t exploreId) {
    return LinesForTarget(data, kExploreLines, addTypes, Target::ExploreId, exploreId);
}

Array<Text> ActivityAddManager::GetActivityAddHeroAddText(const ActivityAddStageAdd& data, const Array<ActivityAddType>& addTypes,
                                                          uint32_t heroId) {
    return LinesForTarget(data, kHeroLines, addTypes, Target::HeroID, heroId);
}

Array<Text> ActivityAddManager::GetActivityAddQuestDailyAddText(const ActivityAddStageAdd& data) {
    return Lines(data, kQuestDailyLines, Any);
}

Array<Text> ActivityAddManager::GetActivityAddExpeditionNormalAddText(const ActivityAddStageAdd& data) {
    return Lines(data, kNormalExpeditionLines, Any);
}

Array<Text> ActivityAddManager::GetActivityAddExpeditionActivityAddText(const ActivityAddStageAdd& data, uint32_t expeditionId) {
    return Lines(data, kEventExpeditionLines, [&](const ActivityAddData& bonus) { return ActivityAddProcess::IsFor(bonus, expeditionId); });
}

}  // namespace game
