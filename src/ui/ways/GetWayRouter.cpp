/*
 * Sends the player to the place where an item can be had, with the row read according to the type
 * of way. The target to return to is kept in the router, because a battle from the stage window
 * starts later through SendCreateBattle.
 */
#include "ui/shared/ways/GetWayRouter.h"

#include "rules/items/ItemRows.h"
#include "rules/shops/ShopRows.h"
#include "rules/stages/StageRows.h"
#include "ui/items/synthesis/ItemSynthesisWnd.h"
#include "ui/raids/PermanentRaidWnd.h"
#include "ui/shared/stages/StagePlay.h"
#include "ui/shop/ShopWnd.h"
#include "ui/stages/StageInfoWnd.h"
#include "ui/stages/StageMapWnd.h"

namespace game {

void GetWayRouter::Go(GetWayType type, AnyRow xml, Ref<ReturnTarget> back) {
    // Stored before the switch, since the shop case and the later battle both read it.
    _back = std::move(back);
    switch (type) {
        case GetWayType::ShopWnd: return ShopWnd::Create(xml.As<ShopTabSetting>()->Id, _back);
        // The window gets a callback bound to this router, which must therefore still exist when
        // the player starts the battle.
        case GetWayType::StageInfoWnd: return StageInfoWnd::Create(xml.As<StageSetting>(), {this, &GetWayRouter::SendCreateBattle}, {});
        case GetWayType::ItemSynthesisWnd: return ItemSynthesisWnd::Create({}, xml.As<ItemSetting>()->Id);
        case GetWayType::StageMapWnd: return StageMapWnd::Create();
        case GetWayType::PermanentRaid: return PermanentRaidWnd::Create();
    }
}

void GetWayRouter::SendCreateBattle(Row<StageSetting> stageXml, uint32_t teamId) {
    StagePlay::SendCreateBattle(stageXml, teamId, _back);
}

}  // namespace game
