#pragma once

#include "protocol/records/Battles.h"
#include "timeline/PositionSetting.h"

namespace game {

/// Where the units of a battle stand. In battles between players the right side has places of its own.
struct BattlePositionSetting : PositionSetting {
    Array<Vector3> PVP_RightPosition;
    RECORD(BattlePositionSetting, PositionSetting)

    void Initialize(BattleKind kind) { _kind = kind; }
    /// The origin when the list has no such place.
    Vector3 GetPosition(bool isLeft, size_t index) const {
        const Array<Vector3>& places = !isLeft && _kind == BattleKind::PVP ? PVP_RightPosition : GetPositions(isLeft);
        return index < places.Count() ? places[index] : Vector3::Zero;
    }

private:
    BattleKind _kind {};
};

}  // namespace game
