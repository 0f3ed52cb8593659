#include "rules/guilds/GuildProcess.h"

namespace game {

int32_t GuildProcess::GetGuildLevelLimit(GuildLevelLimitStepType tarType) {
    constexpr int32_t kLevelsPerStep = 20;
    return tarType > GuildLevelLimitStepType::Setp4 ? 0 : static_cast<int32_t>(tarType) * kLevelsPerStep;
}

Text GuildProcess::GetGuildLevelLimitString(const GameSettingContext& settings, GuildLevelLimitStepType tarType) {
    int32_t limit = GetGuildLevelLimit(tarType);
    return limit ? Format(settings, 14002, limit) : GetString(settings, 14001);
}

uint32_t GuildProcess::GetGuildJoinConditionStringId(GuildJoinConditionType tarType) {
    switch (tarType) {
        case GuildJoinConditionType::Free: return 14011;
        case GuildJoinConditionType::Apply:
        case GuildJoinConditionType::Invite: return 14012;  // looks the same to whoever is not invited
    }
    return 0;
}

uint32_t GuildProcess::GetGuildAtmosphereStringId(GuildAtmosphereType tarType) {
    switch (tarType) {
        case GuildAtmosphereType::Relaxing: return 14006;
        case GuildAtmosphereType::Serious: return 14007;
        case GuildAtmosphereType::Best: return 14008;
    }
    return 0;
}

uint16_t GuildProcess::GetWarTimesMax(const GameSettingContext& settings, uint32_t todayCostAP) {
    uint16_t costPerAttack = GuildWarCostAPToTimes(settings);
    uint32_t earned = costPerAttack ? todayCostAP / costPerAttack : 0;
    return static_cast<uint16_t>(std::min<uint32_t>(earned, GuildWarTimesMax(settings)));
}

}  // namespace game
