#pragma once

#include "core/extensions/RoutineEx.h"
#include "rules/battle/rounds/BattleRounds.h"
#include "timeline/AudioInfo.h"
#include "timeline/SkillHero.h"
#include "ui/battle/loading/BattleLoadInfo.h"

namespace game {

class DamageValue;
struct DamageValueInfo;

/// How a damage number looks. `ElementRate` is above 0 for a weak target, below 0 for one that resists.
struct BattleJumpDamageInfo : JumpDamageInfo {
    Decimal ElementRate;
    RECORD(BattleJumpDamageInfo, JumpDamageInfo)

    static Ref<BattleJumpDamageInfo> Of(const DamageInfo& damage);
};

/// One slot of the field: the unit's figure, HP bar, marks, effects, numbers and voice. Between two calls of `UpdateData` the HP bar
/// follows the damage and healing that are shown, not the unit.
class UnitControl final : public SkillHero, public IWaitableStarter {
    COMPONENT(UnitControl)

public:
    Action<Handle<UnitControl>> ClickAction;
    Action<Text, BuffLoader::LoadEnd> LoadBuffAction;
    Func<AudioHandle(const AudioInfo&)> PlayVoiceAction;
    /// The slot's place on the field.
    Vector3 InitialPosition;
    /// True while the unit has left its place for a skill.
    bool IsSkillMove = false;

    void Initialize(bool flipX, Vector3 position, std::shared_ptr<BattleLoadInfo> loadInfo, const Handle<Camera>& camera, bool showHP);
    bool Started() const override { return _isInitialized; }
    /// Puts another unit into the slot. Null empties it.
    void SetData(Ref<BattleUnit> unit);
    /// Shows the unit's new state and keeps its figure. Null empties the slot.
    void UpdateData(Ref<BattleUnit> unit);
    void UpdateHPInfo();
    void Clear() override;

    // These also work for an empty slot.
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
    int64_t ShownHP() const { return _nowHP; }
    /// True when there is a figure and it is visible.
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

    // Poses; each returns its length in seconds.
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
    /// Runs to this place in the world and cheers.
    Routine WinShow(Vector3 position);
    /// Cheers there at once.
    void JumpWinShow(Vector3 position);
    Routine Hop(Vector3 stop, float seconds, float height);
    /// Puts the unit back to its place at once.
    void StandAtHome();
    Routine DeadAnimation();
    void FightAgain();

    // UnitControlNumbers.cpp: numbers and the bar. The numbers of `DamageInfo`s appear one after the other.
    void PlayJumpDamage(int64_t damage, int32_t hit, bool isLastHit, const Ref<JumpDamageInfo>& info) override;
    void PlayRecoverHP(int64_t recoverHP, int32_t hit, bool isLastHit, const Ref<JumpDamageInfo>& info) override;
    void PlayRecoverHP(const DamageInfo& damage);
    void PlayDecHP(const DamageInfo& damage);
    void PlaySTChange(const DamageInfo& damage);
    /// Returns how many seconds to wait for its numbers.
    float PlayAddBuff(const DamageInfo& damage);
    void PlaySkillCDDec(const DamageInfo& damage);
    void PlayRemoveBuff(const DamageInfo& damage);
    /// Lets the next number appear at once.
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
    Handle<Image> _hpBar, _showHPBar;  // the HP left, and a second bar that drains down to them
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
    /// Measured from the middle of the canvas.
    Vector2 GetScreenPosition(Vector3 world) const;

    Routine RunTo(Vector3 stop, float moveTime);
    Handle<SceneObject> CreateBuff(const Asset<Template>& pattern, bool isKeep);
    void PlayEffects(const Array<Asset<Template>>& patterns);
    Routine PlayEffectsAfter(float delay, Array<Asset<Template>> patterns);
    void CheckKeepBuffEffect();
    void ClearKeepBuffEffect();
    void LoadKeepBuffEffectEnd(std::shared_ptr<const BuffLoader::BuffObject> buffObject);

    void PlayDamageValue(const DamageValueInfo& info, float yOffset);
    /// Returns the delay of the number.
    float PlayInTurn(DamageValueInfo info, float yOffset = 0);
    float HPShare() const;
    void LowerBar(int64_t damage, float delay);
    void RaiseBar(int64_t amount, float delay);
    Routine CostHP(float delayTime);
    Routine RecoverHP(float delayTime);
    void StopCostHP();
    void StopRecoverHP();
};

}  // namespace game
