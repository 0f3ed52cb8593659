#include "state/heroes/HeroSortFilterData.h"

#include "engine/log/Log.h"
#include "libs/utilities/GuidExtensions.h"
#include "rules/battle/BattleUnit.h"
#include "rules/heroes/HeroRows.h"
#include "settings/GameSettingContext.h"

namespace game {

namespace {

bool IsKnown(HeroSortType type) {
    return type >= HeroSortType::Level && type <= HeroSortType::HeroBook;
}

/// `shown[0]` belongs to the value 1. Values without a flag are shown.
bool IsHidden(std::span<const bool> shown, auto value) {
    const size_t index = static_cast<size_t>(value) - 1;
    return index < shown.size() && !shown[index];
}

int64_t KeyOf(HeroSortType type, const BattleUnit& hero, int64_t bookKey) {
    switch (type) {
        case HeroSortType::Level: return hero.Level;
        case HeroSortType::BattlePower: return hero.BattlePower;
        case HeroSortType::Rare: return static_cast<int64_t>(hero.Rare);
        case HeroSortType::Rank: return hero.RankLevel;
        case HeroSortType::Element: return static_cast<int64_t>(hero.Element);
        case HeroSortType::Favorability: return hero.FavorabilityLevel;
        case HeroSortType::Hp: return hero.MaxHP();
        case HeroSortType::Atk: return hero.BaseAtk();
        case HeroSortType::GetTime: {
            DateTime obtained;
            return TryGetDateTime(hero.UniqueId, obtained) ? obtained.Ticks : 0;
        }
        default: return bookKey;
    }
}

}  // namespace

HeroSortFilterData::HeroSortFilterData(WndUseType wndUseType)
    : WndUse(wndUseType),
      SortType(static_cast<HeroSortType>(PlayerPrefsManager::GetHeroSortType(wndUseType))),
      IsPositive(PlayerPrefsManager::GetHeroSortPositive(wndUseType)) {
    if (!IsKnown(SortType)) SortType = HeroSortType::Level;
}

void HeroSortFilterData::Reset() {
    HeroSortFilterData fresh;
    fresh.WndUse = WndUse;
    fresh.SortType = HeroSortType::Rare;
    Cover(fresh);
}

void HeroSortFilterData::SavePlayerPrefs() const {
    if (WndUse == WndUseType::ForFilter) return;
    PlayerPrefsManager::SetHeroSortType(WndUse, static_cast<int32_t>(SortType));
    PlayerPrefsManager::SetHeroSortPositive(WndUse, IsPositive);
}

std::array<bool, 6> HeroSortFilterData::ShownElements() const {
    return {IsElement_Fire, IsElement_Water, IsElement_Wood, IsIsElement_Chaos, IsIsElement_Light, IsIsElement_Dark};
}

bool HeroSortFilterData::IsElement_All() const {
    return std::ranges::all_of(ShownElements(), std::identity());
}

bool HeroSortFilterData::IsElement_All_No() const {
    return std::ranges::none_of(ShownElements(), std::identity());
}

bool HeroSortFilterData::RareFilter(RareType rare) const {
    return IsHidden(std::array {IsRare_R, IsRare_SR, IsRare_SSR}, rare);
}

bool HeroSortFilterData::ElementFilter(ElementType element) const {
    return IsHidden(ShownElements(), element);
}

Array<Ref<BattleUnit>> HeroSortFilterData::Filter(Array<Ref<BattleUnit>> datas) const {
    datas.RemoveIf([&](const Ref<BattleUnit>& hero) { return !hero || RareFilter(hero->Rare) || ElementFilter(hero->Element); });
    return datas;
}

Array<Ref<BattleUnit>> HeroSortFilterData::Sort(const Array<Ref<BattleUnit>>& ori_datas, const GameSettingContext& settings) const {
    if (!IsKnown(SortType)) Log::Warning(Format("Unknow sort type: {0}", static_cast<uint32_t>(SortType)));
    struct Entry {
        std::tuple<int64_t, int64_t, uint32_t, std::array<uint8_t, 16>> Keys;
        Ref<BattleUnit> Hero;
    };
    std::vector<Entry> entries;
    for (const Ref<BattleUnit>& hero : ori_datas) {
        Row<HeroBookSetting> book = settings.HeroBook.Find(hero->Id);
        const int64_t number = book ? book->BookId : 0;
        // Sorted by the book, the list begins with its first hero in either direction.
        entries.push_back({{KeyOf(SortType, *hero, IsPositive ? number : -number), number, hero->Id, InTextOrder(hero->UniqueId)}, hero});
    }
    std::stable_sort(entries.begin(), entries.end(),
                     [&](const Entry& a, const Entry& b) { return IsPositive ? a.Keys < b.Keys : b.Keys < a.Keys; });
    Array<Ref<BattleUnit>> sorted = Empty;
    for (const Entry& entry : entries) sorted.Add(entry.Hero);
    return sorted;
}

}  // namespace game
