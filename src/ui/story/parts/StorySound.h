#pragma once

#include "core/audio/AudioManager.h"
#include "ui/story/parts/StoryPart.h"

namespace game {

/// Music, sounds and background voices. Background voices are silent while a line is spoken.
class StorySound final : public StoryPart {
    COMPONENT(StorySound)

public:
    void InsertSound(const InsertSoundInfo& info);
    void InsertBGM(const InsertBGMInfo& info);
    void InsertBackgroundVoice(const InsertBackgroundVoiceInfo& info);
    void RemoveSound(const RemoveSoundInfo& info);
    void RemoveBGM(const RemoveBGMInfo& info);
    void RemoveBackgroundVoice(const RemoveBackgroundVoiceInfo& info);

    void Speak(const Asset<AudioClip>& voice);
    /// Makes background voices as loud as before the line.
    void RestoreBackgroundVoices();

    void Begin() override;
    void GiveBack() override;

private:
    using Player = AudioManager::Player;

    Array<Player> _soundPlayers, _backgroundVoicePlayers;
    std::map<Player, RoutineHandle> _volumeRamps;
    RoutineHandle _backgroundVoiceFadeOutRoutine, _backgroundVoiceFadeInRoutine;
    std::optional<AudioRecordInfo> _bgmRecordInfo;  // what played before the story

    void FadeAway(const Array<Player>& players, const RemoveSoundInfo& info, std::string_view warning, bool removePlayer);
    void FadeMusic(float startVolume, float endVolume, float showTime, const Player& player, bool removePlayer = false);
    void EndVolumeRamp(const Player& player);
    Routine FadeOutBackgroundVoice(float showTime);
    Routine FadeInBackgroundVoice(float delaySeconds);
    /// Leaves out voices that are still fading in.
    void ScaleBackgroundVoices(float share);
};

}  // namespace game
