#include "protocol/Guilds.h"
#include "server/GameServer.h"
#include "server/people/Ranking.h"
#include "server/rules/Guild.h"

#include <benchmark/benchmark.h>

using namespace server;

namespace {

constexpr Habit kPoints {.Name = "Points", .Amount = 100};

Player Late() {
    return {MakeSample(Sample::Late), SampleTables(), kSampleTime};
}

}  // namespace

/// Twenty rows from the middle of a ranking of 1,000 or 10,000 people, with their teams and powers. Limit: 1 ms for a thousand.
static void PageOfARanking(benchmark::State& state) {
    Player player = Late();
    for (auto _ : state) {
        Ranking ranking(player, 50'000, kPoints, {}, player.Now, static_cast<uint32_t>(state.range()));
        Array<Ref<PVPRankingData>> rows;
        for (const Place& place : ranking.Page(ranking.Count() / 2, 20)) rows.Add(Show<PVPRankingData>(player, place.AccountId));
        benchmark::DoNotOptimize(rows);
    }
}
BENCHMARK(PageOfARanking)->Arg(1'000)->Arg(10'000)->Unit(benchmark::kMicrosecond);

/// The heroes and equipment of somebody whom nobody has looked at before. The first page of a ranking makes twenty of them.
static void SomebodyNew(benchmark::State& state) {
    Player player = Late();
    uint32_t number = kNeighbours;
    for (auto _ : state) benchmark::DoNotOptimize(PossessionsOf(player, PersonId(++number)).Power);
}
BENCHMARK(SomebodyNew)->Iterations(1'000)->Unit(benchmark::kMicrosecond);

/// Everything that the guild's window shows: its members, messages and seats. Limit: 1 ms.
static void GuildWithAllMembers(benchmark::State& state) {
    Player player = Late();
    for (auto _ : state) benchmark::DoNotOptimize(LoadGuild(player));
}
BENCHMARK(GuildWithAllMembers)->Unit(benchmark::kMicrosecond);

/// The first look in ten minutes, for which all guilds are ranked anew. Limit: a frame.
static void GuildAfterTenMinutes(benchmark::State& state) {
    Player player = Late();
    LoadGuild(player);
    for (auto _ : state) {
        player.Now = player.Now.AddMinutes(10);
        benchmark::DoNotOptimize(LoadGuild(player));
    }
}
BENCHMARK(GuildAfterTenMinutes)->Iterations(100)->Unit(benchmark::kMicrosecond);

/// The tables are read and the player is made before. Limit: the neighbours must not make it slower.
static void StartOfTheServer(benchmark::State& state) {
    Late();
    for (auto _ : state) GameServer server({.Player = Sample::Late});
}
BENCHMARK(StartOfTheServer)->Unit(benchmark::kMicrosecond)->UseRealTime();
