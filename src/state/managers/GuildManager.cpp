/*
 * Stores what the server sends about the player's guild and answers questions about it. The login
 * load marks the manager ready before any member, message or check-in has arrived; the full guild
 * reply then replaces those and the guild record. Values that count for one day only are not
 * cleared at the daily reset: each query compares the stored update time with the given time
 * instead. Rules and limits are left to `GuildProcess`, which gets the tables passed in where it
 * needs them.
 */
#include "state/managers/GuildManager.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "rules/guilds/GuildProcess.h"
#include "state/TeamMembers.h"

namespace game {

static const ManagerService<GuildManager> service;

namespace {

// Text ids. `kLastLogin` is the sentence around a time, and the others format the number in one
// unit.
constexpr uint32_t kLastLogin = 14043, kDays = 14044, kHours = 14045, kMinutes = 14046, kSeconds = 14047;

// A null record counts as not of today, so callers can pass the result of a `Find` without testing
// it.
bool IsOfToday(const Ref<GuildCheckInData>& checkIn, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return checkIn && !GuildProcess::CheckReset(checkIn->UpdateTime, utcNow, refreshTimeSpan);
}

}  // namespace

void GuildManager::LoadData(bool haveGuild, const Text& guildName, const Array<Ref<GuildWarTeamData>>& teams,
                            const Array<Ref<GuildSticker>>& stickers) {
    _haveGuild = haveGuild;
    _guildName = guildName;
    _teams.Load(teams);
    _stickers.Update(stickers);
    SetReady();
}

void GuildManager::UpdateData(const Ref<GuildLoadData>& data) {
    if (!data) return;
    // The stores are emptied before the early return below, so a reply without a guild leaves
    // nothing behind from the previous one. Teams and stickers aren't part of this reply and stay
    // as they are.
    _members.Clear();
    _msgs.Clear();
    _checkIns.Clear();
    _haveGuild = data->HaveGuild;
    // When the reply says there is a guild but lists none, `_haveGuild` stays true while `_guild`
    // is null and the name empty. Code that reads the guild must therefore test `Guild()`, not
    // `HaveGuild()`.
    _guild = _haveGuild && !data->Guilds.IsEmpty() ? data->Guilds.First() : nullptr;
    _guildName = _guild ? _guild->Name : Text("");
    // The ranks are taken over before the return, so they are kept up to date for a player without
    // a guild too.
    _lastGuildWarRank = data->LastRank;
    _thisGuildWarRank = data->ThisRank;
    if (!_haveGuild) return;
    UpdateMember(data->Members);
    UpdateMsg(data->Msgs);
    UpdateCheckIn(data->CheckIns);
}

bool GuildManager::IsMemberInGuild(const Ref<GuildMemberData>& member) {
    return member && GuildProcess::IsMemberInGuild(member->MemberType);
}

// Smaller than the size of `Members()` when that list also has people who only applied or were
// invited.
int32_t GuildManager::MamberAmount() const {
    return std::ranges::count_if(_members, IsMemberInGuild);
}

int32_t GuildManager::AmountOf(GuildMemberType type) const {
    return std::ranges::count_if(_members, [&](const auto& member) { return member->MemberType == type; });
}

int32_t GuildManager::CheckInCount(DateTime utcNow, TimeSpan refreshTimeSpan) const {
    return std::ranges::count_if(_checkIns, [&](const auto& checkIn) { return IsOfToday(checkIn, utcNow, refreshTimeSpan); });
}

// An old check-in leaves the seat free. One of today whose account is no longer among the members
// gives a taken seat with a null `Member`, so callers must test `IsTaken` to know whether the seat
// is free.
GuildManager::Seat GuildManager::GetCheckInClient(int32_t checkInPos, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    Ref<GuildCheckInData> checkIn = _checkIns.Find(checkInPos);
    return IsOfToday(checkIn, utcNow, refreshTimeSpan) ? Seat {GetMember(checkIn->AccountId), true} : Seat {};
}

// The check-ins are keyed by seat, not by account, so finding a member's own takes a search
// through all of them.
bool GuildManager::IsCheckIn(const Ref<GuildMemberData>& member, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    return member && std::ranges::any_of(_checkIns, [&](const auto& checkIn) {
        return checkIn->AccountId == member->AccountId && IsOfToday(checkIn, utcNow, refreshTimeSpan);
    });
}

Array<Guid> GuildManager::GetNowPickMembers(DateTime utcNow, const Ref<GuildMemberData>& member) {
    if (!member) return Empty;
    // Uses the general `ResetTime()`, unlike the check-in and donation queries, whose callers pass
    // the refresh time.
    return GuildProcess::GetNowPickMembers(utcNow, member->PrickUpdateTime, member->PrickMembers, ResetTime());
}

// The list is fetched before `member` is tested, which works because a null member gives an empty
// one. With a limit of 3, a member who has poked two others today may poke a third, but neither of
// those two again.
bool GuildManager::CheckCanPickMembers(DateTime utcNow, const Ref<GuildMemberData>& member, const Guid& targetId) {
    Array<Guid> poked = GetNowPickMembers(utcNow, member);
    return member && std::cmp_less(poked.Count(), PickAmountOneDay()) && !poked.Contains(targetId);
}

int64_t GuildManager::GetGuildDonateToday(DateTime utcNow, TimeSpan refreshTimeSpan) const {
    return _guild ? GuildProcess::CheckBase(_guild->DonateToday, _guild->DonateUpdateTime, utcNow, refreshTimeSpan) : 0;
}

int64_t GuildManager::GetMemberDonateToday(const Guid& memberId, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    Ref<GuildMemberClient> member = GetMember(memberId);
    // Both tests are needed before the next statement: it reads the time from `_guild` and the
    // amount from `member`. `IsMemberInGuild` also covers null, and gives applicants 0.
    if (!_guild || !IsMemberInGuild(member)) return 0;
    // The day of the guild's last donation decides, not that of the member's.
    return GuildProcess::CheckBase(member->DonateToday, _guild->DonateUpdateTime, utcNow, refreshTimeSpan);
}

bool GuildManager::IsEquipInTeam(const Guid& equipId) const {
    return AnyTeamWears(_teams, equipId);
}

GuildWarToday GuildManager::GetNowTodayWar(DateTime utcNow, const Ref<GuildMemberData>& member, TimeSpan refreshTimeSpan) {
    return member ? GuildProcess::GetNowTodayWar(utcNow, *member, refreshTimeSpan) : GuildWarToday {};
}

uint16_t GuildManager::GetWarTimesMax(uint32_t todayCostAP) {
    return GuildProcess::GetWarTimesMax(Tables(), todayCostAP);
}

int32_t GuildManager::GetGuildLevelLimit(GuildLevelLimitStepType type) {
    return GuildProcess::GetGuildLevelLimit(type);
}

Text GuildManager::GetGuildLevelLimitString(GuildLevelLimitStepType type) {
    return GuildProcess::GetGuildLevelLimitString(Tables(), type);
}

uint32_t GuildManager::GetGuildJoinConditionStringId(GuildJoinConditionType type) {
    return GuildProcess::GetGuildJoinConditionStringId(type);
}

uint32_t GuildManager::GetGuildAtmosphereStringId(GuildAtmosphereType type) {
    return GuildProcess::GetGuildAtmosphereStringId(type);
}

// Goes from the largest unit down and drops the remainder: 26 hours become 1 day, and 90 seconds
// become 1 minute. Reordering the tests would break this. A span of zero still shows 1 second.
Text GuildManager::InLargestUnit(TimeSpan span) {
    if (span.Day() >= 1) return FormatString(kDays, span.Day());
    if (span.Hour() >= 1) return FormatString(kHours, span.Hour());
    if (span.Minute() >= 1) return FormatString(kMinutes, span.Minute());
    return FormatString(kSeconds, std::max(span.Second(), 1));
}

Text GuildManager::GetShowLoginTime(DateTime loginTime) {
    // Measured against the server's clock, so a wrong clock on the device doesn't change the text.
    return FormatString(kLastLogin, InLargestUnit(GData::ServerTime() - loginTime));
}

// This and the limits below are looked up on each call and not cached here, so they follow
// whatever `Tables()` returns at that time.
int32_t GuildManager::MaxMsgCnt() {
    return GuildProcess::MaxMsgCnt(Tables());
}

int32_t GuildManager::AutoTransLeaderDays() {
    return GuildProcess::AutoTransLeaderDays(Tables());
}

int32_t GuildManager::MaxNameLength() {
    return GuildProcess::MaxNameLength(Tables());
}

int32_t GuildManager::MaxAnnounceLength() {
    return GuildProcess::MaxAnnounceLength(Tables());
}

int32_t GuildManager::GuildLeaveLimitTimeHour() {
    return GuildProcess::GuildLeaveLimitTimeHour(Tables());
}

int32_t GuildManager::GuildInviteMax() {
    return GuildProcess::GuildInviteMax(Tables());
}

int32_t GuildManager::GuildJoinMax() {
    return GuildProcess::GuildJoinMax(Tables());
}

int32_t GuildManager::PlayerJoinMax() {
    return GuildProcess::PlayerJoinMax(Tables());
}

int32_t GuildManager::GuildMemberMax() {
    return GuildProcess::GuildMemberMax(Tables());
}

int32_t GuildManager::GuildViceLeaderMax() {
    return GuildProcess::GuildViceLeaderMax(Tables());
}

uint32_t GuildManager::PickGetItemId() {
    return GuildProcess::PickGetItemId(Tables());
}

uint32_t GuildManager::PickGetItemAmount() {
    return GuildProcess::PickGetItemAmount(Tables());
}

int32_t GuildManager::PickAmountOneDay() {
    return GuildProcess::PickAmountOneDay(Tables());
}

int32_t GuildManager::MinMsgSec() {
    return GuildProcess::MinMsgSec(Tables());
}

int32_t GuildManager::MaxMsgLength() {
    return GuildProcess::MaxMsgLength(Tables());
}

uint16_t GuildManager::GuildWarTimesMax() {
    return GuildProcess::GuildWarTimesMax(Tables());
}

uint16_t GuildManager::GuildWarCostAPToTimes() {
    return GuildProcess::GuildWarCostAPToTimes(Tables());
}

int32_t GuildManager::GuildWarRankingMaxPage() {
    return GuildProcess::GuildWarRankingMaxPage(Tables());
}

}  // namespace game
