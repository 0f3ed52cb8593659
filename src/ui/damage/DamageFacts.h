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

// What the windows of the damage battles work out before they show it. The player's record of a boss may be null.

/// The attacks that the player has today.
struct DamageAttacks {
    /// 0 for as many as one likes.
    uint32_t Daily = 0;
    uint32_t Bought = 0, Left = 0;
    bool CanGo = false;
    bool ShowsBuy = false;
    /// What is bought next; null when all is sold out.
    Row<ShopSetting> Offer;

    static DamageAttacks Of(const DamageBattleSetting& battle, const Ref<DamageBattlePlayerAllRanking>& own, DateTime utcNow);
    Text CountText() const;
};

struct DamageTalent {
    /// Of the present level, or the first one while it is not learned.
    Row<DamageBattleTalentSetting> Xml;
    uint32_t Lv = 0;

    uint32_t MaxLv() const;
    /// Nothing when it has not so many levels more.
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
    /// By damage.
    static Array<Row<DamageBattleTDLVRewardSetting>> Of(uint32_t battleId);
    /// The first that is not reached, else the last; null without any.
    static Row<DamageBattleTDLVRewardSetting> NextOf(uint32_t battleId, int64_t totalDamage);
    static Array<Ref<protocol::ShowGetResult>> RewardsOf(const DamageBattleTDLVRewardSetting& level);
};

}  // namespace game
