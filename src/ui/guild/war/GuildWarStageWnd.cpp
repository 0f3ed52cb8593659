#include "ui/guild/war/GuildWarStageWnd.h"

#include "core/Widgets.h"
#include "core/alerts/AlertWnd.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/stages/StageRows.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/StageManager.h"
#include "ui/guild/war/GuildBossMapWnd.h"
#include "ui/guild/war/GuildWarRes.h"
#include "ui/guild/war/WarFacts.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageInfoWnd.h"

namespace game {

COMPONENT_FIELDS(GuildWarStageList, _guerrillaRes)
COMPONENT_FIELDS(GuildWarStageWnd, _titleText, _leftBtn, _rightBtn, _scroller, _cellTemplate)
const WindowSetup GuildWarStageWnd::Setup {.On = Layer::Front};

void GuildWarStageList::SetData(Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd) {
    StageChallengeObj::SetData(stageXml, stageAdd);
    _guerrillaRes->SetData(stageXml->GuildWarGuerrillaRes);
}

Handle<GuildWarStageWnd> GuildWarStageWnd::Create(const Handle<GuildWarStageWnd>& pattern, bool isOpen, Row<GuildWarBossSetting> bossXml,
                                                  Row<StageAreaSetting> stageAreaXml) {
    return OpenFrom(pattern, isOpen, bossXml, stageAreaXml);
}

void GuildWarStageWnd::OnCreated() {
    _leftBtn->Click.Add({this, [this] { onClickLeft(); }});
    _rightBtn->Click.Add({this, [this] { onClickRight(); }});
    _list.Init(_scroller, _cellTemplate,
               {this, [this](const Row<StageSetting>& stage, GuildWarStageList& cell) { cell.SetData(stage, _stageAdd); }});
    _list.OnClick = {this, [this](const Row<StageSetting>& stage, GuildWarStageList&) { ClickStageList(stage); }};
}

void GuildWarStageWnd::SetData(bool isOpen, Row<GuildWarBossSetting> bossXml, Row<StageAreaSetting> stageAreaXml) {
    _isOpen = isOpen;
    _stageAdd = Service<ActivityAddManager>().GetActivityAddStageAdd();
    _titleText->text = stageAreaXml->Name;
    const Array<Row<StageSetting>> stages = StagePlay::StagesOf(stageAreaXml->Id);
    const bool isOther = BossXml != bossXml;
    BossXml = bossXml;
    if (isOther) return _list.Show(stages);
    _list.Update(stages);
}

void GuildWarStageWnd::OnOutdated() {
    _list.Refresh();
    onOutdated();
}

void GuildWarStageWnd::ClickStageList(Row<StageSetting> stage) {
    if (Service<StageManager>().CheckStageBeforeLock(stage)) return;
    if (!_isOpen) {
        AlertWnd::Create(kWarNotOpen);
        return;
    }
    StageInfoWnd::Create(stage, {this, &GuildWarStageWnd::SendCreateBattle}, {this, [this](uint32_t) { onRefresh(); }});
}

void GuildWarStageWnd::SendCreateBattle(Row<StageSetting> stageXml, uint32_t teamId) {
    StagePlay::SendCreateBattle(stageXml, teamId, ReturnTo(&GuildBossMapWnd::Create, Ref<ReturnTarget>(), BossXml), LateRefusal::Shown);
}

}  // namespace game
