#pragma once

#include "protocol/Battles.h"
#include "rules/battle/BattleRounds.h"

namespace game {

/// The outcome of a battle with its rewards.
struct BattleEndReslutData {
    M2C_BattleEnd::ResultType Result {};
    Array<int32_t> PVPWaveResult = Empty;  // 1 for each duel won, 0 for each lost
    uint32_t AddMoney = 0;
    uint32_t PlayerExp = 0;
    Array<Ref<BaseItem>> FirstPassItems = Empty;
    Array<Ref<BaseItem>> MonsterDropItems = Empty;
    Array<Ref<BaseItem>> StageDropItems = Empty;
    Array<Ref<BattleUnit>> Heros = Empty;  // of every left wave
    uint8_t StageStar = 1;
    Array<UnitWaveInfo> MonsterWaves = Empty;
    int64_t BossOtherDmg = 0;
};

}  // namespace game
