#include "ui/shop/benefits/PassWindows.h"

#include "core/Widgets.h"
#include "rules/purchases/IAPRows.h"
#include "rules/purchases/VIPRows.h"
#include "state/managers/VIPManager.h"
#include "ui/shop/benefits/BenefitList.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(ShopCommodityShowInfoWnd, _benefits)
COMPONENT_FIELDS(ShopCommodityShowFuncWnd, _benefits)
COMPONENT_FIELDS(VIPFuncAddObj, _tiemText, _btn)
const WindowSetup ShopCommodityShowInfoWnd::Setup {.Template = "Assets/Bundles/GUI/ShopCommodityShowInfoWnd/ShopCommodityShowInfoWnd"};
const WindowSetup ShopCommodityShowFuncWnd::Setup {.Template = "Assets/Bundles/GUI/ShopCommodityShowFuncWnd/ShopCommodityShowFuncWnd"};

using ActiveBenefit = VIPManager::VIPPeriodOneAdd;

void ShopCommodityShowInfoWnd::Create(Row<IAPSetting> iapXml) {
    Open<ShopCommodityShowInfoWnd>(iapXml);
}

void ShopCommodityShowInfoWnd::SetData(Row<IAPSetting> iapXml) {
    _benefits->AddPoints(iapXml->GetPoint, iapXml->GetFreePoint);
    _benefits->AddBenefits(iapXml->VIPGroupId());
}

void ShopCommodityShowFuncWnd::Create() {
    Open<ShopCommodityShowFuncWnd>();
}

void ShopCommodityShowFuncWnd::SetData() {
    Array<ActiveBenefit> lines = Service<VIPManager>().GetVIPPeriodAllAdd();
    std::ranges::stable_sort(lines, {}, [](const ActiveBenefit& line) { return std::pair(line.Xml->GroupId, line.Xml->Id); });
    for (const auto& [benefit, endTime] : lines) {
        if (benefit->IsFuncType() || benefit->ProcessType == VIPProcessType::每日) _benefits->AddFor(*benefit).SetData(*benefit, endTime);
    }
}

void VIPFuncAddObj::OnCreated() {
    _btn->Click.Add(&ShopCommodityShowFuncWnd::Create);
    UpdateObj();
}

void VIPFuncAddObj::UpdateObj() {
    constexpr uint32_t kTimeLeft = 2037;
    const Array<ActiveBenefit> lines = Service<VIPManager>().GetVIPPeriodAllAdd();
    Show(!lines.IsEmpty());
    if (lines.IsEmpty()) return;
    Countdown::Start(_tiemText, std::ranges::min(lines, {}, &ActiveBenefit::EndTime).EndTime, {.Around = GetString(kTimeLeft), .Over = "-"},
                     {this, &VIPFuncAddObj::UpdateObj});
}

}  // namespace game
