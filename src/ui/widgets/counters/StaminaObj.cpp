#include "ui/widgets/counters/StaminaObj.h"

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/items/ItemRows.h"
#include "settings/RowSearch.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "ui/widgets/stats/ShareOf.h"

namespace game {

COMPONENT_FIELDS(StaminaObj, _value, _tipObj, _tipText, _tipBtn, _addBtn)
COMPONENT_FIELDS(ShowApObj, _apBar)
COMPONENT_FIELDS(ShowBpObj, _itemSmallAtlas, _icon)

Routine StaminaObj::OnStart() {
    _tipObj->Hide();
    _tipBtn->Click.Add({this, &StaminaObj::CheckTip});
    _addBtn->Click.Add({this, &StaminaObj::AddClick});
    Recalculate();
    return {};
}

void StaminaObj::OnFrame() {
    if (_pulse.Beats()) Recalculate();
}

void StaminaObj::Recalculate() {
    ShowValue();
    if (_tipText->IsActive()) _tipText->text = Service<FatigueManager>().GetExpAPBPTip();
}

void StaminaObj::CloseTipOf(const ComponentInfo& kind) {
    if (!_showTips || !_showTips->Info().IsA(kind)) return;
    const Handle<StaminaObj> counter = std::exchange(_showTips, {});
    counter->_tipObj->Hide();
}

void StaminaObj::CheckTip() {
    const bool wasOpen = _tipObj->IsShown();
    CloseTipOf(StaticInfo());
    if (wasOpen) return;
    _showTips = this;
    _tipObj->Show();
    Recalculate();
}

void StaminaObj::AddClick() {
    // `PermanentControl` owns the action, so the way to the shop also works after this counter's window has closed.
    OpenRefill({GData::PermanentControl.Get(), [leave = OwnerWndHaveCloseToGoOtherWnd](uint32_t shopTabId) {
        leave();
        Doors::Shop(shopTabId);
    }});
}

void ShowApObj::ShowValue() {
    const FatigueManager& fatigue = Service<FatigueManager>();
    const int32_t most = fatigue.GetMaxAP(Service<Character>().Level()), now = fatigue.NowAP();
    _value->text = Format("<size=20>{0}</size>/{1}", now, most);
    _apBar->fill = most < 1 ? 1 : ShareOf(now, most);
}

void ShowBpObj::OnCreated() {
    Row<ItemSetting> item = FirstRowWhere(Tables().Item, [](Row<ItemSetting> row) { return row->ItemFeature == ItemFeature::BP; });
    SetSprite(_icon, _itemSmallAtlas, item ? item->Icon : Text());
}

void ShowBpObj::ShowValue() {
    const FatigueManager& fatigue = Service<FatigueManager>();
    const int32_t most = fatigue.GetMaxBP(Service<Character>().Level());
    _value->text = Format("{0}/{1}", fatigue.GetBP(GData::ServerTime(), most), most);
}

}  // namespace game
