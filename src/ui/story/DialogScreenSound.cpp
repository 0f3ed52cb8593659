/*
 * Starts, fades and ends the story's sounds, music and background voices, and gives the game its
 * own music back afterwards. A new player starts at volume 0 and is raised by a ramp, and
 * `_volumeRamps` keeps the running ramp of each player so that a later fade can replace it. When a
 * line is spoken, two routines silence the background voices and bring them back, working from the
 * volume recorded on each player.
 */
#include "ui/story/DialogScreen.h"

namespace game {

constexpr float kDuckingSeconds = 0.5f;

void DialogScreen::InsertSound(const InsertSoundInfo& info) {
    const Player player = _audioManager->PlaySound(_resourceManager->GetSound(info.Sound), info.IsLoop);
    if (!player) return;
    FadeMusic(0, info.Volume, info.FadeInSecond, player, false);
    _soundPlayers.Add(player);
}

void DialogScreen::InsertBGM(const InsertBGMInfo& info) {
    const Player player = _audioManager->PlayBgm(_resourceManager->GetBGM(info.BGM), info.IsLoop);
    if (player) FadeMusic(0, info.Volume, info.FadeInSecond, player, false);
}

void DialogScreen::InsertBackgroundVoice(const InsertBackgroundVoiceInfo& info) {
    const Player player = _audioManager->PlayBackgroundVoice(_resourceManager->GetBackgroundVoice(info.BackgroundVoice), info.IsLoop);
    if (!player) return;
    FadeMusic(0, info.Volume, info.FadeInSecond, player, false);
    // `ScaleBackgroundVoices` takes this as the full volume. The player's current one will not do,
    // as a fade may be changing it.
    player->VolumnScaleRecord = info.Volume;
    _backgroundVoicePlayers.Add(player);
}

void DialogScreen::RemoveSound(const RemoveSoundInfo& info) {
    // The list is emptied here, so players whose sources the fade destroys do not stay in it. For
    // background voices this also keeps `ScaleBackgroundVoices` from making them heard again.
    FadeAway(std::exchange(_soundPlayers, {}), info, "Remove Sound, Unknow Remove Type, type = {0}", true);
}

void DialogScreen::RemoveBGM(const RemoveBGMInfo& info) {
    // The music's player is kept for the next piece, so it is just turned down to 0 and not
    // destroyed.
    FadeAway({_audioManager->BgmPlayer()}, info, "Remove BGM, Unknow Remove Type, type = {0}", false);
}

void DialogScreen::RemoveBackgroundVoice(const RemoveBackgroundVoiceInfo& info) {
    FadeAway(std::exchange(_backgroundVoicePlayers, {}), info, "Remove BackgroundVoice, Unknow Remove Type, type = {0}", true);
}

void DialogScreen::FadeAway(const Array<Player>& players, const RemoveSoundInfo& info, std::string_view warning, bool removePlayer) {
    using enum ShowInfoBase::RemoveType;
    if (info.Remove == None) return;
    // An unknown type is logged and then handled as an immediate cut, since `ShowTime` counts for
    // `FadeOut` alone.
    if (info.Remove > FadeOut) Log::Warning(Format(warning, info.Remove));
    for (const Player& player : players)
        FadeMusic(player->VolumnScale(), 0, info.Remove == FadeOut ? info.ShowTime : 0, player, removePlayer);
}

void DialogScreen::FadeMusic(float startVolume, float endVolume, float showTime, const Player& player, bool removePlayer) {
    // Two ramps on one player would overwrite each other's volume every frame.
    EndVolumeRamp(player);
    auto fade = [=](float share) {
        player->SetVolumnScale(Mix(startVolume, endVolume, share));
        // `Ramp` ends with exactly 1, so comparing floats for equality works here.
        if (share == 1 && removePlayer) player->DestroySource();
    };
    // With a time of 0 the ramp is over before it returns, and there is nothing to keep.
    if (RoutineHandle ramp = StartRamp(showTime, TimeBase::Real, {this, fade}); ramp.IsRunning()) _volumeRamps[player] = ramp;
}

void DialogScreen::EndVolumeRamp(const Player& player) {
    if (auto entry = _volumeRamps.extract(player)) entry.mapped().Stop();
}

// Background voices are silent while a line is spoken

void DialogScreen::Speak(const Asset<AudioClip>& voice) {
    _audioManager->PlayVoice(voice);
    // Below this line `voice` must not be null, because its length is read.
    if (_backgroundVoicePlayers.IsEmpty()) return;
    // Has to start first, since the fade-in waits for this routine.
    _backgroundVoiceFadeOutRoutine = Start(FadeOutBackgroundVoice(kDuckingSeconds));
    _backgroundVoiceFadeInRoutine =
        StartBeside(FadeInBackgroundVoice(static_cast<float>(voice->Seconds())), {this, &DialogScreen::RestoreBackgroundVoices});
}

Routine DialogScreen::FadeOutBackgroundVoice(float showTime) {
    return Ramp(showTime, [this](float share) { ScaleBackgroundVoices(1 - share); }, TimeBase::Real);
}

Routine DialogScreen::FadeInBackgroundVoice(float delaySeconds) {
    co_await RealSeconds {delaySeconds};
    // A voice of 0.2 seconds is over before the fade-out of 0.5. Without this wait the fade would
    // go on and silence the voices after they were restored.
    co_await _backgroundVoiceFadeOutRoutine;
    ScaleBackgroundVoices(1);
}

void DialogScreen::ScaleBackgroundVoices(float share) {
    // Scales the record and not the current volume, so repeated calls do not compound: a record of
    // 0.8 at a share of 0.5 gives 0.4 each time.
    for (const Player& player : _backgroundVoicePlayers) player->SetVolumnScale(player->VolumnScaleRecord * share);
}

void DialogScreen::RestoreBackgroundVoices() {
    // Everything that could still write a volume is stopped before the full one is set. A voice
    // that was fading in jumps to its full volume.
    _backgroundVoiceFadeOutRoutine.Stop();
    _backgroundVoiceFadeInRoutine.Stop();
    for (const Player& player : _backgroundVoicePlayers) EndVolumeRamp(player);
    ScaleBackgroundVoices(1);
}

void DialogScreen::RestoreSound() {
    if (_bgmRecordInfo && _bgmRecordInfo->LoadInfo) {
        _audioManager->DestroyBgm();  // or the story's music would be heard at full volume until the other is loaded
        _audioManager->PlayBgm(*_bgmRecordInfo->LoadInfo, false);
    } else if (_bgmRecordInfo && _bgmRecordInfo->Clip) {
        _audioManager->PlayBgm(_bgmRecordInfo->Clip, _bgmRecordInfo->Loop, _bgmRecordInfo->StartTime, _bgmRecordInfo->DurationTime);
    } else {
        _audioManager->DestroyBgm();
    }
    // The story's fades change the scale of this player, and after `RemoveBGM` it may be 0, which
    // would leave the restored music silent.
    _audioManager->BgmPlayer()->SetVolumnScale(1);
    _audioManager->DestroyVoice();
    _audioManager->DestroySound();
    _audioManager->DestroyBackgroundVoice();
}

}  // namespace game
