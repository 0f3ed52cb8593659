/*
 * Lets the player pick one of their own stage teams in two steps: a page of numbered teams, then a
 * confirmation of the clicked one. The list holds only team numbers, and each row looks up its
 * team when it is drawn, so a refresh picks up current data. The confirmation answers the list
 * window, which passes the same team on to its own opener.
 */
#include "ui/team/copies/PassNormalTeamWnd.h"

#include "core/Widgets.h"
#include "state/managers/TeamManager.h"
#include "ui/team/TeamPages.h"
#include "ui/team/copies/HeroLines.h"

namespace game {

COMPONENT_FIELDS(PassNormalTeamObj, _nameText, _heroLine)
COMPONENT_FIELDS(PassNormalTeamWnd, _scroller, _cellTemplate, _teamPageObj)
COMPONENT_FIELDS(PassAlertNormalTeamWnd, _heroLine, _sureBtn)
const WindowSetup PassNormalTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassNormalTeamWnd", .On = Layer::Front};
const WindowSetup PassAlertNormalTeamWnd::Setup {.Template = "Assets/Bundles/GUI/Team/PassAlertNormalTeamWnd", .On = Layer::Front};

void PassNormalTeamObj::SetData(uint32_t teamId) {
    _nameText->text = StageTeamName(teamId);
    _heroLine->SetData(Service<TeamManager>().GetTeam(teamId));
}

void PassNormalTeamWnd::Create(Action<Ref<TeamData>> callBack) {
    Open<PassNormalTeamWnd>(callBack);
}

void PassNormalTeamWnd::SetData() {
    _list.Init(_scroller, _cellTemplate, [](const uint32_t& teamId, PassNormalTeamObj& row) { row.SetData(teamId); });
    // Bound to the list window, so a confirmed team becomes the answer of this window too.
    const Action<Ref<TeamData>> answer {this, [this](Ref<TeamData> team) { Answer(team); }};
    _list.OnClick = {this, [answer](const uint32_t& teamId, PassNormalTeamObj&) {
        PassAlertNormalTeamWnd::Create(Service<TeamManager>().GetTeam(teamId), answer);
    }};
    _teamPageObj->Initialization(/*withTab=*/false, {}, {this, &PassNormalTeamWnd::TeamPageDropdownBack}, {});
    // Fills the first page without waiting for a choice. It needs the list and the page object to
    // be set up already.
    TeamPageDropdownBack(0);
}

void PassNormalTeamWnd::TeamPageDropdownBack(int32_t selectPage) {
    // Pages count from 0, team numbers from 1. With 10 to a page and 25 teams, page 2 gives before
    // = 20 and last = min(30, 25) = 25, so it lists 21 to 25. A page past the end is empty.
    const int32_t before = selectPage * _teamPageObj->OnePageNum();
    const int32_t last = std::min(before + _teamPageObj->OnePageNum(), _teamPageObj->MaxNum());
    Array<uint32_t> teamIds;
    for (int32_t id = before + 1; id <= last; ++id) teamIds.Add(id);
    _list.Show(teamIds);
}

void PassAlertNormalTeamWnd::Create(const Ref<TeamData>& data, Action<Ref<TeamData>> callBack) {
    Open<PassAlertNormalTeamWnd>(callBack, data);
}

void PassAlertNormalTeamWnd::SetData(const Ref<TeamData>& data) {
    // Kept for the answer and for OnOutdated, which draws this same team again without a new
    // lookup.
    _team = data;
    _heroLine->SetData(data);
    _sureBtn->Click.Add({this, [this] { Answer(_team); }});
}

void PassAlertNormalTeamWnd::OnOutdated() {
    _heroLine->SetData(_team);
}

}  // namespace game
