/*
 * Shows an amount beside an item's picture, where picture and tip share one item id read from the
 * parameters on creation, so `SetData` changes only the number.
 */
#include "ui/guild/war/GuildWarRes.h"

#include "core/Widgets.h"
#include "core/extensions/GUIExtensions.h"
#include "settings/ParameterSetting.h"
#include "ui/widgets/icons/ItemPicture.h"
#include "ui/widgets/rewards/ShowTipInfo.h"

namespace game {

COMPONENT_FIELDS(GuildWarRes, _itemSmallAtlas, _btn, _icon, _amount)

void GuildWarRes::OnCreated() {
    const auto itemId = GetParameter<uint32_t>(ParameterDefine::ItemShow_GuildWarResItemId);
    SetItemIcon(_icon, _itemSmallAtlas, itemId);
    // The id is captured by value because the press comes after `OnCreated` has returned.
    _btn->Click.Add({this, [itemId] { ShowTipInfo::ShowWnd(Tables().Item.Find(itemId), /*showCount=*/false); }});
}

void GuildWarRes::SetData(int64_t amount) {
    _amount->text = GUIExtensions::Thousands(amount);
}

}  // namespace game
