/*
 * Sorts and filters the rows of the gear catalogue and lets the player edit how that is done. The
 * window works on a copy of the data: each choice changes the copy, and the kind buttons are set
 * from it again. On confirming, the sort type and direction are saved to the preferences before
 * the caller gets the result.
 */
#include "ui/heroes/book/HeroBookEquipSortFilterWnd.h"

#include "core/prefs/PlayerPrefsManager.h"
#include "rules/equips/EquipRows.h"

namespace game {

COMPONENT_FIELDS(HeroBookEquipSortFilterWnd, _kindRow, _sortRow, _positiveRow)
const WindowSetup HeroBookEquipSortFilterWnd::Setup {.Template = "Assets/Bundles/GUI/HeroBookWnd/HeroBookEquipSortFilterWnd"};

HeroBookEquipSortFilteData HeroBookEquipSortFilteData::Stored() {
    // The kind filter is not stored, so it keeps its defaults and all kinds are shown.
    return {.SelectSortType = SortType(PlayerPrefsManager::HeroBookEquipSortFilte_Sort.Get()),
            .IsPositive = PlayerPrefsManager::HeroBookEquipSortFilte_Positive.Get()};
}

void HeroBookEquipSortFilteData::SavePlayerPrefs() const {
    PlayerPrefsManager::HeroBookEquipSortFilte_Sort.Set(static_cast<int32_t>(SelectSortType));
    PlayerPrefsManager::HeroBookEquipSortFilte_Positive.Set(IsPositive);
}

Array<Row<EquipSetting>> HeroBookEquipSortFilteData::SortFilter(Array<Row<EquipSetting>> datas, bool needFilter) const {
    if (needFilter && !SelectFilterAll) datas.RemoveIf([this](Row<EquipSetting> xml) { return xml->Kind != SelectFilteType; });
    // Pairs compare rarity first, then id. When sorting by id the first half is the same for all
    // rows, so only the id decides. Rarity and id of (2, 5), (3, 1), (2, 9) give ids 5, 9, 1 by
    // rarity and 1, 5, 9 by id.
    std::ranges::sort(datas, {}, [this](Row<EquipSetting> xml) {
        return std::pair(SelectSortType == SortType::Rare ? xml->Rare : EquipRare {}, xml->Id);
    });
    // Reversing turns the ids around within a rarity too: the first example becomes 1, 9, 5.
    if (!IsPositive) std::ranges::reverse(datas);
    return datas;
}

void HeroBookEquipSortFilterWnd::Create(EquipShowTabType showType, const HeroBookEquipSortFilteData& data,
                                        Action<HeroBookEquipSortFilteData> callBack) {
    const auto confirmed = Action<HeroBookEquipSortFilteData>::Around(callBack, [callBack](HeroBookEquipSortFilteData chosen) {
        chosen.SavePlayerPrefs();
        callBack(chosen);
    });
    Open<HeroBookEquipSortFilterWnd>(confirmed, showType, data);
}

void HeroBookEquipSortFilterWnd::SetData(EquipShowTabType showType, const HeroBookEquipSortFilteData& data) {
    using enum EquipKind;
    _kindRow->Show(showType == EquipShowTabType::Arms);
    _kinds.Init(_kindRow, {None, Sword, Polearm, Fist, Wand, Bow, Gun, Special_Remotely, Special_Medium, Special_Short});
    _kinds.OnChange = {this, &HeroBookEquipSortFilterWnd::KindClick};
    Bind(_sortRow, &HeroBookEquipSortFilteData::SelectSortType, {HeroBookEquipSortType::Id, HeroBookEquipSortType::Rare});
    Bind(_positiveRow, &HeroBookEquipSortFilteData::IsPositive, {false, true});
    Edit(data);
}

void HeroBookEquipSortFilterWnd::KindClick(EquipKind kind) {
    HeroBookEquipSortFilteData changed = Copy();
    changed.SelectFilterAll = kind == EquipKind::None;
    // None only sets the flag, so the last real kind stays in the data and never becomes None
    // here.
    if (!changed.SelectFilterAll) changed.SelectFilteType = kind;
    Edit(changed);
}

void HeroBookEquipSortFilterWnd::OnEdited() {
    _kinds.Set(Copy().SelectFilterAll ? EquipKind::None : Copy().SelectFilteType);
}

}  // namespace game
