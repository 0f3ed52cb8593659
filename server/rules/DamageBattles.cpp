#include "server/rules/DamageBattles.h"

#include "libs/utilities/Probability.h"
#include "protocol/Shops.h"
#include "rules/battle/BattleModel.h"
#include "rules/damage/DamageBattleProcess.h"
#include "rules/shops/ShopProcess.h"
#include "server/Wording.h"
#include "server/rules/Stages.h"

namespace server {

namespace {

constexpr Habit kBlows {.Name = "DamageBattle", .Amount = 160'000, .EveryVisits = 40};

struct OwnDamages {
    Array<Ref<DamageBattlePlayerData>> Datas = Empty;
    Ref<CreateBattleData> Battle;  // the running one
    RECORD(OwnDamages)
};
RECORD_FIELDS("Server.OwnDamages", OwnDamages, Datas, Battle)

/// The places in the two rankings of a battle for which the player has been rewarded, as the reward rows name them; 0 for none.
struct PaidPlaces {
    uint32_t BattleId = 0;
    int32_t Best = 0, Total = 0;
    RECORD(PaidPlaces)
};
struct AllPaidPlaces {
    Array<Ref<PaidPlaces>> Battles = Empty;
    RECORD(AllPaidPlaces)
};
RECORD_FIELDS("Server.PaidPlaces", PaidPlaces, BattleId, Best, Total)
RECORD_FIELDS("Server.AllPaidPlaces", AllPaidPlaces, Battles)

/// From when the others' blows count: from 2026 on, those of the years before no longer do.
DateTime StartOf(const Player& player, const DamageBattleSetting& battle) {
    const DateTime season = game::Settings::GameToUtc(DateTime(2026, 1, 1, 5, 0, 0));
    return player.Now < season ? battle.StartTime : std::max(battle.StartTime, season);
}

DateTime EndOf(const Player& player, const DamageBattleSetting& battle) {
    return battle.EndTime == DateTime() ? player.Now : std::min(player.Now, battle.EndTime);
}

int64_t TotalOf(Player& player, const DamageBattleSetting& battle, const Guid& who) {
    return ByStrength(player, who, AmountDone(who, kBlows.At(battle.Id), StartOf(player, battle), EndOf(player, battle)));
}

/// The damage of somebody's best battle, which is somewhat above their average.
int64_t BestOf(Player& player, const DamageBattleSetting& battle, const Guid& who) {
    const int64_t times = TimesDone(who, kBlows, StartOf(player, battle), EndOf(player, battle));
    if (times <= 1) return TotalOf(player, battle, who);
    return TotalOf(player, battle, who) / times * (105 + Fate(who, "BestBlow", battle.Id) % 40) / 100;
}

DamageBattleState StateOf(const Player& player, const DamageBattleSetting& battle) {
    return battle.IsOpen(player.Now) ? DamageBattleState::Open : DamageBattleState::Closed;
}

Ref<DamageBattlePlayerAllRanking> OwnStanding(Player& player, const DamageBattleSetting& battle) {
    auto standing = Show<DamageBattlePlayerAllRanking>(player, player.Id());
    static_cast<DamageBattlePlayerData&>(*standing) = OwnDamage(player, battle.Id);
    standing->MaxDmgRanking = DamageRanking(player, battle, DamageOrder::Best).OwnRank();
    standing->TotalDmgRanking = DamageRanking(player, battle, DamageOrder::Total).OwnRank();
    return standing;
}

/// Brings what the band of a place holds beyond the one that was rewarded before.
template <class Rewards>
void RewardPlace(Player& player, const Rewards& rewards, uint32_t battleId, int32_t place, int32_t& paid, const Text& comment) {
    const auto reward = rewards.GetReward(battleId, place), before = rewards.GetReward(battleId, paid);
    if (!reward) return;
    player.SendHonours(reward->QuestId, 0, comment);  // again if their mail has expired
    if (before && before->Ranking <= reward->Ranking) return;
    paid = reward->Ranking;
    for (const Ref<BaseItem>& item : reward->Items) {
        const Ref<BaseItem> had = before ? Find(before->Items, &BaseItem::ItemId, item->ItemId) : nullptr;
        const uint32_t amount = item->Amount - std::min(item->Amount, had ? had->Amount : 0);
        if (amount > 0) player.SendGift(GiftBoxType::Item, item->ItemId, amount, comment);
    }
}

/// Returns the player's standing. Battles may never end, so a place is rewarded as soon as it is reached or seen.
Ref<DamageBattlePlayerAllRanking> RewardStanding(Player& player, const DamageBattleSetting& battle) {
    const Ref<DamageBattlePlayerAllRanking> standing = OwnStanding(player, battle);
    PaidPlaces& paid = *player.FindOrAdd(player.Kept<AllPaidPlaces>().Battles, &PaidPlaces::BattleId, battle.Id);
    RewardPlace(player, player.Tables.DamageBattleMDRKRewardGroup, battle.Id, standing->MaxDmgRanking, paid.Best,
                CaptionToken("Trials.GiftRank"));
    RewardPlace(player, player.Tables.DamageBattleTDRKRewardGroup, battle.Id, standing->TotalDmgRanking, paid.Total,
                CaptionToken("Trials.GiftTotalRank"));
    return standing;
}

/// The replies name these refusals alike.
template <class Result>
const DamageBattleSetting& OpenBattle(Player& player, uint32_t id) {
    const Row<DamageBattleSetting> battle = Require(player.Tables.DamageBattle.Find(id), Result::NoData);
    Require(battle->IsOpen(player.Now), Result::NoOpen);
    return *battle;
}

void LoadOwn(Player& player, const C2M_LoadDamageBattleSelfRanking& request, M2C_LoadDamageBattleSelfRanking& reply) {
    reply.settingId = request.SettingId;
    const Row<DamageBattleSetting> battle = player.Tables.DamageBattle.Find(request.SettingId);
    if (!battle) return;
    reply.state = StateOf(player, *battle);
    reply.selfRanking = RewardStanding(player, *battle);
}

// Attacks.

uint32_t AttacksBought(Player& player, uint32_t battleId) {
    uint32_t bought = 0;
    for (const Ref<ShopData>& record : player.Get<M2C_LoadShop>()->Datas) {
        const Row<ShopSetting> good = player.Tables.Shop.Find(record->ShopId);
        if (!good || good->Effect != ShopEffect::DamageBattleAtkCnt || good->Parameter1 != battleId) continue;
        bought += ShopProcess::GetBuyAmount(good, record->RefreshAmount, record->RefreshTime, player.Now, player.ResetTime());
    }
    return bought;
}

void TakeAttack(Player& player, const DamageBattleSetting& battle, Refusal noneLeft) {
    DamageBattlePlayerData& own = OwnDamage(player, battle.Id);
    own.AtkCnt = player.Today(own.AtkCnt, own.ResetTime);
    Require(battle.DailyAtkCnt == 0 || own.AtkCnt < battle.DailyAtkCnt + AttacksBought(player, battle.Id), noneLeft);
    ++own.AtkCnt;
    own.ResetTime = player.Now;
    player.Count(QuestTargetType::CreateDamageBattle);
}

Array<Ref<ExtraSkill>> TalentsOf(Player& player, const DamageBattleSetting& battle) {
    Array<Ref<ExtraSkill>> skills = Empty;
    const Array<uint32_t>& levels = OwnDamage(player, battle.Id).TalentLvs;
    for (size_t i = 0; i < std::min(battle.TalentIds.Count(), levels.Count()); ++i) {
        if (const auto talent = player.Tables.DamageBattleTalent.Find({battle.TalentIds[i], levels[i]}))
            skills.Add(New<ExtraSkill>({.SkillId = talent->SkillId, .Level = static_cast<int32_t>(levels[i])}));
    }
    return skills;
}

void Attack(Player& player, const C2M_CreateDamageBattle& request, M2C_CreateDamageBattle& reply) {
    using enum M2C_CreateDamageBattle::ResultType;
    const DamageBattleSetting& battle = OpenBattle<M2C_CreateDamageBattle::ResultType>(player, request.settingId);
    const StageSetting& stage = *Require(player.Tables.Stage.Find(battle.StageId), NoStageXml);
    const Ref<DamageBattleTeamData> team =
        Require(Find(player.Get<M2C_LoadDamageBattle>()->TeamDatas, &DamageBattleTeamData::Team, battle.Id), Team_Has_No_Hero);
    const Ref<HeroWave> heroes = MakeHeroWave(player, team->Members);
    Require(!heroes->Heros.IsEmpty(), Team_Has_No_Hero);
    CheckHeroes(player, stage, {heroes}, HeroCanNotIn, HeroNeedNotIn);
    TakeAttack(player, battle, NoAtkCnt);
    reply.battleData = New<CreateBattleData>({.Seed = Probability::GetRandomInt(),
                                              .Kind = BattleKind::DamageBattle,
                                              .Parameter1 = battle.Id,
                                              .Team = battle.Id,
                                              .HeroWaves = {heroes},
                                              .ExtraSkills = TalentsOf(player, battle)});
    reply.battleData->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup);
    reply.selfRanking = OwnStanding(player, battle);
    player.Kept<OwnDamages>().Battle = reply.battleData;
    ForgetLastEnd(player);
}

/// Adds a battle's damage to the player's total. Sends the rewards for the levels that it has reached, and returns these levels.
Array<int64_t> AddDamage(Player& player, const DamageBattleSetting& battle, int64_t damage) {
    DamageBattlePlayerData& own = OwnDamage(player, battle.Id);
    const int64_t before = own.TotalDmg;
    own.TotalDmg += damage;
    own.TotalDmgTime = player.Now;
    Array<int64_t> reached = Empty;
    for (Row<DamageBattleTDLVRewardSetting> level : player.Tables.DamageBattleTDLVRewardGroup.GetReward(battle.Id)) {
        if (level->Dmg <= before || level->Dmg > own.TotalDmg) continue;
        reached.Add(level->Dmg);
        for (const Ref<BaseItem>& item : level->Items)
            player.SendGift(GiftBoxType::Item, item->ItemId, item->Amount, CaptionToken("Trials.GiftTotal"));
        if (level->QuestId != 0) player.GrantAchievement(level->QuestId);
    }
    return reached;
}

void EndAttack(Player& player, const C2M_VerifyDamageBattle& request, M2C_VerifyDamageBattle& reply) {
    using enum M2C_VerifyDamageBattle::ResultType;
    const Ref<CreateBattleData> data = std::exchange(player.Kept<OwnDamages>().Battle, nullptr);
    Require(data, NoData);
    const DamageBattleSetting& battle = *Require(player.Tables.DamageBattle.Find(data->Parameter1), NoData);
    const std::unique_ptr<BattleModel> model = Replay(player, data, request.Orders);
    Require(model && model->Result != RulingResult::None, VerifyFailed);
    DamageBattlePlayerData& own = OwnDamage(player, battle.Id);
    reply.settingId = battle.Id;
    reply.dmg = model->DamageBattleScore();
    reply.oldMaxDmg = own.MaxDmg;
    reply.oldTotalDmg = own.TotalDmg;
    reply.playerWin = request.IsWin;
    reply.state = StateOf(player, battle);
    if (player.HasReset(own.DailyMaxDmgTime) || reply.dmg > own.DailyMaxDmg) {
        own.DailyMaxDmg = reply.dmg;
        own.DailyMaxDmgTime = player.Now;
    }
    if (reply.dmg > own.MaxDmg) {
        own.MaxDmg = reply.dmg;
        own.MaxDmgTime = player.Now;
        own.MaxWaveHeroInfo = LineupOf(player, data->HeroWaves);
    }
    reply.tdlvRewardDmgs = AddDamage(player, battle, reply.dmg);
    reply.selfRanking = RewardStanding(player, battle);
}

void Skip(Player& player, const C2M_SkipDamageBattle& request, M2C_SkipDamageBattle& reply) {
    using enum M2C_SkipDamageBattle::ResultType;
    const DamageBattleSetting& battle = OpenBattle<M2C_SkipDamageBattle::ResultType>(player, request.SettingId);
    const DamageBattlePlayerData& own = OwnDamage(player, battle.Id);
    Require(!player.HasReset(own.DailyMaxDmgTime), NoAtk);
    TakeAttack(player, battle, NoAtkCnt);
    reply.SettingId = battle.Id;
    reply.Dmg = own.DailyMaxDmg;
    reply.OldMaxDmg = own.MaxDmg;
    reply.OldTotalDmg = own.TotalDmg;
    reply.TDLVRewardDmgs = AddDamage(player, battle, reply.Dmg);
    reply.SelfRanking = RewardStanding(player, battle);
}

// Talents.

void RaiseTalent(Player& player, const C2M_DamageBattleTalentAdd& request, M2C_DamageBattleTalentAdd& reply) {
    using enum M2C_DamageBattleTalentAdd::ResultType;
    const DamageBattleSetting& battle = OpenBattle<M2C_DamageBattleTalentAdd::ResultType>(player, request.SettingId);
    const auto slot = static_cast<size_t>(std::ranges::find(battle.TalentIds, request.TalentId) - battle.TalentIds.begin());
    Require(request.TalentId != 0 && slot < battle.TalentIds.Count(), NoData);
    Array<uint32_t>& levels = OwnDamage(player, battle.Id).TalentLvs;
    levels.Resize(std::max(levels.Count(), battle.TalentIds.Count()));
    Require(request.AddLv > 0 && levels[slot] == request.CurrentLv, SystemError);
    Require(request.AddLv <= player.Tables.DamageBattleTalentGroup.GetTalent(request.TalentId).Count() - levels[slot], MaxLv);
    reply.TalentId = request.TalentId;
    reply.FromLv = levels[slot];
    levels[slot] += request.AddLv;
    reply.ToLv = levels[slot];
    uint64_t spent = 0;
    for (size_t i = 0; i < battle.TalentIds.Count(); ++i)
        spent += DamageBattleTalentGroup::GetTalentTotalCostTp(player.Tables, {battle.TalentIds[i], levels[i]});
    Require(spent <= battle.GetTotalTp(battle.StartTime, player.Now, player.ResetTime()), NoTP);
    reply.state = StateOf(player, battle);
    reply.selfRanking = OwnStanding(player, battle);
}

void ResetTalents(Player& player, const C2M_DamageBattleTalentReset& request, M2C_DamageBattleTalentReset& reply) {
    using enum M2C_DamageBattleTalentReset::ResultType;
    const DamageBattleSetting& battle = OpenBattle<M2C_DamageBattleTalentReset::ResultType>(player, request.SettingId);
    Array<uint32_t>& levels = OwnDamage(player, battle.Id).TalentLvs;
    Require(std::ranges::any_of(levels, [](uint32_t level) { return level != 0; }), NoAdd);
    levels = Empty;
    reply.state = StateOf(player, battle);
    reply.selfRanking = OwnStanding(player, battle);
}

const Rules rules {LoadOwn, Attack, AnswerAgain(EndAttack), Skip, RaiseTalent, ResetTalents};

}  // namespace

DamageBattlePlayerData& OwnDamage(Player& player, uint32_t battleId) {
    return *player.FindOrAdd(player.Kept<OwnDamages>().Datas, &DamageBattlePlayerData::SettingId, battleId);
}

Ranking DamageRanking(Player& player, const DamageBattleSetting& battle, DamageOrder order) {
    const DamageBattlePlayerData& own = OwnDamage(player, battle.Id);
    const bool isBest = order == DamageOrder::Best;
    return Ranking(player, isBest ? own.MaxDmg : own.TotalDmg,
                   [&](const Guid& who) { return isBest ? BestOf(player, battle, who) : TotalOf(player, battle, who); });
}

Ref<DamageBattlePlayerRanking> ShowDamage(Player& player, const DamageBattleSetting& battle, DamageOrder order, const Place& place) {
    auto row = Show<DamageBattlePlayerRanking>(player, place.AccountId);
    row->SettingId = battle.Id;
    row->Ranking = place.Rank;
    if (place.AccountId == player.Id()) {
        const DamageBattlePlayerData& own = OwnDamage(player, battle.Id);
        row->MaxDmg = own.MaxDmg;
        row->TotalDmg = own.TotalDmg;
        row->MaxWaveHeroInfo = own.MaxWaveHeroInfo;
    } else if (order == DamageOrder::Best) {
        row->MaxDmg = place.Points;
        row->TotalDmg = std::max(TotalOf(player, battle, place.AccountId), place.Points);
    } else {
        row->MaxDmg = std::min(BestOf(player, battle, place.AccountId), place.Points);
        row->TotalDmg = place.Points;
    }
    return row;
}

}  // namespace server
