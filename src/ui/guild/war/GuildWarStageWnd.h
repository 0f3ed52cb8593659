#pragma once

#include "core/Window.h"
#include "protocol/records/GuildWars.h"
#include "rules/events/ActivityAdd.h"
#include "ui/shared/stages/StageChallengeObj.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class GuildWarRes;
struct GuildWarBossSetting;

/// A stage that also brings supplies for the war.
class GuildWarStageList final : public StageChallengeObj {
    COMPONENT(GuildWarStageList)

public:
    void SetData(Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd);

private:
    Handle<GuildWarRes> _guerrillaRes;
};

/// The stages around one beaten boss. After each change of the war its opener calls `SetData`.
class GuildWarStageWnd final : public Window {
    COMPONENT(GuildWarStageWnd)

public:
    static const WindowSetup Setup;
    static Handle<GuildWarStageWnd> Create(const Handle<GuildWarStageWnd>& pattern, bool isOpen, Row<GuildWarBossSetting> bossXml,
                                           Row<StageAreaSetting> stageAreaXml);
    Action<> onRefresh, onOutdated, onClickLeft, onClickRight;
    Row<GuildWarBossSetting> BossXml;

    void SetData(bool isOpen, Row<GuildWarBossSetting> bossXml, Row<StageAreaSetting> stageAreaXml);

protected:
    void OnCreated() override;
    void OnOutdated() override;

private:
    Handle<Label> _titleText;
    Handle<Button> _leftBtn, _rightBtn;
    Handle<ScrollList> _scroller;
    Handle<GuildWarStageList> _cellTemplate;

    bool _isOpen = false;
    ActivityAddStageAdd _stageAdd;
    ListView<Row<StageSetting>, GuildWarStageList> _list;

    void ClickStageList(Row<StageSetting> stage);
    void SendCreateBattle(Row<StageSetting> stageXml, uint32_t teamId);
};

}  // namespace game
