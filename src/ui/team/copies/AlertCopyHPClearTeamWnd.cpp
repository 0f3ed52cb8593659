#include "ui/team/copies/AlertCopyHPClearTeamWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "protocol/DamageBattles.h"
#include "protocol/Expeditions.h"
#include "protocol/Towers.h"
#include "ui/team/SaveResults.h"

namespace game {

COMPONENT_FIELDS(AlertCopyHPClearTeamWnd, _facts, _heroLine, _sureBtn)
const WindowSetup AlertCopyHPClearTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/AlertCopyHPClearTeamWnd"};

void AlertCopyHPClearTeamWnd::Create(PassClearTeamProcessType processType, uint32_t targetTowerId, uint32_t targetTeamId, int32_t wave,
                                     const TeamClearShowData& data, Action<> callBack) {
    if (processType != PassClearTeamProcessType::Normal)
        Open<AlertCopyHPClearTeamWnd>(callBack, Target {processType, targetTowerId, targetTeamId, wave}, data);
}

void AlertCopyHPClearTeamWnd::SetData(const Target& target, const TeamClearShowData& data) {
    _facts.Show(data);
    _heroLine->SetData(ClearWaveOf(data, target.Wave));
    _sureBtn->Click.Add({this, [this, target, data] { SureBtnClick(target, data); }});
}

void AlertCopyHPClearTeamWnd::SureBtnClick(const Target& target, const TeamClearShowData& data) {
    using enum PassClearTeamProcessType;
    const bool isTower = target.ProcessType == Tower || target.ProcessType == TowerEx;
    const Members others = target.ProcessType == TowerEx ? OtherExWaves(target.TowerId, target.Wave) : Members();
    const Members members = WithFitted(others, ClearWaveOf(data, isTower ? target.Wave : 1), target.Wave);
    if (isTower) {
        Send(New<C2M_TowerEditTeam>(
            {.TowerId = target.TowerId, .Team = target.TeamId, .TowerEditTeamDatas = RecordsOf<TowerEditTeamData>(members)}));
    } else if (target.ProcessType == Expedition) {
        Send(New<C2M_ExpeditionEditTeam>({.Team = target.TeamId, .ExpeditionEditTeamDatas = RecordsOf<ExpeditionEditTeamData>(members)}));
    } else {
        Send(New<C2M_DamageBattleEditTeam>({.Team = target.TeamId, .EditTeamDatas = RecordsOf<DamageBattleEditTeamData>(members)}));
    }
}

template <class Request>
void AlertCopyHPClearTeamWnd::Send(const Ref<Request>& request) {
    Ask(this, request, &AlertCopyHPClearTeamWnd::EditTeamRecv<typename Request::Reply>, _busy);
}

template <class Reply>
void AlertCopyHPClearTeamWnd::EditTeamRecv(Ref<Reply> reply) {
    if (ReportCopy(reply)) Answer();
}

}  // namespace game
