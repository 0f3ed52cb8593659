#include "protocol/Residents.h"

#include "rules/residents/ResidentProcess.h"
#include "server/Rule.h"

namespace server {
namespace {

using enum ResidentProtocolResultType;

Array<Ref<ResidentData>>& StaysOf(Player& player) {
    return player.Get<M2C_LoadResident>()->Datas;
}

bool IsRunning(const ResidentData& stay) {
    return stay.StartTime != DateTime();
}

void RequireOpen(Player& player, const ResidentSetting& room) {
    Require(room.Open, ResidentXmlNull);
    if (room.OpenCond == ResidentOpenCond::ClearStage) Require(player.HasPassed(room.OpenCondPar), StageNotClear);
    if (room.OpenCond == ResidentOpenCond::PlayerLevel) Require(player.HasLevel(room.OpenCondPar), PlayerLvNot);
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

/// What the former heroes have earned must be taken first.
void MoveIn(Player& player, uint32_t residentId, const Array<Guid>& heroIds) {
    const ResidentSetting& room = *Require(player.Tables.Resident.Find(residentId), ResidentXmlNull);
    RequireOpen(player, room);
    Require(!heroIds.IsEmpty(), DataError);
    Require(heroIds.Count() <= room.InAmount, HoroAmountOver);
    for (const Guid& heroId : heroIds) {
        Require(std::ranges::count(heroIds, heroId) == 1, DataError);
        RequireFit(player, room, heroId);
    }
    ResidentData& stay = *player.FindOrAdd(StaysOf(player), &ResidentData::ResidentId, residentId);
    if (IsRunning(stay)) {
        Require(player.Now >= ResidentProcess::GetChangeTime(room, stay.HeroInTime), DataNotEnd);
        Require(ResidentProcess::GetAwardCount(room, stay.StartTime, player.Now) == 0, DataNotEnd);
    }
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

const Rules rules {Start, GoAll};

}  // namespace
}  // namespace server
