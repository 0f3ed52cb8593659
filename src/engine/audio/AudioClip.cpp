#include "engine/audio/AudioClip.h"

#include "engine/audio/MediaReader.h"

namespace engine {

const AssetKind AudioClip::Kind {"AudioClip", ".mp3 .ogg .wav", [](const AssetFile& file) -> AnyAsset {
    return std::make_shared<AudioClip>(DecodeSound(std::make_shared<const Bytes>(file.Content)));
}};

AudioClip::AudioClip(std::vector<int16_t> samples, double seconds) : _samples(std::move(samples)) {
    _length = std::max(_samples.size() / 2, static_cast<size_t>(std::max(seconds, 0.0) * MediaReader::SampleRate));
}

double AudioClip::Seconds() const {
    return static_cast<double>(_length) / MediaReader::SampleRate;
}

std::vector<int16_t> DecodeSound(std::shared_ptr<const Bytes> file) {
    constexpr size_t kLongest = size_t {30} * 60 * MediaReader::SampleRate * 2;
    MediaReader reader(std::move(file), MediaReader::Track::Sound);
    std::vector<int16_t> samples;
    // Growing and shrinking would take longer than the decoding. The file may lie about its length.
    constexpr double kSpare = 0.1, kLongestBelieved = 300;  // seconds
    samples.reserve(static_cast<size_t>((std::min(reader.Seconds(), kLongestBelieved) + kSpare) * MediaReader::SampleRate) * 2);
    while (reader.Next()) {
        reader.AppendSound(samples);
        if (samples.size() > kLongest) throw FormatError("The sound is longer than half an hour.");
    }
    reader.AppendSound(samples);
    if (samples.size() < samples.capacity() / 10 * 9) samples.shrink_to_fit();
    return samples;
}

}  // namespace engine
