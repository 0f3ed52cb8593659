#pragma once

#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

/// The reward for claiming `Count` quests of an event that offers new ones every day.
struct SprintAward {
    int32_t Count = 0;
    uint32_t ItemId = 0, Amount = 0;
};

/// From the lowest count to the highest. `first` is the parameter of the first count: the item, the amount and the other awards follow it.
inline std::array<SprintAward, 6> SprintAwards(const GameSettingContext& tables, ParameterDefine first) {
    std::array<SprintAward, 6> awards;
    auto number = static_cast<int>(first);
    auto next = [&] { return static_cast<ParameterDefine>(number++); };
    for (SprintAward& award : awards) {
        award.Count = GetParameter<int32_t>(tables, next());
        award.ItemId = GetParameter<uint32_t>(tables, next());
        award.Amount = GetParameter<uint32_t>(tables, next());
    }
    return awards;
}

}  // namespace game
