#pragma once

#include "engine/timeline/SequencePlayer.h"
#include "timeline/AudioInfo.h"
#include "timeline/MapInfo.h"
#include "timeline/ObjectInfo.h"
#include "timeline/TimelineEndHandle.h"

namespace game {

/// Where a timeline plays, and with whom. All fields are optional.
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

/// Plays the performance of a skill, with the `SequencePlayer` of the same object. Each copy of the template plays once:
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
    /// Runs just before the editor destroys itself.
    Action<TimelineEditor&> EndAction;
    /// Runs once, at the end clip: the units are at rest, but other clips may still play. If no end clip comes, it runs in place of a
    /// missing `EndAction`, with the units as the clips have left them.
    Action<TimelineEditor&> ClipEndAction;

    /// False, with a warning, when there is no sequence player: then nothing will play or end.
    bool SetData(const TimelineEditorParameter& parameter);
    void Play();
    /// Running clips end their inserted timelines, ghosts, outlines and lights for good, and show all hits that are left. Effects play on
    /// unless `hideObject` is set.
    void Pause(bool hideObject);
    void Resume();
    void Stop();

    bool Stopped() const { return _stopped; }
    bool Pasue() const { return _paused; }
    /// True when stopped, paused or hidden: clips that end then are only interrupted.
    bool IsHalted() const { return _stopped || _paused || !Object().IsVisible(); }
    /// In seconds. It keeps its last value after the end.
    double PlayTime() const { return _director ? _director->Time() : _playTime; }
    int32_t PlayFrame() const;

    // The rest is for clips. Units and targets:

    const Handle<SkillHero>& Attacker() const { return _parameter.Attacker; }
    const std::shared_ptr<TargetInfo>& MainTarget() const { return _parameter.MainTarget; }
    const TargetList& AffectedTargets() const { return _parameter.AffectedTargets; }
    /// The main target first.
    const TargetList& Targets() const { return _targets; }
    /// Without null entries.
    TargetList TargetsOf(TimelineEnum::DamageTargetType type) const;
    /// The units that `type` names, with an empty entry for each that is missing.
    Array<Handle<SkillHero>> UnitsOf(TimelineEnum::HeroType type) const;
    /// One entry of `UnitsOf`; empty when there is none.
    Handle<SkillHero> UnitOf(TimelineEnum::HeroType type, uint32_t index = 0) const;
    /// True for a caster who looks to the right. Timelines are written for one who looks to the left, so clips then mirror their offsets.
    bool IsFlipShow() const;
    float GetRepelX() const { return IsFlipShow() ? _parameter.TargetMove : -_parameter.TargetMove; }
    Vector3 GetTargetWorldCenter() const;
    Vector3 GetAttackerAndMainTargetWorldCenter() const;
    /// Calls `offset` with each unit's index in `UnitsOf`.
    void SetUnitShake(TimelineEnum::ShakeTargetType type, const std::function<Vector3(uint32_t)>& offset) const;
    /// Clips that change units call this after their last change.
    void CheckUnit(const UnitChangeAsset& clip);
    /// The end clip calls this; only the first call counts.
    void ClipTimelineEnd();

    // The stage

    const Handle<MapInfo>& Map() const { return _parameter.MapInfo; }
    Handle<SceneObject> BattlePlayerTransform() const { return Map() ? Map()->BattleLayerParent : nullptr; }
    Handle<SceneObject> CameraTransform() const { return Map() ? Map()->CameraTransform() : nullptr; }
    /// Turns the camera, and the units towards it.
    void SetCameraLocalAngle(Vector3 angle) const;
    const game::FogInfo& FogInfo() const { return _fogInfo; }

    // Effects, in groups by their keys

    /// Destroys the group that had the key.
    void RecordObject(const Text& key, ObjectGroup objects);
    void ObjectRemove(const Text& key, TimelineEnum::ObjectRemoveMode mode);
    ObjectGroup GetObjectInfos(const Text& key) const;
    // Of the group's first object; else the world's origin, and no parent.
    Vector3 GetObjectPosition(const Text& objectId) const;
    Handle<SceneObject> GetObjectParent(const Text& objectId) const;

    // Ghosts and outlines; removing one destroys it.
    void AddUnitEffect(const Handle<Component>& effect) { _unitEffects.Add(effect); }
    void RemoveUnitEffect(const Handle<Component>& effect);

    // Inserted timelines

    /// For an inserted timeline: the same without `TargetMove`.
    TimelineEditorParameter Parameter() const;
    void RecordInsertTimeline(const Handle<TimelineEditor>& inserted) { _insertTimelines.Add(inserted); }
    void RemoveInsertTimeline(const Handle<TimelineEditor>& inserted);
    /// Resets units, stage and time scale.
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

    Handle<SequencePlayer> _director;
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
