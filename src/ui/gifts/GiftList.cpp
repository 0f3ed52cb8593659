#include "ui/gifts/GiftList.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "rules/items/ItemRows.h"
#include "state/managers/Character.h"
#include "state/managers/GiftBoxManager.h"

namespace game {

namespace {

/// Reads the id as that of an item, whatever kind the gift is.
Row<ItemSetting> ItemOf(const GiftBoxData& gift) {
    return Tables().Item.Find(gift.ItemId);
}

bool IsForGrowth(Row<ItemSetting> item) {
    using enum ItemType;
    return item && (item->ItemType == HeroExp || item->ItemType == EquipStrengthen || item->ItemType == SkillStrengthen ||
                    item->ItemType == HeroFavorability);
}

bool IsOnTab(const GiftBoxData& gift, GiftKindTab tab) {
    switch (tab) {
        case GiftKindTab::Equip: return gift.BoxType == GiftBoxType::Equip;
        case GiftKindTab::Bred: return IsForGrowth(ItemOf(gift));
        case GiftKindTab::Other:
            if (gift.BoxType == GiftBoxType::Item) return ItemOf(gift) && !IsForGrowth(ItemOf(gift));
            return gift.BoxType != GiftBoxType::Equip;
        default: return true;
    }
}

bool Passes(const GiftBoxData& gift, GiftBoxFilterType filter) {
    using enum GiftBoxFilterType;
    const GiftBoxFilterType bit = gift.BoxType == GiftBoxType::Item ? Item : gift.BoxType == GiftBoxType::Equip ? Equip : NoUse;
    return filter == All || (static_cast<int32_t>(filter) & static_cast<int32_t>(bit)) != 0;
}

}  // namespace

GiftBoxSortData GiftBoxSortData::FromPlayerPrefs() {
    const auto stored = static_cast<GiftBoxSortType>(PlayerPrefsManager::GiftBoxSortType.Get());
    const bool isKnown = stored >= GiftBoxSortType::CreateTime && stored <= GiftBoxSortType::ExpireTime;
    return {.SortType = isKnown ? stored : GiftBoxSortType::CreateTime, .IsDownOrder = PlayerPrefsManager::GiftBoxSortDownOrder()};
}

void GiftBoxSortData::SavePlayerPrefs() const {
    PlayerPrefsManager::GiftBoxSortType.Set(static_cast<int32_t>(SortType));
    PlayerPrefsManager::SetGiftBoxSortDownOrder(IsDownOrder);
}

Gifts GiftBoxSortData::Filtered(Gifts gifts, GiftKindTab tab) const {
    gifts.RemoveIf([&](const Ref<GiftBoxData>& gift) { return !Passes(*gift, FilterType) || !IsOnTab(*gift, tab); });
    return gifts;
}

Gifts GiftBoxSortData::Sorted(Gifts gifts) const {
    const int64_t direction = IsDownOrder ? -1 : 1;
    std::ranges::stable_sort(gifts, {}, [&](const Ref<GiftBoxData>& gift) -> std::array<int64_t, 3> {
        const Row<ItemSetting> item = ItemOf(*gift);
        const int64_t itemType = item ? static_cast<int64_t>(item->ItemType) : 0, created = gift->CreateTime.Ticks;
        switch (SortType) {
            case GiftBoxSortType::ArticleType: return {direction * itemType, -created, gift->ItemId};
            case GiftBoxSortType::ExpireTime: return {direction * gift->ExpireTime.Ticks, -created, gift->ItemId};
            default: return {direction * created, itemType, gift->ItemId};
        }
    });
    return gifts;
}

Gifts WaitingGifts() {
    const GiftBoxManager& box = Service<GiftBoxManager>();
    Gifts gifts = box.GetDataNotGet(GData::ServerTime());
    for (const Ref<SystemGift>& gift : box.GetSystemDataNotGet())
        gifts.Add(GiftBoxManager::ToGiftBoxData(*gift, Service<Character>().AccountId()));
    return gifts;
}

Gifts CollectedGifts() {
    Gifts gifts = Service<GiftBoxManager>().Datas();
    gifts.RemoveIf([now = GData::ServerTime()](const Ref<GiftBoxData>& gift) {
        return gift->GetTime == DateTime() || GiftBoxManager::OutExpireTime(now, *gift);
    });
    return gifts;
}

Array<Guid> GiftsToCollect(const Gifts& shown, int64_t equipRoom) {
    Array<Guid> ids;
    Gifts gear;
    for (const Ref<GiftBoxData>& gift : shown) {
        if (gift->BoxType == GiftBoxType::Equip) {
            gear.Add(gift);
        } else if (gift->BoxType != GiftBoxType::Hero) {
            ids.Add(gift->UniqueId);
        }
    }
    if (equipRoom <= 0) return ids;
    std::ranges::stable_sort(gear, {}, [](const Ref<GiftBoxData>& gift) { return gift->ExpireTime; });
    for (const Ref<GiftBoxData>& gift : gear) {
        if (equipRoom < gift->Amount) continue;
        equipRoom -= gift->Amount;
        ids.Add(gift->UniqueId);
    }
    return ids;
}

}  // namespace game
