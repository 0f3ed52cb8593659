#pragma once

#include "protocol/records/GuildWars.h"
#include "ui/shared/explores/ExploreFacts.h"

namespace game {

/// The player's explores in a guild war. Its owner loads them from the war's record.
class GuildWarExploreHelper final : public IExploreHelper {
public:
    /// Replaces all explores. A null list changes nothing.
    void LoadData(const Array<Ref<GuildWarExploreData>>& records);
    void UpdateData(const Array<Ref<GuildWarExploreData>>& records);

    int32_t MaxExploreHeroAmount() const override;
    Ref<IExploreData> GetData(uint32_t id) const override;
    Array<Ref<IExploreData>> Datas() const override;

private:
    std::map<uint32_t, Ref<GuildWarExploreData>> _records;
};

}  // namespace game
