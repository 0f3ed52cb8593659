#include "ui/stages/LoopBattleWnd.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/items/ItemRows.h"
#include "state/managers/FatigueManager.h"
#include "state/managers/ItemManager.h"
#include "ui/shared/stages/StagePlay.h"

namespace game {

COMPONENT_FIELDS(LoopBattleWnd, _smallItemAtlas, _content, _costName, _oldAmount, _newAmount, _apIcon, _itemIcon)
const WindowSetup LoopBattleWnd::Setup {.Template = "Assets/Bundles/GUI/LoopBattleWnd/LoopBattleWnd"};

void LoopBattleWnd::Create(CostType type, uint32_t costItemId, const Text& content, int32_t onceCostAmount, int32_t maxTimes, bool useMax,
                           Action<int32_t> backAction) {
    Open<LoopBattleWnd>(backAction, type, costItemId, content, onceCostAmount, Terms {.Most = maxTimes, .StartAtMax = useMax});
}

void LoopBattleWnd::SetData(CostType type, uint32_t costItemId, const Text& content, int32_t onceCostAmount, const Terms& terms) {
    _content->text = content;
    _onceCostAmount = onceCostAmount;
    SetCost(type, costItemId);
    AmountQuestion::SetData(terms);
    if (terms.Most < 1) Log::Warning(Format("SelectTimes Error, SelectTimes ={0}, maxTimes = {1}", Amount(), terms.Most));
}

void LoopBattleWnd::SetCost(CostType type, uint32_t costItemId) {
    const Row<ItemSetting> item = type == CostType::Item ? Tables().Item.Find(costItemId) : nullptr;
    _costItemId = type == CostType::Item ? costItemId : 0;
    _apIcon->Show(type == CostType::AP);
    _itemIcon->Show(bool(item));
    if (type == CostType::AP) {
        _costName->text = GetString(TextId("Widgets.Stamina"));
    } else if (type == CostType::Item) {
        if (!item) return Log::Error(Format("Cost ItemXml is null, itemId = {0}", costItemId));
        SetSprite(_itemIcon, _smallItemAtlas, item->Icon);
        _costName->text = item->Name;
    } else {
        Log::Error(Format("Unknow CostType, type = {0}", static_cast<int32_t>(type)));
    }
}

void LoopBattleWnd::OnAmountChanged() {
    const int64_t now = _costItemId != 0 ? Service<ItemManager>().GetItemAmount(_costItemId) : Service<FatigueManager>().NowAP();
    _oldAmount->text = Format("{0}", now);
    _newAmount->text = Format("{0}", now - _onceCostAmount * Amount());
}

}  // namespace game
