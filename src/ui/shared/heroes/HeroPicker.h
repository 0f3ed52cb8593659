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
/// The higher, the sooner a hero is sent somewhere: by bonus, rarity and level.
std::tuple<bool, RareType, int32_t> MeritOf(const BattleUnit& hero, bool earnsBonus);
/// The best of those who can go leave `heroes`; equal ones in their order. Gives their ids, at most `count`.
Array<Guid> TakeBest(Array<Ref<BattleUnit>>& heroes, size_t count, const std::function<bool(const BattleUnit&)>& earnsBonus,
                     const std::function<bool(const BattleUnit&)>& canGo = {});
/// Those of the units that pass the filter, in its order.
Array<Ref<BattleUnit>> Arranged(const Array<Ref<BattleUnit>>& heroes, const HeroSortFilterData& sort);

/// What a click does to the choice of a `HeroPicker`.
enum class Picks : uint8_t {
    OneOrNone,  // takes the entry, or lets the chosen one go
    One,        // takes the entry
    Several,    // adds the entry while there is room, or lets it go
};

/// A grid of heroes to choose from. An entry is whatever stands for a hero and can be compared; `Entry {}` is none, and may be listed as
/// "remove". Units are compared by identity, so make them once (`OwnedHeroUnits`) and only arrange them anew.
///
/// After `fill`, a slot that has `SetSelect(bool)` is told whether it is chosen, and one that has `SetNumber(int)` its place in the choice,
/// from 1, or 0. All other marks, like a bonus or why a hero is barred, are drawn by `fill`, which runs again after each change.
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
    /// For `Several`.
    size_t Max = 1;
    /// Who cannot be taken. One that is chosen already can still be let go.
    Func<bool(const Entry&)> Barred;
    /// Every click, also on a barred entry, before the rule.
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

    /// From the start, with this one chosen whether it is listed or not.
    void Show(Array<Entry> entries, const Entry& chosen) {
        _chosen = Only(chosen);
        _grid.Show(std::move(entries));
    }
    /// From the start. The choice becomes those of `chosen` that are listed, in the order of the list.
    void Show(Array<Entry> entries, Array<Entry> chosen) {
        _chosen.Clear();
        for (const Entry& entry : entries) {
            if (chosen.Contains(entry)) _chosen.Add(entry);
        }
        _grid.Show(std::move(entries));
    }
    /// The same after a change of the heroes. It keeps its place.
    void Update(Array<Entry> entries, Array<Entry> chosen) {
        _chosen = std::move(chosen);
        _grid.Update(std::move(entries));
    }
    /// The same with the present choice, after a sort or filter.
    void Show(Array<Entry> entries) { Show(std::move(entries), _chosen); }

    /// The first, or none.
    Entry Chosen() const { return _chosen.IsEmpty() ? Entry {} : _chosen.First(); }
    /// In the order of choosing.
    const Array<Entry>& AllChosen() const { return _chosen; }
    /// None is chosen while nobody is.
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
