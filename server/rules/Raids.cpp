#include "libs/utilities/Probability.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/battle/BattleModel.h"
#include "rules/raids/RaidProcess.h"
#include "server/Samples.h"
#include "server/Wording.h"
#include "server/people/Guilds.h"
#include "server/rules/Banners.h"
#include "server/rules/Battle.h"
#include "server/rules/Practice.h"
#include "server/rules/RaidState.h"

namespace server {

namespace {

constexpr int kOwnAtOnce = 3;  // raids that the player has opened in one event
constexpr int kDaysKept = 3;

/// A reward can be claimed for as long as one in the gift box.
void ForgetOld(Player& player) {
    player.Kept<OwnRaids>().Raids.RemoveIf([&](const Ref<OwnRaid>& raid) {
        const int32_t days = raid->IsRewarded ? kDaysKept : player.Parameter<int32_t>(ParameterDefine::GiftBox_Expire_Day);
        return raid->Data->EndTime.AddDays(days) < player.Now;
    });
}

// Lists.

void ListRaids(Player& player, const C2M_GetRaidList& request, M2C_GetRaidList& reply) {
    reply.raids = Empty;
    const Array<Ref<OwnRaid>> own = player.Kept<OwnRaids>().Raids;
    auto isAskedFor = [&](const OwnRaid& raid) { return request.RaidBossSettingIds.Contains(raid.Data->SettingId); };
    for (const Ref<OwnRaid>& raid : own) {
        if (!isAskedFor(*raid) || raid->Attacks.IsEmpty()) continue;
        const Ref<RaidClient> state = StateOf(player, *raid);
        const bool waits = HasFallen(*state) && !raid->IsRewarded;
        if (waits) ++reply.NotGetRewardCount;
        if ((request.NotGetReward && waits) || (request.GotReward && raid->IsRewarded)) reply.raids.Add(state);
    }
    if (request.NotGetReward || request.GotReward) return;
    Array<Ref<OwnRaid>> open = own;
    for (const Ref<OwnRaid>& raid : CallsOfOthers(player)) {
        if (!FindRaid(own, raid->Data->Id)) open.Add(raid);
    }
    for (const Ref<OwnRaid>& raid : open) {
        if (!isAskedFor(*raid) || raid->Data->EndTime <= player.Now) continue;
        const bool isWanted = RaidProcess::IsWanted(player.Tables, *raid->Data, request.safeFilterHelps(), request.safeFilterParameters(),
                                                    request.safeFilterDifficults());
        if (!isWanted) continue;
        const Ref<RaidClient> state = StateOf(player, *raid);
        if (!HasFallen(*state)) reply.raids.Add(state);
    }
}

// Battles.

template <class Reply>
void BeginBattle(Player& player, OwnRaid& raid, Reply& reply) {
    using Result = Reply::ResultType;
    const RaidBossSetting& boss = *BossOf(player, raid);
    const StageSetting& stage = *Require(player.Tables.Stage.Find(boss.StageId), Result::No_Stage_Xml);
    Require(MayFight(player, player.Id(), boss), Result::No_Pre_BattlePower);
    const bool isPermanent = player.Tables.Arrive.Find(boss.ArriveId)->Type == ArriveType::常駐RAID;
    const uint32_t number = isPermanent ? boss.ArriveId : RaidTeamData::DefaultTeam;
    const Ref<RaidTeamData> team =
        Require(Find(player.Get<M2C_LoadRaid>()->TeamDatas, &RaidTeamData::Team, number), Result::Team_Has_No_Hero);
    const Ref<HeroWave> heroes = MakeHeroWave(player, team->Members);
    Require(!heroes->Heros.IsEmpty(), Result::Team_Has_No_Hero);

    for (const Ref<RaidDmgData>& attack : raid.Attacks) reply.selfInitDmg += attack->Dmg;
    raid.Attacks.Add(New<RaidDmgData>({.AccountId = player.Id(), .LastDmgUpdateTime = player.Now}));
    reply.raid = StateOf(player, raid);
    reply.otherInitDmg = FullHpOf(player, raid) - reply.raid->Hp - reply.selfInitDmg;
    reply.battleData = New<CreateBattleData>(
        {.Seed = Probability::GetRandomInt(), .Kind = BattleKind::Raid, .Parameter1 = boss.Id, .Team = number, .HeroWaves = {heroes}});
    reply.battleData->MonsterWaves = MonsterWave::GenerateMonsterWave(player.Tables, stage.MonsterGroup, reply.raid->Hp);
    OwnRaids& own = player.Kept<OwnRaids>();
    own.RaidId = raid.Data->Id;
    own.Battle = reply.battleData;
    player.Count(QuestTargetType::ArriveMutiRaidBossJoin, 1, {boss.ArriveId});
}

bool HasBeaten(Player& player, uint32_t bossId) {
    const Row<RaidBossSetting> boss = player.Tables.RaidBoss.Find(bossId);
    const auto area =
        boss ? Find(player.Get<M2C_LoadRaid>()->ContributionDatas, &RaidContributionData::SettingId, boss->ArriveId) : nullptr;
    return area && area->PassBossIds.Contains(bossId);
}

void CreateRaid(Player& player, const C2M_CreateRaid& request, M2C_CreateRaid& reply) {
    using enum M2C_CreateRaid::ResultType;
    const RaidBossSetting& boss = *Require(player.Tables.RaidBoss.Find(request.settingId), No_Data);
    const Row<ArriveSetting> event = player.Tables.Arrive.Find(boss.ArriveId);
    Require(event && event->IsOpen(player.Now, player.ResetTime()), No_Open);
    Require(boss.PreId == 0 || HasBeaten(player, boss.PreId), No_Pre);
    Require(boss.PreStageId == 0 || player.HasPassed(boss.PreStageId), No_Pre_Stage);
    ForgetOld(player);
    Array<Ref<OwnRaid>>& raids = player.Kept<OwnRaids>().Raids;
    const auto running = std::ranges::count_if(raids, [&](const Ref<OwnRaid>& raid) {
        return raid->Data->AccountId == player.Id() && raid->Data->EndTime > player.Now &&
               BossOf(player, *raid)->ArriveId == boss.ArriveId && !HasFallen(*StateOf(player, *raid));
    });
    Require(running < kOwnAtOnce, Create_Limit);
    player.PayItem(boss.TicketId, boss.TicketNum, No_Ticket);
    const Ref<OwnRaid> raid = OpenRaid(player.NewId(), player.Id(), boss, player.Now, request.guildHelp, request.worldHelp);
    raids.Add(raid);
    BeginBattle(player, *raid, reply);
}

void JoinRaid(Player& player, const C2M_JoinRaid& request, M2C_JoinRaid& reply) {
    using enum M2C_JoinRaid::ResultType;
    Array<Ref<OwnRaid>>& raids = player.Kept<OwnRaids>().Raids;
    Ref<OwnRaid> raid = FindRaid(raids, request.id);
    if (!raid) {
        raid = Require(FindRaid(CallsOfOthers(player), request.id), No_Data);
        ForgetOld(player);
        raids.Add(raid);
    }
    const Ref<RaidClient> state = StateOf(player, *raid);
    Require(!HasFallen(*state), No_Hp);
    Require(raid->Data->EndTime > player.Now, No_Data);
    Require(!raid->Attacks.IsEmpty() || std::cmp_less(state->Dmgs.Count(), raid->Data->MaxHelpNum), Help_Num_Limit);
    player.PayBP(RaidProcess::CostOf(player.Tables, *state, player.Id(), player.Now).BP, No_BP);
    BeginBattle(player, *raid, reply);
}

void CallForHelp(Player& player, const C2M_UpdateRaidHelp& request, M2C_UpdateRaidHelp& reply) {
    const Ref<OwnRaid> raid = FindRaid(player.Kept<OwnRaids>().Raids, request.id);
    if (!raid || raid->Data->AccountId != player.Id()) return;
    // A call cannot be taken back.
    auto call = [&](bool isWanted, bool& hasCalled, DateTime& time) {
        if (!isWanted || hasCalled) return;
        hasCalled = true;
        time = player.Now;
    };
    call(request.guildHelp, raid->Data->GuildHelp, raid->GuildCall);
    call(request.worldHelp, raid->Data->WorldHelp, raid->WorldCall);
    reply.guildHelp = raid->Data->GuildHelp;
    reply.worldHelp = raid->Data->WorldHelp;
}

// The end.

void RewardScores(Player& player, RaidContributionData& area) {
    while (const auto reward = player.Tables.ArriveScoreReward.Find({area.SettingId, area.SerialNo + 1})) {
        if (area.Contribution < reward->Score) return;
        ++area.SerialNo;
        for (const Ref<BaseItem>& item : reward->Items)
            player.SendGift(GiftBoxType::Item, item->ItemId, item->Amount, CaptionToken("Raids.GiftScore"));
    }
}

/// Adds a raid that is won to what the player has done in its event.
RaidContributionData& Credit(Player& player, const RaidBossSetting& boss, int64_t contribution) {
    RaidContributionData& area =
        *player.FindOrAdd(player.Get<M2C_LoadRaid>()->ContributionDatas, &RaidContributionData::SettingId, boss.ArriveId);
    area.Contribution += contribution;
    area.ContributionTime = player.Now;
    if (!area.PassBossIds.Contains(boss.Id)) area.PassBossIds.Add(boss.Id);
    return area;
}

Ref<RaidRewardData> Reward(Player& player, OwnRaid& raid, const RaidClient& state) {
    const RaidBossSetting& boss = *BossOf(player, raid);
    const RaidDmgData& own = *Find(state.Dmgs, &RaidDmgData::AccountId, player.Id());
    raid.IsRewarded = true;
    auto reward = New<RaidRewardData>({.RaidContribution = RaidProcess::ContributionOf(player.Tables, state, own.Dmg)});
    reward->ShowResult = player.ShownBy([&] {
        for (const Array<Ref<BaseItem>>& chests : boss.GetRaidReward(state, state.Dmgs, own)) player.GrantItems(chests);
    });
    RewardScores(player, Credit(player, boss, reward->RaidContribution));
    RewardContributor(player, boss.ArriveId);
    player.Count(QuestTargetType::ArriveMutiRaidBossEnd, 1, {boss.ArriveId});
    CountBeatenGroup(player, player.Tables.Stage.Find(boss.StageId)->MonsterGroup);
    return reward;
}

/// Sends the state of the raid and, once the battle is over, its end.
void Tell(Player& player, OwnRaid& raid, bool isClientEnd) {
    const Ref<RaidClient> state = StateOf(player, raid);
    const bool isOver = isClientEnd || HasFallen(*state) || raid.Data->EndTime <= player.Now;
    player.Notices.Add(
        New<M2C_UpdateRaid>({.result = M2C_UpdateRaid::ResultType::Success, .raid = state, .battleEnd = isOver, .ClientEnd = isClientEnd}));
    if (!isOver) return;
    const Ref<CreateBattleData> battle = std::exchange(player.Kept<OwnRaids>().Battle, nullptr);
    if (!battle) return;
    auto end = New<M2C_EndRaid>();
    const RaidBossSetting& boss = *BossOf(player, raid);
    auto lessonIn = [&](uint32_t skillId) { return boss.GetAddSkillProficiency(boss.RecommendSkills.Contains(skillId)); };
    for (const Ref<CreateBattleHero>& fighter : battle->HeroWaves.First()->Heros) {
        auto gain = Practise<EndRaidShowAddProficiencyResult>(player, fighter->Hero->UniqueId, lessonIn);
        if (gain) end->ShowAddProficiencyResult.Add(gain);
    }
    if (HasFallen(*state)) end->reward = Reward(player, raid, *state);
    player.Notices.Add(end);
}

/// The client sends its steps every few seconds, and at the end.
void UpdateRaid(Player& player, const C2M_UpdateRaid& request) {
    using enum M2C_UpdateRaid::ResultType;
    OwnRaids& own = player.Kept<OwnRaids>();
    auto refuse = [&](M2C_UpdateRaid::ResultType why) {
        player.Notices.Add(New<M2C_UpdateRaid>({.result = why, .ClientEnd = request.ClientEnd}));
    };
    const Ref<OwnRaid> raid = FindRaid(own.Raids, request.id);
    if (!raid) return refuse(No_Data);
    // Steps that come after the boss has fallen no longer count.
    if (own.Battle && own.RaidId == request.id && !HasFallen(*StateOf(player, *raid))) {
        const std::unique_ptr<BattleModel> model = Replay(player, own.Battle, request.Orders);
        if (!model) return refuse(Verify_Failed);
        RaidDmgData& attack = *raid->Attacks.Last();
        attack.Dmg = DamageToBoss(*model);
        attack.LastDmgUpdateTime = player.Now;
    }
    Tell(player, *raid, request.ClientEnd);
}

/// Tells a player who is in battle of the others' blows at once.
void TellOfBlows(Player& player, DateTime since) {
    OwnRaids& own = player.Kept<OwnRaids>();
    const Ref<OwnRaid> raid = own.Battle ? FindRaid(own.Raids, own.RaidId) : nullptr;
    if (!raid || raid->Attacks.Last()->LastDmgUpdateTime.AddMinutes(1) < player.Now) return;  // the player has left
    const std::vector<Act> blows = BlowsOn(player, *raid, FullHpOf(player, *raid));
    if (std::ranges::any_of(blows, [&](const Act& blow) { return blow.Time > since && blow.AccountId != player.Id(); }))
        Tell(player, *raid, /*isClientEnd=*/false);
}

void ClaimReward(Player& player, const C2M_GetRaidReward& request, M2C_GetRaidReward& reply) {
    using enum M2C_GetRaidReward::ResultType;
    const Ref<OwnRaid> raid = Require(FindRaid(player.Kept<OwnRaids>().Raids, request.id), NoData);
    Require(!raid->Attacks.IsEmpty(), NoJoin);
    Require(!raid->IsRewarded, AlreadyGet);
    reply.raid = StateOf(player, *raid);
    Require(HasFallen(*reply.raid), StillAlive);
    reply.reward = Reward(player, *raid, *reply.raid);
}

/// All but the new player have helped to beat two bosses of each kind of raid, and have claimed one of the two rewards.
void HelpSample(Player& player, Sample sample) {
    if (sample == Sample::New) return;
    const DateTime now = player.Now;
    Array<Ref<OwnRaid>> helped;
    std::map<ArriveType, int> counts;
    for (int hoursAgo = 24; hoursAgo > 1; --hoursAgo) {
        player.Now = now.AddHours(-hoursAgo);
        const Array<Ref<OwnRaid>> raids = CallsOfOthers(player);
        player.Now = now;
        for (const Ref<OwnRaid>& raid : raids) {
            int& count = counts[player.Tables.Arrive.Find(BossOf(player, *raid)->ArriveId)->Type];
            raid->Attacks.Add(New<RaidDmgData>(
                {.AccountId = player.Id(), .Dmg = FullHpOf(player, *raid) / 20, .LastDmgUpdateTime = raid->Data->StartTime.AddMinutes(1)}));
            const Ref<RaidClient> state = StateOf(player, *raid);
            if (count == 2 || FindRaid(helped, raid->Data->Id) || !HasFallen(*state)) continue;
            raid->IsRewarded = count == 0;
            const int64_t damage = Find(state->Dmgs, &RaidDmgData::AccountId, player.Id())->Dmg;
            if (raid->IsRewarded) Credit(player, *BossOf(player, *raid), RaidProcess::ContributionOf(player.Tables, *state, damage));
            ++count;
            helped.Add(raid);
        }
    }
    player.Kept<OwnRaids>().Raids = helped;
}

void AnnounceEvent(Player& player, Sample) {
    using Entry = BannerActivityListData;
    AddBanner(player, {.UniqueId = 43,
                       .BannerPic = "banner_raid",
                       .ShowType = Entry::ActivityListShowType::活動,
                       .GoTo = Entry::GoToType::活動,
                       .GoToPar = "3"});
}

const Rules rules {CreateRaid, ListRaids, JoinRaid, CallForHelp, UpdateRaid, ClaimReward};
const OnTimePasses onTimePasses {TellOfBlows};
const OnSample onSample {HelpSample, AnnounceEvent};

}  // namespace

}  // namespace server
