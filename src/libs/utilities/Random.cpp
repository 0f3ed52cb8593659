/*
 * Seeds a generator from the system's random device or from a key, and shapes its 32-bit words
 * into integers, fractions and bytes. The `int` draws and the bytes go through `NextDouble`, which
 * uses up two words, while `NextUInt32` scales a single one. Which numbers follow from a key thus
 * depends on the order and kind of the calls.
 */
#include "libs/utilities/Random.h"

namespace NX {

namespace {

// The largest 53-bit number is 2^53 - 1: this factor takes it to exactly 1, the next one keeps it
// just below 1.
constexpr double Inverse53BitsOf1s = 1 / 9007199254740991.0;
constexpr double InverseOnePlus53BitsOf1s = 1 / 9007199254740992.0;

/// A seed for `std::mt19937`: fills its state from a key, like the generator's published `init_by_array`.
class KeySequence {
public:
    using result_type = uint32_t;

    explicit KeySequence(const Array<uint32_t>& key) : _key(key) {}

    template <class I>
    void generate(I begin, I end) {
        const size_t size = static_cast<size_t>(end - begin);
        std::vector<uint32_t> words(size);
        words[0] = 19650218;
        for (size_t i = 1; i < size; ++i) words[i] = 1812433253 * Folded(words[i - 1]) + static_cast<uint32_t>(i);
        size_t i = 1;
        // Mixes one word with its predecessor. After the last word it is copied to the front, so
        // that word 1 again follows on from it.
        auto step = [&](uint32_t factor, uint32_t add) {
            words[i] = (words[i] ^ Folded(words[i - 1]) * factor) + add;
            if (++i < size) return;
            words[0] = words[size - 1];
            i = 1;
        };
        // Runs for the longer of state and key, so a short key repeats and a long one is still
        // used to its end.
        for (size_t n = 0; n < std::max<size_t>(size, _key.Count()); ++n) {
            size_t j = _key.IsEmpty() ? 0 : n % _key.Count();
            step(1664525, _key[j] + static_cast<uint32_t>(j));
        }
        // `i` carries on from where the key loop stopped.
        for (size_t n = 1; n < size; ++n) step(1566083941, 0 - static_cast<uint32_t>(i));
        // Keeps the state from being all zeros, from which the generator would yield nothing but
        // zeros.
        words[0] = 0x80000000;
        std::ranges::copy(words, begin);
    }

private:
    const Array<uint32_t>& _key;

    static uint32_t Folded(uint32_t word) { return word ^ word >> 30; }
};

}  // namespace

MersenneTwister::MersenneTwister() : _words(std::random_device()()) {}

MersenneTwister::MersenneTwister(const Array<uint32_t>& initKey) {
    if (initKey.IsNull()) throw ArgumentNull("initKey");
    KeySequence sequence(initKey);
    _words.seed(sequence);
}

double MersenneTwister::Compute53BitRandom(double translate, double scale) {
    // Keeps 27 and 26 bits; multiplying `high` by 2^26 makes room for `low`, 53 bits in all.
    // `high` must be drawn first, or a seed gives other numbers.
    uint32_t high = GenerateUInt32() >> 5, low = GenerateUInt32() >> 6;
    return (high * 67108864.0 + low + translate) * scale;
}

int MersenneTwister::Next() {
    return Next(INT32_MAX);
}

int MersenneTwister::Next(int maxValue) {
    if (maxValue < 0) throw ArgumentOutOfRange("");
    // A limit of 0 or 1 leaves no choice and uses up no words. Otherwise a fraction of 0.75 with
    // limit 4 gives 3.
    return maxValue <= 1 ? 0 : static_cast<int>(NextDouble() * maxValue);
}

int MersenneTwister::Next(int minValue, int maxValue) {
    if (maxValue <= minValue) throw ArgumentOutOfRange("");
    return Next(maxValue - minValue) + minValue;
}

double MersenneTwister::NextDouble() {
    return Compute53BitRandom(0, InverseOnePlus53BitsOf1s);
}

void MersenneTwister::NextBytes(std::span<uint8_t> buffer) {
    if (!buffer.data()) throw ArgumentNull("");
    for (uint8_t& byte : buffer) byte = static_cast<uint8_t>(Next(256));
}

uint32_t MersenneTwister::NextUInt32(uint32_t maxValue) {
    return static_cast<uint32_t>(GenerateUInt32() / (4294967295.0 / maxValue));
}

uint32_t MersenneTwister::NextUInt32(uint32_t minValue, uint32_t maxValue) {
    if (minValue >= maxValue) throw ArgumentOutOfRange("");
    return static_cast<uint32_t>(GenerateUInt32() / (4294967295.0 / (maxValue - minValue)) + minValue);
}

double MersenneTwister::NextDouble(bool includeOne) {
    return includeOne ? Compute53BitRandom(0, Inverse53BitsOf1s) : NextDouble();
}

double MersenneTwister::NextDoublePositive() {
    // The added half keeps the result above 0 even when both words are 0.
    return Compute53BitRandom(0.5, Inverse53BitsOf1s);
}

}  // namespace NX
