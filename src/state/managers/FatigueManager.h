#pragma once

#include "engine/Event.h"
#include "protocol/records/Stamina.h"
#include "state/LoginManager.h"

namespace game {

/// The player's stamina, AP and BP. Both recover with time; no message or event tells of that.
class FatigueManager final : public LoginManager<FatigueManager> {
public:
    static inline Event<> UpdateAction;

    void LoadData(const Ref<FatigueData>& data);
    /// Also sets the device's notification of full AP.
    void UpdateData(const Ref<FatigueData>& data);
    /// Sets or cancels that notification as the player's options say.
    void UpdateNotification() const;

    /// Null before the login.
    const Ref<FatigueData>& Data() const { return _data; }
    float NeedTimePerRecoverOneAP() const;  // in minutes
    float NeedTimePerRecoverOneBP() const;  // in minutes
    int32_t GetMaxAP(int32_t level) const;
    int32_t GetMaxBP(int32_t level) const;
    // May exceed the maximum.
    int32_t GetAP(DateTime nowTime, int32_t maxAP) const;
    int32_t GetBP(DateTime nowTime, int32_t maxBP) const;
    int32_t NowAP() const;
    bool APIsEnough(int32_t needAP, int32_t level) const;

    /// Describes the player's experience, the time until AP and BP are full, and what raises the limit of AP.
    Text GetExpAPBPTip() const;
    /// Whether it will be night after `range`. The player may not want notifications then.
    static bool CheckIsNightNotification(DateTime utcNow, TimeSpan range);

private:
    Ref<FatigueData> _data;
};

}  // namespace game
