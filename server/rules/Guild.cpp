#include "server/rules/Guild.h"

#include "libs/utilities/Json.h"
#include "protocol/Account.h"
#include "protocol/Guilds.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "server/Samples.h"
#include "server/Wording.h"
#include "server/people/GuildDays.h"
#include "server/people/Habits.h"
#include "server/rules/Login.h"

namespace server {

namespace {

using enum GuildMemberType;
using enum ParameterDefine;

constexpr int64_t kHoursBetweenApplicants = 8;
constexpr TimeSpan kPatience = TimeSpan::Days(3);  // of an applicant
constexpr TimeSpan kLastOfWar = TimeSpan::Days(3);
constexpr Phrase kHasJoined {"{0} has joined the guild.", "{0}加入了公會。", "{0}さんがギルドに加わりました。"};
constexpr Phrase kHasLeft {"{0} has left the guild.", "{0}離開了公會。", "{0}さんがギルドを離れました。"};
constexpr Phrase kLeads {"{0} now leads the guild.", "{0}現在是會長。", "{0}さんがギルドリーダーになりました。"};

GuildTies& TiesOf(Player& player) {
    return player.Kept<GuildTies>();
}

/// A message of the guild itself.
void Announce(Player& player, const Guid& guildId, const Phrase& phrase, const Guid& who, DateTime time) {
    TiesOf(player).Messages.Add(New<GuildMsgData>({.Id = player.NewId(),
                                                   .GuildId = guildId,
                                                   .InfoType = MsgInfoType::Message,
                                                   .ContentText = Format(Say(player, phrase), ProfileOf(player, who).Name),
                                                   .CreateTime = time}));
}

bool IsFull(Player& player, const Guid& guildId) {
    return MembersOf(player, guildId).Count() >= player.Parameter(GuildMemberMax);
}

/// The last days decide it, so nobody may go then.
bool IsInWar(Player& player) {
    return std::ranges::any_of(player.Tables.GuildWars.All(), [&](Row<GuildWarSetting> war) {
        return war->IsOpenTime(player.Now) && war->EndTime.Ticks - player.Now.Ticks < kLastOfWar.Ticks;
    });
}

bool MayNotYetJoin(Player& player) {
    return player.Now < player.Extension().GuildLimitTime;
}

/// For what can be done once a day in a guild, so that nobody does it in two.
bool HasLeftToday(Player& player) {
    return !player.HasReset(player.Extension().GuildLeaveTime);
}

GuildMemberData& RequireGuild(Player& player, Refusal none) {
    return *Require(OwnMembership(player), none);
}

/// Of a leader or a deputy.
GuildMemberData& RequireOffice(Player& player, Refusal noGuild, Refusal noOffice) {
    GuildMemberData& own = RequireGuild(player, noGuild);
    Require(own.MemberType <= ViceLeader, noOffice);
    return own;
}

void Join(Player& player, const Guid& guildId, DateTime time) {
    EnterGuild(player, guildId);
    Announce(player, guildId, kHasJoined, player.Id(), time);
    player.Count(QuestTargetType::GuildJoinTimes);
}

// What others do with the player's guild. Nothing of it is lost while the player is away, nor does it matter how often somebody looks.

/// The one who wants to join in this part of the day; an empty id for nobody.
Guid FindApplicant(Player& player, int64_t turn) {
    constexpr auto kFirst = static_cast<uint32_t>(Known::Newcomer);
    constexpr int kTries = 8;
    for (int attempt = 0; attempt < kTries; ++attempt) {
        const uint32_t fate = Fate(player.Id(), "Applicant", turn * kTries + attempt);
        const Guid who = PersonId(fate % 2 ? kFirst + fate / 2 % (kNeighbours - kFirst) : kNeighbours + fate / 2 % 1'000);
        const GuildMemberData place = MembershipOf(player, who);
        // Whoever was turned down or sent away has a place in no guild.
        if (place.GuildId.IsEmpty() && !Find(TiesOf(player).Moved, &GuildMemberData::AccountId, who)) return who;
    }
    return {};
}

void Admit(Player& player, const Guid& who, DateTime time) {
    const Guid guildId = OwnMembership(player)->GuildId;
    GuildMemberData& place = ChangeMembership(player, who);
    place.GuildId = guildId;
    place.MemberType = Member;
    place.CreateTime = time;
    Announce(player, guildId, kHasJoined, who, time);
}

void LetPeopleCome(Player& player, const GuildMemberData& own) {
    constexpr int64_t kTurn = kHoursBetweenApplicants * TimeSpan::TicksPerHour;
    GuildTies& ties = TiesOf(player);
    const int64_t longAgo = player.Now.Ticks - TimeSpan::Days(30).Ticks;
    for (int64_t turn = std::max(ties.SettledUntil.Ticks, longAgo) / kTurn + 1; turn <= player.Now.Ticks / kTurn; ++turn) {
        const GuildJoinConditionType condition = SettingsOf(player, own.GuildId).JoinConditionType;
        if (condition == GuildJoinConditionType::Invite || IsFull(player, own.GuildId)) break;
        const Guid who = FindApplicant(player, turn);
        if (who.IsEmpty()) continue;
        const DateTime time(turn * kTurn, DateTimeKind::Utc);
        if (condition == GuildJoinConditionType::Free) {
            Admit(player, who, time);
        } else {
            ties.Moved.Add(New<GuildMemberData>({.GuildId = own.GuildId, .AccountId = who, .MemberType = Joiner, .CreateTime = time}));
        }
    }
    ties.SettledUntil = player.Now;
}

void HearFromThoseAsked(Player& player, const GuildMemberData& own) {
    GuildTies& ties = TiesOf(player);
    Array<Guid> accepted;
    for (const Ref<GuildMemberData>& place : ties.Moved) {
        if (place->GuildId == own.GuildId && place->MemberType == Inviter && NextVisit(place->AccountId, place->CreateTime) <= player.Now)
            accepted.Add(place->AccountId);
    }
    for (const Guid& who : accepted) {
        if (!IsFull(player, own.GuildId)) Admit(player, who, NextVisit(who, MembershipOf(player, who).CreateTime));
    }
    ties.Moved.RemoveIf([&](const Ref<GuildMemberData>& place) {
        return place->MemberType == Joiner && player.Now.Ticks - place->CreateTime.Ticks > kPatience.Ticks;
    });
}

/// A leader answers an application at the next visit.
void HearFromGuilds(Player& player) {
    for (const Ref<GuildMemberData>& asked : TiesOf(player).Asked) {
        const Guid guildId = asked->GuildId;  // joining forgets all that was asked
        const DateTime answer = NextVisit(MembersOf(player, guildId).First(), asked->CreateTime);
        if (asked->MemberType == Joiner && answer <= player.Now && !IsFull(player, guildId)) return Join(player, guildId, answer);
    }
}

/// The rewards for what was donated yesterday come with the first look at the guild. Tells whether a new day has begun.
bool TurnDay(Player& player, GuildMemberData& own) {
    if (own.DonateUpdateTime == DateTime() || !player.HasReset(own.DonateUpdateTime)) return false;
    const Guid guildId = own.GuildId;
    const uint32_t step = DonationStep(player, guildId);
    if (const Row<ActivityRewardListSetting> reward = DonationReward(player, player.Id(), step)) {
        const bool isMoney = reward->RewardType == ActivityRewardType::Money;
        player.SendGift(reward->RewardType == ActivityRewardType::Equip  ? GiftBoxType::Equip
                        : reward->RewardType == ActivityRewardType::Hero ? GiftBoxType::Hero
                                                                         : GiftBoxType::Item,
                        isMoney ? player.Parameter(ItemShow_MoneyItemId) : reward->RewardId, reward->RewardAmount,
                        CaptionToken("Gifts.GuildDonation"));
    }
    if (ShowGuildToday(player, guildId)->DonateMVP_MemberId == player.Id()) {
        const auto item = static_cast<uint32_t>(GuildDonate_1_MVP_ItemId) + 2 * (step - 1);
        player.SendGift(GiftBoxType::Item, player.Parameter(ParameterDefine(item)), player.Parameter(ParameterDefine(item + 1)),
                        CaptionToken("Gifts.GuildBestDonor"));
        ++player.Get<M2C_LoadDesignation>()->RecordData->GuildMVPTimes;
    }
    own.DonateYesterday = DonatedYesterday(player, player.Id());
    own.DonateToday = 0;
    own.DonateUpdateTime = player.Now;
    return true;
}

/// Brings the player's guild up to now.
bool Settle(Player& player) {
    if (!OwnMembership(player)) HearFromGuilds(player);
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return false;
    if (own->MemberType <= ViceLeader) LetPeopleCome(player, *own);
    HearFromThoseAsked(player, *own);
    return TurnDay(player, *own);
}

// Without a guild.

void OpenWindow(Player& player, const C2M_OpenWndLoadGuild&, M2C_OpenWndLoadGuild& reply) {
    Settle(player);
    reply.Data = LoadGuild(player);
}

void Search(Player& player, const C2M_SearchGuild& request, M2C_SearchGuild& reply) {
    Require(CountCharacters(request.SearchName) <= player.Parameter(GuildMaxNameLength), M2C_SearchGuild::ResultType::NameMaxLength);
    const bool isByName = !request.SearchName.IsEmpty();
    reply.Datas = Empty;
    for (const Guid& id : AllGuilds(player)) {
        const GuildData settings = SettingsOf(player, id);
        const bool fits = isByName ? settings.Name.ToLower().Contains(request.SearchName.ToLower())
                                   : (request.JoinConditionAll || settings.JoinConditionType == request.JoinConditionType) &&
                                         (request.AtmosphereAll || settings.AtmosphereType == request.AtmosphereType);
        if (!fits || reply.Datas.Count() >= player.Parameter(GuildMaxSearchGuildCount)) continue;
        const Ref<GuildClient> guild = ShowGuild(player, id);
        const auto asked = Find(TiesOf(player).Asked, &GuildMemberData::GuildId, id);
        if (!guild) continue;
        auto found = New<SearchGuildData>({.Guild = guild});
        if (asked) {
            found->SelfMember = Show<GuildMemberClient>(player, player.Id());
            static_cast<GuildMemberData&>(*found->SelfMember) = *asked;
        }
        reply.Datas.Add(found);
    }
}

void AskToJoin(Player& player, const C2M_JoinGuild& request, M2C_JoinGuild& reply) {
    using enum M2C_JoinGuild::ResultType;
    Settle(player);
    Require(!OwnMembership(player), AlreadyHasGuild);
    Require(!MayNotYetJoin(player), LimitTime);
    const Ref<GuildClient> guild = Require(ShowGuild(player, request.GuildId), RequestGuildNotExist);
    GuildTies& ties = TiesOf(player);
    if (const auto asked = Find(ties.Asked, &GuildMemberData::GuildId, guild->Id))
        Refuse(asked->MemberType == Joiner ? AlreadyRequest : AlreadyInvite);
    Require(player.HasLevel(GuildProcess::GetGuildLevelLimit(guild->LevelLimitStepType)), LimitLevel);
    Require(!IsFull(player, guild->Id), GuildMaxMemeberCnt);
    if (guild->JoinConditionType == GuildJoinConditionType::Free) {
        Join(player, guild->Id, player.Now);
    } else {
        const auto open = std::ranges::count(ties.Asked, Joiner, [](const Ref<GuildMemberData>& asked) { return asked->MemberType; });
        Require(std::cmp_less(open, player.Parameter(GuildPlayerJoinMax)), PlayerMaxCnt);
        ties.Asked.Add(
            New<GuildMemberData>({.GuildId = guild->Id, .AccountId = player.Id(), .MemberType = Joiner, .CreateTime = player.Now}));
    }
    reply.Data = LoadGuild(player);
}

/// Takes an application back, or turns an invitation down.
void Forget(Player& player, const Guid& guildId, GuildMemberType type, Refusal notFound) {
    Require(TiesOf(player).Asked.RemoveIf(
                [&](const Ref<GuildMemberData>& asked) { return asked->GuildId == guildId && asked->MemberType == type; }) > 0,
            notFound);
}

void CancelJoin(Player& player, const C2M_JoinCancelGuild& request, M2C_JoinCancelGuild& reply) {
    Forget(player, request.GuildId, Joiner, M2C_JoinCancelGuild::ResultType::CancelTargetNotExist);
    reply.Data = LoadGuild(player);
}

void RejectInvitation(Player& player, const C2M_InviteRejectGuild& request, M2C_InviteRejectGuild& reply) {
    Forget(player, request.GuildId, Inviter, M2C_InviteRejectGuild::ResultType::TargetNotExist);
    reply.Data = LoadGuild(player);
}

void AcceptInvitation(Player& player, const C2M_InviteApplyGuild& request, M2C_InviteApplyGuild& reply) {
    using enum M2C_InviteApplyGuild::ResultType;
    Require(!MayNotYetJoin(player), LimitTime);
    Forget(player, request.GuildId, Inviter, TargetNotExist);
    Require(!IsFull(player, request.GuildId), GuildMaxMemeberCnt);
    Join(player, request.GuildId, player.Now);
    reply.Data = LoadGuild(player);
}

void Found(Player& player, const C2M_CreateGuild& request, M2C_CreateGuild& reply) {
    using enum M2C_CreateGuild::ResultType;
    using enum game::Settings::CheckTextType;
    Require(!OwnMembership(player), AlreadyHasGuild);
    Require(!MayNotYetJoin(player), LimitTime);
    Require(!request.Name.IsEmpty() && game::Settings::CheckTextOK(player.Tables, GuildName, request.Name), NameInvalid);
    Require(CountCharacters(request.Name) <= player.Parameter(GuildMaxNameLength), NameMaxLength);
    Require(game::Settings::CheckTextOK(player.Tables, GuildAnnounce, request.Announce), AnnounceInvalid);
    const uint32_t longest = player.Parameter(GuildMaxAnnounceLength);
    Require(longest == 0 || CountCharacters(request.Announce) <= longest, AnnounceMaxLength);
    for (const Guid& id : AllGuilds(player)) Require(SettingsOf(player, id).Name != request.Name, NameRepeat);
    Require(player.HasLevel(player.Parameter(GuildCreateNeedPlayerLv)), PlayerLvNotEnough);
    player.PayMoney(player.Parameter(GuildCreateNeedMoney), MoneyNotEnough);

    auto guild = New<GuildData>();
    guild->Id = player.NewId();
    guild->Name = request.Name;
    guild->Announce = request.Announce;
    guild->LevelLimitStepType = request.LevelLimitStepType;
    guild->JoinConditionType = request.JoinConditionType;
    guild->AtmosphereType = request.AtmosphereType;
    guild->CreateTime = player.Now;
    TiesOf(player).Guilds.Add(guild);
    EnterGuild(player, guild->Id, Leader);
    player.Count(QuestTargetType::GuildJoinTimes);
    // Somebody has waited for a guild like this one.
    const Guid newcomer = PersonId(Known::Newcomer);
    if (MembershipOf(player, newcomer).GuildId.IsEmpty() && guild->JoinConditionType != GuildJoinConditionType::Invite) {
        Admit(player, newcomer, player.Now);
        if (guild->JoinConditionType == GuildJoinConditionType::Apply) {
            ChangeMembership(player, newcomer).MemberType = Joiner;
            TiesOf(player).Messages.RemoveAt(TiesOf(player).Messages.Count() - 1);
        }
    }
    reply.Data = LoadGuild(player);
}

// With an office.

void Edit(Player& player, const C2M_EditGuild& request, M2C_EditGuild& reply) {
    using enum M2C_EditGuild::ResultType;
    GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(own.MemberType == Leader, NoAuthor);
    Require(game::Settings::CheckTextOK(player.Tables, game::Settings::CheckTextType::GuildAnnounce, request.Announce), AnnounceInvalid);
    const uint32_t longest = player.Parameter(GuildMaxAnnounceLength);
    Require(longest == 0 || CountCharacters(request.Announce) <= longest, AnnounceMaxLength);
    Settle(player);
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

/// An applicant or an invited person of the player's guild.
GuildMemberData& RequireCandidate(Player& player, const GuildMemberData& own, const Guid& who, GuildMemberType type, Refusal notFound) {
    const auto place = Require(Find(TiesOf(player).Moved, &GuildMemberData::AccountId, who), notFound);
    Require(place->GuildId == own.GuildId && place->MemberType == type, notFound);
    return *place;
}

void AcceptApplicant(Player& player, const C2M_JoinApplyGuild& request, M2C_JoinApplyGuild& reply) {
    using enum M2C_JoinApplyGuild::ResultType;
    Settle(player);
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
    for (uint32_t number = static_cast<uint32_t>(Known::Newcomer); reply.Datas.Count() < most && number < kPeople; ++number) {
        if (MembershipOf(player, PersonId(number)).GuildId.IsEmpty()) add(PersonId(number));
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
    const int32_t limit = GuildProcess::GetGuildLevelLimit(SettingsOf(player, own.GuildId).LevelLimitStepType);
    Require(ProfileOf(player, request.AccountId).Lv >= limit, LimitLevel);
    const auto open =
        std::ranges::count_if(TiesOf(player).Moved, [](const Ref<GuildMemberData>& moved) { return moved->MemberType == Inviter; });
    Require(std::cmp_less(open, player.Parameter(GuildInviteMax)), MaxInvite);
    GuildMemberData& invited = ChangeMembership(player, request.AccountId);
    invited.GuildId = own.GuildId;
    invited.MemberType = Inviter;
    invited.CreateTime = player.Now;
    reply.Data = LoadGuild(player);
}

void CancelInvitation(Player& player, const C2M_InviteCancelGuild& request, M2C_InviteCancelGuild& reply) {
    using enum M2C_InviteCancelGuild::ResultType;
    const GuildMemberData& own = RequireOffice(player, NoHasGuild, NoAuthor);
    RequireCandidate(player, own, request.AccountId, Inviter, NoTarget);
    TiesOf(player).Moved.RemoveIf([&](const Ref<GuildMemberData>& moved) { return moved->AccountId == request.AccountId; });
    reply.Data = LoadGuild(player);
}

/// Another full member of the player's guild.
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
    ChangeSettings(player, own.GuildId).DonateAccumulation += DonatedInAll(player, request.AccountId);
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

// As a member.

void LeaveGuild(Player& player) {
    const Guid guildId = OwnMembership(player)->GuildId;
    Announce(player, guildId, kHasLeft, player.Id(), player.Now);
    EnterGuild(player, {});
    player.Extension().GuildLeaveTime = player.Now;
    player.Extension().GuildLimitTime = player.Now.AddHours(player.Parameter(GuildLeaveLimitTimeHour));
}

void Leave(Player& player, const C2M_LeaveGuild&, M2C_LeaveGuild& reply) {
    using enum M2C_LeaveGuild::ResultType;
    const GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(own.MemberType != Leader, LeaderCannotLeave);
    Require(!IsInWar(player), InWarTime);
    LeaveGuild(player);
    reply.Data = LoadGuild(player);
}

void Disband(Player& player, const C2M_DisbandGuild&, M2C_DisbandGuild& reply) {
    using enum M2C_DisbandGuild::ResultType;
    const GuildMemberData& own = RequireGuild(player, NoHasGuild);
    const Guid guildId = own.GuildId;
    Require(own.MemberType == Leader, OnlyLeaderCan);
    Require(MembersOf(player, guildId).Count() == 1, GuildHaveOtherMember);
    Require(!IsInWar(player), InWarTime);
    LeaveGuild(player);
    GuildTies& ties = TiesOf(player);
    ties.Guilds.RemoveIf([&](const Ref<GuildData>& guild) { return guild->Id == guildId; });
    ties.Moved.RemoveIf([&](const Ref<GuildMemberData>& moved) { return moved->GuildId == guildId; });
    ties.Messages.RemoveIf([&](const Ref<GuildMsgData>& message) { return message->GuildId == guildId; });
    reply.Data = LoadGuild(player);
}

/// Counts a day for a title: in a row only when the last one was yesterday.
void CountDay(Player& player, int32_t& inRow, int32_t& mostInRow, DateTime& last) {
    if (!player.HasReset(last)) return;
    const DateTime reset = NextReset(Period::Daily, last, player.ResetTime());
    inRow = player.HasReset(reset) ? 1 : inRow + 1;
    mostInRow = std::max(mostInRow, inRow);
    last = player.Now;
}

void CheckIn(Player& player, const C2M_CheckInGuild& request, M2C_CheckInGuild& reply) {
    using enum M2C_CheckInGuild::ResultType;
    const Guid guildId = RequireGuild(player, NoHasGuild).GuildId;
    const auto seats = player.Parameter<int32_t>(GuildMemberMax);
    Require(!HasLeftToday(player), GuildLeaveLimit);
    Require(request.Pos >= 1 && request.Pos <= seats, PosNumError);
    Ref<GuildCheckInData>& own = TiesOf(player).Seat;
    Require(!own || player.HasReset(own->UpdateTime), IsCheckIn);
    const Array<Ref<GuildCheckInData>> taken = CheckInsOf(player, guildId);
    Require(!Find(taken, &GuildCheckInData::CheckInPos, request.Pos), PosIsSelect);
    const bool isLucky = LuckySeatsOf(player, guildId).Contains(request.Pos);
    own = New<GuildCheckInData>(
        {.GuildId = guildId, .CheckInPos = request.Pos, .AccountId = player.Id(), .IsCheckInLuckyPos = isLucky, .UpdateTime = player.Now});
    reply.UpdateGuildCheckIns = {own};

    player.GrantItem(player.Parameter(isLucky ? GuildCheckInLuckyGetItemId : GuildCheckInGetItemId),
                     player.Parameter(isLucky ? GuildCheckInLuckyGetItemAmount : GuildCheckInGetItemAmount));
    if (std::ranges::any_of(taken, [](const Ref<GuildCheckInData>& other) { return other->IsCheckInLuckyPos; })) {
        player.SendGift(GiftBoxType::Item, player.Parameter(GuildCheckInDividendsGetItemId),
                        player.Parameter(GuildCheckInDividendsGetItemAmount), CaptionToken("Gifts.GuildLuckyShare"));
    }
    if (std::cmp_equal(taken.Count() + 1, seats)) {
        player.SendGift(GiftBoxType::Item, player.Parameter(GuildCheckInFullGetItemId), player.Parameter(GuildCheckInFullGetItemAmount),
                        CaptionToken("Gifts.GuildAllHere"));
    }
    DesignationRecordData& deeds = *player.Get<M2C_LoadDesignation>()->RecordData;
    CountDay(player, deeds.GuildCheckInContinuousAmount, deeds.GuildCheckInContinuousMaxAmount, deeds.GuildCheckInUpdateTime);
    ++deeds.GuildCheckInAmount;
    deeds.GuildCheckInLuckyAmount += isLucky;
    player.Count(QuestTargetType::GuildCheckInTimes);
    if (isLucky) player.Count(QuestTargetType::GuildGetLuckyPosTimes);
}

void Donate(Player& player, const C2M_DonateGuild& request, M2C_DonateGuild& reply) {
    using enum M2C_DonateGuild::ResultType;
    GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(!HasLeftToday(player), GuildLeaveLimit);
    Require(request.DonateValue > 0, DonateValueZero);
    reply.HaveReset = Settle(player);
    const int64_t most = int64_t {player.Parameter(GuildDonateAmountMax)} * player.Parameter(GuildDonateAmountBase);
    Require(DonatedToday(player, player.Id()) + request.DonateValue <= most, OverMaxDonate);
    player.PayMoney(request.DonateValue, Money_Not_Enough);
    own.DonateToday = DonatedToday(player, player.Id()) + request.DonateValue;
    own.DonateUpdateTime = player.Now;
    ChangeSettings(player, own.GuildId).DonateAccumulation += request.DonateValue;
    DesignationRecordData& deeds = *player.Get<M2C_LoadDesignation>()->RecordData;
    CountDay(player, deeds.GuildDonateContinuousAmount, deeds.GuildDonateContinuousMaxAmount, deeds.GuildDonateUpdateTime);
    ++deeds.GuildDonateAmount;
    player.Count(QuestTargetType::GuildDonateTimes);
    reply.Data = LoadGuild(player);
}

void Poke(Player& player, const C2M_PrickGuildMember& request, M2C_PrickGuildMember& reply) {
    using enum M2C_PrickGuildMember::ResultType;
    GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(!HasLeftToday(player), GuildLeaveLimit);
    Require(request.AccountId != player.Id() && GuildOf(player, request.AccountId) == own.GuildId, NoTarget);
    Array<Guid> poked = player.Today(own.PrickMembers, own.PrickUpdateTime);
    Require(!poked.Contains(request.AccountId), TargetIsPrick);
    Require(poked.Count() < player.Parameter(GuildPickAmountOneDay), OverAmountForDay);
    poked.Add(request.AccountId);
    own.PrickMembers = poked;
    own.PrickUpdateTime = player.Now;
    player.GrantItem(player.Parameter(GuildPickGetItemId), player.Parameter(GuildPickGetItemAmount));
    DesignationRecordData& deeds = *player.Get<M2C_LoadDesignation>()->RecordData;
    CountDay(player, deeds.GuildPrickDayContinuousAmount, deeds.GuildPrickDayContinuousMaxAmount, deeds.GuildPrickUpdateTime);
    ++deeds.GuildPrickAmount;
    player.Count(QuestTargetType::GuildPrickTimes);
    reply.Data = LoadGuild(player);
}

Text StickerPicture(Player& player, uint32_t stickerId) {
    constexpr uint32_t kRemembered = 8;
    using enum M2C_SendGuildMsg::ResultType;
    const GuildStickersSetting& sticker = *Require(player.Tables.GuildStickers.Find(stickerId), NoSticker);
    Require(sticker.IsOpen(player.Now), NoSticker);
    Text& stored = player.Extension().GuildStickersUse;
    Array<uint32_t> used = stored.IsEmpty() ? Array<uint32_t>(Empty) : FromJson<Array<uint32_t>>(stored);
    used.RemoveIf([&](uint32_t id) { return id == stickerId; });
    used.Insert(0, stickerId);
    if (used.Count() > kRemembered) used.Resize(kRemembered);
    stored = ToJson(used);
    return sticker.Icon;
}

void Write(Player& player, const C2M_SendGuildMsg& request, M2C_SendGuildMsg& reply) {
    using enum M2C_SendGuildMsg::ResultType;
    const GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Array<Ref<GuildMsgData>>& messages = TiesOf(player).Messages;
    for (const Ref<GuildMsgData>& earlier : messages) {
        const int64_t pause = player.Now.Ticks - earlier->CreateTime.Ticks;
        Require(earlier->AccountId != player.Id() || pause >= player.Parameter(GuildMinMsgSec) * TimeSpan::TicksPerSecond, InMinSec);
    }
    Text content = request.ContentText;
    if (request.InfoType == MsgInfoType::MessagePic) {
        content = StickerPicture(player, request.StickerId);
    } else {
        Require(request.InfoType == MsgInfoType::Message, MsgTypeError);
        Require(CountCharacters(content) <= player.Parameter(GuildMaxMsgLength), MsgMaxLength);
        Require(!content.IsEmpty() && game::Settings::CheckTextOK(player.Tables, game::Settings::CheckTextType::GuildSendMsg, content),
                MsgInvalid);
    }
    messages.Add(New<GuildMsgData>({.Id = player.NewId(),
                                    .GuildId = own.GuildId,
                                    .AccountId = player.Id(),
                                    .InfoType = request.InfoType,
                                    .ContentText = content,
                                    .CreateTime = player.Now}));
    if (messages.Count() > player.Parameter(GuildMaxMsgCnt)) messages.RemoveAt(0);
    ++player.Get<M2C_LoadDesignation>()->RecordData->GuildMessageAmount;
    reply.Data = LoadGuild(player);
}

/// The name is in the player's present language, and whoever was let in meanwhile has a guild from the start.
void Greet(Player& player, LoginResultData&) {
    Settle(player);
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (own) player.Get<M2C_LoadGuild>()->GuildName = GuildName(player, own->GuildId);
}

void HearOfAnswer(Player& player, DateTime) {
    if (!player.Get<M2C_LoadGuild>()->HaveGuild) HearFromGuilds(player);
}

/// The late player helps to lead the first guild, and the large one leads it. The mid one can choose between applying and an invitation.
void JoinSample(Player& player, Sample sample) {
    constexpr uint32_t kInviting = 8;
    GuildTies& ties = TiesOf(player);
    if (sample == Sample::Mid) {
        ties.Asked.Add(New<GuildMemberData>(
            {.GuildId = GuildId(kInviting), .AccountId = player.Id(), .MemberType = Inviter, .CreateTime = player.Now.AddHours(-5)}));
    }
    if (sample != Sample::Late && sample != Sample::Large) return;
    EnterGuild(player, GuildId(0), sample == Sample::Late ? ViceLeader : Leader);
    OwnMembership(player)->CreateTime = ties.SettledUntil = DateTime(player.Now.Ticks - kPatience.Ticks, DateTimeKind::Utc);
    GuildMemberData& invited = ChangeMembership(player, PersonId(kNeighbours - 1));
    invited.GuildId = GuildId(0);
    invited.MemberType = Inviter;
    invited.CreateTime = player.Now;
}

const Rules rules {OpenWindow, Search,          AskToJoin,       CancelJoin,   RejectInvitation, AcceptInvitation, Found,
                   Edit,       AcceptApplicant, RejectApplicant, SearchPlayer, Invite,           CancelInvitation, Kick,
                   SetRank,    HandOver,        Leave,           Disband,      CheckIn,          Donate,           Poke,
                   Write};
const OnLogin onLogin {Greet};
const OnTimePasses onTimePasses {HearOfAnswer};
const OnSample onSample {JoinSample};

}  // namespace

Ref<GuildLoadData> LoadGuild(Player& player) {
    auto data = New<GuildLoadData>({.Guilds = Empty, .Members = Empty, .Msgs = Empty, .CheckIns = Empty, .DeleteMsgs = Empty});
    if (const Ref<GuildMemberData> own = OwnMembership(player)) {
        data->HaveGuild = true;
        data->Guilds.Add(ShowGuildToday(player, own->GuildId));
        data->Members = ShowMembers(player, own->GuildId);
        data->Msgs = MessagesOf(player, own->GuildId);
        data->CheckIns = CheckInsOf(player, own->GuildId);
    } else {
        for (const Ref<GuildMemberData>& asked : TiesOf(player).Asked) {
            data->Guilds.Add(ShowGuild(player, asked->GuildId));
            GuildMemberClient& member = *data->Members.Emplace(Show<GuildMemberClient>(player, player.Id()));
            static_cast<GuildMemberData&>(member) = *asked;
        }
    }
    OnGuildLoad::Run(player, *data);
    return data;
}

}  // namespace server
