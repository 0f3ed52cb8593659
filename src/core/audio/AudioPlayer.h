#pragma once

#include "core/assets/AssetLoader.h"
#include "engine/audio/AudioSource.h"

namespace game {

enum class AudioPlayerType : uint8_t {
    Bgm,
    Sound,
    Voice,             // what a hero says
    Background_Voice,  // voices under a scene
};
ENUM(AudioPlayerType)

/// Which sound to load, and how to play it.
struct AudioLoadInfo {
    Text Name = "", Extension = "", Path = "";
    bool IsLoop = false;
    // The section to play, in seconds; a duration of 0 goes to the end.
    float StartTime = 0, DurationTime = 0;

    Text AssetPath() const;
    bool IsSameAudio(const AudioLoadInfo& other) const { return Name == other.Name && Path == other.Path; }
};

/// What an `AudioPlayer` was playing, to go on with it later.
struct AudioRecordInfo {
    std::optional<AudioLoadInfo> LoadInfo;
    Asset<AudioClip> Clip;
    bool Loop = false;
    float Pitch = 1, StartTime = 0, DurationTime = 0;
};

/// Plays one sound at a time: a new one takes the place of the old as soon as it is loaded. `AudioManager` makes players.
class AudioPlayer final : public Owner {
public:
    AudioPlayer(AudioPlayerType type, Handle<SceneObject> sourceParent, float volume, bool mute);
    ~AudioPlayer() { Release(); }

    const AudioPlayerType PlayerType;
    /// For whoever fades the player: the scale to return to. The player itself doesn't use it.
    float VolumnScaleRecord = 1;

    /// Loads the sound and then plays it, unless another one was asked for meanwhile.
    Routine PlayAsync(AudioLoadInfo info);
    void Play(const Asset<AudioClip>& clip, bool loop, float startTime = 0, float durationTime = 0, float pitch = 1);
    /// Plays the present sound again, from the start of its section.
    void Play();
    void Stop();
    void Pause();
    void UnPause();
    void DestroySource();
    /// Destroys the source, and frees what was loaded.
    void Release();

    /// Another number with each sound. So whoever has played one can tell whether it is still the present one.
    int Request() const { return _request; }
    bool IsLoading() const { return _isLoading; }
    /// Also true while paused.
    bool IsPlaying() const { return _source && (_isPause || _source->IsPlaying()); }
    bool IsSameAudio(const AudioLoadInfo& info) const { return _loadInfo && _loadInfo->IsSameAudio(info); }
    AudioRecordInfo RecordInfo() const;

    void SetVolume(float volume);
    void SetMute(bool mute);
    /// A factor for fades, beside the volume of the channel.
    float VolumnScale() const { return _volumeScale; }
    void SetVolumnScale(float scale);

    /// Keeps the sound within its section. Runs once a frame.
    void CheckSection();

private:
    Handle<SceneObject> _sourceParent;
    Handle<AudioSource> _source;
    std::optional<AudioLoadInfo> _loadInfo, _playingInfo;  // the one asked for last, and the one that plays
    AssetHold _hold;
    int _request = 0;
    bool _isLoading = false, _isPause = false, _mute;
    float _volume, _volumeScale = 1, _startTime = 0, _durationTime = 0;

    void Start(const Asset<AudioClip>& clip, bool loop, float startTime, float durationTime, float pitch);
};

}  // namespace game
