#pragma once

#include "engine/audio/MediaReader.h"
#include "engine/audio/Mixer.h"

#include <deque>

namespace engine {

/// A video in memory. Its pictures are decoded on a worker, a few ahead of the one that shows.
class Film : public std::enable_shared_from_this<Film> {
public:
    /// Decodes the whole sound, which takes a while. Throws `FormatError` when the file holds no pictures.
    explicit Film(std::shared_ptr<const Bytes> file);

    /// As long as the film; silent where that has no sound.
    const Asset<AudioClip>& Sound() const { return _sound; }
    /// The picture for this moment. None when it was returned before or is not decoded yet.
    Picture PictureAt(double seconds);

private:
    struct Frame {
        double Time;
        Picture Shown;
    };
    static constexpr size_t Ahead = 4;

    Asset<AudioClip> _sound;
    MediaReader _reader;  // only the worker that decodes uses it

    std::mutex _mutex;
    std::deque<Frame> _frames;
    double _wanted = 0;
    bool _isDecoding = false, _isAtEnd = false, _mustRewind = false;

    void Decode();
};

}  // namespace engine
