/*
 * Turns the integers and fractions of a `Random` into ranged, curved and weighted draws. `R` picks
 * the generator for callers that pass none: the one set for this thread by a `DrawFrom`, else one
 * shared by all threads without a lock. Draws that are settled beforehand return early and leave
 * the generator's sequence untouched.
 */
#include "libs/utilities/Probability.h"

#include <cmath>

namespace NX::Probability {

static thread_local Random* ownRandom = nullptr;

Random& R() {
    static MersenneTwister random;
    return ownRandom ? *ownRandom : random;
}

// Remembers the earlier generator, so that scopes can nest. They must end in reverse order on the
// same thread, and `random` must outlive the scope.
DrawFrom::DrawFrom(Random& random) : _before(std::exchange(ownRandom, &random)) {}

DrawFrom::~DrawFrom() {
    ownRandom = _before;
}

int GetRandomInt(Random& random, int n) {
    return n ? random.Next() % n : 0;
}

int GetRandomInt(Random& random, int lower, int upper) {
    if (lower == upper) return lower;
    auto [least, most] = std::minmax(lower, upper);
    // Unsigned, since the distance can be larger than an int; 0 when the range holds every int.
    uint32_t width = static_cast<uint32_t>(most) - static_cast<uint32_t>(least) + 1;
    // For 5 and 3, `least` is 3 and `width` is 3, so the remainders 0 to 2 give 3 to 5.
    return width ? static_cast<int>(static_cast<uint32_t>(least) + static_cast<uint32_t>(random.Next()) % width) : least;
}

float GetRandomFloat(Random& random) {
    return static_cast<float>(random.NextDouble());
}

float GetRandomFloat(Random& random, float a, float b) {
    return (b - a) * GetRandomFloat(random) + a;
}

float GetNormalDistribution(Random& random, float k, float K) {
    double from = std::sinh(static_cast<double>(k));
    double at = std::sinh(static_cast<double>(GetRandomFloat(random, k, K)));
    double to = std::sinh(static_cast<double>(K));
    return static_cast<float>(at - from) / static_cast<float>(to - from);
}

float GetNormalDistribution(Random& random, float k, float K, float a, float b) {
    return (b - a) * GetNormalDistribution(random, k, K) + a;
}

int CumulativeDistribution(Random& random, const Array<int>& probs, int divider, Cumulativeter cumulativeter) {
    if (probs.IsEmpty()) return -1;
    Array<int> totals;
    totals.Reserve(probs.Count() + 1);
    int total = 0;
    for (int prob : probs) {
        total = cumulativeter(total, static_cast<int>(totals.Count()), prob);
        totals.Add(total);
    }
    if (total <= 0) return -1;
    // Weights 20 and 30 with a divider of 100 give the totals 20, 50, 100: a roll of 35 picks 1, a
    // roll of 70 gives 2, meaning none.
    if (total < divider) {
        total = divider;
        totals.Add(total);
    }
    int roll = random.Next() % total;
    int result = -1;
    // The last fitting entry wins, which matters when totals fall.
    for (uint32_t i = 0; i < totals.Count(); ++i) {
        // With totals 10, 5, 20 a roll of 7 fits entry 0 and then entry 2, so 2 is returned.
        if (roll < totals[i] && (i == 0 || roll >= totals[i - 1])) result = static_cast<int>(i);
    }
    return result;
}

}  // namespace NX::Probability
