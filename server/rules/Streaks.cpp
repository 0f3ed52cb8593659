// Rock, paper, scissors against Liese, once a day. A round takes two weeks; it is over early when nobody is left who has won every day.
// The others are a thousand people, half of whom drop out each day.

#include "libs/utilities/Json.h"
#include "libs/utilities/RandomOne.h"
#include "protocol/WinningStreaks.h"
#include "rules/events/WinningStreakProcess.h"
#include "server/Samples.h"
#include "server/people/Ranking.h"
#include "server/rules/Banners.h"

namespace server {

namespace {

using Result = WinningStreakResultType;
using Hand = C2M_RunWinningStreak::SelectType;

constexpr int32_t kRoundDays = 14;
/// Once no more than these are left, the others may forecast who lasts longest.
constexpr int32_t kCandidates = 16;
/// The last day on which the others can win. It leaves days enough to pay right forecasts before the next round.
constexpr int32_t kLastWins = 10;
constexpr int32_t kWon = 1, kLost = -1;

/// A Monday, as the client's "Streak.RoundOver" says.
DateTime StartOfRound(uint32_t round) {
    return game::Settings::GameToUtc(DateTime(2024, 1, 8).AddDays(static_cast<int32_t>(round) * kRoundDays));
}

uint32_t RoundAt(DateTime now) {
    return static_cast<uint32_t>((now - StartOfRound(0)).Day() / kRoundDays);
}

/// From 1 on.
int32_t DayOf(const WinningStreakData& event, DateTime now) {
    return (now - event.StartTime).Day() + 1;
}

Ref<WinningStreakPlayerData> RecordOf(Player& player, const WinningStreakData& event) {
    return player.FindOrAdd(player.Get<M2C_LoadWinningStreak>()->Datas, &WinningStreakPlayerData::WinningStreakId, event.Id);
}

Array<int32_t> LogOf(const WinningStreakPlayerData& record) {
    return record.LogStr.IsEmpty() ? Array<int32_t>(Empty) : FromJson<Array<int32_t>>(record.LogStr);
}

/// Who has won on which day of a round.
class Streaks {
public:
    Streaks(Player& player, const WinningStreakData& event)
        : _player(player.Id()), _round(event.Id), _log(LogOf(*RecordOf(player, event))) {}

    bool HasWon(const Guid& who, int32_t day) const {
        if (who != _player) return day <= kLastWins && Fate(who, "Streak", int64_t {_round} * kRoundDays + day) % 2 == 0;
        return std::cmp_less_equal(day, _log.Count()) && _log[static_cast<size_t>(day) - 1] == kWon;
    }
    /// The days won in a row from the first on, before `day`.
    uint32_t StreakBefore(const Guid& who, int32_t day) const {
        int32_t won = 0;
        while (won + 1 < day && HasWon(who, won + 1)) ++won;
        return static_cast<uint32_t>(won);
    }

private:
    Guid _player;
    uint32_t _round;
    Array<int32_t> _log;
};

/// Counts, as of the day's start, who has won every day, and names the candidates when they have become few.
void Tally(Player& player, WinningStreakData& event) {
    const Streaks streaks(player, event);
    std::vector<Guid> left {player.Id()};
    for (uint32_t number = 0; number < Ranking::kUsual; ++number) left.push_back(PersonId(number));
    Array<Guid> candidates;
    const int32_t today = std::min(DayOf(event, player.Now), kRoundDays);
    int32_t day = 0;
    while (day < today && !left.empty()) {
        ++day;
        if (day > 1) std::erase_if(left, [&](const Guid& who) { return !streaks.HasWon(who, day - 1); });
        const bool areFew = !left.empty() && std::ssize(left) <= kCandidates;
        if (!areFew || !candidates.IsEmpty()) continue;
        for (const Guid& who : left) candidates.Add(who);
        event.ForecastTime = event.StartTime.AddDays(day - 1);
    }
    event.WinningStreakNumCal = static_cast<int32_t>(left.size());
    event.WinningStreakNumCalTime = event.StartTime.AddDays(day - 1);
    event.ForecastPlayerDatas = Empty;
    for (const Guid& who : candidates)
        event.ForecastPlayerDatas.Add(Show<ForecastPlayerData>(player, who, {.InitWinningStreakNum = streaks.StreakBefore(who, day)}));
    RecordOf(player, event)->InitWinningStreakNum = streaks.StreakBefore(player.Id(), day);
}

void BeginRound(Player& player) {
    M2C_LoadWinningStreak& streaks = *player.Get<M2C_LoadWinningStreak>();
    const uint32_t round = RoundAt(player.Now);
    const DateTime start = StartOfRound(round), end = StartOfRound(round + 1);
    // The player may still be looking at the round that is over.
    streaks.Datas.RemoveIf([round](const Ref<WinningStreakPlayerData>& record) { return record->WinningStreakId + 1 != round; });
    streaks.WinningStreaks = {New<WinningStreakData>({.Id = round,
                                                      .EnterStartTime = start,
                                                      .EnterEndTime = end,
                                                      .StartTime = start,
                                                      .EndTime = end.AddDays(-1),
                                                      .ForecastNum = kCandidates})};
}

/// Brings the round up to date for an invited player.
void Update(Player& player) {
    using Banner = BannerActivityListData;
    const bool isInvited = InviteOnce(player, {.UniqueId = 250,
                                               .BannerPic = "banner_streak",
                                               .ShowType = Banner::ActivityListShowType::活動,
                                               .GoTo = Banner::GoToType::猜拳活動,
                                               .GoToPar = "1",  // without one the list has no way there
                                               .Order = 160});
    if (!isInvited) return;
    const auto& events = player.Get<M2C_LoadWinningStreak>()->WinningStreaks;
    if (events.IsEmpty() || events.First()->EnterEndTime <= player.Now) BeginRound(player);
    Tally(player, *events.First());
}

void BeginNextRound(Player& player, DateTime) {
    const auto& events = player.Get<M2C_LoadWinningStreak>()->WinningStreaks;
    if (events.IsEmpty() || events.First()->EnterEndTime > player.Now) return;
    BeginRound(player);
    Tally(player, *events.First());
}

/// The event that the request names, counted up to today.
template <class Request, class Reply>
WinningStreakData& EventOf(Player& player, const Request& request, Reply& reply) {
    const Ref<WinningStreakData> event = Require(
        Find(player.Get<M2C_LoadWinningStreak>()->WinningStreaks, &WinningStreakData::Id, request.WinningStreakId), Result::NotOpen);
    Require(event->EnterEndTime > player.Now, Result::TimeEnd);
    Tally(player, *event);
    reply.WinningStreak = event;
    reply.PlayerData = RecordOf(player, *event);
    return *event;
}

bool NobodyIsLeft(const Player& player, const WinningStreakData& event) {
    return WinningStreakProcess::CheckNumCalEnd(player.Tables, event.ForecastTime, event.WinningStreakNumCal);
}

void Grant(Player& player, std::initializer_list<std::pair<ParameterDefine, ParameterDefine>> prizes) {
    for (const auto& [item, amount] : prizes) {
        if (player.Parameter(item) != 0 && player.Parameter(amount) != 0)
            player.GrantItem(player.Parameter(item), player.Parameter(amount));
    }
}

void LoadEvent(Player& player, const C2M_LoadWinningStreakWithOpen& request, M2C_LoadWinningStreakWithOpen& reply) {
    EventOf(player, request, reply);
}

void Throw(Player& player, const C2M_RunWinningStreak& request, M2C_RunWinningStreak& reply) {
    using enum ParameterDefine;
    const WinningStreakData& event = EventOf(player, request, reply);
    WinningStreakPlayerData& record = *reply.PlayerData;
    Require(request.Select >= Hand::cissors && request.Select <= Hand::paper, Result::DataError);
    Require(player.Now >= event.StartTime, Result::NotOpen);
    Require(player.Now < event.EndTime, Result::TimeEnd);
    Require(!NobodyIsLeft(player, event), Result::WinningStreakNumCalZeroEnd);
    Require(WinningStreakProcess::CheckNext(player.Now, record.ThisWinLoseUpdateTime, 0), Result::TodayIsUse);

    reply.Select = request.Select;
    reply.TarSelect = RandomOne(std::array {Hand::cissors, Hand::rock, Hand::paper});
    // Each hand beats the one before it.
    const int32_t ahead = (static_cast<int32_t>(reply.Select) - static_cast<int32_t>(reply.TarSelect) + 3) % 3;
    reply.Tie = ahead == 0;
    reply.Win = ahead == 1;
    if (reply.Tie) {
        ++record.ThisWinLoseTieNum;
        record.ThisWinLoseTieNumUpdateTime = player.Now;
        return;
    }
    Array<int32_t> log = LogOf(record);
    while (std::cmp_less(log.Count() + 1, DayOf(event, player.Now))) log.Add(0);  // days without a throw
    log.Add(reply.Win ? kWon : kLost);
    record.LogStr = ToJson(log);
    record.ThisWinLose = reply.Win;
    record.ThisWinLoseUpdateTime = player.Now;
    record.WinningStreakNum = reply.Win ? record.InitWinningStreakNum + 1 : 0;
    record.MaxWinningStreakNum = std::max(record.MaxWinningStreakNum, record.WinningStreakNum);
    if (reply.Win) {
        Grant(player,
              {{WinningStreak_Win_ItemId, WinningStreak_Win_ItemAmount}, {WinningStreak_Win2_ItemId, WinningStreak_Win2_ItemAmount}});
    } else {
        Grant(player,
              {{WinningStreak_Lose_ItemId, WinningStreak_Lose_ItemAmount}, {WinningStreak_Lose2_ItemId, WinningStreak_Lose2_ItemAmount}});
    }
}

void Forecast(Player& player, const C2M_ForecastWinningStreak& request, M2C_ForecastWinningStreak& reply) {
    const WinningStreakData& event = EventOf(player, request, reply);
    Require(event.ForecastTime != DateTime(), Result::ForecastNotStart);
    Require(WinningStreakProcess::IsSameDay(event.ForecastTime, player.Now), Result::ForecastDateError);
    Require(reply.PlayerData->ForecastId.IsEmpty(), Result::IsForecast);
    Require(Find(event.ForecastPlayerDatas, &ForecastPlayerData::AccountId, request.ForecastPlayerId), Result::DataError);
    reply.PlayerData->ForecastId = request.ForecastPlayerId;
}

void ClaimForecast(Player& player, const C2M_ForecastWinningStreakGetAward& request, M2C_ForecastWinningStreakGetAward& reply) {
    using enum ParameterDefine;
    const WinningStreakData& event = EventOf(player, request, reply);
    Require(NobodyIsLeft(player, event), Result::WinningStreakNotEWnd);
    Require(!reply.PlayerData->ForecastArardGet, Result::ForecastAwardGet);
    Require(!reply.PlayerData->ForecastId.IsEmpty() &&
                WinningStreakProcess::HoldsTopStreak(event.ForecastPlayerDatas, reply.PlayerData->ForecastId),
            Result::SelectPlayerNotTop);
    reply.PlayerData->ForecastArardGet = true;
    Grant(player, {{WinningStreak_Forecast_ItemId, WinningStreak_Forecast_ItemAmount},
                   {WinningStreak_Forecast_ItemId_2, WinningStreak_Forecast_ItemAmount_2},
                   {WinningStreak_Forecast_ItemId_3, WinningStreak_Forecast_ItemAmount_3}});
}

/// The late players have won each day so far.
void TakePart(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    BeginRound(player);
    WinningStreakData& event = *player.Get<M2C_LoadWinningStreak>()->WinningStreaks.First();
    Array<int32_t> log = Empty;
    for (int32_t day = 1; day < DayOf(event, player.Now); ++day) log.Add(kWon);
    const Ref<WinningStreakPlayerData> record = RecordOf(player, event);
    record->LogStr = ToJson(log);
    if (log.IsEmpty()) return;
    record->ThisWinLose = true;
    record->ThisWinLoseUpdateTime = player.Now.AddDays(-1);
}

const Rules rules {LoadEvent, Throw, Forecast, ClaimForecast};
const OnInvite onInvite {Update};
const OnTimePasses onTimePasses {BeginNextRound};
const OnSample onSample {TakePart};

}  // namespace

}  // namespace server
