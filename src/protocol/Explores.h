/*
 * Declares the messages that start, extend, cancel, shorten and finish explores. Each C2M struct
 * names its M2C reply through M2CBack, and the reply carries a Result together with the explores
 * that changed. Some replies also bring item or quest updates, so a handler has more than the
 * explore list to apply. M2C_LoadExplore stands apart: no request here names it as a reply, and it
 * has no Result.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Explores.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Rewards.h"

namespace protocol {

/// Lets a running explore repeat more often.
struct C2M_ExploreAddReservationsAmount : M2CBack<struct M2C_ExploreAddReservationsAmount> {
    uint32_t ExploreId = 0;
    // An amount to add, not the new total; C2M_ExploreStart sends the first amount as
    // ReservationsAmount.
    int32_t AddReservationsAmount = 0;
    // M2CBack needs no template argument here, because inside the struct the inherited name
    // already means this very base.
    MESSAGE(C2M_ExploreAddReservationsAmount, M2CBack)
};

struct M2C_ExploreAddReservationsAmount : ProtocolBase {
    // The braces set the value to zero, so a reply whose Result was never assigned holds the
    // enumerator numbered zero.
    ExploreProtocolResultType Result {};
    Array<Ref<ExploreData>> UpdateExplores = Empty;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_ExploreAddReservationsAmount)
};

struct C2M_ExploreCancel : M2CBack<struct M2C_ExploreCancel> {
    uint32_t ExploreId = 0;
    MESSAGE(C2M_ExploreCancel, M2CBack)
};

struct M2C_ExploreCancel : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<ExploreData>> UpdateExplores = Empty;
    MESSAGE(M2C_ExploreCancel)
};

/// Takes the rewards of one explore.
struct C2M_ExploreEnd : M2CBack<struct M2C_ExploreEnd> {
    uint32_t ExploreId = 0;
    MESSAGE(C2M_ExploreEnd, M2CBack)
};

struct M2C_ExploreEnd : ProtocolBase {
    ExploreProtocolResultType Result {};
    // Comes before UpdateExplores here, but after it in M2C_GuildWarExploreEnd; the field lists
    // differ in the same way, so the two layouts can't be swapped.
    Array<Guid> LastHeroIds = Empty;
    Array<Ref<ExploreData>> UpdateExplores = Empty;
    // The type is qualified because the member has the same name: without protocol:: the name
    // would change its meaning inside the struct, which compilers may reject.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ExploreShowResult>> ShowResult = Empty;
    MESSAGE(M2C_ExploreEnd)
};

/// Takes the rewards of several explores.
struct C2M_ExploreGetAll : M2CBack<struct M2C_ExploreGetAll> {
    Array<uint32_t> ExploreIds;
    MESSAGE(C2M_ExploreGetAll, M2CBack)
};

struct M2C_ExploreGetAll : ProtocolBase {
    // One Result stands for the whole batch; there is no separate code for each of the requested
    // ids.
    ExploreProtocolResultType Result {};
    Array<Ref<ExploreData>> UpdateExplores = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<ShowGetResult>> ShowGetResults = Empty;
    Array<Ref<ExploreShowAddProficiencyResult>> ShowAddProficiencyResult = Empty;
    MESSAGE(M2C_ExploreGetAll)
};

/// Starts several explores.
struct C2M_ExploreGoAll : M2CBack<struct M2C_ExploreGoAll> {
    Array<Ref<ExploreGoData>> Datas;
    MESSAGE(C2M_ExploreGoAll, M2CBack)
};

struct M2C_ExploreGoAll : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<ExploreData>> UpdateExplores = Empty;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_ExploreGoAll)
};

/// Shortens an explore with an item.
struct C2M_ExploreSkip : M2CBack<struct M2C_ExploreSkip> {
    uint32_t ItemId = 0;
    uint32_t Amount = 0;
    uint32_t ExploreId = 0;
    MESSAGE(C2M_ExploreSkip, M2CBack)
};

struct M2C_ExploreSkip : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<ExploreData>> UpdateExplores = Empty;
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    MESSAGE(M2C_ExploreSkip)
};

struct C2M_ExploreStart : M2CBack<struct M2C_ExploreStart> {
    uint32_t ExploreId = 0;
    int32_t ReservationsAmount = 0;
    Array<Guid> HeroIds;
    MESSAGE(C2M_ExploreStart, M2CBack)
};

struct M2C_ExploreStart : ProtocolBase {
    ExploreProtocolResultType Result {};
    Array<Ref<ExploreData>> UpdateExplores = Empty;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_ExploreStart)
};

// Replaces no single entry but brings a list under Datas, next to the hero limit, where the
// replies above use UpdateExplores.
struct M2C_LoadExplore : ProtocolBase {
    int32_t MaxExploreHeroAmount = 0;
    Array<Ref<ExploreData>> Datas;
    MESSAGE(M2C_LoadExplore)
};

}  // namespace protocol
