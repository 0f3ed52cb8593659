#pragma once

#include "core/Busy.h"
#include "core/EscapeManager.h"
#include "core/ReturnTarget.h"
#include "core/assets/AssetHold.h"
#include "rules/battle/BattleModel.h"
#include "timeline/TimelineEditor.h"
#include "ui/battle/BattlePositionSetting.h"

namespace engine {
class Controller;
}

namespace protocol {
struct GuildWarBossRaidClient;
struct M2C_CreateArriveBossBattle;
struct M2C_CreateDamageBattle;
struct M2C_CreateGuildWarBattle;
struct M2C_CreateRaid;
struct M2C_EndGuildWarRaid;
struct M2C_EndRaid;
struct M2C_JoinRaid;
struct M2C_StageStoryRead;
struct M2C_UpdateGuildWarRaid;
struct M2C_UpdateRaid;
struct M2C_VerifyArriveBossBattle;
struct M2C_VerifyDamageBattle;
struct RaidClient;
}  // namespace protocol

namespace game {

class AceSkillCutIn;
class AlertWnd;
class AutoBattleControl;
class AutoNextBattleScreen;
class BattleLoadInfo;
class BattleLoadScreen;
class BattleLoseShow;
class BattleMenu;
class BattleRaidInfo;
class BattleReport;
class BuffInfoWnd;
class BuffLoader;
class DamageBattleReportWnd;
class GuildBossDamageResultWnd;
class ImageIntegers;
class LoopBattleArea;
class PVPUnitInfo;
class RaidHelpWnd;
class RoundActionControl;
class RoundShow;
class SelectTargetInfo;
class SkillCutIn;
class SkillShowSkipControl;
class SpeedControl;
class UnitControl;
class WaveAndRoundObj;
class WaveShow;
struct BattleReportInfo;

/// The window of one battle of any kind, over its map. It decides nothing: it asks its `BattleModel` for one step after the other, records
/// each, and shows it. The server replays the record. docs/battle.md follows a battle from its start to its end.
///
/// Each group of functions below has a source file of its own, with the fields that only it needs.
class BattleWnd final : public MapInfo {
    COMPONENT(BattleWnd)

public:
    /// From the reply that begins a battle until its window is gone, or until the road there ends early; further such replies are ignored
    /// meanwhile.
    static inline Busy IsBattleOpen;
    /// For whoever begins a battle: the mark stays with the entry, wherever it goes. The repeats end with the mark.
    static void MarkOpen(BattleEntry& entry);

    /// Behind `Doors::Battle`: the screen is covered and the opener has let go of it. A battle that cannot open leads back.
    static void Create(BattleEntry entry);

    const BattleModel& Model() const { return *_model; }
    /// Empty when nobody on the field has the id.
    Handle<UnitControl> GetUnitControl(const Guid& uniqueId) const;
    /// The first living boss on the right.
    Handle<UnitControl> NowBoss() const;
    /// The opening is over.
    bool IsInitialized() const { return _initialized; }

    /// Every way out ends here. Only the first call counts.
    void ExitBattle();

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
    void OnFrame() override;
    void OnDestroyed() override;

private:
    using OrderType = BattleOrder::OrderType;
    using Units = Array<Handle<UnitControl>>;

    // What the battle began with, and what it leaves to the next window.
    Ref<CreateBattleData> _battleData;
    Ref<ReturnTarget> _fromWndData;
    Ref<ProtocolBase> _beginReply;
    bool _isReplay = false;
    Guid _attackerId;
    BattleOutcome _outcome;
    Busy::Hold _openMark;
    std::shared_ptr<BattleModel> _model;

    // What it has loaded.
    Asset<SpriteAtlas> _pvpRankAtlas;
    std::shared_ptr<BattleLoadInfo> _loadInfo;
    std::shared_ptr<BuffLoader> _buffLoader;
    Array<AssetHold> _holds;

    // Where it stands.
    bool _initialized = false;    // the opening is over
    bool _battlePlaying = false;  // skills are performed, so the commands cannot end
    bool _clickLock = false;      // a banner, a change of the field or the ruling refuses menu and commands
    bool _needSetAction = false;  // this round's commands have not been asked for
    bool _needRoundEnd = false;   // its end has not run
    bool _isExitBattle = false;
    bool _raidEnd = false;  // the server has ended the shared boss

    // The field: a view for each slot, also for the empty ones.
    Units _leftUnits, _rightUnits;
    Handle<UnitControl> _unitControlTemplate;
    BattlePositionSetting _battlePositionSetting;

    // The panels.
    Handle<Camera> _uiCamera;
    Handle<SceneObject> _uiParent;  // holds what opens during the battle
    Handle<WaveAndRoundObj> _waveAndRoundObj;
    Handle<SpeedControl> _speedControl;
    Handle<SkillShowSkipControl> _skillShowSkipControl;
    Handle<Button> _menuBtn;
    Handle<SceneObject> _damageBattleScoreObj;
    Handle<Label> _damageBattleScore;
    Handle<AutoBattleControl> _autoBattleControl;
    Handle<RoundActionControl> _roundActionControl;
    Handle<SelectTargetInfo> _selectTargetInfo;
    Handle<PVPUnitInfo> _pvpUnitInfo;
    Handle<BuffInfoWnd> _buffInfoWnd;
    Handle<BattleRaidInfo> _raidInfo;
    Handle<BattleMenu> _battleMenu;
    Handle<LoopBattleArea> _loopBattleArea;
    Handle<AutoNextBattleScreen> _autoNextBattleScreen;  // only while an automatic run goes on

    BattleKind Kind() const { return _model ? _model->Kind() : BattleKind::Normal; }
    bool IsSharedBoss() const { return Kind() == BattleKind::GuildWar || Kind() == BattleKind::Raid; }
    /// The left side first.
    Units AllUnits() const;

    // BattleWnd.cpp: from the creation record to the first round, and the release.
    Handle<BattleLoadScreen> _loadScreen;

    float _fieldHalfWidth = 0, _viewSize = 0;

    static Busy::Hold TakeOpenMark();
    static Routine LoadOrLeave(BattleEntry entry);
    static Routine Load(BattleEntry entry, std::shared_ptr<Text> failure);
    void FitCamera();
    Routine ResourcePreload();
    void ObjectInitialize();
    void DataInitialize();
    Units MakeUnits(bool isLeft);
    void InitializeActionUnits();
    /// Views and panels show what the model holds.
    void UpdateAllUnit();
    void UpdateDamageBattleScore();
    void PlayBGM();
    /// Ends the window's routines and subscriptions, and gives back what it has loaded.
    void ReleaseResource();

    // BattleWndOpening.cpp
    Vector3 _openBattleCameraPosition, _bossStartShowCameraOffset {0, -12, 25}, _bossStartShowPositionOffset;
    float _openBattleWaitTime = 1, _bossShowHeroRunInWaitTime = 0.5f;
    float _heroShowMoveDistance = 10, _heroShowRunTime = 0.5f;
    Asset<Controller> _cameraController;
    Handle<StatePlayer> _cameraAnimator;

    Routine EndLoad(Handle<UnitControl> boss);
    Routine WhiteMask(bool into);
    Routine OpenBattleNormal();
    Routine OpenBattleNormalCameraAnimation();
    void OpenBattleShowBoss(const Handle<UnitControl>& boss);
    Routine OpenBattleShowBossWaitHeroRun();
    void OpenBattleShowHeroRun();
    Routine OpenBattleShowCommon();
    void PlayCamera(const Text& state);
    void StopCamera();
    Routine WaitForHeroesAndCamera();

    // BattleWndRounds.cpp: one chain of calls, of which each hands over to the next.
    /// True when the round limit has passed.
    bool RoundInitialize();
    void UnitSetAction();
    /// The commands are given.
    void SetUnitActionEnd();
    void SetUnitUseSkillData();
    bool PerformTriggerSkill();
    void NextUnitUseSkill();
    Routine CheckDead(bool isAfterAction);
    void FightAgainAnimation(const Array<DamageInfo>& infos);
    void AfterActionRuling();
    Routine RoundEnd();
    void AfterRoundEndRuling();
    void FollowRuling(RulingResult ruling);
    Routine NextRound();
    Routine RoundBanner();
    void RulingShow();
    void ResumeSound();

    // BattleWndWaves.cpp: the next wave or team.
    enum class FieldStep : uint8_t;
    struct FieldChange;
    Handle<game::RoundShow> _roundShow;
    Handle<game::WaveShow> _waveShow;
    Handle<SceneObject> _blackMask, _bossShowParticle;
    Handle<PositionTween> _blackMaskTweenP;
    Handle<AlphaTween> _blackMaskTweenA;
    Vector3 _blackMaskRightPosition {1600, 0, 0}, _blackMaskLeftPosition {-1600, 0, 0};
    Vector3 _bossShowCameraOffset {0, -4, 10};
    float _bossShowCameraTime = 0.5f;

    Routine NextRightWaveAnimation();
    Routine PVPBattleNextTeam();
    Routine TempleBattleNextTeam();
    Routine ContinueBattleNextTeam();
    Routine ChangeField(FieldChange change);
    /// True when the round limit has passed.
    bool RunFieldStep(FieldStep step);
    void BindUnits(bool isLeft);
    void BeginWipe();
    Routine WipeIn();
    Routine OutShow();
    Routine IntoShow();
    Routine BossShow(Handle<UnitControl> boss);
    Routine MoveCamera(Vector3 from, Vector3 to);
    void WaveShow();

    // BattleWndSkills.cpp: the performance of one action.
    struct SkillUse;
    float _skillMoveTime = 0.3f, _skillMoveHight = 2;
    Text _aceSkillBeforeShowPath;
    std::map<Text, Asset<Template>> _skillObjs;
    Handle<SkillCutIn> _leftSkillCutInTemplate, _rightSkillCutInTemplate;
    Handle<SceneObject> _leftskillCutInParent, _rightSkillCutInParent;
    Handle<AceSkillCutIn> _leftAceSkillCutIn, _rightAceSkillCutIn;
    Handle<SceneObject> _totalSkillDmg;
    Handle<ImageIntegers> _totalSkillDmgVal;
    int64_t _totalDamage = 0;
    Asset<AudioClip> _positiveBuffSound, _negativeBuffSound;

    Routine SkillAnimation(UnitUseSkillData data);
    TimelineEditorParameter TimelineParamter(const Handle<UnitControl>& attacker);
    TimelineEditorParameter CastOf(const SkillUse& use, const Guid& target);
    Routine LoadSkillObj(Text skillPath);
    Asset<Template> SkillObj(const Text& skillPath) const;
    /// A hidden copy; empty, with a line in the log, when it could not play.
    Handle<TimelineEditor> CopyTimeline(const Asset<Template>& pattern, const Text& what);
    void PlayTimeline(const Handle<TimelineEditor>& timeline, const TimelineEditorParameter& cast);
    static AudioHandle PlayAudio(const AudioInfo& info);
    Routine MoveToTarget(SkillUse use, Handle<UnitControl> mainTarget);
    Routine SkillMoveShow(Handle<UnitControl> attacker, Vector3 targetPosition, float targetHitDistance, float skillDistance);
    Routine SkillMoveBack(Handle<UnitControl> unit);
    Routine AceSkillShow(SkillUse use, TimelineEditorParameter cast);
    Routine SkillSimpleShow(SkillUse use);
    void ShowSimpSkillCutIn(const SkillUse& use);
    void AddToTotalDamage(int64_t damage);
    Routine UseSkillDontActive(Ref<BattleUnit> attacker, Ref<SkillInfo> skill);
    Routine TimelineEnd(SkillUse use);
    Routine FinishAction(Guid attacker, Ref<SkillInfo> skill);
    Routine SkillAndBuffAnimation(Array<DamageInfo> defenderInfos);
    Routine RoundBuffAnimation(Array<DamageInfo> infos);
    Routine DeadAnimation(Array<DeadUnit> deadUnits);
    void ShowBuffInfo(const Ref<BattleUnit>& unit);

    // BattleWndCommands.cpp: commands, targets and the tutorial.
    uint32_t _battle1_StageId = 0;

    /// The target panel, the automatic switch, the command panel, the strips of a PVP battle and the buff list.
    void InitializeCommandPanels();
    void AfterSelectOperationOption();
    void ClickAuto(bool isAuto);
    void ClickUnit(const Handle<UnitControl>& view);
    void MarkTarget(const Handle<UnitControl>& target);
    /// Replaces the remembered targets that have died.
    void CheckSelectTarget();
    void SetSelectUnit(const Guid& uniqueId);
    /// The first battle of a running tutorial, of which the server knows nothing.
    bool IsFirstBattle() const;
    void GuideInitialize();
    void GuideRoundStartAction();
    void GuideRoundEndAction();
    void GuideBattleEnd();
    void Battle2_End();

    // BattleWndEnd.cpp: from the ruling to the panel that tells the result.
    Handle<BattleReport> _battleReportTemplate;
    Handle<game::BattleLoseShow> _battleLoseShowTemplate;
    Handle<DamageBattleReportWnd> _damageBattleReportWndTemplate;
    Ref<M2C_CreateArriveBossBattle> _createArriveBossBattle;
    Ref<M2C_CreateDamageBattle> _createDamageBattle;
    bool _protocolLock = false;  // the result is sent

    void SendBattleEnd();
    /// Adds the steps and who has won.
    template <class Request>
    Routine Submit(Ref<Request> request, void (BattleWnd::*recv)(Ref<typename Request::Reply>));
    /// A request's own time runs only once it has gone out, and a resume that gets no answer is tried for ever.
    static Routine LimitWaitForConnection();
    void SendBattleEndTimeouts();
    void EndReplay();
    void BattleEnd(Ref<M2C_BattleEnd> recv);
    void VerifyArriveBossHandled(Ref<M2C_VerifyArriveBossBattle> protocol);
    void VerifyDamageBattleHandled(Ref<M2C_VerifyDamageBattle> protocol);
    /// The story that is due after this win; 0 for none.
    uint32_t EndStory(const M2C_BattleEnd& recv) const;
    static void PlayStory(uint32_t group, Action<> end);
    static bool HasNewOffers(const Ref<CreateItemUpdateData>& update);
    void HideControls();
    void OpenNormalBattleReport(const Ref<M2C_BattleEnd>& recv);
    void OpenReport(const BattleReportInfo& info, Action<> openEndAction, Action<> backAction);
    void CheckShowAlertGuildWarPt(const BattleReportInfo& info);
    void ReportBack(const Ref<M2C_BattleEnd>& recv);
    void ReturnToStage(OpenStageMapInfo info);
    void BattleLoseShow();

    // BattleWndSharedBoss.cpp: raids and guild wars.
    static constexpr double UpdateRaidTime = 5;  // real seconds
    Handle<RaidHelpWnd> _raidHelpTemplate;
    Handle<GuildBossDamageResultWnd> _guildBossDamageResultWndTemplate;
    Ref<M2C_CreateGuildWarBattle> _createGuildWarBattle;
    Ref<GuildWarBossRaidClient> _guildWarBossRaid;
    Ref<M2C_CreateRaid> _createRaidBattle;  // one of these two
    Ref<M2C_JoinRaid> _joinRaidBattle;
    Ref<RaidClient> _raid;
    Subscription _updateNotices, _endNotices;
    double _lastUpdateRaid = 0;  // when the next update is due
    RoutineHandle _endNoticeTimeOut, _exitAfterAlert;
    bool _hasEndScreen = false, _isRaidReportOpen = false;

    /// Takes what the kind needs of `_beginReply`, which is there and of the right type, and listens to a shared boss.
    void InitializeMode();
    void InitializeGuildWar();
    void InitializeRaid();
    void DeleteProtocolHandler();
    bool IsSharedBossOver() const;
    /// Each frame of a raid or guild-war battle, once the opening is over.
    void CheckUpdateSharedBoss();
    /// False when there is no boss to tell of.
    bool SendUpdateSharedBoss(bool clientEnd);
    void UpdateRaidHandled(const Ref<M2C_UpdateRaid>& protocol);
    void UpdateGuildWarRaidHandled(const Ref<M2C_UpdateGuildWarRaid>& protocol);
    void FinalUpdateRefused(int32_t code);
    template <class State>
    void ReceivedUpdate(Ref<State>& held, const Ref<State>& raid, bool end);
    void RaidBossOtherDmg(int64_t otherDmg);
    void AwaitEndNotice();
    Routine TimeOutEndNotice();
    /// The server's end can come at any moment, also into the open menu. No further action begins.
    void StopForEndScreen();
    void EndRaidHandled(const Ref<M2C_EndRaid>& protocol);
    void EndGuildWarRaidHandled(const Ref<M2C_EndGuildWarRaid>& protocol);
    void InitializeRaidInfo();
    void OpenRaidHelp();
    Routine CallForHelp(bool guildHelp, bool worldHelp);

    // BattleWndAgain.cpp: from this battle into the next.
    Handle<AutoNextBattleScreen> _autoNextBattleScreenTemplate;
    Busy _nextBattle;              // is asked for
    Busy::Hold _entersNextBattle;  // and was granted

    void LoopBattleStartWait();
    void AutoNextBattleStartWait();
    void StopAutoNext();
    /// The run has nowhere to go.
    void EndAutoNext();
    void RefuseBattle(CreateBattleResultType result);
    void BattleAgain();
    void RaidAgain();
    void NextStage();
    void AutoNextStage();
    /// To the stage that follows this one.
    void GoToStage(uint32_t stageId, BattleKind kind, uint32_t team);
    void AskForStage(Row<StageSetting> stage, BattleKind kind, uint32_t team);
    void CreateBattleRecv(Ref<M2C_CreateBattle> reply);
    void CreateRaidBattleRecv(Ref<M2C_CreateRaid> reply);
    void StageStoryReadRecv(Ref<M2C_StageStoryRead> reply);

    // BattleWndExit.cpp: the menu and the way out.
    /// The raid strip, the repeat panel, the menu and its button, the screen of an automatic run. Before the command panels.
    void InitializeEndPanels();
    EscapeManager::Entry _back;
    /// Opens the menu, unless something lies over the battle.
    void PressBack();
    void ClickMenuBtn();
    void CloseOtherOverlay();
    void MenuExitBattle(bool isAlertGuildWarPt);
    void ShowAlertGuildWarPt(Action<> cancelAction);
    void GoToGuildBossWnd();
    void ExitBattleToWnd(Ref<ReturnTarget> data);
    /// To the home window.
    void SkipEndBattleWnd();
    void AlertAndExit(const Text& comment);
    Routine ExitAfter(Handle<AlertWnd> alert);
    void OpenMainScene();
};

}  // namespace game
