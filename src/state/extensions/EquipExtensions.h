#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Handle.h"
#include "protocol/records/Equips.h"

namespace game {

class BattleEquip;
struct BattleEquipEnchant;
struct EquipSetting;

enum class EquipShowTabType : int32_t { Arms, Accessory, Amulet };
enum class HeroBookEquipSortType : int32_t { Id, Rare };
enum class EquipSortType : int32_t {
    Rare,
    Level,
    Rank,
    ArmsKind,
    InitialAtk,
    Atk,
    Crit,
    NegativeBuffHit,
    AntiNegativeBuff,
    InitialST,
    InitialHP,
    HP,
    Def,
    CritDamage,
    HPRecover,
    STRecover,
    STAdd,
};

/// Equipment in pictures and words.
struct EquipExtensions {
    /// Disables the image for a value that is not a single kind.
    static void SetKindPic(EquipKind kind, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);
    // A value that is not a single rarity is shown as N.
    static void SetRarePic(EquipRare rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);
    static void SetBackgroundPic(EquipRare rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);

    static EquipShowTabType ToShowType(EquipKind kind);
    /// Empty for all but the nine kinds of arms.
    static Text GetFilterTypeText(EquipKind kind);
    static Text GetSortTypeText(HeroBookEquipSortType tarType);
    static Text ToShowText(EquipSortType type);
    /// The name of the stat that an enchant raises.
    static Text GetString(EnchantEffect effect);

    /// The piece's total of that stat; 0 without a piece.
    static Text GetEquipValueString(EnchantEffect effect, const Ref<BattleEquip>& equip);
    /// The piece's own value, with its sign.
    static Text GetEffectValueString(const BattleEquipEnchant& enchant);
    static Text GetEffectMinValueString(const BattleEquipEnchant& enchant);
    static Text GetEffectMaxValueString(const BattleEquipEnchant& enchant);

    /// A copy for a preview, without the enchantments.
    static Ref<EquipData> Clone(const Ref<EquipData>& data);
    /// A piece to show, at level 1 or, with `isMax`, at its highest rank and level.
    static Ref<BattleEquip> ToBattleEquip(Row<EquipSetting> data, bool isMax);
};

}  // namespace game
