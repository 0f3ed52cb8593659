#include "ui/items/SelectItemTreasureWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "rules/items/ItemRows.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "ui/items/ItemInfoWnd.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowTipInfo.h"
#include "ui/widgets/selectors/SelectAmountObj.h"

namespace game {

COMPONENT_FIELDS(TreasureInfoObj, _superIcon, _articleName, _prob)
COMPONENT_FIELDS(TreasureInfoWnd, _content, _scroller, _treasureInfoObjTemplate)
COMPONENT_FIELDS(SelectItemTreasureObj, _superIcon, _name, _haveAmount, _amount, _haveHeroObj, _haveHeroNoTag, _haveNumObj, _selector)
COMPONENT_FIELDS(SelectItemTreasureWnd, _itemIcon, _itemName, _itemAmount, _selectAmount, _sureBtn, _sureBlack, _scroller,
                 _selectItemTreasureObjTemplate)
const WindowSetup TreasureInfoWnd::Setup {.Template = "Assets/Bundles/GUI/TreasureInfoWnd/TreasureInfoWnd"};
const WindowSetup SelectItemTreasureWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/SelectItemTreasureWnd"};

namespace {

constexpr uint32_t kOneOfText = 5106, kAllOfText = 5107, kNewHeroText = 5108, kChosenText = 5512;
const ResultTexts<M2C_SelectTreasureItem> kSelectTreasureItem {Run(M2C_SelectTreasureItem::ResultType::Load_Db_Fail, 5531, 6)};

Text ArticleName(const TreasureSetting& xml) {
    switch (xml.ArticleType) {
        case ArticleType::Item: return ItemName(xml.ArticleId);
        case ArticleType::Equip: return RewardName(ShowGetType::Equip, xml.ArticleId);
        case ArticleType::Hero: return RewardName(ShowGetType::Hero, xml.ArticleId);
        default: return "";
    }
}

bool IsNewHero(const TreasureSetting& xml) {
    return xml.ArticleType == ArticleType::Hero && !Service<HeroManager>().GetHero(xml.ArticleId);
}

/// A treasure inside a treasure tells only about itself.
void IconActionBack(SuperIcon& icon, SuperIconActionType type) {
    if (type != SuperIconActionType::Click) return;
    Row<ItemSetting> item = icon.Xml.As<ItemSetting>();
    item ? ItemInfoWnd::Create(item) : ShowTipInfo::ShowWnd(icon.Xml);
}

}  // namespace

Text TreasureChanceText(int32_t weights, int32_t totalWeights) {
    if (totalWeights < 1) return "";
    const double percent = static_cast<float>(weights) / static_cast<float>(totalWeights) * 100;
    return Format("{0:0.##}%", std::nearbyint(percent * 100) / 100);
}

void TreasureInfoObj::InitObj() {
    _superIcon->InitIcon(&IconActionBack);
}

void TreasureInfoObj::SetData(const TreasureSetting& xml, int32_t totalWeights) {
    _superIcon->SetData(xml.ArticleType, xml.ArticleId, 0);
    const Text name = ArticleName(xml);
    if (xml.ArticleType == ArticleType::Item) {
        _articleName->text = FormatString(TextId("Popups.Amount"), name, xml.ArticleAmount);
    } else {
        _articleName->text = IsNewHero(xml) ? FormatString(kNewHeroText, name) : name;
    }
    _prob->text = TreasureChanceText(xml.Weights, totalWeights);
}

void TreasureInfoWnd::Create(Row<ItemSetting> itemXml) {
    const bool isDrawn = itemXml->ItemFeature == ItemFeature::RepeatTeasure || itemXml->ItemFeature == ItemFeature::WeightsTeasure;
    Create(GetString(isDrawn ? kOneOfText : kAllOfText), itemXml->CanOpenTreasure() ? static_cast<uint32_t>(itemXml->Parameter1) : 0);
}

void TreasureInfoWnd::Create(const Text& content, uint32_t treasureId) {
    Open<TreasureInfoWnd>(content, treasureId);
}

void TreasureInfoWnd::SetData(const Text& content, uint32_t treasureId) {
    _content->text = content;
    Array<Row<TreasureSetting>> treasureXmls = Empty;
    for (Row<TreasureSetting> xml : Tables().Treasures.Find(treasureId)) {
        treasureXmls.Add(xml);
        _totalWeights += xml->Weights;
    }
    _list.Init(_scroller, _treasureInfoObjTemplate,
               {this, [this](const Row<TreasureSetting>& xml, TreasureInfoObj& obj) { obj.SetData(*xml, _totalWeights); }});
    _list.OnNew = [](TreasureInfoObj& obj) { obj.InitObj(); };
    _list.Show(std::move(treasureXmls));
}

void SelectItemTreasureObj::Initialize(int32_t maxAmount, Func<int32_t(uint32_t, int32_t)> changeBack) {
    auto ask = [this, changeBack](int32_t amount) {
        SetAmount(changeBack(_setIndex, amount));
        return _selectAmount == amount;
    };
    _selector->InitObj(maxAmount, {this, [this] { return _selectAmount; }}, {this, ask});
}

void SelectItemTreasureObj::SetData(uint32_t setIndex, Row<TreasureSetting> treasureSetting, int32_t selectAmount) {
    _setIndex = setIndex;
    _superIcon->SetData(treasureSetting);
    _name->text = ArticleName(*treasureSetting);
    _haveHeroObj->Show(treasureSetting->ArticleType == ArticleType::Hero);
    _haveHeroNoTag->Show(IsNewHero(*treasureSetting));
    const bool isItem = treasureSetting->ArticleType == ArticleType::Item;
    _haveNumObj->Show(isItem);
    if (isItem) _haveAmount->text = Format("{0}", HeldAmount(treasureSetting->ArticleId));
    SetAmount(selectAmount);
    _selector->ReSetObj(_selector->MaxAmount());
}

void SelectItemTreasureObj::SetAmount(int32_t selectAmount) {
    _selectAmount = selectAmount;
    _amount->text = FormatString(kChosenText, selectAmount);
}

void SelectItemTreasureWnd::Create(const Guid& itemGid, Action<Ref<M2C_SelectTreasureItem>> callBack) {
    Row<ItemSetting> itemXml;
    if (ItemManager::GetItemAmount(Service<ItemManager>().GetItem(itemGid), GData::ServerTime(), itemXml) == 0) return;
    if (itemXml->ItemFeature == ItemFeature::SelectTeasure) Open<SelectItemTreasureWnd>(callBack, itemGid, itemXml);
}

void SelectItemTreasureWnd::SetData(const Guid& itemGid, Row<ItemSetting> itemXml) {
    _itemGid = itemGid;
    _maxAmount = static_cast<int32_t>(Service<ItemManager>().GetItemAmount(itemXml->Id));
    _itemIcon->SetData(itemXml);
    _itemName->text = itemXml->Name;
    _itemAmount->text = Format("{0}", _maxAmount);
    _sureBtn->Click.Add({this, &SelectItemTreasureWnd::SureBtnClick});

    Array<uint32_t> indexes = Empty;
    for (Row<TreasureSetting> xml : Tables().Treasures.Find(static_cast<uint32_t>(itemXml->Parameter1))) {
        indexes.Add(_showDatas.Count());
        _showDatas.Add({xml});
    }
    _grid.Init(_scroller, _selectItemTreasureObjTemplate, {this, [this](const uint32_t& index, SelectItemTreasureObj& obj) {
                                                               obj.SetData(index, _showDatas[index].TreasureXml,
                                                                           _showDatas[index].SelectNum);
                                                           }});
    _grid.OnNew = {this, [this](SelectItemTreasureObj& obj) {
                       obj.Initialize(_maxAmount, {this, &SelectItemTreasureWnd::SelectItemTreasureObjBack});
                   }};
    _grid.Show(std::move(indexes));
    UpdateSelectAmount();
}

int32_t SelectItemTreasureWnd::Total() const {
    int32_t total = 0;
    for (const SelectNumData& entry : _showDatas) total += entry.SelectNum;
    return total;
}

void SelectItemTreasureWnd::UpdateSelectAmount() {
    _selectAmount->text = Format("{0}", Total());
    _sureBlack->Show(Total() < 1);
}

int32_t SelectItemTreasureWnd::SelectItemTreasureObjBack(uint32_t index, int32_t amount) {
    int32_t& chosen = _showDatas[index].SelectNum;
    chosen = std::clamp(amount, 0, chosen + _maxAmount - Total());
    UpdateSelectAmount();
    return chosen;
}

void SelectItemTreasureWnd::SureBtnClick() {
    auto request = New<C2M_SelectTreasureItem>({.ItemUniqueId = _itemGid});
    for (const auto& [xml, chosen] : _showDatas) {
        if (chosen == 0) continue;
        request->SelectTargets.Add(New<SelectTarget>({.ArticleType = xml->ArticleType,
                                                      .ArticleId = xml->ArticleId,
                                                      .ArticleAmount = xml->ArticleAmount,
                                                      .ChangeAmount = static_cast<uint32_t>(chosen)}));
    }
    Ask(this, request, &SelectItemTreasureWnd::SelectTreasureItemRecv, _busy);
}

void SelectItemTreasureWnd::SelectTreasureItemRecv(Ref<M2C_SelectTreasureItem> reply) {
    if (!kSelectTreasureItem.ShowError(reply)) Answer(reply);
}

}  // namespace game
