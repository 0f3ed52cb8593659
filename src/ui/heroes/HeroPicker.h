#pragma once

#include "ui/widgets/lists/GridView.h"

namespace game {

struct HeroBookSetting;

/// Each kind of hero that the player owns, in the order of the book.
Array<Row<HeroBookSetting>> OwnedHeroBooks();

/// A grid of heroes of which one or none is chosen. A click chooses an entry, or lets the chosen one go. An entry is whatever stands for a
/// hero and can be compared; `Entry {}` is none. A slot has `SetSelect(bool)`.
///
///     HeroPicker<uint32_t, HeroCell> _picker;
///
///     _picker.Init(_scroller, _slotTemplate, [](const uint32_t& heroId, HeroCell& cell) { cell.SetData(heroId); });
///     _picker.Show(heroIds, current);
///     Answer(_picker.Chosen());
template <class Entry, class Slot>
class HeroPicker final : public Node {
public:
    /// After each click.
    Action<> OnChange;

    void Init(const Handle<ScrollList>& scroller, const Handle<Slot>& slotTemplate, Action<const Entry&, Slot&> fill) {
        _grid.Init(scroller, slotTemplate, {this, [this, fill](const Entry& entry, Slot& slot) {
                                                fill(entry, slot);
                                                slot.SetSelect(entry == _chosen);
                                            }});
        _grid.OnClick = {this, [this](const Entry& entry, Slot&) { ClickHero(entry); }};
    }
    /// From the start.
    void Show(Array<Entry> entries, const Entry& chosen) {
        _chosen = chosen;
        _grid.Show(std::move(entries));
    }
    const Entry& Chosen() const { return _chosen; }

private:
    GridView<Entry, Slot> _grid;
    Entry _chosen {};

    void ClickHero(const Entry& entry) {
        _chosen = entry == _chosen ? Entry {} : entry;
        _grid.Refresh();
        OnChange();
    }
};

}  // namespace game
