#pragma once

#include "core/Window.h"
#include "ui/pvp/reports/PVPResult.h"

namespace game {

struct PVPBattle;

/// A battle of three against three, team by team: the player on the left, the other side on the right.
class PVPVs3v3ReportWnd final : public Window {
    COMPONENT(PVPVs3v3ReportWnd)

public:
    static const WindowSetup Setup;
    static void Create(const PVPBattle& battle);
    void SetData(const PVPBattle& battle);

    /// Whether the player has won each wave; empty if the report can't be read.
    static std::array<std::optional<bool>, 3> WaveWins(const PVPBattle& battle);

    struct TeamInfo {
        Handle<Label> _lv, _name;
        PVPResult::WaveInfo _wave_1_Info, _wave_2_Info, _wave_3_Info;
        RECORD(TeamInfo)
    };

private:
    TeamInfo _selfInfo, _rivalInfo;
};

}  // namespace game
