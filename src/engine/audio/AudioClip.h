#pragma once

#include "engine/assets/AssetKind.h"
#include "engine/audio/MediaReader.h"

namespace engine {

/// Decoded sound. Where it is longer than its samples, the rest is silent.
class AudioClip final : public AssetObject {
public:
    static const AssetKind Kind;

    /// `seconds` is the least length.
    explicit AudioClip(DecodedSound sound, double seconds = 0);

    double Seconds() const;
    /// In samples of each channel.
    size_t Length() const { return _length; }
    /// What is heard on the left (0) or the right side (1). After the last sample that is 0.
    int16_t At(size_t place, size_t side) const;

private:
    DecodedSound _sound;
    size_t _length;
};

/// Decodes the sound of a file. Throws `FormatError` when it has none, or more than half an hour.
DecodedSound DecodeSound(std::shared_ptr<const Bytes> file);

}  // namespace engine
