#pragma once

#include "engine/assets/AssetKind.h"

namespace engine {

/// Decoded sound. Where it is longer than its samples, the rest is silent.
class AudioClip final : public AssetObject {
public:
    static const AssetKind Kind;

    /// `samples`: left and right in turn, `MediaReader::SampleRate` pairs a second. `seconds` is the least length.
    explicit AudioClip(std::vector<int16_t> samples, double seconds = 0);

    double Seconds() const;
    /// In pairs of samples.
    size_t Length() const { return _length; }
    std::span<const int16_t> Samples() const { return _samples; }

private:
    std::vector<int16_t> _samples;
    size_t _length;
};

/// Decodes the sound of a file. Throws `FormatError` when it has none, or more than half an hour.
std::vector<int16_t> DecodeSound(std::shared_ptr<const Bytes> file);

}  // namespace engine
