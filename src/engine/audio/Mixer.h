#pragma once

#include "engine/audio/AudioClip.h"

namespace engine {

struct VoiceSettings {
    float Volume = 1;  // from 0 to 1
    float Pitch = 1;   // a factor for speed and height, 0 or more
    bool Loops = false;
};

/// Plays one clip at a time. Falls silent when it is destroyed.
class Voice {
public:
    Voice();
    ~Voice() { Stop(); }
    Voice(const Voice&) = delete;
    Voice& operator=(const Voice&) = delete;

    /// Plays from `Position` on. Without a clip it is silent.
    void Play(const Asset<AudioClip>& clip);
    void Stop();
    void Pause();
    /// Goes on after `Pause`; does nothing otherwise.
    void Resume();
    /// False while paused, and after the end.
    bool IsPlaying() const;
    void Set(const VoiceSettings& settings);

    /// In seconds; 0 once the clip has ended or was stopped.
    double Position() const;
    void SetPosition(double seconds);

    struct State;

private:
    std::shared_ptr<State> _state;
    bool _isPaused = false;
};

/// Mixes all voices for the sound device. Without a device, as in tests, they move on by the clock and nothing is heard.
class Mixer {
public:
    /// Opens the device, and a new one when that has gone: the sound server may restart, and headphones may come late. Call it once a
    /// frame.
    static void KeepDevice();
    static void CloseDevice();
    /// Fills the samples, left and right in turn, with what is heard next.
    static void Mix(std::span<int16_t> samples);

    /// Collects the names of the clips that begin while it lives, for tests.
    class Capture {
    public:
        Capture();
        ~Capture();
        Capture(const Capture&) = delete;
        Capture& operator=(const Capture&) = delete;

        /// Returns the names so far and forgets them.
        Array<Text> Take() { return std::exchange(_clips, {}); }

    private:
        friend class Voice;
        Array<Text> _clips;
        Capture* _outer;
    };
};

}  // namespace engine
