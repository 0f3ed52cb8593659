#pragma once

#include "core/prefs/PlayerPrefsManager.h"
#include "rules/heroes/HeroKinds.h"

namespace game {

class BattleUnit;
class GameSettingContext;

/// The numbers are the ids of the captions.
enum class HeroSortType : uint32_t { Level = 1131, BattlePower, Rare, Rank, Element, Favorability, Hp, Atk, GetTime, HeroBook };

/// How one list of heroes is sorted, and which of them it shows.
struct HeroSortFilterData {
    using WndUseType = HeroSortUse;

    WndUseType WndUse = WndUseType::ForFilter;
    HeroSortType SortType = HeroSortType::Level;
    bool IsPositive = false;  // ascending
    bool IsRare_R = true, IsRare_SR = true, IsRare_SSR = true;
    bool IsElement_Fire = true, IsElement_Water = true, IsElement_Wood = true;
    bool IsIsElement_Chaos = true, IsIsElement_Light = true, IsIsElement_Dark = true;

    HeroSortFilterData() = default;
    /// Sorted as the player chose last for this list.
    explicit HeroSortFilterData(WndUseType wndUseType);

    void Cover(const HeroSortFilterData& copyData) { *this = copyData; }
    /// Shows all heroes, the rarest first.
    void Reset();
    /// Stores the sort type for the account and the direction for the device.
    void SavePlayerPrefs() const;

    bool IsRareAll() const { return IsRare_R && IsRare_SR && IsRare_SSR; }
    bool IsRareAll_No() const { return !IsRare_R && !IsRare_SR && !IsRare_SSR; }
    bool IsElement_All() const;
    bool IsElement_All_No() const;
    // True when heroes of this kind are hidden.
    bool RareFilter(RareType rare) const;
    bool ElementFilter(ElementType element) const;

    Array<Ref<BattleUnit>> Filter(Array<Ref<BattleUnit>> datas) const;
    /// Equal heroes are sorted by their number in the book, their row and their id.
    Array<Ref<BattleUnit>> Sort(const Array<Ref<BattleUnit>>& ori_datas, const GameSettingContext& settings) const;

private:
    /// In the order of the elements, from fire on.
    std::array<bool, 6> ShownElements() const;
};

}  // namespace game
