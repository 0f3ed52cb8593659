#pragma once

#include "ui/team/copies/ClearTeamList.h"

namespace game {

/// The kind of team that another player's team is copied into.
enum class PassClearTeamProcessType : uint8_t { Normal, Tower, TowerEx, Expedition, DamageBattle };

/// The teams with which other players have cleared a stage.
class PassClearTeamWnd final : public ClearTeamList {
    COMPONENT(PassClearTeamWnd)

public:
    static const WindowSetup Setup;
    /// `updateTeamInfo` runs at the close if a team was copied. `callBack` gets the wave 1 and the team that the player wants to use
    /// without saving it. For an expedition, `ExpeditionTeamOf` gives the `targetTeamId`.
    static void Create(PassClearTeamProcessType processType, uint32_t targetTowerId, uint32_t targetTeamId, uint32_t stageId,
                       Action<> updateTeamInfo, Action<int32_t, TeamClearShowData> callBack);
    void SetData(const Ref<M2C_GetTeamClear>& page, Target target, PassClearTeamProcessType processType,
                 Action<int32_t, TeamClearShowData> callBack);

protected:
    void Use(const TeamClearShowData& data) override;
    void Copy(const TeamClearShowData& data, int32_t wave) override;

private:
    PassClearTeamProcessType _processType {};
    Action<int32_t, TeamClearShowData> _callBack;
};

}  // namespace game
