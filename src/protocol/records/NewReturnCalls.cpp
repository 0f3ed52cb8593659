/*
 * Names the fields of the records that link new and returning players, for the macros of Fields.h.
 */
#include "protocol/records/NewReturnCalls.h"

#include "protocol/Fields.h"

namespace protocol {

// MaxLinkCount is absent because it is a constant of the type, not a value of a record. The two
// derived Client types list only their own additions.
FIELDS(NewReturnCallData, SettingId, AccountId, IsNew, IsReturn, NewPoint, ReturnPoint, CallPoint, LinkCount, BeLinkCount, QuestFinishCount,
       ShareCallPoint)
FIELDS(NewReturnCallLinkData, SettingId, AccountId, LinkAccountId, LinkTime, QuestFinishCount, ShareCallPoint, HelpTime)
FIELDS(NewReturnCallLinkClient, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, Power, GuildName, BeLinkCount, LinkName, LinkLv,
       LinkMainHeroBookId, LinkMainStickersId, LinkDesignationId, LinkPower, LinkGuildName, LinkBeLinkCount)
FIELDS(NewReturnCallClient, Links)
FIELDS(NewReturnCallPlayerInfo, AccountId, InviteId, Name, Lv, MainHeroBookId, MainStickersId, DesignationId, Power, GuildName, BeLinkCount,
       AlreadyCreate, AlreadyLink)

}  // namespace protocol
