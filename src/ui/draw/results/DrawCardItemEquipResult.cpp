#include "ui/draw/results/DrawCardItemEquipResult.h"

#include "core/Widgets.h"
#include "protocol/DrawCards.h"
#include "rules/equips/EquipRows.h"
#include "rules/items/ItemRows.h"
#include "ui/draw/results/DrawCardResultHeroSet.h"
#include "ui/shared/rewards/ShowGrant.h"
#include "ui/shop/offers/IAPBuyConfirmWnd.h"
#include "ui/widgets/icons/SuperIcon.h"
#include "ui/widgets/popups/AlertEquipLimitWnd.h"

namespace game {

COMPONENT_FIELDS(DrawCardItemEquipResultObj, _superIcon, _iconAni)
COMPONENT_FIELDS(DrawCardItemEquipResult, _drawCardItemEquipResultObj, _iconTrans)
const WindowSetup DrawCardItemEquipResult::Setup {.Template = "Assets/Bundles/GUI/DrawCardWnd/DrawCardItemEquipResult", .On = Layer::Front};

static bool IsRarest(const DrawCardResultData& result) {
    if (result.DataType == DrawCardResultDataType::Equip) {
        const Row<EquipSetting> equip = Tables().Equip.Find(result.DataId);
        return equip && equip->Rare == EquipRare::SSR;
    }
    const Row<ItemSetting> item = Tables().Item.Find(result.DataId);
    return result.DataType == DrawCardResultDataType::Item && item && item->Rank == ItemRank::SSR;
}

void DrawCardItemEquipResultObj::SetData(const DrawCardResultData& result) {
    SetDrawnIcon(*_superIcon, result);
    _iconAni->Show(IsRarest(result));
}

void DrawCardItemEquipResult::Create(Ref<M2C_DrawCard> protocol, SelectedBanner getSelectXml, DrawAgain callBack, Action<> loadWndEnd) {
    Open<DrawCardItemEquipResult>(protocol, getSelectXml, callBack, loadWndEnd);
}

void DrawCardItemEquipResult::SetData(const Ref<M2C_DrawCard>& protocol, const SelectedBanner& getSelectXml, const DrawAgain& callBack,
                                      const Action<>& loadWndEnd) {
    _protocol = protocol;
    _icons.Fill(protocol->DrawResults, _drawCardItemEquipResultObj, _iconTrans,
                [](const Ref<DrawCardResultData>& result, DrawCardItemEquipResultObj& icon) { icon.SetData(*result); });
    CheckCreateDrawBtn(getSelectXml, callBack);
    if (protocol->DrawEquipInBox) AlertEquipLimitWnd::Create(AlertEquipLimitWnd::ShowWndType::GetMsg);
    IAPBuyConfirmWnd::Create({}, OffersOf(protocol->CreateItemUpdateData));
    loadWndEnd();
}

}  // namespace game
