#include "libs/utilities/Probability.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

using namespace NX;

/// Always draws the number that it was given, and counts the draws.
class Script : public MersenneTwister {
public:
    explicit Script(int next) : MersenneTwister(0), _next(next) {}
    int Draws = 0;
    int Next() override {
        ++Draws;
        return _next;
    }
    using MersenneTwister::Next;

private:
    int _next;
};

TEST(MersenneTwister, GivesThePublishedNumbers) {
    struct {
        MersenneTwister Twister;
        std::vector<uint32_t> Words;
    } cases[] {
        {MersenneTwister(5489), {3499211612, 581869302, 3890346734}},
        {MersenneTwister(Array<uint32_t> {0x123, 0x234, 0x345, 0x456}), {1067595299, 955945823, 477289528}},
        {MersenneTwister(0), {2357136044, 2546248239}},
        {MersenneTwister(-1), {419326371}},
    };
    for (auto& [twister, words] : cases) {
        for (uint32_t word : words) EXPECT_EQ(twister.NextUInt32(), word);
    }
    EXPECT_EQ(MersenneTwister(0).NextDouble(), 0.5488135039273248);
    MersenneTwister twister(0);
    EXPECT_EQ(twister.Next(1) + twister.Next(0), 0);  // neither draws a number
    EXPECT_EQ(twister.Next(), 1178568024);
    EXPECT_EQ(twister.Next(), 1535857468);
}

TEST(MersenneTwister, RefusesBadRanges) {
    MersenneTwister twister(1);
    EXPECT_THROW(twister.Next(-1), ArgumentOutOfRange);
    EXPECT_THROW(twister.Next(3, 3), ArgumentOutOfRange);
    EXPECT_THROW(twister.Next(INT32_MIN, 1), ArgumentOutOfRange);
    EXPECT_THROW(twister.NextUInt32(3, 3), ArgumentOutOfRange);
    EXPECT_THROW(twister.NextBytes({}), ArgumentNull);
    EXPECT_THROW(MersenneTwister(Array<uint32_t>()), ArgumentNull);
    EXPECT_EQ(twister.NextUInt32(0), 0u);
}

TEST(Probability, DrawsIntegersWithBothEndsIncluded) {
    struct {
        int Next, Lower, Upper, Result, Draws;
    } cases[] {{7, 5, 2, 5, 1},
               {8, 2, 5, 2, 1},
               {7, 3, 3, 3, 0},
               {7, INT32_MIN, INT32_MAX, INT32_MIN, 0},
               {7, INT32_MIN, INT32_MAX - 1, INT32_MIN + 7, 1}};
    for (auto& c : cases) {
        Script script(c.Next);
        EXPECT_EQ(Probability::GetRandomInt(script, c.Lower, c.Upper), c.Result);
        EXPECT_EQ(script.Draws, c.Draws);
    }
    Script script(1099);
    EXPECT_EQ(Probability::GetRandomInt(script, 0), 0);
    EXPECT_EQ(script.Draws, 0);
    EXPECT_TRUE(Probability::Prob100(script, 100));
    EXPECT_FALSE(Probability::Prob1000(script, 99));
}

TEST(Probability, PicksByWeight) {
    struct {
        Array<int> Weights;
        int Divider, Roll, Result, Draws;
    } cases[] {
        {{10, 20}, 100, 9, 0, 1}, {{10, 20}, 100, 29, 1, 1}, {{10, 20}, 100, 130, 2, 1}, {{10, 20}, 0, 30, 0, 1},   {{5, -5}, 0, 1, -1, 0},
        {{}, 0, 1, -1, 0},        {nullptr, 0, 1, -1, 0},    {{0, 3}, 0, 0, 1, 1},       {{10, -8, 3}, 0, 2, 2, 1},
    };
    for (auto& c : cases) {
        Script script(c.Roll);
        EXPECT_EQ(Probability::CumulativeDistribution(script, c.Weights, c.Divider), c.Result) << c.Roll;
        EXPECT_EQ(script.Draws, c.Draws);
    }
    MersenneTwister twister(0);  // its first double is 0.5488
    int index;
    Text target;
    auto length = [](const Text& text) { return static_cast<int>(text.Length()); };
    EXPECT_TRUE(Probability::CumulativeDistribution(twister, Array<Text> {"a", "bbb", "cccccc"}, length, index, target));
    EXPECT_EQ(target, "cccccc");
    EXPECT_EQ(index, 2);
    EXPECT_FALSE(Probability::CumulativeDistribution(twister, Array<Text> {""}, length, index, target));
    EXPECT_EQ(index, -1);
}

TEST(Probability, SpreadsAlongTheSinhCurve) {
    MersenneTwister twister(0);
    float at = 0.54881350f * 2;
    EXPECT_FLOAT_EQ(Probability::GetNormalDistribution(twister, 0, 2), std::sinh(at) / std::sinh(2.0f));
}

}  // namespace
