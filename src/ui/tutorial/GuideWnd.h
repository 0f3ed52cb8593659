#pragma once

#include "core/Window.h"

namespace protocol {
enum class DispersionGuideFlagType : int64_t;
enum class MainGuideFlagType : int64_t;
struct HeroData;
struct TeamData;
}  // namespace protocol

namespace game {

class BattleUnit;
class BattleWnd;
class DrawCardWnd;
class DrawResultWindow;
class HelpWnd;
class HeroBookWnd;
class HeroStrengthenWnd;
class MainScreen;
class StageInfoWnd;
class StageMapWnd;
class TeamWnd;
struct GuideSetting;
struct StageSetting;

/// The tutorial, which lies over the windows that it leads through and plays the rows of guide.xml (docs/tutorial.md). No press gets
/// through it: the next row's operation does what the framed control would. The windows reach its hooks through `Guide`.
class GuideWnd final : public Window {
    COMPONENT(GuideWnd)

public:
    class ControlSet;
    struct ControlSetData;

    static constexpr Text Path = "Assets/Bundles/GUI/GuideWnd/GuideWnd";
    static constexpr uint32_t Battle_1_GroupId = 1, CreateRole_GroupId = 2, DrawCard_GroupId = 3, HeroBook_GroupId = 4,
                              Battle_2_GroupId = 5;
    static const WindowSetup Setup;

    /// Empty unless the tutorial runs.
    static inline Handle<GuideWnd> Instance;
    /// The player may use the battle's switches for speed, skipping and automatic play.
    bool CanFreeBattle = false;

    /// Begins the group of the flag, on the overlay that is there or on a new one. `loadEnd` runs before the first step.
    static void Create(MainGuideFlagType mainGuideFlag, Action<> loadEnd);
    void SetData();
    /// Whether a row's `CallFunction` may have this name.
    static bool HasOperation(const Text& name);

    /// Runs the next step. That may itself call this, switch the group or end the overlay.
    void RunNext();
    void DelayToDo(float seconds, Action<> action);
    /// After a failed request: hides the overlay until the player has closed the alert, then runs `action`.
    void AfterAlert(Action<> action);
    /// Runs on a tap beside the frame. It may run the next step, but does not close the overlay itself.
    void CloseWnd() override;

    // The home scene and the help.
    void SetMainScreen(const Handle<MainScreen>& mainScreen);
    void SetHelpWnd(const Handle<HelpWnd>& helpWnd);
    void SendSetDispersionGuide(DispersionGuideFlagType flag);

    // The two guided battles.
    void Battl1_Round1_Start(const Handle<BattleWnd>& battleWnd);
    void Battl1_Round2_Start();
    void Battl2_Round1_Start(const Handle<BattleWnd>& battleWnd);
    void Battle2_ChangePositionEnd();
    /// Ends the tutorial with a fresh login, which discards the records that it has made up.
    void StopGuideToReloginToMainWnd();

    // The road to the second battle.
    void SetStageMapWnd(const Handle<StageMapWnd>& stageMapWnd);
    void SetStageInfoWnd(const Handle<StageInfoWnd>& stageInfoWnd);
    void SetTeamWnd(const Handle<TeamWnd>& teamWnd);
    void SaveTeamBack(Ref<TeamData> teamData);

    // The first draw.
    void SetDrawCardWnd(const Handle<DrawCardWnd>& drawCardWnd);
    void DrawCardResultCall(const Handle<DrawResultWindow>& drawResult);
    void DrawCardResultCheckReDraw();

    // The hero book.
    void SetHeroBookWnd(const Handle<HeroBookWnd>& heroBookWnd);
    void SetHeroStrengthenWnd(const Handle<HeroStrengthenWnd>& heroStrengthenWnd);

protected:
    void OnDestroyed() override;

private:
    using Operation = void (GuideWnd::*)();

    // GuideWnd.cpp: the overlay and its steps.
    Handle<SceneObject> _view, _maskLock, _holeMask, _spMask, _objCloseMask;
    Handle<Button> _skipBtn, _maskBtn, _sltBtn;
    Handle<ControlSet> _controlSet;
    Array<Row<GuideSetting>> _showDatas;
    int32_t _nowRunIndex = -1;
    Row<GuideSetting> _nowGuideXml;
    Handle<MainScreen> _mainScreen;
    Handle<HelpWnd> _helpWnd;

    static Routine Load(MainGuideFlagType mainGuideFlag, Action<> loadEnd);
    static Operation FindOperation(const Text& name);
    static Array<Row<GuideSetting>> GetShowData(uint32_t groupId);
    void SetGroup(uint32_t groupId);
    void ShowStep(const GuideSetting& row);
    void CallFunction(const GuideSetting& row);
    void CoverWindows();
    void ShowOverlay(bool shown);
    void HideAll();
    void RunEnd();
    void Delete();
    Routine AwaitAlert(Action<> action);
    void OpenSpecialHelpWnd();
    void CloseHelpWnd();
    void DropHelpWnd();

    // GuideWndFlow.cpp: the order of the groups, saving, skipping and the end.
    bool _isHeld = false;     // during a skip and at the end, when no step runs
    bool _isStepDue = false;  // `RunNext` was called meanwhile
    bool _isEnding = false;

    void SetRunMainGuide(MainGuideFlagType flag);
    void GoToDrawCardGuide();
    void GoToBattle2Guide();
    void DrawCardGuide_OpenMainWnd();
    void DrawCardEndToMainWnd();
    void OpenCreatePlayerWnd();
    void ExitBattle1ToMain();
    void SendGuideEnd_Battle_1();
    void SendGuideEnd_DrawCard();
    void SendGuideEnd_HeroBook();
    void SendGuideEnd_Battle2();
    Routine Save(MainGuideFlagType flag);
    Routine SaveFirstVisit(DispersionGuideFlagType flag);
    void AskToSkip();
    void ConfirmSkip();
    Routine SendSkip();
    void Resume();
    void LeaveAfterLogin();

    // GuideWndBattles.cpp: both battles, and the road to the second.
    Handle<BattleWnd> _battleWnd;
    bool _battle_1_Group_Skip_Active = false, _waitChangeEnd = false;
    Row<StageSetting> _battle2_StageXml;
    Handle<StageInfoWnd> _stageInfoWnd;
    Handle<TeamWnd> _teamWnd;
    Array<Ref<BattleUnit>> _selectHeroes;
    Ref<TeamData> _teamData;

    void OpenBattle_1_StartDialog();
    void GoToGuideBattle_1();
    void Battle1_SelectNomarlATK();
    void Battle1_SelectSkill1();
    void Battle1_SelectAceSkill();
    void OpenBattle_1_EndDialog();
    void GoStageAreaWnd();
    void GoStageMapWnd();
    void OpenStageInfoWnd();
    void OpenTeamWnd();
    void TeamWnd_AutoEditTeam();
    void TeamWnd_SaveTeam();
    void StageInfoWnd_SetTeamInfo();
    void GoToGuideBattle_2();
    Routine CreateSecondBattle();
    void Battle2_ChangePosition();
    /// While it waits for the player's drag, presses get through inside the frame.
    void AwaitSwap(bool waits);
    void Battle2_SelectTarget();
    void Battle2_SetFree();

    // GuideWndHeroes.cpp: the first draw, the hero book and favourability.
    Handle<DrawCardWnd> _drawCardWnd;
    Handle<DrawResultWindow> _drawResultWnd;
    Array<uint32_t> _drawResult, _lookHeroes;
    Ref<HeroData> _tempHero_HeroBook;
    Handle<HeroBookWnd> _heroBookWnd;
    Handle<HeroStrengthenWnd> _heroStrengthenWnd;
    uint32_t _heroFavorabilityItemId = 0;

    void GoDrawCardWnd();
    void DrawCardStart();
    void CloseDrawResult();
    /// For a player who does not own her. `SetStageInfoWnd` removes her again.
    void LendGuideHero();
    void GoHeroBookWnd();
    void HeroBookWnd_ChangeTab();
    void HeroBookWnd_OpenHeroDialog();
    void HeroBookWnd_OpenHeroDialog_Rver();
    void GoHeroStrengthenWnd_Favorability();
    void HeroStrengthenWnd_Add_Favorability();
    void HeroStrengthenWnd_GoHeroBookWnd();
};

}  // namespace game
