/*
 * Declares the messages about residents: one that only carries resident data, and five requests,
 * each with its reply. A request derives from M2CBack with its reply struct as the template
 * argument, which ties the two types together. Each reply holds a result and the residents to
 * update; the other members differ by request, with heroes and items for an award, coins for
 * opening, and quests for placing heroes.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Coins.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Residents.h"
#include "protocol/records/Rewards.h"

namespace protocol {

struct M2C_LoadResident : ProtocolBase {
    Array<Ref<ResidentData>> Datas;
    MESSAGE(M2C_LoadResident)
};

/// Takes the heroes out of a room.
struct C2M_ResidentCancel : M2CBack<struct M2C_ResidentCancel> {
    uint32_t ResidentId = 0;
    MESSAGE(C2M_ResidentCancel, M2CBack)
};

struct M2C_ResidentCancel : ProtocolBase {
    // The braces set the enum to its zero value, so a reply does not start with an undefined
    // result.
    ResidentProtocolResultType Result {};
    Array<Ref<ResidentData>> UpdateResidents = Empty;
    MESSAGE(M2C_ResidentCancel)
};

/// Takes what the heroes gained in the rooms.
struct C2M_ResidentGetAward : M2CBack<struct M2C_ResidentGetAward> {
    Array<uint32_t> ResidentIds;
    MESSAGE(C2M_ResidentGetAward, M2CBack)
};

struct M2C_ResidentGetAward : ProtocolBase {
    ResidentProtocolResultType Result {};
    Array<Ref<ResidentData>> UpdateResidents = Empty;
    Array<Ref<HeroData>> UpdateHeros = Empty;
    // The type is written with protocol:: because the member has the same name; unqualified, the
    // name would mean two things within the struct, which C++ forbids.
    Ref<protocol::CreateItemUpdateData> CreateItemUpdateData;
    Array<Ref<protocol::ResidentShowResult>> ResidentShowResult = Empty;
    Array<Ref<ShowGetResult>> ShowResult = Empty;
    MESSAGE(M2C_ResidentGetAward)
};

/// Places heroes in several rooms.
struct C2M_ResidentGoAll : M2CBack<struct M2C_ResidentGoAll> {
    Array<Ref<ResidentGoData>> Datas;
    MESSAGE(C2M_ResidentGoAll, M2CBack)
};

struct M2C_ResidentGoAll : ProtocolBase {
    ResidentProtocolResultType Result {};
    Array<Ref<ResidentData>> UpdateResidents = Empty;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_ResidentGoAll)
};

/// Pays for a room.
struct C2M_ResidentOpen : M2CBack<struct M2C_ResidentOpen> {
    uint32_t ResidentId = 0;
    MESSAGE(C2M_ResidentOpen, M2CBack)
};

struct M2C_ResidentOpen : ProtocolBase {
    ResidentProtocolResultType Result {};
    Array<Ref<ResidentData>> UpdateResidents = Empty;
    Ref<CoinData> UpdateCoin;
    MESSAGE(M2C_ResidentOpen)
};

/// Places heroes in a room, instead of those who are there.
struct C2M_ResidentStart : M2CBack<struct M2C_ResidentStart> {
    uint32_t ResidentId = 0;
    Array<Guid> HeroIds;
    MESSAGE(C2M_ResidentStart, M2CBack)
};

struct M2C_ResidentStart : ProtocolBase {
    ResidentProtocolResultType Result {};
    Array<Ref<ResidentData>> UpdateResidents = Empty;
    Ref<UpdateQuestData> UpdateQuest;
    MESSAGE(M2C_ResidentStart)
};

}  // namespace protocol
