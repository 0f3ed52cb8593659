#include "ui/story/parts/StorySound.h"

namespace game {

COMPONENT_FIELDS(StorySound)

constexpr float kDuckingSeconds = 0.5f;

void StorySound::InsertSound(const InsertSoundInfo& info) {
    const Player player = Story().AudioManager->PlaySound(Story().ResourceManager->GetSound(info.Sound), info.IsLoop);
    if (!player) return;
    FadeMusic(0, info.Volume, info.FadeInSecond, player);
    _soundPlayers.Add(player);
}

void StorySound::InsertBGM(const InsertBGMInfo& info) {
    const Player player = Story().AudioManager->PlayBgm(Story().ResourceManager->GetBGM(info.BGM), info.IsLoop);
    if (player) FadeMusic(0, info.Volume, info.FadeInSecond, player);
}

void StorySound::InsertBackgroundVoice(const InsertBackgroundVoiceInfo& info) {
    const Asset<AudioClip> voice = Story().ResourceManager->GetBackgroundVoice(info.BackgroundVoice);
    const Player player = Story().AudioManager->PlayBackgroundVoice(voice, info.IsLoop);
    if (!player) return;
    FadeMusic(0, info.Volume, info.FadeInSecond, player);
    player->VolumnScaleRecord = info.Volume;
    _backgroundVoicePlayers.Add(player);
}

void StorySound::RemoveSound(const RemoveSoundInfo& info) {
    FadeAway(std::exchange(_soundPlayers, {}), info, "Remove Sound, Unknow Remove Type, type = {0}", /*removePlayer=*/true);
}

void StorySound::RemoveBGM(const RemoveBGMInfo& info) {
    FadeAway({Story().AudioManager->BgmPlayer()}, info, "Remove BGM, Unknow Remove Type, type = {0}", /*removePlayer=*/false);
}

void StorySound::RemoveBackgroundVoice(const RemoveBackgroundVoiceInfo& info) {
    FadeAway(std::exchange(_backgroundVoicePlayers, {}), info, "Remove BackgroundVoice, Unknow Remove Type, type = {0}",
             /*removePlayer=*/true);
}

void StorySound::FadeAway(const Array<Player>& players, const RemoveSoundInfo& info, std::string_view warning, bool removePlayer) {
    using enum ShowInfoBase::RemoveType;
    if (info.Remove == None) return;
    if (info.Remove > FadeOut) Log::Warning(Format(warning, info.Remove));
    for (const Player& player : players)
        FadeMusic(player->VolumnScale(), 0, info.Remove == FadeOut ? info.ShowTime : 0, player, removePlayer);
}

void StorySound::FadeMusic(float startVolume, float endVolume, float showTime, const Player& player, bool removePlayer) {
    EndVolumeRamp(player);
    auto fade = [=](float share) {
        player->SetVolumnScale(Mix(startVolume, endVolume, share));
        if (share == 1 && removePlayer) player->DestroySource();
    };
    const RoutineHandle ramp = StartRamp(showTime, TimeBase::Real, {this, fade});
    if (ramp.IsRunning()) _volumeRamps[player] = ramp;
}

void StorySound::EndVolumeRamp(const Player& player) {
    if (auto entry = _volumeRamps.extract(player)) entry.mapped().Stop();
}

// Voices

void StorySound::Speak(const Asset<AudioClip>& voice) {
    Story().AudioManager->PlayVoice(voice);
    if (_backgroundVoicePlayers.IsEmpty()) return;
    for (const Player& player : _backgroundVoicePlayers) EndVolumeRamp(player);
    _backgroundVoiceFadeOutRoutine = Start(FadeOutBackgroundVoice(kDuckingSeconds));
    _backgroundVoiceFadeInRoutine =
        StartBeside(FadeInBackgroundVoice(static_cast<float>(voice->Seconds())), {this, &StorySound::RestoreBackgroundVoices});
}

Routine StorySound::FadeOutBackgroundVoice(float showTime) {
    return Ramp(showTime, [this](float share) { ScaleBackgroundVoices(1 - share); }, TimeBase::Real);
}

Routine StorySound::FadeInBackgroundVoice(float delaySeconds) {
    co_await RealSeconds {delaySeconds};
    co_await _backgroundVoiceFadeOutRoutine;
    ScaleBackgroundVoices(1);
}

void StorySound::ScaleBackgroundVoices(float share) {
    for (const Player& player : _backgroundVoicePlayers) {
        const bool isFadingIn = _volumeRamps.contains(player) && _volumeRamps[player].IsRunning();
        if (!isFadingIn) player->SetVolumnScale(player->VolumnScaleRecord * share);
    }
}

void StorySound::RestoreBackgroundVoices() {
    _backgroundVoiceFadeOutRoutine.Stop();
    _backgroundVoiceFadeInRoutine.Stop();
    ScaleBackgroundVoices(1);
}

// Before and after

void StorySound::Begin() {
    _bgmRecordInfo = Story().AudioManager->BgmPlayer()->RecordInfo();
}

void StorySound::GiveBack() {
    const Handle<AudioManager> audio = Story().AudioManager;
    if (!audio) return;
    if (_bgmRecordInfo && _bgmRecordInfo->LoadInfo) {
        audio->DestroyBgm();  // or the story's music would be heard at full volume until the other is loaded
        audio->PlayBgm(*_bgmRecordInfo->LoadInfo, false);
    } else if (_bgmRecordInfo && _bgmRecordInfo->Clip) {
        audio->PlayBgm(_bgmRecordInfo->Clip, _bgmRecordInfo->Loop, _bgmRecordInfo->StartTime, _bgmRecordInfo->DurationTime);
    } else {
        audio->DestroyBgm();
    }
    audio->BgmPlayer()->SetVolumnScale(1);
    audio->DestroyVoice();
    audio->DestroySound();
    audio->DestroyBackgroundVoice();
}

}  // namespace game
