/*
 * Builds small scores into sound files, decodes them and checks the pitch that is heard instead of
 * comparing samples. Hear turns a score into samples and HertzIn counts the waves in one second of
 * them, so a test can list the notes it expects. Wrong scores must fail with a FormatError on the
 * way through Hear.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/MediaReader.h"
#include "tools/sources/Content.h"
#include "tools/sources/MadeFiles.h"

#include <gtest/gtest.h>

namespace game {
namespace {

constexpr size_t kRate = engine::MediaReader::SampleRate;

/// The samples, as the game decodes them.
std::vector<int> Hear(const Text& source, const Text& score) {
    std::map<Text, Recipe> sources {{Text("Art/Sound/Instruments.xml"), FixedText("<all><pure partials='1:1'/></all>")},
                                    {"Assets/" + source, FixedText(score)}};
    auto files = OpenContent(std::make_shared<MadeFiles>(sources));
    const engine::DecodedSound sound = engine::DecodeSound(std::make_shared<const Bytes>(files->Read(0)));
    EXPECT_EQ(sound.Channels, 1);  // two would take twice the memory
    return {sound.Samples.begin(), sound.Samples.end()};
}

/// The pitch in the middle half of this second; 0 for silence.
int HertzIn(const std::vector<int>& samples, size_t second) {
    int rises = 0;
    bool isLow = false;
    for (size_t i = second * kRate + kRate / 4; i < second * kRate + kRate * 3 / 4; ++i) {
        // Values near zero are passed over, so ripples do not count as waves and silence gives 0.
        if (std::abs(samples.at(i)) <= 2000) continue;
        if (isLow && samples[i] > 0) ++rises;
        isLow = samples[i] < 0;
    }
    // Half a second is counted, hence the doubling: 220 rises are 440 Hz.
    return rises * 2;
}

TEST(Sounds, AreTheNotesThatAreWritten) {
    const struct {
        Text Score;
        // One pitch for each second. Key 69 is 440 Hz, so "5," is the fifth an octave lower, 330.
        // The slide of 24 semitones passes 880 halfway, but its mean over the measured half is
        // 898.
        std::vector<int> Hertz;
    } cases[] {
        {"<sound key='69' bar='3'><part on='pure'>1 - . | 5, 3 1'</part></sound>", {440, 440, 0, 330, 554, 880}},
        {"<sound key='69' scale='minor' chords='1 3 7,'><part on='pure' follow='true' octave='-1'>1</part></sound>", {220, 262, 196}},
        {"<sound key='69'><part on='pure' slide='24'>1</part></sound>", {898}},
    };
    for (const auto& [score, hertz] : cases) {
        for (Text source : {Text("a.sound"), Text("a.tune")}) {
            std::vector<int> samples = Hear(source, score);
            for (size_t i = 0; i < hertz.size(); ++i) EXPECT_NEAR(HertzIn(samples, i), hertz[i], 3) << score << " " << i;
        }
    }
}

TEST(Sounds, ALoopHasNoGapAndBeginsWithWhatRingsOn) {
    std::vector<int> samples = Hear("a.tune", "<sound key='69' loop='true'><part on='pure' release='4'>. | . | . | . | 1</part></sound>");
    // The note sounds in the fifth second and its release would run past the end. The file stays
    // five seconds long, and the ringing is heard in second 0 instead.
    EXPECT_NEAR(double(samples.size()), 5 * kRate, 4);
    EXPECT_NEAR(HertzIn(samples, 0), 440, 3);
}

TEST(Sounds, CannotBeMadeFromAWrongScore) {
    for (Text score : {Text("<sound><part on='kazoo'>1</part></sound>"), Text("<sound><part on='pure'>1 8</part></sound>"),
                       Text("<sound bar='fast'><part on='pure'>1</part></sound>"),
                       Text("<sound><part on='pure' atack='1'>1</part></sound>"), Text("<sound scale='blue'/>"), Text("<sound/>")}) {
        EXPECT_THROW(Hear("a.sound", score), NX::FormatError) << score;
    }
}

}  // namespace
}  // namespace game
