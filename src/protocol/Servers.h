/*
 * Declares what the server processes tell each other: clients to disconnect, players online, a map
 * server's login and the actions of a backend API. The messages derive straight from ProtocolBase,
 * so no type here names another as its reply, not even the two BackendApi messages, which have
 * ActionType and Data in common. CharacterOnline is a plain record, held by value inside
 * M2W_UpdateCharacterOnline.
 */
#pragma once

#include "protocol/Message.h"
#include "protocol/records/Login.h"

// Messages between the processes of the game server. The client never sends one; they count towards the protocol hash.

namespace protocol {

struct M2W_DisconnectClient : ProtocolBase {
    Guid MapId;
    Guid AccountId;
    DisconnectClientReason Reason {};
    MESSAGE(M2W_DisconnectClient)
};

struct W2M_DisconnectClient : ProtocolBase {
    Guid AccountId;
    DisconnectClientReason Reason {};
    MESSAGE(W2M_DisconnectClient)
};

/// Players online by platform.
struct CharacterOnline {
    uint32_t Number = 0;
    uint32_t Apple = 0;
    uint32_t GooglePlay = 0;
    uint32_t QTM_Web_Normal = 0;
    uint32_t QTM_Web_R18 = 0;
    uint32_t QTM_Android_Normal = 0;
    uint32_t QTM_Android_R18 = 0;
    uint32_t QTM_Deskplay_Normal = 0;
    uint32_t QTM_Deskplay_R18 = 0;
    uint32_t Other = 0;
    RECORD(CharacterOnline)
};

struct M2W_UpdateCharacterOnline : ProtocolBase {
    Guid MapServerId;
    CharacterOnline Online;
    // A number of its own: nothing here derives it from the counters in Online, so the sender has
    // to set both.
    uint32_t OnlineCount = 0;
    MESSAGE(M2W_UpdateCharacterOnline)
};

struct W2M_UpdateWorldOnline : ProtocolBase {
    uint32_t WorldOnlines = 0;
    MESSAGE(W2M_UpdateWorldOnline)
};

struct M2W_MapServerLogin : ProtocolBase {
    Guid ServerID;
    MESSAGE(M2W_MapServerLogin)
};

// The values are numbered by position, from None = 0 to QTM_Monthly_IAP = 22. An entry put in the
// middle would shift those after it, so a new one goes last; the list in Servers.cpp keeps the
// same order.
enum class BackendApiActionType : uint8_t {
    None,
    Money,
    Point,
    Item,
    Server_Switch,
    Kill_All_Player,
    Reload_Xml,
    Reflash_Account,
    Reflash_Coin,
    Reflash_Item,
    Reflash_Hero,
    Reflash_Equip,
    Reflash_Charge,
    Reflash_Fatigues,
    Reflash_Stage,
    Reflash_PVP_Open,
    Reflash_ActivityList,
    Reflash_Announcement,
    Reflash_LoginGiftOpen,
    Reflash_ActivityAdd,
    Reflash_Marquee,
    GetMapInfo,
    QTM_Monthly_IAP,
};
ENUM(BackendApiActionType)

struct W2M_BackendApi : ProtocolBase {
    BackendApiActionType ActionType {};
    Guid AccountId;
    uint32_t XmlId = 0;
    uint32_t Num = 0;
    uint8_t ServerState = 0;
    Guid targetGID;
    int64_t targetlID = 0;
    Text Data;
    MESSAGE(W2M_BackendApi)
};

struct M2W_BackendApi : ProtocolBase {
    BackendApiActionType ActionType {};
    Text Data;
    MESSAGE(M2W_BackendApi)
};

}  // namespace protocol
