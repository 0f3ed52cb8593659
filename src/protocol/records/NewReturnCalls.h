/*
 * Defines the records of an event in which players link up with each other. NewReturnCallData
 * holds one player's points and counters for a SettingId, and NewReturnCallLinkData holds one link
 * between two accounts. The Client forms add profiles to a link and the list of links to a player,
 * while NewReturnCallPlayerInfo describes a player before a link exists.
 */
#pragma once

#include "protocol/Message.h"

namespace protocol {

/// The player's state in an event that links new and returning players with others.
struct NewReturnCallData : ProtocolBase {
    // The struct states the limit but does not enforce it, so code that adds a link has to compare
    // LinkCount first: 0 leaves room for one, 1 leaves none.
    static constexpr int32_t MaxLinkCount = 1;

    uint32_t SettingId = 0;
    Guid AccountId;
    // Two separate flags, both false at first, so a player can take part as neither new nor
    // returning.
    bool IsNew = false;
    bool IsReturn = false;
    uint32_t NewPoint = 0;
    uint32_t ReturnPoint = 0;
    uint32_t CallPoint = 0;
    int32_t LinkCount = 0;    // links that the player asked for
    int32_t BeLinkCount = 0;  // links that others asked for
    int32_t QuestFinishCount = 0;
    uint32_t ShareCallPoint = 0;
    MESSAGE(NewReturnCallData)
};

struct NewReturnCallLinkData : ProtocolBase {
    uint32_t SettingId = 0;
    Guid AccountId;
    Guid LinkAccountId;
    DateTime LinkTime;
    int32_t QuestFinishCount = 0;
    uint32_t ShareCallPoint = 0;
    DateTime HelpTime;
    MESSAGE(NewReturnCallLinkData)
};

struct NewReturnCallLinkClient : NewReturnCallLinkData {
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int64_t Power = 0;
    Text GuildName;
    int32_t BeLinkCount = 0;
    // From here on the fields describe LinkAccountId; those above without the prefix describe
    // AccountId. Swapping the two accounts means swapping both groups.
    Text LinkName;
    int32_t LinkLv = 0;
    uint32_t LinkMainHeroBookId = 0;
    uint32_t LinkMainStickersId = 0;
    uint32_t LinkDesignationId = 0;
    int64_t LinkPower = 0;
    Text LinkGuildName;
    int32_t LinkBeLinkCount = 0;
    MESSAGE(NewReturnCallLinkClient, NewReturnCallLinkData)
};

struct NewReturnCallClient : NewReturnCallData {
    Array<Ref<NewReturnCallLinkClient>> Links;
    MESSAGE(NewReturnCallClient, NewReturnCallData)
};

/// A player found by an invite code.
struct NewReturnCallPlayerInfo : ProtocolBase {
    Guid AccountId;
    Text InviteId;
    Text Name;
    int32_t Lv = 0;
    uint32_t MainHeroBookId = 0;
    uint32_t MainStickersId = 0;
    uint32_t DesignationId = 0;
    int64_t Power = 0;
    Text GuildName;
    int32_t BeLinkCount = 0;
    bool AlreadyCreate = false;
    bool AlreadyLink = false;
    MESSAGE(NewReturnCallPlayerInfo)
};

}  // namespace protocol
