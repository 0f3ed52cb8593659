#pragma once

#include <vector>

namespace game {

/// Samples a second. All sound that is made here has one channel.
inline constexpr int kSoundRate = 32000;

/// How a note sounds. Times are seconds.
struct Instrument {
    struct Partial {
        float Ratio, Level;  // to the note's own frequency and volume
    };
    std::vector<Partial> Partials;
    float Noise = 0;  // the level of a hiss around the note's frequency
    float Attack = 0;
    float Decay = 0;    // until a third is left, sooner for high partials; 0: it does not fade
    float Release = 0;  // after the note's end
    float Slide = 0;    // semitones by which it rises until its end
    float Vibrato = 0;  // semitones
};

struct Note {
    float Start, Seconds;
    float Pitch;  // in semitones; 69 is the A of 440 Hz
};

struct Score {
    struct Part {
        Instrument Sound;
        float Volume = 1;
        std::vector<Note> Notes;
    };
    std::vector<Part> Parts;
    float Seconds = 0;
    /// What rings on at the end is heard at the beginning. Without it, the sound lasts until it has died away.
    bool Loops = false;
    float Echo = 0;  // 0 to 1
    float Peak = 1;  // of the loudest sample
};

/// Samples between -1 and 1.
std::vector<float> Synthesize(const Score& score);

}  // namespace game
