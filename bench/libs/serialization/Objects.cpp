#include "Heroes.pb.h"
#include "libs/serialization/ObjectSerializer.h"
#include "libs/utilities/Values.h"

#include <benchmark/benchmark.h>

using namespace NX;

namespace {

struct HeroSkill {
    Guid UniqueId {};
    Guid HeroId {};
    uint32_t SkillId = 0;
    int Level = 1;
    int Proficiency = 0;
    RECORD(HeroSkill)
};
RECORD_FIELDS("Bench.HeroSkill", HeroSkill, UniqueId, HeroId, SkillId, Level, Proficiency)

struct HeroData {
    Guid UniqueId {};
    Guid AccountId {};
    uint32_t HeroId = 0;
    uint32_t Flag = 0;
    int Level = 1;
    int64_t Exp = 0;
    Array<Ref<HeroSkill>> Skills = Array<Ref<HeroSkill>>(0u);
    int FavorabilityLevel = 1, FavorabilityExp = 0, RankLevel = 1, RankLevelExp = 0, BreakthroughLevel = 0;
    uint32_t ExploreId = 0;
    DateTime LastGuildCrusadeBatteTime {};
    int Hp = 0, Atk = 0, Def = 0, Crit = 0, CritDamage = 0, HPRecoverAdd = 0, STRecoverAdd = 0, STAdd = 0, NegativeBuffHit = 0,
        AntiNegativeBuff = 0;
    Text ARMS_Add {};
    bool FaceMaskUse = false;
    int RankLevelForExOri = 0;
    RECORD(HeroData)
};
RECORD_FIELDS("Bench.HeroData", HeroData, UniqueId, AccountId, HeroId, Flag, Level, Exp, Skills, FavorabilityLevel, FavorabilityExp,
              RankLevel, RankLevelExp, BreakthroughLevel, ExploreId, LastGuildCrusadeBatteTime, Hp, Atk, Def, Crit, CritDamage,
              HPRecoverAdd, STRecoverAdd, STAdd, NegativeBuffHit, AntiNegativeBuff, ARMS_Add, FaceMaskUse, RankLevelForExOri)

struct HeroList {
    Array<Ref<HeroData>> Heros {};
    RECORD(HeroList)
};
RECORD_FIELDS("Bench.HeroList", HeroList, Heros)

constexpr uint32_t kHeroes = 500;
constexpr uint32_t kSkills = 4;

Guid IdOf(uint32_t number) {
    Guid id;
    for (uint8_t& byte : id.Bytes) byte = static_cast<uint8_t>(number = number * 1103515245 + 12345 >> 3);
    return id;
}

Ref<HeroList> MakeHeroes() {
    auto list = New<HeroList>();
    for (uint32_t i = 0; i < kHeroes; ++i) {
        int n = static_cast<int>(i);
        HeroData hero {
            .UniqueId = IdOf(i), .AccountId = IdOf(7), .HeroId = 1000 + i, .Flag = i % 8, .Level = 1 + n % 120, .Exp = n * 1234L};
        hero.FavorabilityLevel = 1 + n % 10;
        hero.FavorabilityExp = n * 17;
        hero.RankLevel = 1 + n % 6;
        hero.RankLevelExp = n * 3;
        hero.BreakthroughLevel = n % 5;
        hero.LastGuildCrusadeBatteTime = DateTime(638000000000000000 + n, DateTimeKind::Utc);
        for (int HeroData::* level : {&HeroData::Hp, &HeroData::Atk, &HeroData::Def, &HeroData::Crit, &HeroData::CritDamage})
            hero.*level = n % 30;
        hero.ARMS_Add = "1001#1002#1003";
        hero.FaceMaskUse = i % 2;
        for (uint32_t s = 0; s < kSkills; ++s) {
            hero.Skills.Add(New<HeroSkill>({IdOf(i * 4 + s), hero.UniqueId, 20000 + i * 4 + s, 1 + n % 10, n * 5}));
        }
        list->Heros.Add(New(hero));
    }
    return list;
}

std::string ToBytes(const Guid& id) {
    return {reinterpret_cast<const char*>(id.Bytes.data()), id.Bytes.size()};
}

bench::HeroList ToMessage(const HeroList& list) {
    bench::HeroList message;
    for (const Ref<HeroData>& hero : list.Heros) {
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
        to.set_hp_potential_level(hero->Hp);
        to.set_atk_potential_level(hero->Atk);
        to.set_def_potential_level(hero->Def);
        to.set_crit_potential_level(hero->Crit);
        to.set_crit_damage_potential_level(hero->CritDamage);
        to.set_arms_add(std::string(hero->ARMS_Add));
        to.set_face_mask_use(hero->FaceMaskUse);
        for (const Ref<HeroSkill>& skill : hero->Skills) {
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
    state.SetItemsProcessed(state.iterations() * kHeroes * (1 + kSkills));
    state.counters["bytes"] = static_cast<double>(bytes);
}

void HeroesWrite(benchmark::State& state) {
    const Serialization::ObjectSerializer serializer;
    const Ref<HeroList> heroes = MakeHeroes();
    for (auto _ : state) benchmark::DoNotOptimize(serializer.Serialize(heroes));
    Count(state, serializer.Serialize(heroes).Count());
}
BENCHMARK(HeroesWrite);

void HeroesWriteProtobuf(benchmark::State& state) {
    const bench::HeroList heroes = ToMessage(*MakeHeroes());
    for (auto _ : state) benchmark::DoNotOptimize(heroes.SerializeAsString());
    Count(state, heroes.ByteSizeLong());
}
BENCHMARK(HeroesWriteProtobuf);

void HeroesRead(benchmark::State& state) {
    const Serialization::ObjectSerializer serializer;
    const Bytes bytes = serializer.Serialize(MakeHeroes());
    for (auto _ : state) benchmark::DoNotOptimize(serializer.Deserialize(bytes));
    Count(state, bytes.Count());
}
BENCHMARK(HeroesRead);

void HeroesReadProtobuf(benchmark::State& state) {
    const std::string bytes = ToMessage(*MakeHeroes()).SerializeAsString();
    for (auto _ : state) {
        bench::HeroList heroes;
        benchmark::DoNotOptimize(heroes.ParseFromString(bytes));
    }
    Count(state, bytes.size());
}
BENCHMARK(HeroesReadProtobuf);

}  // namespace
