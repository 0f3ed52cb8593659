/*
 * Gives each guild reply listed here its own `CheckShowError`, which looks up the text for the
 * reply's result code and hands the showing to `ShowError`. The header only declares the template,
 * so a new reply type needs its own line here before code that checks it will link. Each table is
 * a static local, built on the first check of its reply and then reused.
 */
#include "core/alerts/ResultTexts.h"
#include "protocol/Guilds.h"
#include "state/managers/GuildManager.h"

namespace game {

/// Defines `CheckShowError` for a reply. The first two texts are the same for all.
#define GUILD_RESULTS(Reply, ...)                                                                              \
    template <>                                                                                                \
    bool GuildManager::CheckShowError(const Ref<Reply>& recv) {                                                \
        using enum Reply::ResultType;                                                                          \
        static const ResultTexts<Reply> texts {{Load_Db_Fail, 14801}, {Account_Not_Find, 14802}, __VA_ARGS__}; \
        return texts.ShowError(recv);                                                                          \
    }

// `Run` takes a first code, a first text id and a count, and pairs consecutive codes with
// consecutive ids: `Run(NameInvalid, 14841, 2)` covers 14841 and 14842. Inserting or moving a code
// in such a reply's enumeration therefore shifts its texts. Codes whose text lies elsewhere get
// their own pair, such as `GuildLeaveLimit` with 14805, and a gap in the ids splits a run, as for
// check-in between 14977 and 14979.
GUILD_RESULTS(M2C_OpenWndLoadGuild, {DataError, 14821})
GUILD_RESULTS(M2C_SearchGuild, Run(NameInvalid, 14841, 2))
GUILD_RESULTS(M2C_SearchPlayerForGuild, {NoAuthor, 14846}, {IsJoinOrInvite, 14847, As::Toast})
GUILD_RESULTS(M2C_CreateGuild, Run(AlreadyHasGuild, 14831, 9))
GUILD_RESULTS(M2C_JoinGuild, Run(DataError, 14851, 10))
GUILD_RESULTS(M2C_JoinCancelGuild, {CancelTargetNotExist, 14871})
GUILD_RESULTS(M2C_JoinApplyGuild, Run(NoHasGuild, 14881, 6))
GUILD_RESULTS(M2C_JoinRejectGuild, Run(NoHasGuild, 14891, 3))
GUILD_RESULTS(M2C_InviteGuild, Run(NoHasGuild, 14901, 8))
GUILD_RESULTS(M2C_InviteCancelGuild, Run(NoHasGuild, 14911, 3))
GUILD_RESULTS(M2C_InviteApplyGuild, Run(TargetNotExist, 14921, 2), {GuildMaxMemeberCnt, 14913})
GUILD_RESULTS(M2C_InviteRejectGuild, {TargetNotExist, 14926})
GUILD_RESULTS(M2C_EditGuild, Run(NoHasGuild, 14931, 5))
GUILD_RESULTS(M2C_DisbandGuild, Run(NoHasGuild, 14941, 4))
GUILD_RESULTS(M2C_LeaveGuild, Run(NoHasGuild, 14946, 3))
GUILD_RESULTS(M2C_KickGuild, Run(NoHasGuild, 14951, 4))
GUILD_RESULTS(M2C_SetMemberGuild, Run(NoHasGuild, 14956, 5))
GUILD_RESULTS(M2C_TransLeaderGuild, Run(NoHasGuild, 14961, 4))
GUILD_RESULTS(M2C_SendGuildMsg, Run(NoHasGuild, 14966, 5), {SilentTime, 14991})
GUILD_RESULTS(M2C_PrickGuildMember, Run(NoHasGuild, 14971, 4), {GuildLeaveLimit, 14805})
GUILD_RESULTS(M2C_CheckInGuild, {NoHasGuild, 14803}, Run(PosNumError, 14976, 2), Run(PosIsSelect, 14979, 2), {GuildLeaveLimit, 14805})
GUILD_RESULTS(M2C_DonateGuild, {NoHasGuild, 14803}, Run(DonateValueZero, 14986, 5), {GuildLeaveLimit, 14805})

}  // namespace game
