/*
 * Tests searching, shuffling and iterating over arrays and maps, a cache with a size limit, and a
 * path search on a small grid. The cache and the path search are used through test subclasses:
 * TextCache supplies creation, sizes and a log of removals, and Maze supplies nodes, costs and
 * neighbours. Expected values are worked out by hand, so a change in order or counting shows up.
 */
#include "libs/utilities/AStar.h"
#include "libs/utilities/EnumerableExtensions.h"
#include "libs/utilities/LruCache.h"

#include <gtest/gtest.h>

namespace {

using namespace NX;

TEST(EnumerableExtensions, SearchesSortedRanges) {
    Array<int> list {1, 3, 5, 7};
    // A miss returns the complement of the place where the value belongs: 4 would go to index 2,
    // hence ~2. A length beyond the end is cut, as with 99. A start outside the array or a length
    // of 0 gives ~4, the complement of the count.
    struct {
        int Value, Index, Length, Result;
    } searches[] {{4, 0, 4, ~2}, {7, 0, 99, 3}, {1, 1, 2, ~1}, {9, 0, 4, ~4}, {1, 4, 1, ~4}, {1, 0, 0, ~4}, {1, -1, 2, ~4}};
    for (auto& c : searches) EXPECT_EQ(BinarySearch(list, c.Value, c.Index, c.Length), c.Result) << c.Value;
    EXPECT_THROW(BinarySearch(Array<int>(), 1, 0, 1), ArgumentNull);

    std::map<int, Text> sorted {{1, "a"}, {3, "b"}, {5, "c"}, {7, "d"}};
    struct {
        int Lower, Upper;
        // Both bounds are inclusive and need not be present as keys. Bounds in the wrong order, 6
        // and 2, give an empty result instead of an error.
        Array<int> Keys;
    } ranges[] {{2, 6, {3, 5}}, {0, 9, {1, 3, 5, 7}}, {8, 9, {}}, {4, 4, {}}, {5, 5, {5}}, {6, 2, {}}};
    for (auto& [lower, upper, keys] : ranges) EXPECT_EQ(RangeKey(sorted, lower, upper), keys) << lower;
    EXPECT_EQ(RangeValue(sorted, 2, 6), (Array<Text> {"b", "c"}));
    EXPECT_EQ(GetOrCreate(sorted, 3), "b");
}

TEST(EnumerableExtensions, ShufflesWithTheServersDraws) {
    Array<int> list {0, 1, 2, 3};
    MersenneTwister draws(5), same(5);
    Array<int> expected = list;
    // Each position is swapped with one drawn from the whole range, not just from the rest. The
    // same seed yields the same result only if the number and order of draws stay as they are
    // here.
    for (uint32_t i = 0; i < 4; ++i) std::swap(expected[i], expected[static_cast<size_t>(same.Next() % 4)]);
    Shuffle(list, 0, 4, draws);
    EXPECT_EQ(list, expected);
    EXPECT_THROW(for (int i = 0; i < 100; ++i) Shuffle(list, 2, 4, draws), IndexOutOfRange);
}

TEST(EnumerableExtensions, ForEachMayAddToItsArray) {
    Array<int> list {1, 2, 3};
    ForEach(list, [&](int item) {
        // 1 and 2 append 11 and 12 during the loop. These are not below 3, so the array cannot
        // grow without end.
        if (item < 3) list.Add(item + 10);
    });
    EXPECT_EQ(ForEachTo(list, [](int item) { return item * 2; }), (Array<int> {2, 4, 6, 22, 24}));
}

class TextCache : public LruCache<Text, Text> {
public:
    using LruCache::LruCache;
    std::vector<std::string> Removed;

protected:
    // A null text means that no value can be made for the key, so Get() returns null for it.
    Text Create(const Text& key) override { return key == "made" ? "new" : Text(); }
    // Every entry counts as 1, so the maximum size is a number of entries. "bad" gets a size that
    // the cache must refuse.
    int SizeOf(const Text&, const Text& value) override { return value == "bad" ? -1 : 1; }
    void EntryRemoved(bool evicted, const Text& key, const Text& oldValue, const Text& newValue) override {
        Removed.push_back(std::string(Format("{0} {1} {2} {3}", evicted, key, oldValue, newValue)));
    }
};

TEST(LruCache, DropsWhatWasUsedLongestAgo) {
    TextCache cache(2);
    cache.Put("a", "1");
    cache.Put("b", "2");
    // Reading "a" makes "b" the oldest entry, so adding "c" pushes out "b".
    EXPECT_EQ(cache.Get("a"), "1");
    cache.Put("c", "3");
    EXPECT_TRUE(cache.Get("b").IsNull());
    EXPECT_EQ(cache.Put("a", "4"), "1");
    // A created value takes a place like a stored one and pushes out "c", because "a" was written
    // more recently.
    EXPECT_EQ(cache.Get("made"), "new");
    EXPECT_EQ(cache.Remove("made"), "new");
    EXPECT_EQ(cache.Remove("made"), nullptr);
    cache.EviceAll();
    // The first word is True for evictions, also those of clearing the cache, and False for
    // replacing and removing. The new value is filled in only when one replaces the old.
    EXPECT_EQ(cache.Removed, (std::vector<std::string> {"True b 2 ", "False a 1 4", "True c 3 ", "False made new ", "True a 4 "}));
    // Four puts count, the created entry apart. One hit and two misses, "b" and "made", give a
    // rate of 100 / 3, cut to 33.
    EXPECT_EQ(cache.ToText(),
              "[LruCache: { PutCount = 4, EvictionCount = 3, CreateCount = 1, HitCount = 1, MissCount = 2, MaxSize = 2, "
              "Size = 0, hitRate = 33 }]");
    EXPECT_THROW(cache.Put("a", "bad"), InvalidOperation);
    EXPECT_THROW(cache.Put("a", Text()), ArgumentNull);
    EXPECT_THROW(TextCache(0), ArgumentError);
}

/// A field of characters: every step costs 1, and # is a wall.
class Maze : public AStar::INodeTable<int> {
public:
    explicit Maze(std::string_view field, int width) : _field(field), _width(width) {}

    Array<int> All() const override {
        Array<int> nodes;
        for (size_t i = 0; i < _field.size(); ++i) nodes.Add(static_cast<int>(i));
        return nodes;
    }
    int H(const int& from, const int& to) const override {
        // Steps to the side plus steps up or down. This never exceeds the real cost, which the
        // search needs to find a shortest path.
        return std::abs(from % _width - to % _width) + std::abs(from / _width - to / _width);
    }
    int G(const int&, const int&) const override { return 1; }
    Array<int> GetNeighbors(const int& at) const override {
        Array<int> next;
        for (int to : {at - _width, at - 1, at + 1, at + _width}) {
            // The distance keeps neighbours from wrapping around the edge: from 3, the end of the
            // first row, to 4, the start of the second, it is 3 + 1 = 4.
            bool near = to >= 0 && to < static_cast<int>(_field.size()) && H(at, to) == 1;
            if (near && _field[static_cast<size_t>(to)] != '#') next.Add(to);
        }
        return next;
    }

private:
    std::string_view _field;
    int _width;
};

TEST(AStar, FindsTheShortestPath) {
    // Nodes are numbered row by row, 0 to 11, with walls at 2, 5 and 6. From 1 to 3 the way
    // therefore leads around through the bottom row.
    Maze maze(
        "..#."
        ".##."
        "....",
        4);
    EXPECT_EQ(AStar::F(maze, 1, 3), (Array<int> {1, 0, 4, 8, 9, 10, 11, 7, 3}));
    // Start and goal are the same, so the path is that node alone, even though it is a wall.
    EXPECT_EQ(AStar::F(maze, 5, 5), Array<int> {5});
    EXPECT_EQ(AStar::F(maze, 0, 2), Array<int> {0});  // the goal is inside a wall
    // 12 is one past the last node. An unknown node is an error, unlike a goal that cannot be
    // reached.
    EXPECT_THROW(AStar::F(maze, 0, 12), ArgumentError);
}

}  // namespace
