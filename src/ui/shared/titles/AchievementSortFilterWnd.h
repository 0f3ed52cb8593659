#pragma once

#include "ui/shared/titles/AchievementSortFilterData.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// Asks how to filter and sort a list of titles or stickers.
class AchievementSortFilterWnd final : public EditCopy<AchievementSortFilterData> {
    COMPONENT(AchievementSortFilterWnd)

public:
    /// `None` is for the titles of achievements.
    enum class UseType : uint8_t { None, GuildMode, StickersMode };

    static const WindowSetup Setup;
    static void Create(const AchievementSortFilterData& sortData, UseType useType, Action<AchievementSortFilterData> actionBack);
    void SetData(const AchievementSortFilterData& sortData, UseType useType);

private:
    Handle<SceneObject> _achievementHaves, _achievementLevels, _achievementGetTypes, _achievementXmlTypes, _stickersClassifyTypes,
        _positives;
};

}  // namespace game
