#pragma once

#include "protocol/Battles.h"
#include "rules/battle/rounds/BattleRounds.h"

namespace game {

class ActivityAddStageAdd;
struct StageSetting;

/// A list of items that adds up the amounts of the same id.
class MergedItems {
public:
    /// `addRate` is a bonus on each amount, rounded down: 0.5 adds half.
    void Add(const Array<Ref<BaseItem>>& items, float addRate = 0);
    void Add(uint32_t itemId, uint32_t amount);
    const Array<Ref<BaseItem>>& Items() const& { return _items; }
    Array<Ref<BaseItem>> Items() && { return std::move(_items); }

private:
    Array<Ref<BaseItem>> _items = Empty;
};

struct BattleEndReslutData {
    M2C_BattleEnd::ResultType Result {};
    Array<int32_t> PVPWaveResult = Empty;  // 1 for each duel won, 0 for each lost
    uint32_t AddMoney = 0;
    uint32_t PlayerExp = 0;
    Array<Ref<BaseItem>> FirstPassItems = Empty;
    Array<Ref<BaseItem>> MonsterDropItems = Empty;
    Array<Ref<BaseItem>> StageDropItems = Empty;
    Array<Ref<BattleUnit>> Heros = Empty;  // of all the player's teams
    uint8_t StageStar = 1;
    Array<UnitWaveInfo> HeroWaves = Empty, MonsterWaves = Empty;
    int32_t Rounds = 0;
    int64_t BossOtherDmg = 0;

    /// All items in one list. `addDropAmountRate` is a bonus on what was dropped.
    MergedItems GetOrganizeItems(bool isFirstPass, float addDropAmountRate) const;
};

/// Draws what a stage drops, but not from the battle's generator: a replay can drop something else.
void GetStageDropItems(const GameSettingContext& settings, Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd,
                       MergedItems& items);

/// The rewards of stages that are skipped, each with its monster group, or 0 for the stage's own. Pass a different `seed` each time.
BattleEndReslutData GetSkipBattleRewards(const GameSettingContext& settings, const Array<std::pair<Row<StageSetting>, uint32_t>>& stageInfo,
                                         const ActivityAddStageAdd& stageAdd, int32_t seed);

}  // namespace game
