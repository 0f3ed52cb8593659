#include "ui/battle/shows/TimelineSound.h"

#include "core/Game.h"
#include "core/audio/AudioManager.h"

namespace game {

AudioHandle PlayTimelineAudio(const AudioInfo& info) {
    auto& audio = Game::GetRequiredService<AudioManager>();
    if (info.Type == TimelineEnum::AudioType::Voice) return audio.PlayVoice(info.Clip, info.Loop);
    return audio.PlaySound(info.Clip, info.Loop, info.Volume, info.StartTime, 0, info.Pitch);
}

TimelineEditorParameter AudibleCast(MapInfo& map, const Handle<SkillHero>& attacker) {
    auto onPlayer = [&map](void (AudioPlayer::*operation)()) -> Action<const AudioHandle&> {
        return {&map, [operation](const AudioHandle& player) {
                    if (player) (*player.*operation)();
                }};
    };
    return {.MapInfo = &map,
            .Attacker = attacker,
            .PlayAudioAction = [](const AudioInfo& info) { return PlayTimelineAudio(info); },
            .PauseAudioAction = onPlayer(&AudioPlayer::Pause),
            .ResumeAudioAction = onPlayer(&AudioPlayer::UnPause),
            .StopAudioAction = onPlayer(&AudioPlayer::DestroySource)};
}

}  // namespace game
