#include "engine/audio/Mixer.h"

#include "engine/audio/MediaReader.h"
#include "engine/log/Log.h"
#include "engine/time/Clock.h"

#include <SDL2/SDL.h>

namespace engine {

namespace {

std::mutex mutex;
std::vector<std::shared_ptr<Voice>> voices;
SDL_AudioDeviceID device = 0;
double silentSince = 0;  // the real time up to which voices have moved without a device

int32_t SampleAt(const AudioClip& clip, size_t place, size_t side) {
    auto samples = clip.Samples();
    size_t index = place * 2 + side;
    return index < samples.size() ? samples[index] : 0;
}

// Adds the voice to the sum, if there is one, and moves it on by this many pairs.
void Play(Voice& voice, double pairs, std::span<float> sum) {
    const AudioClip& clip = *voice.Clip;
    auto length = static_cast<double>(clip.Length());
    for (size_t i = 0; i + 1 < sum.size(); i += 2) {
        double place = voice.Place + static_cast<double>(i / 2) * voice.Pitch;
        if (place >= length) {
            if (!voice.IsLooping) break;
            place = std::fmod(place, length);
        }
        auto before = static_cast<size_t>(place);
        auto part = static_cast<float>(place - static_cast<double>(before));
        for (size_t side : {0, 1}) {
            auto from = static_cast<float>(SampleAt(clip, before, side)), to = static_cast<float>(SampleAt(clip, before + 1, side));
            sum[i + side] += (from + (to - from) * part) * voice.Volume;
        }
    }
    voice.Place += pairs * voice.Pitch;
    if (voice.Place < length) return;
    voice.IsPlaying = voice.IsLooping && length > 0;
    voice.Place = voice.IsPlaying ? std::fmod(voice.Place, length) : 0;
}

void PlayAll(double pairs, std::span<float> sum) {
    for (const auto& voice : voices) {
        if (voice->IsPlaying) Play(*voice, pairs, sum);
    }
}

void MoveSilently() {
    double now = Clock::RealNow();
    double seconds = now - std::exchange(silentSince, now);
    if (!device && seconds > 0) PlayAll(seconds * MediaReader::SampleRate, {});
}

}  // namespace

Mixer::Lock::Lock(const std::shared_ptr<Voice>& voice) : _voice(voice) {
    mutex.lock();
    MoveSilently();
}

Mixer::Lock::~Lock() {
    // The owner of a voice lets go of it last, so no clip dies on the thread of the device.
    std::erase_if(voices, [&](const auto& voice) { return !voice->IsPlaying || voice == _voice; });
    if (_voice->IsPlaying) voices.push_back(_voice);
    mutex.unlock();
}

void Mixer::Mix(std::span<int16_t> samples) {
    static thread_local std::vector<float> sum;
    sum.assign(samples.size(), 0);
    {
        std::lock_guard lock(mutex);
        PlayAll(static_cast<double>(samples.size() / 2), sum);
    }
    std::ranges::transform(sum, samples.begin(),
                           [](float sample) { return static_cast<int16_t>(std::clamp(sample, -32768.0f, 32767.0f)); });
}

void Mixer::OpenDevice() {
    if (device) return;
    SDL_AudioSpec wanted {};
    wanted.freq = MediaReader::SampleRate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = [](void*, uint8_t* stream, int size) {
        Mix({reinterpret_cast<int16_t*>(stream), static_cast<size_t>(size) / sizeof(int16_t)});
    };
    SDL_AudioDeviceID opened = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 ? SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0) : 0;
    if (!opened) return Log::Info("There is no sound: " + Text(SDL_GetError()));
    {
        std::lock_guard lock(mutex);
        MoveSilently();
        device = opened;
    }
    SDL_PauseAudioDevice(opened, 0);
}

void Mixer::CloseDevice() {
    if (!device) return;
    SDL_CloseAudioDevice(device);  // waits for a callback, which may wait for the lock
    std::lock_guard lock(mutex);
    device = 0;
    silentSince = Clock::RealNow();
}

}  // namespace engine
