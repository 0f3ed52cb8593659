#include "ui/shared/ranking/PagedRanking.h"

namespace game {

std::optional<int32_t> RankingPages::Wanted(int32_t first, int32_t last, int32_t pages, const std::function<bool(int32_t index)>& isHere) {
    if (last < first) return {};
    const std::pair view(first, last);
    if (view != _view) Look(first, last);
    _view = view;
    for (int32_t index = first; index <= last; ++index) {
        if (!isHere(index) && !_asked.contains(PageOf(index))) return PageOf(index);
    }
    return _neighbour && *_neighbour >= 1 && *_neighbour <= pages ? _neighbour : std::nullopt;
}

void RankingPages::Look(int32_t first, int32_t last) {
    _asked.clear();
    if (PageOf(last) > _now) {
        _now = PageOf(last);
        _neighbour = _now + 1;
    } else if (PageOf(first) < _now) {
        _now = PageOf(first);
        _neighbour = _now - 1;
    }
}

void RankingPages::Asked(int32_t page) {
    _asked.insert(page);
    if (_neighbour == page) _neighbour.reset();
}

}  // namespace game
