#include "ui/battle/shows/TimelineSound.h"

#include "core/Game.h"
#include "core/audio/AudioManager.h"

namespace game {

AudioHandle PlayTimelineAudio(const AudioInfo& info) {
    auto& audio = Service<AudioManager>();
    if (info.Type == TimelineEnum::AudioType::Voice) return audio.PlayVoice(info.Clip, info.Loop);
    return audio.PlaySound(info.Clip, info.Loop, info.Volume, info.StartTime, 0, info.Pitch);
}

TimelineEditorParameter AudibleCast(MapInfo& map, const Handle<SkillHero>& attacker) {
    auto pause = [](const AudioHandle& player) {
        if (player) player->Pause();
    };
    auto resume = [](const AudioHandle& player) {
        if (player) player->UnPause();
    };
    // All voices share one player, which may play another voice by now.
    auto voice = std::make_shared<Asset<AudioClip>>();
    auto play = [voice](const AudioInfo& info) {
        if (info.Type == TimelineEnum::AudioType::Voice) *voice = info.Clip;
        return PlayTimelineAudio(info);
    };
    auto stop = [voice](const AudioHandle& player) {
        if (!player) return;
        const bool playsAnotherVoice = player->PlayerType == AudioPlayerType::Voice && player->RecordInfo().Clip != *voice;
        if (!playsAnotherVoice) player->DestroySource();
    };
    return {.MapInfo = &map,
            .Attacker = attacker,
            .PlayAudioAction = {&map, play},
            .PauseAudioAction = {&map, pause},
            .ResumeAudioAction = {&map, resume},
            .StopAudioAction = {&map, stop}};
}

}  // namespace game
