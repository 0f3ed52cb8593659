#include "state/managers/EquipManager.h"
#include "tests/client/Gallery.h"
#include "ui/equipment/sell/EquipSellWnd.h"
#include "ui/equipment/sell/SellFilters.h"

using namespace game;

GALLERY(EquipSellWnd) {
    const auto& pieces = Service<EquipManager>().Datas();
    EquipSellWnd::Create({pieces.begin(), pieces.begin() + 17}, {});
}

GALLERY(EquipSellResultWnd) {
    EquipSellResultWnd::Create(New<M2C_EquipSell>({.RemoveIds = Array<Guid>(3), .GetMoneyAmount = 4500, .GetItemAmount = 6}), {});
}

GALLERY(ArmsSellFilterWnd) {
    EquipSortFilterData data;
    data.RareFilter = EquipRare::N | EquipRare::R | EquipRare::SR;
    ArmsSellFilterWnd::Create(data, {});
}

GALLERY(EquipSellSetWnd) {
    EquipSellSetWnd::Create({EquipSortUse::EquipSellSetWnd, EquipShowTabType::Arms}, {});
}
