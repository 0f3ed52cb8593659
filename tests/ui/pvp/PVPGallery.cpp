#include "core/Widgets.h"
#include "protocol/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "server/GameServer.h"
#include "tests/client/Gallery.h"
#include "tests/ui/pvp/PVPSamples.h"
#include "ui/pvp/PVPInfoWnds.h"
#include "ui/pvp/PVPRewardWnds.h"
#include "ui/pvp/PVPSelectWnd.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/pvp/reports/PVPSkipWnds.h"
#include "ui/pvp/reports/PVPVs3v3ReportWnd.h"
#include "ui/pvp/reports/PVPVsListWnd.h"
#include "ui/pvp/rivals/PVPRival3v3TeamWnd.h"

using namespace game;

static Ref<M2C_OpenWndLoadPVP> Load(SampleClient& client, uint32_t setId) {
    return client.Server.Ask(New<C2M_OpenWndLoadPVP>({.SetId = setId, .IsOpenWndLoad = true}));
}

static Array<PVPBattle> SomeBattles(SampleClient& client, uint32_t setId) {
    Array<PVPBattle> battles;
    for (const Ref<M2C_BattleEnd>& end : SkipSomeBattles(client, setId))
        battles.Add({end->PVPInfo->Report, end->PVPInfo->ReportClient, end->ShowGetResults});
    return battles;
}

static Row<PVPOverweightSetting> Bonus() {
    return Tables().PVPSettingRelation.GetPVPOverweightXmls(kDuelSet, PVPOverweightType::LoseTimes).Last();
}

GALLERY(PVPWnd, .Player = "late") {
    PVPWnd::Create(nullptr, kDuelSet, {});
}
GALLERY(PVPWnd_Bonus, .Player = "late") {
    client.Server.Change([](server::Player& player) {
        PVPPlayerData& record = *player.Get<M2C_LoadPVP>()->PlayerDatas.First();
        record.OverweightLoseCount = 5;
        record.OverweightLoseCountIndex = 1;
        record.OverweightUpdateTime = player.Now;
    });
    PVPWnd::Create(nullptr, kDuelSet, {});
}
GALLERY(PVPWnd_Relay, .Player = "late") {
    DefendRelay(client);
    PVPWnd::Create(nullptr, kRelaySet, {});
}
GALLERY(PVPSelectWnd, .Player = "late") {
    PVPSelectWnd::Create(PVPBattleType::_1v1);
}
GALLERY(PVPRival3v3TeamWnd, .Player = "late") {
    DefendRelay(client);
    const Ref<M2C_OpenWndLoadPVP> load = Load(client, kRelaySet);
    PVPRival3v3TeamWnd::Create({ArenaSet(kRelaySet), load->PlayerData}, load->Rivals.First(), {});
}
GALLERY(PVPVsListWnd, .Player = "late") {
    SkipSomeBattles(client, kDuelSet);
    client.Server.Advance(TimeSpan::Days(2));
    const auto log = client.Server.Ask(New<C2M_GetPVPReport>({.SetId = kDuelSet}));
    PVPVsListWnd::Create(ArenaSet(kDuelSet), log->Reports, log->ReportClients, {});
}
GALLERY(PVPVsListWnd_Empty) {
    PVPVsListWnd::Create(ArenaSet(kDuelSet), Empty, Empty, {});
}
GALLERY(PVPSkipResultWnd, .Player = "late") {
    DefendRelay(client);
    PVPSkipResultWnd::Create(ArenaSet(kRelaySet), SomeBattles(client, kRelaySet), {});
}
GALLERY(PVPVs3v3ReportWnd, .Player = "late") {
    DefendRelay(client);
    PVPVs3v3ReportWnd::Create(SomeBattles(client, kRelaySet).First());
}
GALLERY(PVPSkipWnd, .Player = "late") {
    PVPSkipWnd::Create(ArenaSet(kDuelSet)->BattleItemId, [] { return 5u; }, true, {});
}
GALLERY(PVPSkipReport, .Player = "late") {
    PVPSkipReport::Create(SkipSomeBattles(client, kDuelSet).Last(), {});
}
GALLERY(PVPSkipReport_Relay, .Player = "late") {
    DefendRelay(client);
    Ref<M2C_BattleEnd> end = SkipSomeBattles(client, kRelaySet).Last();
    end->PVPOverweightGetResults = end->ShowGetResults;
    PVPSkipReport::Create(end, {});
}
GALLERY(PVPSkipLoseShow) {
    PVPSkipLoseShow::Create({});
}
GALLERY(PVPRewardWnd, .Player = "late") {
    PVPRewardWnd::Create(kDuelSet, Load(client, kDuelSet)->PlayerData);
}
GALLERY(PVPEndAwardWnd, .Player = "late") {
    client.Server.Advance(TimeSpan::Days(7));
    client.Server.Ask(New<C2M_ClientLogin>({.ProtocolHash = server::GameServer::ProtocolHash()}));
    const Ref<M2C_OpenWndLoadPVP> load = Load(client, kDuelSet);
    PVPEndAwardWnd::Create(ArenaSet(kDuelSet), load->PlayerData, load->EndAward);
}
GALLERY(PVPEndAwardWnd_NewSeason) {
    PVPEndAwardWnd::Create(ArenaSet(kDuelSet), nullptr, New<PVPEndAward>());
    client.Settle();
    client.Click<PVPEndAwardWnd>("_nextBtn");
    client.Pass(1);
}
GALLERY(PVPScoreUpAwardWnd) {
    PVPScoreUpAwardWnd::Create(
        kDuelSet,
        New<PVPScoreUpInfo>(
            {.Score = 1010, .ScoreUpAward = New<ShowGetResult>({.ShowType = ShowGetType::Item, .ShowId = 102, .ShowAmount = 30})}),
        {});
}
GALLERY(PVPCheckBattleTimesWnd, .Player = "late") {
    PVPCheckBattleTimesWnd::Create(kDuelSet, Load(client, kDuelSet)->PlayerData, {});
}
GALLERY(PVPOverweightInfo) {
    PVPOverweightInfo::Create(Bonus());
}
