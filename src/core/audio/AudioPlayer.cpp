#include "core/audio/AudioPlayer.h"

#include "libs/utilities/Format.h"

namespace game {

ENUM_NAMES("AudioPlayerType", AudioPlayerType, Bgm, Sound, Voice, Background_Voice)

Text AudioLoadInfo::AssetPath() const {
    return Format("{0}{1}{2}.{3}", Path, Path.EndsWith("/") ? "" : "/", Name, Extension);
}

AudioPlayer::AudioPlayer(AudioPlayerType type, Handle<SceneObject> sourceParent, float volume, bool mute)
    : PlayerType(type), _sourceParent(sourceParent), _mute(mute), _volume(volume) {}

Routine AudioPlayer::PlayAsync(AudioLoadInfo info) {
    int request = ++_request;
    _loadInfo = info;
    _isLoading = true;
    auto load = AssetLoader::LoadAsync<AudioClip>(info.AssetPath());
    co_await load;
    if (request != _request) co_return;

    _isLoading = false;
    if (Asset<AudioClip> clip = load.GetAsset()) {
        _playingInfo = info;
        _hold = load.Hold();
        Start(clip, info.IsLoop, info.StartTime, info.DurationTime, 1);
    } else {
        _loadInfo = _playingInfo;  // so that the sound can be asked for again
        Log::Warning("There is no sound " + info.AssetPath());
    }
}

void AudioPlayer::Play(const Asset<AudioClip>& clip, bool loop, float startTime, float durationTime, float pitch) {
    if (!clip) return;
    Release();
    Start(clip, loop, startTime, durationTime, pitch);
}

void AudioPlayer::Start(const Asset<AudioClip>& clip, bool loop, float startTime, float durationTime, float pitch) {
    DestroySource();
    _source = World::Make(Format("SoundPlayer({0})_Clip({1}))", PlayerType, clip->Name), _sourceParent)->Add<AudioSource>();
    _source->clip = clip;
    _source->loop = loop;
    _source->mute = _mute;
    _source->pitch = pitch;
    _source->volume = _volumeScale * _volume;
    _startTime = std::max(std::min(startTime, static_cast<float>(clip->Seconds())), 0.0f);
    _durationTime = std::max(durationTime, 0.0f);
    Play();
}

void AudioPlayer::Play() {
    if (!_source) return;
    _isPause = false;
    _source->SetPosition(_startTime);
    _source->Play();
}

void AudioPlayer::Stop() {
    if (_source) _source->Stop();
    _isPause = false;
}

void AudioPlayer::Pause() {
    if (!_source) return;
    _source->Pause();
    _isPause = true;
}

void AudioPlayer::UnPause() {
    if (!_source) return;
    _source->Resume();
    _isPause = false;
}

void AudioPlayer::Release() {
    ++_request;
    _isLoading = false;
    _loadInfo = _playingInfo = {};
    _hold = {};
    DestroySource();
}

void AudioPlayer::DestroySource() {
    if (_source) _source->Object().Destroy();
    _source = {};
    _isPause = false;
}

AudioRecordInfo AudioPlayer::RecordInfo() const {
    AudioRecordInfo record {.LoadInfo = _loadInfo};
    if (_source) {
        record.Clip = _source->clip;
        record.Loop = _source->loop;
        record.Pitch = _source->pitch;
        record.StartTime = _startTime;
        record.DurationTime = _durationTime;
    }
    return record;
}

void AudioPlayer::SetVolume(float volume) {
    _volume = volume;
    if (_source) _source->volume = _volumeScale * _volume;
}

void AudioPlayer::SetVolumnScale(float scale) {
    _volumeScale = scale;
    SetVolume(_volume);
}

void AudioPlayer::SetMute(bool mute) {
    _mute = mute;
    if (_source) _source->mute = mute;
}

void AudioPlayer::CheckSection() {
    if (!_source || !_source->IsPlaying() || _durationTime <= 0) return;
    const double end = std::min(double(_startTime) + _durationTime, _source->clip->Seconds()), position = _source->Position();
    // At the end of its clip a loop goes on by itself, but from the beginning of the clip.
    const bool hasBegunAnew = _source->loop && position < _startTime;
    if (position < end && !hasBegunAnew) return;
    if (_source->loop) {
        _source->SetPosition(_startTime);
        _source->Play();
    } else {
        _source->Stop();
    }
}

}  // namespace game
