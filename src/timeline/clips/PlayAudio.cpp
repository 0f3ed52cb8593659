#include "timeline/clips/NXPlayableBehaviour.h"

namespace game::clips {
namespace {

/// Plays a sound or a voice through the timeline's owner, and cuts it off at the end of the clip.
struct PlayAudio final : ClipAsset {
    bool IsPlay = true;
    /// Its start time and pitch are the clip's `clipIn` and `speed`.
    AudioInfo Info;
    bool RingsOut = false;  // the sound is not cut off
    CLIP(PlayAudio, ClipAsset)
};
class PlayAudioBehaviour final : public NXPlayableBehaviour<PlayAudio> {
    AudioHandle _audioObj;

    bool Begin() override {
        _audioObj = Editor().PlayAudio(Clip().Info);
        return true;
    }
    void End() override {
        if (_audioObj && !Clip().RingsOut) Editor().StopAudio(std::exchange(_audioObj, nullptr));
    }
};
CLIP_FIELDS(PlayAudio, IsPlay, Named("PlayType", Info.Type), Named("Clip", Info.Clip), Named("Loop", Info.Loop),
            Named("Volume", Info.Volume))

/// The track for sounds. A clip without a length takes that of its sound. The timeline may run faster than the sound, so such a clip cuts
/// off only a sound that loops.
struct NXAudioTrack final : TrackAsset {
    RECORD(NXAudioTrack, TrackAsset)

    void Prepare(TimelineTrack& track) const override {
        for (TimelineClip& clip : track.Clips) {
            Ref<PlayAudio> audio = clip.Asset.As<PlayAudio>();
            if (!audio) continue;
            audio->Info.StartTime = static_cast<float>(clip.ClipIn);
            audio->Info.Pitch = static_cast<float>(clip.Speed);
            if (clip.End > clip.Start || !audio->Info.Clip || clip.Speed <= 0) continue;
            audio->RingsOut = !audio->Info.Loop;
            clip.End += std::max(audio->Info.Clip->Seconds() - clip.ClipIn, 0.0) / clip.Speed;
        }
    }
};
RECORD_FIELDS("NXAudioTrack", NXAudioTrack)

}  // namespace
}  // namespace game::clips
