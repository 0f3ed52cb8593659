/*
 * Derives what the damage battle windows show from the setting tables, the player's record and the
 * shop. Nothing is stored between calls: attacks and talents are computed anew for a given time,
 * so callers have to ask again after a purchase, a new record or a daily reset. A null record
 * counts as no attacks used and no talents learned. Talent costs are read as running totals per
 * level, and both the price of a raise and the points left come from them.
 */
#include "ui/damage/DamageFacts.h"

#include "core/Tables.h"
#include "libs/utilities/Format.h"
#include "protocol/records/DamageBattles.h"
#include "protocol/records/Rewards.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/RowSearch.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/ShopManager.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

// With Daily 3, Bought 2 and 4 used, the limit is 5 and Left is 1. CanGo is then true, and
// ShowsBuy too if the shop has offers, since 4 >= 3 and 1 < 3.
DamageAttacks DamageAttacks::Of(const DamageBattleSetting& battle, const Ref<DamageBattlePlayerAllRanking>& own, DateTime utcNow) {
    const ShopManager& shop = Service<ShopManager>();
    const Array<Row<ShopSetting>> offers = SortedById(RowsWhere(Tables().Shop, [&](Row<ShopSetting> good) {
        return good->Effect == ShopEffect::DamageBattleAtkCnt && good->Parameter1 == battle.Id && good->OnSale(utcNow);
    }));
    DamageAttacks attacks {.Daily = battle.DailyAtkCnt};
    for (Row<ShopSetting> offer : offers) attacks.Bought += shop.GetBuyAmount(offer);
    // Takes the first offer in order of id that can still be bought, so offers are used up one
    // after another.
    attacks.Offer = FirstRowWhere(offers, [&](Row<ShopSetting> offer) { return shop.GetCanBuyAmount(offer, 1) != 0; });
    // A record from before the last reset still holds the old count, which must not be charged to
    // today.
    const bool isFromToday = own && !DamageBattleManager::CheckReset(own->ResetTime, utcNow, ResetTime());
    const uint32_t used = isFromToday ? own->AtkCnt : 0;
    const uint32_t limit = attacks.Daily + attacks.Bought;
    // The numbers are unsigned: without the cap, more attacks than the limit would wrap around to
    // a huge rest.
    attacks.Left = limit - std::min(used, limit);
    attacks.CanGo = attacks.Daily == 0 || attacks.Left > 0;
    attacks.ShowsBuy = attacks.Daily != 0 && used >= attacks.Daily && !offers.IsEmpty() && attacks.Left < attacks.Daily;
    return attacks;
}

// Bought attacks raise only the first number, so 3 daily and 2 bought ones show as 5/3 before the
// first attack.
Text DamageAttacks::CountText() const {
    return Daily == 0 ? Text("--") : Format("{0}/{1}", Left, Daily);
}

uint32_t DamageTalent::MaxLv() const {
    uint32_t highest = 0;
    for (Row<DamageBattleTalentSetting> level : Tables().DamageBattleTalentGroup.GetTalent(Xml->Id)) highest = std::max(highest, level->Lv);
    return highest;
}

// Level 0 has no row of its own, so it is answered without the table.
static int64_t SpentOn(uint32_t talentId, uint32_t level) {
    return level == 0 ? 0 : DamageBattleTalentGroup::GetTalentTotalCostTp(Tables(), {talentId, level});
}

// The price is the difference of two running totals: from level 2 with 3 more levels, the total
// for level 5 less that for level 2. Amounts below 1 are turned away before the lookup, as a
// negative one would wrap in `target`.
std::optional<int64_t> DamageTalent::CostOf(int32_t levels) const {
    const uint32_t target = Lv + static_cast<uint32_t>(levels);
    if (levels < 1 || !Tables().DamageBattleTalent.Find({Xml->Id, target})) return {};
    return SpentOn(Xml->Id, target) - SpentOn(Xml->Id, Lv);
}

bool DamageTalent::CanRaise(int32_t levels, int64_t remainTP) const {
    const std::optional<int64_t> cost = CostOf(levels);
    return cost && *cost <= remainTP;
}

DamageTalents DamageTalents::Of(const DamageBattleSetting& battle, const Ref<DamageBattlePlayerAllRanking>& own, DateTime utcNow) {
    DamageTalents talents {.TotalTP = battle.GetTotalTp(battle.StartTime, utcNow, ResetTime())};
    const Array<uint32_t> levels = own ? own->TalentLvs : Empty;
    int64_t spent = 0;
    // TalentIds and TalentLvs belong together by slot. An empty slot is skipped but keeps its
    // index, and slots beyond the end of the record count as level 0.
    for (size_t slot = 0; slot < battle.TalentIds.Count(); ++slot) {
        const uint32_t id = battle.TalentIds[slot], level = slot < levels.Count() ? levels[slot] : 0;
        if (id == 0) continue;
        // Counted before the row is checked, so points in a talent that is not listed still reduce
        // the rest.
        spent += SpentOn(id, level);
        const Row<DamageBattleTalentSetting> xml = Tables().DamageBattleTalent.Find({id, std::max(level, 1u)});
        if (xml && xml->SkillId != 0) talents.All.Add({xml, level});
    }
    talents.RemainTP = std::max<int64_t>(talents.TotalTP - spent, 0);
    return talents;
}

Array<Row<DamageBattleTDLVRewardSetting>> DamageLevels::Of(uint32_t battleId) {
    auto levels = Tables().DamageBattleTDLVRewardGroup.GetReward(battleId);
    std::ranges::stable_sort(levels, {}, [](Row<DamageBattleTDLVRewardSetting> level) { return level->Dmg; });
    return levels;
}

Row<DamageBattleTDLVRewardSetting> DamageLevels::NextOf(uint32_t battleId, int64_t totalDamage) {
    const auto levels = Of(battleId);
    // A reward whose damage is reached exactly is passed: with 100, 200 and 300, a total of 200
    // gives 300, and so does 300 as the last one.
    const auto next = FirstRowWhere(levels, [&](Row<DamageBattleTDLVRewardSetting> level) { return level->Dmg > totalDamage; });
    if (!next && !levels.IsEmpty()) return levels.Last();
    return next;
}

Array<Ref<ShowGetResult>> DamageLevels::RewardsOf(const DamageBattleTDLVRewardSetting& level) {
    Array<Ref<ShowGetResult>> rewards = SuperIcon::CreateData(level.Items);
    if (level.QuestId != 0) rewards.Add(New<ShowGetResult>({.ShowType = ShowGetType::Quest, .ShowId = level.QuestId}));
    return rewards;
}

}  // namespace game
