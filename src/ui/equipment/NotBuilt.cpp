// The windows of this feature that are still to come. Whoever builds one takes it out of here.

#include "core/NotBuiltYet.h"
#include "ui/equipment/AlertItemExpireConversionWnd.h"
#include "ui/equipment/ItemExpirationReminderWnd.h"
#include "ui/equipment/ItemSynthesisWnd.h"
#include "ui/equipment/UseItemInfoWnd.h"

namespace game {

void ItemSynthesisWnd::Create(Action<>, uint32_t) {
    NotBuiltYet("ItemSynthesisWnd");
}

void UseItemInfoWnd::Create(Row<ItemSetting>, Func<int64_t()>, bool, Action<Row<ItemSetting>>) {
    NotBuiltYet("UseItemInfoWnd");
}

void AlertItemExpireConversionWnd::Create(Array<Ref<ItemExpireConversionData>> showDatas, uint32_t, Action<> endBack) {
    if (showDatas.IsEmpty()) return endBack();
    NotBuiltYet("AlertItemExpireConversionWnd", endBack);
}

Routine AlertItemExpireConversionWnd::LoadWnd(Array<Ref<ItemExpireConversionData>> showDatas, uint32_t strId, Action<> endBack) {
    co_return Create(showDatas, strId, endBack);
}

// Nobody has asked for it, so it keeps quiet, as a badge does.
Routine ItemExpirationReminderWnd::LoadWnd(Action<> endBack) {
    co_return endBack();
}

}  // namespace game
