#include "protocol/Battles.h"
#include "protocol/DrawCards.h"
#include "protocol/MonthlyActivities.h"
#include "protocol/Shops.h"
#include "protocol/Teams.h"
#include "rules/battle/BattleModel.h"
#include "rules/heroes/HeroProcess.h"
#include "rules/heroes/HeroRows.h"
#include "server/Strength.h"
#include "tests/server/Asking.h"

#include <gtest/gtest.h>

// How far newcomers come in a month if they pay nothing, look in twice a day and spend what they get on the levels of one team. The server
// has the rules; here stand only the player's decisions.

namespace server {
namespace {

constexpr uint32_t kGift = 1, kRecruitment = 1001, kTenAtOnce = 2;  // banners, and a way to draw
constexpr uint32_t kDiaries[] {211, 212, 213};                      // they raise a hero's level
constexpr uint32_t kDiaryOffer = 1101, kBootsOffer = 1106;          // each Quick Battle takes a pair of boots
constexpr uint32_t kChains[] {40201, 40301, 20101, 10101};  // two training grounds, the hard story and the story, by their first stages

struct Newcomer : Asking<Sample::New> {
    using Asking::Asking;

    void PlayADay(int daysBefore) {
        for (int hours : {0, 10}) {
            Server.SetTime(kSampleTime + TimeSpan::Days(daysBefore) + TimeSpan::Hours(hours));
            LookIn();
        }
    }

    void LookIn() {
        Ask(C2M_ClientLogin {.ProtocolHash = GameServer::ProtocolHash()});
        Recruit();
        Shop();
        Train(ChooseTeam());
        for (uint32_t firstStage : kChains) PlayOn(firstStage);
        ClaimQuests();
    }

    void Recruit() {
        Ask(C2M_DrawCard {.DrawCardId = kGift, .SetId = 1});
        for (bool withInvitations : {true, false}) {
            const C2M_DrawCard draw {.DrawCardId = kRecruitment, .SetId = kTenAtOnce, .UseReplaceItem = withInvitations};
            while (Ask(draw)->Result == M2C_DrawCard::ResultType::Success) {
            }
        }
    }

    void Shop() {
        for (uint32_t offer : {kDiaryOffer, kBootsOffer}) Ask(C2M_BuyShopProduct {.ShopId = offer, .BuyAmount = 5});
    }

    /// Forms the team of the heroes with the highest levels; among equals, of the rarest.
    Array<Guid> ChooseTeam() {
        Player player = Server.Player();
        std::ranges::stable_sort(player.Heroes(), std::greater(), [&](const Ref<HeroData>& hero) {
            return std::pair(hero->Level, player.Tables.Hero.Find(hero->HeroId)->Rare);
        });
        player.Get<M2C_LoadTeam>()->Teams.Clear();
        FormTeam(player, kTeamSize);
        C2M_EditTeam edit {.Team = 1};
        Array<Guid> heroes;
        for (const Ref<TeamMemberData>& place : player.Get<M2C_LoadTeam>()->Teams.First()->Members) {
            edit.EditTeamDatas.Add(
                New<EditTeamData>({{}, place->Position, place->HeroId, place->EquipId1, place->EquipId2, place->EquipId3}));
            heroes.Add(place->HeroId);
        }
        Ask(edit);
        return heroes;
    }

    /// Gives each hero the same part of the diaries.
    void Train(const Array<Guid>& heroes) {
        for (uint32_t left = heroes.Count(); const Guid& id : heroes) {
            const HeroData& hero = *Server.Player().Hero(id);
            const bool isAtCap = hero.Level == HeroProcess::HeroMaxLevel(SampleTables(), hero.HeroId, hero.BreakthroughLevel);
            auto step = New<HeroStrengthenData>({.BreakthroughLevel = hero.BreakthroughLevel + isAtCap});
            for (uint32_t diary : kDiaries) {
                const uint32_t part = Server.Player().AmountOf(diary) / left;
                if (part > 0) step->Parameters.Add(New<HeroStrengthenParameter>({.ItemId = diary, .Data = part}));
            }
            Ask(C2M_HeroStrengthen {.HeroId = id, .Datas = {step}});
            --left;
        }
    }

    /// Plays on until a stage is lost or closed. Then Quick Battles repeat the last one that was won with all stars, three at a time, as
    /// long as boots, tries and stamina allow three.
    void PlayOn(uint32_t stage) {
        uint32_t best = 0;
        while (stage != 0 && (Server.Player().HasPassed(stage) || Pass(stage))) {
            if (Server.Player().Stage(stage)->Star == 3) best = stage;
            stage = SampleTables().Stage.Find(stage)->NextStage;
        }
        while (best != 0 && Ask(C2M_FastPass {.StageId = best, .Times = 3})->UpdateStage) {
        }
    }

    bool Pass(uint32_t stage) {
        if (SampleTables().Stage.Find(stage)->PlayType == StagePlayType::Story)
            return Ask(C2M_StageStoryRead {.StageId = stage})->Result == M2C_StageStoryRead::ResultType::Success;
        const auto begun = Ask(C2M_CreateBattle {.Parameter1 = stage, .Team = 1});
        if (begun->Result != CreateBattleResultType::Success) return false;
        BattleModel battle(SampleTables(), begun->Data);
        battle.SimulateBattle();
        const bool isWon = battle.GetBattleEndResult() == M2C_BattleEnd::ResultType::Win;
        Ask(C2M_BattleEnd {.IsWin = isWon, .Orders = battle.BattleOrders});
        return Server.Player().HasPassed(stage);
    }

    void ClaimQuests() {
        C2M_GetQuestReward claim;
        for (const Ref<QuestData>& quest : Server.Player().Get<M2C_LoadQuest>()->Datas) {
            const QuestSetting& row = *SampleTables().Quest.Find(quest->QuestId);
            const bool isForAll = row.PlaceType == QuestPlaceType::Normal || row.PlaceType == QuestPlaceType::None;
            if (isForAll && !quest->IsGetAward && quest->FinCount >= row.FinishNum) claim.QuestIds.Add(row.Id);
        }
        if (!claim.QuestIds.IsEmpty()) EXPECT_EQ(Ask(claim)->Result, M2C_GetQuestReward::ResultType::Success);
    }
};

/// How many stages of the main story were won.
int64_t StoryOf(Player& player) {
    return std::ranges::count_if(player.Get<M2C_LoadStage>()->Datas, [&](const Ref<StageData>& stage) {
        return player.Tables.StageArea.Find(player.Tables.Stage.Find(stage->StageId)->AreaStage)->AreaType == StageAreaType::Main;
    });
}

/// The level of the season's pass.
int64_t PassOf(Player& player) {
    constexpr uint32_t kSeason = 1;
    const auto pass = Find(player.Get<M2C_LoadMonthlyActivity>()->Datas, &MonthlyActivityClient::SettingId, kSeason);
    return pass ? pass->Level : 0;
}

/// Wide enough for the sample world to be tuned, too narrow for a rule that goes wrong.
struct Between {
    int64_t Least, Most;
};
constexpr struct {
    int Day;
    std::string_view News;
    Between Level, Story, Heroes, HighestLevel, Pass;
} kEvenings[] {
    {1, "Off to the lake.", {6, 7}, {11, 23}, {8, 14}, {10, 14}, {0, 1}},
    {3, "The story has a happy end.", {8, 10}, {24, 31}, {14, 23}, {16, 21}, {1, 2}},
    {7, "The hard stages are hard.", {11, 13}, {28, 33}, {15, 25}, {18, 23}, {3, 6}},
    {14, "Two weeks of training.", {14, 17}, {30, 35}, {16, 26}, {20, 26}, {7, 11}},
    {30, "The end of the month.", {19, 23}, {32, 39}, {18, 27}, {24, 32}, {15, 21}},
};

/// One player's luck says little, and a new hero in the pool changes everybody's. So the one in the middle counts.
TEST(FirstMonth, GoesAsPlanned) {
    Newcomer players[] {Newcomer(1), Newcomer(2), Newcomer(3)};
    auto expect = [&](std::string_view what, const Between& usual, int64_t (*measure)(Player&)) {
        std::vector<int64_t> seen;
        for (Newcomer& newcomer : players) seen.push_back(measure(newcomer.Server.Player()));
        std::ranges::sort(seen);
        const int64_t middle = seen[seen.size() / 2];
        EXPECT_TRUE(middle >= usual.Least && middle <= usual.Most)
            << what << ' ' << middle << " instead of " << usual.Least << " to " << usual.Most;
    };
    int days = 0;
    for (const auto& evening : kEvenings) {
        for (; days < evening.Day; ++days) {
            for (Newcomer& newcomer : players) newcomer.PlayADay(days);
        }
        SCOPED_TRACE(Format("Day {0}: {1}", evening.Day, evening.News));
        expect("Level", evening.Level, [](Player& player) -> int64_t { return player.Account()->Level; });
        expect("Story", evening.Story, StoryOf);
        expect("Heroes", evening.Heroes, [](Player& player) -> int64_t { return player.Heroes().Count(); });
        expect("Pass", evening.Pass, PassOf);
        expect("Highest level", evening.HighestLevel,
               [](Player& player) -> int64_t { return std::ranges::max(player.Heroes(), {}, &HeroData::Level)->Level; });
    }
}

}  // namespace
}  // namespace server
