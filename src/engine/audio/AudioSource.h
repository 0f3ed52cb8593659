#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace engine {

struct Voice;

/// Plays a clip, on real time whatever the scale. It ends with the clip, or when its object is hidden.
class AudioSource final : public Component {
    COMPONENT(AudioSource)
public:
    AudioSource();

    const Asset<AudioClip>& Clip() const { return _clip; }
    /// Stops what played before.
    void SetClip(Asset<AudioClip> clip);
    bool Loops() const { return _loop; }
    void SetLoop(bool loop);
    bool IsMute() const { return _mute; }
    void SetMute(bool mute);
    /// A factor for speed and height, 0 or more.
    float Pitch() const { return _pitch; }
    void SetPitch(float pitch);
    float Volume() const { return _volume; }
    /// From 0 to 1
    void SetVolume(float volume);
    /// In seconds. The beginning, once the clip has ended or was stopped.
    double Position() const;
    void SetPosition(double seconds);

    /// From `Position` on.
    void Play();
    void Stop();
    void Pause();
    /// Goes on after `Pause`; does nothing otherwise.
    void Resume();
    /// False while paused.
    bool IsPlaying() const;

protected:
    void OnHidden() override { Stop(); }

private:
    Asset<AudioClip> _clip;
    bool _loop = false, _mute = false, _isPaused = false;
    float _pitch = 1, _volume = 1;
    std::shared_ptr<Voice> _voice;

    void Apply();
};

/// Where sound is heard; there is one.
class AudioListener final : public Component {
    COMPONENT(AudioListener)
};

}  // namespace engine
