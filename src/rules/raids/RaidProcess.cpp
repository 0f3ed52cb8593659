/*
 * Works out what the next attack on a raid boss costs, what damage contributes, and whether a raid
 * passes the list's filter. Each method looks up the boss row by the raid's SettingId and has its
 * own answer if there is none: a cost of 1 BP, no contribution, or a match only for the All
 * entries.
 */
#include "rules/raids/RaidProcess.h"

#include "libs/utilities/Utility.h"
#include "rules/raids/RaidRows.h"
#include "settings/GameSettingContext.h"
#include "settings/ParameterSetting.h"
#include "settings/Texts.h"

namespace game {

RaidCost RaidProcess::CostOf(const GameSettingContext& settings, const RaidClient& raid, const Guid& player, DateTime utcNow) {
    const Row<RaidBossSetting> boss = settings.RaidBoss.Find(raid.SettingId);
    const RaidCost full {boss ? boss->CostBP : 1};
    if (GetParameter<int32_t>(settings, ParameterDefine::PermanentRaidFreeBPSwitch) != 1 || raid.AccountId != player) return full;
    auto own = std::ranges::find_if(raid.Dmgs, [&](const Ref<RaidDmgData>& entry) { return entry && entry->AccountId == player; });
    if (own == raid.Dmgs.end()) return full;
    // Exactly one attack so far makes the second free at once, with no wait.
    if ((*own)->AtkCount == 1) return {};
    const auto rest = TimeSpan::Seconds(GetParameter<int32_t>(settings, ParameterDefine::PermanentRaidFreeBPWaitSec));
    // With a rest of 600 seconds and the last attack 200 seconds ago, 400 are left: the attack
    // costs full BP, and FreeIn says 400 seconds.
    const TimeSpan left = (*own)->LastDmgUpdateTime + rest - utcNow;
    return left.Ticks < 0 ? RaidCost {} : RaidCost {full.BP, left};
}

int64_t RaidProcess::ContributionOf(const GameSettingContext& settings, const RaidData& raid, int64_t damage) {
    const Row<RaidBossSetting> boss = settings.RaidBoss.Find(raid.SettingId);
    if (!boss) return 0;
    // The fraction is dropped: base 100, rate 0.5 and damage 301 give 250.
    return Utility::Truncate<int64_t>(static_cast<float>(boss->BaseContribution) + boss->ContributionRate * static_cast<float>(damage));
}

bool RaidProcess::IsWanted(const GameSettingContext& settings, const RaidData& raid, const Array<RaidFilterHelpType>& helps,
                           const Array<RaidFilterParameterType>& areas, const Array<RaidFilterDifficultType>& difficulties) {
    const Row<RaidBossSetting> boss = settings.RaidBoss.Find(raid.SettingId);
    auto isHelp = [&](RaidFilterHelpType help) {
        switch (help) {
            case RaidFilterHelpType::All: return true;
            case RaidFilterHelpType::Guild: return raid.GuildHelp;
            case RaidFilterHelpType::World: return raid.WorldHelp;
            default: return false;
        }
    };
    auto isArea = [&](RaidFilterParameterType area) {
        using enum ParameterDefine;
        constexpr std::array kAreas {PermanentRaidArriveId_1, PermanentRaidArriveId_2, PermanentRaidArriveId_3,
                                     PermanentRaidArriveId_4, PermanentRaidArriveId_5, PermanentRaidArriveId_6};
        const auto number = static_cast<size_t>(area);
        // 0 accepts any area. Area 3 compares the boss with PermanentRaidArriveId_3, at index 2.
        if (number == 0) return true;
        return boss && number <= kAreas.size() && boss->ArriveId == GetParameter<uint32_t>(settings, kAreas[number - 1]);
    };
    auto isDifficulty = [&](RaidFilterDifficultType difficulty) {
        // The filter's numbers are one higher than the boss's, as All comes on top: difficulty 2
        // fits entry 3.
        return difficulty == RaidFilterDifficultType::All ||
               (boss && static_cast<int32_t>(boss->Difficulty) + 1 == static_cast<int32_t>(difficulty));
    };
    // An empty list matches nothing, so it hides the raid.
    return std::ranges::any_of(helps, isHelp) && std::ranges::any_of(areas, isArea) && std::ranges::any_of(difficulties, isDifficulty);
}

}  // namespace game
