#include "ui/battle/shows/SkillShow.h"

#include "core/LogManager.h"
#include "engine/scene/Duplicate.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/shows/CutIns.h"
#include "ui/battle/shows/TimelineSound.h"
#include "ui/battle/units/BattleField.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/widgets/digits/ImageIntegers.h"

namespace game {

using Effect = DamageInfo::EffectType;

COMPONENT_FIELDS(SkillShow, _field, _speedControl, _skillShowSkipControl, _aceSkillBeforeShowPath, _skillMoveTime, _skillMoveHight,
                 _leftSkillCutInTemplate, _rightSkillCutInTemplate, _leftskillCutInParent, _rightSkillCutInParent, _leftAceSkillCutIn,
                 _rightAceSkillCutIn, _totalSkillDmg, _totalSkillDmgVal, _positiveBuffSound, _negativeBuffSound)

namespace {

struct TargetResults {
    Guid Target;
    Array<DamageInfo> Infos;
};

/// Groups the effects by target, in the order in which the targets first appear.
Array<TargetResults> ByTarget(const Array<DamageInfo>& infos) {
    Array<TargetResults> groups;
    for (const DamageInfo& info : infos) {
        const auto known = std::ranges::find(groups, info.TargetUID(), &TargetResults::Target);
        TargetResults& group = known == groups.end() ? groups.Emplace(info.TargetUID()) : *known;
        group.Infos.Add(info);
    }
    return groups;
}

bool AddsBuff(const Array<DamageInfo>& infos, BuffType type) {
    return std::ranges::any_of(infos, [&](const DamageInfo& info) {
        return info.Effect == Effect::Add_Buff && std::ranges::count(info.Buffs, type, &AddBuffInfo::Type) > 0;
    });
}

bool AimsAtSeveralEnemies(const SkillInfo& skill) {
    return skill.IsManyTarget() || skill.TargetType() == SkillTargetType::Enemy_All || skill.TargetType() == SkillTargetType::Enemy_復數;
}

}  // namespace

void SkillShow::Initialize(const std::shared_ptr<BattleLoadInfo>& loadInfo) {
    _leftAceSkillCutIn->Initialize(loadInfo);
    _rightAceSkillCutIn->Initialize(loadInfo);
}

void SkillShow::ReleaseResource() {
    StopRoutines();
    _skillObjs.ReleaseResource();
}

Routine SkillShow::Play(SkillUse use) {
    _speedControl->SetNeedChangeSpeed(true);  // before any wait, since an end screen may switch it off meanwhile
    const Text path = use.Skill->Xml().SkillPath;
    Handle<TimelineEditor> timeline;
    if (!_skillShowSkipControl->SkillShowSkip()) {
        co_await _skillObjs.Load(path);
        if (use.IsAce()) co_await _skillObjs.Load(_aceSkillBeforeShowPath);
        timeline = TimelineOf(path);
    }
    _totalDamage = 0;
    co_await Start(timeline ? SkillTimelineShow(use, timeline) : SkillSimpleShow(use));  // by its handle: the battle survives a failure
    co_await TimelineEnd(use);
}

Handle<TimelineEditor> SkillShow::TimelineOf(const Text& skillPath) {
    const Handle<TimelineEditor> timeline = _skillObjs.Copy(skillPath, *this);
    if (!timeline) LogManager::LogFormat("There is no timeline to play for \"{0}\".", skillPath);
    return timeline;
}

Routine SkillShow::SkillTimelineShow(SkillUse use, Handle<TimelineEditor> timeline) {
    const TimelineEditorParameter cast = CastOf(use);
    const SkillType type = use.Skill->Type();
    if (use.Skill->Xml().NeedMove) co_await MoveToTarget(use, cast.MainTarget ? cast.MainTarget->TargetHero.As<UnitControl>() : nullptr);
    if (type == SkillType::ActiveSkill || type == SkillType::TriggerSkill) ShowSimpSkillCutIn(use);
    if (use.IsAce()) co_await AceSkillShow(use, cast);
    co_await PlayTimeline(*this, timeline, cast);
}

TimelineEditorParameter SkillShow::CastOf(const SkillUse& use) {
    TimelineEditorParameter cast = AudibleCast(_field->Map(), use.Attacker);
    for (const TargetResults& results : ByTarget(use.DefenderInfos)) {
        const Handle<UnitControl> view = _field->GetUnitControl(results.Target);
        if (!view) continue;
        // Of several amounts only the last is shown. The HP bar is corrected after the skill.
        DamageInfo shown;
        for (const DamageInfo& info : results.Infos) {
            if (info.Effect == Effect::Attack || info.Effect == Effect::Recover_HP) shown = info;
        }
        TargetInfo::PlayAction onHit;
        if (use.IsAce() && shown.Effect == Effect::Attack) onHit = {this, [this](int64_t damage, auto...) { AddToTotalDamage(damage); }};
        auto info = std::make_shared<TargetInfo>(view, shown.Value, BattleJumpDamageInfo::Of(shown), onHit);
        if (results.Target == use.Target) {
            cast.MainTarget = info;
        } else {
            cast.AffectedTargets.Add(info);
        }
    }
    if (!cast.MainTarget && !cast.AffectedTargets.IsEmpty()) {
        cast.MainTarget = cast.AffectedTargets[0];
        cast.AffectedTargets.RemoveAt(0);
    }
    return cast;
}

Routine SkillShow::MoveToTarget(SkillUse use, Handle<UnitControl> mainTarget) {
    const float reach = use.Skill->Xml().AttackDistance;
    if (AimsAtSeveralEnemies(*use.Skill)) {
        co_await SkillMoveShow(use.Attacker, Vector3::Zero, 0, reach);
    } else if (use.Skill->TargetType() == SkillTargetType::Enemy_One && mainTarget) {
        co_await SkillMoveShow(use.Attacker, mainTarget->Object().Position(), mainTarget->HitDistance(), reach);
    }
}

Routine SkillShow::SkillMoveShow(Handle<UnitControl> attacker, Vector3 targetPosition, float targetHitDistance, float skillDistance) {
    const float from = attacker->Object().Position().X;
    const float side = from > targetPosition.X ? 1.0f : from < targetPosition.X ? -1.0f : 0.0f;
    const Vector3 stop = targetPosition + Vector3(side * (targetHitDistance + skillDistance), 0, -0.01f);
    attacker->IsSkillMove = true;
    co_await attacker->Hop(stop, _skillMoveTime, _skillMoveHight);
}

Routine SkillShow::SkillMoveBack(Handle<UnitControl> unit) {
    unit->SetInitialFlipX(!unit->InitialFlipX);
    co_await unit->Hop(unit->InitialPosition, _skillMoveTime, _skillMoveHight);
    unit->SetInitialFlipX(!unit->InitialFlipX);
    unit->IsSkillMove = false;
}

Routine SkillShow::AceSkillShow(SkillUse use, TimelineEditorParameter cast) {
    Array<Guid> targets;
    for (const DamageInfo& info : use.DefenderInfos) targets.Add(info.TargetUID());
    for (const Handle<UnitControl>& view : _field->AllUnits()) {
        view->SkillShowCheckHide(use.Attacker, targets);
        view->HideKeepBuffEffect();
    }
    const Handle<AceSkillCutIn>& cutIn = use.Attacker->IsLeft() ? _leftAceSkillCutIn : _rightAceSkillCutIn;
    const RoutineHandle showing = Start(cutIn->Play(use.Attacker));
    if (Handle<TimelineEditor> before = TimelineOf(_aceSkillBeforeShowPath)) co_await PlayTimeline(*this, before, cast);
    co_await showing;
}

Routine SkillShow::SkillSimpleShow(SkillUse use) {
    use.Attacker->SetCast();
    ShowSimpSkillCutIn(use);
    co_await Seconds {use.Attacker->IsBoss() ? 2.0 : 1.0};
    use.Attacker->SetWait();
    for (const DamageInfo& info : use.DefenderInfos) {
        const Handle<UnitControl> view = _field->GetUnitControl(info.TargetUID());
        if (!view) continue;
        if (info.Effect == Effect::Recover_HP) {
            view->PlayRecoverHP(info.Value, /*hit=*/1, /*isLastHit=*/true, BattleJumpDamageInfo::Of(info));
        } else if (info.Effect == Effect::Attack) {
            if (use.IsAce()) AddToTotalDamage(info.Value);
            view->PlayJumpDamage(info.Value, /*hit=*/1, /*isLastHit=*/true, BattleJumpDamageInfo::Of(info));
        }
    }
}

void SkillShow::ShowSimpSkillCutIn(const SkillUse& use) {
    const bool isLeft = use.Attacker->IsLeft();
    const Handle<SkillCutIn> banner = Duplicate(isLeft ? _leftSkillCutInTemplate : _rightSkillCutInTemplate,
                                                isLeft ? _leftskillCutInParent : _rightSkillCutInParent, Vector3::Zero);
    banner->Unit = use.Attacker;
    banner->Skill = use.Skill;
    banner->Show();
}

void SkillShow::AddToTotalDamage(int64_t damage) {
    _totalSkillDmg->Show();
    _totalDamage += damage;
    _totalSkillDmgVal->SetIntegers(_totalDamage);
}

Routine SkillShow::TimelineEnd(SkillUse use) {
    _field->Map().Reset();
    _speedControl->RestoreSpeed();  // slow motion puts back the speed from its start, which may be out of date
    if (use.Attacker->IsSkillMove) co_await SkillMoveBack(use.Attacker);
    for (const Handle<UnitControl>& view : _field->AllUnits()) view->TimelineEnd();
    co_await SkillAndBuffAnimation(use.DefenderInfos);
    _totalSkillDmg->Hide();
}

void SkillShow::BreakOff() {
    StopRoutines();
    for (const Handle<TimelineEditor>& timeline : Object().AllBelow<TimelineEditor>(true)) {
        if (timeline) timeline->Stop();
    }
    for (const Handle<AceSkillCutIn>& cutIn : {_leftAceSkillCutIn, _rightAceSkillCutIn}) cutIn->BreakOff();
    _field->Map().Reset();
    for (const Handle<UnitControl>& view : _field->AllUnits()) {
        view->TimelineEnd();
        if (view->IsSkillMove) view->StandAtHome();
    }
    _totalSkillDmg->Hide();
}

Routine SkillShow::SkillAndBuffAnimation(Array<DamageInfo> defenderInfos) {
    if (AddsBuff(defenderInfos, BuffType::Positive)) PlayTimelineAudio({.Clip = _positiveBuffSound});
    if (AddsBuff(defenderInfos, BuffType::Negative)) PlayTimelineAudio({.Clip = _negativeBuffSound});
    float longestDelay = 0;
    for (const TargetResults& results : ByTarget(defenderInfos)) {
        const Handle<UnitControl> view = _field->GetUnitControl(results.Target);
        if (!view || !view->IsAlive()) continue;
        view->ResetPlaySkillEffectAndBuffTimes();
        for (const DamageInfo& info : results.Infos) {
            switch (info.Effect) {
                case Effect::Recover_ST:
                case Effect::Dec_ST: view->PlaySTChange(info); break;
                case Effect::Add_Buff: longestDelay = std::max(longestDelay, view->PlayAddBuff(info)); break;
                case Effect::Skill_CD_Dec: view->PlaySkillCDDec(info); break;
                case Effect::Remove_Buff: view->PlayRemoveBuff(info); break;
                default: break;
            }
        }
        co_await NextFrame {};
    }
    if (longestDelay > 0) co_await Seconds {longestDelay};
}

Routine SkillShow::RoundBuffAnimation(Array<DamageInfo> infos) {
    for (const TargetResults& results : ByTarget(infos)) {
        const Handle<UnitControl> view = _field->GetUnitControl(results.Target);
        if (!view) continue;
        view->ResetPlaySkillEffectAndBuffTimes();
        for (const DamageInfo& info : results.Infos) {
            switch (info.Effect) {
                case Effect::Dec_HP: view->PlayDecHP(info); break;
                case Effect::Recover_ST: view->PlaySTChange(info); break;
                case Effect::Recover_HP: view->PlayRecoverHP(info); break;
                default: break;
            }
        }
        co_await NextFrame {};
    }
}

Routine SkillShow::DeadAnimation(Array<DeadUnit> deadUnits) {
    if (deadUnits.IsEmpty()) co_return;
    for (const DeadUnit& dead : deadUnits) {
        if (Handle<UnitControl> view = _field->GetUnitControl(dead.UniqueId)) view->Start(view->DeadAnimation());
        co_await NextFrame {};
    }
    co_await Seconds {0.5};
}

void SkillShow::FightAgainAnimation(const Array<DamageInfo>& infos) {
    for (const DamageInfo& info : infos) {
        if (Handle<UnitControl> view = _field->GetUnitControl(info.TargetUID())) view->FightAgain();
    }
}

}  // namespace game
