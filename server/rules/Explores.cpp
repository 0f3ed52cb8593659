#include "server/rules/Explores.h"

#include "protocol/Explores.h"
#include "rules/events/ActivityAdd.h"
#include "rules/explores/ExploreProcess.h"
#include "rules/explores/ExploreRuns.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "server/rules/Practice.h"
#include "settings/Percent.h"

namespace server {
namespace {

using enum ExploreProtocolResultType;

struct Trip {
    const ExploreSetting& Explore;
    ExploreData& Record;
};

Array<Ref<ExploreData>>& RecordsOf(Player& player) {
    return player.Get<M2C_LoadExplore>()->Datas;
}

Trip RunningTrip(Player& player, uint32_t exploreId) {
    const Trip trip {*Require(player.Tables.Explore.Find(exploreId), ExploreXmlNull),
                     *Require(Find(RecordsOf(player), &ExploreData::ExploreId, exploreId), DataNull)};
    Require(ExploreProcess::IsRuningExplore(trip.Record.StartTime), DataNotRuning);
    return trip;
}

void Book(Player& player, ExploreData& record, int32_t runs) {
    Require(runs >= 1, DataError);
    Require(!ExploreProcess::UseMaxReservationsAmount(player.Tables) ||
                runs <= player.Parameter<int32_t>(ParameterDefine::Explore_MaxReservationsAmount) - record.ReservationsAmount,
            OverMaxReservationsAmount);
    record.ReservationsAmount += runs;
    player.Count(QuestTargetType::ExploreStartTimes, runs);
}

void Send(Player& player, uint32_t exploreId, const Array<Guid>& heroes, int32_t runs) {
    const ExploreSetting& explore = *Require(player.Tables.Explore.Find(exploreId), ExploreXmlNull);
    ExploreData& record = *player.FindOrAdd(RecordsOf(player), &ExploreData::ExploreId, exploreId);
    Require(!ExploreProcess::IsRuningExplore(record.StartTime), DataIsRning);
    CheckParty(player, explore, heroes);
    Require(!IsOnExplore(player, heroes), HeroInOtherExplore);
    record.HeroIds = heroes;
    record.StartTime = player.Now;
    Book(player, record, runs);
}

bool Happens(float chance) {
    return static_cast<float>(Probability::GetRandomInt(0, 9999)) < chance * 10000;
}

uint32_t LuckOf(Player& player, RareType rare) {
    using enum ParameterDefine;
    return player.Parameter(rare == RareType::R    ? Explore_Hero_R_Add_Prob
                            : rare == RareType::SR ? Explore_Hero_SR_Add_Prob
                                                   : Explore_Hero_SSR_Add_Prob);
}

/// Grants the runs that are over, with `afterRun` after each. The others go on.
void Collect(Player& player, const Trip& trip, const auto& afterRun) {
    const ExploreRuns runs = ExploreRuns::At(player.Now, trip.Explore, trip.Record);
    Require(runs.Done > 0, DataNotEnd);
    const float ratio = player.EventBonuses().Explore_Award_Add_Ratio(trip.Explore.Id);
    for (int32_t i = 0; i < runs.Done; ++i) {
        const Ref<ExploreShowResult> run = GrantRun(player, trip.Explore, trip.Record.HeroIds, ratio);
        for (const Guid& id : trip.Record.HeroIds) {
            auto gain = Practise<ExploreShowAddProficiencyResult>(player, id, [&](uint32_t) { return trip.Explore.SkillProficiencyAdd; });
            if (gain) run->ShowAddProficiencyResult.Add(gain);
        }
        afterRun(run);
    }
    if (runs.AreAllDone()) return ComeHome(trip.Record);
    trip.Record.StartTime = runs.CurrentEnd - TimeSpan::Minutes(trip.Explore.CostTime);
    trip.Record.ReservationsAmount -= runs.Done;
}

void StartExplore(Player& player, const C2M_ExploreStart& request, M2C_ExploreStart&) {
    Send(player, request.ExploreId, request.HeroIds, request.ReservationsAmount);
}

void GoAll(Player& player, const C2M_ExploreGoAll& request, M2C_ExploreGoAll&) {
    for (const Ref<ExploreGoData>& party : request.Datas) Send(player, Require(party, DataError)->ExploreId, party->HeroIds, 1);
}

void AddReservations(Player& player, const C2M_ExploreAddReservationsAmount& request, M2C_ExploreAddReservationsAmount&) {
    const Trip trip = RunningTrip(player, request.ExploreId);
    Require(trip.Explore.IsOpen(player.Now), NotOpenOrClose);
    Require(ExploreRuns::At(player.Now, trip.Explore, trip.Record).Done == 0, DataError);
    Book(player, trip.Record, request.AddReservationsAmount);
}

void Cancel(Player& player, const C2M_ExploreCancel& request, M2C_ExploreCancel&) {
    ComeHome(RunningTrip(player, request.ExploreId).Record);
}

void Skip(Player& player, const C2M_ExploreSkip& request, M2C_ExploreSkip&) {
    Hasten(player, RunningTrip(player, request.ExploreId).Record, request.ItemId, request.Amount);
}

void EndExplore(Player& player, const C2M_ExploreEnd& request, M2C_ExploreEnd& reply) {
    const Trip trip = RunningTrip(player, request.ExploreId);
    reply.LastHeroIds = trip.Record.HeroIds;
    Collect(player, trip, [&](const Ref<ExploreShowResult>& run) {
        run->ShowResult.AddRange(std::exchange(player.Shown, {}));
        reply.ShowResult.Add(run);
    });
}

void GetAll(Player& player, const C2M_ExploreGetAll& request, M2C_ExploreGetAll& reply) {
    for (uint32_t id : request.ExploreIds) {
        Collect(player, RunningTrip(player, id),
                [&](const Ref<ExploreShowResult>& run) { reply.ShowAddProficiencyResult.AddRange(run->ShowAddProficiencyResult); });
    }
}

const Rules rules {StartExplore, GoAll, AddReservations, Cancel, Skip, EndExplore, GetAll};

}  // namespace

void CheckParty(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes) {
    Require(explore.IsOpen(player.Now), NotOpenOrClose);
    const auto hasPassed = [&](uint32_t id) { return player.HasPassed(id); };
    const auto hasHero = [&](uint32_t id) { return static_cast<bool>(player.Hero(id)); };
    const ExploreStanding standing {.HasPassed = hasPassed, .HasHero = hasHero, .Level = player.Account()->Level};
    Require(standing.Opens(explore), CondNotAchieved);
    Require(!heroes.IsEmpty() && std::cmp_less_equal(heroes.Count(), player.Get<M2C_LoadExplore>()->MaxExploreHeroAmount), DataError);
    for (const Guid& hero : heroes) {
        Require(player.Hero(hero), HeroNotExist);
        Require(std::ranges::count(heroes, hero) == 1, DataError);
    }
}

void Hasten(Player& player, IExploreData& record, uint32_t itemId, uint32_t amount) {
    const ItemSetting& item = *Require(player.Tables.Item.Find(itemId), No_Item_Xml);
    Require(item.ItemFeature == ItemFeature::ExploreSkip, Item_Not_ExploreSkip);
    Require(amount > 0, DataError);
    player.PayItem(item.Id, amount, ItemAmountNotEnough);
    record.StartTime = record.StartTime - TimeSpan::Minutes(int64_t {item.Parameter1} * amount);
}

void ComeHome(IExploreData& record) {
    record.HeroIds = Empty;
    record.StartTime = {};
    record.ReservationsAmount = 0;
}

bool IsOnExplore(Player& player, const Array<Guid>& heroes) {
    return ExploreProcess::IsHeroInExplore(RecordsOf(player), heroes);
}

ExploreFinds DrawFinds(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes, float ratio) {
    ExploreFinds finds;
    uint32_t luck = player.Parameter(ParameterDefine::Explore_Base_BigSuccess_Prob);
    float chanceAdded = 0;
    for (const Guid& id : heroes) {
        const Ref<HeroData> hero = player.Hero(id);
        if (!hero) continue;
        const HeroSetting& row = *player.Tables.Hero.Find(hero->HeroId);
        luck += LuckOf(player, row.Rare);
        if (!ExploreProcess::IsBonusAdd(&explore, player.Tables.HeroBook.Find(row.Id)->Element, row.Features)) continue;
        luck += player.Parameter(ParameterDefine::Explore_Base_Hero_Bonus_Add_Prob);
        chanceAdded += explore.DropRateAdd;
    }
    finds.IsBigSuccess = Happens(static_cast<float>(std::min(luck, player.Parameter(ParameterDefine::Explore_Max_Prob))) / 100);
    for (const ExploreDropItem& drop : explore.DropItems) {
        if (!Happens(drop.Probability + chanceAdded)) continue;
        finds.Items.Add({drop.ItemId, Scaled(drop.Amount * (finds.IsBigSuccess ? 2 : 1), ratio)});
    }
    return finds;
}

Ref<ExploreShowResult> GrantRun(Player& player, const IExploreSetting& explore, const Array<Guid>& heroes, float ratio) {
    const ExploreFinds finds = DrawFinds(player, explore, heroes, ratio);
    player.GrantItems(finds.Items);
    return New<ExploreShowResult>({.BigSuccess = finds.IsBigSuccess});
}

}  // namespace server
