#include "ui/shared/equipment/EquipSortFilterData.h"

#include "core/LogManager.h"
#include "core/Tables.h"
#include "engine/prefs/Prefs.h"
#include "rules/battle/BattleEquip.h"
#include "state/managers/EquipManager.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"

#include <map>

namespace game {

namespace {

template <auto stat>
Decimal KeyOf(const BattleEquip& equip) {
    return Decimal(static_cast<int64_t>((equip.*stat)()));
}
template <Decimal (BattleEquip::*rate)() const>
Decimal RateOf(const BattleEquip& equip) {
    return (equip.*rate)();
}

/// In the order of `EquipSortType`.
constexpr Decimal (*kSortKeys[])(const BattleEquip&) {
    KeyOf<&BattleEquip::Rare>,
    KeyOf<&BattleEquip::Level>,
    KeyOf<&BattleEquip::Rank>,
    KeyOf<&BattleEquip::Kind>,
    KeyOf<&BattleEquip::InitialAtk>,
    RateOf<&BattleEquip::AtkRate>,
    RateOf<&BattleEquip::Crit>,
    RateOf<&BattleEquip::NegativeBuffHit>,
    RateOf<&BattleEquip::AntiNegativeBuff>,
    KeyOf<&BattleEquip::InitialST>,
    KeyOf<&BattleEquip::InitialHP>,
    RateOf<&BattleEquip::HPRate>,
    RateOf<&BattleEquip::DefRate>,
    RateOf<&BattleEquip::CritDamage>,
    KeyOf<&BattleEquip::HPRecover>,
    KeyOf<&BattleEquip::STRecover>,
    KeyOf<&BattleEquip::STAdd>,
};

bool IsKnown(EquipSortType type) {
    return static_cast<size_t>(type) < std::size(kSortKeys);
}

/// Puts the bytes in the order of the id's text, so that ids sort like their texts.
Guid InReadingOrder(Guid id) {
    const auto bytes = id.Bytes.begin();
    std::reverse(bytes, bytes + 4);
    std::reverse(bytes + 4, bytes + 6);
    std::reverse(bytes + 6, bytes + 8);
    return id;
}

/// The keys of one piece, worked out once.
struct SortInfo {
    std::tuple<Decimal, EquipRare, EquipKind> Keys;
    bool IsInTeam;
    Guid Id;
    const Ref<BattleEquip>* Equip;
};

template <class Flags>
bool Holds(Flags flags, Flags wanted) {
    return (flags & wanted) == wanted;
}

/// The flags after a press. If all were set, only the pressed one stays, unless it stands beside "All".
template <class Flags>
Flags AfterPress(Flags flags, Flags pressed, Flags all) {
    if (pressed == all) return all;
    if (!Holds(flags, pressed)) return flags | pressed;
    return Holds(flags, all) && Holds(all, pressed) ? pressed : Flags(static_cast<uint32_t>(flags) & ~static_cast<uint32_t>(pressed));
}

/// With `mayBeEmpty` the player can choose nothing, as for the automatic sale.
template <class Flags>
Flags AfterPress(Flags flags, Flags pressed, Flags all, bool mayBeEmpty) {
    if (mayBeEmpty && pressed == all && Holds(flags, all)) return Flags::None;
    const Flags changed = AfterPress(flags, pressed, all);
    return changed == Flags::None && !mayBeEmpty ? all : changed;
}

/// "All" stands for the marks of all kinds that it holds. Some kinds are sold automatically only when they are pressed as well.
template <class Flags>
bool IsMarked(Flags flags, Flags button, Flags all) {
    return Holds(flags, all) && Holds(all, button) ? button == all : Holds(flags, button);
}

}  // namespace

EquipSortFilterData::EquipSortFilterData(WndUseType wndUseType, EquipShowTabType tabType)
    : TabType(tabType),
      SortType(EquipSortType(PlayerPrefsManager::GetEquipSortType(wndUseType))),
      IsPositive(PlayerPrefsManager::GetEquipSortPositive(wndUseType)),
      IsEquipping(PlayerPrefsManager::GetIsEquipping(wndUseType)),
      _wndUse(wndUseType) {
    if (!IsKnown(SortType)) SortType = EquipSortType::Rare;
}

EquipSortFilterData EquipSortFilterData::CopyToEdit() const {
    EquipSortFilterData copy;
    copy._wndUse = _wndUse;
    copy.TabType = TabType;
    copy.Cover(*this);
    return copy;
}

bool EquipSortFilterData::HasChange(const EquipSortFilterData& data) const {
    auto compared = [](const EquipSortFilterData& of) {
        return std::tie(of.SortType, of.IsPositive, of.RareFilter, of.ArmsFilter, of.IsEquipping, of.HaveEnchantFilterType,
                        of.Sell_Lv_FilterType, of.ArmsSkillFilterType);
    };
    return compared(*this) != compared(data);
}

void EquipSortFilterData::Cover(const EquipSortFilterData& data) {
    SortType = data.SortType;
    IsPositive = data.IsPositive;
    IsEquipping = data.IsEquipping;
    RareFilter = data.RareFilter;
    ArmsFilter = data.ArmsFilter;
    ArmsSkillFilterType = data.ArmsSkillFilterType;
}

void EquipSortFilterData::SavePlayerPrefs() const {
    PlayerPrefsManager::SetEquipSortType(_wndUse, static_cast<int32_t>(SortType));
    PlayerPrefsManager::SetEquipSortPositive(_wndUse, IsPositive);
    PlayerPrefsManager::SetIsEquipping(_wndUse, IsEquipping);
    Prefs::Save();
}

bool EquipSortFilterData::TakeOver(const EquipSortFilterData& data) {
    if (!HasChange(data)) return false;
    Cover(data);
    SavePlayerPrefs();
    return true;
}

void EquipSortFilterData::Reset() {
    if (IsForAutoSell()) {
        RareFilter = EquipRare::None;
        EquipFilter = EquipKind::None;
        return;
    }
    RareFilter = EquipRare::All;
    if (TabType == EquipShowTabType::Arms) ArmsFilter = EquipKind::AllAmrs;
    SortType = EquipSortType::Rare;
    IsPositive = false;
    HaveEnchantFilterType = EquipHaveEnchantFilter::All;
    Sell_Lv_FilterType = EquipSell_Lv_Filter::All;
    ArmsSkillFilterType = EquipSkillFilter::All;
}

bool EquipSortFilterData::IsFiltering() const {
    return RareFilter != EquipRare::All || ArmsFilter != EquipKind::AllAmrs || HaveEnchantFilterType != EquipHaveEnchantFilter::All ||
           Sell_Lv_FilterType != EquipSell_Lv_Filter::All || ArmsSkillFilterType != EquipSkillFilter::All;
}

void EquipSortFilterData::SetRareFilter(EquipRare rare) {
    RareFilter = AfterPress(RareFilter, rare, EquipRare::All, IsForAutoSell());
    if (RareFilter == EquipRare::NoUseRare && !IsForAutoSell()) RareFilter = EquipRare::All;
}

void EquipSortFilterData::SetArmsFilter(EquipKind kind) {
    ArmsFilter = AfterPress(ArmsFilter, kind, EquipKind::AllAmrs);
}

void EquipSortFilterData::SetEquipFilter(EquipKind kind) {
    EquipFilter = AfterPress(EquipFilter, kind, EquipKind::AllEquip, IsForAutoSell());
}

bool EquipSortFilterData::CheckRareFilter(EquipRare rare) const {
    return IsMarked(RareFilter, rare, EquipRare::All);
}

bool EquipSortFilterData::CheckArmsFilter(EquipKind kind) const {
    return IsMarked(ArmsFilter, kind, EquipKind::AllAmrs);
}

bool EquipSortFilterData::CheckEquipFilter(EquipKind kind) const {
    return IsMarked(EquipFilter, kind, EquipKind::AllEquip);
}

bool EquipSortFilterData::EnchantFilter(const BattleEquip& data) const {
    if (HaveEnchantFilterType == EquipHaveEnchantFilter::All) return true;
    return Service<EquipManager>().HaveEnchant(data.UniqueId()) == (HaveEnchantFilterType == EquipHaveEnchantFilter::Have);
}

bool EquipSortFilterData::Sell_Lv_Filter(const BattleEquip& data) const {
    constexpr int32_t kLevelsPerBand = 5;
    return Sell_Lv_FilterType == EquipSell_Lv_Filter::All || data.Level() <= kLevelsPerBand * static_cast<int32_t>(Sell_Lv_FilterType);
}

bool EquipSortFilterData::ArmsSkillFilter(const BattleEquip& data) const {
    switch (ArmsSkillFilterType) {
        case EquipSkillFilter::PassiveSkill: return !data.PassiveSkills.IsEmpty();
        case EquipSkillFilter::TriggerSkill: return !data.TriggerSkills.IsEmpty();
        default: return true;
    }
}

bool EquipSortFilterData::TabFilter(const BattleEquip& data) const {
    switch (TabType) {
        case EquipShowTabType::Arms: return Holds(ArmsFilter, data.Kind());
        case EquipShowTabType::Accessory: return data.Kind() == EquipKind::Accessory;
        case EquipShowTabType::Amulet: return data.Kind() == EquipKind::Amulet;
        default: return true;
    }
}

Array<Ref<BattleEquip>> EquipSortFilterData::Filter(const Array<Ref<BattleEquip>>& datas) const {
    Array<Ref<BattleEquip>> kept = Empty;
    for (const Ref<BattleEquip>& data : datas) {
        if (!data || !Holds(RareFilter, data->Rare())) continue;
        if (EnchantFilter(*data) && Sell_Lv_Filter(*data) && ArmsSkillFilter(*data) && TabFilter(*data)) kept.Add(data);
    }
    return kept;
}

Array<Ref<BattleEquip>> EquipSortFilterData::Sort(const Array<Ref<BattleEquip>>& datas) const {
    if (!IsKnown(SortType)) {
        LogManager::LogWarningFormat("Unknow sort type : {0}", static_cast<int32_t>(SortType));
        return datas;
    }
    std::vector<SortInfo> infos;
    infos.reserve(datas.Count());
    for (const Ref<BattleEquip>& data : datas) {
        infos.push_back({{kSortKeys[static_cast<size_t>(SortType)](*data), data->Rare(), data->Kind()},
                         CheckEquipInTeam::IsEquipInTeam(data->UniqueId()),
                         InReadingOrder(data->UniqueId()),
                         &data});
    }
    auto isBefore = [&](std::strong_ordering order) { return IsPositive ? order < 0 : order > 0; };
    std::ranges::stable_sort(infos, [&](const SortInfo& a, const SortInfo& b) {
        const std::strong_ordering byKeys = a.Keys <=> b.Keys;
        if (a.IsInTeam != b.IsInTeam && (IsEquipping || byKeys == 0)) return a.IsInTeam;
        return isBefore(byKeys != 0 ? byKeys : a.Id <=> b.Id);
    });
    Array<Ref<BattleEquip>> sorted = Empty;
    for (const SortInfo& info : infos) sorted.Add(*info.Equip);
    return sorted;
}

Array<Ref<BattleEquip>> OwnedEquips() {
    Array<Ref<BattleEquip>> equips = Empty;
    const GameSettingContext& tables = Tables();
    // Working out skills and slots is what takes time. Without enchants they follow from row and rank, so copies share them.
    std::map<std::pair<uint32_t, int32_t>, BattleEquip> plain;
    auto make = [&](const Ref<EquipData>& data) {
        if (!data->Enchants.IsEmpty()) return BattleEquip(tables, data);
        BattleEquip equip = plain.try_emplace({data->EquipId, data->Rank}, tables, data).first->second;
        equip.Data = data;
        return equip;
    };
    for (const Ref<EquipData>& data : Service<EquipManager>().Datas()) equips.Add(New(make(data)));
    return equips;
}

Ref<BattleEquip> OwnedEquip(const Guid& uniqueId) {
    Ref<EquipData> data = Service<EquipManager>().GetData(uniqueId);
    return data ? New(BattleEquip(Tables(), data)) : nullptr;
}

}  // namespace game
