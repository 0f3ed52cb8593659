#pragma once

#include "core/Prelude.h"
#include "engine/Event.h"

namespace protocol {
struct M2C_EndGuildWarRaid;
struct M2C_EndRaid;
struct M2C_UpdateGuildWarRaid;
struct M2C_UpdateRaid;
}  // namespace protocol

namespace game {

// While several players fight one boss, the server sends its state and the end of the battle unasked. These events tell the battle window,
// after the managers are up to date.

struct M2C_UpdateRaidHandler {
    static inline Event<const Ref<M2C_UpdateRaid>&> OnHandled;
};
struct M2C_EndRaidHandler {
    static inline Event<const Ref<M2C_EndRaid>&> OnHandled;
};
struct M2C_UpdateGuildWarRaidHandler {
    static inline Event<const Ref<M2C_UpdateGuildWarRaid>&> onHandled;
};
struct M2C_EndGuildWarRaidHandler {
    static inline Event<const Ref<M2C_EndGuildWarRaid>&> onHandled;
};

}  // namespace game
