#pragma once

#include "core/Window.h"
#include "ui/raids/RaidFacts.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

/// Who has taken part in a raid, by their damage.
class RaidRescuePlayerWnd final : public Window {
    COMPONENT(RaidRescuePlayerWnd)

public:
    static const WindowSetup Setup;
    static void Create(Ref<RaidClient> raid);
    void SetData(const Ref<RaidClient>& raid);

private:
    Handle<ScrollList> _scroller;
    Handle<RaidRankingPlayerObj> _cellTemplate;
    ListView<RankedPlayer, RaidRankingPlayerObj> _showDatas;
};

}  // namespace game
