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

/// The window of one battle of any kind, over its map. It decides nothing: it lets its `BattleModel` take one step after the other, and its
/// parts show what each has brought. The server replays the steps. `PlayBattle` reads like a battle, and `PlayRound` like a round.
class BattleWnd final : public MapInfo {
    COMPONENT(BattleWnd)

public:
    /// Held from the reply that begins a battle until its window is gone, or until the road there ends early. Further such replies are
    /// ignored meanwhile.
    static inline Busy IsBattleOpen;
    /// Lets the entry hold `IsBattleOpen`, wherever it goes. The repeats end when nobody holds that any more.
    static void MarkOpen(BattleEntry& entry);

    /// Behind `Doors::Battle`: the screen is covered and the opener has let go of it. A battle that cannot open leads back.
    static void Create(BattleEntry entry);

    const BattleModel& Model() const { return *_model; }
    /// Empty when nobody on the field has the id.
    Handle<UnitControl> GetUnitControl(const Guid& uniqueId) const;
    /// The opening is over.
    bool IsInitialized() const { return _phase != Phase::Opening; }
    /// The ruling has come, or an end screen.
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
        Commands,  // the player has the word, or the automatic play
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
    static Busy::Hold TakeOpenMark();
    static Routine LoadOrLeave(BattleEntry entry);
    static Routine Load(BattleEntry entry, std::shared_ptr<Text> failure);
    /// To the ruling.
    Routine PlayBattle();
    /// An end screen stands.
    void BreakOff();
    void ShowOutcome();
    Routine ResourcePreload();
    void ObjectInitialize();
    void DataInitialize();
    Routine OpenBattleShowCommon();
    void PlayBGM();
    /// Ends the window's routines, and gives back what it has loaded.
    void ReleaseResource();

    // BattleWndRounds.cpp
    Routine PlayRound();
    /// True when the round limit has passed.
    bool RoundInitialize();
    Routine UnitSetAction();
    /// The commands are given.
    void SetUnitActionEnd();
    void SetUnitUseSkillData();
    Routine PerformActions();
    /// A side that has fallen still uses what it has triggered.
    bool HasNextAction() const;
    Routine SkillAnimation();
    Routine CheckDead(OrderType step);
    Routine RoundEnd();
    Routine NextRound();
    /// One side has fallen.
    Routine FollowRuling();
    // It has more to come. In duels and temples both sides change.
    Routine NextRightWaveAnimation() { return ChangeField(true, false); }
    Routine ContinueBattleNextTeam() { return ChangeField(false, true); }
    Routine PVPBattleNextTeam() { return ChangeField(true, true); }
    Routine TempleBattleNextTeam() { return ChangeField(true, true); }
    Routine ChangeField(bool newWave, bool newTeam);
    void WaveShow();
    Routine RoundBanner();
    void RulingShow();
    /// Views and panels show what the model holds.
    void UpdateAllUnit();
    void UpdateDamageBattleScore();

    // BattleWndCommands.cpp: menu, commands, targets and the tutorial.
    uint32_t _battle1_StageId = 0;

    void InitializeCommandPanels();
    /// Menu and commands are open.
    bool AnswersPlayer() const;
    /// Opens the menu, unless something lies over the battle.
    void PressBack();
    void ClickMenuBtn();
    /// They may have changed behind the menu.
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
    /// Sends the result, but for the first battle.
    void GuideBattleEnd();
};

}  // namespace game
