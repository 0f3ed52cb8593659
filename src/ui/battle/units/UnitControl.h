#pragma once

#include "core/extensions/RoutineEx.h"
#include "rules/battle/rounds/BattleRounds.h"
#include "timeline/AudioInfo.h"
#include "timeline/SkillHero.h"
#include "ui/battle/loading/BattleLoadInfo.h"

namespace game {

class DamageValue;
struct DamageValueInfo;

/// The style of a number, with the weakness of the target.
struct BattleJumpDamageInfo : JumpDamageInfo {
    Decimal ElementRate;
    RECORD(BattleJumpDamageInfo, JumpDamageInfo)

    static Ref<BattleJumpDamageInfo> Of(const DamageInfo& damage);
};

/// One slot of the field: the figure of whoever stands there, with its bar, marks, effects, numbers and voice. It shows what it is told
/// to. Between two `UpdateData` its bar follows the numbers that it shows.
class UnitControl final : public SkillHero, public IWaitableStarter {
    COMPONENT(UnitControl)

public:
    Action<Handle<UnitControl>> ClickAction;
    Action<Text, BuffLoader::LoadEnd> LoadBuffAction;
    Func<AudioHandle(const AudioInfo&)> PlayVoiceAction;
    /// Its home on the field.
    Vector3 InitialPosition;
    /// It has left its home for a skill.
    bool IsSkillMove = false;

    void Initialize(bool flipX, Vector3 position, std::shared_ptr<BattleLoadInfo> loadInfo, const Handle<Camera>& camera, bool showHP);
    bool Started() const override { return _isInitialized; }
    /// Somebody else stands here now, or nobody.
    void SetData(Ref<BattleUnit> unit);
    /// After a step of the battle; the figure stays.
    void UpdateData(Ref<BattleUnit> unit);
    void UpdateHPInfo();
    void Clear() override;

    // All of these answer for an empty slot too.
    const Ref<BattleUnit>& Unit() const { return _unit; }
    Guid UniqueId() const { return _unit ? _unit->UniqueId : Guid(); }
    bool IsAlive() const { return _unit && _unit->IsAlive(); }
    bool IsBoss() const { return _unit && _unit->IsBoss; }
    bool IsLeft() const { return _unit && _unit->IsLeft; }
    uint32_t PicId() const { return _unit ? _unit->PicId : 0; }
    Text UnitName() const { return _unit ? _unit->Name : ""; }
    Text AceSkillName() const { return _unit && _unit->AceSkill ? _unit->AceSkill->Xml().Name : ""; }
    Vector3 BodyPosition() const { return _unit ? Vector3(_unit->BodyX, _unit->BodyY) : Vector3::Zero; }
    Vector3 FacePosition() const { return _unit ? Vector3(_unit->FaceX, _unit->FaceY) : Vector3::Zero; }
    float HitDistance() const { return _unit ? _unit->HitDistance : 0; }
    Asset<Template> DebutTimeline() const { return _loadUnit ? _loadUnit->DebutTimelineObj : nullptr; }
    /// What its bar stands for.
    int64_t ShownHP() const { return _nowHP; }
    /// A figure is there and not hidden.
    bool ShowsModel() const { return _skeletonSD && _skeletonSD->Object().IsVisible(); }
    Vector3 GetOriginWorldPosition() const override { return Object().Position(); }

    // Marks
    void SetSelecting(bool selecting);
    void SetTargetTip(bool isTarget);
    void BeforeSkillShow();
    void ClickUnit();

    // Around a skill
    /// Hides the figure unless it is the attacker or one of the targets.
    void SkillShowCheckHide(const Handle<UnitControl>& attacker, const Array<Guid>& targets);
    void HideKeepBuffEffect() { _keepBuffectParent->Hide(); }
    void ShowKeepBuffEffect() { _keepBuffectParent->Show(); }
    void TimelineEnd();

    // Poses; each gives its length.
    float SetRun();
    float SetCast();
    float SetHurt();

    // Voices
    void PlayVoice(VoiceUse use);
    void PlayHurtVoice() override;
    void PlayWinVoice();
    void PlaySelectVoice();

    // UnitControlShows.cpp: moves, death and effects. A wave or victory move is ignored while another is `Playing`.
    bool Playing() const { return _playing; }
    Routine IntoWave(float moveTime);
    Routine OutWave(float distance, float moveTime);
    /// The position is one of the world.
    Routine WinShow(Vector3 position);
    void JumpWinShow(Vector3 position);
    /// Runs there in an arc, and stands.
    Routine Hop(Vector3 stop, float seconds, float height);
    /// For a skill that was broken off.
    void StandAtHome();
    Routine DeadAnimation();
    void FightAgain();

    // UnitControlNumbers.cpp: numbers and the bar. Those of a record follow each other, until the count is reset.
    void PlayJumpDamage(int64_t damage, int32_t hit, bool isLastHit, const Ref<JumpDamageInfo>& info) override;
    void PlayRecoverHP(int64_t recoverHP, int32_t hit, bool isLastHit, const Ref<JumpDamageInfo>& info) override;
    void PlayRecoverHP(const DamageInfo& damage);
    void PlayDecHP(const DamageInfo& damage);
    void PlaySTChange(const DamageInfo& damage);
    /// Gives the seconds to wait for its numbers.
    float PlayAddBuff(const DamageInfo& damage);
    void PlaySkillCDDec(const DamageInfo& damage);
    void PlayRemoveBuff(const DamageInfo& damage);
    void ResetPlaySkillEffectAndBuffTimes() { _playSkillEffectAndBuffTimes = 0; }
    /// Removes all numbers at once.
    void CheckDamageValue();

protected:
    void OnCreated() override;
    void OnLateFrame() override;
    void OnHidden() override;
    void SetSkeletonTopAndCenterYOffset() override;

private:
    using SkillHero::Initialize;

    Handle<DamageValue> _damageValueTemplate;
    Handle<Canvas> _canvas;
    Handle<SceneObject> _damageRectTransform, _selectArrow, _teamMemberTargetTip, _enemyTargetTip, _hp, _deadTip;
    Handle<Image> _hpBar, _showHPBar;  // what is left, and what drains down to that
    Handle<Button> _clickAreaBtn;
    Handle<SceneObject> _buffEffectParent, _keepBuffectParent;
    float _hpShowSpeed = 0.01f, _jumpDamageYOffset = 5, _jumpDamageTimeInterval = 0.5f;

    Ref<BattleUnit> _unit;
    std::shared_ptr<BattleLoadInfo> _loadInfo;
    std::shared_ptr<BattleLoadUnit> _loadUnit;
    Handle<Camera> _mainCamera;
    bool _isInitialized = false, _playing = false, _showHP = true;
    int64_t _maxHP = 1, _nowHP = 0;
    RoutineHandle _costHPRoutine, _recoverHPRoutine;
    int32_t _playSkillEffectAndBuffTimes = 0;
    float _sdTopOffset = 0;
    Handle<SceneObject> _deadObj;
    std::map<Text, Array<Handle<SceneObject>>> _keepBuffEffects;  // by their paths

    bool MakeModel();
    void ShowModel(bool shown);
    void AnchorMarks();
    /// From the middle of its canvas.
    Vector2 GetScreenPosition(Vector3 world) const;

    Routine RunTo(Vector3 stop, float moveTime);
    Handle<SceneObject> CreateBuff(const Asset<Template>& pattern, bool isKeep);
    void PlayEffects(const Array<Asset<Template>>& patterns);
    Routine PlayEffectsAfter(float delay, Array<Asset<Template>> patterns);
    void CheckKeepBuffEffect();
    void ClearKeepBuffEffect();
    void LoadKeepBuffEffectEnd(std::shared_ptr<const BuffLoader::BuffObject> buffObject);

    void PlayDamageValue(const DamageValueInfo& info, float yOffset);
    /// Gives its delay.
    float PlayInTurn(DamageValueInfo info, float yOffset = 0);
    float Fill() const;
    void LowerBar(int64_t damage, float delay);
    void RaiseBar(int64_t amount, float delay);
    Routine CostHP(float delayTime);
    Routine RecoverHP(float delayTime);
    void StopCostHP();
    void StopRecoverHP();
};

}  // namespace game
