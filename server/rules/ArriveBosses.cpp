#include "libs/utilities/Probability.h"
#include "protocol/Arrives.h"
#include "protocol/Raids.h"
#include "rules/battle/BattleUnit.h"
#include "server/Samples.h"
#include "server/rules/ArriveBonuses.h"
#include "server/rules/Banners.h"

// The bosses of the story events. A boss keeps its wounds until it falls, and is whole again in the next fight. Each fight takes its
// tickets at the start, as other battles take their stamina.

namespace server {
namespace {

struct RunningBossBattle {
    Ref<M2C_CreateArriveBossBattle> Begin;
    RECORD(RunningBossBattle)
};
RECORD_FIELDS("Server.RunningBossBattle", RunningBossBattle, Begin)

bool HasBeaten(Player& player, uint32_t bossId) {
    const Ref<ArriveBossData> record = Find(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, bossId);
    return record && record->Pass;
}

/// The boss with this id. Refuses unless it can be fought now.
template <class Result>
Row<ArriveBossSetting> OpenBoss(Player& player, uint32_t bossId) {
    const Row<ArriveBossSetting> boss = Require(player.Tables.ArriveBoss.Find(bossId), Result::No_Data);
    const Row<ArriveSetting> event = player.Tables.Arrive.Find(boss->ArriveId);
    Require(event && event->IsOpen(player.Now, player.ResetTime()), Result::No_Open);
    Require(event->Half(player.Now) >= boss->BeforeAfterType, Result::No_Open);
    Require(boss->PreId == 0 || HasBeaten(player, boss->PreId), Result::No_Pre);
    return boss;
}

/// Also counts the fights for the quests, whether they are fought or skipped.
void PayTickets(Player& player, const ArriveBossSetting& boss, uint32_t times, Refusal tooFew) {
    player.PayItem(player.Tables.Arrive.Find(boss.ArriveId)->BossCostItemId, boss.CostItemNum * times, tooFew);
    player.Count(QuestTargetType::ArriveSingleRaidBossJoin, times, {boss.ArriveId});
}

void RewardWins(Player& player, const ArriveBossSetting& boss, uint32_t wins) {
    player.Count(QuestTargetType::ArriveSingleRaidBossKill, wins, {boss.ArriveId});
    CountBeatenGroup(player, player.Tables.Stage.Find(boss.StageId)->MonsterGroup, wins);
    for (uint32_t win = 0; win < wins; ++win) {
        for (const DropItemInfo& drop : boss.Items) {
            if (Probability::GetRandomFloat(0, 1) <= drop.DropRate) player.GrantItem(drop.ItemId, drop.Amount);
        }
    }
    ArriveBonuses(player, boss.ArriveId, boss.BeforeAfterType).Grant(boss.Items, wins);
}

void Begin(Player& player, const C2M_CreateArriveBossBattle& request, M2C_CreateArriveBossBattle& reply) {
    using enum M2C_CreateArriveBossBattle::ResultType;
    const ArriveBossSetting& boss = *OpenBoss<M2C_CreateArriveBossBattle::ResultType>(player, request.settingId);
    const StageSetting& stage = *Require(player.Tables.Stage.Find(boss.StageId), No_Stage_Xml);
    const Ref<RaidTeamData> team =
        Require(Find(player.Get<M2C_LoadRaid>()->TeamDatas, &RaidTeamData::Team, RaidTeamData::DefaultTeam), Team_Has_No_Hero);
    const Ref<HeroWave> heroes = MakeHeroWave(player, team->Members);
    Require(!heroes->Heros.IsEmpty(), Team_Has_No_Hero);
    PayTickets(player, boss, 1, No_CostItem);

    reply.battleData = New<CreateBattleData>({.Seed = Probability::GetRandomInt(),
                                              .Kind = BattleKind::ArriveBoss,
                                              .Parameter1 = boss.Id,
                                              .Team = team->Team,
                                              .HeroWaves = {heroes},
                                              .ExtraSkills = ArriveBonuses(player, boss.ArriveId, boss.BeforeAfterType).Skills()});
    ArriveBossData& record = *player.FindOrAdd(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, boss.Id);
    if (record.BossHP < 1) {
        ++record.Cycle;
        record.BossHP = FullBossHp(player, boss.StageId);
    }
    reply.battleData->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup, record.BossHP);
    reply.bossData = New(ArriveBossData(record));
    reply.otherHash = player.NewId().ToText();
    player.Kept<RunningBossBattle>().Begin = New(reply);
    ForgetLastEnd(player);
}

int64_t BossHpAfter(const BattleEndReslutData& end) {
    for (const UnitWaveInfo& wave : end.MonsterWaves) {
        for (const Ref<BattleUnit>& unit : wave.Units) {
            if (unit->IsBoss) return unit->HP();
        }
    }
    return 0;
}

void End(Player& player, const C2M_VerifyArriveBossBattle& request, M2C_VerifyArriveBossBattle& reply) {
    using enum M2C_VerifyArriveBossBattle::ResultType;
    const Ref<M2C_CreateArriveBossBattle> begin = std::exchange(player.Kept<RunningBossBattle>().Begin, nullptr);
    Require(begin && begin->otherHash == request.otherHash, Verify_Failed);
    const BattleEndReslutData end = *Require(Verify(player, begin->battleData, request.Orders, request.IsWin), Verify_Failed);
    const ArriveBossSetting& boss = *Require(player.Tables.ArriveBoss.Find(begin->battleData->Parameter1), No_Data);
    ArriveBossData& record = *player.FindOrAdd(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, boss.Id);
    reply.playerWin = end.Result == M2C_BattleEnd::ResultType::Win;
    // A boss that has fallen while its helpers still stand keeps one HP.
    record.BossHP = reply.playerWin ? 0 : std::max<int64_t>(BossHpAfter(end), 1);
    if (reply.playerWin) {
        if (!record.Pass) player.GrantItems(boss.FirstPassItems);
        record.Pass = true;
        RewardWins(player, boss, 1);
    }
    reply.bossData = New(ArriveBossData(record));
}

void Skip(Player& player, const C2M_SkipArriveBoss& request, M2C_SkipArriveBoss& reply) {
    using enum M2C_SkipArriveBoss::ResultType;
    const ArriveBossSetting& boss = *OpenBoss<M2C_SkipArriveBoss::ResultType>(player, request.settingId);
    Require(boss.CanSkip, CannotSkip);
    Require(HasBeaten(player, boss.Id) && request.times > 0, No_SkipNow);
    PayTickets(player, boss, request.times, No_CostItem);
    player.PayItem(player.Parameter(ParameterDefine::Item_BattleSkipItemId), request.times, No_SkipItem);
    RewardWins(player, boss, request.times);
    reply.times = request.times;
    ArriveBossData& record = *player.FindOrAdd(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, boss.Id);
    record.Cycle += request.times;
    reply.bossData = New(ArriveBossData(record));
}

/// Those who have opened everything have beaten the first boss of each half, and are led to the stages for materials.
void PlayEvents(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    using Banner = BannerActivityListData;
    AddBanner(player, {.UniqueId = 44,
                       .BannerPic = "banner_forager",
                       .ShowType = Banner::ActivityListShowType::活動,
                       .GoTo = Banner::GoToType::活動刷材料,
                       .GoToPar = "1",
                       .Order = 0});
    for (Row<ArriveBossSetting> boss : player.Tables.ArriveBoss) {
        if (boss->PreId != 0) continue;
        ArriveBossData& record = *player.FindOrAdd(player.Get<M2C_LoadArriveBoss>()->Datas, &ArriveBossData::SettingId, boss->Id);
        record.Cycle = 1;
        record.Pass = true;
    }
}

/// Adds banners for the story events to which nothing else leads.
void InviteToEvents(Player& player) {
    using Banner = BannerActivityListData;
    constexpr int32_t kFirstBannerId = 260;
    constexpr std::pair<int32_t, const char*> kEvents[] {{2, "banner_dummies"}, {4, "banner_street"}, {5, "banner_games"}};
    for (const auto& [event, picture] : kEvents) {
        InviteOnce(player, {.UniqueId = kFirstBannerId + event,
                            .BannerPic = picture,
                            .ShowType = Banner::ActivityListShowType::活動,
                            .GoTo = Banner::GoToType::活動,
                            .GoToPar = Format("{0}", event)});
    }
}

const Rules rules {Begin, AnswerAgain(End), Skip};
const OnSample onSample {PlayEvents};
const OnInvite onInvite {InviteToEvents};

}  // namespace
}  // namespace server
