#pragma once

#include "engine/audio/AudioClip.h"

namespace engine {

/// How a voice sounds.
struct VoiceSettings {
    float Volume = 1;  // from 0 to 1
    float Pitch = 1;   // a factor for speed and height, 0 or more
    bool Loops = false;
};

/// Plays one clip at a time. It may be let go of at any moment, and is silent then.
class Voice {
public:
    Voice();
    ~Voice() { Stop(); }
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    /// From `Position` on.
    void Play(const Asset<AudioClip>& clip);
    void Stop();
    void Pause();
    /// Goes on after `Pause`; does nothing otherwise.
    void Resume();
    /// False while paused, and after the end.
    bool IsPlaying() const;
    void Set(const VoiceSettings& settings);

    /// In seconds. The beginning, once the clip has ended or was stopped.
    double Position() const;
    void SetPosition(double seconds);

    struct State;

private:
    std::shared_ptr<State> _state;
    bool _isPaused = false;
};

/// Adds up what is played. Without a device, as in tests, the same voices move on by the clock and nothing is heard.
class Mixer {
public:
    /// Opens the device, and another when that has gone. Once a frame: the sound server may restart, and headphones may come late.
    static void KeepDevice();
    static void CloseDevice();
    /// Fills this many samples, left and right in turn, as the device does.
    static void Mix(std::span<int16_t> samples);

    /// Collects the names of the clips that begin while it lives, for tests.
    class Capture {
    public:
        Capture();
        ~Capture();
        Capture(const Capture&) = delete;
        Capture& operator=(const Capture&) = delete;

        /// Those so far, which are forgotten with this.
        Array<Text> Take() { return std::exchange(_clips, {}); }

    private:
        friend class Voice;
        Array<Text> _clips;
        Capture* _outer;
    };
};

}  // namespace engine
