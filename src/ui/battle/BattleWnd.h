#pragma once

#include "core/Busy.h"
#include "core/EscapeManager.h"
#include "core/ReturnTarget.h"
#include "core/assets/AssetHold.h"
#include "rules/battle/BattleModel.h"
#include "timeline/MapInfo.h"

namespace game {

class AutoBattleControl;
class BattleEnding;
class BattleExit;
class BattleField;
class BattleLoadInfo;
class BattleLoadScreen;
class BattleMenu;
class BuffInfoWnd;
class FieldShow;
class NextBattle;
class PVPUnitInfo;
class RoundActionControl;
class RoundShow;
class SelectTargetInfo;
class SharedFight;
class SkillShow;
class SkillShowSkipControl;
class SpeedControl;
class UnitControl;
class WaveAndRoundObj;
class WaveShow;

/// The window that plays one battle of any kind over its map. It decides nothing: its `BattleModel` takes one step after the other, and the
/// window's parts show what each step did. The server replays the steps. `PlayBattle` reads like a battle, and `PlayRound` like a round.
class BattleWnd final : public MapInfo {
    COMPONENT(BattleWnd)

public:
    /// True from the reply that begins a battle until its window is gone or could not open. Meanwhile `StartBattle` starts no other.
    static inline Busy IsBattleOpen;
    /// Keeps `IsBattleOpen` true as long as the entry's `ReleaseAction` exists.
    static void MarkOpen(BattleEntry& entry);

    /// Called by `Doors::Battle` behind a covered screen. If the battle can't open, `entry.Back` opens.
    static void Create(BattleEntry entry);

    const BattleModel& Model() const { return *_model; }
    /// Empty when nobody on the field has the id.
    Handle<UnitControl> GetUnitControl(const Guid& uniqueId) const;
    /// The opening is over.
    bool IsInitialized() const { return _phase != Phase::Opening; }
    /// True once the battle is decided, or an end screen has broken it off.
    bool IsOver() const { return _phase == Phase::Over; }

    // What the tutorial does for the player.
    void Battle1_SelectNomarlATK();
    void Battle1_SelectSkill1();
    void Battle1_SelectAceSkill();
    void Battle2_SelectTarget(int32_t index);
    void ExitBattle_1_ForGuide();
    void ExitBattle_2_ForGuide(Row<StageSetting> stage);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    void OnDestroyed() override;

private:
    using OrderType = BattleOrder::OrderType;

    enum class Phase : uint8_t {
        Opening,
        Commands,  // the player or the automatic play chooses skills
        Actions,   // skills are performed, and the round ends
        Change,    // to the next round, wave or team
        Over,
    };
    Phase _phase = Phase::Opening;
    RulingResult _ruling {};  // of this round; `None` while both sides stand

    std::shared_ptr<BattleModel> _model;
    BattleEntry _entry;
    std::shared_ptr<BattleLoadInfo> _loadInfo;
    Handle<BattleLoadScreen> _loadScreen;
    Array<AssetHold> _holds;
    Busy::Hold _openMark;
    EscapeManager::Entry _back;
    RoutineHandle _battle;

    // The parts, which stand beside it in the layout.
    Handle<BattleField> _field;
    Handle<FieldShow> _fieldShow;
    Handle<SkillShow> _skillShow;
    Handle<SharedFight> _sharedFight;
    Handle<BattleEnding> _ending;
    Handle<NextBattle> _nextBattle;
    Handle<BattleExit> _exit;

    // The panels.
    Handle<Camera> _uiCamera;
    Handle<SceneObject> _uiParent;  // holds what opens during the battle
    Handle<WaveAndRoundObj> _waveAndRoundObj;
    Handle<RoundShow> _roundShow;
    Handle<game::WaveShow> _waveShow;
    Handle<SpeedControl> _speedControl;
    Handle<SkillShowSkipControl> _skillShowSkipControl;
    Handle<AutoBattleControl> _autoBattleControl;
    Handle<Button> _menuBtn;
    Handle<BattleMenu> _battleMenu;
    Handle<RoundActionControl> _roundActionControl;
    Handle<SelectTargetInfo> _selectTargetInfo;
    Handle<PVPUnitInfo> _pvpUnitInfo;
    Handle<BuffInfoWnd> _buffInfoWnd;
    Handle<SceneObject> _damageBattleScoreObj;
    Handle<Label> _damageBattleScore;

    BattleKind Kind() const { return _model->Kind(); }

    // BattleWnd.cpp: from the creation record to the first round, and the release.
    /// Returns a hold on `IsBattleOpen`. When the last one ends, so do the repeats and the automatic run.
    static Busy::Hold TakeOpenMark();
    static Routine LoadOrLeave(BattleEntry entry);
    static Routine Load(BattleEntry entry, std::shared_ptr<Text> failure);
    /// Until the battle is decided.
    Routine PlayBattle();
    /// Stops the battle for an end screen, but not during the opening.
    void BreakOff();
    void ShowOutcome();
    Routine ResourcePreload();
    void ObjectInitialize();
    void DataInitialize();
    Routine OpenBattleShowCommon();
    void PlayBGM();
    /// Stops the window's routines and frees what it has loaded.
    void ReleaseResource();

    // BattleWndRounds.cpp
    Routine PlayRound();
    /// Returns true when the round limit has decided the battle.
    bool RoundInitialize();
    Routine UnitSetAction();
    /// Runs when all commands are given.
    void SetUnitActionEnd();
    void SetUnitUseSkillData();
    Routine PerformActions();
    /// After a side has fallen, only triggered skills are still used.
    bool HasNextAction() const;
    Routine SkillAnimation();
    Routine CheckDead(OrderType step);
    Routine RoundEnd();
    Routine NextRound();
    /// Brings in the next wave or team, unless the battle is decided.
    Routine FollowRuling();
    // In battles between players and in temples both sides change.
    Routine NextRightWaveAnimation() { return ChangeField(/*newWave=*/true, /*newTeam=*/false); }
    Routine ContinueBattleNextTeam() { return ChangeField(/*newWave=*/false, /*newTeam=*/true); }
    Routine PVPBattleNextTeam() { return ChangeField(/*newWave=*/true, /*newTeam=*/true); }
    Routine TempleBattleNextTeam() { return ChangeField(/*newWave=*/true, /*newTeam=*/true); }
    Routine ChangeField(bool newWave, bool newTeam);
    void WaveShow();
    Routine RoundBanner();
    void RulingShow();
    /// Updates views and panels from the model.
    void UpdateAllUnit();
    void UpdateDamageBattleScore();

    // BattleWndCommands.cpp: menu, commands, targets and the tutorial.
    uint32_t _battle1_StageId = 0;

    void InitializeCommandPanels();
    /// True while the player can use menu and commands.
    bool AnswersPlayer() const;
    /// Opens the menu. Does nothing during the opening, an automatic run and the result.
    void PressBack();
    void ClickMenuBtn();
    /// Applies options that were changed in the menu.
    void TakeOptions();
    void AfterSelectOperationOption();
    void ClickAuto(bool isAuto);
    void ClickUnit(Handle<UnitControl> view);
    void MarkTarget(const Handle<UnitControl>& target);
    /// Replaces the remembered targets that have died.
    void CheckSelectTarget();
    void SetSelectUnit(const Guid& uniqueId);
    void ShowBuffInfo(const Ref<BattleUnit>& unit);
    /// The first battle of a running tutorial, of which the server knows nothing.
    bool IsFirstBattle() const;
    void GuideInitialize();
    void GuideRoundStartAction();
    void GuideRoundEndAction();
    /// Sends the result, but not that of the first battle.
    void GuideBattleEnd();
};

}  // namespace game
