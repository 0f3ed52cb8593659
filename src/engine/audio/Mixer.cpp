#include "engine/audio/Mixer.h"

#include "engine/audio/MediaReader.h"
#include "engine/log/Log.h"
#include "engine/time/Clock.h"

#include <SDL2/SDL.h>

namespace engine {

// The main thread and the sound device both work on it, under the lock.
struct Voice::State {
    Asset<AudioClip> Clip;
    VoiceSettings Settings;
    double Place = 0;  // in samples of each channel
    bool IsPlaying = false;

    void Play(double pairs, std::span<float> sum);
};

namespace {

std::mutex mutex;
std::vector<std::shared_ptr<Voice::State>> playing;
Mixer::Capture* capture = nullptr;  // of the main thread alone
SDL_AudioDeviceID device = 0;
double silentSince = 0;   // the real time up to which voices have moved without a device
double nextLook = 0;      // the real time at which to see whether the device is still there
double lastSound = -1e9;  // the real time at which a device was closed
bool hasSound = true;     // whether the last attempt opened a device

void PlayAll(double pairs, std::span<float> sum) {
    for (const auto& voice : playing) {
        if (voice->IsPlaying) voice->Play(pairs, sum);
    }
}

void MoveSilently() {
    double now = Clock::RealNow();
    double seconds = now - silentSince;
    silentSince = now;
    if (!device && seconds > 0) PlayAll(seconds * MediaReader::SampleRate, {});
}

// Changes or reads a voice as it is at this moment. From then on the device plays it if `IsPlaying` says so.
template <class F>
auto With(const std::shared_ptr<Voice::State>& voice, F work) {
    std::lock_guard lock(mutex);
    MoveSilently();
    struct Listing {
        const std::shared_ptr<Voice::State>& Changed;
        ~Listing() {
            // Voices that have ended are removed here and not by the device, so no clip is destroyed on its thread.
            std::erase_if(playing, [&](const auto& other) { return !other->IsPlaying || other == Changed; });
            if (Changed->IsPlaying) playing.push_back(Changed);
        }
    } listing {voice};
    return work(*voice);
}

}  // namespace

// Adds the next `pairs` of samples to `sum`, and moves on by them. With an empty `sum` it only moves on.
void Voice::State::Play(double pairs, std::span<float> sum) {
    auto length = static_cast<double>(Clip->Length());
    for (size_t i = 0; i + 1 < sum.size(); i += 2) {
        double place = Place + static_cast<double>(i / 2) * Settings.Pitch;
        if (place >= length) {
            if (!Settings.Loops || length < 1) break;
            place = std::fmod(place, length);
        }
        auto before = static_cast<size_t>(place);
        auto part = static_cast<float>(place - static_cast<double>(before));
        for (size_t side : {0, 1}) {
            const float from = Clip->At(before, side), to = Clip->At(before + 1, side);
            sum[i + side] += (from + (to - from) * part) * Settings.Volume;
        }
    }
    Place += pairs * Settings.Pitch;
    if (Place < length) return;
    IsPlaying = Settings.Loops && length >= 1;
    Place = IsPlaying ? std::fmod(Place, length) : 0;
}

Voice::Voice() : _state(std::make_shared<State>()) {}

void Voice::Play(const Asset<AudioClip>& clip) {
    _isPaused = false;
    if (capture && clip) capture->_clips.Add(clip->Name);
    With(_state, [&](State& state) {
        state.Clip = clip;
        state.IsPlaying = static_cast<bool>(clip);
    });
}

void Voice::Stop() {
    _isPaused = false;
    With(_state, [](State& state) {
        state.IsPlaying = false;
        state.Place = 0;
    });
}

void Voice::Pause() {
    With(_state, [&](State& state) {
        if (state.IsPlaying) _isPaused = true;
        state.IsPlaying = false;
    });
}

void Voice::Resume() {
    if (!_isPaused) return;
    _isPaused = false;
    With(_state, [](State& state) { state.IsPlaying = true; });
}

bool Voice::IsPlaying() const {
    return With(_state, [](State& state) { return state.IsPlaying; });
}

void Voice::Set(const VoiceSettings& settings) {
    // What is not a number counts as 0.
    With(_state, [&](State& state) {
        state.Settings = {.Volume = settings.Volume > 0 ? std::min(settings.Volume, 1.0f) : 0,
                          .Pitch = settings.Pitch > 0 ? std::min(settings.Pitch, 100.0f) : 0,
                          .Loops = settings.Loops};
    });
}

double Voice::Position() const {
    return With(_state, [](State& state) { return state.Place; }) / MediaReader::SampleRate;
}

void Voice::SetPosition(double seconds) {
    double place = seconds > 0 ? std::min(seconds, 1e6) * MediaReader::SampleRate : 0;
    With(_state, [&](State& state) { state.Place = place; });
}

Mixer::Capture::Capture() : _outer(std::exchange(capture, this)) {}

Mixer::Capture::~Capture() {
    capture = _outer;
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

static void OpenDevice() {
    SDL_AudioSpec wanted {};
    wanted.freq = MediaReader::SampleRate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = [](void*, uint8_t* stream, int size) {
        Mixer::Mix({reinterpret_cast<int16_t*>(stream), static_cast<size_t>(size) / sizeof(int16_t)});
    };
    // After a failure it tries again only when there is a device, since ALSA prints a page about each attempt.
    const bool isWorthIt = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && (hasSound || SDL_GetNumAudioDevices(0) > 0);
    SDL_AudioDeviceID opened = isWorthIt ? SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0) : 0;
    if (hasSound && !opened) Log::Info("There is no sound: " + Text(SDL_GetError()));
    hasSound = opened != 0;
    if (!opened) return;
    {
        std::lock_guard lock(mutex);
        MoveSilently();
        device = opened;
    }
    SDL_PauseAudioDevice(opened, 0);
}

void Mixer::KeepDevice() {
    // A sound server that restarts is back soon. Where there is no sound card, looks are rare, since the player sees each as a hitch.
    constexpr double kPause = 5, kPauseWithoutSound = 60;
    if (Clock::RealNow() < nextLook) return;
    if (!device || SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED) {
        CloseDevice();
        OpenDevice();
    }
    const bool isBackSoon = device || Clock::RealNow() < lastSound + kPauseWithoutSound;
    nextLook = Clock::RealNow() + (isBackSoon ? kPause : kPauseWithoutSound);
}

void Mixer::CloseDevice() {
    if (device) {
        SDL_CloseAudioDevice(device);  // waits for the callback, which may wait for the lock
        std::lock_guard lock(mutex);
        device = 0;
        silentSince = lastSound = Clock::RealNow();
    }
    // Otherwise SDL would seek the next device on a sound server that has ended. Where audio never started, the call would end the events'
    // subsystem instead.
    if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO);
    nextLook = 0;
}

}  // namespace engine
