#pragma once

#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

/// The reward for claiming `Count` daily quests on one day. A count below 1 means that there is no such reward.
struct DailyCountAward {
    int32_t Count = 0;
    uint32_t ItemId = 0, Amount = 0;
};

/// From the lowest count to the highest.
inline std::array<DailyCountAward, 3> DailyCountAwards(const GameSettingContext& tables) {
    using enum ParameterDefine;
    auto read = [&](ParameterDefine count, ParameterDefine item, ParameterDefine amount) {
        return DailyCountAward {GetParameter<int32_t>(tables, count), GetParameter<uint32_t>(tables, item),
                                GetParameter<uint32_t>(tables, amount)};
    };
    return {read(DailyQuestComplete_1_Count, DailyQuestComplete_1_ItemAwardId, DailyQuestComplete_1_ItemAwardAmount),
            read(DailyQuestComplete_2_Count, DailyQuestComplete_2_ItemAwardId, DailyQuestComplete_2_ItemAwardAmount),
            read(DailyQuestComplete_3_Count, DailyQuestComplete_3_ItemAwardId, DailyQuestComplete_3_ItemAwardAmount)};
}

}  // namespace game
