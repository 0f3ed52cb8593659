#pragma once

#include "state/extensions/EquipExtensions.h"
#include "ui/widgets/selectors/EditCopy.h"

namespace game {

/// How the catalogue of gear is ordered, and which kind of arms it shows.
struct HeroBookEquipSortFilteData {
    using SortType = HeroBookEquipSortType;

    bool SelectFilterAll = true;
    EquipKind SelectFilteType = EquipKind::Sword;  // ignored while all are shown
    SortType SelectSortType = SortType::Id;
    bool IsPositive = false;  // ascending

    /// All kinds, in the order that the player chose last.
    static HeroBookEquipSortFilteData Stored();
    void SavePlayerPrefs() const;
    Array<Row<EquipSetting>> SortFilter(Array<Row<EquipSetting>> datas, bool needFilter) const;
};

/// Asks how to sort the catalogue and, for arms, which kind to show.
class HeroBookEquipSortFilterWnd final : public EditCopy<HeroBookEquipSortFilteData> {
    COMPONENT(HeroBookEquipSortFilterWnd)

public:
    static const WindowSetup Setup;
    /// A confirmed order is stored.
    static void Create(EquipShowTabType showType, const HeroBookEquipSortFilteData& data, Action<HeroBookEquipSortFilteData> callBack);
    void SetData(EquipShowTabType showType, const HeroBookEquipSortFilteData& data);

protected:
    void OnEdited() override;

private:
    Handle<SceneObject> _kindRow, _sortRow, _positiveRow;
    ChoiceGroup<EquipKind> _kinds;  // `None` stands for all

    void KindClick(EquipKind kind);
};

}  // namespace game
