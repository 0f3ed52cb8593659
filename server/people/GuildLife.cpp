#include "server/people/GuildLife.h"

#include "protocol/Account.h"
#include "protocol/Guilds.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/guilds/GuildProcess.h"
#include "server/people/GuildDays.h"
#include "server/people/Habits.h"

namespace server {

namespace {

using enum GuildMemberType;
using enum ParameterDefine;

constexpr int64_t kHoursBetweenApplicants = 8;
constexpr TimeSpan kStay = TimeSpan::Hours(2);     // in the game, in which somebody may apply
constexpr TimeSpan kPatience = TimeSpan::Days(3);  // of an applicant
constexpr Phrase kHasJoined {"{0} has joined the guild.", "{0}加入了公會。", "{0}さんがギルドに加わりました。"};

/// The person who wants to join at this time, when a turn of some hours ends; an empty id for nobody.
Guid FindApplicant(Player& player, int64_t turn, DateTime time) {
    constexpr auto kFirst = static_cast<uint32_t>(Known::Newcomer);
    constexpr int kTries = 32;
    for (int attempt = 0; attempt < kTries; ++attempt) {
        const uint32_t fate = Fate(player.Id(), "Applicant", turn * kTries + attempt);
        const Guid who = PersonId(fate % 2 ? kFirst + fate / 2 % (kNeighbours - kFirst) : kNeighbours + fate / 2 % 1'000);
        if (time - LastVisit(who, time) > kStay) continue;
        const GuildMemberData place = MembershipOf(player, who);
        // Whoever was turned down or sent away is in `Moved`, and does not ask again.
        if (place.GuildId.IsEmpty() && !Find(TiesOf(player).Moved, &GuildMemberData::AccountId, who)) return who;
    }
    return {};
}

void LetPeopleCome(Player& player) {
    constexpr int64_t kTurn = kHoursBetweenApplicants * TimeSpan::TicksPerHour;
    DateTime& settled = TiesOf(player).SettledUntil;
    const int64_t longAgo = player.Now.Ticks - TimeSpan::Days(30).Ticks;
    for (int64_t turn = std::max(settled.Ticks, longAgo) / kTurn + 1; turn <= player.Now.Ticks / kTurn; ++turn) {
        const DateTime time(turn * kTurn, DateTimeKind::Utc);
        const Guid who = FindApplicant(player, turn, time);
        if (!who.IsEmpty()) ReceiveApplication(player, who, time);
    }
    settled = player.Now;
}

/// Lets in the invited people who have visited since, and drops old applications. Whoever finds the guild full tries again at the next
/// visit.
void HearFromThoseAsked(Player& player, const GuildMemberData& own) {
    GuildTies& ties = TiesOf(player);
    Array<Guid> accepted;
    for (const Ref<GuildMemberData>& place : ties.Moved) {
        if (place->GuildId == own.GuildId && place->MemberType == Inviter && NextVisit(place->AccountId, place->CreateTime) <= player.Now)
            accepted.Add(place->AccountId);
    }
    for (const Guid& who : accepted) {
        if (IsFull(player, own.GuildId)) {
            SetMembership(player, who, Inviter, player.Now);
        } else {
            Admit(player, who, NextVisit(who, MembershipOf(player, who).CreateTime));
        }
    }
    ties.Moved.RemoveIf([&](const Ref<GuildMemberData>& place) {
        return place->MemberType == Joiner && player.Now.Ticks - place->CreateTime.Ticks > kPatience.Ticks;
    });
}

/// A guild invites the player, once, as soon as the player has the level to found one.
void InviteOnce(Player& player) {
    constexpr uint32_t kFirst = 8;
    GuildTies& ties = TiesOf(player);
    if (ties.SettledUntil != DateTime() || !player.HasLevel(player.Parameter(GuildCreateNeedPlayerLv))) return;
    ties.SettledUntil = player.Now;
    for (uint32_t number = kFirst; number < kGuilds; ++number) {
        const Guid guildId = GuildId(number);
        if (!HasLevelFor(player, guildId, player.Id())) continue;
        ties.Asked.Add(
            New<GuildMemberData>({.GuildId = guildId, .AccountId = player.Id(), .MemberType = Inviter, .CreateTime = player.Now}));
        return;
    }
}

/// The kind and id of the gift that brings this reward.
std::pair<GiftBoxType, uint32_t> GiftOf(Player& player, const ActivityRewardListSetting& reward) {
    switch (reward.RewardType) {
        case ActivityRewardType::Equip: return {GiftBoxType::Equip, reward.RewardId};
        case ActivityRewardType::Hero: return {GiftBoxType::Hero, reward.RewardId};
        case ActivityRewardType::Money: return {GiftBoxType::Item, player.Parameter(ItemShow_MoneyItemId)};
        case ActivityRewardType::FreePoint: return {GiftBoxType::Item, player.Parameter(ItemShow_FreePointItemId)};
        default: return {GiftBoxType::Item, reward.RewardId};
    }
}

/// Sends what the guild gives on the day after a donation.
void RewardDonation(Player& player) {
    const Guid guildId = OwnMembership(player)->GuildId;
    const uint32_t step = DonationStep(player, guildId);
    if (const Row<ActivityRewardListSetting> reward = DonationReward(player, player.Id(), step)) {
        const auto [type, id] = GiftOf(player, *reward);
        player.SendGift(type, id, reward->RewardAmount, CaptionToken("Gifts.GuildDonation"));
    }
    if (ShowGuildToday(player, guildId)->DonateMVP_MemberId != player.Id()) return;
    const auto item = static_cast<uint32_t>(GuildDonate_1_MVP_ItemId) + 2 * (step - 1);
    player.SendGift(GiftBoxType::Item, player.Parameter(ParameterDefine(item)), player.Parameter(ParameterDefine(item + 1)),
                    CaptionToken("Gifts.GuildBestDonor"));
    ++player.Get<M2C_LoadDesignation>()->RecordData->GuildMVPTimes;
}

/// True when a new day has begun since the player's last donation.
bool TurnDay(Player& player, GuildMemberData& own) {
    if (own.DonateUpdateTime == DateTime() || !player.HasReset(own.DonateUpdateTime)) return false;
    // The reward bears the date of that day, even if the player comes much later.
    const DateTime now = player.Now;
    player.Now = NextReset(Period::Daily, own.DonateUpdateTime, player.ResetTime());
    RewardDonation(player);
    player.Now = now;
    own.DonateYesterday = DonatedYesterday(player, player.Id());
    own.DonateToday = 0;
    own.DonateUpdateTime = now;
    return true;
}

}  // namespace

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

bool HasLevelFor(Player& player, const Guid& guildId, const Guid& who) {
    return LevelOf(player, who) >= GuildProcess::GetGuildLevelLimit(SettingsOf(player, guildId).LevelLimitStepType);
}

void JoinGuild(Player& player, const Guid& guildId, DateTime time) {
    EnterGuild(player, guildId);
    Announce(player, guildId, kHasJoined, player.Id(), time);
    player.Count(QuestTargetType::GuildJoinTimes);
}

void SetMembership(Player& player, const Guid& who, GuildMemberType type, DateTime time) {
    GuildMemberData& place = ChangeMembership(player, who);
    place.GuildId = OwnMembership(player)->GuildId;
    place.MemberType = type;
    place.CreateTime = time;
}

void Admit(Player& player, const Guid& who, DateTime time) {
    SetMembership(player, who, Member, time);
    Announce(player, OwnMembership(player)->GuildId, kHasJoined, who, time);
}

void ReceiveApplication(Player& player, const Guid& who, DateTime time) {
    const GuildData guild = SettingsOf(player, OwnMembership(player)->GuildId);
    const bool isWelcome =
        guild.JoinConditionType != GuildJoinConditionType::Invite && !IsFull(player, guild.Id) && HasLevelFor(player, guild.Id, who);
    if (!isWelcome) return;
    if (guild.JoinConditionType == GuildJoinConditionType::Free) return Admit(player, who, time);
    SetMembership(player, who, Joiner, time);
}

void HearFromGuilds(Player& player) {
    for (const Ref<GuildMemberData>& asked : TiesOf(player).Asked) {
        const Guid guildId = asked->GuildId;  // joining forgets all that was asked
        const DateTime answer = NextVisit(MembersOf(player, guildId).First(), asked->CreateTime);
        if (asked->MemberType == Joiner && answer <= player.Now && !IsFull(player, guildId)) return JoinGuild(player, guildId, answer);
    }
}

bool SettleGuild(Player& player) {
    if (!OwnMembership(player)) {
        InviteOnce(player);
        HearFromGuilds(player);
    }
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return false;
    if (own->MemberType <= ViceLeader) LetPeopleCome(player);
    HearFromThoseAsked(player, *own);
    return TurnDay(player, *own);
}

}  // namespace server
