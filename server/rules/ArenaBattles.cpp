// The player's own battles in the arena.

#include "rules/pvp/PVPProcess.h"
#include "server/rules/Arena.h"
#include "server/rules/Stages.h"
#include "settings/Recovery.h"

#include <cmath>

namespace server {
namespace {

/// The free attempts go first, then the items that buy more.
void PayAttempt(Player& player, const PVPSetSetting& set, PVPPlayerData& record) {
    const RecoveredTimes now =
        RecoverTimes(player.Now, record.PVPTimes, record.PVPTimesUpdateTime, set.RecoveryTimesRecoverOneMinutes, set.RecoveryTimesMax);
    if (now.Times == 0) return player.PayItem(set.BattleItemId, 1, CreateBattleResultType::PVP_TimesNotEnough);
    record.PVPTimes = now.Times - 1;
    record.PVPTimesUpdateTime = now.Times >= set.RecoveryTimesMax ? player.Now : now.UpdateTime;
}

/// `Parameter1` is the place of the rival, from 1, and `Parameter2` the set.
void CreateArenaBattle(Player& player, CreateBattleData& battle) {
    using enum CreateBattleResultType;
    Arena arena(player, battle.Parameter2, PVP_OpenData_NoData);
    arena.RequireEntry(PVP_Not_Open);
    PVPPlayerData& record = *Require(arena.Record(), PVP_NoSelfPVP);
    Require(battle.Parameter1 >= 1 && battle.Parameter1 <= record.Rivals.Count(), PVP_TargetIndexError);
    const Guid rival = record.Rivals[battle.Parameter1 - 1];
    Require(!rival.IsEmpty(), PVP_TargetIdEmpty);

    battle.HeroWaves = arena.OwnWaves(PVPTeamData::AtkTeam);
    if (battle.HeroWaves.IsEmpty()) battle.HeroWaves = arena.OwnWaves(PVPTeamData::DefTeam);
    CheckHeroes(player, *Require(player.Tables.Stage.Find(arena.Set.StageId), StageSetting_Not_Find), battle.HeroWaves, HeroCanNotIn,
                HeroNeedNotIn);
    battle.RivalWaves = arena.WavesOf(rival);
    PayAttempt(player, arena.Set, record);
    player.Count(QuestTargetType::PVPTimes);
}

/// Takes the bonus that is due for today's wins or losses; null if none holds against this rival.
Row<PVPOverweightSetting> TakeBonus(Player& player, PVPPlayerData& record, uint32_t rivalScore) {
    const Row<PVPOverweightSetting> bonus = PVPProcess::GetOverweightXml(player.Tables, player.Now, player.ResetTime(), record);
    if (!bonus) return nullptr;
    auto tierOf = [&](uint32_t score) { return PVPProcess::GetNowScoreSetting(player.Tables, record.SetId, score)->Score; };
    const uint32_t own = tierOf(record.Score), theirs = tierOf(rivalScore);
    if (bonus->ConditionType == PVPOverweightConditionType::SameHighClass && theirs < own) return nullptr;
    if (bonus->ConditionType == PVPOverweightConditionType::SameLowerClass && own < theirs) return nullptr;
    const bool isForWins = bonus->TypeId == PVPOverweightType::WinTimes;
    auto& taken = isForWins ? record.OverweightWinCountIndex : record.OverweightLoseCountIndex;
    ++taken;
    return bonus;
}

void CountStreak(Player& player, PVPPlayerData& record, bool hasWon) {
    if (player.HasReset(record.OverweightUpdateTime)) {
        record.OverweightWinCount = record.OverweightLoseCount = 0;
        record.OverweightWinCountIndex = record.OverweightLoseCountIndex = 0;
    }
    record.OverweightUpdateTime = player.Now;
    auto& streak = hasWon ? record.OverweightWinCount : record.OverweightLoseCount;
    ++streak;
}

/// The first few losses of a day cost nothing.
int32_t ScoreForALoss(Player& player, const PVPSetSetting& set, PVPPlayerData& record) {
    record.DayLoseCount = player.Today(record.DayLoseCount, record.DayLoseCountTime) + 1;
    record.DayLoseCountTime = player.Now;
    if (record.DayLoseCount <= set.LoseNoDeductScoreCount) return 0;
    return std::max(PVPProcess::GetAddScore(&set, false, record.Score, 0).Score, -static_cast<int32_t>(record.Score));
}

/// Grants what a new tier brings when the score is the player's best so far; null without one.
Ref<PVPScoreUpInfo> GrantNewTier(Player& player, PVPPlayerData& record) {
    const uint32_t best = record.ScoreMax;
    record.ScoreMax = std::max(best, record.Score);
    Ref<PVPScoreUpInfo> info;
    for (Row<PVPAwardSetting> award : player.Tables.PVPAwards) {
        const bool isNew = award->SetId == record.SetId && award->RankType == PVPAwardRankType::Score && award->Down > int64_t {best} &&
                           award->Down <= int64_t {record.ScoreMax};
        if (!isNew) continue;
        const auto shown = player.ShownBy([&] { player.GrantItem(award->ScoreUpGetItemId, award->ScoreUpIemAmount); });
        info = New<PVPScoreUpInfo>({.Score = record.Score, .ScoreUpAward = shown.IsEmpty() ? nullptr : shown.First()});
    }
    return info;
}

/// Grants the items of a win and sets in `info` what it adds to the score. A bonus may add more of either.
void GrantWin(Player& player, const PVPSetSetting& set, PVPPlayerData& record, uint32_t rivalScore, BattleEndPVPInfo& info,
              M2C_BattleEnd& reply) {
    using enum PVPOverweightAwardType;
    const PVPProcess::ScoreAdd add = PVPProcess::GetAddScore(&set, true, record.Score, record.WiningTimes);
    const Row<PVPOverweightSetting> bonus = TakeBonus(player, record, rivalScore);
    const bool raisesScore = bonus && bonus->AwardType == PVPScoreRadio;
    info.AddScore = raisesScore ? static_cast<int32_t>(std::ceil(bonus->PVPScoreRadio() * static_cast<float>(add.Score))) : add.Score;
    info.WithBouns = add.WithBonus;
    player.GrantItem(set.ExclusiveItemId, set.WinGetExclusiveItemAmount);
    auto grantBonus = [&] {
        if (bonus && bonus->AwardType == Item) player.GrantItem(bonus->ItemId(), bonus->ItemAmount());
        if (bonus && bonus->AwardType == PVPItemRadio) {
            const float more = static_cast<float>(set.WinGetExclusiveItemAmount) * (bonus->PVPItemRadio() - 1);
            player.GrantItem(set.ExclusiveItemId, static_cast<uint32_t>(more));
        }
    };
    reply.PVPOverweightGetResults = player.ShownBy(grantBonus);
}

void EndArenaBattle(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    using enum M2C_BattleEnd::ResultType;
    Arena arena(player, battle.Parameter2, PVP_OpenData_NoData);
    PVPPlayerData& record = *Require(arena.Record(), PVP_NoSelfPVP);
    const uint32_t place = battle.Parameter1 - 1;
    const Guid rival = record.Rivals[place];
    const Ref<PVPRivalData> shownRival = arena.ShowRival(rival);
    const bool hasWon = end.Result == Win;
    auto info = New<BattleEndPVPInfo>({.SetId = arena.Set.Id, .OldScore = record.Score});

    if (hasWon) {
        GrantWin(player, arena.Set, record, shownRival->Score, *info, reply);
    } else {
        info->AddScore = ScoreForALoss(player, arena.Set, record);
    }
    record.Score += info->AddScore;
    record.ScoreTime = player.Now;
    record.WiningTimes = hasWon ? record.WiningTimes + 1 : 0;
    if (hasWon) ++record.AtkWinTimes;
    ++record.AtkTotalTimes;
    CountStreak(player, record, hasWon);
    if (hasWon) arena.DrawRival(place);

    info->NewScore = record.Score;
    info->ScoreUpInfo = GrantNewTier(player, record);
    info->NewRank = arena.Standings(player.Now).OwnRank();
    info->PlayerData = arena.Record();
    info->Report = arena.AddReport(battle, end, player.Id(), rival, player.Now);
    info->Report->AtkerAddScore = info->AddScore;
    info->Report->DefenderAddScore = -info->AddScore;
    if (shownRival->NpcId == 0) info->ReportClient = arena.ClientOf(rival);
    reply.PVPInfo = info;
}

const BattleMode arena {BattleKind::PVP, CreateArenaBattle, EndArenaBattle};

}  // namespace
}  // namespace server
