#pragma once

#include "core/ReturnTarget.h"
#include "core/assets/AssetHold.h"
#include "rules/battle/BattleModel.h"
#include "timeline/TimelineEditor.h"
#include "ui/battle/BattlePositionSetting.h"

namespace engine {
class Controller;
}

namespace game {

class AceSkillCutIn;
class AutoBattleControl;
class AutoNextBattleScreen;
class BattleLoadInfo;
class BattleLoadScreen;
class BattleMenu;
class BattleRaidInfo;
class BuffInfoWnd;
class BuffLoader;
class ImageIntegers;
class LoopBattleArea;
class PVPUnitInfo;
class RoundActionControl;
class RoundShow;
class SelectTargetInfo;
class SkillCutIn;
class SkillShowSkipControl;
class SpeedControl;
class UnitControl;
class WaveAndRoundObj;
class WaveShow;

/// The window of one battle of any kind, over its map. It decides nothing: it asks its `BattleModel` for one step after the other, records
/// each, and shows it. The server replays the record. docs/battle.md follows a battle from its start to its end.
///
/// Each group of functions below has a source file of its own, with the fields that only it needs.
class BattleWnd final : public MapInfo {
    COMPONENT(BattleWnd)

public:
    /// From the reply that begins a battle until its window is gone; further such replies are ignored meanwhile.
    static inline bool IsBattleOpen = false;

    /// Behind `Doors::Battle`: the screen is covered and the opener has let go of it. A battle that cannot open leads back.
    static void Create(BattleEntry entry);

    const BattleModel& Model() const { return *_model; }
    /// Empty when nobody on the field has the id.
    Handle<UnitControl> GetUnitControl(const Guid& uniqueId) const;
    /// The first living boss on the right.
    Handle<UnitControl> NowBoss() const;
    /// The opening is over.
    bool IsInitialized() const { return _initialized; }

    // BattleWndExit.cpp
    void ExitBattle();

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
    std::shared_ptr<BattleModel> _model;

    // What it has loaded.
    Asset<SpriteAtlas> _pvpRankAtlas, _guildSticker, _skillDescription;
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

    // BattleWndCommands.cpp
    /// The target panel, the automatic switch, the command panel, the strips of a PVP battle and the buff list.
    void InitializeCommandPanels();
    void AfterSelectOperationOption();
    void ClickUnit(const Handle<UnitControl>& view);

    // BattleWndGuide.cpp
    void GuideInitialize();
    void GuideRoundEndAction();
    void GuideBattleEnd();

    // BattleWndEnd.cpp
    void SendBattleEnd();

    // BattleWndSharedBoss.cpp
    /// Takes what the kind needs of `_beginReply`, which is there and of the right type, and listens to a shared boss.
    void InitializeMode();
    /// Each frame of a raid or guild-war battle, once the opening is over.
    void CheckUpdateSharedBoss();
    void DeleteProtocolHandler();

    // BattleWndExit.cpp
    /// The raid strip, the repeat panel, the menu and its button, the screen of an automatic run. Before the command panels.
    void InitializeEndPanels();
    void CloseOtherOverlay();
};

}  // namespace game
