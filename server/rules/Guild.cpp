/*
 * Carries out what a player does about guilds: finding, founding, joining and leaving one, and as
 * a member checking in, donating, poking and writing. The player's side of it lies in
 * `TiesOf(player)`, with open applications and invitations in `Asked`, apart from the membership
 * that `OwnMembership` returns. Applications may be answered while the player is away, so
 * `SettleGuild` runs at login and before steps that build on the present state. Leaving sets two
 * times that later hold back joining and the daily acts. Replies that show the guild are filled by
 * `LoadGuild` after the change, so that they hold the new state.
 */
#include "server/rules/Guild.h"

#include "libs/utilities/Json.h"
#include "protocol/Account.h"
#include "protocol/Guilds.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildRows.h"
#include "rules/guilds/GuildWarRows.h"
#include "server/Samples.h"
#include "server/people/GuildDays.h"
#include "server/people/GuildLife.h"
#include "server/people/Habits.h"
#include "server/rules/Login.h"

namespace server {

namespace {

using enum GuildMemberType;
using enum ParameterDefine;

// How long before a war's end `IsInWar` begins to hold members in their guild.
constexpr TimeSpan kLastOfWar = TimeSpan::Days(3);
constexpr Habit kPokes {.Name = "GuildPokes", .EveryVisits = 30};  // of the player

// `LeaveGuild` sets the time. Joining is allowed again from that very moment on.
bool MayNotYetJoin(Player& player) {
    return player.Now < player.Extension().GuildLimitTime;
}

/// Guards what is allowed once a day, so that nobody does it in two guilds.
bool HasLeftToday(Player& player) {
    // Turns false at the first daily reset after leaving, which may be sooner or later than the
    // end of `GuildLimitTime`.
    return !player.HasReset(player.Extension().GuildLeaveTime);
}

// Without a guild.

void OpenWindow(Player& player, const C2M_OpenWndLoadGuild&, M2C_OpenWndLoadGuild& reply) {
    // Settles first, so that a player who was let in meanwhile sees the guild and not the old
    // application.
    SettleGuild(player);
    reply.Data = LoadGuild(player);
}

// A name, if given, is the only condition: it may stand anywhere in the guild's name, in upper or
// lower case. Without a name, both the join condition and the atmosphere must fit, unless the
// request accepts all of them.
void Search(Player& player, const C2M_SearchGuild& request, M2C_SearchGuild& reply) {
    Require(CountCharacters(request.SearchName) <= player.Parameter(GuildMaxNameLength), M2C_SearchGuild::ResultType::NameMaxLength);
    auto fits = [&](const GuildData& guild) {
        if (!request.SearchName.IsEmpty()) return guild.Name.ToLower().Contains(request.SearchName.ToLower());
        const bool fitsCondition = request.JoinConditionAll || guild.JoinConditionType == request.JoinConditionType;
        const bool fitsAtmosphere = request.AtmosphereAll || guild.AtmosphereType == request.AtmosphereType;
        return fitsCondition && fitsAtmosphere;
    };
    reply.Datas = Empty;
    for (const Guid& id : AllGuilds(player)) {
        // The limit looks at the guilds already listed, so those left out for other reasons don't
        // use it up.
        if (!fits(SettingsOf(player, id)) || reply.Datas.Count() >= player.Parameter(GuildMaxSearchGuildCount)) continue;
        const Ref<GuildClient> guild = ShowGuild(player, id);
        const auto asked = Find(TiesOf(player).Asked, &GuildMemberData::GuildId, id);
        if (!guild) continue;
        auto found = New<SearchGuildData>({.Guild = guild});
        if (asked) {
            found->SelfMember = Show<GuildMemberClient>(player, player.Id());
            // Copies only the `GuildMemberData` part. What `Show` has filled in beyond it stays as
            // it is.
            static_cast<GuildMemberData&>(*found->SelfMember) = *asked;
        }
        reply.Datas.Add(found);
    }
}

// Joins at once if the guild is free to join, and otherwise leaves an application in `Asked`.
// Level and room are checked in both cases.
void AskToJoin(Player& player, const C2M_JoinGuild& request, M2C_JoinGuild& reply) {
    using enum M2C_JoinGuild::ResultType;
    SettleGuild(player);
    Require(!OwnMembership(player), AlreadyHasGuild);
    Require(!MayNotYetJoin(player), LimitTime);
    const Ref<GuildClient> guild = Require(ShowGuild(player, request.GuildId), RequestGuildNotExist);
    GuildTies& ties = TiesOf(player);
    // One entry for each guild is enough: an open application or invitation blocks another
    // application, and its type decides which refusal the player sees.
    if (const auto asked = Find(ties.Asked, &GuildMemberData::GuildId, guild->Id))
        Refuse(asked->MemberType == Joiner ? AlreadyRequest : AlreadyInvite);
    Require(player.HasLevel(GuildProcess::GetGuildLevelLimit(guild->LevelLimitStepType)), LimitLevel);
    Require(!IsFull(player, guild->Id), GuildMaxMemeberCnt);
    if (guild->JoinConditionType == GuildJoinConditionType::Free) {
        JoinGuild(player, guild->Id, player.Now);
    } else {
        // Invitations lie in the same list but don't count against the limit. With a limit of 5, a
        // player with 4 applications and 3 invitations may apply once more.
        const auto open = std::ranges::count(ties.Asked, Joiner, [](const Ref<GuildMemberData>& asked) { return asked->MemberType; });
        Require(std::cmp_less(open, player.Parameter(GuildPlayerJoinMax)), PlayerMaxCnt);
        ties.Asked.Add(
            New<GuildMemberData>({.GuildId = guild->Id, .AccountId = player.Id(), .MemberType = Joiner, .CreateTime = player.Now}));
    }
    reply.Data = LoadGuild(player);
}

/// Takes an application back, or turns an invitation down.
void Forget(Player& player, const Guid& guildId, GuildMemberType type, Refusal notFound) {
    const uint32_t removed = TiesOf(player).Asked.RemoveIf(
        [&](const Ref<GuildMemberData>& asked) { return asked->GuildId == guildId && asked->MemberType == type; });
    Require(removed > 0, notFound);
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
    // Also serves as the check that there is an invitation, since `Forget` refuses when it finds
    // nothing to remove.
    Forget(player, request.GuildId, Inviter, TargetNotExist);
    Require(!IsFull(player, request.GuildId), GuildMaxMemeberCnt);
    JoinGuild(player, request.GuildId, player.Now);
    reply.Data = LoadGuild(player);
}

// Checks everything else before the money, so a request refused for its name, announcement or
// level costs nothing.
void Found(Player& player, const C2M_CreateGuild& request, M2C_CreateGuild& reply) {
    using enum M2C_CreateGuild::ResultType;
    using enum game::Settings::CheckTextType;
    Require(!OwnMembership(player), AlreadyHasGuild);
    Require(!MayNotYetJoin(player), LimitTime);
    Require(!request.Name.IsEmpty() && game::Settings::CheckTextOK(player.Tables, GuildName, request.Name), NameInvalid);
    Require(CountCharacters(request.Name) <= player.Parameter(GuildMaxNameLength), NameMaxLength);
    Require(game::Settings::CheckTextOK(player.Tables, GuildAnnounce, request.Announce), AnnounceInvalid);
    const uint32_t longest = player.Parameter(GuildMaxAnnounceLength);
    // A limit of 0 lets the announcement be of any length. The name has no such exception.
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
    // A neighbour wants to join at once.
    const Guid newcomer = PersonId(Known::Newcomer);
    // Skipped when the newcomer is already in a guild.
    if (MembershipOf(player, newcomer).GuildId.IsEmpty()) ReceiveApplication(player, newcomer, player.Now);
    reply.Data = LoadGuild(player);
}

// As a member.

void LeaveGuild(Player& player) {
    // Taken as a copy while the membership still exists, because `EnterGuild` with an empty id
    // ends it. The farewell goes out before that, too.
    const Guid guildId = OwnMembership(player)->GuildId;
    Announce(player, guildId, kHasLeft, player.Id(), player.Now);
    EnterGuild(player, {});
    // Applications to the old guild and its invitations end.
    TiesOf(player).Moved.RemoveIf([](const Ref<GuildMemberData>& moved) { return !GuildProcess::IsMemberInGuild(moved->MemberType); });
    // The two times guard different things. `GuildLeaveTime` blocks the daily acts until the next
    // reset, and `GuildLimitTime` blocks joining for some hours: with 24 of them, a player who
    // leaves on Monday at 15:00 may join again on Tuesday at 15:00.
    player.Extension().GuildLeaveTime = player.Now;
    player.Extension().GuildLimitTime = player.Now.AddHours(player.Parameter(GuildLeaveLimitTimeHour));
}

void Leave(Player& player, const C2M_LeaveGuild&, M2C_LeaveGuild& reply) {
    using enum M2C_LeaveGuild::ResultType;
    const GuildMemberData& own = RequireGuild(player, NoHasGuild);
    // A leader has to use `Disband` instead, which works only once the others are gone.
    Require(own.MemberType != Leader, LeaderCannotLeave);
    Require(!IsInWar(player), InWarTime);
    LeaveGuild(player);
    reply.Data = LoadGuild(player);
}

void Disband(Player& player, const C2M_DisbandGuild&, M2C_DisbandGuild& reply) {
    using enum M2C_DisbandGuild::ResultType;
    const GuildMemberData& own = RequireGuild(player, NoHasGuild);
    // A copy, because the id is still needed after `LeaveGuild` has ended the membership that
    // `own` refers to.
    const Guid guildId = own.GuildId;
    Require(own.MemberType == Leader, OnlyLeaderCan);
    // The one member left is the leader who asks.
    Require(MembersOf(player, guildId).Count() == 1, GuildHaveOtherMember);
    Require(!IsInWar(player), InWarTime);
    // Goes before the clean-up, since it still announces the farewell to the guild. Afterwards all
    // that carries the guild's id is removed from the ties.
    LeaveGuild(player);
    GuildTies& ties = TiesOf(player);
    ties.Guilds.RemoveIf([&](const Ref<GuildData>& guild) { return guild->Id == guildId; });
    ties.Moved.RemoveIf([&](const Ref<GuildMemberData>& moved) { return moved->GuildId == guildId; });
    ties.Messages.RemoveIf([&](const Ref<GuildMsgData>& message) { return message->GuildId == guildId; });
    reply.Data = LoadGuild(player);
}

/// Counts today for a title, once. `inRow` begins again after a day without.
void CountDay(Player& player, int32_t& inRow, int32_t& mostInRow, DateTime& last) {
    // A second act on the same day changes nothing, not even `last`.
    if (!player.HasReset(last)) return;
    // `reset` is the one that ended the day of `last`; if another has passed since, a whole day
    // was missed. With resets at 4:00 and `last` on Monday at 10:00, `reset` is Tuesday at 4:00.
    // An act on Tuesday at noon adds to the row, while one on Wednesday at noon begins again at 1.
    const DateTime reset = NextReset(Period::Daily, last, player.ResetTime());
    inRow = player.HasReset(reset) ? 1 : inRow + 1;
    mostInRow = std::max(mostInRow, inRow);
    last = player.Now;
}

/// Notes that the player was number `place` to check in today, which some titles ask for.
void CountPlace(Text& log, uint32_t place) {
    // The log is a JSON array in which entry `place - 1` counts that place, so `place` must be at
    // least 1. From [2,0], place 4 first fills up to [2,0,0,0] and then gives [2,0,0,1].
    Array<int32_t> timesAtPlace = log.IsEmpty() ? Array<int32_t>(Empty) : FromJson<Array<int32_t>>(log);
    while (timesAtPlace.Count() < place) timesAtPlace.Add(0);
    ++timesAtPlace[place - 1];
    log = ToJson(timesAtPlace);
}

void CheckIn(Player& player, const C2M_CheckInGuild& request, M2C_CheckInGuild& reply) {
    using enum M2C_CheckInGuild::ResultType;
    const Guid guildId = RequireGuild(player, NoHasGuild).GuildId;
    const auto seats = player.Parameter<int32_t>(GuildMemberMax);
    Require(!HasLeftToday(player), GuildLeaveLimit);
    Require(request.Pos >= 1 && request.Pos <= seats, PosNumError);
    Ref<GuildCheckInData>& own = TiesOf(player).Seat;
    // A seat from before the last reset doesn't count. `own` refers to the stored seat, so the
    // assignment below replaces the old one.
    Require(!own || player.HasReset(own->UpdateTime), IsCheckIn);
    // Read before the player sits down, so it holds the others only. The share of the lucky seat,
    // the full house and the place in the order all rely on that.
    const Array<Ref<GuildCheckInData>> taken = CheckInsOf(player, guildId);
    Require(!Find(taken, &GuildCheckInData::CheckInPos, request.Pos), PosIsSelect);
    const bool isLucky = LuckySeatsOf(player, guildId).Contains(request.Pos);
    own = New<GuildCheckInData>(
        {.GuildId = guildId, .CheckInPos = request.Pos, .AccountId = player.Id(), .IsCheckInLuckyPos = isLucky, .UpdateTime = player.Now});
    reply.UpdateGuildCheckIns = {own};

    // The lucky seat's item comes in place of the usual one, not on top of it.
    player.GrantItem(player.Parameter(isLucky ? GuildCheckInLuckyGetItemId : GuildCheckInGetItemId),
                     player.Parameter(isLucky ? GuildCheckInLuckyGetItemAmount : GuildCheckInGetItemAmount));
    // The share depends on somebody else in a lucky seat. The player's own lucky seat doesn't
    // bring it.
    if (std::ranges::any_of(taken, [](const Ref<GuildCheckInData>& other) { return other->IsCheckInLuckyPos; })) {
        player.SendGift(GiftBoxType::Item, player.Parameter(GuildCheckInDividendsGetItemId),
                        player.Parameter(GuildCheckInDividendsGetItemAmount), CaptionToken("Gifts.GuildLuckyShare"));
    }
    // True for the player who takes the last seat: with 30 seats, 29 others must be there already.
    if (std::cmp_equal(taken.Count() + 1, seats)) {
        player.SendGift(GiftBoxType::Item, player.Parameter(GuildCheckInFullGetItemId), player.Parameter(GuildCheckInFullGetItemAmount),
                        CaptionToken("Gifts.GuildAllHere"));
    }
    DesignationRecordData& deeds = *player.Get<M2C_LoadDesignation>()->RecordData;
    CountDay(player, deeds.GuildCheckInContinuousAmount, deeds.GuildCheckInContinuousMaxAmount, deeds.GuildCheckInUpdateTime);
    ++deeds.GuildCheckInAmount;
    deeds.GuildCheckInLuckyAmount += isLucky;
    CountPlace(deeds.GuildCheckInOrderLog, taken.Count() + 1);
    player.Count(QuestTargetType::GuildCheckInTimes);
    if (isLucky) player.Count(QuestTargetType::GuildGetLuckyPosTimes);
}

void Donate(Player& player, const C2M_DonateGuild& request, M2C_DonateGuild& reply) {
    using enum M2C_DonateGuild::ResultType;
    GuildMemberData& own = RequireGuild(player, NoHasGuild);
    Require(!HasLeftToday(player), GuildLeaveLimit);
    Require(request.DonateValue > 0, DonateValueZero);
    reply.HaveReset = SettleGuild(player);
    // Widened before multiplying, so that the product of the two parameters can't overflow 32
    // bits. With 10 donations of 1000 each, the day's limit is 10000, however the player splits
    // it.
    const int64_t most = int64_t {player.Parameter(GuildDonateAmountMax)} * player.Parameter(GuildDonateAmountBase);
    Require(DonatedToday(player, player.Id()) + request.DonateValue <= most, OverMaxDonate);
    player.PayMoney(request.DonateValue, Money_Not_Enough);
    // Builds on `DonatedToday` and not on the stored number, which may be from an earlier day.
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
    // The stored list goes with the time it was written, so that names from an earlier day don't
    // block a new poke or use up today's number.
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

/// Notes the sticker as the latest used, and returns its picture.
Text UseSticker(Player& player, uint32_t stickerId) {
    constexpr uint32_t kRemembered = 8;
    using enum M2C_SendGuildMsg::ResultType;
    const GuildStickersSetting& sticker = *Require(player.Tables.GuildStickers.Find(stickerId), NoSticker);
    Require(sticker.IsOpen(player.Now), NoSticker);
    Text& stored = player.Extension().GuildStickersUse;
    Array<uint32_t> used = stored.IsEmpty() ? Array<uint32_t>(Empty) : FromJson<Array<uint32_t>>(stored);
    // Moves a known sticker to the front instead of listing it twice: with 3, 5, 9 stored, using 5
    // gives 5, 3, 9. A new one pushes out the oldest once eight are stored.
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
        // Times are compared in ticks, so the parameter's seconds are converted. With a pause of 5
        // seconds, a message 3 seconds after the player's last is refused. Messages by others
        // don't matter.
        const int64_t pause = player.Now.Ticks - earlier->CreateTime.Ticks;
        Require(earlier->AccountId != player.Id() || pause >= player.Parameter(GuildMinMsgSec) * TimeSpan::TicksPerSecond, InMinSec);
    }
    Text content = request.ContentText;
    if (request.InfoType == MsgInfoType::MessagePic) {
        // The sticker's picture becomes the content; text sent along with it is dropped.
        content = UseSticker(player, request.StickerId);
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
    // New messages go to the end, so the first is the oldest. One is removed for the one just
    // added.
    if (messages.Count() > player.Parameter(GuildMaxMsgCnt)) messages.RemoveAt(0);
    ++player.Get<M2C_LoadDesignation>()->RecordData->GuildMessageAmount;
    reply.Data = LoadGuild(player);
}

/// Counts how often the others have poked the player, which a title asks for.
void CountPokes(Player& player, const GuildMemberData& own) {
    int64_t pokes = 0;
    for (const Guid& who : MembersOf(player, own.GuildId)) {
        // Counts only from the time when both were members: if the player joined on the 10th and
        // the other on the 12th, pokes count from the 12th.
        if (who != player.Id()) pokes += TimesDone(who, kPokes, std::max(own.CreateTime, MembershipOf(player, who).CreateTime), player.Now);
    }
    int32_t& counted = player.Get<M2C_LoadDesignation>()->RecordData->GuildPrickBeAmount;
    // The number never goes down. After a move to a guild with 4 pokes, a player who had 12 keeps
    // 12.
    counted = std::max(counted, static_cast<int32_t>(pokes));
}

/// A player who was let in meanwhile has the guild from the start, with its name in the present language.
void Greet(Player& player, LoginResultData&) {
    SettleGuild(player);
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return;
    player.Get<M2C_LoadGuild>()->GuildName = GuildName(player, own->GuildId);
    CountPokes(player, *own);
}

// While time passes, answers matter only to a player without a guild, so the others are skipped.
void HearOfAnswer(Player& player, DateTime) {
    if (!player.Get<M2C_LoadGuild>()->HaveGuild) HearFromGuilds(player);
}

/// The late player helps to lead the first guild, and the large one leads it.
void JoinSample(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    EnterGuild(player, GuildId(0), sample == Sample::Late ? ViceLeader : Leader);
    // Joining and settling start from the same moment, three days back.
    OwnMembership(player)->CreateTime = TiesOf(player).SettledUntil = player.Now.AddDays(-3);
    SetMembership(player, PersonId(kNeighbours - 1), Inviter, player.Now);
}

const Rules rules {OpenWindow, Search, AskToJoin, CancelJoin, RejectInvitation, AcceptInvitation, Found, Leave, Disband,
                   CheckIn,    Donate, Poke,      Write};
const OnLogin onLogin {Greet};
const OnTimePasses onTimePasses {HearOfAnswer};
const OnSample onSample {JoinSample};

}  // namespace

// Returns the stored membership itself, so changes that callers such as `Donate` and `Poke` make
// to it last. The refusal is passed in because each request has its own result type.
GuildMemberData& RequireGuild(Player& player, Refusal none) {
    return *Require(OwnMembership(player), none);
}

// True in the last three days of an open war. If it ends on Sunday at 12:00, members are held from
// just after Thursday at 12:00 until the end; exactly three days before, they may still leave.
bool IsInWar(Player& player) {
    return std::ranges::any_of(player.Tables.GuildWars.All(), [&](Row<GuildWarSetting> war) {
        return war->IsOpenTime(player.Now) && war->EndTime > player.Now && war->EndTime - player.Now < kLastOfWar;
    });
}

// Shows a member the guild with its people, messages and check-ins. A player without a guild gets
// the guilds of the open applications and invitations instead.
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
            // Each entry in `Asked` adds one guild and one member, so both lists have the same
            // order and length.
            GuildMemberClient& member = *data->Members.Emplace(Show<GuildMemberClient>(player, player.Id()));
            static_cast<GuildMemberData&>(member) = *asked;
        }
    }
    // Comes last, so that what hooks in here gets the filled data, with a guild or without.
    OnGuildLoad::Run(player, *data);
    return data;
}

}  // namespace server
