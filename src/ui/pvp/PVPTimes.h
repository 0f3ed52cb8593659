#pragma once

#include "core/Prelude.h"

namespace protocol {
struct PVPPlayerData;
}

namespace game {

struct PVPSetSetting;

/// The attempts that the player has in an arena now. They come back one after the other.
struct PVPTimes {
    uint32_t Now = 0, Max = 0;
    DateTime NextTime {};  // when the next one comes

    static PVPTimes Of(Row<PVPSetSetting> set, const Ref<protocol::PVPPlayerData>& player);
    bool IsFull() const { return Now >= Max; }
    /// The label counts down to the next attempt, in the text `textId`, and then `hasCome` runs. It shows zero if no attempt is missing.
    void CountDown(const Handle<Label>& label, uint32_t textId, Action<> hasCome) const;
};

}  // namespace game
