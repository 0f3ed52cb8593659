#include "ui/draw/details/DrawCardExchangeWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/DrawCards.h"
#include "rules/battle/BattleUnit.h"
#include "rules/draw/DrawCardRows.h"
#include "rules/heroes/HeroRows.h"
#include "settings/RowSearch.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/cards/HeroMediumObj.h"
#include "ui/widgets/icons/HeroObj.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(DrawCardExchangeObj, _itemSmallAtlas, _heroElementAtlas, _heroRareAtlas, _heroObj, _heroArea, _notGetTag, _elemant, _rare,
                 _bar, _costIcon, _rank, _info, _heroName, _costValue, _costValueRed)
COMPONENT_FIELDS(DrawCardExchangeWnd, _itemSmallAtlas, _title, _costValue, _costIconObj, _costIcon, _scroller, _cellTemplate)
const WindowSetup DrawCardExchangeWnd::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardExchangeWnd", .On = Layer::Front};

using ExchangeResult = M2C_DrawCardExchange::ResultType;
static const ResultTexts<M2C_DrawCardExchange> kExchange {Run(ExchangeResult::Load_Db_Fail, 10271, 10)};

void DrawCardExchangeObj::SetData(const DrawExtraItemChangeSetting& offer) {
    ShowHero(offer.ChangeHeroId);
    const uint32_t held = Service<ItemManager>().GetItemAmount(offer.NeedItemId);
    const bool isEnough = held >= offer.NeedItemAmount;
    const Text price = Format("{0}", offer.NeedItemAmount);
    _bar->fill = isEnough ? 1 : ShareOf(held, offer.NeedItemAmount);
    SetItemIcon(_costIcon, _itemSmallAtlas, offer.NeedItemId);
    _costValue->text = isEnough ? price : Text();
    _costValueRed->text = isEnough ? Text() : price;
}

void DrawCardExchangeObj::ShowHero(uint32_t heroId) {
    const Row<HeroSetting> hero = Tables().Hero.Find(heroId);
    const Row<HeroBookSetting> book = Tables().HeroBook.Find(heroId);
    _heroObj->SetData(hero);
    _heroObj->SetElemantActive(false);
    _notGetTag->Show(!Service<HeroManager>().GetHero(heroId));
    _heroArea->Show(bool(hero));
    if (!hero) return;
    const Ref<HeroData> fresh = HeroManager::CreateHero(hero, 1);
    _rank->text = Format("{0}", fresh->RankLevel);
    SetElementSprite(_elemant, _heroElementAtlas, book ? book->Element : ElementType {});
    SetRareSprite(_rare, _heroRareAtlas, hero->Rare, GameDefine::RarePicType_01);
    HeroMediumObj::SetInfoText(_info, HeroSortType::BattlePower, BattleUnit(Tables(), fresh));
    _heroName->text = book ? book->FullName : Text();
}

void DrawCardExchangeWnd::Create(Row<DrawCardSetting> drawCardXml, Action<Ref<M2C_DrawCardExchange>> callBack) {
    Open<DrawCardExchangeWnd>(callBack, drawCardXml);
}

void DrawCardExchangeWnd::SetData(Row<DrawCardSetting> drawCardXml) {
    _drawCardXml = drawCardXml;
    _title->text = drawCardXml->Name;
    SetCostValue();
    auto offers =
        RowsWhere(Tables().DrawExtraItemChange, [&](Offer offer) { return offer->GroupId == drawCardXml->Draw_Extra_Change_Group_Id; });
    std::ranges::stable_sort(offers, {}, [](Offer offer) { return offer->Sort; });
    _showXmls.Init(_scroller, _cellTemplate, [](const Offer& offer, DrawCardExchangeObj& cell) { cell.SetData(*offer); });
    _showXmls.OnClick = {this, [this](const Offer& offer, DrawCardExchangeObj&) { ClickExchangeObj(offer); }};
    _showXmls.Show(offers);
}

void DrawCardExchangeWnd::SetCostValue() {
    const uint32_t itemId = _drawCardXml->Show_Extra_Item_Id;
    _costIconObj->Show(itemId != 0);
    SetItemIcon(_costIcon, _itemSmallAtlas, itemId);
    _costValue->text = Format("{0}", Service<ItemManager>().GetItemAmount(itemId));
}

void DrawCardExchangeWnd::ClickExchangeObj(Offer offer) {
    if (Service<ItemManager>().GetItemAmount(offer->NeedItemId) < offer->NeedItemAmount)
        return kExchange.Show(ExchangeResult::NoEnoughItem);
    Ask(this, New<C2M_DrawCardExchange>({.DrawCardId = _drawCardXml->Id, .ExtraItemChangeId = offer->Id}),
        &DrawCardExchangeWnd::ExchangeRecv, _busy, {.TimeOut = {this, &DrawCardExchangeWnd::Close}});
}

void DrawCardExchangeWnd::ExchangeRecv(Ref<M2C_DrawCardExchange> reply) {
    if (!kExchange.ShowError(reply)) Answer(reply);
}

}  // namespace game
