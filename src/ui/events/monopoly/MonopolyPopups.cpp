#include "ui/events/monopoly/MonopolyPopups.h"

#include "core/Widgets.h"
#include "rules/items/ItemRows.h"
#include "state/managers/ActivityRewardManager.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

COMPONENT_FIELDS(MonopolySkipWnd)
COMPONENT_FIELDS(MonopolyRewardList, _pointText, _itemObjs, _getPic)
COMPONENT_FIELDS(MonopolyRewardWnd, _cycleNum, _scroller, _cellTemplate)

const WindowSetup MonopolySkipWnd::Setup {.Template = "Assets/Bundles/GUI/MonopolyWnd/MonopolySkipWnd"};
const WindowSetup MonopolyRewardWnd::Setup {.Template = "Assets/Bundles/GUI/MonopolyWnd/MonopolyRewardWnd"};

static constexpr uint32_t kLap = 19612;

void MonopolySkipWnd::Create(Row<ItemSetting> costItemXml, uint32_t costItemAmount, bool useMax, Action<int32_t> callBack) {
    Terms terms {.ItemId = costItemXml->Id, .Each = costItemAmount, .StartAtMax = useMax};
    if (costItemAmount == 0) terms.Most = 1;
    Open<MonopolySkipWnd>(std::move(callBack), terms);
}

void MonopolyRewardList::Initialize() {
    for (const Handle<ItemObj>& icon : _itemObjs) icon->Initialize(&ItemObj::ShowTip);
}

void MonopolyRewardList::SetData(Row<ActivityRewardMonopolyCycleSetting> cycleXml, bool isGet) {
    CycleXml = cycleXml;
    _pointText->text = FormatString(kLap, cycleXml->Cycle);
    SetReward(cycleXml->Items);
    _getPic->Show(isGet);
}

void MonopolyRewardList::SetReward(const Array<Ref<BaseItem>>& rewardItems) {
    for (size_t i = 0; i < _itemObjs.Count(); ++i) _itemObjs[i]->SetData(i < rewardItems.Count() ? rewardItems[i] : nullptr);
}

void MonopolyRewardWnd::Create(Row<ActivityRewardGroupSetting> xml) {
    Open<MonopolyRewardWnd>(xml);
}

void MonopolyRewardWnd::SetData(Row<ActivityRewardGroupSetting> xml) {
    const Ref<ActivityRewardData> record = Service<ActivityRewardManager>().GetData(xml->Id);
    const uint32_t done = record ? record->MonopolyCycle : 0;
    _cycleNum->text = Format("{0}", done);
    _laps.Init(_scroller, _cellTemplate,
               {this, [done](const Lap& lap, MonopolyRewardList& cell) { cell.SetData(lap, done >= lap->Cycle); }});
    _laps.OnNew = {this, [](MonopolyRewardList& cell) { cell.Initialize(); }};
    const Array<Lap> laps = Tables().ActivityRewardMonopolyCycleGroup.GetMonopolyCycle(xml->Parameter);
    _laps.Show(laps);
    const auto reached = std::ranges::count_if(laps, [done](Lap lap) { return done >= lap->Cycle; });
    if (reached > 0) _laps.JumpTo(int(reached) - 1);
}

}  // namespace game
