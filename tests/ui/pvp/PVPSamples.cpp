#include "tests/ui/pvp/PVPSamples.h"

#include "core/Tables.h"
#include "libs/utilities/Json.h"
#include "protocol/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "server/GameServer.h"
#include "state/managers/HeroManager.h"

namespace game {

Ref<BattleEndPVPInfo> SampleResult(SampleClient&, uint32_t setId) {
    Array<ReportHero> heroes;
    for (uint32_t i = 0; const Ref<HeroData>& hero : Service<HeroManager>().Datas() | std::views::take(9)) {
        heroes.Add({.Wave = static_cast<int32_t>(i / 3 + 1), .Position = static_cast<uint8_t>(i % 3 + 1), .Hero = hero});
        ++i;
    }
    auto report = New<PVPReportData>({.SetId = setId, .Atker_Wave_Win = "[1,0,2]", .AtkerHeros = ToJson(heroes)});
    return New<BattleEndPVPInfo>(
        {.SetId = setId, .OldScore = 1185, .NewScore = 1210, .AddScore = 25, .WithBouns = true, .NewRank = 38, .Report = report});
}

Row<PVPSetSetting> ArenaSet(uint32_t setId) {
    return Tables().PVPSets.Find(setId);
}

void DefendRelay(SampleClient& client) {
    client.Server.Change([](server::Player& player) {
        auto team = New<PVPTeamData>({.UniqueId = player.NewId(), .AccountId = player.Id(), .SetId = kRelaySet});
        for (int32_t i = 0; i < 15; ++i) {
            team->Members.Add(New<PVPTeamMemberData>({.Id = player.NewId(),
                                                      .TeamId = team->UniqueId,
                                                      .Wave = i / 5 + 1,
                                                      .Position = static_cast<uint8_t>(i % 5 + 1),
                                                      .HeroId = player.Heroes()[i]->UniqueId}));
        }
        player.Get<M2C_LoadPVP>()->Teams.Add(team);
    });
    client.Settle();
}

Array<Ref<M2C_BattleEnd>> SkipSomeBattles(SampleClient& client, uint32_t setId) {
    Array<Ref<M2C_BattleEnd>> ends;
    client.Server.Ask(New<C2M_OpenWndLoadPVP>({.SetId = setId}));
    for (uint32_t rival = 1; rival <= 3; ++rival) {
        client.Server.Ask(New<C2M_CreateBattle>({.Kind = BattleKind::PVP, .Parameter1 = rival, .Parameter2 = setId}));
        ends.Add(client.Server.Ask(New<C2M_BattleEnd>({.Kind = BattleKind::PVP, .IsSkip = true})));
    }
    return ends;
}

}  // namespace game
