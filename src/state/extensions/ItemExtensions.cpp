/*
 * Sets the pictures and labels of items and collects the places where an item can be obtained. The
 * pictures all go through `ShowSprite`, which ties an image's visibility to whether its sprite was
 * set. The search for places walks through the settings tables with one helper for each kind of
 * source, and gathers rows of different types in one list of variants. The caller passes the
 * refresh time span, which the checks of stage areas need.
 */
#include "state/extensions/ItemExtensions.h"

#include "core/GData.h"
#include "core/extensions/WordSprites.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "settings/Texts.h"

namespace game {

namespace {

// The last type with a tag. It guards the index into `kLabels` as well as the range of text ids,
// so a further tagged type needs a label, a text and a new bound.
constexpr ItemType kLastTaggedType = ItemType::HeroFavorability;

void ShowSprite(const Handle<Image>& image, const Asset<SpriteAtlas>& atlas, const Text& name, SpriteOptions options = {}) {
    // The result of `SetSprite` decides on visibility, so an image that was hidden earlier appears
    // again once a sprite is found. Without an image or an atlas nothing changes.
    if (image && atlas) image->Show(SetSprite(image, atlas, name, options));
}

bool CanBePlayed(const GameSettingContext& settings, const StageSetting& stage, DateTime now, TimeSpan refreshTimeSpan) {
    using enum StageAreaType;
    Row<StageAreaSetting> area = settings.StageArea.Find(stage.AreaStage);
    // The stage and its area have their own opening times, and both must be open. A stage whose
    // area has no row does not count.
    if (!area || !stage.IsOpen(now) || !area->IsOpen(now, refreshTimeSpan)) return false;
    // Stages in areas of other types are left out, even while they are open.
    return area->AreaType == Main || area->AreaType == Event || area->AreaType == Week || area->AreaType == ChallengeAP;
}

bool Drops(const GameSettingContext& settings, const StageSetting& stage, uint32_t itemId) {
    if (std::ranges::find(stage.DropItems, itemId, &DropItem::ItemId) != stage.DropItems.end()) return true;
    if (itemId == 0) return false;  // a monster that drops nothing has this id
    // The stage's own list did not name the item, so the monsters of its group are searched as
    // well.
    return std::ranges::any_of(settings.MonsterGroups.GetMonsterGroups(stage.MonsterGroup),
                               [&](Row<MonsterGroupSetting> monster) { return monster->DropItemId == itemId; });
}

/// True also for an exchange that is still to come.
bool Exchanges(const GameSettingContext& settings, const ShopTabSetting& tab, uint32_t itemId, DateTime now) {
    // The start is left empty, so only the end can rule a tab out. The tab still counts at the
    // very moment it ends.
    if (tab.TabType != ShopTabType::Exchange || !InWindow(now, {}, tab.EndTime, Ends::Included)) return false;
    // An open tab is not enough: it must hold an offer that is on sale, gives this very item and
    // has not ended.
    return std::ranges::any_of(settings.Shop, [&](Row<ShopSetting> offer) {
        return offer->ShopTabId == tab.Id && offer->Sale == Solution::Yes && offer->Effect == ShopEffect::GiveItem &&
               offer->Parameter1 == itemId && InWindow(now, {}, offer->EndTime);
    });
}

// Knows two names; any other, the empty one included, gives no area. Of several matching rows, the
// first in the table wins.
std::optional<ItemExtensions::GetWay> AreaNamed(const GameSettingContext& settings, const Text& name, DateTime now,
                                                TimeSpan refreshTimeSpan) {
    if (name == "MainArea") {
        for (Row<StageAreaSetting> area : settings.StageArea) {
            if (area->AreaType == StageAreaType::Main && area->IsOpen(now, refreshTimeSpan)) return area;
        }
    } else if (name == "RaidArea") {
        for (Row<ArriveSetting> arrive : settings.Arrive) {
            if (arrive->Type == ArriveType::常駐RAID) return arrive;
        }
    }
    return {};
}

}  // namespace

void ItemExtensions::SetTypeTagPic(ItemType itemType, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas) {
    // Indexed by the value of `ItemType`; the eight labels belong to the values 0 to 7.
    static constexpr Text kLabels[] {"サイン",       "消費アイテム", "特殊",         "強化素材アイテム",
                                     "突破アイテム", "刻紋",         "素材アイテム", "ログインボーナス"};
    ShowSprite(image, atlas, itemType <= kLastTaggedType ? Format("道具類型標籤_{0}", kLabels[static_cast<size_t>(itemType)]) : Text(""));
}

void ItemExtensions::SetRankPic(ItemRank rank, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas) {
    // The value of the rank is part of the sprite's name, so a rank outside this range gets an
    // empty name.
    const bool isKnown = rank >= ItemRank::N && rank <= ItemRank::SSR;
    ShowSprite(image, atlas, isKnown ? Format("通用_道具_稀有度底{0}", static_cast<int>(rank)) : Text(""));
}

void ItemExtensions::SetIcon(const Text& iconName, const Handle<Image>& image, const Asset<SpriteAtlas>& atlas) {
    ShowSprite(image, atlas, iconName, {.NativeSize = true});
}

void ItemExtensions::SetTypeTagText(ItemType itemType, const Handle<Label>& text, const GameSettingContext& settings) {
    constexpr uint32_t kFirstTypeText = 1251;
    // The text ids follow the values of the type: value 3 gives 1251 + 3 = 1254.
    if (text) text->text = itemType <= kLastTaggedType ? GetString(settings, kFirstTypeText + static_cast<uint32_t>(itemType)) : Text("");
}

Array<ItemExtensions::GetWay> ItemExtensions::GetItemGetWayXmls(const GameSettingContext& settings, uint32_t itemId,
                                                                TimeSpan refreshTimeSpan) {
    // Read once, so that stages, tabs and the area are judged by the same moment.
    const DateTime now = GData::ServerTime();
    Array<GetWay> ways = Empty;
    for (Row<StageSetting> stage : settings.Stage) {
        if (CanBePlayed(settings, *stage, now, refreshTimeSpan) && Drops(settings, *stage, itemId)) ways.Add(stage);
    }
    for (Row<ShopTabSetting> tab : settings.ShopTab) {
        if (Exchanges(settings, *tab, itemId, now)) ways.Add(tab);
    }
    Row<ItemSynthesisSetSetting> recipe = settings.ItemSynthesisSets.Find(itemId);
    for (Row<ItemSynthesisSetting> entry : settings.ItemSynthesises) {
        // What is added is the recipe, found by the item's id, not the synthesis row. It needs a
        // source id other than 0 and a row that contains the item.
        if (recipe && recipe->SynthesisSourceId != 0 && entry->Items.Contains(itemId)) ways.Add(recipe);
    }
    Row<ItemSetting> item = settings.Item.Find(itemId);
    // An item without a row yields an empty name and thus no area.
    if (auto area = AreaNamed(settings, item ? item->GetArea : Text(), now, refreshTimeSpan)) ways.Add(*area);
    return ways;
}

}  // namespace game
