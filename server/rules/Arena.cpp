#include "server/rules/Arena.h"

#include "libs/utilities/Json.h"
#include "libs/utilities/Probability.h"
#include "rules/pvp/PVPProcess.h"
#include "rules/pvp/StoredBattle.h"
#include "rules/stages/StageProcess.h"
#include "rules/teams/TeamProcess.h"
#include "server/Samples.h"
#include "server/Strength.h"
#include "server/people/Dice.h"
#include "server/rules/Login.h"
#include "settings/RowSearch.h"
#include "settings/StringWrap.h"

namespace server {

namespace {

constexpr Habit kDuels {.Name = "ArenaDuels", .Amount = 9};
constexpr Habit kAttacks {.Name = "ArenaAttacks", .EveryVisits = 9};
constexpr TimeSpan kTally = TimeSpan::Hours(2);  // before the end, when nobody may enter any more
constexpr uint64_t kBot = Mix("ArenaBot");
constexpr uint32_t kRivals = 3, kBotPlace = 2;
constexpr int32_t kLevelOfThreeTeams = 40;  // from which on people have heroes for all of them
constexpr size_t kMostAttacks = 4;          // that are fought at a time
constexpr int32_t kRankingPage = 20, kListed = 100;

/// What only the server knows of the player in one set.
struct ArenaLog {
    uint32_t SetId = 0;
    DateTime SettledUntil;
    Array<Ref<PVPReportData>> Reports = Empty;
    RECORD(ArenaLog)
};
RECORD_FIELDS("Server.ArenaLog", ArenaLog, SetId, SettledUntil, Reports)

struct ArenaLogs {
    Array<Ref<ArenaLog>> Sets = Empty;
    uint32_t InView = PVPOpenData::PVPDefaultSetId;
    RECORD(ArenaLogs)
};
RECORD_FIELDS("Server.ArenaLogs", ArenaLogs, Sets, InView)

ArenaLog& LogOf(Player& player, uint32_t setId) {
    return *player.FindOrAdd(player.Kept<ArenaLogs>().Sets, &ArenaLog::SetId, setId);
}

/// The bot with this id of a rival; null for a person.
Row<PVPBotSetting> BotOf(const Player& player, const Guid& id) {
    const std::optional<uint32_t> number = NumberOf(kBot, id);
    return number ? player.Tables.PVPBots.Find(*number) : nullptr;
}

Text HeroesText(const Array<Ref<HeroWave>>& waves) {
    Array<ReportHero> heroes;
    for (int32_t wave = 0; const Ref<HeroWave>& each : waves) {
        ++wave;
        for (const Ref<CreateBattleHero>& hero : each->Heros) heroes.Add({wave, hero->Position, hero->Hero});
    }
    return ToJson(heroes);
}

Array<Ref<PVPRivalHero>> OwnDefenders(Player& player, uint32_t setId) {
    Array<Ref<PVPRivalHero>> defenders = Empty;
    const auto team = Find(player.Get<M2C_LoadPVP>()->Teams, &PVPTeamData::SetId, setId, &PVPTeamData::Team, PVPTeamData::DefTeam);
    if (!team) return defenders;
    for (const Ref<PVPTeamMemberData>& member : team->Members) {
        const Ref<HeroData> hero = player.Hero(member->HeroId);
        if (!hero) continue;
        defenders.Add(New<PVPRivalHero>({.Wave = member->Wave,
                                         .Position = member->Position,
                                         .Hero = hero,
                                         .Equip1 = player.Equip(member->EquipId1),
                                         .Equip2 = player.Equip(member->EquipId2),
                                         .Equip3 = player.Equip(member->EquipId3)}));
    }
    return defenders;
}

void OpenSeasons(Player& player) {
    const DateTime start = PeriodStart(player, Period::Weekly), end = start.AddDays(7);
    Array<Ref<PVPOpenData>>& seasons = player.Get<M2C_LoadPVP>()->OpenDatas;
    for (Row<PVPSetSetting> set : player.Tables.PVPSets) {
        Ref<PVPOpenData> season = player.FindOrAdd(seasons, &PVPOpenData::Id, set->Id);
        season->EnterStartTime = season->OpenTime = start;
        season->EnterEndTime = end - kTally;
        season->EndTime = end;
    }
}

/// The award for the present score, and in the highest tier for the rank; null for none.
Row<PVPAwardSetting> AwardFor(const Player& player, const PVPPlayerData& record, int32_t rank) {
    Row<PVPAwardSetting> best;
    if (record.Score >= PVPProcess::PVPMaxTagScore(record.SetId, player.Tables)) {
        best = FirstRowWhere(player.Tables.PVPAwards, [&](Row<PVPAwardSetting> row) {
            return row->SetId == record.SetId && row->RankType == PVPAwardRankType::MaxStageWithRank && rank >= row->Up &&
                   rank <= row->Down;
        });
    }
    if (best) return best;
    for (Row<PVPAwardSetting> row : player.Tables.PVPAwards) {
        const bool isReached =
            row->SetId == record.SetId && row->RankType == PVPAwardRankType::Score && row->Down <= int64_t {record.Score};
        if (isReached && (!best || row->Down > best->Down)) best = row;
    }
    return best;
}

}  // namespace

Arena::Arena(Player& player, uint32_t setId, Refusal unknown)
    : _player(player),
      Set(*Require(player.Tables.PVPSets.Find(setId), unknown)),
      Season(Require(Find(player.Get<M2C_LoadPVP>()->OpenDatas, &PVPOpenData::Id, setId), unknown)) {}

void Arena::RequireEntry(Refusal closed) const {
    Require(PVPProcess::PVPEnterOpen(_player.Now, Season->EnterStartTime, Season->EnterEndTime), closed);
}

uint32_t ArenaSetInView(Player& player) {
    return player.Kept<ArenaLogs>().InView;
}

Array<Ref<HeroWave>> Arena::OwnWaves(uint32_t team) {
    const auto stored = Find(_player.Get<M2C_LoadPVP>()->Teams, &PVPTeamData::SetId, Set.Id, &PVPTeamData::Team, team);
    return stored ? MakeHeroWaves(_player, stored->Members) : Array<Ref<HeroWave>>(Empty);
}

Ref<PVPPlayerData> Arena::Record() {
    Array<Ref<PVPPlayerData>>& records = _player.Get<M2C_LoadPVP>()->PlayerDatas;
    if (Ref<PVPPlayerData> found = Find(records, &PVPPlayerData::SetId, Set.Id)) return found;
    if (OwnWaves(PVPTeamData::DefTeam).IsEmpty()) return nullptr;
    const uint32_t lowest = PVPProcess::PVPMinTagScore(Set.Id, _player.Tables);
    records.Add(New<PVPPlayerData>({.AccountId = _player.Id(),
                                    .SetId = Set.Id,
                                    .PVPTimes = Set.RecoveryTimesMax,
                                    .PVPTimesUpdateTime = _player.Now,
                                    .Score = lowest,
                                    .ScoreMax = lowest,
                                    .CalculateUpdateTime = _player.Now,
                                    .LookReportTime = _player.Now}));
    LogOf(_player, Set.Id).SettledUntil = _player.Now;
    DrawRivals();
    return records.Last();
}

// Scores.

uint32_t Arena::ScoreOf(const Guid& who, DateTime until) const {
    if (who == _player.Id() || who == PersonId(Known::Rival)) {
        const auto own = Find(_player.Get<M2C_LoadPVP>()->PlayerDatas, &PVPPlayerData::SetId, Set.Id);
        return own ? own->Score : 0;
    }
    const DateTime start = until > Season->OpenTime ? Season->OpenTime : until.AddDays(-7);
    return static_cast<uint32_t>(100 + LevelOf(_player, who) * 16 + AmountDone(who, kDuels.At(Set.Id), start, until));
}

Ranking Arena::Standings(DateTime until) {
    return Ranking(_player, ScoreOf(_player.Id(), until), [&](const Guid& who) { return int64_t {ScoreOf(who, until)}; });
}

Ref<PVPEndAward> Arena::EndLastSeason() {
    PVPPlayerData& record = *Record();
    if (record.CalculateUpdateTime >= Season->OpenTime) return nullptr;
    const DateTime end = NextReset(Period::Weekly, record.CalculateUpdateTime, _player.ResetTime());
    record.LastScore = record.Score;
    record.LastRanking = Standings(end).OwnRank();
    record.HistroyScore = std::max(record.HistroyScore, record.LastScore);
    const bool isBest = record.HistroyRanking == 0 || record.LastRanking < record.HistroyRanking;
    if (record.LastRanking > 0 && isBest) record.HistroyRanking = record.LastRanking;

    const Row<PVPAwardSetting> award = AwardFor(_player, record, record.LastRanking);

    // Half of what is above the lowest tier is lost, so that everybody has something to win again.
    const uint32_t lowest = PVPProcess::PVPMinTagScore(Set.Id, _player.Tables);
    record.Score = lowest + (std::max(record.Score, lowest) - lowest) / 2;
    record.WiningTimes = record.AtkWinTimes = record.AtkTotalTimes = record.BeAtkWinTimes = record.BeAtkTotalTimes = 0;
    record.CalculateUpdateTime = _player.Now;
    auto grant = [&] {
        if (award) _player.GrantItems(award->GetItems);
    };
    return New<PVPEndAward>({.ShowResult = _player.ShownBy(grant)});
}

// Rivals.

Ref<PVPRivalData> Arena::ShowRival(const Guid& id) {
    if (Row<PVPBotSetting> bot = BotOf(_player, id)) {
        return New<PVPRivalData>({.AccountId = id,
                                  .NpcId = bot->Id,
                                  .Score = bot->Score,
                                  .Name = bot->Name,
                                  .Lv = bot->BotLv,
                                  .MainHeroBookId = bot->MainHeroId,
                                  .DesignationId = _player.Parameter(ParameterDefine::InitAchievement)});
    }
    Ref<PVPRivalData> rival = Show<PVPRivalData>(_player, id);
    rival->Score = ScoreOf(id, _player.Now);
    rival->TeamHeros = Empty;
    const Row<PVPScoreSetting> tier = PVPProcess::GetNowScoreSetting(_player.Tables, Set.Id, rival->Score);
    for (const Ref<PVPRivalHero>& hero : FightersOf(id)) {
        const bool isHidden = tier && hero->Position > MaxPosition - tier->DefTeamHideNum;
        const Ref<PVPRivalHero> shown = New(*hero);
        shown->Hide = isHidden;
        rival->TeamHeros.Add(shown);
    }
    return rival;
}

Array<Ref<PVPRivalHero>> Arena::FightersOf(const Guid& who) {
    Array<Ref<PVPRivalHero>> fighters = who == _player.Id() ? OwnDefenders(_player, Set.Id) : TeamOf(_player, who, Waves());
    const StageSetting& stage = *_player.Tables.Stage.Find(Set.StageId);
    fighters.RemoveIf([&](const auto& hero) { return !StageProcess::HeroCanInStage(_player.Tables, stage, hero->Hero->HeroId); });
    return fighters;
}

Array<Ref<HeroWave>> Arena::WavesOf(const Guid& id) {
    const Row<PVPBotSetting> bot = BotOf(_player, id);
    if (!bot) return server::WavesOf(FightersOf(id), Waves());
    Array<Ref<HeroWave>> waves;
    for (int32_t wave = 1; wave <= Waves(); ++wave) {
        const Ref<HeroWave>& heroes = waves.Emplace(New<HeroWave>());
        for (uint8_t position = 0; const Ref<HeroData>& hero : PVPProcess::CreateBotRivalHeros(_player.Tables, bot, wave)) {
            ++position;
            if (!hero) continue;
            hero->UniqueId = _player.NewId();
            heroes->Heros.Add(New<CreateBattleHero>({.Hero = hero, .Position = position}));
        }
    }
    return waves;
}

void Arena::DrawRivals() {
    PVPPlayerData& record = *Record();
    const Array<Guid> former = std::exchange(record.Rivals, Array<Guid>(kRivals));
    for (uint32_t place = 0; place < kRivals; ++place) DrawRival(place, former);
    record.RivalUpdateTime = _player.Now.AddSeconds(Set.RefreshNeedSecond);
}

void Arena::DrawRival(uint32_t place, const Array<Guid>& former) {
    constexpr int32_t kStronger = 12, kChoice = 6;
    const int32_t level = _player.Account()->Level;
    Array<Guid>& rivals = Record()->Rivals;
    auto isKnown = [&](const Guid& who) { return rivals.Contains(who) || former.Contains(who); };
    Array<std::pair<int32_t, Guid>> found;  // by how far off they are
    if (place == kBotPlace) {
        for (Row<PVPBotSetting> bot : _player.Tables.PVPBots) {
            const Guid who = NumberedId(kBot, bot->Id);
            const int32_t lead = static_cast<int32_t>(bot->Score) - static_cast<int32_t>(Record()->Score);
            if (bot->SetId == Set.Id && !isKnown(who)) found.Add({std::abs(lead), who});
        }
    } else {
        for (const Guid& who : Neighbours()) {
            const int32_t theirs = LevelOf(_player, who);
            if (isKnown(who) || (Waves() > 1 && theirs < kLevelOfThreeTeams)) continue;
            found.Add({std::abs(theirs - level - (place == 0 ? kStronger : 0)), who});
        }
    }
    std::ranges::stable_sort(found, {}, &std::pair<int32_t, Guid>::first);
    const int32_t choice = std::min<int32_t>(place == kBotPlace ? 2 : kChoice, static_cast<int32_t>(found.Count()));
    rivals[place] = choice > 0 ? found[Probability::GetRandomInt(choice)].second : Guid();
}

// Reports.

Ref<PVPReportClient> Arena::ClientOf(const Guid& who) {
    Ref<PVPReportClient> client = Show<PVPReportClient>(_player, who);
    client->Score = ScoreOf(who, _player.Now);
    return client;
}

Array<Ref<PVPReportClient>> Arena::ClientsOf(const Array<Ref<PVPReportData>>& reports) {
    std::set<Guid> others;
    for (const Ref<PVPReportData>& report : reports) others.insert({report->AtkerId, report->DefenderId});
    Array<Ref<PVPReportClient>> clients = Empty;
    for (const Guid& who : others) {
        if (PersonNumber(who)) clients.Add(ClientOf(who));
    }
    return clients;
}

const Array<Ref<PVPReportData>>& Arena::Reports() {
    Array<Ref<PVPReportData>>& reports = LogOf(_player, Set.Id).Reports;
    const DateTime oldest = _player.Now.AddDays(-Set.ReportMaxDay);
    reports.RemoveIf([&](const Ref<PVPReportData>& report) { return report->UpdateTime < oldest; });
    if (std::cmp_greater(reports.Count(), Set.ReportShowCount)) reports.Resize(static_cast<uint32_t>(Set.ReportShowCount));
    return reports;
}

Ref<PVPReportData> Arena::AddReport(const CreateBattleData& battle, const BattleEndReslutData& end, const Guid& attacker,
                                    const Guid& defender, DateTime time) {
    const bool hasWon = end.Result == M2C_BattleEnd::ResultType::Win;
    const Row<PVPBotSetting> bot = BotOf(_player, defender);
    auto report = New<PVPReportData>({.Id = _player.NewId(),
                                      .SetId = Set.Id,
                                      .AtkerId = attacker,
                                      .DefenderId = bot ? Guid() : defender,
                                      .DefenderNpcId = bot ? bot->Id : 0,
                                      .AtkerWin = hasWon,
                                      .Atker_Wave_Win = ToJson(end.PVPWaveResult.IsEmpty() ? Array<int32_t> {hasWon} : end.PVPWaveResult),
                                      .AtkerHeros = HeroesText(battle.HeroWaves),
                                      .DefenderHeros = HeroesText(battle.RivalWaves),
                                      .UpdateTime = time,
                                      .BattleData = StoredBattle::Write(battle)});
    LogOf(_player, Set.Id).Reports.Insert(0, report);
    Reports();  // drops old ones, or many battles in a row would make each save slower
    return report;
}

void Arena::SettleAttacks() {
    PVPPlayerData& record = *Record();
    const DateTime settled = std::exchange(LogOf(_player, Set.Id).SettledUntil, _player.Now);
    std::vector<Act> attacks = ActsOf(Neighbours(), kAttacks, std::max(settled, Season->OpenTime), _player.Now);
    std::erase_if(attacks, [&](const Act& attack) {
        constexpr int32_t kFairness = 20;
        const int32_t level = LevelOf(_player, attack.AccountId);
        const bool isElsewhere = Fate(attack.AccountId, "ArenaSet", attack.Time.Ticks) % _player.Tables.PVPSets.Count() + 1 != Set.Id;
        const bool isUnfair = std::abs(level - _player.Account()->Level) > kFairness;
        const bool lacksHeroes = Waves() > 1 && level < kLevelOfThreeTeams;
        return isElsewhere || isUnfair || lacksHeroes;
    });
    if (attacks.size() > kMostAttacks) attacks.erase(attacks.begin(), attacks.end() - kMostAttacks);

    const Array<Ref<HeroWave>> defense = OwnWaves(PVPTeamData::DefTeam);
    for (const Act& attack : attacks) {
        auto battle = New<CreateBattleData>({.Seed = static_cast<int32_t>(Fate(attack.AccountId, "ArenaSeed", attack.Time.Ticks)),
                                             .Kind = BattleKind::PVP,
                                             .Parameter2 = Set.Id,
                                             .HeroWaves = WavesOf(attack.AccountId),
                                             .RivalWaves = defense});
        const BattleEndReslutData end = Simulate(_player, battle);
        const Ref<PVPReportData> report = AddReport(*battle, end, attack.AccountId, _player.Id(), attack.Time);
        // What one side loses the other wins.
        const int32_t change = -PVPProcess::GetAddScore(&Set, false, record.Score, 0).Score;
        report->DefenderAddScore = report->AtkerWin ? -std::min(change, static_cast<int32_t>(record.Score)) : change;
        report->AtkerAddScore = -report->DefenderAddScore;
        record.Score += report->DefenderAddScore;
        if (!report->AtkerWin) ++record.BeAtkWinTimes;
        ++record.BeAtkTotalTimes;
    }
}

namespace {

// The windows.

void OpenWindow(Player& player, const C2M_OpenWndLoadPVP& request, M2C_OpenWndLoadPVP& reply) {
    Arena arena(player, request.SetId, LoadPVPPlayerResult::PVP_OpenData_NoData);
    arena.RequireEntry(LoadPVPPlayerResult::PVP_Enter_NoOpen);
    player.Kept<ArenaLogs>().InView = request.SetId;
    reply.OpenData = arena.Season;
    reply.Rivals = Empty;
    reply.PlayerData = arena.Record();
    if (!reply.PlayerData) return;

    PVPPlayerData& record = *reply.PlayerData;
    reply.EndAward = arena.EndLastSeason();
    arena.SettleAttacks();
    if (request.IsOpenWndLoad) {
        const DateTime lastLook = std::exchange(record.LookReportTime, player.Now);
        for (const Ref<PVPReportData>& report : arena.Reports()) {
            if (report->AtkerId != player.Id() && report->UpdateTime > lastLook) reply.Reports.Add(report);
        }
        reply.ReportClients = arena.ClientsOf(reply.Reports);
    } else if (record.RivalUpdateTime <= player.Now) {
        arena.DrawRivals();
    }
    for (const Guid& rival : record.Rivals) {
        if (!rival.IsEmpty()) reply.Rivals.Add(arena.ShowRival(rival));
    }
    reply.NowRank = arena.Standings(player.Now).OwnRank();
}

void LoadReports(Player& player, const C2M_GetPVPReport& request, M2C_GetPVPReport& reply) {
    using enum M2C_GetPVPReport::ResultType;
    Arena arena(player, request.SetId, Load_Db_Fail);
    if (arena.Record()) arena.SettleAttacks();
    reply.Reports = arena.Reports();
    reply.ReportClients = arena.ClientsOf(reply.Reports);
}

void LoadRanking(Player& player, const C2M_PVPRankingLoad& request, M2C_PVPRankingLoad& reply) {
    using enum M2C_PVPRankingLoad::ResultType;
    Arena arena(player, request.SetId, NoOpenData);
    Require(request.LoadRank >= 0, DataError);
    Ranking standings = arena.Standings(player.Now);
    const int32_t first = Ranking::FirstAfter(request.LoadRank);
    reply.SetId = request.SetId;
    reply.SelfData = New<SelfPVPRankingData>({.OpenData = arena.Season, .PlayerData = arena.Record(), .Rank = standings.OwnRank()});
    reply.RankingDatas = Empty;
    for (const Place& place : standings.Page(first, kRankingPage)) {
        Ref<PVPRankingData> row = Show<PVPRankingData>(player, place.AccountId);
        row->Rank = place.Rank;
        row->Score = static_cast<uint32_t>(place.Points);
        row->TeamHeros = arena.FightersOf(place.AccountId);
        row->Power = PowerOf(player, row->TeamHeros);
        reply.RankingDatas.Add(row);
    }
    reply.LoadEnd = first + kRankingPage > std::min(standings.Count(), kListed);
}

const Rules rules {OpenWindow, LoadReports, LoadRanking};

// The days.

void SendDailyAwards(Player& player) {
    for (const Ref<PVPPlayerData>& record : player.Get<M2C_LoadPVP>()->PlayerDatas) {
        const Row<PVPSetSetting> set = player.Tables.PVPSets.Find(record->SetId);
        if (!set) continue;
        Arena arena(player, set->Id, LoadPVPPlayerResult::PVP_OpenData_NoData);
        // A score is settled when the player comes, so one who has stayed away for a whole season would earn for good.
        if (record->CalculateUpdateTime < arena.Season->OpenTime.AddDays(-7)) continue;
        const Row<PVPAwardSetting> award = AwardFor(player, *record, arena.Standings(PeriodStart(player, Period::Daily)).OwnRank());
        if (!award) continue;
        player.SendGift(GiftBoxType::Item, award->DailyGetItemId, award->DailyIemAmount,
                        StringWrap::CreateSettingToken(*set, &PVPSetSetting::GiftBoxDailyCommon));
    }
}

void BeginDay(Player& player, LoginResultData& result) {
    OpenSeasons(player);
    if (result.IsFirsLogin) SendDailyAwards(player);
}

void OpenNextSeasons(Player& player, DateTime) {
    const Array<Ref<PVPOpenData>>& seasons = player.Get<M2C_LoadPVP>()->OpenDatas;
    if (!seasons.IsEmpty() && seasons.First()->EndTime <= player.Now) OpenSeasons(player);
}

/// Players who have opened everything defend the first set with their usual team.
void JoinArena(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    OpenSeasons(player);
    const uint32_t setId = PVPOpenData::PVPDefaultSetId;
    auto team = New<PVPTeamData>({.UniqueId = player.NewId(), .AccountId = player.Id(), .SetId = setId, .Team = PVPTeamData::DefTeam});
    CopyFirstTeam(player, team->Members, team->UniqueId);
    for (const Ref<PVPTeamMemberData>& member : team->Members) member->CommandKind = BattleCommandKind::Balance;  // it attacks too
    player.Get<M2C_LoadPVP>()->Teams.Add(team);
    Arena arena(player, setId, LoadPVPPlayerResult::PVP_OpenData_NoData);
    PVPPlayerData& record = *arena.Record();
    record.Score = record.ScoreMax = 1180;
    arena.DrawRivals();  // anew, to fit the score
    record.AtkTotalTimes = 14;
    record.AtkWinTimes = 9;
    record.WiningTimes = 2;
    record.BeAtkTotalTimes = 8;
    record.BeAtkWinTimes = 5;
}

const OnLogin onLogin {BeginDay};
const OnTimePasses onTimePasses {OpenNextSeasons};
const OnSample onSample {JoinArena};

}  // namespace

}  // namespace server
