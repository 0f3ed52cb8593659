#pragma once

#include "engine/Event.h"
#include "protocol/records/Explores.h"
#include "rules/explores/ExploreProcess.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The missions on which the player's heroes are away. Each update sets the device's notification to the next end of a mission.
/// `ExploreProcess` answers more questions about them.
class ExploreManager final : public LoginManager<ExploreManager>, public ExploreProcess {
public:
    Event<> UpdateAction;

    void LoadData(int32_t maxExploreHeroAmount, const Array<Ref<ExploreData>>& datas);
    void UpdateData(const Array<Ref<ExploreData>>& datas);
    /// Sets or cancels the device's notification as the player's options say. If they forbid the next one because it would come at night,
    /// an earlier one stays.
    void UpdateNotification() const;

    /// How many heroes may be away at once.
    int32_t MaxExploreHeroAmount() const { return _maxExploreHeroAmount; }
    Ref<ExploreData> GetData(uint32_t exploreId) const { return _explores.Find(exploreId); }
    const Array<Ref<ExploreData>>& Datas() const { return _explores.All(); }

    static bool CheckIsNightNotification(DateTime utcNow, TimeSpan range);

private:
    RecordStore<&ExploreData::ExploreId> _explores;
    int32_t _maxExploreHeroAmount = 0;

    std::optional<TimeSpan> UntilNextEnd(DateTime utcNow) const;
};

}  // namespace game
