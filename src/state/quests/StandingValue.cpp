#include "state/quests/StandingValue.h"

#include "core/Tables.h"
#include "rules/equips/EquipRows.h"
#include "rules/quests/HeroStanding.h"
#include "rules/quests/QuestRows.h"
#include "rules/stages/StageRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/Character.h"
#include "state/managers/CoinManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "state/managers/QuestManager.h"
#include "state/managers/StageManager.h"
#include "state/managers/TowerManager.h"

namespace game {

namespace {

template <class T, class F>
int64_t Sum(const Array<Ref<T>>& records, F value) {
    int64_t sum = 0;
    for (const Ref<T>& record : records) {
        if (record) sum += value(*record);
    }
    return sum;
}

int64_t CountStars(const GameSettingContext& tables) {
    return Sum(Service<StageManager>().Datas(), [&](const StageData& stage) {
        Row<StageSetting> row = tables.Stage.Find(stage.StageId);
        return row && row->PlayType == StagePlayType::Normal ? stage.Star : 0;
    });
}

int64_t CountBook(const GameSettingContext& tables, auto fits) {
    return Sum(Service<EquipManager>().BookDatas(), [&](const EquipBookData& entry) {
        Row<EquipSetting> row = tables.Equip.Find(entry.EquipId);
        return row && fits(*row);
    });
}

bool IsOfBookPart(EquipKind kind, uint32_t part) {
    constexpr uint32_t kWeapons = 1, kAccessories = 2, kAmulets = 3;
    if (part < kWeapons || part > kAmulets) return true;
    return part == (kind == EquipKind::Accessory ? kAccessories : kind == EquipKind::Amulet ? kAmulets : kWeapons);
}

int64_t CountAchievements(const GameSettingContext& tables) {
    return Sum(Service<QuestManager>().Datas(), [&](const QuestData& record) {
        Row<QuestSetting> row = record.IsGetAward ? tables.Quest.Find(record.QuestId) : nullptr;
        return row && !row->AchievementGet.IsEmpty();
    });
}

int64_t PlaysToday(StageTypeValue type, DateTime utcNow, TimeSpan refreshTimeSpan) {
    // The tables pair them by their order, not by their names.
    constexpr std::pair<StageTypeValue, ParameterDefine> kDailyAreas[] {
        {StageTypeValue::Exp_Stage, ParameterDefine::StageArea_Money},
        {StageTypeValue::Money_Stage, ParameterDefine::StageArea_Exp},
        {StageTypeValue::Equip_Stage, ParameterDefine::StageArea_Skill},
        {StageTypeValue::Skill_Stage, ParameterDefine::StageArea_Equip},
        {StageTypeValue::RoleGift_Stage, ParameterDefine::StageArea_RoleGift},
    };
    if (type == StageTypeValue::Expedition_Stage) return Service<ExpeditionManager>().UseTimes();
    int64_t plays = 0;
    for (auto [ofArea, parameter] : kDailyAreas) {
        if (type != ofArea && type != StageTypeValue::Daily_Stage) continue;
        if (Ref<StageAreaData> area = Service<StageManager>().GetAreaData(GetParameter<uint32_t>(parameter)))
            plays += StageManager::GetDailyUseTimes(area->DailyTimes, area->DailyUpdateTime, utcNow, refreshTimeSpan);
    }
    return plays;
}

int64_t Measure(const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan) {
    using enum QuestTargetType;
    const uint32_t target = quest.FinishTarget;
    switch (quest.TargetType) {
        case StageFinishTimes_WithCheckTarget: {
            Ref<StageData> stage = Service<StageManager>().GetData(target);
            return stage ? stage->WinTimes : 0;
        }
        case StageStarTimes: return CountStars(Tables());
        case PlayerLevel: return Service<Character>().Level();
        case LoginTotalDays: return Service<Character>().LoginDays();
        case MoneyHave: return Service<CoinManager>().Money();
        case ItemHave: return Service<ItemManager>().GetItemAmount(target);
        case BookEquipAmount: return CountBook(Tables(), [&](const EquipSetting& equip) { return IsOfBookPart(equip.Kind, target); });
        case BookEquipSeriesAmount: return CountBook(Tables(), [&](const EquipSetting& equip) { return equip.SeriesId == target; });
        case HaveAchievementAmount: return CountAchievements(Tables());
        case TowerPass: return Service<TowerManager>().GetTowerFloor(target);
        case TowerExPass: return Service<TowerManager>().GetTowerEXFloor(target);
        case DailyTypeStageTimes: return PlaysToday(quest.StageType(), utcNow, refreshTimeSpan);
        default: return HeroStanding(Tables(), Service<HeroManager>().Datas(), quest);
    }
}

}  // namespace

int32_t StandingValue(const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return static_cast<int32_t>(std::clamp<int64_t>(Measure(quest, utcNow, refreshTimeSpan), 0, std::numeric_limits<int32_t>::max()));
}

}  // namespace game
