/*
 * Renders a score to samples by adding up decaying sine waves and filtered noise. For each part,
 * `Synthesize` has `Play` make every distinct note once and mixes it in wherever it starts. Echo
 * comes next, then the fold of the tail for loops, and last the scaling to the wanted peak. This
 * order matters: the echo has to exist before the fold to ring on into the beginning, and the peak
 * is known only when nothing more is added.
 */
#include "tools/sources/Synthesizer.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>

namespace game {

namespace {

using Samples = std::vector<float>;

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
/// A note's frequency is set anew after so many samples.
constexpr size_t kBlock = 32;

size_t ToSamples(float seconds) {
    return static_cast<size_t>(std::lround(seconds * kSoundRate));
}

/// The frequency of the note at a sample, in radians a sample.
float SpeedAt(const Instrument& sound, const Note& note, size_t sample) {
    // The slide reaches its full height at the note's end and stays there during the release.
    // Twelve semitones double the frequency: pitch 81 gives 880 Hz.
    constexpr float kVibratoRate = 5.5f;
    float time = float(sample) / kSoundRate;
    float pitch = note.Pitch + sound.Slide * std::min(time / note.Seconds, 1.0f) + sound.Vibrato * std::sin(kTurn * kVibratoRate * time);
    return 440 * std::exp2((pitch - 69) / 12) * kTurn / kSoundRate;
}

/// What is left of a level after one sample.
float Damping(float decay) {
    // After `decay` seconds the factors multiply to 1/e, about 0.37.
    return decay > 0 ? std::exp(-1 / (decay * kSoundRate)) : 1;
}

// Higher partials fade sooner: one with ratio 4 has half the decay time. Since `y` starts at 0, so
// does the wave.
void AddPartial(Samples& samples, const Instrument& sound, const Note& note, Instrument::Partial partial) {
    // A point that goes round on a shrinking circle, which spares a sine for each sample.
    float x = partial.Level, y = 0, damping = Damping(sound.Decay / std::sqrt(partial.Ratio));
    for (size_t block = 0; block < samples.size() && std::abs(x) + std::abs(y) > 1e-4f; block += kBlock) {
        float speed = SpeedAt(sound, note, block) * partial.Ratio;
        // Half a turn a sample is 16000 Hz. A partial that slides up to it ends there.
        if (speed >= kTurn / 2) return;  // too high to be heard as itself
        float cos = std::cos(speed) * damping, sin = std::sin(speed) * damping;
        for (size_t i = block; i < std::min(block + kBlock, samples.size()); ++i) {
            samples[i] += y;
            const float nextX = x * cos - y * sin;
            y = x * sin + y * cos;
            x = nextX;
        }
    }
}

void AddNoise(Samples& samples, const Instrument& sound, const Note& note) {
    // A fixed start gives the same noise on each run. The multiplication is meant to wrap at 32
    // bits.
    uint32_t chance = 1;
    float level = sound.Noise, damping = Damping(sound.Decay), low = 0, band = 0, speed = 0;
    for (size_t i = 0; i < samples.size(); ++i, level *= damping) {
        if (i % kBlock == 0) speed = std::min(SpeedAt(sound, note, i), 1.0f);  // beyond that the filter swings up
        chance = chance * 1664525u + 1013904223u;
        low += speed * band;
        // The upper 24 bits of `chance` become a number from -1 to just below 1.
        band += speed * (float(chance >> 8) / float(1 << 23) - 1 - low - band);
        samples[i] += band * level / std::sqrt(speed);
    }
}

Samples Play(const Instrument& sound, const Note& note) {
    // Without a slope at each end a note clicks.
    constexpr float kLeastSlope = 0.003f;
    size_t attack = ToSamples(std::max(sound.Attack, kLeastSlope)), release = ToSamples(std::max(sound.Release, kLeastSlope));
    Samples samples(ToSamples(note.Seconds) + release);
    for (Instrument::Partial partial : sound.Partials) AddPartial(samples, sound, note, partial);
    if (sound.Noise > 0) AddNoise(samples, sound, note);
    for (size_t i = 0; i < std::min(attack, samples.size()); ++i) samples[i] *= float(i) / float(attack);
    // Counts back from the last sample, which becomes 0.
    for (size_t i = 0; i < release; ++i) samples[samples.size() - 1 - i] *= std::pow(float(i) / float(release), 2.0f);
    return samples;
}

void Mix(Samples& into, size_t at, const Samples& samples, float volume) {
    into.resize(std::max(into.size(), at + samples.size()));
    for (size_t i = 0; i < samples.size(); ++i) into[at + i] += samples[i] * volume;
}

void AddEcho(Samples& samples, float echo) {
    constexpr std::pair<float, float> kWalls[] {{0.113f, 0.8f}, {0.241f, 0.55f}, {0.397f, 0.3f}};  // seconds and volume
    // The copy keeps the echoes from being echoed again while `samples` grows.
    const Samples dry = samples;
    for (auto [seconds, volume] : kWalls) Mix(samples, ToSamples(seconds), dry, volume * echo);
}

}  // namespace

std::vector<float> Synthesize(const Score& score) {
    // At least 1, since the loop below divides by it.
    const size_t length = std::max<size_t>(ToSamples(score.Seconds), 1);
    Samples all(length);
    for (const Score::Part& part : score.Parts) {
        std::map<std::pair<float, size_t>, Samples> played;
        for (const Note& note : part.Notes) {
            // The key leaves out the start, which does not change the sound.
            Samples& samples = played[{note.Pitch, ToSamples(note.Seconds)}];
            if (samples.empty()) samples = Play(part.Sound, note);
            Mix(all, ToSamples(note.Start), samples, part.Volume);
        }
    }
    if (score.Echo > 0) AddEcho(all, score.Echo);
    if (score.Loops) {
        // A tail longer than the loop wraps repeatedly.
        for (size_t i = length; i < all.size(); ++i) all[i % length] += all[i];
        all.resize(length);
    }
    // The tiny floor keeps silence from dividing by zero.
    float peak = 1e-6f;
    for (float sample : all) peak = std::max(peak, std::abs(sample));
    for (float& sample : all) sample *= score.Peak / peak;
    return all;
}

}  // namespace game
