#pragma once

#include "ui/team/copies/ClearTeamList.h"

namespace game {

/// The kind of team that another player's is copied into.
enum class PassClearTeamProcessType : uint8_t { Normal, Tower, TowerEx, Expedition, DamageBattle };

/// The teams with which other players have cleared a stage.
class PassClearTeamWnd final : public ClearTeamList {
    COMPONENT(PassClearTeamWnd)

public:
    static const WindowSetup Setup;
    /// `updateTeamInfo` runs at the close if one was copied; `callBack` gets the wave and the team that is to be used. The team of an
    /// expedition is `ExpeditionTeamOf` its row.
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
