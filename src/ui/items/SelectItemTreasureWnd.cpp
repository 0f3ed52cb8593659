#include "ui/items/SelectItemTreasureWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "rules/items/ItemRows.h"
#include "state/managers/HeroManager.h"
#include "state/managers/ItemManager.h"
#include "ui/items/TreasureInfoWnd.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/selectors/SelectAmountObj.h"

namespace game {

COMPONENT_FIELDS(SelectItemTreasureObj, _superIcon, _name, _haveAmount, _amount, _haveHeroObj, _haveHeroNoTag, _haveNumObj, _selector)
COMPONENT_FIELDS(SelectItemTreasureWnd, _itemIcon, _itemName, _itemAmount, _selectAmount, _sureBtn, _sureBlack, _scroller,
                 _selectItemTreasureObjTemplate)
const WindowSetup SelectItemTreasureWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/SelectItemTreasureWnd"};

namespace {

constexpr uint32_t kChosenText = 5512;
const ResultTexts<M2C_SelectTreasureItem> kSelectTreasureItem {Run(M2C_SelectTreasureItem::ResultType::Load_Db_Fail, 5531, 6)};

}  // namespace

void SelectItemTreasureObj::Initialize(Func<int32_t(uint32_t, int32_t)> changeBack) {
    auto ask = [this, changeBack](int32_t amount) {
        SetAmount(changeBack(_setIndex, amount));
        return _selectAmount == amount;
    };
    _selector->InitObj(0, {this, [this] { return _selectAmount; }}, {this, ask});
}

void SelectItemTreasureObj::SetData(uint32_t setIndex, Row<TreasureSetting> treasureSetting, int32_t selectAmount, int32_t maxAmount) {
    _setIndex = setIndex;
    _superIcon->SetData(treasureSetting);
    _name->text = TreasureName(*treasureSetting);
    _haveHeroObj->Show(treasureSetting->ArticleType == ArticleType::Hero);
    _haveHeroNoTag->Show(HoldsNewHero(*treasureSetting));
    const bool isItem = treasureSetting->ArticleType == ArticleType::Item;
    _haveNumObj->Show(isItem);
    if (isItem) _haveAmount->text = Format("{0}", HeldAmount(treasureSetting->ArticleId));
    SetAmount(selectAmount);
    _selector->ReSetObj(maxAmount);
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
    _itemXml = itemXml;
    _itemIcon->SetData(itemXml);
    _itemName->text = itemXml->Name;
    _sureBtn->Click.Add({this, &SelectItemTreasureWnd::SureBtnClick});

    Array<uint32_t> indexes = Empty;
    for (Row<TreasureSetting> xml : Tables().Treasures.Find(static_cast<uint32_t>(itemXml->Parameter1))) {
        indexes.Add(_showDatas.Count());
        _showDatas.Add({xml});
    }
    _grid.Init(_scroller, _selectItemTreasureObjTemplate, {this, [this](const uint32_t& index, SelectItemTreasureObj& obj) {
        obj.SetData(index, _showDatas[index].TreasureXml, _showDatas[index].SelectNum, _maxAmount);
    }});
    _grid.OnNew = {this, [this](SelectItemTreasureObj& obj) { obj.Initialize({this, &SelectItemTreasureWnd::SelectItemTreasureObjBack}); }};
    ShowHeld();
    _grid.Show(std::move(indexes));
}

void SelectItemTreasureWnd::ShowHeld() {
    _maxAmount = static_cast<int32_t>(Service<ItemManager>().GetItemAmount(_itemXml->Id));
    _itemAmount->text = Format("{0}", _maxAmount);
    int32_t left = _maxAmount;
    for (SelectNumData& entry : _showDatas) {
        entry.SelectNum = std::min(entry.SelectNum, left);
        left -= entry.SelectNum;
    }
    UpdateSelectAmount();
}

void SelectItemTreasureWnd::OnOutdated() {
    ShowHeld();
    if (_maxAmount == 0) return Close();
    _grid.Refresh();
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
    Ask(this, request, &SelectItemTreasureWnd::SelectTreasureItemRecv, _busy, {.TimeOut = {this, &SelectItemTreasureWnd::Close}});
}

void SelectItemTreasureWnd::SelectTreasureItemRecv(Ref<M2C_SelectTreasureItem> reply) {
    if (!kSelectTreasureItem.ShowError(reply)) Answer(reply);
}

}  // namespace game
