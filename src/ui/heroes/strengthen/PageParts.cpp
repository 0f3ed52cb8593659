#include "ui/heroes/strengthen/PageParts.h"

#include "core/Widgets.h"
#include "core/extensions/HeroIcons.h"
#include "rules/battle/BattleUnit.h"
#include "state/managers/CoinManager.h"
#include "state/managers/ItemManager.h"
#include "ui/equipment/EquipKindInfoWnd.h"
#include "ui/heroes/info/ElementKindInfoWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(NeedText, _baseText, _realText, _lackText)
COMPONENT_FIELDS(MaterialItem, _itemObj, _need)
COMPONENT_FIELDS(PriceView, _itemAtlas, _materialItems, _moneyIcons, _haveMoney, _costMoney)
COMPONENT_FIELDS(GrowthBar, _atlas, _nowLv, _maxLv, _needExp, _expBar, _breakthrough, _star)
COMPONENT_FIELDS(HeroKindsRow, _atlas, _armsPic, _elementPic, _armsBtn, _elementBtn, _name)

void NeedText::SetData(HeroPrice::Amount need, bool isEnough) {
    _baseText->text = Format("{0}", need.Base);
    _baseText->Show(need.Base != need.Real);
    _realText->text = _lackText->text = Format("{0}", need.Real);
    _realText->Show(isEnough);
    _lackText->Show(!isEnough);
}

void NeedText::SetText(const Text& text, bool isEnough) {
    SetData({}, isEnough);
    _realText->text = _lackText->text = text;
}

void MaterialItem::Initialize(Action<Row<ItemSetting>> clickAction) {
    _itemObj->OnClick({this, [this, clickAction] { clickAction(_itemObj->ItemXml); }});
}

void MaterialItem::SetData(const HeroPrice::Material& material) {
    Row<ItemSetting> item = Tables().Item.Find(material.ItemId);
    _nowAmount = item ? Service<ItemManager>().GetItemAmount(item->Id) : 0;
    _needAmount = item ? material.Need.Real : 0;
    Show(bool(item));
    if (!item) return;
    _itemObj->SetData(item);
    _itemObj->SetAmount(_nowAmount, true);
    _need->SetData(material.Need, IsEnough());
}

void PriceView::Initialize(Action<Row<ItemSetting>> clickAction) {
    for (const Handle<Image>& icon : _moneyIcons) SetItemIcon(icon, _itemAtlas, MoneyItemId());
    for (const Handle<MaterialItem>& slot : _materialItems) slot->Initialize(clickAction);
}

void PriceView::SetData(const HeroPrice& price) {
    for (uint32_t i = 0; i < _materialItems.Count(); ++i)
        _materialItems[i]->SetData(i < price.Materials.Count() ? price.Materials[i] : HeroPrice::Material());
    const auto& coins = Service<CoinManager>();
    _hasMoney = coins.MoneyIsEnough(price.Money.Real);
    _haveMoney->text = Format("{0}", coins.Money());
    _costMoney->SetData(price.Money, _hasMoney);
}

void PriceView::SetEmpty(const Text& cost) {
    SetData({});
    _costMoney->SetText(cost);
}

bool PriceView::HasMaterials() const {
    return std::ranges::all_of(_materialItems, [](const Handle<MaterialItem>& slot) { return slot->IsEnough(); });
}

void GrowthBar::SetData(HeroStrengthenKind kind, const HeroData& hero) {
    constexpr uint32_t kLevelText = 422, kRankText = 440;
    const HeroGrowth growth(Tables(), kind);
    const int32_t level = growth.Level(hero);
    const int64_t exp = growth.Exp(hero), next = growth.NextExp(hero);
    const bool isOnItsWay = !growth.IsAtCap(hero) && next > 0 && exp < next;
    _nowLv->text = kind == HeroStrengthenKind::Favorability
                       ? Format("{0}", level)
                       : FormatString(kind == HeroStrengthenKind::Rank ? kRankText : kLevelText, level);
    _maxLv->text = Format("/{0}", growth.Cap(hero));
    _expBar->fill = isOnItsWay ? ShareOf(exp, next) : 0;
    _needExp->text = Format("{0}", isOnItsWay ? next - exp : 0);
    if (_star) _star->text = Format("{0}", level);
    if (_breakthrough) {
        HeroIcons::SetBreakthrougPic(hero.BreakthroughLevel, _breakthrough, _atlas);
    }
}

void HeroKindsRow::OnCreated() {
    _armsBtn->Click.Add({this, [this] { EquipKindInfoWnd::Create(_arms); }});
    _elementBtn->Click.Add({this, [this] { ElementKindInfoWnd::Create(_element); }});
}

void HeroKindsRow::SetData(const BattleUnit& hero) {
    _arms = hero.Arms;
    _element = hero.Element;
    SetArmsSprite(_armsPic, _atlas, _arms);
    SetElementSprite(_elementPic, _atlas, _element);
    _name->text = hero.Name;
}

}  // namespace game
