#pragma once

#include "protocol/SharedKeys.h"
#include "rules/heroes/HeroKinds.h"
#include "settings/Experience.h"

namespace game {

struct MaterialSetting;

/// How equipment grows, and what its enchants cost.
struct EquipProcess {
    /// The item that enchants equipment of this rarity; 0 when there is none.
    static uint32_t GetEnchantItemId(const GameSettingContext& settings, EquipRare rare);
    /// The item that keeps an enchant while the others are rolled anew.
    static uint32_t EnchantLockItemId(const GameSettingContext& settings);
    static uint32_t EnchantLockItemCostAmount(const GameSettingContext& settings);

    /// What it costs to reach this rank; null when the group has no such row.
    static Row<MaterialSetting> GetRankUpMaterial(const GameSettingContext& settings, uint32_t materialId, int32_t rank);
    /// The player level that this rank needs.
    static int32_t GetRankUpPlayerLv(const GameSettingContext& settings, int32_t rank);

    /// The experience from `level` to the next one; 0 after the last one.
    static int64_t GetNextLevelExp(const GameSettingContext& settings, int32_t level) {
        return GetNextExp(settings, &ExpSetting::EquipExp, level);
    }
    static LevelExp EquipAddExp(const GameSettingContext& settings, int64_t addExp, int32_t maxLv, LevelExp now) {
        return AddExp(settings, &ExpSetting::EquipExp, addExp, maxLv, now);
    }
};

/// The kind of equipment that a hero with these arms can wear as a weapon.
constexpr EquipKind HeroArmsToEquipKind(ArmsType type) {
    if (type < ArmsType::Sword || type > ArmsType::Special_Remotely) return EquipKind::None;
    return EquipKind(1u << (static_cast<int>(type) - static_cast<int>(ArmsType::Sword)));
}

}  // namespace game
