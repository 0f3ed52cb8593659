#pragma once

#include "engine/audio/AudioClip.h"

namespace engine {

/// One clip that is played. Both the main thread and the sound device work on it, so it is touched inside `Mixer::With` alone.
struct Voice {
    Asset<AudioClip> Clip;
    double Place = 0;  // in pairs of samples
    float Volume = 1, Pitch = 1;
    bool IsLooping = false;
    bool IsPlaying = false;
};

/// Adds up what is played. Without a device, as in tests, the same voices move on by the clock and nothing is heard.
class Mixer {
public:
    static void OpenDevice();
    static void CloseDevice();

    /// Changes or asks a voice; one that plays afterwards is heard until its end.
    template <class F>
    static auto With(const std::shared_ptr<Voice>& voice, F work) {
        Lock lock(voice);
        return work(*voice);
    }

    /// Fills this many samples, left and right in turn, as the device does.
    static void Mix(std::span<int16_t> samples);

private:
    // Brings the voices to the present first, and lets the mixer know of this one in the end.
    class Lock {
    public:
        explicit Lock(const std::shared_ptr<Voice>& voice);
        ~Lock();
        Lock(const Lock&) = delete;

    private:
        const std::shared_ptr<Voice>& _voice;
    };
};

}  // namespace engine
