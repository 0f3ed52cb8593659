#include "libs/utilities/Probability.h"
#include "protocol/Guilds.h"
#include "server/people/GuildLife.h"
#include "server/rules/Guild.h"

// What the leader and the deputies of a guild can do.

namespace server {
namespace {

using enum GuildMemberType;
using enum ParameterDefine;

constexpr Phrase kLeads {"{0} now leads the guild.", "{0}現在是會長。", "{0}さんがマスターになりました。"};

/// Refuses all but the leader and the deputies.
GuildMemberData& RequireOffice(Player& player, Refusal noGuild, Refusal noOffice) {
    GuildMemberData& own = RequireGuild(player, noGuild);
    Require(own.MemberType <= ViceLeader, noOffice);
    return own;
}

void Edit(Player& player, const C2M_EditGuild& request, M2C_EditGuild& reply) {
    using enum M2C_EditGuild::ResultType;
    GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(own.MemberType == Leader, NoAuthor);
    Require(game::Settings::CheckTextOK(player.Tables, game::Settings::CheckTextType::GuildAnnounce, request.Announce), AnnounceInvalid);
    const uint32_t longest = player.Parameter(GuildMaxAnnounceLength);
    Require(longest == 0 || CountCharacters(request.Announce) <= longest, AnnounceMaxLength);
    SettleGuild(player);
    GuildData& guild = ChangeSettings(player, own.GuildId);
    auto settings = [](const auto& from) {
        return std::tie(from.Announce, from.LevelLimitStepType, from.JoinConditionType, from.AtmosphereType);
    };
    Require(settings(guild) != settings(request), NoModify);
    guild.Announce = request.Announce;
    guild.LevelLimitStepType = request.LevelLimitStepType;
    guild.JoinConditionType = request.JoinConditionType;
    guild.AtmosphereType = request.AtmosphereType;
    reply.Data = LoadGuild(player);
}

/// Somebody who has applied to the guild or was invited, as `type` says.
GuildMemberData& RequireCandidate(Player& player, const GuildMemberData& own, const Guid& who, GuildMemberType type, Refusal notFound) {
    const auto place = Require(Find(TiesOf(player).Moved, &GuildMemberData::AccountId, who), notFound);
    Require(place->GuildId == own.GuildId && place->MemberType == type, notFound);
    return *place;
}

void AcceptApplicant(Player& player, const C2M_JoinApplyGuild& request, M2C_JoinApplyGuild& reply) {
    using enum M2C_JoinApplyGuild::ResultType;
    SettleGuild(player);
    const GuildMemberData& own = RequireOffice(player, NoHasGuild, NoAuthor);
    RequireCandidate(player, own, request.AccountId, Joiner, NoTargetJoiner);
    Require(!IsFull(player, own.GuildId), GuildMaxMemeberCnt);
    Admit(player, request.AccountId, player.Now);
    reply.Data = LoadGuild(player);
}

void RejectApplicant(Player& player, const C2M_JoinRejectGuild& request, M2C_JoinRejectGuild& reply) {
    using enum M2C_JoinRejectGuild::ResultType;
    const GuildMemberData& own = RequireOffice(player, NoHasGuild, NoAuthor);
    GuildMemberData& place = RequireCandidate(player, own, request.AccountId, Joiner, NoTargetJoiner);
    place.GuildId = {};
    place.MemberType = Member;
    reply.Data = LoadGuild(player);
}

void SearchPlayer(Player& player, const C2M_SearchPlayerForGuild& request, M2C_SearchPlayerForGuild& reply) {
    using enum M2C_SearchPlayerForGuild::ResultType;
    const GuildMemberData& own = RequireOffice(player, NoAuthor, NoAuthor);
    reply.Datas = Empty;
    auto add = [&](const Guid& who) {
        const GuildMemberData place = MembershipOf(player, who);
        auto found = Show<SearchPlayerForGuildData>(player, who);
        if (place.GuildId == own.GuildId) found->SelfGuildMember = New(place);
        reply.Datas.Add(found);
    };
    if (!request.SearchInviteId.IsEmpty()) {
        const Guid who = FindByInviteId(player, request.SearchInviteId);
        if (who.IsEmpty() || who == player.Id()) return;
        Require(MembershipOf(player, who).GuildId != own.GuildId, IsJoinOrInvite);
        return add(who);
    }
    const uint32_t most = player.Parameter(GuildMaxSearchPlayerCount);
    // Each refresh begins with somebody else.
    const uint32_t first = Probability::GetRandomInt(static_cast<int>(Known::Newcomer), kPeople / 2);
    for (uint32_t number = first; reply.Datas.Count() < most && number < kPeople; ++number) {
        const Guid who = PersonId(number);
        if (MembershipOf(player, who).GuildId.IsEmpty() && HasLevelFor(player, own.GuildId, who)) add(who);
    }
}

void Invite(Player& player, const C2M_InviteGuild& request, M2C_InviteGuild& reply) {
    using enum M2C_InviteGuild::ResultType;
    const GuildMemberData& own = RequireOffice(player, NoHasGuild, NoAuthor);
    Require(PersonNumber(request.AccountId), NoTarget);
    const GuildMemberData place = MembershipOf(player, request.AccountId);
    if (place.GuildId == own.GuildId) {
        Require(place.MemberType != Inviter, AlreadyInvite);
        Require(place.MemberType != Joiner, AlreadyRequest);
    }
    Require(place.GuildId.IsEmpty(), TargetHasGuild);
    Require(HasLevelFor(player, own.GuildId, request.AccountId), LimitLevel);
    const auto open =
        std::ranges::count_if(TiesOf(player).Moved, [](const Ref<GuildMemberData>& moved) { return moved->MemberType == Inviter; });
    Require(std::cmp_less(open, player.Parameter(GuildInviteMax)), MaxInvite);
    SetMembership(player, request.AccountId, Inviter, player.Now);
    reply.Data = LoadGuild(player);
}

void CancelInvitation(Player& player, const C2M_InviteCancelGuild& request, M2C_InviteCancelGuild& reply) {
    using enum M2C_InviteCancelGuild::ResultType;
    const GuildMemberData& own = RequireOffice(player, NoHasGuild, NoAuthor);
    RequireCandidate(player, own, request.AccountId, Inviter, NoTarget);
    TiesOf(player).Moved.RemoveIf([&](const Ref<GuildMemberData>& moved) { return moved->AccountId == request.AccountId; });
    reply.Data = LoadGuild(player);
}

/// Another member of the player's guild, but no applicant.
GuildMemberData& RequireMember(Player& player, const GuildMemberData& own, const Guid& who, Refusal notFound) {
    Require(who != player.Id() && GuildOf(player, who) == own.GuildId, notFound);
    return ChangeMembership(player, who);
}

void Kick(Player& player, const C2M_KickGuild& request, M2C_KickGuild& reply) {
    using enum M2C_KickGuild::ResultType;
    const GuildMemberData& own = RequireOffice(player, NoHasGuild, NoAuthor);
    Require(!IsInWar(player), InWarTime);
    GuildMemberData& member = RequireMember(player, own, request.AccountId, NoTarget);
    Require(member.MemberType == Member, NoAuthor);
    EndStay(player, request.AccountId);
    member.GuildId = {};
    Announce(player, own.GuildId, kHasLeft, request.AccountId, player.Now);
    reply.Data = LoadGuild(player);
}

void SetRank(Player& player, const C2M_SetMemberGuild& request, M2C_SetMemberGuild& reply) {
    using enum M2C_SetMemberGuild::ResultType;
    const GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(own.MemberType == Leader, OnlyLeaderCan);
    GuildMemberData& member = RequireMember(player, own, request.AccountId, NoTarget);
    Require((request.MemberType == ViceLeader || request.MemberType == Member) && request.MemberType != member.MemberType, NoModify);
    if (request.MemberType == ViceLeader) {
        const Array<Guid> members = MembersOf(player, own.GuildId);
        const auto deputies =
            std::ranges::count(members, ViceLeader, [&](const Guid& who) { return MembershipOf(player, who).MemberType; });
        Require(std::cmp_less(deputies, player.Parameter(GuildViceLeaderMax)), ViceLeaderMax);
    }
    member.MemberType = request.MemberType;
    reply.Data = LoadGuild(player);
}

void HandOver(Player& player, const C2M_TransLeaderGuild& request, M2C_TransLeaderGuild& reply) {
    using enum M2C_TransLeaderGuild::ResultType;
    GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(own.MemberType == Leader, OnlyLeaderCan);
    GuildMemberData& member = RequireMember(player, own, request.AccountId, NoTarget);
    Require(member.MemberType == ViceLeader, TargetNeedViceLeader);
    member.MemberType = Leader;
    own.MemberType = ViceLeader;
    Announce(player, own.GuildId, kLeads, request.AccountId, player.Now);
    reply.Data = LoadGuild(player);
}

const Rules rules {Edit, AcceptApplicant, RejectApplicant, SearchPlayer, Invite, CancelInvitation, Kick, SetRank, HandOver};

}  // namespace
}  // namespace server
