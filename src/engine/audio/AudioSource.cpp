#include "engine/audio/AudioSource.h"

#include "engine/audio/MediaReader.h"
#include "engine/audio/Mixer.h"
#include "engine/scene/SceneObject.h"

namespace engine {

COMPONENT_FIELDS(AudioSource, As("clip", _clip), As("loop", _loop), As("mute", _mute), As("pitch", _pitch), As("volume", _volume))
COMPONENT_OPERATIONS(AudioSource, Play, Stop, Pause, Resume)
COMPONENT_FIELDS(AudioListener)

AudioSource::AudioSource() : _voice(std::make_shared<Voice>()) {}

void AudioSource::Apply() {
    Mixer::With(_voice, [&](Voice& voice) {
        voice.IsLooping = _loop;
        voice.Volume = _mute ? 0 : _volume;
        voice.Pitch = _pitch;
    });
}

void AudioSource::SetClip(Asset<AudioClip> clip) {
    if (clip == _clip) return;
    Stop();
    _clip = std::move(clip);
}

void AudioSource::SetLoop(bool loop) {
    _loop = loop;
    Apply();
}

void AudioSource::SetMute(bool mute) {
    _mute = mute;
    Apply();
}

void AudioSource::SetPitch(float pitch) {
    _pitch = pitch > 0 ? pitch : 0;
    Apply();
}

void AudioSource::SetVolume(float volume) {
    _volume = volume > 0 ? std::min(volume, 1.0f) : 0;
    Apply();
}

double AudioSource::Position() const {
    return Mixer::With(_voice, [](Voice& voice) { return voice.Place; }) / MediaReader::SampleRate;
}

void AudioSource::SetPosition(double seconds) {
    double end = _clip ? _clip->Seconds() : 0;
    double place = seconds > 0 ? std::min(seconds, end) * MediaReader::SampleRate : 0;
    Mixer::With(_voice, [&](Voice& voice) { voice.Place = place; });
}

void AudioSource::Play() {
    if (!_clip) return;
    if (!IsActive()) return Log::Warning(Object().Name() + ": a hidden object plays no sound.");
    Apply();
    _isPaused = false;
    Mixer::With(_voice, [&](Voice& voice) {
        voice.Clip = _clip;
        voice.IsPlaying = true;
    });
}

void AudioSource::Stop() {
    _isPaused = false;
    Mixer::With(_voice, [](Voice& voice) {
        voice.IsPlaying = false;
        voice.Place = 0;
    });
}

void AudioSource::Pause() {
    Mixer::With(_voice, [&](Voice& voice) { _isPaused |= std::exchange(voice.IsPlaying, false); });
}

void AudioSource::Resume() {
    if (_isPaused) Play();
}

bool AudioSource::IsPlaying() const {
    return Mixer::With(_voice, [](Voice& voice) { return voice.IsPlaying; });
}

}  // namespace engine
