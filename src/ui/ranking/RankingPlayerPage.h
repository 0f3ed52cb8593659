#pragma once

#include "core/Ask.h"
#include "protocol/Account.h"
#include "ui/ranking/RankingRows.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// The players by their power: the best, and those around the player.
class RankingPlayerPage final : public TabPage {
    COMPONENT(RankingPlayerPage)

public:
    enum class PlayerPageType : uint8_t { Top50, Self };

protected:
    void Init() override;
    void UpdatePage() override;
    void OnLeft() override;

private:
    Array<Handle<TabButtonObj>> _tabBtns;
    Handle<Button> _historyBtn;
    Handle<ScrollList> _scroller;
    Handle<RankingPlayerObj> _cellTemplate;
    TabSet<PlayerPageType> _tabs;
    ListView<Ref<PlayerRankingData>, RankingPlayerObj> _showDatas;
    std::map<PlayerPageType, Array<Ref<PlayerRankingData>>> _datas;  // the loaded rows of each tab
    PlayerPageType _asked {};                                        // the tab that was requested last
    Busy _busy, _historyBusy;

    /// Lists the rows of the selected tab, or requests them.
    void ShowTab();
    void RankingLoadRecv(Ref<M2C_PlayerRankingLoad> reply);
    void HistoryRecv(Ref<M2C_PlayerHistoryRankingLoad> reply);
};

}  // namespace game
