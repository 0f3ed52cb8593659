#pragma once

#include "core/audio/AudioParameter.h"
#include "core/audio/AudioPlayer.h"

namespace game {

/// All sound of the client, on four channels. Music and voice have one player each, so a new piece takes the place of the old one; effects
/// and background voices get a player for each sound, which goes when it has ended.
///
///     auto& audio = Service<AudioManager>();
///     audio.PlayBgm("BGM_Main");
///     audio[AudioPlayerType::Bgm].SetVolume(0.5f);
class AudioManager final : public Component {
    COMPONENT(AudioManager)

public:
    using Player = std::shared_ptr<AudioPlayer>;  // null when there is nothing to play

    /// Volume and mute switch of a channel.
    AudioParameter& operator[](AudioPlayerType type) { return Of(type).Parameter; }
    const AudioParameter& operator[](AudioPlayerType type) const { return Of(type).Parameter; }
    float BgmVolume() const { return (*this)[AudioPlayerType::Bgm].Volume(); }
    float SoundVolume() const { return (*this)[AudioPlayerType::Sound].Volume(); }
    float VoiceVolume() const { return (*this)[AudioPlayerType::Voice].Volume(); }
    float BackgroundVoiceVolume() const { return (*this)[AudioPlayerType::Background_Voice].Volume(); }
    bool BgmMute() const { return (*this)[AudioPlayerType::Bgm].Mute(); }
    bool SoundMute() const { return (*this)[AudioPlayerType::Sound].Mute(); }
    bool VoiceMute() const { return (*this)[AudioPlayerType::Voice].Mute(); }
    bool BackgroundVoiceMute() const { return (*this)[AudioPlayerType::Background_Voice].Mute(); }

    /// Plays music from the channel's own folder, in a loop. If the same piece is already playing, it simply continues.
    void PlayBgm(const Text& name);
    /// Without `cancelWhenPlaying`, a piece that is already playing begins again.
    void PlayBgm(const AudioLoadInfo& info, bool cancelWhenPlaying = true);
    Player PlayBgm(const Asset<AudioClip>& clip, bool loop = true, float start = 0, float duration = 0);
    Player PlaySound(const Text& name);
    Player PlaySound(const AudioLoadInfo& info);
    Player PlaySound(const Asset<AudioClip>& clip, bool loop = false, float volume = 1, float start = 0, float duration = 0,
                     float pitch = 1);
    Player PlayVoice(const Text& name);
    Player PlayVoice(const AudioLoadInfo& info);
    Player PlayVoice(const Asset<AudioClip>& clip, bool loop = false, float start = 0, float duration = 0);
    Player PlayBackgroundVoice(const Text& name);
    Player PlayBackgroundVoice(const AudioLoadInfo& info);
    Player PlayBackgroundVoice(const Asset<AudioClip>& clip, bool loop = false, float volume = 1, float start = 0, float duration = 0,
                               float pitch = 1);
    /// For an asset in the channel's own folder.
    static AudioLoadInfo DefaultInfo(AudioPlayerType type, const Text& name);

    const Player& BgmPlayer() const { return Of(AudioPlayerType::Bgm).Players[0]; }
    const Player& VoicePlayer() const { return Of(AudioPlayerType::Voice).Players[0]; }

    void DestroyBgm() { Destroy(AudioPlayerType::Bgm); }
    void DestroySound() { Destroy(AudioPlayerType::Sound); }
    void DestroyVoice() { Destroy(AudioPlayerType::Voice); }
    void DestroyBackgroundVoice() { Destroy(AudioPlayerType::Background_Voice); }
    void DestroyPlayer(const Player& player);

    void Pause(AudioPlayerType type);
    void UnPause(AudioPlayerType type);
    void ResetVolumeAndMute();
    /// Gives a source without a player the volume and mute switch of the channel.
    void ApplyAudioSourceVolume(AudioPlayerType type, AudioSource& source);

protected:
    void OnAdded() override;
    void OnCreated() override;
    void OnFrame() override;

private:
    struct Channel {
        AudioParameter Parameter;
        std::vector<Player> Players;
    };
    std::vector<Channel> _channels;  // by `AudioPlayerType`

    static bool HasOnePlayer(AudioPlayerType type) { return type == AudioPlayerType::Bgm || type == AudioPlayerType::Voice; }
    Channel& Of(AudioPlayerType type) { return _channels.at(static_cast<size_t>(type)); }
    const Channel& Of(AudioPlayerType type) const { return _channels.at(static_cast<size_t>(type)); }
    /// The channel's one player, or a new one.
    Player TakePlayer(AudioPlayerType type);
    Player Play(AudioPlayerType type, const AudioLoadInfo& info);
    Player Play(AudioPlayerType type, const Asset<AudioClip>& clip, bool loop, float volume, float start, float duration, float pitch);
    void Destroy(AudioPlayerType type);
};

}  // namespace game
