/*
 * Sells a batch of gear and shows what it brought. EquipSellWnd lists the pieces with the gains
 * that EquipSale adds up from the settings tables, asks first if something valuable is among them,
 * and then sends their ids. A reply with an error shows its text and leaves the window open; any
 * other goes to Answer. EquipSellResultWnd is opened with such a reply and shows the amounts it
 * names, not the estimate.
 */
#include "ui/equipment/sell/EquipSellWnd.h"

#include "core/Ask.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "rules/equips/EquipRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/EquipManager.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"
#include "ui/widgets/costs/CostLine.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

COMPONENT_FIELDS(EquipSellWnd, _title2, _getItemAmount, _getMoneyAmount, _getItemIcon, _getMoneyIcon, _scroller, _equipObjTemplate,
                 _sureBtn)
COMPONENT_FIELDS(EquipSellResultWnd, _content, _totalEquipHave, _getItemAmount, _getMoneyAmount, _getItemIcon, _getMoneyIcon, _itemLine,
                 _moneyLine)
const WindowSetup EquipSellWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/EquipSellWnd"};
const WindowSetup EquipSellResultWnd::Setup {.Template = "Assets/Bundles/GUI/WarehouseWnd/EquipSellResultWnd"};

namespace {

constexpr uint32_t kCountText = 5242, kSellText = 5243, kSoldText = 5252;
// 0 means that no question is needed. An SSR piece of rank 2 gives 5245, a piece of rank 3 that is
// not SSR gives 5246, and both together give 5247.
constexpr uint32_t kWarnings[2][2] {{0, 5246}, {5245, 5247}};  // [is any piece rare][is any of a high tier]
constexpr int32_t kHighRank = 3;

using SellResult = M2C_EquipSell::ResultType;
const ResultTexts<M2C_EquipSell> kEquipSell {Run(SellResult::Load_Db_Fail, 5311, 3), Run(SellResult::No_Datas, 5315, 2)};

uint32_t SellItemId() {
    return GetParameter<uint32_t>(ParameterDefine::Item_EquipSellGetItemId);
}

void ShowGain(ItemObj& icon, Label& amountText, uint32_t itemId, int64_t amount) {
    icon.SetData(itemId);
    amountText.text = Format("{0}", amount);
}

}  // namespace

EquipSale EquipSale::Of(const Array<Ref<EquipData>>& pieces) {
    EquipSale sale;
    bool hasRare = false, hasHighRank = false;
    for (const Ref<EquipData>& piece : pieces) {
        // Tested before the row is looked up, so a piece without a row can still cause a warning,
        // though it adds nothing to the gains.
        hasHighRank |= piece->Rank >= kHighRank;
        Row<EquipSetting> xml = Tables().Equip.Find(piece->EquipId);
        if (!xml) continue;
        hasRare |= xml->Rare == EquipRare::SSR;
        sale.ItemAmount += xml->SellGetItemAmount;
        sale.MoneyAmount += xml->SellGetMoneyAmount;
    }
    // The two flags serve as indexes, false as 0 and true as 1.
    sale.Warning = kWarnings[hasRare][hasHighRank];
    return sale;
}

void EquipSellWnd::Create(const Array<Ref<EquipData>>& sellDatas, Action<Ref<M2C_EquipSell>> calBackUpdate) {
    Open<EquipSellWnd>(calBackUpdate, sellDatas);
}

void EquipSellWnd::SetData(const Array<Ref<EquipData>>& sellDatas) {
    _sureBtn->Click.Add({this, &EquipSellWnd::SureBtnClick});
    _sellDatas.Init(_scroller, _equipObjTemplate, [](const Ref<EquipData>& piece, EquipObj& icon) {
        icon.SetData(piece);
        icon.SetTip(CheckEquipInTeam::TipOf(piece->UniqueId));
    });
    ShowPieces(sellDatas);
}

// Runs at the opening and after each change of the gear, so that count, gains and list agree. The
// pieces are moved into the list last, after the other values have been read from them.
void EquipSellWnd::ShowPieces(Array<Ref<EquipData>> pieces) {
    const EquipSale sale = EquipSale::Of(pieces);
    _title2->text = FormatString(kCountText, pieces.Count());
    ShowGain(*_getItemIcon, *_getItemAmount, SellItemId(), sale.ItemAmount);
    ShowGain(*_getMoneyIcon, *_getMoneyAmount, MoneyItemId(), sale.MoneyAmount);
    _sellDatas.Update(std::move(pieces));
}

void EquipSellWnd::OnOutdated() {
    Array<Ref<EquipData>> pieces;
    for (const Ref<EquipData>& piece : _sellDatas.Items()) {
        // Pieces for which FreePiece returns nothing drop out, and the others are replaced by what
        // it returns. If two of five drop out, the window goes on with three; if all do, it
        // closes.
        if (Ref<EquipData> now = CheckEquipInTeam::FreePiece(piece->UniqueId)) pieces.Add(now);
    }
    if (pieces.IsEmpty()) return Close();
    ShowPieces(std::move(pieces));
}

void EquipSellWnd::SureBtnClick() {
    if (_busy) return;
    // Worked out at the press, because OnOutdated may have changed the list since the opening.
    const uint32_t warning = EquipSale::Of(_sellDatas.Items()).Warning;
    if (warning == 0) return SendEquipSell();
    AlertYesNoWnd::Create(GetString(kAlertTitle), GetString(warning), GetString(kSellText), GetString(kAlertCancel),
                          {this, &EquipSellWnd::SendEquipSell}, {});
}

void EquipSellWnd::SendEquipSell() {
    auto request = New<C2M_EquipSell>();
    // The ids are read when the request is made, so a piece that left the list while the question
    // was open is not sent.
    for (const Ref<EquipData>& piece : _sellDatas.Items()) request->Ids.Add(piece->UniqueId);
    // _busy goes along with the request; while it is set, SureBtnClick ignores further presses.
    Ask(this, request, &EquipSellWnd::EquipSellRecv, _busy);
}

void EquipSellWnd::EquipSellRecv(Ref<M2C_EquipSell> reply) {
    // ShowError returns true if it has dealt with the reply, and the player can then try again.
    if (!kEquipSell.ShowError(reply)) Answer(reply);
}

void EquipSellResultWnd::Create(Ref<M2C_EquipSell> protocol, Action<> callback) {
    Open<EquipSellResultWnd>(callback, protocol);
}

void EquipSellResultWnd::SetData(const Ref<M2C_EquipSell>& protocol) {
    // Counts the pieces the reply lists as removed, not those that were asked for.
    _content->text = FormatString(kSoldText, protocol->RemoveIds.Count());
    _totalEquipHave->text = Format("<color=#4671AC>{0}</color><size=16>/{1}</size>", Service<EquipManager>().Datas().Count(),
                                   GetParameter(ParameterDefine::Equip_MaxGetAmount));
    ShowGain(*_getItemIcon, *_getItemAmount, SellItemId(), protocol->GetItemAmount);
    ShowGain(*_getMoneyIcon, *_getMoneyAmount, MoneyItemId(), protocol->GetMoneyAmount);
    // The managers already hold the new amounts.
    auto showChange = [](CostLine& line, uint32_t itemId, uint32_t gain) {
        // The old amount is therefore found by subtraction: with 120 held and a gain of 20, the
        // line goes from 100 to 120.
        line.SetChange(itemId, HeldAmount(itemId) - gain, HeldAmount(itemId));
    };
    showChange(*_itemLine, SellItemId(), protocol->GetItemAmount);
    showChange(*_moneyLine, MoneyItemId(), protocol->GetMoneyAmount);
}

}  // namespace game
