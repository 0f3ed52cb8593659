#pragma once

#include "engine/Event.h"
#include "protocol/records/Explores.h"
#include "rules/explores/ExploreProcess.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The missions on which the player's heroes are away. It keeps the device's notification set to the end of the next one.
/// Whether one is under way or over, who is on one and who earns a bonus are questions of `ExploreProcess`, and can be asked here too.
class ExploreManager final : public LoginManager<ExploreManager>, public ExploreProcess {
public:
    Event<> UpdateAction;

    void LoadData(int32_t maxExploreHeroAmount, const Array<Ref<ExploreData>>& datas);
    void UpdateData(const Array<Ref<ExploreData>>& datas);

    /// How many heroes may be away at once.
    int32_t MaxExploreHeroAmount() const { return _maxExploreHeroAmount; }
    Ref<ExploreData> GetData(uint32_t exploreId) const { return _explores.Find(exploreId); }
    const Array<Ref<ExploreData>>& Datas() const { return _explores.All(); }

    static bool CheckIsNightNotification(DateTime utcNow, TimeSpan range);

private:
    RecordStore<&ExploreData::ExploreId> _explores;
    int32_t _maxExploreHeroAmount = 0;

    std::optional<TimeSpan> UntilNextEnd(DateTime utcNow) const;
    void UpdateNotification() const;
};

}  // namespace game
