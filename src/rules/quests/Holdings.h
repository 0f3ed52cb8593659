#pragma once

#include "protocol/records/Equips.h"
#include "protocol/records/Heroes.h"
#include "protocol/records/Quests.h"
#include "protocol/records/Stages.h"
#include "rules/quests/QuestRows.h"

namespace game {

class GameSettingContext;

/// What a player has, for quests that ask for a state, like a level, and not for a number of actions. Client and server read their own
/// records and share the rules.
class Holdings {
public:
    /// What the player has reached for such a quest; 0 for quests that count actions.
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
