#pragma once

#include "engine/audio/Mixer.h"
#include "engine/scene/Component.h"

namespace engine {

/// Plays a clip until that ends or the object is hidden. The scale of the game's time does not change its speed.
class AudioSource final : public Component {
    COMPONENT(AudioSource)

public:
    Asset<AudioClip> clip;  // of the next `Play`
    bool loop = false, mute = false;
    float pitch = 1, volume = 1;

    /// Plays the clip from `Position` on. A hidden object plays nothing.
    void Play();
    void Stop() { _voice.Stop(); }
    void Pause() { _voice.Pause(); }
    void Resume() { _voice.Resume(); }
    /// False while paused.
    bool IsPlaying() const { return _voice.IsPlaying(); }
    /// In seconds; 0 once the clip has ended or was stopped.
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
