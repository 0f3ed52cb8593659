#include "server/rules/GuildWar.h"

#include "libs/utilities/Probability.h"
#include "protocol/GuildWars.h"
#include "protocol/Guilds.h"
#include "rules/battle/BattleModel.h"
#include "rules/explores/ExploreProcess.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/guilds/GuildProcess.h"
#include "rules/guilds/GuildWarRows.h"
#include "rules/items/ItemRows.h"
#include "server/Samples.h"
#include "server/Wording.h"
#include "server/people/Guilds.h"
#include "server/people/Habits.h"
#include "server/rules/Battle.h"
#include "server/rules/Explores.h"
#include "server/rules/WarHits.h"

// A war lasts from the weekly reset for six days, and on the seventh the guild rests.

namespace server {

namespace {

using enum ParameterDefine;

constexpr Habit kPatrols {.Name = "GuildWarPatrols", .Amount = 5, .EveryVisits = 3};
constexpr Habit kFinds {.Name = "GuildWarFinds", .Amount = 5};
constexpr Habit kGifts {.Name = "GuildWarGifts", .Amount = 8};

/// The player's guild in the present war.
class War {
    Player& _player;
    const Array<Guid> _members;
    WarHits _hits {_player};

public:
    explicit War(Player& player, const Guid& guildId) : _player(player), _members(MembersOf(player, guildId)) {
        Record->Id = Xml->Id;
        Record->StartTime = PeriodStart(player, Period::Weekly);
        Record->EndTime = Record->StartTime.AddDays(kDaysOfWar);
        Record->State = Xml->IsOpenTime(player.Now) && player.Now < Record->EndTime ? GuildWarState::Open : GuildWarState::Closed;
        Record->SelfScore = New<GuildWarScoreClient>();
        Record->SelfScore->GuildId = guildId;
        Record->SelfScore->WarId = Xml->Id;
        if (Own.Start != Record->StartTime) Own = {.Start = Record->StartTime, .EarlierHits = Own.Hits};
        Fight();
        Rank();
        Record->Skills = Skills();
        Record->SelfExplores = Own.Explores;
    }

    Ref<GuildWarClient> Record = New<GuildWarClient>({{}, Empty, Empty, Empty, nullptr, Empty});
    OwnWar& Own = _player.Kept<OwnWar>();
    Row<GuildWarSetting> Xml = _hits.Xml;

    bool IsOpen() const { return Record->State == GuildWarState::Open; }
    Row<GuildWarBossSetting> RowOf(uint32_t serialNo) const { return _hits.RowOf(serialNo); }
    /// A number of the table names the latest boss of that place.
    Ref<GuildWarBossClient> BossOf(uint32_t serialNo) const {
        Ref<GuildWarBossClient> found;
        for (const Ref<GuildWarBossClient>& boss : Record->Bosses) {
            if (RowOf(boss->SerialNo)->SerialNo == RowOf(serialNo)->SerialNo) found = boss;
        }
        return found;
    }
    bool IsBeaten(uint32_t serialNo) const {
        const Ref<GuildWarBossClient> boss = Find(Record->Bosses, &GuildWarBossClient::SerialNo, serialNo);
        return boss && boss->Hp == 0;
    }
    Ref<GuildWarSkillData> SkillOf(const GuildWarSkillSetting& skill) const {
        auto record = New<GuildWarSkillData>({.WarId = Xml->Id, .SkillId = skill.SkillId});
        const Ref<GuildWarSkillData> own = Find(Own.Gifts, &GuildWarSkillData::SkillId, skill.SkillId);
        // The later a skill opens, the less the others care for it.
        record->Exp = Total(kGifts, Record->StartTime) / (1 + 2 * int64_t {skill.PreBossSerialNo}) + (own ? own->Exp : 0);
        for (int64_t need = 0; skill.TryGetNextExp(record->Level, need) && record->Exp >= need; ++record->Level) record->Exp -= need;
        return record;
    }

private:
    Ref<GuildWarPlayerScoreClient> ScoreOf(const Guid& who) {
        return Find(Record->PlayerScores, &GuildWarPlayerScoreClient::AccountId, who);
    }

    int64_t Total(const Habit& habit, DateTime since) const {
        int64_t total = 0;
        for (const Guid& who : _members) {
            if (who != _player.Id()) total += AmountDone(who, habit, since, Until());
        }
        return total;
    }

    DateTime Until() const { return std::min(_player.Now, Record->EndTime); }

    void NextBoss(uint32_t serialNo) {
        auto boss = New<GuildWarBossClient>();
        boss->GuildId = Record->SelfScore->GuildId;
        boss->WarId = Xml->Id;
        boss->SerialNo = serialNo;
        boss->Hp = _hits.FullHp(serialNo);
        boss->Dmgs = Empty;
        boss->SelfLastLaunchHeros = Empty;
        Record->Bosses.Add(boss);
    }

    void Fight() {
        for (const Guid& who : _members) Record->PlayerScores.Add(Show<GuildWarPlayerScoreClient>(_player, who));
        NextBoss(1);
        for (const WarHit& hit : _hits.Of(_members, Record->StartTime, Until())) {
            Count(*Record->Bosses.Last(), hit);
            if (hit.IsLast) NextBoss(hit.SerialNo + 1);
        }
    }

    void Count(GuildWarBossClient& boss, const WarHit& hit) {
        boss.Hp -= hit.Damage;
        Ref<GuildWarBossDmgClient> entry = Find(boss.Dmgs, &GuildWarBossDmgClient::AccountId, hit.AccountId);
        if (!entry) boss.Dmgs.Add(entry = Show<GuildWarBossDmgClient>(_player, hit.AccountId));
        entry->Dmg += hit.Damage;
        entry->DmgTime = hit.Time;
        boss.SelfLastLaunch |= hit.AccountId == _player.Id();

        GuildWarPlayerScoreClient& score = *ScoreOf(hit.AccountId);
        score.Dmg += hit.Damage;
        score.Score += hit.Score;
        score.ScoreTime = hit.Time;
        if (!hit.IsLast) return;
        boss.EndTime = score.KillTime = hit.Time;
        ++score.Kills;
    }

    void Rank() {
        for (const Ref<GuildWarPlayerScoreClient>& score : Record->PlayerScores) {
            score->GuildId = Record->SelfScore->GuildId;
            score->WarId = Xml->Id;
            const bool isOwn = score->AccountId == _player.Id();
            auto add = [&](auto amount, auto time, const Habit& habit, bool countsTimes) {
                const auto done = countsTimes ? TimesDone(score->AccountId, habit, Record->StartTime, Until())
                                              : AmountDone(score->AccountId, habit, Record->StartTime, Until());
                (*score).*amount = static_cast<std::remove_reference_t<decltype((*score).*amount)>>(isOwn ? (*Own.Score).*amount : done);
                if (isOwn || done > 0) (*score).*time = isOwn ? (*Own.Score).*time : LastVisit(score->AccountId, Until());
            };
            add(&GuildWarPlayerScoreData::TotalGetRes, &GuildWarPlayerScoreData::TotalGetResTime, kGifts, false);
            add(&GuildWarPlayerScoreData::Guerrillas, &GuildWarPlayerScoreData::GuerrillaTime, kPatrols, true);
            add(&GuildWarPlayerScoreData::Explores, &GuildWarPlayerScoreData::ExploreTime, kFinds, true);
            if (isOwn) score->Res = Own.Score->Res;
            Record->SelfScore->Dmg += score->Dmg;
            Record->SelfScore->Score += score->Score;
            Record->SelfScore->ScoreTime = std::max(Record->SelfScore->ScoreTime, score->ScoreTime);
        }
        std::ranges::stable_sort(Record->PlayerScores, std::greater {}, [](const auto& score) { return score->Score; });
        for (int32_t rank = 0; const Ref<GuildWarPlayerScoreClient>& score : Record->PlayerScores) score->Ranking = ++rank;
        for (const Ref<GuildWarBossClient>& boss : Record->Bosses) {
            if (boss->Hp > 0) continue;
            const Ref<GuildWarBossData> own = Find(Own.Finds, &GuildWarBossData::SerialNo, boss->SerialNo);
            boss->Res = static_cast<uint32_t>(Total(kFinds, boss->EndTime)) + (own ? own->Res : 0);
            boss->Res = std::min(boss->Res, RowOf(boss->SerialNo)->ExploreMaxRes);
        }
        // Whoever has hit a boss before may take the same heroes to the next.
        if (const Ref<GuildMemberData> member = OwnMembership(_player)) {
            Record->Bosses.Last()->SelfLastLaunchHeros = _player.Today(member->TodayWarHero, member->TodayWarUpdateTime);
        }
    }

    Array<Ref<GuildWarSkillData>> Skills() const {
        Array<Ref<GuildWarSkillData>> skills = Empty;
        for (Row<GuildWarSkillSetting> skill : _player.Tables.GuildWarSkillGroup.GetSkill(Xml->Id)) {
            if (skill->PreBossSerialNo == 0 || IsBeaten(skill->PreBossSerialNo)) skills.Add(SkillOf(*skill));
        }
        return skills;
    }
};

/// The player's place in the guild, with what was done in the war today.
Ref<GuildMemberData> MembershipToday(Player& player) {
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return nullptr;
    const GuildWarToday today = GuildProcess::GetNowTodayWar(player.Now, *own, player.ResetTime());
    own->TodayWarTimes = today.Times;
    own->TodayWarHero = today.Heros.IsEmpty() ? Empty : today.Heros;
    own->TodayCostAP = today.CostAP;
    own->TodayUseRes = today.UseRes;
    own->TodayWarUpdateTime = player.Now;
    return own;
}

/// Whoever has hit a boss gets something when it falls, and the one who brought it down still more.
void RewardFallen(Player& player, War& war) {
    for (const Ref<GuildWarBossClient>& boss : war.Record->Bosses) {
        if (boss->Hp > 0 || boss->SerialNo <= war.Own.Rewarded) continue;
        war.Own.Rewarded = boss->SerialNo;
        if (!boss->SelfLastLaunch) continue;
        const Row<GuildWarBossSetting> xml = war.RowOf(boss->SerialNo);
        for (const AwardItem& item : xml->NormalItems)
            player.SendGift(GiftBoxType::Item, item.ItemId, item.Amount, CaptionToken("War.GiftPart"));
        const Ref<GuildWarBossDmgClient> own = Find(boss->Dmgs, &GuildWarBossDmgClient::AccountId, player.Id());
        if (own->DmgTime != boss->EndTime) continue;
        for (const AwardItem& item : xml->KillItems)
            player.SendGift(GiftBoxType::Item, item.ItemId, item.Amount, CaptionToken("War.GiftKill"));
    }
}

void LoadWar(Player& player, const C2M_LoadGuildWar&, M2C_LoadGuildWar& reply) {
    reply.Data = New<GuildWarLoadData>({.Wars = Empty});
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return;
    War war(player, own->GuildId);
    RewardFallen(player, war);
    reply.Data->Wars.Add(war.Record);
}

void LoadOwnRanking(Player& player, const C2M_LoadSelfGuildWarRanking&, M2C_LoadSelfGuildWarRanking& reply) {
    reply.scores = Empty;
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return;
    const War war(player, own->GuildId);
    reply.warId = war.Xml->Id;
    reply.scores = war.Record->PlayerScores;
}

// Bosses.

Ref<GuildWarBossRaidClient> RaidOf(Player& player, const GuildWarBossClient& boss, const Guid& id) {
    auto raid = New<GuildWarBossRaidClient>();
    raid->Id = id;
    raid->Hp = boss.Hp;
    raid->KillTime = boss.EndTime;
    raid->Dmgs = Empty;
    for (const Ref<GuildWarBossDmgClient>& hit : boss.Dmgs) {
        const Ref<GuildWarBossRaidDmgData> dealt = Show<GuildWarBossRaidDmgData>(player, hit->AccountId);
        dealt->Id = id;
        dealt->AccountId = hit->AccountId;
        dealt->Dmg = hit->Dmg;
        dealt->DmgTime = hit->DmgTime;
        raid->Dmgs.Add(dealt);
    }
    return raid;
}

/// The first attack on each boss costs nothing; the others take an attempt, or else an item.
void ChargeAttack(Player& player, GuildMemberData& own, const GuildWarBossClient& boss, const HeroWave& team) {
    using enum M2C_CreateGuildWarBattle::ResultType;
    for (const Ref<CreateBattleHero>& hero : team.Heros) {
        const Guid id = hero->Hero->UniqueId;
        Require(!boss.SelfLastLaunch || !own.TodayWarHero.Contains(id), Today_Hero_Used);
        if (!own.TodayWarHero.Contains(id)) own.TodayWarHero.Add(id);
    }
    if (!boss.SelfLastLaunch) return;
    if (own.TodayWarTimes < GuildProcess::GetWarTimesMax(player.Tables, own.TodayCostAP)) {
        ++own.TodayWarTimes;
    } else {
        player.PayItem(player.Parameter(GuildWarTimesItemId), 1, No_War_Times);
    }
}

void Attack(Player& player, const C2M_CreateGuildWarBattle& request, M2C_CreateGuildWarBattle& reply) {
    using enum M2C_CreateGuildWarBattle::ResultType;
    GuildMemberData& own = *Require(MembershipToday(player), No_Guild);
    War war(player, own.GuildId);
    Require(request.warId == war.Xml->Id, No_War_Xml);
    Require(war.IsOpen(), War_Not_Open);
    const Ref<GuildWarBossClient> boss = Require(Find(war.Record->Bosses, &GuildWarBossClient::SerialNo, request.serialNo), No_Boss_Db);
    Require(boss->Hp > 0, Boss_Dead);
    const Ref<GuildWarTeamData> team =
        Require(Find(player.Get<M2C_LoadGuild>()->Teams, &GuildWarTeamData::Team, request.Team), Team_Has_No_Hero);
    const Ref<HeroWave> heroes = MakeHeroWave(player, team->Members);
    Require(!heroes->Heros.IsEmpty(), Team_Has_No_Hero);
    if (!request.test) {
        ChargeAttack(player, own, *boss, *heroes);
        player.Count(QuestTargetType::GuildWarBoss);
    }

    reply.test = request.test;
    reply.bossData = New(GuildWarBossData(*boss));
    reply.raid = RaidOf(player, *boss, player.NewId());
    reply.battleData = New<CreateBattleData>({.Seed = Probability::GetRandomInt(),
                                              .Kind = BattleKind::GuildWar,
                                              .Parameter1 = boss->WarId,
                                              .Parameter2 = boss->SerialNo,
                                              .Team = request.Team,
                                              .HeroWaves = {heroes}});
    const StageSetting& stage = *player.Tables.Stage.Find(war.RowOf(boss->SerialNo)->StageId);
    reply.battleData->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup, boss->Hp);
    for (const Ref<GuildWarSkillData>& skill : war.Record->Skills) {
        if (skill->Level > 0)
            reply.battleData->ExtraSkills.Add(New<ExtraSkill>({.SkillId = skill->SkillId, .Level = static_cast<int32_t>(skill->Level)}));
    }
    war.Own.Battle = New(reply);
}

void EndAttack(Player& player, const M2C_CreateGuildWarBattle& battle, int64_t damage) {
    const GuildMemberData& own = *OwnMembership(player);
    const uint32_t serialNo = battle.bossData->SerialNo;
    auto notice = New<M2C_EndGuildWarRaid>({.test = battle.test, .bossData = battle.bossData, .bossDmg = damage});
    if (!battle.test) {
        player.Kept<OwnWar>().Hits.Add(New<GuildWarBossDmgData>({.GuildId = own.GuildId,
                                                                 .WarId = battle.bossData->WarId,
                                                                 .SerialNo = serialNo,
                                                                 .AccountId = player.Id(),
                                                                 .Dmg = damage,
                                                                 .DmgTime = player.Now}));
    }
    War war(player, own.GuildId);
    const GuildWarBossClient& boss = *Find(war.Record->Bosses, &GuildWarBossClient::SerialNo, serialNo);
    notice->bossHP = battle.test ? std::max<int64_t>(boss.Hp - damage, 0) : boss.Hp;
    notice->justKill = boss.EndTime == player.Now;
    if (!battle.test && damage > 0) player.GrantMoney(war.RowOf(serialNo)->DmgRewardMoney);
    RewardFallen(player, war);
    player.Notices.Add(notice);
}

/// The client tells its steps every few seconds, and at the end. It is over too when the others have brought the boss down.
void UpdateAttack(Player& player, const C2M_UpdateGuildWarRaid& request) {
    using enum M2C_UpdateGuildWarRaid::ResultType;
    auto told = New<M2C_UpdateGuildWarRaid>({.Result = NoData, .ClientEnd = request.ClientEnd});
    player.Notices.Add(told);
    const Ref<M2C_CreateGuildWarBattle> battle = player.Kept<OwnWar>().Battle;
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own || !battle || battle->raid->Id != request.id) return;
    const War war(player, own->GuildId);
    const Ref<GuildWarBossClient> boss = Find(war.Record->Bosses, &GuildWarBossClient::SerialNo, battle->bossData->SerialNo);
    if (!boss) return;
    const std::unique_ptr<BattleModel> model = Replay(player, battle->battleData, request.Orders);
    told->Result = model ? Success : VerifyFailed;
    if (!model) return;
    told->raid = RaidOf(player, *boss, request.id);
    told->battleEnd = request.ClientEnd || boss->Hp == 0;
    if (!told->battleEnd) return;
    player.Kept<OwnWar>().Battle = nullptr;
    EndAttack(player, *battle, DamageToBoss(*model));
}

// Skills.

void Strengthen(Player& player, const C2M_GuildWarSkillStrengthen& request, M2C_GuildWarSkillStrengthen& reply) {
    using enum M2C_GuildWarSkillStrengthen::ResultType;
    GuildMemberData& own = *Require(MembershipToday(player), No_Guild);
    War war(player, own.GuildId);
    Require(request.warId == war.Xml->Id, No_War_Xml);
    Require(war.IsOpen(), War_Not_Open);
    const Row<GuildWarSkillSetting> xml = Require(player.Tables.GuildWarSkills.Find({request.warId, request.skillId}), No_War_Skill_Xml);
    const Row<SkillSetting> skill = Require(player.Tables.Skill.Find(request.skillId), No_Skill_Xml);
    const Ref<GuildWarSkillData> before = Require(Find(war.Record->Skills, &GuildWarSkillData::SkillId, xml->SkillId), System_Error);
    Require(before->Level == request.level, Refresh);
    int64_t need = 0;
    Require(std::cmp_less(before->Level, skill->MaxLevel) && xml->TryGetNextExp(before->Level, need), Max_Level);
    Require(request.useRes > 0 && request.useRes <= war.Own.Score->Res, No_Res);
    const uint32_t limit = player.Parameter(GuildWarMaxUseResOneDay);
    Require(limit == 0 || own.TodayUseRes + request.useRes <= limit, Today_Max_Use_Res);
    war.Own.Score->Res -= request.useRes;
    own.TodayUseRes += request.useRes;
    player.FindOrAdd(war.Own.Gifts, &GuildWarSkillData::SkillId, xml->SkillId)->Exp += request.useRes;
    reply.warId = request.warId;
    reply.skillId = request.skillId;
    reply.oldLv = before->Level;
    reply.newLv = war.SkillOf(*xml)->Level;
}

// Explores.

using enum ExploreProtocolResultType;

struct Trip {
    Row<GuildWarExploreSetting> Explore;
    Ref<GuildWarExploreData> Record;
};

Trip RunningTrip(Player& player, uint32_t exploreId) {
    const Trip trip {Require(player.Tables.GuildWarExplores.Find(exploreId), ExploreXmlNull),
                     Require(Find(player.Kept<OwnWar>().Explores, &GuildWarExploreData::ExploreId, exploreId), DataNull)};
    Require(ExploreProcess::IsRuningExplore(trip.Record->StartTime), DataNotRuning);
    return trip;
}

void StartExplore(Player& player, const C2M_GuildWarExploreStart& request, M2C_GuildWarExploreStart& reply) {
    const GuildMemberData& own = *Require(OwnMembership(player), No_Guild);
    War war(player, own.GuildId);
    const GuildWarExploreSetting& explore = *Require(player.Tables.GuildWarExplores.Find(request.ExploreId), ExploreXmlNull);
    const Ref<GuildWarBossClient> boss = war.BossOf(request.SerialNo);
    Require(war.IsOpen() && boss && war.RowOf(boss->SerialNo)->ExploreGroup == explore.Group, NotOpenOrClose);
    Require(war.IsBeaten(boss->SerialNo), NotOpenOrClose);
    CheckParty(player, explore, request.HeroIds);
    Require(!IsOnExplore(player, request.HeroIds) && !ExploreProcess::IsHeroInExplore(war.Own.Explores, request.HeroIds),
            HeroInOtherExplore);
    const Ref<GuildWarExploreData> record = player.FindOrAdd(war.Own.Explores, &GuildWarExploreData::ExploreId, explore.Id);
    Require(!ExploreProcess::IsRuningExplore(record->StartTime), DataIsRning);
    Require(request.ReservationsAmount == 1, OverMaxReservationsAmount);
    record->GuildId = own.GuildId;
    record->WarId = war.Xml->Id;
    record->HeroIds = request.HeroIds;
    record->StartTime = player.Now;
    record->ReservationsAmount = 1;
    player.Count(QuestTargetType::GuildWarExploreTimes);
    reply.UpdateExplores = {record};
}

void CancelExplore(Player& player, const C2M_GuildWarExploreCancel& request, M2C_GuildWarExploreCancel& reply) {
    const Trip trip = RunningTrip(player, request.ExploreId);
    ComeHome(*trip.Record);
    reply.UpdateExplores = {trip.Record};
}

void SkipExplore(Player& player, const C2M_GuildWarExploreSkip& request, M2C_GuildWarExploreSkip& reply) {
    const Trip trip = RunningTrip(player, request.ExploreId);
    Hasten(player, *trip.Record, request.ItemId, request.Amount);
    reply.UpdateExplores = {trip.Record};
}

/// Supplies for the war, as the windows show them.
Ref<ShowGetResult> GrantSupplies(Player& player, GuildWarPlayerScoreData& score, uint32_t amount) {
    score.Res += amount;
    score.TotalGetRes += amount;
    score.TotalGetResTime = player.Now;
    player.Count(QuestTargetType::GuildWarGetRes, amount);
    return New<ShowGetResult>(
        {.ShowType = ShowGetType::Item, .ShowId = player.Parameter(ItemShow_GuildWarResItemId), .ShowAmount = amount});
}

void EndExplore(Player& player, const C2M_GuildWarExploreEnd& request, M2C_GuildWarExploreEnd& reply) {
    const Trip trip = RunningTrip(player, request.ExploreId);
    Require(ExploreProcess::IsRunEndExplore(player.Now, trip.Explore, trip.Record), DataNotEnd);
    reply.LastHeroIds = trip.Record->HeroIds;
    const Ref<ExploreShowResult> run = GrantRun(player, *trip.Explore, trip.Record->HeroIds);
    reply.GetRes = trip.Explore->GetRes * (run->BigSuccess ? 2 : 1);

    OwnWar& own = player.Kept<OwnWar>();
    player.FindOrAdd(own.Finds, &GuildWarBossData::SerialNo, request.SerialNo)->Res += reply.GetRes;
    ++own.Score->Explores;
    own.Score->ExploreTime = player.Now;
    run->ShowResult = {GrantSupplies(player, *own.Score, reply.GetRes)};
    run->ShowResult.AddRange(std::exchange(player.Shown, {}));
    ComeHome(*trip.Record);
    reply.ShowResult = {run};
    reply.UpdateExplores = {trip.Record};
}

/// Whoever is in a guild has brought something along.
void PackForWar(Player& player, Sample sample) {
    if (sample != Sample::Late && sample != Sample::Large) return;
    OwnWar& own = player.Kept<OwnWar>();
    own.Start = PeriodStart(player, Period::Weekly);
    own.Score->Res = 400;
    own.Score->TotalGetRes = 900;
    own.Score->TotalGetResTime = player.Now.AddHours(-20);
}

const Rules rules {LoadWar, LoadOwnRanking, Attack, UpdateAttack, Strengthen, StartExplore, CancelExplore, SkipExplore, EndExplore};
const OnSample onSample {PackForWar};

}  // namespace

void CheckWarStage(Player& player, const StageAreaSetting& area) {
    using enum CreateBattleResultType;
    const Ref<GuildMemberData> own = Require(OwnMembership(player), GuildWarGuerrilla_NoGuild);
    const War war(player, own->GuildId);
    Require(war.IsOpen(), GuildWarGuerrilla_NoOpen);
    const bool isOpen = std::ranges::any_of(war.Record->Bosses, [&](const Ref<GuildWarBossClient>& boss) {
        return boss->Hp == 0 && war.RowOf(boss->SerialNo)->GuerrillaStageArea == area.Id;
    });
    Require(isOpen, GuildWarGuerrilla_BossAlive);
}

void EarnWarAttempts(Player& player, int64_t ap) {
    if (const Ref<GuildMemberData> own = MembershipToday(player)) own->TodayCostAP += static_cast<uint32_t>(ap);
}

Ref<BattleEndGuildWarInfo> GrantWarSupplies(Player& player, const StageSetting& stage, uint32_t wins) {
    const Ref<GuildMemberData> own = MembershipToday(player);
    if (!own) return nullptr;
    const uint32_t eachCosts = player.Parameter(GuildWarCostAPToTimes), forAll = eachCosts * player.Parameter(GuildWarTimesMax);
    const uint32_t before = own->TodayCostAP - std::min(own->TodayCostAP, stage.CostAP * wins);
    const uint16_t earned = GuildProcess::GetWarTimesMax(player.Tables, own->TodayCostAP);
    auto info = New<BattleEndGuildWarInfo>({.IsAlertGuildWarPt = before < forAll && own->TodayCostAP >= forAll,
                                            .GetGuildWarRes = stage.GuildWarGuerrillaRes * wins,
                                            .RemainGuildWarTimes = std::max(earned - own->TodayWarTimes, 0),
                                            .NextPtNeedCostAP = eachCosts == 0 ? 0 : eachCosts - own->TodayCostAP % eachCosts,
                                            .TodayCostAP = own->TodayCostAP});
    if (info->GetGuildWarRes == 0) return info;
    GuildWarPlayerScoreData& score = *player.Kept<OwnWar>().Score;
    GrantSupplies(player, score, info->GetGuildWarRes);
    score.Guerrillas += wins;
    score.GuerrillaTime = player.Now;
    player.Count(QuestTargetType::GuildWarGuerrillaStage, wins);
    return info;
}

}  // namespace server
