#include "core/Tables.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/events/VoteRows.h"
#include "server/GameServer.h"
#include "tests/client/Gallery.h"
#include "tests/ui/home/HomeSamples.h"
#include "ui/quests/ArriveQuestWnd.h"
#include "ui/quests/DailyCount.h"
#include "ui/quests/QuestWnd.h"
#include "ui/quests/VoteQuestWnd.h"

using namespace game;

GALLERY(QuestWnd) {
    client.Server.Change([](server::Player& player) {
        TurnEverythingOn(player);
        for (uint32_t id : {1005, 1006, 1007, 1008}) player.GrantAchievement(id);
    });
    client.Settle();
    QuestWnd::Create();
}

GALLERY(QuestWnd_Achievements, .Player = "late") {
    QuestWnd::Create(QuestWnd::Tab::Achievement);
}

GALLERY(QuestDailyCountShowAwardWnd) {
    QuestDailyCountShowAwardWnd::Create();
}

GALLERY(ArriveQuestWnd) {
    ArriveQuestWnd::Create(Tables().Arrive.Find(1), {});
    client.Press("_heroBtn");
    client.Pass(2);
}

GALLERY(VoteQuestWnd) {
    VoteQuestWnd::Create(Tables().VoteSetSettings.Find(1), {});
}
