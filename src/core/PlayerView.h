#pragma once

#include "core/Prelude.h"
#include "engine/Event.h"

namespace game {

struct QuestSetting;

/// What `core/` must know about the player, whose records lie above it. A service of `Game`.
class PlayerView {
public:
    virtual ~PlayerView() = default;

    /// Empty before the login.
    virtual Guid AccountId() const = 0;
    virtual bool HasHero(uint32_t heroId) const = 0;
    virtual bool HasPassed(uint32_t stageId) const = 0;
    /// True while each stage that is won leads on to the next one by itself.
    virtual bool IsAutoNextBattle() const = 0;
    virtual Event<const Array<Row<QuestSetting>>&>& QuestsCompleted() = 0;
};

}  // namespace game
