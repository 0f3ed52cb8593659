/*
 * Plays one use of a skill from the model's permission to the end of the action, and also shows
 * round effects and deaths. SkillAnimation has the model work out all results first, then shows
 * them by the skill's timeline or, when that is skipped or cannot be had, by a plain cast with
 * numbers. Both ways meet in TimelineEnd, which plays buffs, hands the same results to the model
 * and closes the action through FinishAction. Loaded skill templates stay in _skillObjs for later
 * uses.
 */
#include "core/GameDefine.h"
#include "core/LogManager.h"
#include "core/Tables.h"
#include "engine/template/Template.h"
#include "ui/battle/BattleWnd.h"
#include "ui/battle/commands/BattleSwitch.h"
#include "ui/battle/commands/BuffInfoWnd.h"
#include "ui/battle/commands/RoundActionControl.h"
#include "ui/battle/shows/CutIns.h"
#include "ui/battle/shows/TimelineSound.h"
#include "ui/battle/units/UnitControl.h"
#include "ui/widgets/digits/ImageIntegers.h"

namespace game {

using Effect = DamageInfo::EffectType;

/// An action that the model has allowed and worked out.
struct BattleWnd::SkillUse {
    Handle<UnitControl> Attacker;
    Ref<SkillInfo> Skill;
    Array<DamageInfo> DefenderInfos;  // all of them, whether their targets have a view or not
    bool IsCoverAttack = false;

    bool IsAce() const { return Skill->Type() == SkillType::AceSkill; }
};

namespace {

struct TargetResults {
    Guid Target;
    Array<DamageInfo> Infos;
};

/// The targets stand in the order in which each came first.
Array<TargetResults> ByTarget(const Array<DamageInfo>& infos) {
    // Entries for A, B, A become two groups: A with its first and third entry, then B with one.
    // Within a group the entries keep their order.
    Array<TargetResults> groups;
    for (const DamageInfo& info : infos) {
        auto group = std::ranges::find(groups, info.TargetUID(), &TargetResults::Target);
        (group == groups.end() ? groups.Emplace(info.TargetUID()) : *group).Infos.Add(info);
    }
    return groups;
}

bool AddsBuff(const Array<DamageInfo>& infos, BuffType type) {
    // Only entries whose effect is Add_Buff count; buffs listed on an entry of another effect are
    // passed over.
    return std::ranges::any_of(infos, [&](const DamageInfo& info) {
        return info.Effect == Effect::Add_Buff && std::ranges::count(info.Buffs, type, &AddBuffInfo::Type) > 0;
    });
}

bool AimsAtSeveralEnemies(const SkillInfo& skill) {
    return skill.IsManyTarget() || skill.TargetType() == SkillTargetType::Enemy_All || skill.TargetType() == SkillTargetType::Enemy_復數;
}

}  // namespace

// Unless the battle is being left or has its end screen, each way out must hand the turn on, by
// NextUnitUseSkill, by FinishAction or by the timeline's end. A path that merely returned would
// leave the battle standing still.
Routine BattleWnd::SkillAnimation(UnitUseSkillData data) {
    if (_isExitBattle || _hasEndScreen) co_return;
    // Recorded before any check, so an attempt that is refused below is in the orders too.
    _model->RecordBattleOrder(OrderType::Unit_Use_Skill);
    const Handle<UnitControl> attacker = GetUnitControl(data.Attacker);
    const Ref<SkillInfo> skill = data.Skill;
    if (!skill || !attacker) {
        LogManager::LogWarning(skill ? "Attacker is null." : "UnitUseSkillData, skill is null.");
        co_return NextUnitUseSkill();
    }
    const CheckSkillResult check = _model->CanUseSkillAndCost(attacker->Unit(), skill);
    // These two refusals still use up the action and go through FinishAction. Other refusals just
    // move on to the next use.
    if (check == CheckSkillResult::SealSkill || check == CheckSkillResult::Dont_Active) {
        co_return co_await UseSkillDontActive(attacker->Unit(), skill);
    }
    if (check != CheckSkillResult::Success) co_return NextUnitUseSkill();

    // The results are fixed before anything is shown. The show only displays them, and TimelineEnd
    // passes this same list to the model.
    const SkillUse use {attacker, skill, _model->CalculateUseSkill(skill, data.Attacker, data.Target, data.IsCoverAttack).DamageInfos,
                        data.IsCoverAttack};
    _totalDamage = 0;

    Handle<TimelineEditor> timeline;
    // When the player skips shows, nothing is loaded and the timeline stays null, which leads to
    // the same plain show as a missing template.
    if (!_skillShowSkipControl->SkillShowSkip()) {
        co_await LoadSkillObj(skill->Xml().SkillPath);
        // Loaded ahead of time, because AceSkillShow only looks the template up and does without
        // it if it is not there.
        if (use.IsAce()) co_await LoadSkillObj(_aceSkillBeforeShowPath);
        timeline = CopyTimeline(SkillObj(skill->Xml().SkillPath), skill->Xml().SkillPath);
    }
    _speedControl->SetNeedChangeSpeed(true);
    if (!timeline) co_return co_await SkillSimpleShow(use);

    // The cast is built before the move, since the attacker hops to the main target that CastOf
    // has chosen.
    const TimelineEditorParameter cast = CastOf(use, data.Target);
    if (skill->Xml().NeedMove) co_await MoveToTarget(use, cast.MainTarget ? cast.MainTarget->TargetHero.As<UnitControl>() : nullptr);
    if (skill->Type() == SkillType::ActiveSkill || skill->Type() == SkillType::TriggerSkill) ShowSimpSkillCutIn(use);
    if (use.IsAce()) co_await AceSkillShow(use, cast);
    // This routine ends once the timeline has started. The rest of the action runs from this
    // callback in a routine of its own, and only if the window is still loaded and visible by
    // then.
    timeline->ClipEndAction = {this, [this, use](TimelineEditor&) {
                                   if (_loadInfo && Object().IsVisible()) Start(TimelineEnd(use));
                               }};
    PlayTimeline(timeline, cast);
}

TimelineEditorParameter BattleWnd::TimelineParamter(const Handle<UnitControl>& attacker) {
    return AudibleCast(*this, attacker);
}

AudioHandle BattleWnd::PlayAudio(const AudioInfo& info) {
    return PlayTimelineAudio(info);
}

TimelineEditorParameter BattleWnd::CastOf(const SkillUse& use, const Guid& target) {
    TimelineEditorParameter cast = TimelineParamter(use.Attacker);
    for (const TargetResults& results : ByTarget(use.DefenderInfos)) {
        const Handle<UnitControl> view = GetUnitControl(results.Target);
        // A target without a view drops out of the show only; its entries remain in DefenderInfos
        // and still reach the model.
        if (!view) continue;
        // Of several amounts the last is shown; the bar is put right after the skill.
        DamageInfo shown;
        // Two attacks of 80 and 120 on one target show 120. A target that only gets a buff stays
        // in the cast with a default DamageInfo.
        for (const DamageInfo& info : results.Infos) {
            if (info.Effect == Effect::Attack || info.Effect == Effect::Recover_HP) shown = info;
        }
        TargetInfo::PlayAction count;
        // Only the attacks of an ace skill feed the running total; heals and other skills get an
        // empty action.
        if (use.IsAce() && shown.Effect == Effect::Attack) count = {this, [this](int64_t damage, auto...) { AddToTotalDamage(damage); }};
        auto info = std::make_shared<TargetInfo>(view, shown.Value, BattleJumpDamageInfo::Of(shown), count);
        if (results.Target == target) {
            cast.MainTarget = info;
        } else {
            cast.AffectedTargets.Add(info);
        }
    }
    // If the chosen target has no view, the first affected one takes its place. With A and B
    // affected, A becomes the main target and is removed from the list, so that it is not shown
    // twice, and B stays.
    if (!cast.MainTarget && !cast.AffectedTargets.IsEmpty()) {
        cast.MainTarget = cast.AffectedTargets[0];
        cast.AffectedTargets.RemoveAt(0);
    }
    return cast;
}

// Does nothing for an empty path or a template already kept. A failed load stores nothing, so the
// next use of the skill tries again.
Routine BattleWnd::LoadSkillObj(Text skillPath) {
    if (skillPath.IsEmpty() || SkillObj(skillPath)) co_return;
    auto load = co_await AssetLoader::LoadAsync<Template>(GameDefine::SkillPath(skillPath));
    if (!load.GetAsset()) co_return;
    _skillObjs[skillPath] = load.GetAsset();
    // The hold has to outlive this routine along with the template it belongs to.
    _holds.Add(load.Hold());
}

Asset<Template> BattleWnd::SkillObj(const Text& skillPath) const {
    // Looked up with find, since the index operator would add an empty entry and cannot be used in
    // a const method. Null means not loaded.
    auto found = _skillObjs.find(skillPath);
    return found == _skillObjs.end() ? nullptr : found->second;
}

// Returns null, with a log entry, when there is nothing to play. SkillAnimation then falls back to
// the plain show, and AceSkillShow leaves its opening out.
Handle<TimelineEditor> BattleWnd::CopyTimeline(const Asset<Template>& pattern, const Text& what) {
    // Without a player and its file it would never end.
    const Handle<SequencePlayer> player = pattern ? pattern->Root()->Get<SequencePlayer>() : nullptr;
    const Handle<TimelineEditor> timeline = player && player->file ? Duplicate<TimelineEditor>(pattern, this) : nullptr;
    if (timeline) {
        // The copy stays hidden until PlayTimeline, because the hop and the ace opening may run in
        // between.
        timeline->Hide();
    } else {
        LogManager::LogFormat("There is no timeline to play for \"{0}\".", what);
    }
    return timeline;
}

// The caller sets ClipEndAction before this call, since nothing else tells it that the timeline is
// over.
void BattleWnd::PlayTimeline(const Handle<TimelineEditor>& timeline, const TimelineEditorParameter& cast) {
    timeline->Show();
    timeline->Object().SetLayerBelow(Object().Layer());
    timeline->SetData(cast);
    timeline->Play();
}

Routine BattleWnd::MoveToTarget(SkillUse use, Handle<UnitControl> mainTarget) {
    const float reach = use.Skill->Xml().AttackDistance;
    // Against several enemies the attacker goes to the origin with no hit distance, not to one of
    // them. If neither case applies he stays where he is, IsSkillMove is not set, and TimelineEnd
    // has no way back to play.
    if (AimsAtSeveralEnemies(*use.Skill)) {
        co_await SkillMoveShow(use.Attacker, Vector3::Zero, 0, reach);
    } else if (use.Skill->TargetType() == SkillTargetType::Enemy_One && mainTarget) {
        co_await SkillMoveShow(use.Attacker, mainTarget->Object().Position(), mainTarget->HitDistance(), reach);
    }
}

Routine BattleWnd::SkillMoveShow(Handle<UnitControl> attacker, Vector3 targetPosition, float targetHitDistance, float skillDistance) {
    const float from = attacker->Object().Position().X;
    // Keeps the attacker on the side he comes from. From X -5 to a target at 3, with hit distance
    // 1 and skill distance 2, side is -1 and he stops at 3 - 3 = 0; coming from the right he would
    // stop at 6. With equal X he lands on the target's own X.
    const float side = from > targetPosition.X ? 1.0f : from < targetPosition.X ? -1.0f : 0.0f;
    const Vector3 stop = targetPosition + Vector3(side * (targetHitDistance + skillDistance), 0, -0.01f);
    // TimelineEnd reads this mark to decide whether the unit must hop back.
    attacker->IsSkillMove = true;
    co_await attacker->Hop(stop, _skillMoveTime, _skillMoveHight);
}

// The unit faces about for the way home and is turned again on arrival, so the two flips cancel
// out. It returns to InitialPosition, wherever the hop had taken it.
Routine BattleWnd::SkillMoveBack(Handle<UnitControl> unit) {
    unit->SetInitialFlipX(!unit->InitialFlipX);
    co_await unit->Hop(unit->InitialPosition, _skillMoveTime, _skillMoveHight);
    unit->SetInitialFlipX(!unit->InitialFlipX);
    unit->IsSkillMove = false;
}

Routine BattleWnd::AceSkillShow(SkillUse use, TimelineEditorParameter cast) {
    Array<Guid> targets;
    for (const DamageInfo& info : use.DefenderInfos) targets.Add(info.TargetUID());
    for (const Handle<UnitControl>& view : AllUnits()) {
        view->SkillShowCheckHide(use.Attacker, targets);
        view->HideKeepBuffEffect();
    }
    // The cut-in runs beside the opening timeline. Both must be over before this routine ends,
    // since the skill's own timeline starts right after it.
    const RoutineHandle cutIn = Start((use.Attacker->IsLeft() ? _leftAceSkillCutIn : _rightAceSkillCutIn)->Play(use.Attacker));
    if (Handle<TimelineEditor> before = CopyTimeline(SkillObj(_aceSkillBeforeShowPath), _aceSkillBeforeShowPath)) {
        // Shared with the callback, which belongs to the timeline and may outlive this routine's
        // locals. It starts as false.
        auto hasEnded = std::make_shared<bool>();
        before->ClipEndAction = {this, [hasEnded](TimelineEditor&) { *hasEnded = true; }};
        PlayTimeline(before, cast);
        co_await Until {[&] { return *hasEnded; }};
    }
    co_await cutIn;
}

// Stands in for the timeline: a cast pose held for two seconds by a boss and one by others, then
// all numbers at once. Unlike CastOf, it shows each attack and heal entry, not just the last for a
// target.
Routine BattleWnd::SkillSimpleShow(SkillUse use) {
    use.Attacker->SetCast();
    ShowSimpSkillCutIn(use);
    co_await Seconds {use.Attacker->IsBoss() ? 2.0 : 1.0};
    use.Attacker->SetWait();
    for (const DamageInfo& info : use.DefenderInfos) {
        const Handle<UnitControl> view = GetUnitControl(info.TargetUID());
        if (!view) continue;
        if (info.Effect == Effect::Recover_HP) view->PlayRecoverHP(info.Value, 1, true, BattleJumpDamageInfo::Of(info));
        if (info.Effect != Effect::Attack) continue;
        if (use.IsAce()) AddToTotalDamage(info.Value);
        view->PlayJumpDamage(info.Value, 1, true, BattleJumpDamageInfo::Of(info));
    }
    co_await TimelineEnd(use);
}

void BattleWnd::ShowSimpSkillCutIn(const SkillUse& use) {
    const bool isLeft = use.Attacker->IsLeft();
    const Handle<SkillCutIn> banner = Duplicate(isLeft ? _leftSkillCutInTemplate : _rightSkillCutInTemplate,
                                                isLeft ? _leftskillCutInParent : _rightSkillCutInParent, Vector3::Zero);
    // The unit and skill are filled in before Show, so the copy does not appear without them.
    banner->Unit = use.Attacker;
    banner->Skill = use.Skill;
    banner->Show();
}

void BattleWnd::AddToTotalDamage(int64_t damage) {
    _totalSkillDmg->Show();
    // Adds and shows the new sum in one step: hits of 120 and 80 show 120, then 200.
    // SkillAnimation sets the sum back to 0 for each skill.
    _totalSkillDmgVal->SetIntegers(_totalDamage += damage);
}

// There are no results to show or apply here, but the action still has to be closed like a normal
// one.
Routine BattleWnd::UseSkillDontActive(Ref<BattleUnit> attacker, Ref<SkillInfo> skill) {
    _model->AfterUseSkillWithDontActive(attacker, skill);
    co_await FinishAction(attacker->UniqueId, skill);
}

// Both kinds of show end here. The attacker is back in place before the buffs play, and the model
// takes the results only after that, so the field shows the state before the skill until the
// animations are done.
Routine BattleWnd::TimelineEnd(SkillUse use) {
    Reset();
    if (use.Attacker->IsSkillMove) co_await SkillMoveBack(use.Attacker);
    for (const Handle<UnitControl>& view : AllUnits()) view->TimelineEnd();
    co_await SkillAndBuffAnimation(use.DefenderInfos);
    _totalSkillDmg->Hide();
    _model->AfterUseSkill(use.Attacker->Unit(), use.Skill, use.DefenderInfos, use.IsCoverAttack);
    _model->RecordBattleOrder(OrderType::After_Unit_Use_Skill);
    co_await FinishAction(use.Attacker->UniqueId(), use.Skill);
}

// Views are brought up to date with the model first, then deaths are played, and only then is the
// action reported as finished and the battle judged.
Routine BattleWnd::FinishAction(Guid attacker, Ref<SkillInfo> skill) {
    UpdateAllUnit();
    co_await CheckDead(true);
    _roundActionControl->SetSkillShowEnd(attacker, skill);
    AfterActionRuling();
}

Routine BattleWnd::SkillAndBuffAnimation(Array<DamageInfo> defenderInfos) {
    // Each sound plays at most once per skill, however many targets get such a buff.
    if (AddsBuff(defenderInfos, BuffType::Positive)) PlayAudio({.Clip = _positiveBuffSound});
    if (AddsBuff(defenderInfos, BuffType::Negative)) PlayAudio({.Clip = _negativeBuffSound});
    float longestDelay = 0;
    for (const TargetResults& results : ByTarget(defenderInfos)) {
        const Handle<UnitControl> view = GetUnitControl(results.Target);
        // A dead or missing view gets no effects. RoundBuffAnimation below asks only whether the
        // view exists.
        if (!view || !view->IsAlive()) continue;
        view->ResetPlaySkillEffectAndBuffTimes();
        for (const DamageInfo& info : results.Infos) {
            // Attacks and heals are left out because the timeline or the plain show has already
            // played them.
            switch (info.Effect) {
                case Effect::Recover_ST:
                case Effect::Dec_ST: view->PlaySTChange(info); break;
                case Effect::Add_Buff: longestDelay = std::max(longestDelay, view->PlayAddBuff(info)); break;
                case Effect::Skill_CD_Dec: view->PlaySkillCDDec(info); break;
                case Effect::Remove_Buff: view->PlayRemoveBuff(info); break;
                default: break;
            }
        }
        // Spreads the targets over successive frames.
        co_await NextFrame {};
    }
    // Waits for the longest delay, not their sum: buffs of 0.4 and 0.9 seconds hold the action for
    // 0.9.
    if (longestDelay > 0) co_await Seconds {longestDelay};
}

Routine BattleWnd::RoundBuffAnimation(Array<DamageInfo> infos) {
    for (const TargetResults& results : ByTarget(infos)) {
        const Handle<UnitControl> view = GetUnitControl(results.Target);
        if (!view) continue;
        view->ResetPlaySkillEffectAndBuffTimes();
        for (const DamageInfo& info : results.Infos) {
            switch (info.Effect) {
                // No timeline has shown these amounts, so changes of HP are played here as well.
                case Effect::Dec_HP: view->PlayDecHP(info); break;
                case Effect::Recover_ST: view->PlaySTChange(info); break;
                case Effect::Recover_HP: view->PlayRecoverHP(info); break;
                default: break;
            }
        }
        co_await NextFrame {};
    }
}

Routine BattleWnd::DeadAnimation(Array<DeadUnit> deadUnits) {
    // Without deaths the closing half second is skipped too.
    if (deadUnits.IsEmpty()) co_return;
    for (const DeadUnit& dead : deadUnits) {
        // Started on the view and not awaited, so several deaths overlap, each beginning a frame
        // after the last.
        if (Handle<UnitControl> view = GetUnitControl(dead.UniqueId)) view->Start(view->DeadAnimation());
        co_await NextFrame {};
    }
    co_await Seconds {0.5};
}

void BattleWnd::ShowBuffInfo(const Ref<BattleUnit>& unit) {
    // Buff details open only while no battle action is playing.
    if (unit && !_battlePlaying) _buffInfoWnd->Open(unit);
}

}  // namespace game
