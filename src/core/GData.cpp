#include "core/GData.h"

#include "engine/scene/Component.h"
#include "settings/Settings.h"

namespace game {

DateTime GData::ServerTime() {
    return m_ServerTime.AddSeconds(Clock::RealNow() - m_LastServerTimeUpdate);
}

DateTime GData::ServerLocalTime() {
    return _serverLocalTime.AddSeconds(Clock::RealNow() - m_LastServerTimeUpdate);
}

void GData::SetServerTime(DateTime value) {
    m_ServerTime = value;
    _serverLocalTime = Settings::UtcToGame(value);
    m_LastServerTimeUpdate = Clock::RealNow();
}

RoutineHandle GData::StartRoutine(Routine routine) {
    return RoutineHost ? RoutineHost->Start(std::move(routine)) : RoutineHandle();
}

}  // namespace game
