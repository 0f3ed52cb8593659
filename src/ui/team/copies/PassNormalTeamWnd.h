#pragma once

#include "core/Window.h"
#include "protocol/records/Teams.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class PassNormalTeamWaveHero;
class TeamPageObj;

class PassNormalTeamObj final : public ListCell {
    COMPONENT(PassNormalTeamObj)

public:
    void SetData(uint32_t teamId);

private:
    Handle<Label> _nameText;
    Handle<PassNormalTeamWaveHero> _heroLine;
};

/// Lists the player's stage teams, and answers with the one that is chosen: null for a number that has none yet.
class PassNormalTeamWnd final : public AnswerWindow<Ref<TeamData>> {
    COMPONENT(PassNormalTeamWnd)

public:
    static const WindowSetup Setup;
    static void Create(Action<Ref<TeamData>> callBack);
    void SetData();

protected:
    void OnOutdated() override { _list.Refresh(); }

private:
    Handle<ScrollList> _scroller;
    Handle<PassNormalTeamObj> _cellTemplate;
    Handle<TeamPageObj> _teamPageObj;
    ListView<uint32_t, PassNormalTeamObj> _list;

    void TeamPageDropdownBack(int32_t selectPage);
};

/// Shows the chosen team, and answers with it.
class PassAlertNormalTeamWnd final : public AnswerWindow<Ref<TeamData>> {
    COMPONENT(PassAlertNormalTeamWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Ref<TeamData>& data, Action<Ref<TeamData>> callBack);
    void SetData(const Ref<TeamData>& data);

protected:
    void OnOutdated() override;

private:
    Handle<PassNormalTeamWaveHero> _heroLine;
    Handle<Button> _sureBtn;
    Ref<TeamData> _team;
};

}  // namespace game
