#pragma once

#include "ui/widgets/lists/GridView.h"

namespace game {

class BattleUnit;
enum class RareType : uint8_t;
struct HeroBookSetting;
struct HeroSortFilterData;

/// Each kind of hero that the player owns, in the order of the book.
Array<Row<HeroBookSetting>> OwnedHeroBooks();
/// A new unit, without gear, of each hero that the player owns.
Array<Ref<BattleUnit>> OwnedHeroUnits();
/// What heroes are ranked by when some are sent somewhere: the bonus, then rarity, then level.
std::tuple<bool, RareType, int32_t> MeritOf(const BattleUnit& hero, bool earnsBonus);
/// Removes from `heroes` the best who can go, at most `count`, and returns their ids. Equal heroes go in their order.
Array<Guid> TakeBest(Array<Ref<BattleUnit>>& heroes, size_t count, const std::function<bool(const BattleUnit&)>& earnsBonus,
                     const std::function<bool(const BattleUnit&)>& canGo = {});
/// The heroes that pass the filter, sorted.
Array<Ref<BattleUnit>> Arranged(const Array<Ref<BattleUnit>>& heroes, const HeroSortFilterData& sort);

/// What a click does to the choice of a `HeroPicker`.
enum class Picks : uint8_t {
    OneOrNone,  // chooses the entry, or nobody if it was chosen
    One,        // chooses the entry
    Several,    // adds the entry while there is room, or removes it
};

/// A grid of heroes to choose from. An entry is any comparable value that stands for a hero. `Entry {}` stands for nobody; in the list it
/// is the "remove" entry. Units are compared by identity, so make them once (`OwnedHeroUnits`) and only arrange them anew.
///
/// After `fill`, the slot's `SetSelect(bool)` and `SetNumber(int)` are called, if it has them. The number is the place in the choice, from
/// 1, or 0. All other marks, like a bonus or why a hero is barred, are drawn by `fill`, which runs again after each change.
///
///     HeroPicker<Ref<BattleUnit>, ExploreHeroSlot> _picker;
///
///     _picker.Rule = Picks::Several, _picker.Max = 3, _picker.Barred = {this, &MyWnd::IsAway};
///     _picker.Init(_scroller, _slotTemplate, {this, &MyWnd::FillSlot});
///     _sortBtn->Init(HeroSortFilterData(use), {this, [this] { _picker.Show(Arranged(_heroes, _sortBtn->Sort())); }});  // HeroSortBtn.h
///     _picker.Show(Arranged(_heroes, _sortBtn->Sort()), chosen);
///     Answer(_picker.AllChosen());
template <class Entry, class Slot>
class HeroPicker final : public Node {
public:
    Picks Rule = Picks::OneOrNone;
    /// How many can be chosen with `Several`.
    size_t Max = 1;
    /// True for entries that can't be chosen. A click still removes one that is chosen already.
    Func<bool(const Entry&)> Barred;
    /// Runs at every click, before the choice changes, also for barred entries.
    Action<const Entry&> OnClick;
    /// After a click or `Recommend` has set the choice.
    Action<> OnChange;

    void Init(const Handle<ScrollList>& scroller, const Handle<Slot>& slotTemplate, Action<const Entry&, Slot&> fill) {
        _grid.Init(scroller, slotTemplate, {this, [this, fill](const Entry& entry, Slot& slot) {
            fill(entry, slot);
            if constexpr (requires { slot.SetSelect(true); }) slot.SetSelect(IsChosen(entry));
            if constexpr (requires { slot.SetNumber(1); }) slot.SetNumber(NumberOf(entry));
        }});
        _grid.OnClick = {this, [this](const Entry& entry, Slot&) { ClickHero(entry); }};
    }
    /// For `OnNew`, `WhenEmpty`, `Refresh` and `JumpTo`.
    GridView<Entry, Slot>& Grid() { return _grid; }

    /// Lists the entries from the top. `chosen` is chosen even when it is not listed.
    void Show(Array<Entry> entries, const Entry& chosen) {
        _chosen = Only(chosen);
        _grid.Show(std::move(entries));
    }
    /// Lists the entries from the top. Chooses those of `chosen` that are listed, in the order of the list.
    void Show(Array<Entry> entries, Array<Entry> chosen) {
        _chosen.Clear();
        for (const Entry& entry : entries) {
            if (chosen.Contains(entry)) _chosen.Add(entry);
        }
        _grid.Show(std::move(entries));
    }
    /// Lists the entries anew without scrolling. The choice becomes `chosen`, listed or not.
    void Update(Array<Entry> entries, Array<Entry> chosen) {
        _chosen = std::move(chosen);
        _grid.Update(std::move(entries));
    }
    /// Lists the entries from the top. Who is chosen and still listed stays chosen.
    void Show(Array<Entry> entries) { Show(std::move(entries), _chosen); }

    /// The first chosen entry, or `Entry {}`.
    Entry Chosen() const { return _chosen.IsEmpty() ? Entry {} : _chosen.First(); }
    /// In the order of choosing, or of the list after a `Show`.
    const Array<Entry>& AllChosen() const { return _chosen; }
    /// `Entry {}` counts as chosen while nobody is.
    bool IsChosen(const Entry& entry) const { return entry == Entry {} ? _chosen.IsEmpty() : _chosen.Contains(entry); }
    int NumberOf(const Entry& entry) const { return _chosen.IndexOf(entry) + 1; }

    /// Chooses the `Max` listed entries that are not barred and have the highest `merit(entry)`; equal ones in the order of the list.
    void Recommend(auto merit) {
        Array<Entry> ranked, best;
        for (const Entry& entry : _grid.Items()) {
            if (!IsBarred(entry)) ranked.Add(entry);
        }
        std::ranges::stable_sort(ranked, std::greater {}, merit);
        for (size_t i = 0; i < std::min<size_t>(Max, ranked.Count()); ++i) best.Add(ranked[i]);
        Take(std::move(best));
    }

private:
    GridView<Entry, Slot> _grid;
    Array<Entry> _chosen;

    static Array<Entry> Only(const Entry& entry) { return entry == Entry {} ? Array<Entry> {} : Array<Entry> {entry}; }
    bool IsBarred(const Entry& entry) const { return Barred && Barred(entry); }

    void Take(Array<Entry> chosen) {
        _chosen = std::move(chosen);
        _grid.Refresh();
        OnChange();
    }

    void ClickHero(const Entry& entry) {
        OnClick(entry);
        Array<Entry> chosen = _chosen;
        if (Rule != Picks::One && chosen.Contains(entry)) {
            chosen.RemoveAt(chosen.IndexOf(entry));
        } else if (IsBarred(entry) || (Rule == Picks::Several && chosen.Count() >= Max)) {
            return;
        } else if (Rule == Picks::Several) {
            chosen.Add(entry);
        } else {
            chosen = Only(entry);
        }
        Take(std::move(chosen));
    }
};

}  // namespace game
