#pragma once

#include "core/Prelude.h"

namespace game {

struct TowerSetting;
enum class StageAreaIconType : uint8_t;

/// What the card of a mode shows in the adventure hub at this moment.
struct AdventureMode {
    bool IsShown = true;
    bool IsLocked = false;
    /// True when there is something to do. A locked card does not show it.
    bool HasTip = false;
    /// True while an event grants a bonus here.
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

    /// The sprite for a mode. It changes with the player's progress and the running events.
    static Text GetBtnIcon(StageAreaIconType type);

    // When a mode is open, to tell the player who finds it closed.
    static Text OpenDays(const TowerSetting& tower);
    static Text TowerHours(uint32_t towerId);
    static Text PvpHours();
};

}  // namespace game
