/*
 * Declares the window that a player sees before a battle in a tower or an expedition. Both
 * `Create` overloads reduce their row to an `HPStage`, and from there the window does not know
 * which mode it serves. The stage half is drawn once by `SetData`; the team half is drawn again
 * whenever it may be out of date.
 */
#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

class DorpItemSet;
class HPStageInfoMonsterState;
class StageFacts;
class TeamStrip;
struct ExpeditionSetting;
struct HPStage;
struct TowerStageSetting;

/// Tells about a stage of a tower or an expedition, and checks the team. The window closes before it runs `goBattleBack` or
/// `skipBattleBack`. The background is an object of 1680 by 720, or null.
class HPStageInfoWnd final : public Window {
    COMPONENT(HPStageInfoWnd)

public:
    using WndDataSet = HPStage;

    static const WindowSetup Setup;
    static void Create(Row<TowerStageSetting> floor, Action<> goBattleBack, const Handle<SceneObject>& background);
    static void Create(Row<ExpeditionSetting> expedition, Action<> goBattleBack, Action<> skipBattleBack,
                       const Handle<SceneObject>& background);
    void SetData(std::shared_ptr<const WndDataSet> dataSet, Action<> goBattleBack, Action<> skipBattleBack,
                 const Handle<SceneObject>& background);

protected:
    void OnCreated() override;
    // Only the team is drawn again; the monsters and drops stay as `SetData` showed them.
    void OnOutdated() override { SetTeamInfo(); }

private:
    Handle<SceneObject> _bgTrans, _monsterSet, _heroSetEx;
    Handle<Label> _title, _teamName, _teamBattlePower;
    Handle<StageFacts> _facts;
    Handle<TeamStrip> _heroSet;
    // The strips of an EX floor, in wave order starting with wave 1.
    Array<Handle<TeamStrip>> _waves;
    Handle<HPStageInfoMonsterState> _monsterTemplate;
    Handle<DorpItemSet> _dropItems, _dropItemsForFirstPass;
    Handle<Button> _enemyInfoBtn, _getClearTeamBtn, _editTeamBtn, _goBattleBtn, _skipBattleBtn;
    // The greatest number of monster icons shown.
    uint32_t _monsterPlaces = 5;
    // If false, heroes are shown with a plain experience ratio of 1.
    bool _showStageAdd = false;

    // Shared and const: the window reads the stage but cannot change its fields.
    std::shared_ptr<const WndDataSet> _wndDataSet;
    Action<> _goBattleBack, _skipBattleBack;
    // Kept after the first drawing because the enemy window gets the same background.
    Handle<SceneObject> _background;
    RecycleList<HPStageInfoMonsterState> _monsterState;

    void SetStage();
    void SetTeamInfo();
    void ShowWave(TeamStrip& strip, int32_t wave);
    float GetHeroStrengthenExpAdd(uint32_t heroId) const;
    void OpenTeamWnd(int32_t wave);
    void MonsterInfoBack();
    void GetClearTeamBtnClick();
    void GoBattleBtnClick();
    void SkipBattleBtnClick();
};

}  // namespace game
