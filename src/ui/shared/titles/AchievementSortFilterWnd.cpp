#include "ui/shared/titles/AchievementSortFilterWnd.h"

namespace game {

COMPONENT_FIELDS(AchievementSortFilterWnd, _achievementHaves, _achievementLevels, _achievementGetTypes, _achievementXmlTypes,
                 _stickersClassifyTypes, _positives)
const WindowSetup AchievementSortFilterWnd::Setup {.Template = "Assets/Bundles/GUI/AchievementSortFilterWnd/AchievementSortFilterWnd"};

void AchievementSortFilterWnd::Create(const AchievementSortFilterData& sortData, UseType useType,
                                      Action<AchievementSortFilterData> actionBack) {
    Open<AchievementSortFilterWnd>(actionBack, sortData, useType);
}

void AchievementSortFilterWnd::SetData(const AchievementSortFilterData& sortData, UseType useType) {
    // A row has the button for all, and then one for each bit.
    auto bindBits = [this]<class Group>(const Handle<SceneObject>& row, Group AchievementSortFilterData::* field, bool isShown) {
        Array<Group> values {Group::All};
        for (int32_t bit = 1; bit < static_cast<int32_t>(Group::All); bit *= 2) values.Add(static_cast<Group>(bit));
        Bind(row, field, values, AnyOf(Group::All));
        row->Show(isShown);
    };
    const bool isAchievements = useType == UseType::None;
    bindBits(_achievementHaves, &AchievementSortFilterData::HaveType, true);
    bindBits(_achievementLevels, &AchievementSortFilterData::LevelType, isAchievements);
    bindBits(_achievementGetTypes, &AchievementSortFilterData::GetForType, isAchievements);
    bindBits(_achievementXmlTypes, &AchievementSortFilterData::XmlType, isAchievements);
    bindBits(_stickersClassifyTypes, &AchievementSortFilterData::ClassifyType, useType == UseType::StickersMode);
    Bind(_positives, &AchievementSortFilterData::IsPositive, {false, true});
    Edit(sortData);
}

}  // namespace game
