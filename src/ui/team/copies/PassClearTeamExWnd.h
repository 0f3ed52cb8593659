#pragma once

#include "ui/team/copies/ClearTeamList.h"

namespace game {

/// The teams with which other players have cleared an EX floor of a tower.
class PassClearTeamExWnd final : public ClearTeamList {
    COMPONENT(PassClearTeamExWnd)

public:
    static const WindowSetup Setup;
    /// `updateTeamInfo` runs at the close if anything was copied.
    static void Create(uint32_t targetTowerId, uint32_t targetTeamId, uint32_t stageId, Action<> updateTeamInfo);
    void SetData(const Ref<M2C_GetTeamClear>& page, Target target) { ShowFirstPage(page, std::move(target)); }

protected:
    void Use(const TeamClearShowData& data) override;
    void Copy(const TeamClearShowData& data, int32_t wave) override;
};

}  // namespace game
