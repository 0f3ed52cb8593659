#include "state/quests/StandingValue.h"

#include "core/Tables.h"
#include "rules/quests/Holdings.h"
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

class ManagedHoldings final : public Holdings {
    int64_t Level() const override { return Service<Character>().Level(); }
    int64_t LoginDays() const override { return Service<Character>().LoginDays(); }
    int64_t Money() const override { return Service<CoinManager>().Money(); }
    int64_t ItemAmount(uint32_t itemId) const override { return Service<ItemManager>().GetItemAmount(itemId); }
    int64_t TowerFloor(uint32_t towerId, bool isEx) const override {
        return isEx ? Service<TowerManager>().GetTowerEXFloor(towerId) : Service<TowerManager>().GetTowerFloor(towerId);
    }
    int64_t ExpeditionsToday() const override { return Service<ExpeditionManager>().UseTimes(); }
    Ref<StageAreaData> Area(uint32_t areaId) const override { return Service<StageManager>().GetAreaData(areaId); }
    const Array<Ref<StageData>>& Stages() const override { return Service<StageManager>().Datas(); }
    const Array<Ref<HeroData>>& Heroes() const override { return Service<HeroManager>().Datas(); }
    const Array<Ref<EquipBookData>>& EquipBook() const override { return Service<EquipManager>().BookDatas(); }
    const Array<Ref<QuestData>>& Quests() const override { return Service<QuestManager>().Datas(); }
};

}  // namespace

int32_t StandingValue(const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan) {
    return ManagedHoldings().StandingIn(Tables(), quest, utcNow, refreshTimeSpan);
}

}  // namespace game
