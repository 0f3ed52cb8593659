#include "engine/audio/AudioSource.h"
#include "engine/audio/MediaReader.h"
#include "engine/audio/Mixer.h"
#include "engine/platform/Files.h"
#include "engine/testing/TestEngine.h"
#include "tests/libs/utilities/TemporaryVariable.h"

#include <SDL2/SDL.h>

using namespace engine;

namespace {

constexpr int Rate = MediaReader::SampleRate;

// A sound file whose samples all have one value.
std::shared_ptr<const Bytes> Wave(int rate, uint16_t channels, uint32_t length, int16_t value) {
    std::string file;
    auto put = [&](auto number) { file.append(reinterpret_cast<const char*>(&number), sizeof(number)); };
    uint32_t size = length * channels * 2;
    file += "RIFF";
    put(uint32_t {36 + size});
    file += "WAVEfmt ";
    put(uint32_t {16});
    put(uint16_t {1});
    put(channels);
    put(static_cast<uint32_t>(rate));
    put(static_cast<uint32_t>(rate * channels * 2));
    put(static_cast<uint16_t>(channels * 2));
    put(uint16_t {16});
    file += "data";
    put(size);
    for (uint32_t i = 0; i < length * channels; ++i) put(value);
    return std::make_shared<const Bytes>(file.begin(), file.end());
}

Asset<AudioClip> Clip(double seconds, int16_t value) {
    return std::make_shared<AudioClip>(DecodedSound {.Samples = std::vector(static_cast<size_t>(seconds * Rate), value), .Channels = 1});
}

int16_t Hear() {
    int16_t samples[2];
    Mixer::Mix(samples);
    return samples[1];
}

}  // namespace

TEST(Audio, DecodesEveryRateAndNumberOfChannels) {
    const AudioClip same(DecodeSound(Wave(Rate, 2, 4800, 500)));
    EXPECT_EQ(same.Length(), 4800u);
    EXPECT_EQ(same.At(4799, 1), 500);
    EXPECT_EQ(AudioClip({.Samples = {1, 2, 3, 4}}).At(1, 0), 3);
    const AudioClip low(DecodeSound(Wave(22050, 1, 22050, 500)));
    EXPECT_NEAR(low.Seconds(), 1, 0.001);
    for (size_t side : {0, 1}) EXPECT_NEAR(low.At(40000, side), 500, 2);

    const DecodedSound packed = DecodeSound(std::make_shared<const Bytes>(ReadFile("tests/engine/audio/beep.mp3")));
    EXPECT_NEAR(AudioClip(packed).Seconds(), 1, 0.06);
    EXPECT_GT(std::ranges::max(packed.Samples), 2000);

    // Silence on two channels goes on with the beep, which has one.
    constexpr std::array<uint8_t, 4> kStereo {0xff, 0xfb, 0x90, 0};
    constexpr size_t kPiece = 417;  // bytes
    std::vector<uint8_t> joined(20 * kPiece);
    for (size_t i = 0; i < joined.size(); i += kPiece) std::ranges::copy(kStereo, joined.begin() + static_cast<ptrdiff_t>(i));
    std::ranges::copy(ReadFile("tests/engine/audio/beep.mp3"), std::back_inserter(joined));
    EXPECT_GT(AudioClip(DecodeSound(std::make_shared<const Bytes>(joined.begin(), joined.end()))).Seconds(), 0.4);

    Bytes text {'n', 'o', 'n', 'e'};
    EXPECT_THROW(DecodeSound(std::make_shared<const Bytes>(text)), FormatError);
    auto whole = Wave(Rate, 2, 4800, 500);
    auto cut = std::make_shared<const Bytes>(whole->begin(), whole->begin() + whole->Count() / 2);
    EXPECT_LT(DecodeSound(cut).Samples.size(), 4800u);
}

TEST(Audio, MovesByTheClockWithoutADevice) {
    TestEngine engine;
    Handle<AudioSource> source = World::Make("Sound")->Add<AudioSource>();
    source->Play();
    EXPECT_FALSE(source->IsPlaying());

    source->clip = Clip(2, 100);
    source->clip->Name = "click";
    source->Play();
    EXPECT_EQ(engine.TakeSounds(), Array<Text> {"click"});
    engine.Advance(0, 0.5);  // only the real time counts
    EXPECT_NEAR(source->Position(), 0.5, 1e-6);
    source->Pause();
    engine.Advance(1, 1);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_NEAR(source->Position(), 0.5, 1e-6);
    source->Resume();
    source->SetPosition(1.5);
    source->pitch = 2;
    engine.Advance(0, 0);  // such changes count from the end of the frame
    engine.Advance(0, 0.2);
    EXPECT_NEAR(source->Position(), 1.9, 1e-6);
    engine.Advance(0, 0.1);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->Position(), 0);

    source->loop = true;
    source->Play();
    engine.Advance(0, 1.25);
    EXPECT_TRUE(source->IsPlaying());
    EXPECT_NEAR(source->Position(), 0.5, 1e-6);
    source->Hide();
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
}

TEST(Audio, MixesWhatPlays) {
    TestEngine engine;
    Handle<AudioSource> one = World::Make("One")->Add<AudioSource>(), two = World::Make("Two")->Add<AudioSource>();
    one->clip = Clip(1, 1000);
    two->clip = Clip(1, 32000);
    one->volume = 0.5f;
    one->Play();
    EXPECT_EQ(Hear(), 500);
    two->Play();
    EXPECT_EQ(Hear(), 32500);
    one->volume = 1;
    engine.Advance(0, 0);
    EXPECT_EQ(Hear(), 32767);
    two->mute = true;
    engine.Advance(0, 0);
    EXPECT_EQ(Hear(), 1000);
    one->Object().Destroy();
    engine.Step();
    EXPECT_EQ(Hear(), 0);
}

TEST(Audio, ASoundDeviceMayComeLate) {
    TestEngine engine;
    Handle<AudioSource> source = World::Make("Sound")->Add<AudioSource>();
    source->clip = Clip(1, 100);
    source->loop = true;
    source->Play();
    const auto finds = [&](const char* device, double seconds) {
        const TemporaryVariable driver("SDL_AUDIODRIVER", device);
        engine.Advance(0, seconds);
        Mixer::KeepDevice();
        return SDL_WasInit(SDL_INIT_AUDIO) != 0;
    };
    EXPECT_TRUE(finds("dummy", 0));
    const double before = source->Position();
    while (source->Position() == before) std::this_thread::yield();  // our clock stands still, so the device plays

    Mixer::CloseDevice();  // as when it has gone
    EXPECT_FALSE(finds("none", 0));
    EXPECT_EQ(engine.TakeLog().Count(), 1u);
    EXPECT_TRUE(finds("dummy", 5));

    Mixer::CloseDevice();
    EXPECT_FALSE(finds("none", 61));
    EXPECT_FALSE(finds("dummy", 50));  // after a minute without a device, it looks only once a minute
    EXPECT_TRUE(finds("dummy", 10));
    Mixer::CloseDevice();
}
