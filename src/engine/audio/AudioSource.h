#pragma once

#include "engine/audio/Mixer.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays a clip, on real time whatever the scale. It ends with the clip, or when its object is hidden.
class AudioSource final : public Component {
    COMPONENT(AudioSource)

public:
    Asset<AudioClip> clip;  // of the next `Play`
    bool loop = false, mute = false;
    float pitch = 1, volume = 1;

    /// From `Position` on.
    void Play();
    void Stop() { _voice.Stop(); }
    void Pause() { _voice.Pause(); }
    void Resume() { _voice.Resume(); }
    /// False while paused.
    bool IsPlaying() const { return _voice.IsPlaying(); }
    /// In seconds. The beginning, once the clip has ended or was stopped.
    double Position() const { return _voice.Position(); }
    void SetPosition(double seconds) { _voice.SetPosition(seconds); }

protected:
    void OnLateFrame() override;
    void OnHidden() override { Stop(); }

private:
    Voice _voice;
};

/// Where sound is heard; there is one.
class AudioListener final : public Component {
    COMPONENT(AudioListener)
};

}  // namespace engine
