#include "ui/widgets/rewards/ShowTipInfo.h"

#include "core/Doors.h"
#include "core/Tables.h"
#include "rules/equips/EquipRows.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/popups/MonsterInfoWnd.h"
#include "ui/widgets/rewards/MutiShowInfoWnd.h"

namespace game {

namespace {

using CommonShowType = MutiShowInfoWnd::CommonShowType;

constexpr uint32_t kStatsAtMaximum = 5451;

struct PackContents {
    Array<Ref<ShowGetResult>> List {};
    CommonShowType Type = CommonShowType::未取得顯示_全部取得以下物品;
};

PackContents ContentsOf(const ShopSetting& pack) {
    auto alone = [&](ShowGetType type) {
        return PackContents {{New<ShowGetResult>({.ShowType = type, .ShowId = pack.Parameter1, .ShowAmount = pack.Parameter2})}};
    };
    if (pack.Effect == ShopEffect::GiveEquip && Tables().Equip.Find(pack.Parameter1)) return alone(ShowGetType::Equip);
    Row<ItemSetting> item = pack.Effect == ShopEffect::GiveItem ? Tables().Item.Find(pack.Parameter1) : nullptr;
    if (!item) return {};

    auto treasure = [&] { return SuperIcon::CreateData(Tables().Treasures.Find(static_cast<uint32_t>(item->Parameter1))); };
    switch (item->ItemFeature) {
        case ItemFeature::RepeatTeasure:
        case ItemFeature::WeightsTeasure: return {treasure(), CommonShowType::未取得物品_隨機取得以下物品};
        case ItemFeature::AllGetTeasure: return {treasure()};
        default: return alone(ShowGetType::Item);
    }
}

void ShowPack(const ShopSetting& pack) {
    PackContents contents = ContentsOf(pack);
    if (!contents.List.IsEmpty()) MutiShowInfoWnd::Create(contents.Type, contents.List);
}

}  // namespace

void ShowTipInfo::ShowWnd(AnyRow xml, bool showCount) {
    if (auto item = xml.As<ItemSetting>()) {
        if (item->CanOpenTreasure()) return Doors::TreasureInfo(item);
        return Doors::ItemInfo(item, {}, showCount);
    }
    if (auto equip = xml.As<EquipSetting>())
        return Doors::EquipInfo(0, GetString(kStatsAtMaximum), {EquipExtensions::ToBattleEquip(equip, true)});
    if (auto group = xml.As<MonsterGroupSetting>()) return MonsterInfoWnd::Create(group);
    if (auto monster = xml.As<MonsterSetting>()) return MonsterInfoWnd::Create(monster);
    if (auto sticker = xml.As<GuildStickersSetting>()) return Doors::StickerInfo(sticker);
    if (auto quest = xml.As<QuestSetting>()) return Doors::DesignationInfo(quest);
    if (auto pack = xml.As<ShopSetting>()) return ShowPack(*pack);
}

}  // namespace game
