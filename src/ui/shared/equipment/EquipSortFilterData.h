#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "state/extensions/EquipExtensions.h"

namespace game {

/// Which pieces a list of gear shows, and in which order. The order is stored for each use, the filters are not.
///
///     _list.Show(_sortFilterData.Sort(_sortFilterData.Filter(pieces)));
///     if (_sortFilterData.TakeOver(edited)) ListAgain();  // in the answer of a pop-up
struct EquipSortFilterData {
    using WndUseType = EquipSortUse;
    using EquipSortType = game::EquipSortType;
    enum class EquipHaveEnchantFilter : int32_t { All, Have, No };
    enum class EquipSell_Lv_Filter : int32_t { All, Lv5_Following, Lv10_Following, Lv15_Following };
    enum class EquipSkillFilter : int32_t { All, PassiveSkill, TriggerSkill };

    EquipShowTabType TabType = EquipShowTabType::Arms;
    EquipSortType SortType = EquipSortType::Rare;
    bool IsPositive = false;   // ascending
    bool IsEquipping = false;  // what is worn comes first
    EquipRare RareFilter = EquipRare::All;
    EquipKind ArmsFilter = EquipKind::AllAmrs;
    EquipKind EquipFilter = EquipKind::AllEquip;  // for the automatic sale alone
    EquipHaveEnchantFilter HaveEnchantFilterType = EquipHaveEnchantFilter::All;
    EquipSell_Lv_Filter Sell_Lv_FilterType = EquipSell_Lv_Filter::All;
    EquipSkillFilter ArmsSkillFilterType = EquipSkillFilter::All;

    EquipSortFilterData() = default;
    /// Starts with the order that is stored for this use.
    EquipSortFilterData(WndUseType wndUseType, EquipShowTabType tabType);

    /// A copy for the sort and filter pop-ups. The filters that belong to selling are reset in it.
    EquipSortFilterData CopyToEdit() const;
    bool HasChange(const EquipSortFilterData& data) const;
    /// Takes over everything but the tab and the filters that belong to selling.
    void Cover(const EquipSortFilterData& data);
    void SavePlayerPrefs() const;
    /// If `data` differs, takes it over, stores the order and returns true.
    bool TakeOver(const EquipSortFilterData& data);
    void Reset();
    void ChangeTabType(EquipShowTabType tabType) { TabType = tabType; }
    bool IsFiltering() const;

    // Apply a press on the button of this flag, or on the one for all.
    void SetRareFilter(EquipRare rare);
    void SetArmsFilter(EquipKind kind);
    void SetEquipFilter(EquipKind kind);
    // True when the button of this flag is marked.
    bool CheckRareFilter(EquipRare rare) const;
    bool CheckArmsFilter(EquipKind kind) const;
    bool CheckEquipFilter(EquipKind kind) const;

    Array<Ref<BattleEquip>> Filter(const Array<Ref<BattleEquip>>& datas) const;
    Array<Ref<BattleEquip>> Sort(const Array<Ref<BattleEquip>>& datas) const;

private:
    WndUseType _wndUse = WndUseType::EquipSelectWnd;

    bool IsForAutoSell() const { return _wndUse == WndUseType::EquipSellSetWnd; }
    bool EnchantFilter(const BattleEquip& data) const;
    bool Sell_Lv_Filter(const BattleEquip& data) const;
    bool ArmsSkillFilter(const BattleEquip& data) const;
    bool TabFilter(const BattleEquip& data) const;
};

/// In the order of `EquipManager`.
Array<Ref<BattleEquip>> OwnedEquips();
/// The piece as `EquipManager` has it now; null when it is gone.
Ref<BattleEquip> OwnedEquip(const Guid& uniqueId);

}  // namespace game
