#include "engine/audio/AudioSource.h"

#include "engine/scene/SceneObject.h"

namespace engine {

COMPONENT_FIELDS(AudioSource, clip, loop, mute, pitch, volume)
COMPONENT_OPERATIONS(AudioSource, Play, Stop, Pause, Resume)
COMPONENT_FIELDS(AudioListener)

void AudioSource::Play() {
    if (!clip) return;
    if (!IsActive()) return Log::Warning(Object().Name() + ": a hidden object plays no sound.");
    OnLateFrame();
    _voice.Play(clip);
}

void AudioSource::OnLateFrame() {
    _voice.Set({.Volume = mute ? 0 : volume, .Pitch = pitch, .Loops = loop});
}

}  // namespace engine
