// What heroes find around the bosses that a guild has beaten.

#include "rules/explores/ExploreProcess.h"
#include "server/rules/Explores.h"
#include "server/rules/War.h"

namespace server {
namespace {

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

const Rules rules {StartExplore, CancelExplore, SkipExplore, EndExplore};

}  // namespace
}  // namespace server
