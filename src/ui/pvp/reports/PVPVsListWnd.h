#pragma once

#include "core/Window.h"
#include "ui/pvp/reports/PVPVsListObj.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// The base of the windows that list battles of one arena.
class PVPBattlesWnd : public Window {
    COMPONENT(PVPBattlesWnd)

public:
    using ReplayAction = PVPVsListObj::ReplayAction;

    static Array<Text> Assets(Row<PVPSetSetting> pvpSetXml, const Array<PVPBattle>&, const ReplayAction&);
    void SetData(Row<PVPSetSetting> pvpSetXml, const Array<PVPBattle>& battles, const ReplayAction& replayAction);

private:
    Handle<ScrollList> _scroller;
    Handle<PVPVsListObj> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    ListView<PVPBattle, PVPVsListObj> _reports;
};

/// The log of the player's battles: those that the player began, and those of others against the player's defense.
class PVPVsListWnd final : public PVPBattlesWnd {
    COMPONENT(PVPVsListWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<PVPSetSetting> pvpSetXml, const Array<Ref<PVPReportData>>& reports,
                       const Array<Ref<PVPReportClient>>& reportClients, ReplayAction replayAction);
};

/// The battles that were skipped in one go, with what each has brought.
class PVPSkipResultWnd final : public PVPBattlesWnd {
    COMPONENT(PVPSkipResultWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<PVPSetSetting> pvpSetXml, const Array<PVPBattle>& skipResults, ReplayAction replayAction);
};

}  // namespace game
