#include "core/audio/AudioManager.h"

#include "core/Game.h"
#include "core/LogManager.h"
#include "engine/prefs/Prefs.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Utility.h"

namespace game {

COMPONENT_FIELDS(AudioManager)
static const AutoInjectService<AudioManager> service;

// Parameters

AudioParameter::AudioParameter(Text prefVolume, Text prefMute, float defaultVolume, Action<float> setVolume, Action<bool> setMute)
    : _prefVolume(std::move(prefVolume)),
      _prefMute(std::move(prefMute)),
      _defaultVolume(defaultVolume),
      _volume(Prefs::GetFloat(_prefVolume, defaultVolume)),
      _mute(Prefs::GetInt(_prefMute) == 1),
      _setVolumeAction(std::move(setVolume)),
      _setMuteAction(std::move(setMute)) {}

void AudioParameter::SetVolume(float value) {
    value = Utility::Clamp(value, 0, 1);
    if (value == _volume) return;
    _volume = value;
    Prefs::SetFloat(_prefVolume, value);
    _setVolumeAction(value);
}

void AudioParameter::SetMute(bool value) {
    if (value == _mute) return;
    _mute = value;
    Prefs::SetInt(_prefMute, value);
    _setMuteAction(value);
}

void AudioParameter::Reset() {
    SetVolume(_defaultVolume);
    SetMute(false);
}

// The manager

namespace {

struct ChannelKind {
    float Volume;
    Text PrefVolume, PrefMute, Folder;
};
const ChannelKind kKinds[] {
    {0.3f, "BGM_Value", "BGM_Mute", "Assets/Bundles/BGM/"},
    {0.5f, "Sound_Value", "Sound_Mute", "Assets/Bundles/"},
    {0.5f, "Voice_Value", "Voice_Mute", "Assets/Bundles/Voice/"},
    {0.5f, "BackgrounVoice_Value", "BackgrounVoice_Mute", "Assets/Bundles/voice/"},
};

}  // namespace

void AudioManager::OnAdded() {
    Object().Add<AudioListener>();
}

void AudioManager::OnCreated() {
    for (const ChannelKind& kind : kKinds) {
        auto type = static_cast<AudioPlayerType>(_channels.size());
        auto onEachPlayer = [&]<class V>(void (AudioPlayer::*set)(V)) -> Action<V> {
            return {this, [this, type, set](V value) {
                for (const Player& player : Of(type).Players) (player.get()->*set)(value);
            }};
        };
        AudioParameter parameter(kind.PrefVolume, kind.PrefMute, kind.Volume, onEachPlayer(&AudioPlayer::SetVolume),
                                 onEachPlayer(&AudioPlayer::SetMute));
        _channels.push_back({std::move(parameter), {}});
        if (HasOnePlayer(type)) Of(type).Players.push_back(TakePlayer(type));
    }
}

AudioManager::Player AudioManager::TakePlayer(AudioPlayerType type) {
    Channel& channel = Of(type);
    if (HasOnePlayer(type) && !channel.Players.empty()) return channel.Players[0];
    return std::make_shared<AudioPlayer>(type, &Object(), channel.Parameter.Volume(), channel.Parameter.Mute());
}

AudioLoadInfo AudioManager::DefaultInfo(AudioPlayerType type, const Text& name) {
    return {.Name = name, .Extension = "mp3", .Path = kKinds[static_cast<size_t>(type)].Folder, .IsLoop = type == AudioPlayerType::Bgm};
}

AudioManager::Player AudioManager::Play(AudioPlayerType type, const AudioLoadInfo& info) {
    if (info.Name.IsEmpty() || info.Path.IsEmpty()) return {};
    Player player = TakePlayer(type);
    // The player is in the list before it loads, since a load may end at once.
    if (!HasOnePlayer(type)) Of(type).Players.push_back(player);
    Start(player->PlayAsync(info));
    return player;
}

AudioManager::Player AudioManager::Play(AudioPlayerType type, const Asset<AudioClip>& clip, bool loop, float volume, float start,
                                        float duration, float pitch) {
    if (!clip) return {};
    Player player = TakePlayer(type);
    player->SetVolume(Of(type).Parameter.Volume() * volume);
    player->Play(clip, loop, start, duration, pitch);
    if (!HasOnePlayer(type)) Of(type).Players.push_back(player);
    return player;
}

void AudioManager::PlayBgm(const Text& name) {
    PlayBgm(DefaultInfo(AudioPlayerType::Bgm, name));
}

void AudioManager::PlayBgm(const AudioLoadInfo& info, bool cancelWhenPlaying) {
    if (cancelWhenPlaying && BgmPlayer()->IsSameAudio(info)) {
        LogManager::LogFormat("PlayBgm: {0} plays already.", info.Name);
    } else if (!Play(AudioPlayerType::Bgm, info)) {
        Log::Info(Format("PlayBgm break with 'name' or 'path' parameter is empty. name = {0}, path = {1}", info.Name, info.Path));
    }
}

AudioManager::Player AudioManager::PlayBgm(const Asset<AudioClip>& clip, bool loop, float start, float duration) {
    return Play(AudioPlayerType::Bgm, clip, loop, 1, start, duration, 1);
}

AudioManager::Player AudioManager::PlaySound(const Text& name) {
    return PlaySound(DefaultInfo(AudioPlayerType::Sound, name));
}
AudioManager::Player AudioManager::PlaySound(const AudioLoadInfo& info) {
    return Play(AudioPlayerType::Sound, info);
}
AudioManager::Player AudioManager::PlaySound(const Asset<AudioClip>& clip, bool loop, float volume, float start, float duration,
                                             float pitch) {
    return Play(AudioPlayerType::Sound, clip, loop, volume, start, duration, pitch);
}

AudioManager::Player AudioManager::PlayVoice(const Text& name) {
    return PlayVoice(DefaultInfo(AudioPlayerType::Voice, name));
}
AudioManager::Player AudioManager::PlayVoice(const AudioLoadInfo& info) {
    return Play(AudioPlayerType::Voice, info);
}
AudioManager::Player AudioManager::PlayVoice(const Asset<AudioClip>& clip, bool loop, float start, float duration) {
    return Play(AudioPlayerType::Voice, clip, loop, 1, start, duration, 1);
}

AudioManager::Player AudioManager::PlayBackgroundVoice(const Text& name) {
    return PlayBackgroundVoice(DefaultInfo(AudioPlayerType::Background_Voice, name));
}
AudioManager::Player AudioManager::PlayBackgroundVoice(const AudioLoadInfo& info) {
    return Play(AudioPlayerType::Background_Voice, info);
}
AudioManager::Player AudioManager::PlayBackgroundVoice(const Asset<AudioClip>& clip, bool loop, float volume, float start, float duration,
                                                       float pitch) {
    return Play(AudioPlayerType::Background_Voice, clip, loop, volume, start, duration, pitch);
}

void AudioManager::Destroy(AudioPlayerType type) {
    for (const Player& player : Of(type).Players) player->Release();
    if (!HasOnePlayer(type)) Of(type).Players.clear();
}

void AudioManager::DestroyPlayer(const Player& player) {
    if (player) player->Release();
}

void AudioManager::Pause(AudioPlayerType type) {
    for (const Player& player : Of(type).Players) player->Pause();
}

void AudioManager::UnPause(AudioPlayerType type) {
    for (const Player& player : Of(type).Players) player->UnPause();
}

void AudioManager::ResetVolumeAndMute() {
    for (Channel& channel : _channels) channel.Parameter.Reset();
}

void AudioManager::ApplyAudioSourceVolume(AudioPlayerType type, AudioSource& source) {
    if (static_cast<size_t>(type) >= _channels.size()) {
        Log::Warning(Format("AudioManager Apply AudioSource Volume And Mute, Unknow AudioPlayerType, type = {0}", type));
        return;
    }
    source.volume = Of(type).Parameter.Volume();
    source.mute = Of(type).Parameter.Mute();
}

void AudioManager::OnFrame() {
    for (Channel& channel : _channels) {
        for (const Player& player : channel.Players) player->CheckSection();
        std::erase_if(channel.Players, [](const Player& player) {
            if (HasOnePlayer(player->PlayerType) || player->IsLoading() || player->IsPlaying()) return false;
            player->Release();
            return true;
        });
    }
}

}  // namespace game
