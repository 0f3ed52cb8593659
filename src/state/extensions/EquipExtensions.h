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
    /// A kind that is not one of the eleven disables the image.
    static void SetKindPic(EquipKind kind, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas);
    // What is no single rarity looks like N.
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
    /// What was rolled, with its sign.
    static Text GetEffectValueString(const BattleEquipEnchant& enchant);
    static Text GetEffectMinValueString(const BattleEquipEnchant& enchant);
    static Text GetEffectMaxValueString(const BattleEquipEnchant& enchant);

    /// For a preview: without the enchants.
    static Ref<EquipData> Clone(const Ref<EquipData>& data);
    /// A piece that the player need not own: new, or at its highest rank and level.
    static Ref<BattleEquip> ToBattleEquip(Row<EquipSetting> data, bool isMax);
};

}  // namespace game
