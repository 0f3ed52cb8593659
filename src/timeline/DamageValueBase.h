#pragma once

#include "engine/scene/Component.h"
#include "timeline/TimelineEnum.h"

namespace game {

/// What a floating number shows.
struct DamageValueBaseInfo {
    TimelineEnum::DamageType Effect = TimelineEnum::DamageType::Damage;
    int64_t Value = 0;
    int32_t Hit = 0;
    bool IsMiss = false, IsCrit = false;
};

/// A floating number; the battle scene gives it its look.
class DamageValueBase : public Component {
    COMPONENT(DamageValueBase)

public:
    /// Raised each frame, so that listeners can place the number.
    Event<DamageValueBase&> CheckPosition;

    virtual void SetBaseInfo(const DamageValueBaseInfo& info) = 0;
    /// Measured from the middle of the canvas.
    virtual void SetPosition(Vector2 position) = 0;
};

}  // namespace game
