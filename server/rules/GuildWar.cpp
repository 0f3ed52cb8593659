#include "server/rules/GuildWar.h"

#include "libs/utilities/Probability.h"
#include "protocol/Guilds.h"
#include "rules/battle/BattleModel.h"
#include "rules/guilds/GuildProcess.h"
#include "server/Samples.h"
#include "server/rules/Battle.h"
#include "server/rules/Login.h"
#include "server/rules/War.h"
#include "settings/StringWrap.h"

namespace server {

namespace {

using enum ParameterDefine;

void LoadWar(Player& player, const C2M_LoadGuildWar&, M2C_LoadGuildWar& reply) {
    reply.Data = New<GuildWarLoadData>({.Wars = Empty});
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own || !HasWar(player)) return;
    War war(player, own->GuildId);
    war.RewardFallen();
    reply.Data->Wars.Add(war.Record);
}

void LoadOwnRanking(Player& player, const C2M_LoadSelfGuildWarRanking&, M2C_LoadSelfGuildWarRanking& reply) {
    reply.scores = Empty;
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own || !HasWar(player)) return;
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

/// The first attack on each boss is free, with any heroes. The others need heroes who haven't fought today, and an attempt or an item.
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
        war.Own.Hits.Add(New<GuildWarBossDmgData>(
            {.GuildId = own.GuildId, .WarId = boss->WarId, .SerialNo = boss->SerialNo, .AccountId = player.Id(), .DmgTime = player.Now}));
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

/// Counts what the running attack has done so far, since the player may never end it. The first damage brings its reward.
void CountDamage(Player& player, const War& war, const GuildWarBossClient& boss, int64_t damage) {
    if (damage == 0) return;
    GuildWarBossDmgData& hit = *war.Own.Hits.Last();
    if (hit.Dmg == 0) {
        const GuildWarBossSetting& xml = *war.RowOf(boss.SerialNo);
        player.SendGift(GiftBoxType::Item, player.Parameter(ItemShow_MoneyItemId), xml.DmgRewardMoney,
                        StringWrap::CreateSettingToken(xml, &GuildWarBossSetting::DmgRewardContentText));
    }
    if (boss.Hp == 0) return;  // steps that come after the boss has fallen no longer count
    hit.Dmg = damage;
    // An attack that ends after the war counts as of the war's last moment.
    hit.DmgTime = std::min(player.Now, war.Record->EndTime);
}

void EndAttack(Player& player, const M2C_CreateGuildWarBattle& battle, int64_t damage) {
    player.Kept<OwnWar>().Battle = nullptr;
    War war(player, battle.bossData->GuildId);
    const GuildWarBossClient& boss = *Find(war.Record->Bosses, &GuildWarBossClient::SerialNo, battle.bossData->SerialNo);
    player.Notices.Add(New<M2C_EndGuildWarRaid>({.test = battle.test,
                                                 .bossData = battle.bossData,
                                                 .justKill = !battle.test && boss.EndTime == war.Own.Hits.Last()->DmgTime,
                                                 .bossDmg = damage,
                                                 .bossHP = battle.test ? std::max<int64_t>(boss.Hp - damage, 0) : boss.Hp}));
    war.RewardFallen();
}

/// The client sends its steps every few seconds, and at the end. The attack also ends when others have beaten the boss.
void UpdateAttack(Player& player, const C2M_UpdateGuildWarRaid& request) {
    using enum M2C_UpdateGuildWarRaid::ResultType;
    auto told = New<M2C_UpdateGuildWarRaid>({.Result = NoData, .ClientEnd = request.ClientEnd});
    player.Notices.Add(told);
    const Ref<GuildMemberData> own = OwnMembership(player);
    if (!own) return;
    const War war(player, own->GuildId);
    const Ref<M2C_CreateGuildWarBattle> battle = war.Own.Battle;
    if (!battle || battle->raid->Id != request.id) return;
    const Ref<GuildWarBossClient> boss = Find(war.Record->Bosses, &GuildWarBossClient::SerialNo, battle->bossData->SerialNo);
    if (!boss) return;
    const std::unique_ptr<BattleModel> model = Replay(player, battle->battleData, request.Orders);
    told->Result = model ? Success : VerifyFailed;
    if (!model) return;
    told->raid = RaidOf(player, *boss, request.id);
    const bool isOwnKill = !battle->test && boss->EndTime == war.Own.Hits.Last()->DmgTime;  // the client is about to end the attack
    told->battleEnd = request.ClientEnd || (boss->Hp == 0 && !isOwnKill);
    const int64_t damage = DamageToBoss(*model);
    if (!battle->test) CountDamage(player, war, *boss, damage);
    if (told->battleEnd) EndAttack(player, *battle, damage);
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

/// The players with a guild have some supplies.
void PackForWar(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    OwnWar& own = player.Kept<OwnWar>();
    own.Start = PeriodStart(player, Period::Weekly);
    own.Score->GuildId = GuildId(0);
    own.Score->Res = 400;
    own.Score->TotalGetRes = 900;
    own.Score->TotalGetResTime = player.Now.AddHours(-20);
}

/// Sends the rewards of the last war. A member takes part in the present one even without ever looking at it.
void EndLastWar(Player& player) {
    if (!HasWar(player)) return;
    const DateTime start = player.Kept<OwnWar>().Start;
    const Guid guildId = GuildOf(player, player.Id());
    const bool isOver = start != DateTime() && start != PeriodStart(player, Period::Weekly);
    if (isOver || !guildId.IsEmpty()) War::Begin(player, guildId);
}

const Rules rules {LoadWar, LoadOwnRanking, Attack, UpdateAttack, Strengthen};
const OnSample onSample {PackForWar};
const OnLogin onLogin {[](Player& player, LoginResultData&) { EndLastWar(player); }};
const OnTimePasses onTimePasses {[](Player& player, DateTime) { EndLastWar(player); }};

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
    const uint32_t apForOne = player.Parameter(GuildWarCostAPToTimes), apForAll = apForOne * player.Parameter(GuildWarTimesMax);
    const uint32_t apBefore = own->TodayCostAP - std::min(own->TodayCostAP, stage.CostAP * wins);
    const uint16_t earned = GuildProcess::GetWarTimesMax(player.Tables, own->TodayCostAP);
    auto info = New<BattleEndGuildWarInfo>({.IsAlertGuildWarPt = apBefore < apForAll && own->TodayCostAP >= apForAll,
                                            .GetGuildWarRes = stage.GuildWarGuerrillaRes * wins,
                                            .RemainGuildWarTimes = std::max(earned - own->TodayWarTimes, 0),
                                            .NextPtNeedCostAP = apForOne == 0 ? 0 : apForOne - own->TodayCostAP % apForOne,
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
