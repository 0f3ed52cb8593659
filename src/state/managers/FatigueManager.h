#pragma once

#include "engine/Event.h"
#include "protocol/records/Stamina.h"
#include "state/LoginManager.h"

namespace game {

/// The player's stamina, AP and BP. It comes back with the clock, without a message or an event.
class FatigueManager final : public LoginManager<FatigueManager> {
public:
    static inline Event<> UpdateAction;

    void LoadData(const Ref<FatigueData>& data);
    /// Also moves the notification of full AP.
    void UpdateData(const Ref<FatigueData>& data);

    /// Null before the login.
    const Ref<FatigueData>& Data() const { return _data; }
    /// In minutes.
    float NeedTimePerRecoverOneAP() const;
    float NeedTimePerRecoverOneBP() const;
    int32_t GetMaxAP(int32_t level) const;
    int32_t GetMaxBP(int32_t level) const;
    /// May lie above the maximum.
    int32_t GetAP(DateTime nowTime, int32_t maxAP) const;
    int32_t GetBP(DateTime nowTime, int32_t maxBP) const;
    /// At the player's level, now.
    int32_t NowAP() const;
    bool APIsEnough(int32_t needAP, int32_t level) const;

    /// The experience, how long the stamina takes, and what raises its maximum.
    Text GetExpAPBPTip() const;
    /// Whether the moment `range` from now lies in a night, when the player may want no notifications.
    static bool CheckIsNightNotification(DateTime utcNow, TimeSpan range);

private:
    Ref<FatigueData> _data;

    void ScheduleFullNotification() const;
};

}  // namespace game
