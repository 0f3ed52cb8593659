#pragma once

#include "protocol/Battles.h"
#include "rules/battle/rounds/BattleRounds.h"

namespace game {

class ActivityAddStageAdd;
struct StageSetting;

/// Items with one entry for each id, in the order in which the ids came first.
class MergedItems {
public:
    /// `addRate` adds a share of the amount, rounded down.
    void Add(const Array<Ref<BaseItem>>& items, float addRate = 0);
    void Add(uint32_t itemId, uint32_t amount);
    const Array<Ref<BaseItem>>& Items() const& { return _items; }
    Array<Ref<BaseItem>> Items() && { return std::move(_items); }

private:
    Array<Ref<BaseItem>> _items = Empty;
};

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
    Array<UnitWaveInfo> HeroWaves = Empty, MonsterWaves = Empty;
    int32_t Rounds = 0;
    int64_t BossOtherDmg = 0;

    /// All rewards together. The rate raises what was dropped.
    MergedItems GetOrganizeItems(bool isFirstPass, float addDropAmountRate) const;
};

/// Rolls what a stage drops. These rolls are no part of the battle, so a replay rolls anew.
void GetStageDropItems(const GameSettingContext& settings, Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd,
                       MergedItems& items);

/// The rewards of battles that are passed without a fight: stages, each with its monster group, or 0 for the stage's own. `seed` is to
/// differ each time.
BattleEndReslutData GetSkipBattleRewards(const GameSettingContext& settings, const Array<std::pair<Row<StageSetting>, uint32_t>>& stageInfo,
                                         const ActivityAddStageAdd& stageAdd, int32_t seed);

}  // namespace game
