/*
 * Decodes a video held in memory: the sound at once, the pictures ahead of need. PictureAt hands
 * out the latest queued picture that is due and starts Decode on a worker when the queue runs low.
 * The mutex guards the queue and flags; _isDecoding admits one worker at a time, so the reader
 * works outside the lock.
 */
#include "engine/video/Film.h"

#include "engine/routine/Work.h"

namespace engine {

namespace {

Asset<AudioClip> ReadSound(const std::shared_ptr<const Bytes>& file, double seconds) {
    DecodedSound sound;
    try {
        sound = DecodeSound(file);
    } catch (const FormatError&) {
        // A silent film.
    }
    return std::make_shared<AudioClip>(std::move(sound), seconds);
}

}  // namespace

Film::Film(std::shared_ptr<const Bytes> file) : _reader(file, MediaReader::Track::Pictures) {
    _sound = ReadSound(file, _reader.Seconds());
}

Picture Film::PictureAt(double seconds) {
    std::lock_guard lock(_mutex);
    // Time went back, as when a video loops: the queue is too late now, and the worker rewinds
    // before its next picture.
    if (seconds < _wanted) {
        _frames.clear();
        _mustRewind = true;
        _isAtEnd = false;
    }
    _wanted = seconds;
    Picture picture;
    while (!_frames.empty() && _frames.front().Time <= seconds) {
        picture = std::move(_frames.front().Shown);
        _frames.pop_front();
    }
    if (_frames.size() < Ahead && !_isAtEnd && !_isDecoding) {
        _isDecoding = true;
        // The shared pointer keeps the film alive until the worker is done.
        RunOnWorker([film = shared_from_this()] { film->Decode(); });
    }
    return picture;
}

void Film::Decode() {
    std::unique_lock lock(_mutex);
    while (_frames.size() < Ahead && !_isAtEnd) {
        bool rewinds = std::exchange(_mustRewind, false);
        lock.unlock();
        if (rewinds) _reader.Rewind();
        bool isThere = _reader.Next();
        Frame frame {isThere ? _reader.Time() : 0, isThere ? _reader.ToPicture() : Picture()};
        lock.lock();
        if (_mustRewind) continue;  // this picture is no longer wanted
        _isAtEnd = !isThere;
        if (isThere) _frames.push_back(std::move(frame));
    }
    _isDecoding = false;
}

}  // namespace engine
