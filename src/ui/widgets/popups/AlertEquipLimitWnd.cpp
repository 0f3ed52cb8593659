#include "ui/widgets/popups/AlertEquipLimitWnd.h"

#include "core/Doors.h"
#include "core/Widgets.h"
#include "rules/equips/EquipRows.h"
#include "settings/ParameterSetting.h"
#include "state/managers/EquipManager.h"
#include "ui/widgets/popups/AlertEquipNumberWnd.h"

namespace game {

COMPONENT_FIELDS(AlertEquipLimitWnd, _content, _equipNum, _tipText, _tip, _goWarehouseBtn)
COMPONENT_FIELDS(AlertEquipNumberWnd, _totalNum, _allAmrs, _accessoryNum, _amuletNum)
const WindowSetup AlertEquipLimitWnd::Setup {.Template = "Assets/Bundles/GUI/Common/AlertEquipLimitWnd"};
const WindowSetup AlertEquipNumberWnd::Setup {.Template = "Assets/Bundles/GUI/Common/AlertEquipNumberWnd"};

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

void AlertEquipNumberWnd::Create() {
    Open<AlertEquipNumberWnd>();
}

void AlertEquipNumberWnd::SetData() {
    const Array<Ref<EquipData>>& owned = Service<EquipManager>().Datas();
    int arms = 0, accessories = 0, amulets = 0;
    for (const Ref<EquipData>& piece : owned) {
        Row<EquipSetting> xml = Tables().Equip.Find(piece->EquipId);
        if (xml) ++(xml->Kind == EquipKind::Accessory ? accessories : xml->Kind == EquipKind::Amulet ? amulets : arms);
    }
    _totalNum->text = Format("{0}/{1}", owned.Count(), GetParameter<uint32_t>(ParameterDefine::Equip_MaxGetAmount));
    _allAmrs->text = Format("{0}", arms);
    _accessoryNum->text = Format("{0}", accessories);
    _amuletNum->text = Format("{0}", amulets);
}

}  // namespace game
