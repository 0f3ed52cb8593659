/*
 * Lets the player pick heroes for a growth support group and adds them to those picked earlier,
 * which are stored as JSON text, one record for each group.
 */
#include "libs/utilities/Json.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"
#include "server/Rule.h"

namespace server {
namespace {

void SetHeroSelectGrowSp(Player& player, const C2M_SetHeroSelectGrowSp& request, M2C_SetHeroSelectGrowSp&) {
    using enum M2C_SetHeroSelectGrowSp::ResultType;
    const auto& tiers = player.Tables.HeroSelectGrowSp.Find(request.GroupId);
    Require(tiers.begin() != tiers.end(), NoGroupXml);
    // One open tier is enough to open the whole group.
    Require(std::ranges::any_of(tiers, [&](Row<HeroSelectGrowSpSetting> tier) { return tier->IsOpen(player.Now); }), XmlTimeNotOpen);
    Require(!request.SelectHeroIds.IsEmpty(), DataError);

    auto record = player.FindOrAdd(player.Get<M2C_LoadHero>()->HeroSelectGrowSps, &HeroSelectGrowSpData::GroupId, request.GroupId);
    Array<uint32_t> heroIds = record->Selects.IsEmpty() ? Array<uint32_t>() : FromJson<Array<uint32_t>>(record->Selects);
    for (uint32_t heroId : request.SelectHeroIds) {
        Require(player.Hero(heroId), NoHero);
        Require(player.Tables.Hero.Find(heroId)->SelectGrowSpActivityIds.Contains(request.GroupId), HaveHeroNotIn);
        // `heroIds` holds the earlier picks and grows with each new one, so this also refuses a
        // hero listed twice in the same request.
        Require(!heroIds.Contains(heroId), HeroIsUse);
        heroIds.Add(heroId);
    }
    const int32_t slots = HeroProcess::GetSelectGrowSpMaxNum(player.Tables, request.GroupId, player.Account()->Level);
    // Old and new picks count together: with 3 slots and 2 heroes stored, one more fits and two
    // are refused.
    Require(std::cmp_less_equal(heroIds.Count(), slots), OverNum);
    record->Selects = ToJson(heroIds);
}

const Rules rules {SetHeroSelectGrowSp};

}  // namespace
}  // namespace server
