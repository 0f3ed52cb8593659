#pragma once

#include "ui/widgets/lists/ListView.h"

namespace game {

/// A ranking that is loaded in parts: when the player comes to the last row, the next ones are asked for.
///
///     AppendList<Ref<PVPRankingData>, RankingPVPPlayerObj> _ranking;
///
///     _ranking.Init(_scroller, _cellTemplate, fill);
///     _ranking.OnAsk = {this, &MyWnd::AskNext};                      // by `Ask(this, ..., _busy)`
///     _ranking.Show(reply->RankingDatas, reply->LoadEnd);
///
///     void MyWnd::OnFrame() { if (!_busy) _ranking.CheckNext(); }
///     void MyWnd::NextRecv(...) { refused ? _ranking.End() : _ranking.Add(reply->RankingDatas, reply->LoadEnd); }
template <class Item, class Cell>
class AppendList final : public Node {
public:
    /// Asks for more rows. Gets the index of the last one.
    Action<int32_t> OnAsk;

    void Init(const Handle<ScrollList>& scroller, const Handle<Cell>& cellTemplate, Action<const Item&, Cell&> fill) {
        _scroller = scroller;
        _list.Init(scroller, cellTemplate, std::move(fill));
    }
    /// Lists the first rows. `isAll` means that there are no more.
    void Show(Array<Item> items, bool isAll) {
        Take(std::move(items), isAll);
        _list.Show(_items);
    }
    /// Adds rows without scrolling. No `items` means that there are no more.
    void Add(const Array<Item>& items, bool isAll) {
        Array<Item> all = _items;
        all.AddRange(items);
        Take(std::move(all), isAll || items.IsEmpty());
        _list.Update(_items);
    }
    /// Stops asking for more rows.
    void End() { _isAll = true; }
    /// For `OnClick`, `WhenEmpty` and `JumpTo`.
    ListView<Item, Cell>& List() { return _list; }

    /// Call it each frame while the list is visible and no request is under way. After a failure it asks again when the player comes back
    /// to the last row.
    void CheckNext() {
        const int last = static_cast<int>(_items.Count()) - 1;
        if (_isAll || last < 0) return;
        const bool isThere = _scroller->LastVisible() >= last;
        const bool asks = isThere && !_hasAsked;
        _hasAsked = isThere;
        if (asks) OnAsk(last);
    }

private:
    Handle<ScrollList> _scroller;
    ListView<Item, Cell> _list;
    Array<Item> _items = Empty;
    bool _isAll = true;
    bool _hasAsked = false;  // since the last row came into view

    void Take(Array<Item> items, bool isAll) {
        _items = std::move(items);
        _isAll = isAll;
        _hasAsked = false;
    }
};

}  // namespace game
