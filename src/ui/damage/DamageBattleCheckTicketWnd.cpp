/*
 * Fills a small window with the DailyTP of a damage battle, the count of attacks and the number
 * bought. The numbers are worked out in SetData from the battle's row, the player's record and the
 * server time, and nothing here refreshes them afterwards.
 */
#include "ui/damage/DamageBattleCheckTicketWnd.h"

#include "core/Widgets.h"
#include "protocol/records/DamageBattles.h"
#include "rules/damage/DamageBattleRows.h"
#include "rules/shops/ShopRows.h"
#include "ui/damage/DamageFacts.h"

namespace game {

COMPONENT_FIELDS(DamageBattleCheckTicketWnd, _content, _count, _bought)
const WindowSetup DamageBattleCheckTicketWnd::Setup {.Template = "Assets/Bundles/GUI/DamageBattle/DamageBattleCheckTicketWnd"};

static constexpr uint32_t kPointsADay = 25022;

void DamageBattleCheckTicketWnd::Create(Row<DamageBattleSetting> xml, Ref<DamageBattlePlayerAllRanking> selfData) {
    Open<DamageBattleCheckTicketWnd>(xml, selfData);
}

void DamageBattleCheckTicketWnd::SetData(Row<DamageBattleSetting> xml, const Ref<DamageBattlePlayerAllRanking>& selfData) {
    // Both attack labels read this one result, so they agree on the same moment.
    const DamageAttacks attacks = DamageAttacks::Of(*xml, selfData, GData::ServerTime());
    _content->text = FormatString(kPointsADay, xml->DailyTP);
    _count->text = attacks.CountText();
    _bought->text = Format("{0}", attacks.Bought);
}

}  // namespace game
