/*
 * Tests which half, difficulty and stage the event's stage window shows, and how a stage is fought
 * from it. The fixture copies the festival's row into Event and uses Win to set the stage records
 * on the server, so each test starts with none of its stages won. The choices are checked directly
 * on ArriveStagePlace and ArriveStages, and through the windows. Tests that need another start
 * time or no second half change a copy of the row, which leaves the tables as they are.
 */
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "protocol/Battles.h"
#include "rules/arrive/ArriveHalves.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "server/GameServer.h"
#include "tests/client/TestClient.h"
#include "ui/arrive/ArriveBrushMaterialWnd.h"
#include "ui/arrive/ArriveStageWnd.h"
#include "ui/arrive/ArriveStages.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/stages/StageInfoWnd.h"

using namespace game;

namespace {

using Half = ArriveBeforeAfterType;

constexpr uint32_t kFestivalStages = 1, kFirstStage = 97001, kLastNormalStage = 97004;

/// The festival of the sample world. At first, none of its stages is won.
struct EventStages : HomeClient {
    EventStages() {
        Event = *Tables().Arrive.Find(kFestivalStages);
        Win(0);
    }

    ArriveSetting Event;

    /// Leaves the festival with its stages won up to this id, and no others; 0 for none.
    void Win(uint32_t upTo) {
        Server.Change([upTo](server::Player& player) {
            for (Row<StageSetting> stage : player.Tables.Stage) {
                // The festival's stages share their thousands: 97001 / 1000 is 97. Other stages
                // keep their records.
                if (stage->Id / 1000 != kFirstStage / 1000) continue;
                StageData& record = *player.FindOrAdd(player.Get<M2C_LoadStage>()->Datas, &StageData::StageId, stage->Id);
                // The comparison gives 1 win or 0. Stages above the limit lose their wins and
                // stars, so a later call can also take wins away.
                record.WinTimes = stage->Id <= upTo;
                record.Star = stage->Id <= upTo ? 3 : 0;
            }
        });
        Settle();
    }
};

}  // namespace

TEST_F(EventStages, TheSecondHalfIsShownOnceItHasBegunAndTheFirstIsWon) {
    const DateTime before = server::kSampleTime.AddDays(-1), later = server::kSampleTime.AddDays(1);
    // The second half needs three things at once: the normal stages of the first half won to the
    // last, its start time passed, and areas of its own. Each of the other cases lacks one of
    // them.
    const struct {
        uint32_t WonUpTo;
        DateTime AfterStartTime;
        bool HasSecond;
        Half Shown;
    } cases[] {
        {0, before, true, Half::前半},
        {kLastNormalStage - 1, before, true, Half::前半},
        {kLastNormalStage, before, true, Half::後半},
        {kLastNormalStage, later, true, Half::前半},
        {kLastNormalStage, before, false, Half::前半},
    };
    for (const auto& c : cases) {
        Win(c.WonUpTo);
        ArriveSetting event = Event;
        event.AfterStartTime = c.AfterStartTime;
        if (!c.HasSecond) event.StageAreaNormalAfter = event.StageAreaHardAfter = event.StageAreaVeryHardAfter = 0;
        EXPECT_EQ(ArriveStagePlace::ForVisit(event, server::kSampleTime).Half, c.Shown) << c.WonUpTo;
    }
}

TEST_F(EventStages, ADifficultyThatTheEventLacksGivesWayToOneThatCanBePlayed) {
    const ArriveStages none, open = ArriveStages::Of(Event.StageAreaNormalBefore), locked = ArriveStages::Of(Event.StageAreaHardBefore);
    ASSERT_TRUE(locked.IsLocked());
    // A locked difficulty may stay chosen, but a missing one gives way: asked for 2, the choice
    // falls to 0, which can be played. If none can be played, there is no choice.
    EXPECT_EQ(ArriveStages::Choose({open, locked, none}, 1), 1u);
    EXPECT_EQ(ArriveStages::Choose({open, locked, none}, 2), 0u);
    EXPECT_EQ(ArriveStages::Choose({none, locked, none}, 0), std::nullopt);
}

TEST_F(EventStages, TheNewestPlayableStageIsInViewAndAfterABattleTheFoughtOne) {
    // With the first stage won, the second is the newest that can be played, at index 1 of its
    // area.
    Win(kFirstStage);
    ArriveStageWnd::Create(Tables().Arrive.Find(kFestivalStages));
    EXPECT_TRUE(Sees(StagePlay::StagesOf(Event.StageAreaNormalBefore)[1]->Chapter));
    Press("Hard");
    EXPECT_TRUE(Shown<AlertMessage>()) << "it tells what to win first";
    EXPECT_TRUE(Sees(Tables().Stage.Find(kFirstStage)->Chapter));

    const Row<StageSetting> fought = StagePlay::StagesOf(Event.StageAreaVeryHardAfter).First();
    // The fought stage goes before the newest playable one, even in another half and difficulty.
    ArriveStageWnd::Create(Tables().Arrive.Find(kFestivalStages), OpenStageMapInfo {.StageId = fought->Id});
    EXPECT_TRUE(Sees(fought->Chapter));
}

TEST_F(EventStages, TheSecondHalfSaysWhenItOpens) {
    static ArriveSetting event;  // rows outlive their windows
    event = Event;
    event.AfterStartTime = server::kSampleTime.AddDays(1);
    ArriveStageWnd::Create(&event);
    Click<ArriveStageWnd>("_afterMaskBtn");
    EXPECT_EQ(TextOf<AlertWnd>("_commentText"), FormatString(21189, "2026-06-11 12:00"));
}

TEST_F(EventStages, AStageIsFoughtFromItsInformation) {
    ArriveStageWnd::Create(Tables().Arrive.Find(kFestivalStages));
    // The list runs from the last stage to the first, so cell 3 of the four normal stages is
    // 97001, as the request below shows.
    Press(CellOf<ArriveStageWnd>("_scroller", 3));
    ASSERT_TRUE(Shown<StageInfoWnd>());
    // The refusal keeps the test out of the battle and must bring an alert.
    Server.Reply<C2M_CreateBattle>({.Result = CreateBattleResultType::StageArea_Close});
    Click<StageInfoWnd>("_goBattleBtn");
    EXPECT_EQ(Server.Last<C2M_CreateBattle>()->Parameter1, kFirstStage);
    EXPECT_TRUE(Shown<AlertWnd>());
}

TEST_F(EventStages, MaterialAreasOpenWhereTheBattleWas) {
    const Row<ArriveBrushMaterialSetting> hut = Tables().ArriveBrushMaterial.All().First();
    ArriveBrushMaterialWnd::Create(hut);
    EXPECT_EQ(TextOf<ArriveBrushMaterialWnd>("_areaTitle"), Tables().StageArea.Find(hut->AreaStageIds[0])->Name);
    const Row<StageSetting> fought = StagePlay::StagesOf(hut->AreaStageIds[1]).First();
    // The fought stage leads to its own area, here the second; without it, the window opens at the
    // first.
    ArriveBrushMaterialWnd::Create(hut, OpenStageMapInfo {.StageId = fought->Id});
    EXPECT_EQ(TextOf<ArriveBrushMaterialWnd>("_areaTitle"), Tables().StageArea.Find(hut->AreaStageIds[1])->Name);
}
