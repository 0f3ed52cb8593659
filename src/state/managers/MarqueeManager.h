#pragma once

#include "engine/Event.h"
#include "protocol/records/Banners.h"
#include "state/LoginManager.h"
#include "state/RecordStore.h"

namespace game {

/// The announcements that scroll across the home screen.
class MarqueeManager final : public LoginManager<MarqueeManager> {
public:
    Event<> UpdateAction;

    void LoadData(const Array<Ref<MarqueeData>>& datas);
    void UpdateData(const Array<Ref<MarqueeData>>& updateDatas, const Array<Guid>& removeIds);

    const Array<Ref<MarqueeData>>& Datas() const { return _announcements.All(); }
    /// The announcements to show now, the highest `Order` first.
    Array<Ref<MarqueeData>> GetShowData() const;

private:
    RecordStore<&MarqueeData::Id> _announcements;
};

}  // namespace game
