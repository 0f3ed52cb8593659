#pragma once

#include "libs/utilities/Array.h"

#include <random>
#include <span>

namespace NX {

/// A source of random numbers. A bad range throws `ArgumentOutOfRange`.
class Random {
public:
    virtual ~Random() = default;

    /// From 0 on, below 2147483647.
    virtual int Next() = 0;
    /// From `minValue` on, below `maxValue`.
    virtual int Next(int minValue, int maxValue) = 0;
    virtual int Next(int maxValue) = 0;
    /// From 0 on, below 1.
    virtual double NextDouble() = 0;
    virtual void NextBytes(std::span<uint8_t> buffer) = 0;
};

/// The generator that decides battles. The server draws the same numbers from the same seed, so how many words a draw takes and
/// how it rounds must stay as it is.
class MersenneTwister : public Random {
public:
    /// With a seed that differs each time.
    MersenneTwister();
    explicit MersenneTwister(int seed) : _words(static_cast<uint32_t>(seed)) {}
    explicit MersenneTwister(const Array<uint32_t>& initKey);

    int Next() override;
    int Next(int minValue, int maxValue) override;
    int Next(int maxValue) override;
    double NextDouble() override;
    void NextBytes(std::span<uint8_t> buffer) override;

    virtual uint32_t NextUInt32() { return GenerateUInt32(); }
    /// Can reach `maxValue`.
    virtual uint32_t NextUInt32(uint32_t maxValue);
    virtual uint32_t NextUInt32(uint32_t minValue, uint32_t maxValue);

    /// With `includeOne` the result can be 1.
    double NextDouble(bool includeOne);
    double NextDoublePositive();
    float NextSingle() { return static_cast<float>(NextDouble()); }
    float NextSingle(bool includeOne) { return static_cast<float>(NextDouble(includeOne)); }
    float NextSinglePositive() { return static_cast<float>(NextDoublePositive()); }

private:
    std::mt19937 _words;

    uint32_t GenerateUInt32() { return static_cast<uint32_t>(_words()); }
    double Compute53BitRandom(double translate, double scale);
};

}  // namespace NX
