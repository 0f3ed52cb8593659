/*
 * Lists the members of the server messages and of the online counters for the macros, in the order
 * of the header. Some entries use FIELDS, which takes the bare type; others pass a dotted full
 * name first, whose namespace is not the C++ one.
 */
#include "protocol/Servers.h"

#include "protocol/Fields.h"

namespace protocol {

// MapId stands only in the M2W list: the W2M message of the same name has no such member.
FIELDS(M2W_DisconnectClient, MapId, AccountId, Reason)
FIELDS(W2M_DisconnectClient, AccountId, Reason)
FIELDS(CharacterOnline, Number, Apple, GooglePlay, QTM_Web_Normal, QTM_Web_R18, QTM_Android_Normal, QTM_Android_R18, QTM_Deskplay_Normal,
       QTM_Deskplay_R18, Other)
FIELDS(M2W_UpdateCharacterOnline, MapServerId, Online, OnlineCount)
FIELDS(W2M_UpdateWorldOnline, WorldOnlines)
MESSAGE_FIELDS("GameCore.MultipleServerSystem.Protocols.M2W_MapServerLogin", M2W_MapServerLogin, ServerID)
ENUM_NAMES("GameCore.BackendApis.Protocols.Structure.BackendApiActionType", BackendApiActionType, None, Money, Point, Item, Server_Switch,
           Kill_All_Player, Reload_Xml, Reflash_Account, Reflash_Coin, Reflash_Item, Reflash_Hero, Reflash_Equip, Reflash_Charge,
           Reflash_Fatigues, Reflash_Stage, Reflash_PVP_Open, Reflash_ActivityList, Reflash_Announcement, Reflash_LoginGiftOpen,
           Reflash_ActivityAdd, Reflash_Marquee, GetMapInfo, QTM_Monthly_IAP)
MESSAGE_FIELDS("GameCore.BackendApis.Protocols.W2M_BackendApi", W2M_BackendApi, ActionType, AccountId, XmlId, Num, ServerState, targetGID,
               targetlID, Data)
MESSAGE_FIELDS("GameCore.BackendApis.Protocols.M2W_BackendApi", M2W_BackendApi, ActionType, Data)

}  // namespace protocol
