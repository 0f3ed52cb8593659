#pragma once

#include "ui/widgets/lists/ListView.h"

#include <map>
#include <set>

namespace game {

/// Which page of a ranking to ask for. Pages have ten places each and count from 1.
class RankingPages {
public:
    static constexpr int32_t kPlaces = 10;
    static int32_t PageOf(int32_t index) { return index / kPlaces + 1; }

    /// The page to ask for while rows `first` to `last` are visible: a missing one of theirs, else the next in the direction of scrolling.
    std::optional<int32_t> Wanted(int32_t first, int32_t last, int32_t pages, const std::function<bool(int32_t index)>& isHere);
    /// Notes that the page was requested. If the request fails, it is wanted again after the player scrolls.
    void Asked(int32_t page);

private:
    std::pair<int32_t, int32_t> _view {0, -1};
    int32_t _now = 1;
    std::optional<int32_t> _neighbour;
    std::set<int32_t> _asked;

    void Look(int32_t first, int32_t last);
};

/// A ranking that is loaded in pages, with a row for each place. A row is blank until its record is loaded, so the cell needs a `SetEmpty`.
/// The `Ranking` of a record is its place.
///
///     PagedRanking<RaidRanking, PlayerRow> _ranking;
///
///     _ranking.Init(_scroller, _cellTemplate, [](const RaidRanking& record, PlayerRow& row) { ... });
///     _ranking.OnAsk = {this, &MyWnd::AskPage};                      // by `Ask(this, ..., _busy)`
///     _ranking.Load(reply->rankings, reply->totalRanking, maxPage);
///
///     void MyWnd::OnFrame() { if (!_busy) _ranking.CheckGetRankingPage(); }
///     void MyWnd::PageRecv(...) { _ranking.Add(reply->rankings, reply->totalRanking); }
template <class Record, class Cell>
class PagedRanking final : public Node {
public:
    Action<int32_t> OnAsk;
    /// Runs at a click on a row whose record is loaded. Set it before `Init`; without it the rows take no presses.
    Action<const Ref<Record>&> OnClick;

    void Init(const Handle<ScrollList>& scroller, const Handle<Cell>& cellTemplate, Action<const Record&, Cell&> fill) {
        _scroller = scroller;
        if (OnClick) {
            _list.OnClick = {this, [this](const int32_t& place, Cell&) {
                if (auto found = _records.find(place); found != _records.end()) OnClick(found->second);
            }};
        }
        _list.Init(scroller, cellTemplate, {this, [this, fill](const int32_t& place, Cell& cell) {
            auto found = _records.find(place);
            if (found == _records.end()) return cell.SetEmpty();
            fill(*found->second, cell);
        }});
    }

    /// Starts anew with the first page. Lists at most `maxPage` pages.
    void Load(const Array<Ref<Record>>& records, int32_t total, int32_t maxPage) {
        _records.clear();
        _pages = {};
        _maxPage = std::max(maxPage, 0);
        Take(records);
        _list.Show(Places(total));
    }
    void Add(const Array<Ref<Record>>& records, int32_t total) {
        Take(records);
        if (CountOf(total) == static_cast<int32_t>(_list.Items().Count())) return _list.Refresh();
        _list.Update(Places(total));
    }
    bool IsEmpty() const { return _records.empty(); }

    /// Call it each frame while the list is visible and no request is under way.
    void CheckGetRankingPage() {
        const auto page = _pages.Wanted(_scroller->FirstVisible(), _scroller->LastVisible(),
                                        RankingPages::PageOf(static_cast<int32_t>(_list.Items().Count()) - 1),
                                        [this](int32_t index) { return _records.contains(index + 1); });
        if (!page) return;
        _pages.Asked(*page);
        OnAsk(*page);
    }

private:
    Handle<ScrollList> _scroller;
    ListView<int32_t, Cell> _list;
    std::map<int32_t, Ref<Record>> _records;  // by place
    RankingPages _pages;
    int32_t _maxPage = 0;

    void Take(const Array<Ref<Record>>& records) {
        for (const Ref<Record>& record : records) {
            if (record) _records[record->Ranking] = record;
        }
    }
    int32_t CountOf(int32_t total) const { return std::clamp(total, 0, _maxPage * RankingPages::kPlaces); }
    Array<int32_t> Places(int32_t total) const {
        Array<int32_t> places;
        for (int32_t place = 1; place <= CountOf(total); ++place) places.Add(place);
        return places;
    }
};

}  // namespace game
