#include "core/GData.h"

#include "engine/scene/Component.h"
#include "settings/Settings.h"

namespace game {

DateTime GData::ServerTime() {
    return _serverTime.AddSeconds(Clock::RealNow() - _lastServerTimeUpdate);
}

DateTime GData::ServerLocalTime() {
    return _serverLocalTime.AddSeconds(Clock::RealNow() - _lastServerTimeUpdate);
}

void GData::SetServerTime(DateTime value) {
    _serverTime = value;
    _serverLocalTime = Settings::UtcToGame(value);
    _lastServerTimeUpdate = Clock::RealNow();
}

RoutineHandle GData::StartRoutine(Routine routine) {
    return RoutineHost ? RoutineHost->Start(std::move(routine)) : RoutineHandle();
}

}  // namespace game
