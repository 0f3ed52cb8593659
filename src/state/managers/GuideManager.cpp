/*
 * Holds the player's guide progress as two sets of flags and works out what to show next from
 * them. Both ways in go through `UpdateData`, which keeps the old record when the new one is null;
 * the queries derive their answers from the record on each call.
 */
#include "state/managers/GuideManager.h"

#include "core/LogManager.h"

namespace game {

static const ManagerService<GuideManager> service;

void GuideManager::LoadData(const Ref<GuideData>& guideData) {
    UpdateData(guideData);
    // Reached even after a null record, so ready doesn't promise data.
    SetReady();
}

void GuideManager::UpdateData(const Ref<GuideData>& guideData) {
    if (!guideData) return LogManager::Log("UpdateGuideData, guideData is null.");
    _data = guideData;
}

MainGuideFlagType GuideManager::GetNextMainFlag() const {
    using enum MainGuideFlagType;
    for (MainGuideFlagType step : {Battle_1, CreateRole, DrawCard, HeroBook, Battle_2}) {
        // OR changes nothing when the step's bits are already set, so the first unfinished step in
        // list order wins.
        if ((MainGuideFlag() | step) != MainGuideFlag()) return step;
    }
    return None;
}

DispersionGuideFlagType GuideManager::TransDispersionGuideFlag(WndGroupValueType valueType) {
    auto flag = DispersionGuideFlagType::None;  // for a window without a guide
    const MemberInfo* window = TypeOf<WndGroupValueType>().FindMember(static_cast<int64_t>(valueType));
    if (window) TryParse(window->Name, flag);  // both enumerations have the same names
    return flag;
}

DispersionGuideFlagType GuideManager::DispersionGuideFlagCheckShow(WndGroupValueType valueType) const {
    const DispersionGuideFlagType flag = TransDispersionGuideFlag(valueType);
    return (DispersionGuideFlag() | flag) == DispersionGuideFlag() ? DispersionGuideFlagType::None : flag;
}

}  // namespace game
