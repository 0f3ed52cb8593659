#pragma once

#include "core/Prelude.h"

namespace protocol {
struct PVPPlayerData;
}

namespace game {

struct PVPSetSetting;

/// The attempts that the player has in a set now. They come back one after the other.
struct PVPTimes {
    uint32_t Now = 0, Max = 0;
    DateTime NextTime {};  // of the next one

    static PVPTimes Of(Row<PVPSetSetting> set, const Ref<protocol::PVPPlayerData>& player);
    bool IsFull() const { return Now >= Max; }
    /// Keeps the label telling when the next one comes, in these words. `hasCome` runs then.
    void CountDown(const Handle<Label>& label, uint32_t textId, Action<> hasCome) const;
};

}  // namespace game
