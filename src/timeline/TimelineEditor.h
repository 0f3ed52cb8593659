#pragma once

#include "engine/timeline/SequencePlayer.h"
#include "timeline/AudioInfo.h"
#include "timeline/MapInfo.h"
#include "timeline/ObjectInfo.h"
#include "timeline/TimelineEndHandle.h"

namespace game {

/// Where a timeline plays, and with whom. Everything may be left out.
struct TimelineEditorParameter {
    Handle<game::MapInfo> MapInfo;
    Handle<SkillHero> Attacker;
    std::shared_ptr<TargetInfo> MainTarget;
    /// Without the main target.
    TargetList AffectedTargets;
    /// How far repel clips push the targets, who then stay there.
    float TargetMove = 0;
    Func<AudioHandle(const AudioInfo&)> PlayAudioAction;
    Action<const AudioHandle&> PauseAudioAction, ResumeAudioAction, StopAudioAction;
};

/// Plays the performance of a skill; a `SequencePlayer` stands beside it. A copy of the template plays once:
///
///     auto editor = Duplicate<TimelineEditor>(skillTemplate, this);
///     editor->Object().SetLayerBelow(Object().Layer());
///     editor->ClipEndAction = {this, [this](TimelineEditor&) { GoOn(); }};
///     if (editor->SetData({.MapInfo = map, .Attacker = attacker, .MainTarget = target})) editor->Play();
///
/// It owns whatever its clips make. When it has run out, or is stopped, hidden or destroyed, it removes all that and itself.
class TimelineEditor final : public Component {
    COMPONENT(TimelineEditor)

public:
    /// Runs when it is deleted.
    Action<TimelineEditor&> EndAction;
    /// Runs once: at the end clip, with the units at rest, while the rest may still play out. When no end clip comes and there is no
    /// `EndAction` it runs at the deletion, and the units are as the clips have left them.
    Action<TimelineEditor&> ClipEndAction;

    /// False, with a warning, when there is no sequence player: then nothing will play or end.
    bool SetData(const TimelineEditorParameter& parameter);
    void Play();
    /// Inserted timelines, ghosts and outlines end for good, and running hit clips show all that they have left.
    void Pause(bool hideObject);
    void Resume();
    void Stop();

    bool Stopped() const { return _stopped; }
    bool Pasue() const { return _paused; }
    /// Stopped, paused or on its way out: a clip that gets its end call now has not reached its end.
    bool IsHalted() const { return _stopped || _paused || !Object().IsVisible(); }
    /// In seconds; it stays where the timeline has stopped.
    double PlayTime() const { return Director ? Director->Time() : _playTime; }
    int32_t PlayFrame() const;

    // The rest is for clips. Units and targets:

    const Handle<SkillHero>& Attacker() const { return _parameter.Attacker; }
    const std::shared_ptr<TargetInfo>& MainTarget() const { return _parameter.MainTarget; }
    const TargetList& AffectedTargets() const { return _parameter.AffectedTargets; }
    /// The main target first.
    const TargetList& Targets() const { return _targets; }
    /// Those that are there.
    TargetList TargetsOf(TimelineEnum::DamageTargetType type) const;
    /// One for each place of the list that the type names, also where that has no unit.
    Array<Handle<SkillHero>> UnitsOf(TimelineEnum::HeroType type) const;
    /// The unit at this place; empty when there is none.
    Handle<SkillHero> UnitOf(TimelineEnum::HeroType type, uint32_t index = 0) const;
    /// Timelines are written for a caster who looks to the left; for one who looks to the right, clips mirror their offsets.
    bool IsFlipShow() const;
    float GetRepelX() const { return IsFlipShow() ? _parameter.TargetMove : -_parameter.TargetMove; }
    Vector3 GetTargetWorldCenter() const;
    Vector3 GetAttackerAndMainTargetWorldCenter() const;
    /// `offset` is asked with each unit's place in its list.
    void SetUnitShake(TimelineEnum::ShakeTargetType type, const std::function<Vector3(uint32_t)>& offset) const;
    /// A clip that changes units has ended.
    void CheckUnit(const UnitChangeAsset& clip);
    void ClipTimelineEnd();

    // The stage

    const Handle<MapInfo>& Map() const { return _parameter.MapInfo; }
    Handle<SceneObject> BattlePlayerTransform() const { return Map() ? Map()->BattleLayerParent : nullptr; }
    Handle<SceneObject> CameraTransform() const { return Map() ? Map()->CameraTransform() : nullptr; }
    /// The units turn with the camera.
    void SetCameraLocalAngle(Vector3 angle) const;
    const game::FogInfo& FogInfo() const { return _fogInfo; }

    // Effects, in groups by their keys

    /// Destroys the group that had the key.
    void RecordObject(const Text& key, ObjectGroup objects);
    void ObjectRemove(const Text& key, TimelineEnum::ObjectRemoveMode mode);
    ObjectGroup GetObjectInfos(const Text& key) const;
    // Of the first object of the group.
    Vector3 GetObjectPosition(const Text& objectId) const;
    Handle<SceneObject> GetObjectParent(const Text& objectId) const;

    // Ghosts and outlines; removing one destroys it.
    void AddUnitEffect(const Handle<Component>& effect) { _unitEffects.Add(effect); }
    void RemoveUnitEffect(const Handle<Component>& effect);

    // Inserted timelines

    /// What one of them is bound with.
    TimelineEditorParameter Parameter() const;
    void RecordInsertTimeline(const Handle<TimelineEditor>& inserted) { _insertTimelines.Add(inserted); }
    void RemoveInsertTimeline(const Handle<TimelineEditor>& inserted);
    /// Units, stage and time scale as if nothing had played.
    void InserTimelineStartReset() const;

    // Sound

    AudioHandle PlayAudio(const AudioInfo& info);
    void StopAudio(const AudioHandle& handle);

protected:
    void OnDestroyed() override { Stop(); }

private:
    struct Sound {
        AudioHandle Handle;
        bool Loops;
    };

    Handle<SequencePlayer> Director;
    TimelineEditorParameter _parameter;
    TargetList _targets;
    game::FogInfo _fogInfo;
    std::optional<TimelineEndHandle> _timelineEndHandle;
    double _playTime = 0, _frameRate = 0;
    bool _stopped = false, _paused = false, _isExecutedClipEnd = false;

    std::map<Text, ObjectGroup> _objectInfoGroups;
    Array<Handle<Component>> _unitEffects;
    Array<Handle<TimelineEditor>> _insertTimelines;
    Array<Sound> _audioObjs;

    void Delete();
    void DeleteSounds();
    /// The attacker, then the targets.
    Array<Handle<SkillHero>> PresentUnits() const;
    ObjectGroup AllObjects() const;
    Routine FadeOut(Text key, ObjectGroup group);
    void DestroyGroup(const Text& key, const ObjectGroup& group);
};

}  // namespace game
