#pragma once

#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

/// What a tab of a `TabSet` shows.
class TabPage : public Component {
    COMPONENT(TabPage)

public:
    /// Showing runs `Init` the first time, and `UpdatePage` each time.
    void SetShow(bool show);
    virtual void UpdatePage() {}
    /// Whether its tab has a badge. Also called before `Init`.
    virtual bool HaveTip() const { return false; }

    // For windows with one button that claims all of the shown page, or one line for its time.
    virtual bool CanGetAll() const { return false; }
    virtual void AllGetBtnClick() {}
    virtual Text TimeLine() const { return {}; }

protected:
    virtual void Init() {}
    /// Runs when the page is hidden after it was shown.
    virtual void OnLeft() {}

private:
    bool _isInit = false, _isCurrent = false;
};

/// A row of tabs, of which one is selected.
///
///     Array<Handle<TabButtonObj>> _tabBtns;  // <Tabs><Tab name="_tabBtns" caption="..."/>...</Tabs>
///     TabSet<Page> _tabs;
///
///     _tabs.Bind(_tabBtns, {{Page::Status, _statusPage}, {Page::Lv, _lvPage}});
///     _tabs.Select(page);
///
/// Tabs over one list need no pages: `_tabs.Bind(_tabBtns, {{Kind::Arms}, {Kind::Amulet}})`, and `OnShow` fills the list.
template <class E>
class TabSet final : public Node {
public:
    struct Entry {
        E Key;
        Handle<TabPage> Page {};
    };

    /// Runs after each `Select`.
    Action<E> OnShow;
    /// If it is set, a click only runs this. The owner then calls `Select`, for example after a reply, or never.
    Action<E> OnAsk;

    /// Call it once, with the entries in the order of the buttons. Buttons beyond them are hidden.
    template <std::derived_from<TabButton> Tab>
    void Bind(const Array<Handle<Tab>>& buttons, const Array<Entry>& entries) {
        const Action<E> click {this, [this](E key) {
            if (OnAsk) return OnAsk(key);
            Select(key);
        }};
        for (size_t i = 0; i < entries.Count(); ++i) {
            _tabs.Add({entries[i], buttons[i]});
            buttons[i]->Initialization(entries[i].Key, click);
        }
        for (size_t i = entries.Count(); i < buttons.Count(); ++i) buttons[i]->Hide();
    }

    /// Selects a tab, or the first shown one if it is hidden or missing.
    void Select(E key) {
        auto chosen = std::ranges::find_if(_tabs, [&](const Bound& tab) { return tab.Key == key && tab.IsThere(); });
        if (chosen == _tabs.end()) chosen = std::ranges::find_if(_tabs, &Bound::IsThere);
        _selected = chosen == _tabs.end() ? nullptr : chosen;
        for (const Bound& tab : _tabs) {
            tab.Button->SetSelect(&tab == _selected);
            if (tab.Page && tab.Page != Shown()) tab.Page->SetShow(false);
        }
        if (Shown()) Shown()->SetShow(true);
        UpdateTips();
        if (_selected) OnShow(_selected->Key);
    }
    /// `E {}` if none is selected.
    E Selected() const { return _selected ? _selected->Key : E {}; }
    /// Empty for a tab without a page.
    Handle<TabPage> Shown() const { return _selected ? _selected->Page : nullptr; }

    /// Shows or hides a tab. If the selected one is hidden, another is selected.
    void SetAvailable(E key, bool available) {
        ButtonOf(key)->Show(available);
        if (_selected && !_selected->IsThere()) Select(key);
    }
    /// For a tab without a page.
    void SetTip(E key, bool show) { ButtonOf(key)->SetTip(show); }
    void UpdateTips() {
        for (const Bound& tab : _tabs) {
            if (tab.Page) tab.Button->SetTip(tab.Page->HaveTip());
        }
    }
    /// Updates the shown page and all badges, after the data has changed.
    void Refresh() {
        if (Shown()) Shown()->UpdatePage();
        UpdateTips();
    }

private:
    struct Bound : Entry {
        Handle<TabButton> Button;
        bool IsThere() const { return Button->IsShown(); }
    };
    Array<Bound> _tabs;
    const Bound* _selected = nullptr;

    Handle<TabButton> ButtonOf(E key) const {
        auto found = std::ranges::find(_tabs, key, &Bound::Key);
        return found == _tabs.end() ? nullptr : found->Button;
    }
};

}  // namespace game
