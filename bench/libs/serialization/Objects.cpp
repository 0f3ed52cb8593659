#include "Heroes.pb.h"
#include "bench/LargeAccount.h"
#include "libs/serialization/ObjectSerializer.h"

#include <benchmark/benchmark.h>

using namespace NX;

namespace {

constexpr uint32_t kHeroes = 500;

std::string ToBytes(const Guid& id) {
    return {reinterpret_cast<const char*>(id.Bytes.data()), id.Bytes.size()};
}

bench::HeroList ToMessage(const protocol::M2C_LoadHero& list) {
    bench::HeroList message;
    for (const Ref<protocol::HeroData>& hero : list.Heros) {
        bench::HeroData& to = *message.add_heros();
        to.set_unique_id(ToBytes(hero->UniqueId));
        to.set_account_id(ToBytes(hero->AccountId));
        to.set_hero_id(hero->HeroId);
        to.set_flag(hero->Flag);
        to.set_level(hero->Level);
        to.set_exp(hero->Exp);
        to.set_favorability_level(hero->FavorabilityLevel);
        to.set_favorability_exp(hero->FavorabilityExp);
        to.set_rank_level(hero->RankLevel);
        to.set_rank_level_exp(hero->RankLevelExp);
        to.set_breakthrough_level(hero->BreakthroughLevel);
        to.set_last_guild_crusade_batte_time(hero->LastGuildCrusadeBatteTime.Ticks);
        to.set_hp_potential_level(hero->Hp_PotentialLevel);
        to.set_atk_potential_level(hero->Atk_PotentialLevel);
        to.set_def_potential_level(hero->Def_PotentialLevel);
        to.set_crit_potential_level(hero->Crit_PotentialLevel);
        to.set_crit_damage_potential_level(hero->CritDamage_PotentialLevel);
        to.set_arms_add(std::string(hero->ARMS_Add));
        to.set_face_mask_use(hero->FaceMaskUse);
        for (const Ref<protocol::HeroSkill>& skill : hero->Skills) {
            bench::HeroSkill& one = *to.add_skills();
            one.set_unique_id(ToBytes(skill->UniqueId));
            one.set_hero_unique_id(ToBytes(skill->HeroId));
            one.set_skill_id(skill->SkillId);
            one.set_level(skill->Level);
            one.set_proficiency(skill->Proficiency);
        }
    }
    return message;
}

void Count(benchmark::State& state, size_t bytes) {
    state.SetItemsProcessed(state.iterations() * kHeroes * (1 + bench::kSkillsOfAHero));
    state.counters["bytes"] = static_cast<double>(bytes);
}

void HeroesWrite(benchmark::State& state) {
    const Serialization::ObjectSerializer serializer;
    const auto heroes = bench::MakeHeroes(kHeroes);
    for (auto _ : state) benchmark::DoNotOptimize(serializer.Serialize(heroes));
    Count(state, serializer.Serialize(heroes).Count());
}
BENCHMARK(HeroesWrite);

void HeroesWriteProtobuf(benchmark::State& state) {
    const bench::HeroList heroes = ToMessage(*bench::MakeHeroes(kHeroes));
    for (auto _ : state) benchmark::DoNotOptimize(heroes.SerializeAsString());
    Count(state, heroes.ByteSizeLong());
}
BENCHMARK(HeroesWriteProtobuf);

void HeroesRead(benchmark::State& state) {
    const Serialization::ObjectSerializer serializer;
    const Bytes bytes = serializer.Serialize(bench::MakeHeroes(kHeroes));
    for (auto _ : state) benchmark::DoNotOptimize(serializer.Deserialize(bytes));
    Count(state, bytes.Count());
}
BENCHMARK(HeroesRead);

void HeroesReadProtobuf(benchmark::State& state) {
    const std::string bytes = ToMessage(*bench::MakeHeroes(kHeroes)).SerializeAsString();
    for (auto _ : state) {
        bench::HeroList heroes;
        benchmark::DoNotOptimize(heroes.ParseFromString(bytes));
    }
    Count(state, bytes.size());
}
BENCHMARK(HeroesReadProtobuf);

}  // namespace
