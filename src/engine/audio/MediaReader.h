#pragma once

#include "engine/Prelude.h"
#include "engine/render/Picture.h"

namespace engine {

/// 16 bits a sample, `MediaReader::SampleRate` samples a second for each channel.
struct DecodedSound {
    std::vector<int16_t> Samples;
    int Channels = 2;  // left and right in turn; one alone is heard in full on both sides
};

/// Decodes one track of a sound or video file, piece by piece. Any thread may use it, one at a time.
class MediaReader {
public:
    enum class Track : uint8_t { Sound, Pictures };
    /// All sound is turned into this.
    static constexpr int SampleRate = 48000;

    /// Throws `FormatError` when the file has no such track.
    MediaReader(std::shared_ptr<const Bytes> file, Track track);
    ~MediaReader();

    /// The length that the file claims to have; 0 when it names none.
    double Seconds() const;
    /// Decodes the next piece; false at the end.
    bool Next();
    /// When the piece begins, in seconds.
    double Time() const;
    /// Appends what `Next` has decoded, and sets the number of channels. Call it once more after the end, for the last samples.
    void AppendSound(DecodedSound& sound);
    /// What `Next` has decoded; none when it cannot be converted.
    Picture ToPicture();
    void Rewind();

private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace engine
