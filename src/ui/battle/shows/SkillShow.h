#pragma once

#include "rules/battle/rounds/BattleRounds.h"
#include "ui/shared/battle/SkillTimelines.h"

namespace game {

class AceSkillCutIn;
class BattleField;
class BattleLoadInfo;
class ImageIntegers;
class SkillCutIn;
class SkillShowSkipControl;
class SpeedControl;
class UnitControl;

/// An action that the model has allowed and worked out.
struct SkillUse {
    Handle<UnitControl> Attacker;
    Ref<SkillInfo> Skill;
    Guid Target;
    Array<DamageInfo> DefenderInfos;  // also for targets without a view

    bool IsAce() const { return Skill->Type() == SkillType::AceSkill; }
};

/// Shows what the model has worked out: actions, the effects at the end of a round, deaths and revivals. An action plays its timeline, or a
/// short show when that is skipped or missing. Units without a view are left out.
class SkillShow final : public Component {
    COMPONENT(SkillShow)

public:
    void Initialize(const std::shared_ptr<BattleLoadInfo>& loadInfo);
    void ReleaseResource();

    Routine Play(SkillUse use);
    /// Stops the show of an action at once, and puts all units back to their places.
    void BreakOff();
    Routine RoundBuffAnimation(Array<DamageInfo> infos);
    Routine DeadAnimation(Array<DeadUnit> deadUnits);
    void FightAgainAnimation(const Array<DamageInfo>& infos);

private:
    Handle<BattleField> _field;
    Handle<SpeedControl> _speedControl;
    Handle<SkillShowSkipControl> _skillShowSkipControl;
    Text _aceSkillBeforeShowPath;
    SkillTimelines _skillObjs;

    float _skillMoveTime = 0.3f, _skillMoveHight = 2;
    Handle<SkillCutIn> _leftSkillCutInTemplate, _rightSkillCutInTemplate;
    Handle<SceneObject> _leftskillCutInParent, _rightSkillCutInParent;
    Handle<AceSkillCutIn> _leftAceSkillCutIn, _rightAceSkillCutIn;
    Handle<SceneObject> _totalSkillDmg;
    Handle<ImageIntegers> _totalSkillDmgVal;
    int64_t _totalDamage = 0;
    Asset<AudioClip> _positiveBuffSound, _negativeBuffSound;

    /// Empty, with a line in the log, when there is none.
    Handle<TimelineEditor> TimelineOf(const Text& skillPath);
    TimelineEditorParameter CastOf(const SkillUse& use);
    Routine SkillTimelineShow(SkillUse use, Handle<TimelineEditor> timeline);
    Routine MoveToTarget(SkillUse use, Handle<UnitControl> mainTarget);
    Routine SkillMoveShow(Handle<UnitControl> attacker, Vector3 targetPosition, float targetHitDistance, float skillDistance);
    Routine SkillMoveBack(Handle<UnitControl> unit);
    Routine AceSkillShow(SkillUse use, TimelineEditorParameter cast);
    Routine SkillSimpleShow(SkillUse use);
    void ShowSimpSkillCutIn(const SkillUse& use);
    void AddToTotalDamage(int64_t damage);
    Routine TimelineEnd(SkillUse use);
    Routine SkillAndBuffAnimation(Array<DamageInfo> defenderInfos);
};

}  // namespace game
