/*
 * Translates equipment kinds, rarities, sort types and enchant effects into sprites and texts, and
 * builds pieces of equipment for display. Kinds and rarities are bit flags, so `BitOf` first turns
 * them into an index for a word or a text id. Values of effects go through `IsWholeNumber`, which
 * decides between a plain number and a percentage; the totals, the limits and the signed value of
 * an enchant all follow it.
 */
#include "state/extensions/EquipExtensions.h"

#include "core/LogManager.h"
#include "core/Tables.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleEquip.h"

namespace game {

namespace {

// The first three are starts of runs of ids to which an index is added, so the texts of a run must
// stay in the order of their enum.
constexpr uint32_t kFirstArmsText = 9392, kFirstSortText = 851, kFirstEffectText = 871, kSortByIdText = 9371, kSortByRareText = 9372;

/// The number of the only bit that is set; -1 when none or several are.
int BitOf(auto flags) {
    const auto bits = static_cast<uint32_t>(flags);
    // A combination such as 0b101 has no single index, and neither has 0; both give -1, which
    // callers must handle before they use it as an index.
    return std::has_single_bit(bits) ? std::countr_zero(bits) : -1;
}

/// From 0 for N to 3 for SSR.
int GradeOf(EquipRare rare) {
    const int bit = BitOf(rare);
    // Keeps the result within 0 to 3, so that `SetRarePic` can index its four words without a
    // check of its own.
    return bit >= 0 && bit <= BitOf(EquipRare::SSR) ? bit : 0;
}

// These effects are counted in points; the others are shares. An effect that is added as a point
// value has to be listed here, or it is printed as a percentage.
bool IsWholeNumber(EnchantEffect effect) {
    using enum EnchantEffect;
    return effect == HPRecover || effect == STRecover || effect == STAdd || effect == InitialiST;
}

Text ValueText(EnchantEffect effect, const Decimal& value) {
    // A share of 0.125 is printed as 12.50 percent; a value in points loses its fraction in
    // `ToInt`.
    return IsWholeNumber(effect) ? Format("{0}", value.ToInt()) : Format("{0:P2}", value);
}

Decimal TotalOf(EnchantEffect effect, const BattleEquip& equip) {
    using enum EnchantEffect;
    switch (effect) {
        // The first three read the rates, in line with `ValueText`, which prints these effects as
        // percentages.
        case HP: return equip.HPRate();
        case Atk: return equip.AtkRate();
        case Def: return equip.DefRate();
        case Crit: return equip.Crit();
        case CritDamage: return equip.CritDamage();
        case HPRecover: return equip.HPRecover();
        case STRecover: return equip.STRecover();
        case STAdd: return equip.STAdd();
        case NegativeBuffHit: return equip.NegativeBuffHit();
        case AntiNegativeBuff: return equip.AntiNegativeBuff();
        case InitialiST: return equip.InitialST();
        default: return 0;
    }
}

}  // namespace

void EquipExtensions::SetKindPic(EquipKind kind, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas) {
    // Indexed by the number of the kind's bit: the nine arms take 0 to 8, the accessory 9 and the
    // amulet 10.
    static constexpr Text kWords[] {"劍", "長柄", "拳套", "法杖", "弓箭", "槍械", "特殊短程", "特殊中程", "特殊遠程", "飾品", "護符"};
    SetWordSprite(image, atlas, "通用_裝備_類型_{0}", WordOf(kWords, BitOf(kind)));
}

void EquipExtensions::SetRarePic(EquipRare rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas) {
    static constexpr Text kWords[] {"N", "R", "SR", "SSR"};
    SetWordSprite(image, atlas, "通用_裝備_稀有度_{0}", kWords[GradeOf(rare)]);
}

void EquipExtensions::SetBackgroundPic(EquipRare rare, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas) {
    // These sprites are numbered from 1, so grade 0 for N becomes 1 and grade 3 for SSR becomes 4.
    SetSprite(image, atlas, Format("通用_裝備_稀有度底{0}", GradeOf(rare) + 1));
}

EquipShowTabType EquipExtensions::ToShowType(EquipKind kind) {
    if (kind == EquipKind::Accessory) return EquipShowTabType::Accessory;
    return kind == EquipKind::Amulet ? EquipShowTabType::Amulet : EquipShowTabType::Arms;
}

Text EquipExtensions::GetFilterTypeText(EquipKind kind) {
    const int bit = BitOf(kind);
    // Bit 4, the bow, gives 9392 + 4 = 9396. The prefix `game::` is needed because the member
    // `GetString` hides the free function here.
    return bit >= 0 && kind < EquipKind::Accessory ? game::GetString(kFirstArmsText + bit) : Text("");
}

Text EquipExtensions::GetSortTypeText(HeroBookEquipSortType tarType) {
    return game::GetString(tarType == HeroBookEquipSortType::Rare ? kSortByRareText : kSortByIdText);
}

Text EquipExtensions::ToShowText(EquipSortType type) {
    const auto number = static_cast<int32_t>(type);
    // `Rare` is 0 and `STAdd` is 16, so the ids run from 851 to 867. A sort type inserted in
    // between moves the texts of all that follow.
    if (type >= EquipSortType::Rare && type <= EquipSortType::STAdd) return game::GetString(kFirstSortText + number);
    LogManager::LogWarningFormat("Unknow Sort Type = {0}", number);
    return Format("{0}", number);
}

Text EquipExtensions::GetString(EnchantEffect effect) {
    const bool isKnown = effect >= EnchantEffect::HP && effect <= EnchantEffect::InitialiST;
    // The run starts at value 1, hence the minus one: value 3 gives 871 + 3 - 1 = 873.
    return isKnown ? game::GetString(kFirstEffectText + static_cast<uint32_t>(effect) - 1) : Text("");
}

Text EquipExtensions::GetEquipValueString(EnchantEffect effect, const Ref<BattleEquip>& equip) {
    return ValueText(effect, equip ? TotalOf(effect, *equip) : Decimal());
}

Text EquipExtensions::GetEffectValueString(const BattleEquipEnchant& enchant) {
    // The three sections are for positive, negative and zero: 5 gives +5, -3 gives -3, and 0 gives
    // +0.
    if (IsWholeNumber(enchant.Effect())) return Format("{0:+#;-#;+0}", enchant.EffectValue().ToInt());
    // Trailing zeros are dropped here, unlike in `ValueText`: 0.125 gives +12.5%.
    return Format("{0:+#.##%;-#.##%;+0.00%}", enchant.EffectValue());
}

Text EquipExtensions::GetEffectMinValueString(const BattleEquipEnchant& enchant) {
    return ValueText(enchant.Effect(), enchant.EffectMinValue());
}

Text EquipExtensions::GetEffectMaxValueString(const BattleEquipEnchant& enchant) {
    return ValueText(enchant.Effect(), enchant.EffectMaxValue());
}

Ref<EquipData> EquipExtensions::Clone(const Ref<EquipData>& data) {
    // Needs a piece: `data` is dereferenced without a test for null.
    Ref<EquipData> copy = New<EquipData>(*data);
    copy->Enchants = Empty;
    return copy;
}

Ref<BattleEquip> EquipExtensions::ToBattleEquip(Row<EquipSetting> data, bool isMax) {
    // The rank is settled first, because the highest level depends on it.
    const int32_t rank = isMax ? data->RankLimit : 0;
    auto record = New<EquipData>({.EquipId = data->Id, .Level = isMax ? data->GetMaxLevel(rank) : 1, .Rank = rank});
    return New(BattleEquip(Tables(), record, data));
}

}  // namespace game
