#pragma once

#include "core/Ask.h"
#include "core/Window.h"
#include "protocol/Account.h"
#include "ui/ranking/RankingRows.h"
#include "ui/shared/ranking/AppendList.h"

namespace game {

class HistoryTree;

/// The players by their power at the end of each month.
class HistoryRankingWnd final : public Window {
    COMPONENT(HistoryRankingWnd)

public:
    static const WindowSetup Setup;
    /// `protocol` lists the months, and holds the first page of one.
    static void Create(Ref<M2C_PlayerHistoryRankingLoad> protocol);
    void SetData(const Ref<M2C_PlayerHistoryRankingLoad>& protocol);

protected:
    void OnFrame() override;

private:
    struct TotalPowerRankCollection {
        Array<Ref<PlayerRankingData>> Ranks = Empty;
        int32_t LoadIndex = 0;  // the last loaded page
        bool LoadEnd = false;
    };

    Handle<HistoryTree> _tree;
    Handle<ScrollList> _scroller;
    Handle<RankingPlayerObj> _cellTemplate;
    Handle<SceneObject> _noDataTip;
    AppendList<Ref<PlayerRankingData>, RankingPlayerObj> _ranks;
    Array<uint32_t> _months;
    uint32_t _selectKey = 0;
    bool _isNextPage = false;                                         // whether a further page was requested last; a refusal does not say
    std::map<uint32_t, TotalPowerRankCollection> _powerRankingDatas;  // by month
    Busy _busy;

    void Load(uint32_t monthKey, int32_t index);
    void ShowMonth(uint32_t monthKey);
    void UpdateRank(const M2C_PlayerHistoryRankingLoad& page);
    void TakePage(const M2C_PlayerHistoryRankingLoad& page);
    void PlayerHistoryRankingLoadRecv(Ref<M2C_PlayerHistoryRankingLoad> reply);
};

}  // namespace game
