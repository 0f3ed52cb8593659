#pragma once

#include "rules/arrive/ArriveRows.h"
#include "server/rules/Battle.h"

namespace server {

/// The bonuses in the battles of one half of a story event. They come from the heroes in its book whom the player has.
class ArriveBonuses {
public:
    ArriveBonuses(Player& player, uint32_t arriveId, ArriveBeforeAfterType half);
    /// Without bonuses for a stage that belongs to no story event.
    static ArriveBonuses Of(Player& player, const StageSetting& stage);

    /// For the whole team.
    Array<Ref<ExtraSkill>> Skills() const;
    /// Adds to the rewards of `wins` wins. A hero only adds an item that is among `drops`.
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
