#pragma once

#include "timeline/NXPlayableAsset.h"
#include "timeline/TargetInfo.h"

namespace game {

/// Puts one group of units back to rest, once for each kind of change: at the timeline's end clip, or, when the last clip of that kind
/// lasts until then or longer, as that clip ends.
class TimelineEndProcessor {
public:
    TimelineEndProcessor(Array<Handle<SkillHero>> heros, float repelDistance) : _heros(std::move(heros)), _repelDistance(repelDistance) {}

    void SetTimelineEndTime(double time) { _timelineEndTime = time; }
    /// Keeps the clip when none of its kind ends as late.
    void SetClip(const UnitChangeAsset& clip, double end);
    /// The clip has ended.
    void Check(const UnitChangeAsset& clip) const;
    void TimelineEnd() const;

private:
    struct LastClip {
        const UnitChangeAsset* Asset = nullptr;  // only compared
        double End = 0;
    };

    Array<Handle<SkillHero>> _heros;
    float _repelDistance;
    double _timelineEndTime = 0;
    std::array<LastClip, size_t(UnitChange::ShadowScale) + 1> _lastClips;

    void Reset(UnitChange change) const;
};

/// The same for all units of a timeline.
class TimelineEndHandle {
public:
    /// The targets come to rest `repelDistance` beside their places.
    TimelineEndHandle(const TimelineData& timeline, const Handle<SkillHero>& attacker, const std::shared_ptr<TargetInfo>& mainTarget,
                      const TargetList& affectedTargets, float repelDistance);

    /// The clip has ended.
    void Check(const UnitChangeAsset& clip);
    /// The end clip has come.
    void TimelineEnd();

private:
    TimelineEndProcessor _attacker, _mainTarget, _affectedTarget;

    Array<TimelineEndProcessor*> GroupsOf(TimelineEnum::HeroType type);
    void Note(const TimelineClip& clip);
};

}  // namespace game
