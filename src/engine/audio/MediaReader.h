#pragma once

#include "engine/Prelude.h"
#include "engine/render/Picture.h"

namespace engine {

/// Decodes one track of a sound or video file, piece by piece. Any thread may use it, one at a time.
class MediaReader {
public:
    enum class Track : uint8_t { Sound, Pictures };
    /// All sound is turned into this: two channels, 16 bits.
    static constexpr int SampleRate = 48000;

    /// Throws `FormatError` when the file has no such track.
    MediaReader(std::shared_ptr<const Bytes> file, Track track);
    ~MediaReader();

    /// Of the whole file, as it says itself; 0 when it does not.
    double Seconds() const;
    /// Decodes the next piece; false at the end.
    bool Next();
    /// When the piece begins.
    double Time() const;
    /// What `Next` decoded. The last piece of a sound track comes after the end.
    void AppendSound(std::vector<int16_t>& samples);
    Picture ToPicture();
    void Rewind();

private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace engine
