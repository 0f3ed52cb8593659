#pragma once

#include "protocol/records/Explores.h"
#include "rules/explores/ExploreRows.h"
#include "server/Rule.h"

// What the player's explores and those of a guild war do alike. Refusals are `ExploreProtocolResultType`s.

namespace server {

/// Refuses unless the explore is open to the player, and these heroes can go.
void CheckParty(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes);
/// A hero is away on an explore of the player's own.
bool IsOnExplore(Player& player, const Array<Guid>& heroes);
/// Brings the end of a run nearer, for items that do so.
void Hasten(Player& player, IExploreData& record, uint32_t itemId, uint32_t amount);
/// Ends it, whether it is done or called off.
void ComeHome(IExploreData& record);
/// What one run brings. Heroes who fit make every drop likelier. They and rare ones make a big success likelier too, which doubles the
/// amounts.
struct ExploreFinds {
    bool IsBigSuccess = false;
    Array<AwardItem> Items;
};
ExploreFinds DrawFinds(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes, float ratio = 1);
Ref<ExploreShowResult> GrantRun(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes, float ratio = 1);

}  // namespace server
