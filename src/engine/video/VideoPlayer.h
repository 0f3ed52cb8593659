#pragma once

#include "engine/audio/Mixer.h"
#include "engine/scene/Component.h"

namespace engine {

class Film;

/// Plays a video on the image (or other `PictureHolder`) of the same object, on real time whatever the scale. Hiding the object stops it.
class VideoPlayer final : public Component {
    COMPONENT(VideoPlayer)

public:
    Text source;  // a file, or an http, https or file address
    bool loop = false, mute = false;
    float volume = 1;

    Event<> Prepared, Ended;
    /// Raised in place of `Prepared` when the video can't be loaded. `IsPrepared` is true then, too, as after the end of a video.
    Event<> Failed;

    /// Loads the source; `Prepared` or `Failed` follows in a later frame.
    void Prepare();
    /// Prepares first when needed. Goes on after `Pause`.
    void Play();
    void Pause();
    void Stop();
    /// False as soon as there is another source.
    bool IsPrepared() const { return _isPrepared && _loaded == source; }
    bool IsPlaying() const { return _voice.IsPlaying(); }

protected:
    void OnLateFrame() override;
    void OnHidden() override;

private:
    Text _loaded;
    std::shared_ptr<Film> _film;
    Voice _voice;
    RoutineHandle _loading;
    bool _isPrepared = false, _playsWhenPrepared = false, _runs = false;

    Routine Load();
    void Fail(const Text& error);
};

}  // namespace engine
