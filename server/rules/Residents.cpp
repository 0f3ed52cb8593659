#include "protocol/Residents.h"

#include "libs/utilities/Probability.h"
#include "rules/heroes/HeroGrowth.h"
#include "rules/residents/ResidentProcess.h"
#include "server/Samples.h"

namespace server {
namespace {

using enum ResidentProtocolResultType;

Array<Ref<ResidentData>>& StaysOf(Player& player) {
    return player.Get<M2C_LoadResident>()->Datas;
}

bool IsRunning(const ResidentData& stay) {
    return stay.StartTime != DateTime();
}

const ResidentSetting& ReachedRoom(Player& player, uint32_t residentId) {
    const ResidentSetting& room = *Require(player.Tables.Resident.Find(residentId), ResidentXmlNull);
    Require(room.Open, ResidentXmlNull);
    if (room.OpenCond == ResidentOpenCond::ClearStage) Require(player.HasPassed(room.OpenCondPar), StageNotClear);
    if (room.OpenCond == ResidentOpenCond::PlayerLevel) Require(player.HasLevel(room.OpenCondPar), PlayerLvNot);
    return room;
}

void RequireOpen(Player& player, const ResidentSetting& room) {
    // Paying for a room adds its record.
    if (room.OpenNeedMoney > 0) Require(Find(StaysOf(player), &ResidentData::ResidentId, room.Id), NeedMoneyOpen);
}

void RequireFit(Player& player, const ResidentSetting& room, const Guid& heroId) {
    const HeroData& hero = *Require(player.Hero(heroId), HeroNotExist);
    constexpr std::pair<ResidentHeroInCond, ResidentProtocolResultType> kRefusals[] {
        {ResidentHeroInCond::HeroLv, HeroLvNot},
        {ResidentHeroInCond::HeroFavorability, HeroFavorabilityNot},
        {ResidentHeroInCond::HeroRank, HeroRankNot}};
    for (auto [condition, refusal] : kRefusals) Require(room.HeroInCond != condition || ResidentProcess::CanEnter(room, hero), refusal);
    for (const Ref<ResidentData>& stay : StaysOf(player))
        Require(!IsRunning(*stay) || stay->ResidentId == room.Id || !stay->HeroIds.Contains(heroId), HeroInOtherResident);
}

/// Heroes have to stay for a while, and until what they have earned is taken.
void RequireEnd(const Player& player, const ResidentSetting& room, const ResidentData& stay) {
    Require(player.Now >= ResidentProcess::GetChangeTime(room, stay.HeroInTime), DataNotEnd);
    Require(ResidentProcess::GetAwardCount(room, stay.StartTime, player.Now) == 0, DataNotEnd);
}

void MoveIn(Player& player, uint32_t residentId, const Array<Guid>& heroIds) {
    const ResidentSetting& room = ReachedRoom(player, residentId);
    RequireOpen(player, room);
    Require(!heroIds.IsEmpty(), DataError);
    Require(heroIds.Count() <= room.InAmount, HoroAmountOver);
    for (const Guid& heroId : heroIds) {
        Require(std::ranges::count(heroIds, heroId) == 1, DataError);
        RequireFit(player, room, heroId);
    }
    ResidentData& stay = *player.FindOrAdd(StaysOf(player), &ResidentData::ResidentId, residentId);
    if (IsRunning(stay)) RequireEnd(player, room, stay);
    stay.HeroIds = heroIds;
    stay.StartTime = stay.HeroInTime = player.Now;
    player.Count(QuestTargetType::ResidentStartTimes);
}

void Start(Player& player, const C2M_ResidentStart& request, M2C_ResidentStart&) {
    MoveIn(player, request.ResidentId, request.HeroIds);
}

void GoAll(Player& player, const C2M_ResidentGoAll& request, M2C_ResidentGoAll&) {
    for (const Ref<ResidentGoData>& party : request.Datas) MoveIn(player, Require(party, DataError)->ResidentId, party->HeroIds);
}

void Open(Player& player, const C2M_ResidentOpen& request, M2C_ResidentOpen&) {
    const ResidentSetting& room = ReachedRoom(player, request.ResidentId);
    Require(!Find(StaysOf(player), &ResidentData::ResidentId, room.Id), DataError);
    player.PayMoney(room.OpenNeedMoney, NoEnoughMoney);
    player.FindOrAdd(StaysOf(player), &ResidentData::ResidentId, room.Id);
}

ResidentData& RunningStay(Player& player, uint32_t residentId) {
    ResidentData& stay = *Require(Find(StaysOf(player), &ResidentData::ResidentId, residentId), DataNull);
    Require(IsRunning(stay), DataNotRuning);
    return stay;
}

void Cancel(Player& player, const C2M_ResidentCancel& request, M2C_ResidentCancel&) {
    ResidentData& stay = RunningStay(player, request.ResidentId);
    RequireEnd(player, *Require(player.Tables.Resident.Find(stay.ResidentId), ResidentXmlNull), stay);
    stay.HeroIds = Empty;
    stay.StartTime = stay.HeroInTime = {};
}

/// In how many of the tries a chance in percent comes true.
uint32_t Hits(uint32_t tries, uint32_t percent) {
    uint32_t hits = 0;
    for (uint32_t i = 0; i < tries; ++i) {
        if (std::cmp_less_equal(Probability::GetRandomInt(1, 100), percent)) ++hits;
    }
    return hits;
}

/// Adds the experience, and returns it; -1 for a hero who can gain no more.
int64_t Raise(Player& player, HeroData& hero, HeroStrengthenKind kind, int64_t exp) {
    if (exp == 0) return 0;
    if (HeroGrowth(player.Tables, kind).IsAtCap(hero)) return -1;
    player.GrantHeroExp(hero, kind, exp);
    return exp;
}

Ref<ResidentHeroResult> Teach(Player& player, const ResidentSetting& room, HeroData& hero, uint32_t times) {
    auto result = New<ResidentHeroResult>({.HeroXid = hero.HeroId, .OldLv = hero.Level, .OldFavorabilityLv = hero.FavorabilityLevel});
    int64_t exp = int64_t {room.GetHeroExp} * times, favorability = int64_t {room.GetHeroFavorability} * times;
    for (const HeroAddPar& bonus : room.HeroAddPars) {
        const uint32_t hits = bonus.HeroId == hero.HeroId ? Hits(times, bonus.Probability) : 0;
        exp += int64_t {bonus.Exp} * hits;
        favorability += int64_t {bonus.Favorability} * hits;
        result->BonusAdd |= hits > 0;
    }
    result->AddExp = Raise(player, hero, HeroStrengthenKind::Level, exp);
    result->AddFavorability = Raise(player, hero, HeroStrengthenKind::Favorability, favorability);
    return result;
}

void GrantWages(Player& player, const ResidentSetting& room, const Array<uint32_t>& heroes, uint32_t times) {
    auto grant = [&](const ItemDrop& drop, uint32_t count) {
        if (count > 0) player.GrantItem(drop.ItemId, drop.ItemAmount * count);
    };
    player.GrantMoney(room.GetMoney * times);
    for (const ItemDrop& drop : room.ItemDrops) grant(drop, times);
    for (const ItemDrop& drop : room.ItemProbDrops) grant(drop, Hits(times, drop.Probability));
    for (const ItemDrop& drop : room.HeroItemProbDrops) {
        if (heroes.Contains(drop.HeroId)) grant(drop, Hits(times, drop.Probability));
    }
}

void GetAward(Player& player, const C2M_ResidentGetAward& request, M2C_ResidentGetAward& reply) {
    Require(!request.ResidentIds.IsEmpty(), DataError);
    for (uint32_t id : request.ResidentIds) {
        ResidentData& stay = RunningStay(player, id);
        const ResidentSetting& room = *Require(player.Tables.Resident.Find(id), ResidentXmlNull);
        const uint32_t times = ResidentProcess::GetAwardCount(room, stay.StartTime, player.Now);
        Require(times > 0, DataNotEnd);
        auto report = New<ResidentShowResult>({.ResidentId = id, .ProcessCount = times});
        Array<uint32_t> heroes;
        for (const Guid& heroId : stay.HeroIds) {
            const Ref<HeroData> hero = player.Hero(heroId);
            if (!hero) continue;
            heroes.Add(hero->HeroId);
            report->ShowHeroResult.Add(Teach(player, room, *hero, times));
        }
        GrantWages(player, room, heroes, times);
        // Time that counts towards the next award is kept, unless the room was full.
        stay.StartTime = times < room.GetAwardTimeUnitLimit ? ResidentProcess::GetAwardTime(room, stay.StartTime, times) : player.Now;
        reply.ResidentShowResult.Add(report);
    }
}

/// The late player has every room, and somebody in each.
void MoveInSample(Player& player, Sample sample) {
    if (!HasOpenedAll(sample)) return;
    Array<Ref<HeroData>> homeless = player.Heroes();
    int32_t minutes = 10;
    for (Row<ResidentSetting> room : player.Tables.Resident) {
        ResidentData& stay = *player.FindOrAdd(StaysOf(player), &ResidentData::ResidentId, room->Id);
        for (uint32_t i = 0; i < homeless.Count() && stay.HeroIds.Count() < room->InAmount;) {
            if (!ResidentProcess::CanEnter(*room, *homeless[i])) {
                ++i;
                continue;
            }
            stay.HeroIds.Add(homeless[i]->UniqueId);
            homeless.RemoveAt(i);
        }
        if (stay.HeroIds.IsEmpty()) continue;
        stay.StartTime = stay.HeroInTime = player.Now.AddMinutes(-minutes);
        minutes = minutes * 2 % 125;
    }
}

const Rules rules {Open, Start, GoAll, Cancel, GetAward};
const OnSample onSample {MoveInSample};

}  // namespace
}  // namespace server
