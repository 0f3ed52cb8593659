#include "core/Tables.h"
#include "protocol/Residents.h"
#include "rules/residents/ResidentRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ResidentManager.h"
#include "tests/client/TestClient.h"
#include "ui/home/EntryTips.h"
#include "ui/residents/ResidentFacts.h"

using namespace game;

namespace {

struct Rooms : TestClient {
    const DateTime Start = Server.Now();

    static const Array<Ref<HeroData>>& Heroes() { return Service<HeroManager>().Datas(); }
    void Stay(uint32_t room, const Array<Guid>& heroes) {
        Service<ResidentManager>().UpdateData(
            {New<ResidentData>({.ResidentId = room, .HeroIds = heroes, .StartTime = Start, .HeroInTime = Start})});
    }
    static Row<ResidentSetting> Room(uint32_t id) { return Tables().Resident.Find(id); }
};

}  // namespace

TEST_F(Rooms, AStayEarnsEveryHalfHourUpToItsLimit) {
    Stay(1, {Heroes()[0]->UniqueId});  // half an hour to the next change, and for each unit; 24 units at most
    struct Case {
        int Minutes, Count;
        bool CanSelect;
        Text Select, Award;
    };
    for (const Case& each : std::initializer_list<Case> {{0, 0, false, "0:30:00", ""},
                                                         {29, 0, false, "0:01:00", "0:01:00"},
                                                         {30, 1, true, "", "0:30:00"},
                                                         {12 * 60 + 5, 24, true, "", ""}}) {
        ObjBtnCDTimeSet timer;
        timer.SetTimeText(Room(1), Start + TimeSpan::Minutes(each.Minutes));
        EXPECT_EQ(timer.CanGetAwardCount, each.Count) << each.Minutes;
        EXPECT_EQ(timer.CanGetAward, each.Count > 0);
        EXPECT_EQ(timer.CanRunUpdate, each.Count < 24);
        EXPECT_EQ(timer.CanSelectHero, each.CanSelect);
        EXPECT_EQ(timer.SelectHeroCDTimeStr(), each.Select);
        EXPECT_EQ(timer.GetAwardCDTimeStr(), each.Award);
    }
    EXPECT_FALSE(EntryTips::Resident());
    Engine.Advance(0, 1800);
    EXPECT_TRUE(EntryTips::Resident());

    ObjBtnCDTimeSet idle;
    idle.SetTimeText(Room(2), Start);
    EXPECT_TRUE(idle.CanSelectHero && !idle.CanRunUpdate && !idle.CanGetAward);
}

TEST_F(Rooms, AHeroIsKeptOutByAnotherRoomOrByItsCondition) {
    const Ref<HeroData> hero = Heroes()[0];
    Stay(1, {hero->UniqueId});
    using Ban = std::pair<bool, Text>;
    EXPECT_EQ(ResidentFacts::IsHeroBan(hero->UniqueId, *Room(1)), Ban(false, ""));
    EXPECT_EQ(ResidentFacts::IsHeroBan(hero->UniqueId, *Room(2)), Ban(true, GetString(27056)));
    for (auto [condition, text] : {std::pair {ResidentHeroInCond::HeroLv, 27057u},
                                   {ResidentHeroInCond::HeroFavorability, 27058u},
                                   {ResidentHeroInCond::HeroRank, 27059u}}) {
        const ResidentSetting strict {.Id = 1, .HeroInCond = condition, .HeroInCondPar = 1000};
        EXPECT_EQ(ResidentFacts::IsHeroBan(hero->UniqueId, strict), Ban(true, FormatString(text, 1000)));
    }
    EXPECT_TRUE(ResidentFacts::IsHeroBan(Guid(), *Room(1)).first);
}

TEST_F(Rooms, TheBestGoFirstAndNobodyGoesTwice) {
    Stay(2, {Heroes()[0]->UniqueId});
    const Array<Ref<ResidentGoData>> plan = ResidentFacts::PlanGoAll({1, 999, 4});
    ASSERT_FALSE(plan.IsEmpty());
    EXPECT_EQ(plan[0]->ResidentId, 1u);
    EXPECT_EQ(plan[0]->HeroIds.Count(), Room(1)->InAmount);
    if (Service<HeroManager>().GetHero(10002)) EXPECT_EQ(Service<HeroManager>().GetHero(plan[0]->HeroIds[0])->HeroId, 10002u);
    std::set<Guid> sent {Heroes()[0]->UniqueId};
    for (const Ref<ResidentGoData>& party : plan) {
        for (const Guid& hero : party->HeroIds) EXPECT_TRUE(sent.insert(hero).second);
    }

    Server.Change([](server::Player& player) { player.Get<M2C_LoadResident>()->Datas = Empty; });
    const auto go = New<C2M_ResidentGoAll>({.Datas = {New<ResidentGoData>({.ResidentId = 1, .HeroIds = plan[0]->HeroIds})}});
    EXPECT_EQ(Server.Ask(go)->Result, ResidentProtocolResultType::Success);
    EXPECT_EQ(Server.Ask(go)->Result, ResidentProtocolResultType::DataNotEnd);
}

TEST_F(Rooms, TheLevelsThatHeroesGainThereCountForQuests) {
    constexpr uint32_t kHall = 1, kKitchen = 2, kRaiseLevels = 4154, kRaiseAffinity = 4062;
    const Guid guest = Heroes()[0]->UniqueId, cook = Heroes()[1]->UniqueId;
    Server.Change([&](server::Player& player) {
        player.Hero(cook)->Level = 1;
        player.Hero(guest)->FavorabilityLevel = 0;
        player.Get<M2C_LoadQuest>()->Datas = Empty;
        for (auto [room, hero] : {std::pair {kHall, guest}, {kKitchen, cook}}) {
            ResidentData& stay = *player.FindOrAdd(player.Get<M2C_LoadResident>()->Datas, &ResidentData::ResidentId, room);
            stay.HeroIds = {hero};
            stay.StartTime = stay.HeroInTime = player.Now.AddDays(-1);
        }
    });
    Server.Ask(New<C2M_ResidentGetAward>({.ResidentIds = {kHall, kKitchen}}));
    const auto count = [this](uint32_t quest) { return Server.Player().Quest(*Tables().Quest.Find(quest))->FinCount; };
    const int32_t level = Server.Player().Hero(cook)->Level, affinity = Server.Player().Hero(guest)->FavorabilityLevel;
    ASSERT_TRUE(level > 1 && affinity > 0);
    EXPECT_EQ(std::pair(count(kRaiseLevels), count(kRaiseAffinity)), std::pair(level - 1, affinity));
}
