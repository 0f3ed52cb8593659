#include "libs/utilities/Utility.h"
#include "protocol/records/Rewards.h"
#include "rules/battle/BattleModel.h"
#include "rules/events/ActivityAdd.h"
#include "rules/pvp/PVPRows.h"

namespace game {

using ResultType = M2C_BattleEnd::ResultType;

void MergedItems::Add(uint32_t itemId, uint32_t amount) {
    auto same = std::ranges::find_if(_items, [&](const Ref<BaseItem>& item) { return item->ItemId == itemId; });
    if (same == _items.end()) {
        _items.Add(New<BaseItem>({.ItemId = itemId, .Amount = amount}));
    } else {
        (*same)->Amount += amount;
    }
}

void MergedItems::Add(const Array<Ref<BaseItem>>& items, float addRate) {
    for (const Ref<BaseItem>& item : items) {
        if (item) Add(item->ItemId, item->Amount + Utility::Truncate<uint32_t>(static_cast<float>(item->Amount) * addRate));
    }
}

MergedItems BattleEndReslutData::GetOrganizeItems(bool isFirstPass, float addDropAmountRate) const {
    MergedItems items;
    if (isFirstPass) items.Add(FirstPassItems);
    items.Add(MonsterDropItems, addDropAmountRate);
    items.Add(StageDropItems, addDropAmountRate);
    return items;
}

void GetStageDropItems(const GameSettingContext& settings, Row<StageSetting> stageXml, const ActivityAddStageAdd& stageAdd,
                       MergedItems& items) {
    if (!stageXml) return;
    Row<StageAreaSetting> area = settings.StageArea.Find(stageXml->AreaStage);
    const float amountRatio = stageAdd.Stage_Drop_Num_Ratio(area);
    for (const StageDropItem& item : stageXml->GetStageDropItems(stageAdd.Stage_Drop_Ratio(area))) {
        items.Add(item.ItemId, Utility::Truncate<uint32_t>(static_cast<float>(item.Amount) * amountRatio));
    }
}

BattleEndReslutData GetSkipBattleRewards(const GameSettingContext& settings, const Array<std::pair<Row<StageSetting>, uint32_t>>& stageInfo,
                                         const ActivityAddStageAdd& stageAdd, int32_t seed) {
    BattleEndReslutData rewards;
    MergedItems stageDrops, monsterDrops;
    for (const auto& [stage, monsterGroupId] : stageInfo) {
        if (!stage) continue;
        rewards.AddMoney += stage->Money;
        rewards.PlayerExp += stage->PlayerExp;
        GetStageDropItems(settings, stage, stageAdd, stageDrops);
        MersenneTwister random(seed);
        ++seed;
        const uint32_t group = monsterGroupId ? monsterGroupId : stage->MonsterGroup;
        for (const Ref<MonsterWave>& wave : MonsterWave::GenerateMonsterWave(settings, group)) {
            for (const Ref<CreateBattleMonster>& monster : wave->Monsters) {
                if (Ref<BaseItem> item = BattleUnit(settings, monster).DiceDropItem(random)) monsterDrops.Add({item});
            }
        }
    }
    rewards.StageDropItems = stageDrops.Items();
    rewards.MonsterDropItems = monsterDrops.Items();
    return rewards;
}

bool BattleModel::IsPVP3v3() const {
    if (Kind() != BattleKind::PVP) return false;
    Row<PVPSetSetting> set = _settings.PVPSets.Find(Parameter2());
    return set && set->BattleType == PVPBattleType::_3v3;
}

ResultType BattleModel::GetBattleEndResult() const {
    if (Result != RulingResult::Left_Win && Result != RulingResult::Right_Win) return ResultType::Runing;
    if (!IsPVP3v3()) return IsWin() ? ResultType::Win : ResultType::Lose;
    // The side with two won duels wins, whoever won the last one.
    const auto won = std::ranges::count_if(PVPWaveResult, [](int32_t duel) { return duel > 0; });
    const auto lost = PVPWaveResult.Count() - won;
    const bool isLost = IsWin() ? won < 2 : lost >= 2;
    return isLost ? ResultType::Lose : ResultType::Win;
}

uint8_t BattleModel::GetStageStar() const {
    const auto dead = std::ranges::count_if(LeftActionUnits, [](const Ref<BattleUnit>& unit) { return unit && !unit->IsAlive(); });
    return static_cast<uint8_t>(3 - std::min<ptrdiff_t>(dead, 2));
}

Array<Ref<BaseItem>> BattleModel::GetFirstPassAwards() const {
    MergedItems awards;
    if (IsWin() && _stageXml) {
        for (const StageDropItem& item : _stageXml->FirstPassItems) awards.Add(item.ItemId, item.Amount);
    }
    return awards.Items();
}

Array<Ref<BaseItem>> BattleModel::GetMonsterDropItems() {
    MergedItems drops;
    if (!IsWin()) return drops.Items();
    drops.Add(_dropItems);
    if (DropsAtEnd()) {
        for (const UnitWaveInfo& wave : RightWaves) {
            for (const Ref<BattleUnit>& unit : wave.Units) {
                if (Ref<BaseItem> item = unit->DiceDropItem(_battleSeed)) drops.Add({item});
            }
        }
    }
    return drops.Items();
}

Array<Ref<BaseItem>> BattleModel::GetStageDropItems(const ActivityAddStageAdd& stageAdd) const {
    MergedItems drops;
    if (IsWin()) game::GetStageDropItems(_settings, _stageXml, stageAdd, drops);
    return drops.Items();
}

BattleEndReslutData BattleModel::GetBattleEndReslutData(const ActivityAddStageAdd& stageAdd) {
    BattleEndReslutData end;
    end.Result = GetBattleEndResult();
    end.AddMoney = Money();
    end.PlayerExp = PlayerExp();
    end.FirstPassItems = GetFirstPassAwards();
    end.MonsterDropItems = GetMonsterDropItems();
    end.StageDropItems = GetStageDropItems(stageAdd);
    for (const UnitWaveInfo& wave : LeftWaves) end.Heros.AddRange(wave.Units);
    end.HeroWaves = LeftWaves;
    end.MonsterWaves = RightWaves;
    end.Rounds = Round;
    end.StageStar = GetStageStar();
    end.BossOtherDmg = BossOtherDmg;
    if (IsPVP3v3()) end.PVPWaveResult = PVPWaveResult;
    if (Kind() == BattleKind::Temple) SetTempleLeftWaveInfo();
    return end;
}

}  // namespace game
