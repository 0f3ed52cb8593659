#include "tests/ui/battle/BattleClient.h"

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/WorkerPool.h"
#include "protocol/Arrives.h"
#include "protocol/DamageBattles.h"
#include "protocol/GuildWars.h"
#include "protocol/Raids.h"
#include "protocol/Teams.h"
#include "server/GameServer.h"
#include "server/rules/Battle.h"
#include "ui/battle/units/UnitControl.h"

namespace game {

namespace {

struct SampleRow {
    uint32_t Parameter1, Parameter2, Stage, Teams;
};

// In the order of `BattleKind`.
constexpr SampleRow kSamples[] {{10108, 0, 10108, 1}, {1005, 0, 71005, 1}, {1001, 0, 90101, 1}, {0, 2, 96002, 3}, {1, 1, 95001, 1},
                                {1, 0, 99001, 1},     {1, 0, 97701, 1},    {1, 0, 99500, 1},    {1, 0, 80001, 3}};

Ref<ProtocolBase> BeginReplyOf(SampleClient& client, const Ref<CreateBattleData>& data) {
    const Guid id = client.Server.Player().NewId();
    switch (data->Kind) {
        case BattleKind::GuildWar: {
            auto reply = New<M2C_CreateGuildWarBattle>(
                {.bossData = New<GuildWarBossData>(), .battleData = data, .raid = New<GuildWarBossRaidClient>()});
            reply->bossData->WarId = data->Parameter1;
            reply->bossData->SerialNo = data->Parameter2;
            reply->raid->Id = id;
            return reply;
        }
        case BattleKind::Raid: {
            auto reply =
                New<M2C_CreateRaid>({.result = M2C_CreateRaid::ResultType::Success, .raid = New<RaidClient>(), .battleData = data});
            reply->raid->Id = id;
            reply->raid->AccountId = client.Server.Player().Id();
            reply->raid->SettingId = data->Parameter1;
            return reply;
        }
        case BattleKind::ArriveBoss: return New<M2C_CreateArriveBossBattle>({.bossData = New<ArriveBossData>(), .battleData = data});
        case BattleKind::DamageBattle: return New<M2C_CreateDamageBattle>({.battleData = data});
        default: return nullptr;
    }
}

Text Describe(const BattleModel& model) {
    Text text = Format("result {0}, round {1}, wave {2}, draws {3}, duels", static_cast<int>(model.Result), model.Round, model.NowWave(),
                       BattleModel(model).Seed().Draws());
    for (int32_t duel : model.PVPWaveResult) text += Format(" {0}", duel);
    for (const auto* side : {&model.LeftWaves, &model.RightWaves}) {
        for (const UnitWaveInfo& wave : *side) {
            for (const Ref<BattleUnit>& unit : wave.Units) text += Format(" | {0} {1} {2}", unit->HP(), unit->ST(), unit->Buffs().Count());
        }
    }
    return text;
}

}  // namespace

BattleEntry StageBattle(SampleClient& client, uint32_t stageId) {
    const uint32_t team = client.Server.Player().Get<M2C_LoadTeam>()->Teams[0]->Team;
    const auto reply = client.Server.Ask(New<C2M_CreateBattle>({.Parameter1 = stageId, .Team = team}));
    if (!reply->Data) throw InvalidOperation(Format("The server refuses stage {0}: {1}", stageId, reply->Result));
    return {.Data = reply->Data};
}

Ref<HeroWave> SampleTeam(SampleClient& client, uint32_t first, uint32_t count) {
    server::Player& player = client.Server.Player();
    auto wave = New<HeroWave>();
    for (uint32_t i = 0; i < count && first + i < player.Heroes().Count(); ++i) {
        const Ref<CreateBattleHero> hero = server::MakeFighter(player, player.Heroes()[first + i]->UniqueId, {});
        hero->Position = static_cast<uint8_t>(i + 1);
        wave->Heros.Add(hero);
    }
    return wave;
}

BattleEntry SampleBattle(SampleClient& client, BattleKind kind, int32_t seed, uint32_t teams) {
    SampleRow row = kSamples[static_cast<size_t>(kind)];
    if (teams) row.Teams = teams;
    auto data = New<CreateBattleData>({.Seed = seed, .Kind = kind, .Parameter1 = row.Parameter1, .Parameter2 = row.Parameter2});
    const uint32_t size = row.Teams == 1 ? 5 : 3;
    for (uint32_t team = 0; team < row.Teams; ++team) data->HeroWaves.Add(SampleTeam(client, team * size, size));
    if (kind == BattleKind::PVP) {
        // The rival's teams are the player's own, in another order.
        for (uint32_t team = 0; team < row.Teams; ++team) {
            data->RivalWaves.Add(SampleTeam(client, (team + 1) % row.Teams * size, size));
            for (const Ref<CreateBattleHero>& rival : data->RivalWaves.Last()->Heros) {
                rival->Hero = New<HeroData>(*rival->Hero);
                rival->Hero->UniqueId = client.Server.Player().NewId();
            }
        }
    } else {
        data->MonsterWaves = MonsterWave::GenerateMonsterWave(Tables(), Tables().Stage.Find(row.Stage)->MonsterGroup);
    }
    return {.Data = data, .BeginReply = BeginReplyOf(client, data)};
}

void Weaken(const BattleEntry& entry) {
    for (const Ref<MonsterWave>& wave : entry.Data->MonsterWaves) {
        for (const Ref<CreateBattleMonster>& monster : wave->Monsters) monster->StartHP = 1;
    }
    for (const Ref<HeroWave>& team : entry.Data->RivalWaves) {
        for (const Ref<CreateBattleHero>& rival : team->Heros) rival->StartHP = 1;
    }
}

BattleEntry ShortBattle(SampleClient& client, BattleKind kind) {
    BattleEntry entry = SampleBattle(client, kind);
    Weaken(entry);
    return entry;
}

void BeginWithAce(const BattleEntry& entry) {
    CreateBattleHero& first = *entry.Data->HeroWaves[0]->Heros[0];
    first.StartST = 1000;
    first.Command = New<BattleUnitCommand>({.Custom = New<BattleUnitCommandCustom>({.useCustom = true})});
}

Handle<BattleWnd> OpenBattle(SampleClient& client, const BattleEntry& entry) {
    const Handle<BattleWnd> before = World::FindFirst<BattleWnd>();
    GData::PermanentControl->OpenBattle(entry);
    client.PassUntil([&] { return !before && World::FindFirst<BattleWnd>(); }, 3);
    return before ? nullptr : World::FindFirst<BattleWnd>();
}

void PassOpening(SampleClient& client, const Handle<BattleWnd>& wnd) {
    if (!client.PassUntil([&] { return wnd->IsInitialized(); }, 20)) throw InvalidOperation("The battle does not begin.");
}

void PlayToEnd(SampleClient& client, const Handle<BattleWnd>& wnd, double frame, const std::function<void()>& eachFrame) {
    constexpr double kLongestStep = 30;
    uint32_t steps = 0;
    for (double waited = 0; wnd->Model().Result == RulingResult::None; waited += frame) {
        if (steps != wnd->Model().BattleOrders.Count()) waited = 0;
        steps = wnd->Model().BattleOrders.Count();
        if (waited > kLongestStep) throw InvalidOperation(Format("The battle stands still after {0} steps.", steps));
        if (eachFrame) eachFrame();
        WorkerPool::Instance().WaitUntilIdle();
        client.Engine.Step(1, frame);
    }
}

Text RecordFaults(SampleClient& client, const BattleWnd& wnd) {
    const BattleModel& played = wnd.Model();
    BattleModel fresh(Tables(), played.BattleData());
    fresh.VerifyOrder(played.BattleOrders);
    Text faults = "";
    if (Describe(fresh) != Describe(played)) faults += "Played:   " + Describe(played) + "\nReplayed: " + Describe(fresh) + "\n";
    for (const auto* side : {&fresh.LeftActionUnits, &fresh.RightActionUnits}) {
        for (const Ref<BattleUnit>& unit : *side) {
            const Handle<UnitControl> view = unit ? wnd.GetUnitControl(unit->UniqueId) : nullptr;
            if (unit && (!view || view->ShownHP() != unit->HP() || view->ShowsModel() != unit->IsAlive())) {
                faults += Format("The screen does not show {0} with {1} HP.\n", unit->Name, unit->HP());
            }
        }
    }
    if (!server::Verify(client.Server.Player(), played.BattleData(), played.BattleOrders, played.Result == RulingResult::Left_Win)) {
        faults += "The server refuses the steps.\n";
    }
    return faults;
}

}  // namespace game
