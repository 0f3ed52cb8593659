/*
 * Shows one of several kinds of reward in a single icon. The `SetData` overloads translate show
 * types, articles, treasures and activity rewards into a typed setter, which finds the row and
 * goes through `ShowOnly` to store it and leave one main part visible. Icons of items, equipment
 * and heroes are copied from templates when first needed and then kept, while the other pictures
 * share `_specialIcon`. Presses arrive through the base `Icon` or through the special icon's own
 * button.
 */
#include "ui/widgets/icons/SuperIcon.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/equips/EquipRows.h"
#include "rules/events/ActivityRewardRows.h"
#include "rules/guilds/GuildRows.h"
#include "rules/heroes/HeroRows.h"
#include "rules/items/ItemRows.h"
#include "rules/quests/QuestRows.h"
#include "rules/shops/ShopRows.h"
#include "settings/ParameterSetting.h"
#include "settings/SmallRows.h"
#include "state/extensions/QuestExtensions.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/rewards/ItemReward.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

RECORD_FIELDS("SuperIcon.SpecialIcon", SuperIcon::SpecialIcon, _mainBgScale, _obj, _bg, _icon, _iconBtn)
COMPONENT_FIELDS(SuperIcon, _designationKindIconAtlas, _mainBgPicAtlas, _guildStickersAtlas, _itemObjTemplate, _equipObjTemplate,
                 _heroObjTemplate, _iconTrans, _specialIcon, _autoSellObj, _autoSellTrans, As("showsTip", _showsTip))

namespace {

using IconType = SuperIcon::SpecialIcon::IconType;

constexpr float kAutoSellFontSize = 32;

// A type without a counterpart gives no value: `SetData` then shows an empty icon, and
// `CreateData` leaves the entry out.
std::optional<ShowGetType> ShowTypeOf(ArticleType type) {
    switch (type) {
        case ArticleType::Item: return ShowGetType::Item;
        case ArticleType::Equip: return ShowGetType::Equip;
        case ArticleType::Hero: return ShowGetType::Hero;
        default: return {};
    }
}

}  // namespace

void SuperIcon::SpecialIcon::SetData(IconType type, const Asset<SpriteAtlas>& atlas, const Text& sprite) {
    _callBackType = type;
    _obj->SetScale(type == IconType::MainBG ? _mainBgScale : Vector3::One);
    _bg->Enable(type == IconType::MainBG || type == IconType::GuildStickers);
    // Keeps the size the image has before the first sprite is set, since sprites other than
    // stickers are drawn at their native size. Restoring it on each call gives a sticker that
    // follows a large banner the same size as one that comes first.
    if (!_stickerSize) _stickerSize = _icon->Object().Size();
    _icon->Object().SetSize(*_stickerSize);
    SetSprite(_icon, atlas, sprite, {.NativeSize = type != IconType::GuildStickers});
}

void SuperIcon::OnCreated() {
    _specialIcon._iconBtn->Click.Add({this, &SuperIcon::SpecialIconClickBack});
    // `InitIcon` accepts only its first call, so with `_showsTip` an action that the owner passes
    // later is ignored.
    if (_showsTip) InitIcon(&ShowTip);
}

void SuperIcon::InitIcon(Action<SuperIcon&, SuperIconActionType> iconActionBack) {
    if (std::exchange(_isInit, true)) return;
    _iconActionBack = std::move(iconActionBack);
    if (_iconActionBack) TakePresses();
}

void SuperIcon::Report(ActionType type) {
    _iconActionBack(*this, type);
}

void SuperIcon::ShowTip(SuperIcon& icon, SuperIconActionType type) {
    if (type == ActionType::Click && icon.Xml) ShowTipInfo::ShowWnd(icon.Xml);
}

// This button opens the information whether or not `InitIcon` received an action. A main
// background is the one special picture that does not answer.
void SuperIcon::SpecialIconClickBack() {
    if (_specialIcon._callBackType != IconType::MainBG) ShowTipInfo::ShowWnd(Xml, true);
}

void SuperIcon::SetData(ShowGetType showType, uint32_t showId, uint32_t showAmount, bool autoSell) {
    // Types that stand for points are shown as an item, and `showId` is ignored for them. This
    // comes first because the switch below would show those it does not list as empty.
    if (std::optional<uint32_t> points = CallPointItemId(showType)) return SetItem(*points, showAmount);
    switch (showType) {
        case ShowGetType::Item: return SetItem(showId, showAmount);
        case ShowGetType::Equip: return SetEquip(showId, showAmount, autoSell);
        case ShowGetType::Hero: return SetHero(showId, showAmount);
        case ShowGetType::Quest: return SetQuest(showId);
        case ShowGetType::MainBG: return SetMainBG(showId);
        case ShowGetType::Stickers: return SetSticker(showId);
        default: return SetEmpty();
    }
}

void SuperIcon::SetData(ArticleType articleType, uint32_t articleId, uint32_t amount, bool autoSell) {
    std::optional<ShowGetType> showType = ShowTypeOf(articleType);
    if (!showType) return SetEmpty();
    SetData(*showType, articleId, amount, autoSell);
}

void SuperIcon::SetData(const Ref<ShowGetResult>& result) {
    if (!result) return SetEmpty();
    SetData(result->ShowType, result->ShowId, result->ShowAmount, result->AutoSell);
}

void SuperIcon::SetData(Row<TreasureSetting> treasure) {
    if (!treasure) return SetEmpty();
    SetData(treasure->ArticleType, treasure->ArticleId, treasure->ArticleAmount);
}

void SuperIcon::SetData(Row<ActivityRewardListSetting> reward) {
    // A null reward is treated like `None` and ends in the empty icon. For money and free points
    // the item comes from a function, and `RewardId` is not read.
    switch (reward ? reward->RewardType : ActivityRewardType::None) {
        case ActivityRewardType::Item: return SetItem(reward->RewardId, reward->RewardAmount);
        case ActivityRewardType::Equip: return SetEquip(reward->RewardId, reward->RewardAmount);
        case ActivityRewardType::Hero: return SetHero(reward->RewardId, reward->RewardAmount);
        case ActivityRewardType::Money: return SetItem(MoneyItemId(), reward->RewardAmount);
        case ActivityRewardType::FreePoint: return SetItem(FreePointItemId(), reward->RewardAmount);
        default: return SetEmpty();
    }
}

void SuperIcon::SetEmpty() {
    ShowOnly({}, {});
}

// Shows the part whose handle equals `part` and hides the others; an empty `part` hides them all.
// No caller passes `_autoSellObj`, so each call hides the proceeds of an earlier sale, and
// `SetEquip` has to show them afterwards.
void SuperIcon::ShowOnly(AnyRow xml, const Handle<SceneObject>& part) {
    Xml = xml;
    for (const auto& each : std::initializer_list<Handle<SceneObject>> {_itemObj, _equipObj, _heroObj, _specialIcon._obj, _autoSellObj}) {
        // The inner icons are empty handles until they are first needed.
        if (each) each->Show(each == part);
    }
}

// Creates the inner icon on first use, makes it the visible part and returns it for the caller to
// fill. Later calls reuse the same copy, so the caller's `SetData` must overwrite what it showed
// before.
template <class T>
T& SuperIcon::ShowInner(AnyRow xml, Handle<T>& inner, const Handle<T>& innerTemplate) {
    if (!inner) {
        inner = Duplicate(innerTemplate, _iconTrans);
        // Without an action the copy takes no presses, so they pass through to this icon. It runs
        // before the first data because it hides marks that the data may turn on.
        inner->Initialize();
    }
    ShowOnly(xml, inner);
    return *inner;
}

void SuperIcon::ShowSpecial(AnyRow xml, IconType type, const Asset<SpriteAtlas>& atlas, const Text& sprite) {
    ShowOnly(xml, _specialIcon._obj);
    _specialIcon.SetData(type, atlas, sprite);
}

void SuperIcon::SetItem(uint32_t itemId, uint32_t amount) {
    SetItem(Tables().Item.Find(itemId), amount);
}

void SuperIcon::SetItem(Row<ItemSetting> xml, uint32_t amount) {
    if (!xml) return SetEmpty();
    ItemObj& item = ShowInner(xml, _itemObj, _itemObjTemplate);
    item.SetData(xml);
    // Uses the overload for plain numbers, so three bags of money show 3 here and not their worth.
    // It follows `SetData`, which clears the amount.
    item.SetAmount(amount, /*isZeroShow=*/false);
}

void SuperIcon::SetEquip(uint32_t equipId, uint32_t amount, bool autoSell) {
    SetEquip(Tables().Equip.Find(equipId), amount, autoSell);
}

void SuperIcon::SetEquip(Row<EquipSetting> xml, uint32_t amount, bool autoSell) {
    if (!xml) return SetEmpty();
    ShowInner(xml, _equipObj, _equipObjTemplate).SetData(xml, amount);
    // Must follow `ShowInner`, which hides the proceeds by way of `ShowOnly`.
    if (autoSell) ShowAutoSell(*xml, amount);
}

// The row holds the proceeds of one piece, and `amount` multiplies them. Two pieces that each give
// 100 money and 3 of the sale item pass 200 and 6 to the cells. A cell whose item has the feature
// `Money` multiplies its number by `Parameter1` as well.
void SuperIcon::ShowAutoSell(const EquipSetting& xml, uint32_t amount) {
    Array<AwardItem> proceeds {{MoneyItemId(), xml.SellGetMoneyAmount},
                               {GetParameter<uint32_t>(ParameterDefine::Item_EquipSellGetItemId), xml.SellGetItemAmount}};
    // Proceeds of 0 are removed before the cells are filled, so equipment that gives only money
    // gets one cell.
    proceeds.RemoveIf([](const AwardItem& each) { return each.Amount == 0; });
    _autoSellObj->Show();
    _autoSellItems.Fill(proceeds, _itemObjTemplate, _autoSellTrans, [&](const AwardItem& each, ItemObj& cell) {
        cell.SetData(Tables().Item.Find(each.ItemId), amount * each.Amount);
        // Set on the cell and not on the template, which also serves the ordinary item icon.
        cell.AmountText()->maxSize = kAutoSellFontSize;
    });
}

void SuperIcon::SetHero(uint32_t heroId, uint32_t amount) {
    SetHero(Tables().Hero.Find(heroId), amount);
}

void SuperIcon::SetHero(Row<HeroSetting> xml, uint32_t amount) {
    if (!xml) return SetEmpty();
    // The 0 is the level, which `HeroObj` ignores for a row. The amount appears only from 2
    // upwards.
    ShowInner(xml, _heroObj, _heroObjTemplate).SetData(xml, 0, amount);
}

void SuperIcon::SetQuest(uint32_t questId) {
    SetQuest(Tables().Quest.Find(questId));
}

void SuperIcon::SetQuest(Row<QuestSetting> xml) {
    // A quest that is no achievement has no picture, but its row is still stored in `Xml`, so the
    // icon's owner can read it and `ShowTip` can use it.
    if (!xml || xml->QuestType != QuestType::Achievement) return ShowOnly(xml, {});
    ShowSpecial(xml, IconType::DesignationKind, _designationKindIconAtlas, QuestExtensions::GetDesignationKindIconName(xml));
}

void SuperIcon::SetMainBG(uint32_t mainBgId) {
    SetMainBG(Tables().MainBg.Find(mainBgId));
}

void SuperIcon::SetMainBG(Row<MainBgSetting> xml) {
    if (!xml) return SetEmpty();
    ShowSpecial(xml, IconType::MainBG, _mainBgPicAtlas, xml->BgPic);
}

void SuperIcon::SetSticker(uint32_t stickerId) {
    SetSticker(Tables().GuildStickers.Find(stickerId));
}

void SuperIcon::SetSticker(Row<GuildStickersSetting> xml) {
    if (!xml) return SetEmpty();
    ShowSpecial(xml, IconType::GuildStickers, _guildStickersAtlas, xml->Icon);
}

// The caller supplies the atlas, unlike for the other special pictures, whose atlases are fields
// of this icon.
void SuperIcon::SetShopBanner(const Asset<SpriteAtlas>& bannerAtlas, Row<ShopSetting> xml) {
    if (!xml) return SetEmpty();
    ShowSpecial(xml, IconType::ShopBanner, bannerAtlas, xml->Banner);
}

Array<Ref<ShowGetResult>> SuperIcon::CreateData(const Array<DropItem>& drops) {
    Array<Ref<ShowGetResult>> results = Empty;
    for (const DropItem& drop : drops) results.Add(ItemReward(drop.ItemId, drop.Amount));
    return results;
}

// The entries must not be null, as each one is read without a test. The results keep the order of
// the items.
Array<Ref<ShowGetResult>> SuperIcon::CreateData(const Array<Ref<BaseItem>>& items) {
    Array<Ref<ShowGetResult>> results = Empty;
    for (const Ref<BaseItem>& item : items) results.Add(ItemReward(item->ItemId, item->Amount));
    return results;
}

// Copies the rows into an array so that both overloads for treasures share one conversion.
Array<Ref<ShowGetResult>> SuperIcon::CreateData(const Rows<TreasureSetting>& treasures) {
    return CreateData(Array<Row<TreasureSetting>>(treasures.begin(), treasures.end()));
}

Array<Ref<ShowGetResult>> SuperIcon::CreateData(const Array<Row<TreasureSetting>>& treasures) {
    Array<Ref<ShowGetResult>> results = Empty;
    for (Row<TreasureSetting> row : treasures) {
        // Only items, equipment and heroes pass. The result can therefore be shorter than
        // `treasures`, and an index in one does not have to match the other.
        if (auto type = ShowTypeOf(row->ArticleType))
            results.Add(New<ShowGetResult>({.ShowType = *type, .ShowId = row->ArticleId, .ShowAmount = row->ArticleAmount}));
    }
    return results;
}

}  // namespace game
