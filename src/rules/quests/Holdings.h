#pragma once

#include "protocol/records/Equips.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Stages.h"
#include "rules/quests/QuestRows.h"

namespace game {

class GameSettingContext;

/// What a player has, as far as quests ask for a standing state. Client and server each read their own records, and judge alike.
class Holdings {
public:
    /// What is held or reached of that which the quest asks for; 0 for the quests that can only be counted.
    int32_t StandingIn(const GameSettingContext& tables, const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan) const;

protected:
    ~Holdings() = default;

    virtual int64_t Level() const = 0;
    virtual int64_t LoginDays() const = 0;
    virtual int64_t Money() const = 0;
    virtual int64_t ItemAmount(uint32_t itemId) const = 0;
    virtual int64_t TowerFloor(uint32_t towerId, bool isEx) const = 0;
    virtual int64_t ExpeditionsToday() const = 0;
    virtual Ref<protocol::StageAreaData> Area(uint32_t areaId) const = 0;
    virtual const Array<Ref<protocol::StageData>>& Stages() const = 0;
    virtual const Array<Ref<protocol::HeroData>>& Heroes() const = 0;
    virtual const Array<Ref<protocol::EquipBookData>>& EquipBook() const = 0;
    virtual const Array<Ref<protocol::QuestData>>& Quests() const = 0;

private:
    int64_t Measure(const GameSettingContext& tables, const QuestSetting& quest, DateTime utcNow, TimeSpan refreshTimeSpan) const;
    int64_t PlaysToday(const GameSettingContext& tables, StageTypeValue type, DateTime utcNow, TimeSpan refreshTimeSpan) const;
};

}  // namespace game
