#pragma once

#include "rules/stages/StageProcess.h"
#include "server/rules/Battle.h"

// For the modes whose teams stand in several waves.

namespace server {

/// The waves that have a hero, in their order.
template <class Member>
Array<Ref<HeroWave>> MakeHeroWaves(Player& player, const Array<Ref<Member>>& members) {
    std::map<int32_t, Array<Ref<Member>>> byWave;
    for (const Ref<Member>& member : members) byWave[member->Wave].Add(member);
    Array<Ref<HeroWave>> waves = Empty;
    for (const auto& ofWave : byWave | std::views::values) {
        if (Ref<HeroWave> wave = MakeHeroWave(player, ofWave); !wave->Heros.IsEmpty()) waves.Add(wave);
    }
    return waves;
}

/// Refuses unless there are heroes, and they suit the stage.
inline void CheckHeroes(Player& player, const StageSetting& stage, const Array<Ref<HeroWave>>& waves, Refusal barred, Refusal missing) {
    Array<uint32_t> heroIds;
    for (const Ref<HeroWave>& wave : waves) {
        for (const Ref<CreateBattleHero>& hero : wave->Heros) heroIds.Add(hero->Hero->HeroId);
    }
    Require(!heroIds.IsEmpty(), CreateBattleResultType::Team_Has_No_Hero);
    for (uint32_t heroId : heroIds) Require(StageProcess::HeroCanInStage(player.Tables, stage, heroId), barred);
    Require(StageProcess::CheckNeedHerosHave(stage, heroIds), missing);
}

/// The stage's rewards, with the first ones if the reply says that it is the first pass.
inline void GrantWin(Player& player, const StageSetting& stage, const BattleEndReslutData& end, M2C_BattleEnd& reply) {
    const StageGains gains = GrantStageRewards(player, stage, end, reply.IsFirstPass);
    reply.AddMoney = gains.Money;
    reply.AddPlayerExp = gains.Exp;
}

}  // namespace server
