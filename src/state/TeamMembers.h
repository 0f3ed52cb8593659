#pragma once

#include "core/Prelude.h"

namespace game {

// Every mode has its own record for a team. All have `Members` with a hero and three pieces of equipment.

template <class Team>
bool TeamHasMember(const Ref<Team>& team) {
    return team && std::ranges::any_of(team->Members, [](const auto& member) { return member && member->HeroId != Guid(); });
}

/// Always false for the empty id, which stands for a free slot.
bool AnyTeamWears(const std::ranges::range auto& teams, const Guid& equipId) {
    auto wears = [&](const auto& member) {
        return member && (member->EquipId1 == equipId || member->EquipId2 == equipId || member->EquipId3 == equipId);
    };
    auto hasWearer = [&](const auto& team) { return std::ranges::any_of(team->Members, wears); };
    return equipId != Guid() && std::ranges::any_of(teams, hasWearer);
}

}  // namespace game
