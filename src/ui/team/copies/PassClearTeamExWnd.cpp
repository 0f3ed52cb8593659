/*
 * Opens the list of teams for a tower's EX floor once its first page is there, and handles the two
 * choices for an entry. Using a team saves its waves through a confirmation and then closes the
 * list, while copying leaves the list open for more.
 */
#include "ui/team/copies/PassClearTeamExWnd.h"

#include "ui/team/copies/AlertCopyHPClearTeamWnd.h"
#include "ui/team/copies/Confirmations.h"

namespace game {

COMPONENT_FIELDS(PassClearTeamExWnd)
const WindowSetup PassClearTeamExWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassClearTeamExWnd", .On = Layer::Front};

void PassClearTeamExWnd::Create(uint32_t targetTowerId, uint32_t targetTeamId, uint32_t stageId, Action<> updateTeamInfo) {
    AskFirstPage(stageId,
                 [=](Ref<M2C_GetTeamClear> page) { Open<PassClearTeamExWnd>(page, Target {targetTowerId, targetTeamId, updateTeamInfo}); });
}

void PassClearTeamExWnd::Use(const TeamClearShowData& data) {
    PassAlertClearTeamExWnd::Create(_target.TowerId, data, {this, [this](TeamClearShowData) {
        // Has to come before CloseWnd, since the close runs updateTeamInfo only if this was noted.
        SetWaitUpdateTeamInfo();
        CloseWnd();
    }});
}

void PassClearTeamExWnd::Copy(const TeamClearShowData& data, int32_t wave) {
    AlertCopyHPClearTeamWnd::Create(PassClearTeamProcessType::TowerEx, _target.TowerId, _target.TeamId, wave, data,
                                    {this, [this] { SetWaitUpdateTeamInfo(); }});
}

}  // namespace game
