#include "ui/widgets/popups/AlertEquipLimitWnd.h"

#include "core/Doors.h"
#include "core/Widgets.h"
#include "settings/ParameterSetting.h"
#include "state/managers/EquipManager.h"

namespace game {

COMPONENT_FIELDS(AlertEquipLimitWnd, _content, _equipNum, _tipText, _tip, _goWarehouseBtn)
const WindowSetup AlertEquipLimitWnd::Setup {.Template = "Assets/Bundles/GUI/Common/AlertEquipLimitWnd"};

static constexpr uint32_t kNoRoom = 5281, kSentToGiftBox = 5282, kOwnedOfLimit = 5284, kGiftBoxLimit = 5285;

void AlertEquipLimitWnd::Create(ShowWndType showWndType, Action<> goOtherPreDo) {
    Open<AlertEquipLimitWnd>(showWndType, goOtherPreDo);
}

void AlertEquipLimitWnd::OnCreated() {
    _goWarehouseBtn->Click.Add({this, &AlertEquipLimitWnd::GoWarehouseBtnClick});
}

void AlertEquipLimitWnd::SetData(ShowWndType showWndType, Action<> goOtherPreDo) {
    const bool isRefusal = showWndType == ShowWndType::PreMsg;
    _goOtherPreDo = std::move(goOtherPreDo);
    _equipNum->text =
        FormatString(kOwnedOfLimit, Service<EquipManager>().Datas().Count(), GetParameter(ParameterDefine::Equip_MaxGetAmount));
    _content->text = GetString(isRefusal ? kNoRoom : kSentToGiftBox);
    _tipText->text = FormatString(kGiftBoxLimit, GetParameter(ParameterDefine::Gift_Load_Limit));
    _tip->Show(isRefusal);
    _goWarehouseBtn->Show(isRefusal);
}

void AlertEquipLimitWnd::GoWarehouseBtnClick() {
    Close();
    _goOtherPreDo();
    Doors::Warehouse(0);
}

}  // namespace game
