#pragma once

#include "core/Prelude.h"

namespace protocol {
struct DamageBattlePlayerAllRanking;
struct ShowGetResult;
}  // namespace protocol

namespace game {

struct DamageBattleSetting;
struct DamageBattleTalentSetting;
struct DamageBattleTDLVRewardSetting;
struct ShopSetting;

// What the windows of the damage battles show. `own` is the player's record of a boss, or null.

/// The player's attacks on a boss today.
struct DamageAttacks {
    /// 0 for no limit; `Left` means nothing then.
    uint32_t Daily = 0;
    uint32_t Bought = 0, Left = 0;
    bool CanGo = false;
    /// True after `Daily` attacks, while `Left` is below `Daily` and the shop offers more, even if these are sold out.
    bool ShowsBuy = false;
    /// The next attack to buy; null when none is left.
    Row<ShopSetting> Offer;

    static DamageAttacks Of(const DamageBattleSetting& battle, const Ref<DamageBattlePlayerAllRanking>& own, DateTime utcNow);
    Text CountText() const;
};

struct DamageTalent {
    /// The row of the present level, or of level 1 before the first.
    Row<DamageBattleTalentSetting> Xml;
    uint32_t Lv = 0;

    uint32_t MaxLv() const;
    /// Nothing if the talent does not have so many more levels.
    std::optional<int64_t> CostOf(int32_t levels) const;
    bool CanRaise(int32_t levels, int64_t remainTP) const;
};

struct DamageTalents {
    Array<DamageTalent> All;
    int64_t TotalTP = 0, RemainTP = 0;

    static DamageTalents Of(const DamageBattleSetting& battle, const Ref<DamageBattlePlayerAllRanking>& own, DateTime utcNow);
};

/// The rewards for the total damage.
struct DamageLevels {
    /// Sorted by damage.
    static Array<Row<DamageBattleTDLVRewardSetting>> Of(uint32_t battleId);
    /// The first reward that is not reached, else the last. Null without rewards.
    static Row<DamageBattleTDLVRewardSetting> NextOf(uint32_t battleId, int64_t totalDamage);
    static Array<Ref<protocol::ShowGetResult>> RewardsOf(const DamageBattleTDLVRewardSetting& level);
};

}  // namespace game
