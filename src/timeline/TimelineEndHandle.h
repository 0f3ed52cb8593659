#pragma once

#include "timeline/NXPlayableAsset.h"
#include "timeline/TargetInfo.h"

namespace game {

/// Puts one group of units back to rest. Each kind of change is undone once, at the timeline's end clip. If the last clip of that kind
/// ends no earlier, it is undone after that clip's last change.
class TimelineEndProcessor {
public:
    TimelineEndProcessor(Array<Handle<SkillHero>> heros, float repelDistance) : _heroes(std::move(heros)), _repelDistance(repelDistance) {}

    void SetTimelineEndTime(double time) { _timelineEndTime = time; }
    /// Keeps the clip if it ends later than those of its kind before it.
    void SetClip(const UnitChangeAsset& clip, double end);
    /// Runs after the last change that the clip makes.
    void Check(const UnitChangeAsset& clip) const;
    void TimelineEnd() const;

private:
    struct LastClip {
        const UnitChangeAsset* Asset = nullptr;  // only compared
        double End = 0;
    };

    Array<Handle<SkillHero>> _heroes;
    float _repelDistance;
    double _timelineEndTime = 0;
    std::array<LastClip, size_t(UnitChange::ShadowScale) + 1> _lastClips;

    void Reset(UnitChange change) const;
};

/// Puts all units of a timeline back to rest, in three groups.
class TimelineEndHandle {
public:
    /// The targets come to rest `repelDistance` beside their places.
    TimelineEndHandle(const TimelineData& timeline, const Handle<SkillHero>& attacker, const std::shared_ptr<TargetInfo>& mainTarget,
                      const TargetList& affectedTargets, float repelDistance);

    void Check(const UnitChangeAsset& clip);
    void TimelineEnd();

private:
    TimelineEndProcessor _attacker, _mainTarget, _affectedTarget;

    Array<TimelineEndProcessor*> GroupsOf(TimelineEnum::HeroType type);
    void Note(const TimelineClip& clip);
};

}  // namespace game
