/*
 * Lists those who have hit a raid's boss, in the order that `RaidFacts::Participants` gives. The
 * rows are built from the raid record as it stands when `SetData` runs.
 */
#include "ui/raids/RaidRescuePlayerWnd.h"

#include "core/Widgets.h"
#include "protocol/records/Raids.h"

namespace game {

COMPONENT_FIELDS(RaidRescuePlayerWnd, _scroller, _cellTemplate)
const WindowSetup RaidRescuePlayerWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/RaidRescuePlayerWnd"};

void RaidRescuePlayerWnd::Create(Ref<RaidClient> raid) {
    Open<RaidRescuePlayerWnd>(raid);
}

void RaidRescuePlayerWnd::SetData(const Ref<RaidClient>& raid) {
    _showDatas.Init(_scroller, _cellTemplate, [](const RankedPlayer& player, RaidRankingPlayerObj& row) { row.SetData(player); });
    _showDatas.Show(RaidFacts::Participants(*raid));
}

}  // namespace game
