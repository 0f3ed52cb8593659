/*
 * Shows monthly power rankings, with a tree of months beside a list that grows page by page. Pages
 * are cached by month in `_powerRankingDatas`. `ShowMonth` lists a month from that cache or
 * requests its first page, and `OnFrame` lets the list ask for further ones. Replies go through
 * `TakePage`, which stores a page if it is the next one of its month and then updates the list.
 */
#include "ui/ranking/HistoryRankingWnd.h"

#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "ui/ranking/HistoryTree.h"

namespace game {

COMPONENT_FIELDS(HistoryRankingWnd, _tree, _scroller, _cellTemplate, _noDataTip)
const WindowSetup HistoryRankingWnd::Setup {.Template = "Assets/Bundles/GUI/RankingWnd/HistoryRankingWnd"};

static const ResultTexts<M2C_PlayerHistoryRankingLoad> kLoadHistory {{M2C_PlayerHistoryRankingLoad::ResultType::Load_Db_Fail, 17905}};
static constexpr uint32_t kMonth = 17202, kTotalPower = 17211;

void HistoryRankingWnd::Create(Ref<M2C_PlayerHistoryRankingLoad> protocol) {
    Open<HistoryRankingWnd>(protocol);
}

void HistoryRankingWnd::SetData(const Ref<M2C_PlayerHistoryRankingLoad>& protocol) {
    for (const Ref<MonthHistoryRankRecordData>& record : protocol->RecordData) {
        if (record) _months.Add(record->MonthKey);
    }
    // Latest first. The tree knows a month by its position in `_months`, so the order must not
    // change once the tree is filled.
    std::ranges::sort(_months, std::greater {});
    Array<HistoryTree::Period> periods;
    // A month key holds year and month in one number: 202406 gives 2024 and 6.
    for (uint32_t month : _months) periods.Add({FormatString(kMonth, month / 100, month % 100)});
    _tree->OnAsk = {this, [this](int32_t month, int32_t) { ShowMonth(_months[month]); }};
    _tree->SetData(periods, {GetString(kTotalPower)}, _months.IndexOf(protocol->LoadKey));

    _ranks.Init(_scroller, _cellTemplate,
                [](const Ref<PlayerRankingData>& data, RankingPlayerObj& row) { row.SetData(RankedByPower(*data)); });
    _ranks.OnAsk = {this, [this](int32_t) { Load(_selectKey, _powerRankingDatas[_selectKey].LoadIndex + 1); }};
    if (protocol->LoadKey != 0) UpdateRank(*protocol);
    ShowMonth(protocol->LoadKey);
}

void HistoryRankingWnd::OnFrame() {
    if (!_busy) _ranks.CheckNext();
}

void HistoryRankingWnd::Load(uint32_t monthKey, int32_t index) {
    if (_busy) return;
    // Set after the busy check, so that a dropped call does not change what is noted about the
    // request under way.
    _isNextPage = index > 0;
    Ask(this, New<C2M_PlayerHistoryRankingLoad>({.LoadKey = monthKey, .LoadIndex = index}),
        &HistoryRankingWnd::PlayerHistoryRankingLoadRecv, _busy);
}

void HistoryRankingWnd::ShowMonth(uint32_t monthKey) {
    const auto found = _powerRankingDatas.find(monthKey);
    // The old month stays selected and listed until the reply comes, and `TakePage` then calls
    // this again.
    if (found == _powerRankingDatas.end()) return Load(monthKey, 0);
    _selectKey = monthKey;
    _tree->Select(_months.IndexOf(monthKey), 0);
    _ranks.Show(found->second.Ranks, found->second.LoadEnd);
    _noDataTip->Show(found->second.Ranks.IsEmpty());
}

void HistoryRankingWnd::UpdateRank(const M2C_PlayerHistoryRankingLoad& page) {
    TotalPowerRankCollection& month = _powerRankingDatas[page.LoadKey];
    month.Ranks.AddRange(page.RankingDatas);
    month.LoadIndex = page.LoadIndex;
    // An empty page ends the month too, so that listing it again from the cache does not ask for
    // more.
    month.LoadEnd = page.LoadEnd || page.RankingDatas.IsEmpty();
}

/// A page can come late: when another month is shown, or after it was requested again and has come.
void HistoryRankingWnd::TakePage(const M2C_PlayerHistoryRankingLoad& page) {
    const auto month = _powerRankingDatas.find(page.LoadKey);
    // With pages 0 to 2 stored, page 3 is taken and a late page 2 is not. A month without an entry
    // expects page 0.
    const int32_t nextIndex = month == _powerRankingDatas.end() ? 0 : month->second.LoadIndex + 1;
    const bool isNew = page.LoadIndex == nextIndex;
    if (isNew) UpdateRank(page);
    if (page.LoadIndex == 0) return ShowMonth(page.LoadKey);
    if (isNew && page.LoadKey == _selectKey) _ranks.Add(page.RankingDatas, page.LoadEnd);
}

void HistoryRankingWnd::PlayerHistoryRankingLoadRecv(Ref<M2C_PlayerHistoryRankingLoad> reply) {
    if (!kLoadHistory.ShowError(reply)) return TakePage(*reply);
    // A refused first page leaves no cache entry, so choosing that month again sends a new
    // request.
    if (!_isNextPage) return;
    _powerRankingDatas[_selectKey].LoadEnd = true;
    _ranks.End();
}

}  // namespace game
