#pragma once

#include "rules/arrive/ArriveRows.h"
#include "server/rules/Battle.h"

namespace server {

/// What the heroes in the book of a story event bring a player who has them, in its battles of that half.
class ArriveBonuses {
public:
    ArriveBonuses(Player& player, uint32_t arriveId, ArriveBeforeAfterType half);
    /// None for a stage of no event.
    static ArriveBonuses Of(Player& player, const StageSetting& stage);

    /// For the whole team.
    Array<Ref<ExtraSkill>> Skills() const;
    /// More of the items that these wins can bring.
    void Grant(const auto& drops, uint32_t wins) const {
        for (const CollectBook& hero : _heroes) {
            if (std::ranges::any_of(drops, [&](const auto& drop) { return drop.ItemId == hero.BonusItemId; }))
                _player.GrantItem(hero.BonusItemId, hero.BonusItemNum * wins);
        }
    }

private:
    Player& _player;
    Array<CollectBook> _heroes = Empty;  // that the player has
};

/// False for a stage area of an event that is closed, or of a half that is still to come.
bool IsEventOpen(Player& player, const StageAreaSetting& area);

}  // namespace server
