#include "engine/audio/AudioClip.h"

#include "engine/audio/MediaReader.h"

namespace engine {

const AssetKind AudioClip::Kind {"AudioClip", ".mp3 .ogg .wav", [](const AssetFile& file) -> AnyAsset {
    return std::make_shared<AudioClip>(DecodeSound(std::make_shared<const Bytes>(file.Content)));
}};

AudioClip::AudioClip(DecodedSound sound, double seconds) : _sound(std::move(sound)) {
    _length = std::max(_sound.Samples.size() / _sound.Channels, static_cast<size_t>(std::max(seconds, 0.0) * MediaReader::SampleRate));
}

double AudioClip::Seconds() const {
    return static_cast<double>(_length) / MediaReader::SampleRate;
}

int16_t AudioClip::At(size_t place, size_t side) const {
    const size_t index = _sound.Channels == 1 ? place : place * 2 + side;
    return index < _sound.Samples.size() ? _sound.Samples[index] : 0;
}

DecodedSound DecodeSound(std::shared_ptr<const Bytes> file) {
    constexpr size_t kLongest = size_t {30} * 60 * MediaReader::SampleRate;
    MediaReader reader(std::move(file), MediaReader::Track::Sound);
    // Growing and shrinking would take longer than the decoding. The file may lie about its length.
    constexpr double kSpare = 0.1, kLongestBelieved = 300;  // seconds
    const auto expected = static_cast<size_t>((std::min(reader.Seconds(), kLongestBelieved) + kSpare) * MediaReader::SampleRate);
    DecodedSound sound;
    std::vector<int16_t>& samples = sound.Samples;
    while (reader.Next()) {
        reader.AppendSound(sound);
        samples.reserve(expected * sound.Channels);
        if (samples.size() > kLongest * sound.Channels) throw FormatError("The sound is longer than half an hour.");
    }
    reader.AppendSound(sound);
    if (samples.size() < samples.capacity() / 10 * 9) samples.shrink_to_fit();
    return sound;
}

}  // namespace engine
