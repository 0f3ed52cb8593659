#pragma once

#include "core/Window.h"
#include "rules/events/ActivityAdd.h"

namespace protocol {
enum class CreateBattleResultType : uint8_t;
struct M2C_FastPass;
struct TeamData;
}  // namespace protocol

namespace game {

class DorpItemSet;
class PageGridHorizontal;
class RunningLine;
class ShowApObj;
class StageApCost;
class StageFacts;
class StageMonsterRow;
class TeamStrip;
struct StageRuns;
struct StageSetting;

/// Tells about a stage and shows the team. From here the player fights the stage, repeats it, or passes it without a fight. For a battle
/// the window checks the team, closes and runs the opener's `GoBattle`, which calls `StagePlay::SendCreateBattle`.
class StageInfoWnd final : public Window {
    COMPONENT(StageInfoWnd)

public:
    using GoBattle = Action<Row<StageSetting>, uint32_t>;  // with the team's number

    struct Call {
        Row<StageSetting> Stage;
        Array<uint32_t> EventBuffUpItems;
        GoBattle GoBattleBack;
        Action<uint32_t> SkipUpdate;
    };

    static const WindowSetup Setup;
    /// `skipUpdate` gets the stage's id after a fast pass.
    static void Create(Row<StageSetting> stageXml, GoBattle goBattleBack, Action<uint32_t> skipUpdate);
    /// Marks the drops `eventBuffUpItems`, which an event raises.
    static void Create(Row<StageSetting> stageXml, Array<uint32_t> eventBuffUpItems, GoBattle goBattleBack, Action<uint32_t> skipUpdate);
    static Array<Text> Assets(const Call& call);
    void SetData(const Call& call);

    static Text InfoBgPath(const Text& infoBg);

    /// Shows this team in place of the saved one.
    void StageInfoWnd_SetTeamInfoForGuide(const Ref<TeamData>& team) { ShowTeam(team, 1); }
    void StageInfoWnd_CloseWnd_ForGuide() { Close(); }

protected:
    void OnCreated() override;
    void OnOutdated() override;

private:
    Handle<Label> _title, _dailyTimes, _teamName, _teamBattlePower;
    Handle<Image> _stageBg;
    Array<Handle<SceneObject>> _stars;
    Handle<ShowApObj> _showApObj;
    Handle<RunningLine> _periodActivityShow;
    Handle<StageApCost> _apCost;
    Handle<StageFacts> _facts;
    Handle<StageMonsterRow> _monsters;
    Handle<DorpItemSet> _dropItems, _dropItemsForFirstPass;
    Handle<TeamStrip> _team;
    Handle<PageGridHorizontal> _pageGrid;
    Handle<Button> _teamLeftBtn, _teamRightBtn, _getClearTeamBtn, _editTeamBtn;
    Handle<Button> _goBattleBtn, _skipBattleBtn, _loopBattleBtn, _autoNextBattleBtn;
    Handle<SceneObject> _skipBattleBtnMask, _loopBattleBtnMask, _autoNextBattleCheckObj;

    Row<StageSetting> _stageXml;
    ActivityAddStageAdd _stageAdd;
    GoBattle _goBattleBack;
    Action<uint32_t> _skipUpdate;
    bool _isAutoNextBattle = false;

    void SetStage(const Array<uint32_t>& eventBuffUpItems);
    /// Shows today's tries, the cost and the event bonuses.
    void SetToday();
    void SetButtons();
    void UpdateCostAp();
    int32_t CostAp() const;

    uint32_t SelectTeam() const;
    void SetTeamInfo();
    void ShowTeam(const Ref<TeamData>& team, uint32_t number);
    void EditTeam();
    void GetClearTeamBtnClick();

    // False if no battle or no run is possible. The player is then told why.
    bool BattleCheck();
    bool CheckRuns(const StageRuns& runs);
    void OpenAddAp();
    void ClickAutoNextBattleBtn();
    void GoBattleBtnClick();
    void LoopBattleClick();
    void GoLoopBattle(int32_t times);
    void LeaveForBattle();

    void SkipBattleBtnClick();
    void FastPassRecv(Ref<M2C_FastPass> reply, int32_t times);
    void ShowFastPassResult(const Ref<M2C_FastPass>& reply);
    void ShowAlertGuildWarPt();
};

}  // namespace game
