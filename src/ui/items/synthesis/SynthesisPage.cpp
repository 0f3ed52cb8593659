/*
 * Fills in an order for the selected item, and asks the player to confirm it in a second window. A
 * change of item, option or material goes through `UpdateSelectAmount`, which finds the payable
 * maximum and fits the count to it; a change of the count alone goes straight to `UpdateNum`. The
 * labels and cells are drawn from the same order in both cases. The confirm button hands a copy of
 * the order to the question window, and a successful reply runs the callback that refreshes the
 * parent window.
 */
#include "ui/items/synthesis/SynthesisPage.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "settings/ParameterSetting.h"
#include "state/managers/ItemManager.h"
#include "ui/widgets/costs/CostLine.h"
#include "ui/widgets/icons/ItemObj.h"
#include "ui/widgets/rewards/RewardName.h"
#include "ui/widgets/rewards/ShowRresultToShow.h"
#include "ui/widgets/selectors/SelectAmountObj.h"

namespace game {

COMPONENT_FIELDS(ItemSynthesisMaterial, _itemObj, _realVal)
COMPONENT_FIELDS(SynthesisPage, _isTransform, _itemObj, _itemName, _nowNumText, _nextNumText, _useSafeText, _neededText,
                 _itemSynthesisMaterialTemplate, _materialRoot, _useSafeFlag, _useSafeBlack, _sureBtnBlack, _nothingTip, _selectAmountObj,
                 _safeLine, _useSafeBtn, _sureBtn)
COMPONENT_FIELDS(ItemSynthesisChangeWnd, _titleText, _contentText, _itemObjTemplate, _synthesisObj, _materialRoot, _safeLine,
                 _synthesisLine, _sureBtn)
const WindowSetup ItemSynthesisChangeWnd::Setup {.Template = "Assets/Bundles/GUI/ItemSynthesisWnd/ItemSynthesisChangeWnd"};

namespace {

constexpr uint32_t kCostText = 30014, kUseSafeText = 30015;
constexpr uint32_t kSynthesisTitle = 30016, kSynthesisQuestion = 30017, kTransformTitle = 30018, kTransformQuestion = 30019;

using SynthesisResult = M2C_ItemSynthesis::ResultType;
const ResultTexts<M2C_ItemSynthesis> kItemSynthesis(Others::Nothing, {{SynthesisResult::Load_Db_Fail, 30020, As::Toast},
                                                                      {SynthesisResult::Account_Not_Find, 30020, As::Toast},
                                                                      {SynthesisResult::DataError, 30021, As::Toast},
                                                                      {SynthesisResult::ItemXmlNull, 30022, As::Toast},
                                                                      {SynthesisResult::ItemNoEnough, 30023, As::Toast}});

/// "Old Part ×3 + Stabilizer ×1"
Text NamesOf(const ItemCosts& costs) {
    Text names;
    for (const AwardItem& cost : costs) {
        // Rows without an item or an amount are skipped. The separator depends on the text so far,
        // so a skipped first row leaves no leading plus.
        if (cost.ItemId == 0 || cost.Amount == 0) continue;
        names += (names.IsEmpty() ? "" : " + ") + FormatString(TextId("Popups.Amount"), ItemName(cost.ItemId), cost.Amount);
    }
    return names;
}

// Signed and wide, so that a cost above the stock gives a negative difference instead of wrapping.
int64_t AmountHeld(uint32_t itemId) {
    return Service<ItemManager>().GetItemAmount(itemId);
}

// With the option on, 10 held and a cost of 4 show a change from 10 to 6. With it off, no later
// amount is passed, since the order takes none.
void ShowSafeItem(CostLine& line, const SynthesisOrder& order, const ItemCosts& costs) {
    const uint32_t id = SafeItemId();
    line.SetChange(id, AmountHeld(id), order.UseSafe ? std::optional(AmountHeld(id) - costs.AmountOf(id)) : std::nullopt);
}

}  // namespace

void ItemSynthesisMaterial::SetData(Row<ItemSetting> itemXml, uint32_t costNum, bool selected, Action<> onPress) {
    _itemObj->Initialize({this, [onPress](Icon::ActionType, ItemObj&) { onPress(); }});
    _itemObj->SetCount(itemXml->Id, AmountHeld(itemXml->Id));
    _itemObj->SetSelect(selected);
    _realVal->text = FormatString(kCostText, costNum);
}

// Runs on each `UpdatePage` but works only once; a second pass would add the click handlers again,
// and one click would then toggle the option twice.
void SynthesisPage::Initialize() {
    if (std::exchange(_initialized, true)) return;
    _order.IsTransform = _isTransform;
    if (SafeItemId() != 0) _useSafeText->text = FormatString(kUseSafeText, ItemName(SafeItemId()));
    // The order is the one place that keeps the count: the selector reads it through the first
    // callback and changes it through the second.
    _selectAmountObj->InitObj(0, {this, [this] { return static_cast<int32_t>(_order.Count); }}, {this, &SynthesisPage::SetNumAndCheck});
    _useSafeBtn->Click.Add({this, &SynthesisPage::UseSafeBtnClick});
    _sureBtn->Click.Add({this, &SynthesisPage::SureBtnClick});
}

void SynthesisPage::UpdatePage(Action<> updateItemCallback, Row<ItemSynthesisSetting> synthesisXml, Row<ItemSetting> itemXml) {
    Initialize();
    _updateItemCallback = std::move(updateItemCallback);
    _order.SynthesisXml = synthesisXml;
    _order.ItemXml = itemXml;
    _itemObj->SetData(itemXml);
    _itemName->text = itemXml ? itemXml->Name : Text("");

    // Each kind of page has its own switch for the option.
    const bool canUseSafe =
        GetParameter(_isTransform ? ParameterDefine::ItemSafeTransformSwitch : ParameterDefine::ItemSafeSynthesisSwitch) > 0;
    _useSafeBlack->Show(!canUseSafe);
    // Can only clear the option. When the switch is on again, the player has to choose the option
    // anew.
    _order.UseSafe &= canUseSafe;
    UpdateSelectAmount();
}

// The count is at least 1 but never above the maximum, so 5 becomes 3 when 3 can be paid, 0
// becomes 1, and with a maximum of 0 it ends at 0. `MostCount` doesn't read the old count, so it
// can run first.
void SynthesisPage::UpdateSelectAmount(uint32_t count) {
    const uint32_t most = _order.MostCount();
    _order.Count = std::min(most, std::max(count, 1u));
    _useSafeFlag->Show(_order.UseSafe);
    _selectAmountObj->Show(most != 0);
    _nothingTip->Show(most == 0);
    // The count is 0 when nothing can be paid, so the hint uses the cost of a single piece instead
    // of the order's own cost.
    const Text needed = most == 0 ? NamesOf(_order.CostsOfOne()) : Text();
    _neededText->text = needed.IsEmpty() ? needed : FormatString(TextId("Items.OneTakes"), needed);
    // More than a picture: `SureBtnClick` tests this cover to refuse an order that can't be paid.
    _sureBtnBlack->Show(most == 0);
    // Comes after the count is set, since the selector reads it through the callback from
    // `Initialize`.
    _selectAmountObj->ReSetObj(static_cast<int32_t>(most));
    UpdateNum();
}

// Does no limiting itself; the selector got its maximum from `UpdateSelectAmount`. The maximum
// doesn't depend on the count, so there is no need to search for it again.
bool SynthesisPage::SetNumAndCheck(int32_t amount) {
    _order.Count = static_cast<uint32_t>(amount);
    UpdateNum();
    return true;
}

// The costs are worked out once and shared, so the safe item's line and the material cells agree.
// Without an item the labels are emptied.
void SynthesisPage::UpdateNum() {
    const ItemCosts costs = _order.Costs();
    ShowSafeItem(*_safeLine, _order, costs);
    const int64_t held = _order.ItemXml ? AmountHeld(_order.ItemXml->Id) : 0;
    _itemObj->SetAmount(held, /*isZeroShow=*/true);
    _nowNumText->text = _order.ItemXml ? Format("{0}", held) : Text("");
    _nextNumText->text = _order.ItemXml ? Format("{0}", held + _order.Count) : Text("");
    UpdateMaterial(costs);
}

void SynthesisPage::UpdateMaterial(const ItemCosts& totalCostNums) {
    auto fill = [&](Row<ItemSetting> material, ItemSynthesisMaterial& cell) {
        const uint32_t id = material->Id;
        // Only a transformation lets the player choose a material. On the other page the cells
        // show the chain of sources, and a press does nothing.
        const Action<> pick = _isTransform ? Action<> {this, [this, id] { OnMaterialObj(id); }} : Action<> {};
        cell.SetData(material, totalCostNums.AmountOf(id), id == _order.MaterialItemId, pick);
    };
    _materialObjs.Fill(_order.Materials(), _itemSynthesisMaterialTemplate, _materialRoot, fill);
}

// Turning the option off always works, while turning it on needs a safe item in the tables. The
// count starts again from 1, because the option changes the cost and so the maximum.
void SynthesisPage::UseSafeBtnClick() {
    _order.UseSafe = !_order.UseSafe && SafeItemId() != 0;
    UpdateSelectAmount();
}

void SynthesisPage::OnMaterialObj(uint32_t itemId) {
    _order.MaterialItemId = itemId;
    UpdateSelectAmount();
}

void SynthesisPage::SureBtnClick() {
    if (_sureBtnBlack->IsShown() || _busy) return;
    // The request is built now and not on consent, so what is sent matches the order shown in the
    // question, whatever the page shows by then.
    const Action<> send {this, [this, request = _order.Request()] { Ask(this, request, &SynthesisPage::RecvItemSynthesis, _busy); }};
    ItemSynthesisChangeWnd::Create(_order, send);
}

// After an error the page stays as it is. After a success the callback comes first, so the window
// behind the results already shows the new amounts.
void SynthesisPage::RecvItemSynthesis(Ref<M2C_ItemSynthesis> reply) {
    if (kItemSynthesis.ShowError(reply)) return;
    _updateItemCallback();
    if (!reply->ShowGetResults.IsEmpty()) ShowRresultToShow::ShowWndWithCheckOne(reply->ShowGetResults);
}

void ItemSynthesisChangeWnd::Create(const SynthesisOrder& order, Action<> sureBack) {
    Open<ItemSynthesisChangeWnd>(sureBack, order);
}

// Keeps its own copy of the order, from which `ShowCosts` can work again whenever the stock
// changes. The order must have an item.
void ItemSynthesisChangeWnd::SetData(const SynthesisOrder& order) {
    _order = order;
    _titleText->text = GetString(order.IsTransform ? kTransformTitle : kSynthesisTitle);
    _contentText->text = GetString(order.IsTransform ? kTransformQuestion : kSynthesisQuestion);
    _sureBtn->Click.Add({this, [this] { AnswerFirst(); }});
    _synthesisObj->SetCount(order.ItemXml->Id, order.Count);
    ShowCosts();
}

void ItemSynthesisChangeWnd::ShowCosts() {
    const ItemCosts costs = _order.Costs();
    Array<AwardItem> materials(costs.begin(), costs.end());
    // The safe item is left out here because it has a line of its own below.
    materials.RemoveIf([](const AwardItem& cost) { return cost.ItemId == 0 || cost.Amount == 0 || cost.ItemId == SafeItemId(); });
    _materialObjs.Fill(materials, _itemObjTemplate, _materialRoot,
                       [](const AwardItem& cost, ItemObj& icon) { icon.SetCount(cost.ItemId, cost.Amount); });
    const uint32_t made = _order.ItemXml->Id;
    _synthesisLine->SetChange(made, AmountHeld(made), AmountHeld(made) + _order.Count);
    ShowSafeItem(*_safeLine, _order, costs);
}

}  // namespace game
