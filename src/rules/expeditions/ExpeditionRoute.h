#pragma once

#include "rules/expeditions/ExpeditionRows.h"
#include "settings/GameSettingContext.h"

namespace game {

/// Where an expedition begins and how far it leads.
struct ExpeditionRoute {
    Row<ExpeditionStageSetting> First;  // null without stages
    uint32_t HighestFloor = 0;

    static ExpeditionRoute Of(const GameSettingContext& settings, uint32_t expeditionId) {
        ExpeditionRoute route {};
        for (Row<ExpeditionStageSetting> stage : settings.ExpeditionStage) {
            if (stage->ExpeditionId != expeditionId) continue;
            if (!route.First || stage->Id < route.First->Id) route.First = stage;
            route.HighestFloor = std::max(route.HighestFloor, stage->Floor);
        }
        return route;
    }

    bool IsClearedAt(uint32_t maxFloor) const { return First && maxFloor >= HighestFloor; }
};

}  // namespace game
