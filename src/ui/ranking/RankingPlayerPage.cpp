/*
 * Lists players by power in two tabs, the best and those around the player, and opens the monthly
 * history. `ShowTab` is the centre: it lists the selected tab from `_datas` or requests it, and
 * the reply stores the rows and calls it again. A tab is thus requested once and later shown from
 * memory.
 */
#include "ui/ranking/RankingPlayerPage.h"

#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "state/managers/Character.h"
#include "ui/ranking/HistoryRankingWnd.h"

namespace game {

COMPONENT_FIELDS(RankingPlayerPage, _tabBtns, _historyBtn, _scroller, _cellTemplate)

using enum RankingPlayerPage::PlayerPageType;
static const ResultTexts<M2C_PlayerRankingLoad> kLoad {{M2C_PlayerRankingLoad::ResultType::Load_Db_Fail, 17905}};
static const ResultTexts<M2C_PlayerHistoryRankingLoad> kHistory {{M2C_PlayerHistoryRankingLoad::ResultType::Load_Db_Fail, 17905}};

void RankingPlayerPage::Init() {
    _showDatas.Init(_scroller, _cellTemplate,
                    [](const Ref<PlayerRankingData>& data, RankingPlayerObj& row) { row.SetData(RankedByPower(*data)); });
    _historyBtn->Click.Add({this, [this] {
        // `LoadRecord` is set here because `HistoryRankingWnd` reads its months from this reply.
        // Its own later requests leave the flag out.
        Ask(this, New<C2M_PlayerHistoryRankingLoad>({.LoadRecord = true}), &RankingPlayerPage::HistoryRecv, _historyBusy);
    }});
    _tabs.OnShow = {this, [this](PlayerPageType) { ShowTab(); }};
    _tabs.Bind(_tabBtns, {{Top50}, {Self}});
    _tabs.Select(Top50);
}

void RankingPlayerPage::UpdatePage() {
    // The list is also hidden after a refused request, so coming back to the page tries again.
    if (!_scroller->IsShown()) ShowTab();
}

void RankingPlayerPage::OnLeft() {
    _scroller->Hide();  // so that `UpdatePage` lists the tab anew when the player comes back; a shown list keeps its place
}

void RankingPlayerPage::ShowTab() {
    const auto loaded = _datas.find(_tabs.Selected());
    _scroller->Show(loaded != _datas.end());
    if (loaded == _datas.end()) {
        if (_busy) return;  // the reply calls this again
        // If the player switches to `Self` while `Top50` loads, the reply is still stored under
        // `Top50`. `ShowTab` then finds nothing for `Self` and requests it.
        _asked = _tabs.Selected();
        return Ask(this, New<C2M_PlayerRankingLoad>({.SelfRankLoad = _asked == Self}), &RankingPlayerPage::RankingLoadRecv, _busy);
    }
    _showDatas.Show(loaded->second);
    if (_tabs.Selected() == Self)
        JumpToOwn(_showDatas, [](const Ref<PlayerRankingData>& data) { return data->AccountId == Service<Character>().AccountId(); });
}

void RankingPlayerPage::RankingLoadRecv(Ref<M2C_PlayerRankingLoad> reply) {
    if (kLoad.ShowError(reply)) return;
    Array<Ref<PlayerRankingData>> datas = reply->RankingDatas;
    std::ranges::stable_sort(datas, {}, [](const Ref<PlayerRankingData>& data) { return data->Rank; });
    _datas[_asked] = datas;
    ShowTab();
}

void RankingPlayerPage::HistoryRecv(Ref<M2C_PlayerHistoryRankingLoad> reply) {
    if (!kHistory.ShowError(reply)) HistoryRankingWnd::Create(reply);
}

}  // namespace game
