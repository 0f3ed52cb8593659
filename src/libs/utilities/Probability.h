#pragma once

#include "libs/utilities/Random.h"

/// Chance draws. Each takes the generator that it draws from; without one it uses a shared generator, which is for the main thread
/// and for what only decorates the screen. What decides a battle takes the battle's own generator.
namespace NX::Probability {

/// The shared generator.
Random& R();

/// While it exists, this thread draws from `random` in place of the shared generator. For a server, which has a thread and a seed of its
/// own.
class DrawFrom {
public:
    explicit DrawFrom(Random& random);
    ~DrawFrom();
    DrawFrom(const DrawFrom&) = delete;
    DrawFrom& operator=(const DrawFrom&) = delete;

private:
    Random* _before;
};

/// Below `n`; 0 without a draw when `n` is 0.
int GetRandomInt(Random& random, int n);
/// Both ends included, in either order; no draw when they are equal.
int GetRandomInt(Random& random, int lower, int upper);
inline int GetRandomInt(Random& random) {
    return random.Next();
}

inline bool Prob100(Random& random, int prob) {
    return random.Next() % 100 < prob;
}
inline bool Prob1000(Random& random, int prob) {
    return random.Next() % 1000 < prob;
}

float GetRandomFloat(Random& random);
float GetRandomFloat(Random& random, float a, float b);

/// A spread over 0 to 1 along the sinh curve between `k` and `K`: it leans toward 0 for a positive range, toward 1 for a negative one.
float GetNormalDistribution(Random& random, float k, float K);
float GetNormalDistribution(Random& random, float k, float K, float a, float b);

/// Returns the next running total.
using Cumulativeter = int (*)(int cumulative, int index, int prob);
inline int DefaultCumulativeter(int cumulative, int, int prob) {
    return cumulative + prob;
}

/// Picks an index by weight; -1 without a draw when there is no weight. When the weights sum to less than `divider`, the rest is
/// the chance that none is picked; the result is then `probs.Count()`.
int CumulativeDistribution(Random& random, const Array<int>& probs, int divider = 0, Cumulativeter cumulativeter = DefaultCumulativeter);

/// Picks a target by the weight that `getProb` gives it; false when the weights sum to 0. From the same seed it draws other numbers than
/// the pick of an index.
template <class T, class F>
bool CumulativeDistribution(Random& random, const Array<T>& targets, F getProb, int& index, T& target) {
    index = -1;
    target = T();
    Array<int> sums;
    int sum = 0;
    for (const T& each : targets) {
        sum += getProb(each);
        sums.Add(sum);
    }
    if (sum == 0) return false;
    int roll = random.Next(0, sum);
    auto found = std::ranges::find_if(sums, [&](int each) { return roll < each; });
    index = static_cast<int>(std::min<ptrdiff_t>(found - sums.begin(), sums.Count() - 1));
    target = targets[static_cast<size_t>(index)];
    return true;
}

// The draws above, from the shared generator.
inline int GetRandomInt() {
    return GetRandomInt(R());
}
inline int GetRandomInt(int n) {
    return GetRandomInt(R(), n);
}
inline int GetRandomInt(int lower, int upper) {
    return GetRandomInt(R(), lower, upper);
}
inline bool Prob100(int prob) {
    return Prob100(R(), prob);
}
inline bool Prob1000(int prob) {
    return Prob1000(R(), prob);
}
inline float GetRandomFloat() {
    return GetRandomFloat(R());
}
inline float GetRandomFloat(float a, float b) {
    return GetRandomFloat(R(), a, b);
}
inline float GetNormalDistribution(float k, float K) {
    return GetNormalDistribution(R(), k, K);
}
inline float GetNormalDistribution(float k, float K, float a, float b) {
    return GetNormalDistribution(R(), k, K, a, b);
}
inline int CumulativeDistribution(const Array<int>& probs, int divider = 0, Cumulativeter cumulativeter = DefaultCumulativeter) {
    return CumulativeDistribution(R(), probs, divider, cumulativeter);
}

}  // namespace NX::Probability
