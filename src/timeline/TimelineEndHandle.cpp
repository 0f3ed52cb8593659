/*
 * Decides when each kind of change to a unit is undone, and undoes it. The constructor scans the
 * clips and notes, for each group of units, the last clip of each kind and the time of the
 * timeline's end. Later, `Check` and `TimelineEnd` share the resets by opposite conditions. A kind
 * that has no clip, or whose last clip ends before the end time, is reset by `TimelineEnd`; the
 * others wait for the `Check` of their last clip.
 */
#include "timeline/TimelineEndHandle.h"

#include "timeline/SkillHero.h"
#include "timeline/clips/OtherTimelineEnd.h"

namespace game {
namespace {

/// By `UnitChange`.
constexpr void (*kResets[])(SkillHero&, float repelDistance) {
    // The place in this table is the number of the `UnitChange`, so both must keep the same order.
    [](SkillHero& hero, float) { hero.ResetAction(); },
    [](SkillHero& hero, float) { hero.ResetColor(); },
    [](SkillHero& hero, float repelDistance) { hero.ResetMove(repelDistance); },
    [](SkillHero& hero, float) { hero.ResetRotation(); },
    [](SkillHero& hero, float) { hero.ResetScale(); },
    [](SkillHero& hero, float) { hero.ResetShadowAlpha(); },
    [](SkillHero& hero, float) { hero.ResetShadowMove(); },
    [](SkillHero& hero, float) { hero.ResetShadowScale(); },
};

/// Moments that differ only by rounding errors count as equal.
bool IsBefore(double moment, double other) {
    auto a = static_cast<float>(moment), b = static_cast<float>(other);
    // The second bound keeps the tolerance above zero. Without it, two moments at 0 would pass the
    // `>=` test and count as different. Near 2 the tolerance is about 0.000002.
    float tolerance = std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
    return b - a >= tolerance;
}

}  // namespace

void TimelineEndProcessor::SetClip(const UnitChangeAsset& clip, double end) {
    LastClip& last = _lastClips[size_t(clip.Change())];
    // On a tie the clip noted first stays.
    if (!last.Asset || IsBefore(last.End, end)) last = {&clip, end};
}

void TimelineEndProcessor::Check(const UnitChangeAsset& clip) const {
    const LastClip& last = _lastClips[size_t(clip.Change())];
    // With an end time of 3, a last clip ending at 3.4 resets here, while one ending at 2.5 leaves
    // the reset to `TimelineEnd`.
    if (last.Asset == &clip && !IsBefore(last.End, _timelineEndTime)) Reset(clip.Change());
}

void TimelineEndProcessor::TimelineEnd() const {
    for (size_t change = 0; change < _lastClips.size(); ++change) {
        const LastClip& last = _lastClips[change];
        if (!last.Asset || IsBefore(last.End, _timelineEndTime)) Reset(UnitChange(change));
    }
}

void TimelineEndProcessor::Reset(UnitChange change) const {
    for (const Handle<SkillHero>& hero : _heroes) {
        if (hero) kResets[size_t(change)](*hero, _repelDistance);
    }
}

TimelineEndHandle::TimelineEndHandle(const TimelineData& timeline, const Handle<SkillHero>& attacker,
                                     const std::shared_ptr<TargetInfo>& mainTarget, const TargetList& affectedTargets, float repelDistance)
    : _attacker({attacker}, 0),
      _mainTarget(HerosOf({mainTarget}), repelDistance),
      _affectedTarget(HerosOf(affectedTargets), repelDistance) {
    for (const TimelineTrack& track : timeline.Tracks) {
        // A noted clip can hold back a reset until its own `Check`, so muted ones must not be
        // noted.
        if (track.Muted) continue;
        for (const TimelineClip& clip : track.Clips) Note(clip);
    }
}

void TimelineEndHandle::Note(const TimelineClip& clip) {
    if (auto change = clip.Asset.As<UnitChangeAsset>(); change && change->IsPlay) {
        for (TimelineEndProcessor* group : GroupsOf(change->HeroType)) group->SetClip(*change, clip.End);
    } else if (auto end = clip.Asset.As<clips::OtherTimelineEnd>(); end && end->IsPlay) {
        double time = end->PlayMode == TimelineEnum::PlayMode::AtEnd ? clip.End : clip.Start;
        // May run before or after the `SetClip` calls, since the end time is compared only in
        // `Check` and `TimelineEnd`. Of several end clips, the last one visited counts.
        for (TimelineEndProcessor* group : {&_attacker, &_mainTarget, &_affectedTarget}) group->SetTimelineEndTime(time);
    }
}

Array<TimelineEndProcessor*> TimelineEndHandle::GroupsOf(TimelineEnum::HeroType type) {
    using enum TimelineEnum::HeroType;
    switch (type) {
        case Caster: return {&_attacker};
        case MainTarget: return {&_mainTarget};
        case AffectedTargets: return {&_affectedTarget};
        case MainAndAffectedTargets: return {&_mainTarget, &_affectedTarget};
    }
    return {};
}

void TimelineEndHandle::Check(const UnitChangeAsset& clip) {
    // Each group decides for itself: a clip for both target groups can be the last of its kind in
    // one and not in the other.
    for (TimelineEndProcessor* group : GroupsOf(clip.HeroType)) group->Check(clip);
}

void TimelineEndHandle::TimelineEnd() {
    for (TimelineEndProcessor* group : {&_attacker, &_mainTarget, &_affectedTarget}) group->TimelineEnd();
}

}  // namespace game
