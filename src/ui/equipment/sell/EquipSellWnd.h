#pragma once

#include "core/Busy.h"
#include "core/Window.h"
#include "protocol/Equips.h"
#include "ui/widgets/icons/EquipObj.h"
#include "ui/widgets/lists/GridView.h"

namespace game {

class CostLine;
class ItemObj;

/// What the player gets for selling some pieces.
struct EquipSale {
    int64_t ItemAmount = 0, MoneyAmount = 0;
    /// The text that asks once more, for rare pieces or those of a high tier; 0 when there are none.
    uint32_t Warning = 0;

    static EquipSale Of(const Array<Ref<EquipData>>& pieces);
};

/// Lists pieces with what they bring, and sells them. It answers with the reply. The caller leaves out what is locked or worn.
class EquipSellWnd final : public AnswerWindow<Ref<M2C_EquipSell>> {
    COMPONENT(EquipSellWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Array<Ref<EquipData>>& sellDatas, Action<Ref<M2C_EquipSell>> calBackUpdate);
    void SetData(const Array<Ref<EquipData>>& sellDatas);

protected:
    bool CanClose() override { return !_busy; }
    /// Removes what is now locked, worn or gone, and closes if nothing is left.
    void OnOutdated() override;

private:
    Handle<Label> _title2, _getItemAmount, _getMoneyAmount;
    Handle<ItemObj> _getItemIcon, _getMoneyIcon;
    Handle<ScrollList> _scroller;
    Handle<EquipObj> _equipObjTemplate;
    Handle<Button> _sureBtn;

    GridView<Ref<EquipData>, EquipObj> _sellDatas;
    Busy _busy;

    void ShowPieces(Array<Ref<EquipData>> pieces);
    void SureBtnClick();
    void SendEquipSell();
    void EquipSellRecv(Ref<M2C_EquipSell> reply);
};

class EquipSellResultWnd final : public Window {
    COMPONENT(EquipSellResultWnd)

public:
    static const WindowSetup Setup;
    static void Create(Ref<M2C_EquipSell> protocol, Action<> callback);
    void SetData(const Ref<M2C_EquipSell>& protocol);

private:
    Handle<Label> _content, _totalEquipHave, _getItemAmount, _getMoneyAmount;
    Handle<ItemObj> _getItemIcon, _getMoneyIcon;
    Handle<CostLine> _itemLine, _moneyLine;
};

}  // namespace game
