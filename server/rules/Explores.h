#pragma once

#include "protocol/records/Explores.h"
#include "rules/explores/ExploreRows.h"
#include "server/Rule.h"

// What the player's explores and those of a guild war do alike. Refusals are `ExploreProtocolResultType`s.

namespace server {

/// Refuses a closed explore and a wrong party, but not heroes who are away.
void CheckParty(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes);
/// True when one of the heroes is away on an explore of the player's own.
bool IsOnExplore(Player& player, const Array<Guid>& heroes);
/// Pays with items that shorten an explore. Refuses all others.
void Hasten(Player& player, IExploreData& record, uint32_t itemId, uint32_t amount);
/// Ends the explore, whether it is done or called off.
void ComeHome(IExploreData& record);
struct ExploreFinds {
    bool IsBigSuccess = false;
    Array<AwardItem> Items;
};
/// Draws what one run brings, but doesn't grant it. Heroes who suit the explore make drops likelier. They and rare ones make a big
/// success likelier, which doubles the amounts.
ExploreFinds DrawFinds(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes, float ratio = 1);
Ref<ExploreShowResult> GrantRun(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes, float ratio = 1);

}  // namespace server
