/*
 * Works out how far a player already is in quests that ask for a state. `StandingIn` limits the
 * result of `Measure`, which chooses by the quest's type and reads the records through the virtual
 * accessors of the derived class. Types that `Measure` does not list go on to `HeroStanding`,
 * which gives 0 for those it does not know either. Nothing is kept between calls, so the answer
 * follows the current records and the time passed in.
 */
#include "rules/quests/Holdings.h"

#include "rules/equips/EquipRows.h"
#include "rules/quests/HeroStanding.h"
#include "rules/stages/StageProcess.h"
#include "rules/stages/StageRows.h"
#include "settings/GameSettingContext.h"
#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

namespace {

using namespace protocol;

// Skips null records, so the functions passed as `value` can take a reference without checking.
// They may return a number to add or a bool to count.
template <class T, class F>
int64_t Sum(const Array<Ref<T>>& records, F value) {
    int64_t sum = 0;
    for (const Ref<T>& record : records) {
        if (record) sum += value(*record);
    }
    return sum;
}

// Part 1 is whatever is neither accessory nor amulet, so a new kind of equipment falls into it. A
// part outside 1 to 3, such as 0, accepts every kind.
bool IsOfBookPart(EquipKind kind, uint32_t part) {
    const bool isAccessory = kind == EquipKind::Accessory, isAmulet = kind == EquipKind::Amulet;
    switch (part) {
        case 1: return !isAccessory && !isAmulet;
        case 2: return isAccessory;
        case 3: return isAmulet;
        default: return true;
    }
}

}  // namespace

int32_t Holdings::StandingIn(const GameSettingContext& tables, const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    const int64_t value = Measure(tables, quest, utcNow, refreshTimeSpan);
    // Limits before narrowing, as the cast alone would not keep a large value: 3,000,000,000
    // becomes 2,147,483,647, and a negative value becomes 0.
    return static_cast<int32_t>(std::clamp<int64_t>(value, 0, std::numeric_limits<int32_t>::max()));
}

int64_t Holdings::Measure(const GameSettingContext& tables, const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    const uint32_t target = quest.FinishTarget;
    auto starsOf = [&](const StageData& stage) {
        Row<StageSetting> row = tables.Stage.Find(stage.StageId);
        // Stars count only for stages whose row exists and has the normal play type.
        return row && row->PlayType == StagePlayType::Normal ? stage.Star : 0;
    };
    auto countBook = [&](auto fits) {
        return Sum(EquipBook(), [&](const EquipBookData& entry) {
            Row<EquipSetting> row = tables.Equip.Find(entry.EquipId);
            return row && fits(*row);
        });
    };
    auto isHeldTitle = [&](const QuestData& record) {
        // A title counts once the quest's award flag is set and its row names an achievement;
        // unclaimed records skip the table lookup.
        Row<QuestSetting> row = record.IsGetAward ? tables.Quest.Find(record.QuestId) : nullptr;
        return row && !row->AchievementGet.IsEmpty();
    };
    using Type = QuestTargetType;
    switch (quest.TargetType) {
        case Type::StageFinishTimes_WithCheckTarget:
            return Sum(Stages(), [&](const StageData& stage) { return stage.StageId == target ? stage.WinTimes : 0; });
        case Type::StageStarTimes: return Sum(Stages(), starsOf);
        case Type::PlayerLevel: return Level();
        case Type::LoginTotalDays: return LoginDays();
        case Type::MoneyHave: return Money();
        case Type::ItemHave: return ItemAmount(target);
        case Type::BookEquipAmount: return countBook([&](const EquipSetting& equip) { return IsOfBookPart(equip.Kind, target); });
        case Type::BookEquipSeriesAmount: return countBook([&](const EquipSetting& equip) { return equip.SeriesId == target; });
        case Type::HaveAchievementAmount: return Sum(Quests(), isHeldTitle);
        case Type::TowerPass: return TowerFloor(target, false);
        case Type::TowerExPass: return TowerFloor(target, true);
        case Type::DailyTypeStageTimes: return PlaysToday(tables, quest.StageType(), utcNow, refreshTimeSpan);
        default: return HeroStanding(tables, Heroes(), quest);
    }
}

int64_t Holdings::PlaysToday(const GameSettingContext& tables, StageTypeValue type, DateTime utcNow, TimeSpan refreshTimeSpan) const {
    // The pairs follow the order of the tables, not the names.
    constexpr std::pair<StageTypeValue, ParameterDefine> kDailyAreas[] {
        {StageTypeValue::Exp_Stage, ParameterDefine::StageArea_Money},
        {StageTypeValue::Money_Stage, ParameterDefine::StageArea_Exp},
        {StageTypeValue::Equip_Stage, ParameterDefine::StageArea_Skill},
        {StageTypeValue::Skill_Stage, ParameterDefine::StageArea_Equip},
        {StageTypeValue::RoleGift_Stage, ParameterDefine::StageArea_RoleGift},
    };
    // Expeditions have their own counter and no entry among the areas, so `Daily_Stage` does not
    // include them.
    if (type == StageTypeValue::Expedition_Stage) return ExpeditionsToday();
    int64_t plays = 0;
    for (auto [ofArea, parameter] : kDailyAreas) {
        // `Daily_Stage` lets all five areas through, another type only its own. With 2 plays in
        // one area and 1 in another, `Daily_Stage` gives 3; a type that is not in the list gives
        // 0.
        if (type != ofArea && type != StageTypeValue::Daily_Stage) continue;
        // An area for which the player has no record adds nothing.
        if (Ref<StageAreaData> area = Area(GetParameter<uint32_t>(tables, parameter)))
            plays += StageProcess::GetDailyRefreshTimes(area->DailyTimes, area->DailyUpdateTime, utcNow, refreshTimeSpan);
    }
    return plays;
}

}  // namespace game
