#include "ui/pvp/reports/PVPVsListWnd.h"

#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "rules/pvp/PVPRows.h"

namespace game {

COMPONENT_FIELDS(PVPBattlesWnd, _scroller, _cellTemplate, _noDataTip)
COMPONENT_FIELDS(PVPVsListWnd)
COMPONENT_FIELDS(PVPSkipResultWnd)
const WindowSetup PVPVsListWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPVsListWnd", .On = Layer::Front};
const WindowSetup PVPSkipResultWnd::Setup {.Template = "Assets/Bundles/GUI/PVP/PVPSkipResultWnd", .On = Layer::Front};

Array<Text> PVPBattlesWnd::Assets(Row<PVPSetSetting> pvpSetXml, const Array<PVPBattle>&, const ReplayAction&) {
    return {GameDefine::PVPRankAtlasPath(pvpSetXml->RankAtlasName)};
}

void PVPBattlesWnd::SetData(Row<PVPSetSetting> pvpSetXml, const Array<PVPBattle>& battles, const ReplayAction& replayAction) {
    const auto rankAtlas = Loaded<SpriteAtlas>(GameDefine::PVPRankAtlasPath(pvpSetXml->RankAtlasName));
    _reports.OnNew = {this, [rankAtlas, replayAction](PVPVsListObj& cell) { cell.Init(rankAtlas, replayAction); }};
    _reports.Init(_scroller, _cellTemplate,
                  {this, [pvpSetXml](const PVPBattle& battle, PVPVsListObj& cell) { cell.SetData(pvpSetXml, battle); }});
    _reports.WhenEmpty = _noDataTip;
    _reports.Show(battles);
}

void PVPVsListWnd::Create(Row<PVPSetSetting> pvpSetXml, const Array<Ref<PVPReportData>>& reports,
                          const Array<Ref<PVPReportClient>>& reportClients, ReplayAction replayAction) {
    Array<PVPBattle> battles;
    for (const Ref<PVPReportData>& report : reports) {
        if (report) battles.Add(PVPBattle::Of(report, reportClients));
    }
    Open<PVPVsListWnd>(pvpSetXml, battles, replayAction);
}

void PVPSkipResultWnd::Create(Row<PVPSetSetting> pvpSetXml, const Array<PVPBattle>& skipResults, ReplayAction replayAction) {
    Open<PVPSkipResultWnd>(pvpSetXml, skipResults, replayAction);
}

}  // namespace game
