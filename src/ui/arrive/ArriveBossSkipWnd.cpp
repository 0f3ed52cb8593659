/*
 * Lets the player choose how many times to skip an event boss, within the number of skip items
 * held. Create looks up both item rows and opens the window only when both exist, so SetData can
 * dereference them unchecked. AmountQuestion handles the choice itself, and OnAmountChanged keeps
 * the line for the skip item in step with it.
 */
#include "ui/arrive/ArriveBossSkipWnd.h"

#include "core/Widgets.h"
#include "rules/arrive/ArriveRows.h"
#include "rules/items/ItemRows.h"
#include "settings/ParameterSetting.h"
#include "ui/widgets/counters/Currency.h"
#include "ui/widgets/layout/ShowOnly.h"

namespace game {

COMPONENT_FIELDS(ArriveBossSkipWnd, _difficultObjs, _titleText, _contentText, _skipLine)
const WindowSetup ArriveBossSkipWnd::Setup {.Template = "Assets/Bundles/GUI/ArriveWnd/ArriveBossSkipWnd"};

static constexpr uint32_t kQuestion = 21032;

void ArriveBossSkipWnd::Create(Action<int32_t> onSure, Row<ArriveBossSetting> bossXml) {
    const Row<ArriveSetting> event = Tables().Arrive.Find(bossXml->ArriveId);
    const Row<ItemSetting> costItem = event ? Tables().Item.Find(event->BossCostItemId) : nullptr;
    const Row<ItemSetting> skipItem = Tables().Item.Find(GetParameter<uint32_t>(ParameterDefine::Item_BattleSkipItemId));
    if (costItem && skipItem) Open<ArriveBossSkipWnd>(onSure, bossXml, costItem, skipItem);
}

void ArriveBossSkipWnd::SetData(Row<ArriveBossSetting> bossXml, Row<ItemSetting> costItem, Row<ItemSetting> skipItem) {
    // Set before the base class gets its amounts, since OnAmountChanged reads it.
    _skipItem = skipItem;
    _titleText->text = bossXml->Name;
    ShowOnly(_difficultObjs, static_cast<int32_t>(bossXml->Difficulty));
    _contentText->text = FormatString(kQuestion, costItem->Name, skipItem->Name);
    // With 5 skip items held, a boss that has a cost allows up to 5 skips and a free one 1. With
    // none held, both get 0.
    const auto skips = static_cast<int32_t>(HeldAmount(skipItem->Id));
    // A boss that costs nothing can only be skipped once at a time.
    const int32_t most = bossXml->CostItemNum == 0 ? std::min(skips, 1) : skips;
    AmountQuestion::SetData({.ItemId = costItem->Id, .Each = bossXml->CostItemNum, .Most = most});
}

void ArriveBossSkipWnd::OnAmountChanged() {
    _skipLine->SetData(_skipItem->Id, HeldAmount(_skipItem->Id), Amount());
}

}  // namespace game
