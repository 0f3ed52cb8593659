/*
 * Lists the teams that cleared a stage, and sends a chosen one down one of two paths. Use asks for
 * confirmation and hands the record to the opener's _callBack without saving it, while Copy opens
 * the saving dialog that fits _processType.
 */
#include "ui/team/copies/PassClearTeamWnd.h"

#include "ui/team/copies/AlertCopyHPClearTeamWnd.h"
#include "ui/team/copies/Confirmations.h"

namespace game {

COMPONENT_FIELDS(PassClearTeamWnd)
const WindowSetup PassClearTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassClearTeamWnd", .On = Layer::Front};

void PassClearTeamWnd::Create(PassClearTeamProcessType processType, uint32_t targetTowerId, uint32_t targetTeamId, uint32_t stageId,
                              Action<> updateTeamInfo, Action<int32_t, TeamClearShowData> callBack) {
    AskFirstPage(stageId, [=](Ref<M2C_GetTeamClear> page) {
        Open<PassClearTeamWnd>(page, Target {targetTowerId, targetTeamId, updateTeamInfo}, processType, callBack);
    });
}

void PassClearTeamWnd::SetData(const Ref<M2C_GetTeamClear>& page, Target target, PassClearTeamProcessType processType,
                               Action<int32_t, TeamClearShowData> callBack) {
    // Both fields are set before the first page is shown, because Use and Copy depend on them.
    _processType = processType;
    _callBack = std::move(callBack);
    ShowFirstPage(page, std::move(target));
}

void PassClearTeamWnd::Use(const TeamClearShowData& data) {
    PassAlertClearTeamWnd::Create(data, {this, [this](TeamClearShowData chosen) {
        CloseWnd();
        // The wave is fixed at 1, the one that the confirmation showed, but the record is passed
        // whole.
        _callBack(1, chosen);
    }});
}

void PassClearTeamWnd::Copy(const TeamClearShowData& data, int32_t wave) {
    const Action<> copied {this, [this] { SetWaitUpdateTeamInfo(); }};
    // A normal copy drops `wave`, as that dialog saves just the first one. The other kinds pass it
    // on together with the tower.
    if (_processType == PassClearTeamProcessType::Normal) return AlertCopyClearTeamWnd::Create(_target.TeamId, data, copied);
    AlertCopyHPClearTeamWnd::Create(_processType, _target.TowerId, _target.TeamId, wave, data, copied);
}

}  // namespace game
