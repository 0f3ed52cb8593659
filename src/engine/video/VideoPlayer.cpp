/*
 * Loads a video and shows its pictures in time with its sound. Prepare starts the Load routine,
 * which fetches the source, builds the Film on a worker and raises Prepared, or Failed through
 * Fail. Play either starts the voice or leaves a wish that Load fulfils. From then on OnLateFrame
 * asks the film for the picture at the voice's position.
 */
#include "engine/video/VideoPlayer.h"

#include "engine/http/Http.h"
#include "engine/render/PictureHolder.h"
#include "engine/routine/Work.h"
#include "engine/scene/SceneObject.h"
#include "engine/video/Film.h"
#include "libs/utilities/Format.h"

namespace engine {

COMPONENT_FIELDS(VideoPlayer, source, loop, mute, volume, Prepared, Ended, Failed)
COMPONENT_OPERATIONS(VideoPlayer, Prepare, Play, Pause, Stop)

void VideoPlayer::Prepare() {
    Stop();
    _film = nullptr;
    _isPrepared = false;
    _loaded = source;
    _loading.Stop();
    _loading = Start(Load());
}

Routine VideoPlayer::Load() {
    co_await NextFrame();  // whoever calls `Prepare` may still add its actions
    HttpRequest request = Http::Get(_loaded.Contains("://") ? _loaded : "file://" + _loaded);
    co_await request;
    if (request.Result() != HttpResult::Success) co_return Fail(request.Error());
    try {
        auto file = std::make_shared<const Bytes>(request.TakeBytes());
        _film = co_await Work {[file] { return std::make_shared<Film>(file); }};
    } catch (const FormatError& error) {
        co_return Fail(error.Message());
    }
    _isPrepared = true;
    if (std::exchange(_playsWhenPrepared, false)) Play();
    Prepared.Raise();
}

void VideoPlayer::Fail(const Text& error) {
    Log::Warning(Format("The video '{0}' cannot be played: {1}", _loaded, error));
    // Counts as prepared but has no film, so Play does nothing instead of loading the same source
    // again.
    _isPrepared = true;
    _playsWhenPrepared = false;
    Failed.Raise();
}

void VideoPlayer::Play() {
    if (!IsPrepared()) {
        if (!_loading.IsRunning() || _loaded != source) Prepare();
        // Has to follow Prepare, whose Stop clears this flag.
        _playsWhenPrepared = true;
    } else if (_film) {
        _voice.Play(_film->Sound());
        _runs = true;
    }
}

void VideoPlayer::Pause() {
    _voice.Pause();
    _runs = _playsWhenPrepared = false;
}

void VideoPlayer::Stop() {
    _voice.Stop();
    _runs = _playsWhenPrepared = false;
}

void VideoPlayer::OnHidden() {
    Stop();
}

void VideoPlayer::OnLateFrame() {
    _voice.Set({.Volume = mute ? 0 : volume, .Loops = loop});
    if (!_runs) return;
    // Pause and Stop clear _runs themselves, so a silent voice here means that the video has
    // ended.
    if (!_voice.IsPlaying()) {
        _runs = false;
        return Ended.Raise();
    }
    Picture picture = _film->PictureAt(_voice.Position());
    if (!picture) return;
    if (auto holder = Object().Get<PictureHolder>()) holder->SetPicture(picture);
}

}  // namespace engine
