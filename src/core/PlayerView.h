#pragma once

#include "core/Prelude.h"
#include "engine/Event.h"

namespace game {

struct QuestSetting;

/// The little that the foundation must know of the player, whose state stands above it. A service of `Game`.
class PlayerView {
public:
    virtual ~PlayerView() = default;

    /// Empty before the login.
    virtual Guid AccountId() const = 0;
    virtual bool HasHero(uint32_t heroId) const = 0;
    virtual bool HasPassed(uint32_t stageId) const = 0;
    /// Each stage that is won leads to the next one.
    virtual bool IsAutoNextBattle() const = 0;
    virtual Event<const Array<Row<QuestSetting>>&>& QuestsCompleted() = 0;
};

}  // namespace game
