#include "core/prefs/PlayerPrefsManager.h"
#include "rules/account/AccountRows.h"
#include "server/GameServer.h"
#include "server/Player.h"
#include "tests/client/Gallery.h"
#include "ui/guild/GuildGetStikerWnd.h"
#include "ui/guild/GuildWarDesignationShow.h"

using namespace game;

GALLERY(GuildGetStikerWnd) {
    PlayerPrefsManager::SetGuildGetStikerNew({1, 3});
    GuildGetStikerWnd::CheckCreate();
}

GALLERY(GuildWarDesignationShow) {
    Array<GuildWarDesignationShow::Winner> winners;
    for (const char* name : {"Nettle", "Ann", "Old Tom", "Marigold", "Fern"}) {
        const auto number = static_cast<int32_t>(winners.Count() + 1);
        auto score = New<GuildWarPlayerScoreClient>();
        if (number == 2) score->AccountId = client.Server.Player().Id();
        score->DisplayName = name;
        score->MainHeroBookId = 10000 + number;
        winners.Add({score, DesignationType(number)});
    }
    GuildWarDesignationShow::Create(winners);
    client.Pass(0.6);
}
