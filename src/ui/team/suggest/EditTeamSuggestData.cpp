/*
 * Suggests a line-up from the player's saved choices. It first ranks the owned heroes and fills
 * the positions, then goes through them in order and gives each one the best free weapon,
 * accessory and amulet. Heroes and gear are ranked alike: each gets an array of keys, compared
 * from the first key on, so a later key matters only when the earlier ones tie. The set of used
 * pieces belongs to the caller and grows with each piece given out, so passing the same set again
 * keeps a piece from being suggested twice.
 */
#include "ui/team/suggest/EditTeamSuggestData.h"

#include "core/Tables.h"
#include "rules/battle/BattleUnit.h"
#include "rules/equips/EquipProcess.h"
#include "rules/stages/StageRows.h"
#include "state/managers/EquipManager.h"
#include "state/managers/HeroManager.h"

namespace game {

namespace {

using Stat = Decimal (*)(const BattleEquip&);
// Turns a member function into a plain function with one common signature, so that stats of
// different members fit into one array.
template <auto Member>
Decimal StatOf(const BattleEquip& piece) {
    return (piece.*Member)();
}

/// The stats in the order of the bits of a choice. Only the first three differ between the kinds.
constexpr std::array<Stat, 7> StatsFrom(Stat first, Stat second, Stat third) {
    return {first,
            second,
            third,
            StatOf<&BattleEquip::CritDamage>,
            StatOf<&BattleEquip::HPRecover>,
            StatOf<&BattleEquip::STRecover>,
            StatOf<&BattleEquip::STAdd>};
}
// The three stats given here must follow the bits 1, 2 and 4 of the matching choice type. A choice
// of 4 is bit 2, which picks index 2: Crit for arms, InitialDef for accessories and InitialST for
// amulets.
constexpr auto kArmsStats = StatsFrom(StatOf<&BattleEquip::InitialAtk>, StatOf<&BattleEquip::AtkRate>, StatOf<&BattleEquip::Crit>);
constexpr auto kAccessoryStats = StatsFrom(StatOf<&BattleEquip::InitialHP>, StatOf<&BattleEquip::HPRate>, StatOf<&BattleEquip::InitialDef>);
constexpr auto kAmuletStats =
    StatsFrom(StatOf<&BattleEquip::AntiNegativeBuff>, StatOf<&BattleEquip::NegativeBuffHit>, StatOf<&BattleEquip::InitialST>);

/// The highest keys first; equal ones keep their order.
template <class Keys, class T>
void SortByKeys(std::vector<std::pair<Keys, T>>& entries) {
    // The sides are swapped to sort downwards. The comparison stays strict, as the sort requires.
    std::ranges::stable_sort(entries, [](const auto& a, const auto& b) { return b.first < a.first; });
}

// A stat that isn't chosen leaves its key at the initial value for every piece, so it ties and the
// next chosen stat decides. With choice 5, bits 0 and 2 count: of two arms with InitialAtk 100 and
// Crit 3 or 7, the one with 7 comes first.
Array<Guid> SortedIds(const EditTeamSuggestData::Pieces& pieces, EquipKind kind, const std::array<Stat, 7>& stats, auto choice) {
    std::vector<std::pair<std::array<Decimal, 7>, Guid>> entries;
    for (const BattleEquip& piece : pieces) {
        // Kind None gives an empty list, even if some piece has that kind, and so the hero ends up
        // with the empty id for it.
        if (piece.Kind() != kind || kind == EquipKind::None) continue;
        auto& [keys, id] = entries.emplace_back();
        id = piece.UniqueId();
        for (size_t bit = 0; bit < stats.size(); ++bit) {
            if (static_cast<int32_t>(choice) >> bit & 1) keys.at(bit) = stats.at(bit)(piece);
        }
    }
    SortByKeys(entries);
    Array<Guid> ids;
    ids.AddRange(entries | std::views::values);
    return ids;
}

Guid TrySetHeroEquip(const Array<Guid>& equipDatas, std::set<Guid>& equipUse) {
    for (const Guid& id : equipDatas) {
        // The insertion tests and reserves in one step: its second value is true only if the id
        // was not in the set yet. For A, B, C with A in use, B is returned and is now in use too.
        // If all are taken, the result is the empty id and the set stays unchanged.
        const bool wasFree = equipUse.insert(id).second;
        if (wasFree) return id;
    }
    return {};
}

}  // namespace

EditTeamSuggestData::EditTeamSuggestData(UseWndType useWndType)
    : HeroElement {PlayerPrefsManager::Get_EditTeamSuggest_HeroElement(useWndType)},
      HeroValue {PlayerPrefsManager::Get_EditTeamSuggest_HeroValue(useWndType)},
      EquipArmsValue {PlayerPrefsManager::Get_EditTeamSuggest_EquipArmsValue(useWndType)},
      EquipAccessoryValue {PlayerPrefsManager::Get_EditTeamSuggest_EquipAccessoryValue(useWndType)},
      EquipAmuletValue {PlayerPrefsManager::Get_EditTeamSuggest_EquipAmuletValue(useWndType)},
      _useWndType(useWndType) {}

void EditTeamSuggestData::Save() const {
    PlayerPrefsManager::Set_EditTeamSuggest_HeroElement(_useWndType, static_cast<int32_t>(HeroElement));
    PlayerPrefsManager::Set_EditTeamSuggest_HeroValue(_useWndType, static_cast<int32_t>(HeroValue));
    PlayerPrefsManager::Set_EditTeamSuggest_EquipArmsValue(_useWndType, static_cast<int32_t>(EquipArmsValue));
    PlayerPrefsManager::Set_EditTeamSuggest_EquipAccessoryValue(_useWndType, static_cast<int32_t>(EquipAccessoryValue));
    PlayerPrefsManager::Set_EditTeamSuggest_EquipAmuletValue(_useWndType, static_cast<int32_t>(EquipAmuletValue));
}

Lineup EditTeamSuggestData::TrySetSuggessTeamData(Row<StageSetting> stageXml, const std::function<bool(const BattleUnit&)>& filterHero,
                                                  std::set<Guid>& equipUse) const {
    Pieces pieces;
    pieces.reserve(Service<EquipManager>().Datas().Count());
    for (const Ref<EquipData>& piece : Service<EquipManager>().Datas()) pieces.emplace_back(Tables(), piece);
    // These two orders are the same for every hero, so they are sorted once. The order of the arms
    // depends on the hero's kind of weapon and is made in the loop.
    const Array<Guid> accessories = EquipAccessoryOrder(pieces), amulets = EquipAmuletOrder(pieces);

    Lineup lineup {.Heros = ChooseHeros(stageXml, filterHero)};
    // Stopping at the first empty place is enough, because ChooseHeros fills the places from the
    // front without gaps.
    for (size_t i = 0; i < MaxPosition && lineup.Heros.at(i); ++i) {
        const BattleUnit& hero = *lineup.Heros.at(i);
        lineup.Equips.at(i) = {hero.UniqueId, TrySetHeroEquip(EquipArmsOrder(pieces, HeroArmsToEquipKind(hero.Arms)), equipUse),
                               TrySetHeroEquip(accessories, equipUse), TrySetHeroEquip(amulets, equipUse)};
    }
    return lineup;
}

TeamHeros EditTeamSuggestData::ChooseHeros(Row<StageSetting> stageXml, const std::function<bool(const BattleUnit&)>& filterHero) const {
    Array<Ref<BattleUnit>> chosen;
    std::vector<std::pair<std::array<int64_t, 4>, Ref<BattleUnit>>> candidates;
    for (const Ref<HeroData>& data : Service<HeroManager>().Datas()) {
        Ref<BattleUnit> hero = New(BattleUnit(Tables(), data));
        // A hero whom the stage needs skips both the element choice and the filter. Without a
        // stage row nobody is required.
        if (stageXml && stageXml->NeedHeros.Contains(data->HeroId)) {
            chosen.Add(hero);
        } else if (IsElementChosen(*hero) && !filterHero(*hero)) {
            candidates.emplace_back(KeysOf(*hero), hero);
        }
    }
    SortByKeys(candidates);
    chosen.AddRange(candidates | std::views::values | std::views::take(MaxPosition));
    TeamHeros heros;
    // The list can be longer than the team, and this cut keeps the required heroes, who come
    // first. If MaxPosition is 5, two required heroes and five candidates make seven, and the two
    // plus the best three remain. With too few heroes, the last places stay null.
    std::ranges::copy(chosen | std::views::take(MaxPosition), heros.begin());
    return heros;
}

// The mask drops bit 0, the value None. The number of the hero's element is the bit to test: Fire
// and Wood give 2 + 8 = 10, which accepts the elements 1 and 3. The full choice accepts a hero
// without testing his bit, and an empty one accepts nobody.
bool EditTeamSuggestData::IsElementChosen(const BattleUnit& hero) const {
    constexpr auto all = static_cast<int32_t>(HeroElementType::All);
    const int32_t chosen = static_cast<int32_t>(HeroElement) & all;
    return chosen == all || (chosen >> static_cast<int>(hero.Element) & 1);
}

std::array<int64_t, 4> EditTeamSuggestData::KeysOf(const BattleUnit& hero) const {
    const int64_t first = [&]() -> int64_t {
        switch (HeroValue) {
            case HeroValueType::Lv: return hero.Level;
            case HeroValueType::Atk: return hero.BaseAtk();
            case HeroValueType::Hp: return hero.MaxHP();
            case HeroValueType::Def: return hero.BaseDef();
            // Covers BattlePower, and also a saved number that matches no case.
            default: return hero.BattlePower;
        }
    }();
    // Rarity, level and id break ties in this order, the higher one first.
    return {first, static_cast<int64_t>(hero.Rare), hero.Level, hero.Id};
}

Array<Guid> EditTeamSuggestData::EquipArmsOrder(const Pieces& baseData, EquipKind armsType) const {
    return SortedIds(baseData, armsType, kArmsStats, EquipArmsValue);
}

Array<Guid> EditTeamSuggestData::EquipAccessoryOrder(const Pieces& baseData) const {
    return SortedIds(baseData, EquipKind::Accessory, kAccessoryStats, EquipAccessoryValue);
}

// Each choice must go with its own table, since the low bits differ in meaning: bit 0 is
// AntiNegativeBuff here, but InitialAtk for arms.
Array<Guid> EditTeamSuggestData::EquipAmuletOrder(const Pieces& baseData) const {
    return SortedIds(baseData, EquipKind::Amulet, kAmuletStats, EquipAmuletValue);
}

}  // namespace game
