/*
 * Runs one performance from set-up to clean-up. SetData must succeed before Play, since it finds
 * the sequence player and subscribes Stop to its end. Pause and Resume are passed on to inserted
 * timelines and sounds. Stop takes effect once and leads to Delete, which takes down what the
 * clips recorded here, calls the end callback and destroys the object. ClipTimelineEnd and Delete
 * share `_isExecutedClipEnd`, so ClipEndAction runs at most once.
 */
#include "timeline/TimelineEditor.h"

#include "engine/audio/AudioSource.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Utility.h"
#include "timeline/SkillHero.h"

namespace game {

COMPONENT_FIELDS(TimelineEditor)

bool TimelineEditor::SetData(const TimelineEditorParameter& parameter) {
    _director = Object().Get<SequencePlayer>();
    if (!_director) {
        Log::Warning(Format("The timeline {0} has no SequencePlayer.", Object().Name()));
        return false;
    }
    _director->Stopped.Add({this, &TimelineEditor::Stop});
    _frameRate = _director->FrameRate();
    _parameter = parameter;
    _fogInfo.SetData();
    // Without a main target no entry is added, so the first of `_targets` is then an affected
    // target.
    if (MainTarget()) _targets.Add(MainTarget());
    _targets.AddRange(AffectedTargets());
    if (_director->file) _timelineEndHandle.emplace(_director->Timeline(), Attacker(), MainTarget(), AffectedTargets(), GetRepelX());
    return true;
}

void TimelineEditor::Play() {
    if (_director) _director->Play();
}

void TimelineEditor::Pause(bool hideObject) {
    if (!_director || _paused) return;
    // Set before the player pauses, so that clips ending because of it already find IsHalted true.
    _paused = true;
    _director->Pause();
    if (hideObject) {
        for (const auto& object : AllObjects()) object->Pause();
    }
    // Loops over a copy, because inserted timelines may be taken off the list meanwhile.
    for (const Handle<TimelineEditor>& inserted : Array(_insertTimelines)) {
        if (inserted) inserted->Pause(hideObject);
    }
    for (const Sound& sound : Array(_audioObjs)) _parameter.PauseAudioAction(sound.Handle);
}

void TimelineEditor::Resume() {
    if (!_director || !_paused) return;
    _paused = false;
    _director->Resume();
    for (const auto& object : AllObjects()) object->Resume();
    for (const Handle<TimelineEditor>& inserted : Array(_insertTimelines)) {
        if (inserted) inserted->Resume();
    }
    for (const Sound& sound : Array(_audioObjs)) _parameter.ResumeAudioAction(sound.Handle);
}

// Every end comes through here, also when the sequence player stops by itself.
void TimelineEditor::Stop() {
    if (!_director || _stopped) return;
    // Set first, because the player's Stopped event and OnDestroyed can lead back here.
    _stopped = true;
    // Kept for PlayTime, which falls back to it once the player is gone.
    _playTime = _director->Time();
    _director->Stop();
    Delete();
}

int32_t TimelineEditor::PlayFrame() const {
    // Rounds up: at 30 frames a second, 0.51 seconds make 15.3, which gives frame 16.
    return Utility::Truncate<int32_t>(std::ceil(PlayTime() * _frameRate));
}

void TimelineEditor::Delete() {
    // A fade that still waits would otherwise go on with objects destroyed below.
    StopRoutines();
    for (const auto& object : AllObjects()) object->Destroy();
    _objectInfoGroups.clear();
    for (const Handle<Component>& effect : Array(_unitEffects)) RemoveUnitEffect(effect);
    // The member is emptied first, so a call to RemoveInsertTimeline while these stop can't
    // disturb the loop.
    for (const Handle<TimelineEditor>& inserted : std::exchange(_insertTimelines, {})) {
        if (inserted) inserted->Stop();
    }
    DeleteSounds();
    for (const Handle<SkillHero>& unit : PresentUnits()) unit->RemoveUnitAction(this);
    _fogInfo.Resume();
    Guard(ClassName(), "EndAction", [this] {
        if (EndAction) return EndAction(*this);
        if (std::exchange(_isExecutedClipEnd, true)) return;
        ClipEndAction(*this);
    });
    Object().Destroy();
}

void TimelineEditor::DeleteSounds() {
    // Sounds that don't loop play to their end.
    for (const Sound& sound : std::exchange(_audioObjs, {})) {
        if (sound.Loops) _parameter.StopAudioAction(sound.Handle);
    }
    // The template's own sources would be heard until the end of the frame.
    for (const Handle<AudioSource>& source : Object().AllBelow<AudioSource>(true)) source->mute = true;
}

void TimelineEditor::ClipTimelineEnd() {
    // The flag is set before the callback, so if that stops the editor, Delete doesn't call
    // ClipEndAction again.
    if (std::exchange(_isExecutedClipEnd, true)) return;
    if (_timelineEndHandle) _timelineEndHandle->TimelineEnd();
    ClipEndAction(*this);
}

void TimelineEditor::CheckUnit(const UnitChangeAsset& clip) {
    if (_timelineEndHandle) _timelineEndHandle->Check(clip);
}

void TimelineEditor::RemoveUnitEffect(const Handle<Component>& effect) {
    _unitEffects.RemoveIf([&](const Handle<Component>& other) { return other == effect; });
    if (effect) effect->Object().Remove(*effect);
}

TimelineEditorParameter TimelineEditor::Parameter() const {
    TimelineEditorParameter parameter = _parameter;
    // GetRepelX is then zero in the inserted timeline, which leaves the push to this one.
    parameter.TargetMove = 0;
    return parameter;
}

void TimelineEditor::RemoveInsertTimeline(const Handle<TimelineEditor>& inserted) {
    _insertTimelines.RemoveIf([&](const Handle<TimelineEditor>& other) { return other == inserted; });
}

void TimelineEditor::InserTimelineStartReset() const {
    for (const Handle<SkillHero>& unit : PresentUnits()) unit->Reset();
    if (Map()) Map()->Reset();
    Clock::SetScale(1);
}

AudioHandle TimelineEditor::PlayAudio(const AudioInfo& info) {
    AudioHandle handle = _parameter.PlayAudioAction(info);
    // DeleteSounds needs the loop flag to tell which sounds to cut off.
    _audioObjs.Add({handle, info.Loop});
    return handle;
}

void TimelineEditor::StopAudio(const AudioHandle& handle) {
    // A sound that isn't listed is still passed on to be stopped.
    auto kept = std::ranges::find(_audioObjs, handle, &Sound::Handle);
    if (kept != _audioObjs.end()) _audioObjs.RemoveAt(kept - _audioObjs.begin());
    _parameter.StopAudioAction(handle);
}

}  // namespace game
