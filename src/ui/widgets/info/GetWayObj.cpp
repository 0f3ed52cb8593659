#include "ui/widgets/info/GetWayObj.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/events/ActivityAdd.h"
#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "state/managers/ActivityAddManager.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ShopManager.h"
#include "state/managers/StageManager.h"
#include "ui/widgets/icons/SuperIcon.h"

namespace game {

COMPONENT_FIELDS(GetWayObj, _btn, _title, _apObj, _apEvent, _costAPs, _recommendPowerObj, _recommendPower, _iconObj, _superIcon, _clearTag,
                 _lock)

namespace {

constexpr uint32_t kMainAreaText = 5411, kStandingRaidText = 5412, kSynthesisText = 30002, kTransformText = 30003;

struct Way {
    Text Title = "";
    bool IsLocked = false;
};

Way WayOf(AnyRow xml) {
    if (auto stage = xml.As<StageSetting>()) {
        Row<StageAreaSetting> area = Tables().StageArea.Find(stage->AreaStage);
        return {Format("{0} - {1}", area ? area->Name : Text(), stage->Chapter), Service<StageManager>().CheckStageBeforeLock(stage)};
    }
    if (auto tab = xml.As<ShopTabSetting>()) return {tab->TabName, !ShopManager::IsTabUnlocked(*tab)};
    if (xml.As<ItemSynthesisSetting>()) return {GetString(kTransformText)};
    if (xml.As<ItemSynthesisSetSetting>()) return {GetString(kSynthesisText)};
    if (auto area = xml.As<StageAreaSetting>()) return area->AreaType == StageAreaType::Main ? Way {GetString(kMainAreaText)} : Way {};
    if (auto arrive = xml.As<ArriveSetting>()) return arrive->Type == ArriveType::常駐RAID ? Way {GetString(kStandingRaidText)} : Way {};
    return {.IsLocked = true};
}

}  // namespace

void GetWayObj::OnCreated() {
    _btn->Click.Add({this, [this] {
        if (!_lock->IsShown()) _clickActionBack(ActionType::ShowStageInfo, {}, this);
    }});
}

void GetWayObj::InitObj(Callback clickActionBack) {
    if (std::exchange(_isInit, true)) return;
    _clickActionBack = std::move(clickActionBack);
    _superIcon->OnClick({this, [this] { _clickActionBack(ActionType::ShowIconInfo, _superIcon, {}); }});
}

void GetWayObj::SetData(AnyRow xml) {
    Xml = xml;
    const Way way = WayOf(xml);
    _title->text = way.Title;
    _lock->Show(way.IsLocked);
    Row<StageSetting> stage = xml.As<StageSetting>();
    for (const auto& part : {_apObj, _recommendPowerObj, _iconObj}) part->Show(bool(stage));
    if (stage) ShowStage(*stage);
}

void GetWayObj::ShowStage(const StageSetting& stage) {
    _recommendPower->text = Format("{0}", stage.RecommendPower);

    const int32_t cost =
        Service<ActivityAddManager>().GetActivityAddStageAdd().GetCostAp(stage.CostAP, Tables().StageArea.Find(stage.AreaStage));
    const bool canPay = Service<FatigueManager>().NowAP() >= cost;
    _apEvent->Show(cost < stage.CostAP);
    _costAPs[canPay ? 0 : 1]->text = Format("{0}", cost);
    _costAPs[canPay ? 1 : 0]->text = "";

    if (stage.FirstPassItems.IsEmpty()) {
        _superIcon->SetEmpty();
    } else {
        _superIcon->SetData(stage.FirstPassItems.First());
    }
    _clearTag->Show(Service<StageManager>().StageIsPass(stage.Id));
}

}  // namespace game
