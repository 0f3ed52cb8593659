#pragma once

#include "core/Prelude.h"

namespace game {

enum class StageAreaIconType : uint8_t;

/// What the hub shows of a mode at this moment.
struct AdventureMode {
    bool IsShown = true;
    bool IsLocked = false;
    /// There is something to do. A locked card does not show it.
    bool HasTip = false;
    /// An event grants a bonus.
    bool HasBonus = false;
    /// A sprite of the hub's atlas; without one the layout's picture stays.
    std::optional<Text> Icon {};
    /// A line on the picture; empty for none.
    Text Note = "";

    static AdventureMode MainStages();
    static AdventureMode WeekAreas();
    static AdventureMode ApAreas();
    static AdventureMode Tower();
    static AdventureMode Expedition();
    static AdventureMode Pvp();
    static AdventureMode Pvp3v3();
    static AdventureMode Events();
    static AdventureMode GuildBoss();
    static AdventureMode PermanentRaid();
    static AdventureMode DamageBattle();
    static AdventureMode Temple();

    /// The sprite changes with the player's progress and the running events.
    static Text GetBtnIcon(StageAreaIconType type);

    // Tell when a closed mode opens.
    static Text TowerHours(uint32_t towerId);
    static Text PvpHours();
};

}  // namespace game
