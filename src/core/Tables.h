#pragma once

#include "core/Game.h"
#include "settings/Texts.h"

// The texts and numbers of the loaded tables, for all code that runs in the client.

namespace game {

inline const GameSettingContext& Tables() {
    return Service<GameSettingContext>();
}
inline Text GetString(uint32_t id) {
    return GetString(Tables(), id);
}
template <class... A>
Text FormatString(uint32_t id, const A&... args) {
    return Format(Tables(), id, args...);
}
template <class T = int32_t>
T GetParameter(ParameterDefine define) {
    return GetParameter<T>(Tables(), define);
}
/// The time of day, in game time, at which the game's days begin. Midnight before the tables are loaded.
TimeSpan ResetTime();

}  // namespace game
