/*
 * Checks a keyed store of quest records: a record keeps the place of its first arrival while
 * others are put, replaced or removed, and a store with two key fields tells records apart by
 * both.
 */
#include "protocol/records/Quests.h"
#include "state/RecordStore.h"

#include <gtest/gtest.h>

using namespace game;

TEST(RecordStore, KeepsTheOrderOfFirstArrivalOverGrowthAndRemoval) {
    RecordStore<&QuestData::QuestId> store;
    for (uint32_t id = 100; id > 0; --id) store.Put(New<QuestData>({.QuestId = id}));
    for (uint32_t id = 2; id <= 100; id += 2) store.Remove(id);
    // The removals leave the 50 odd ids, 99 first and 1 last. Now 2 joins at the end, null is
    // skipped and 99 is replaced in its old place, which makes 51.
    store.Update({New<QuestData>({.QuestId = 2}), nullptr, New<QuestData>({.QuestId = 99, .FinCount = 7})});
    EXPECT_EQ(store.Count(), 51u);
    EXPECT_EQ(store.All().First()->FinCount, 7);
    EXPECT_EQ(store.All().Last()->QuestId, 2u);
    for (uint32_t id = 3; id <= 100; ++id) EXPECT_EQ(store.ValueOf(id, &QuestData::QuestId), id % 2 ? id : 0);
}

TEST(RecordStore, TellsBothKeysApart) {
    RecordStore<&QuestData::QuestId, &QuestData::AccountId> store;
    const Guid account = Guid::NewGuid();
    EXPECT_FALSE(store.Update(nullptr));
    EXPECT_TRUE(store.Update({New<QuestData>({.QuestId = 1}), New<QuestData>({.AccountId = account, .QuestId = 1})}));
    EXPECT_EQ(store.Count(), 2u);
    EXPECT_EQ(store.Find({1, account}), store.All()[1]);
    EXPECT_FALSE(store.Find({2, account}));
}
