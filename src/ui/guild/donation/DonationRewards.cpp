#include "ui/guild/donation/DonationRewards.h"

#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

using enum ParameterDefine;

std::array<int64_t, 4> DonationGoals(const GameSettingContext& settings) {
    auto goal = [&](ParameterDefine define) { return GetParameter<int64_t>(settings, define); };
    return {goal(GuildDonateClass_1), goal(GuildDonateClass_2), goal(GuildDonateClass_3), goal(GuildDonateClass_4)};
}

int64_t LeftToNextGoal(const GameSettingContext& settings, int64_t donated) {
    const auto goals = DonationGoals(settings);
    auto next = std::ranges::find_if(goals, [=](int64_t goal) { return goal > donated; });
    return next == goals.end() ? 0 : *next - donated;
}

DropItem MvpReward(const GameSettingContext& settings, int64_t donatedYesterday) {
    struct Step {
        int64_t Passed;
        ParameterDefine Item, Amount;
    };
    const auto goals = DonationGoals(settings);
    const Step steps[] {{goals[2], GuildDonate_4_MVP_ItemId, GuildDonate_4_MVP_ItemAmount},
                        {goals[1], GuildDonate_3_MVP_ItemId, GuildDonate_3_MVP_ItemAmount},
                        {goals[0], GuildDonate_2_MVP_ItemId, GuildDonate_2_MVP_ItemAmount},
                        {0, GuildDonate_1_MVP_ItemId, GuildDonate_1_MVP_ItemAmount}};
    for (const Step& step : steps) {
        if (donatedYesterday > step.Passed)
            return {.ItemId = GetParameter<uint32_t>(settings, step.Item), .Amount = GetParameter<uint32_t>(settings, step.Amount)};
    }
    return {};
}

std::array<LuckySeatLevel, 5> LuckySeatLevels(const GameSettingContext& settings, int64_t accumulated) {
    auto goal = [&](ParameterDefine define) { return GetParameter<int64_t>(settings, define); };
    std::array<LuckySeatLevel, 5> levels {{{0},
                                           {goal(GuildCheckIn_2_Pos_Donate)},
                                           {goal(GuildCheckIn_3_Pos_Donate)},
                                           {goal(GuildCheckIn_4_Pos_Donate)},
                                           {goal(GuildCheckIn_5_Pos_Donate)}}};
    for (size_t i = 0; i < levels.size(); ++i) {
        const bool isNextReached = i + 1 < levels.size() && accumulated >= levels[i + 1].Goal;
        levels[i].IsReached = accumulated >= levels[i].Goal;
        levels[i].IsCurrent = levels[i].IsReached && !isNextReached;
    }
    return levels;
}

}  // namespace game
