/*
 * Builds a two-level menu: one foldable entry for each period, with a tab for each kind of ranking
 * inside. A click passes the period's index and the kind up through `OnAsk` and marks nothing
 * itself. The mark moves when the owner calls `Select`, which tells each entry its kind or none.
 */
#include "ui/ranking/HistoryTree.h"

#include "core/Widgets.h"
#include "ui/widgets/tabs/FoldGroup.h"

namespace game {

COMPONENT_FIELDS(HistoryRankingTypeObj, _fold, _titleText, _subTitleText, _subTemplate)
COMPONENT_FIELDS(HistoryTree, _typeTemplate, _content)

void HistoryRankingTypeObj::SetData(const Period& period, const Array<Text>& kinds, bool open, Action<int32_t> callBack) {
    _titleText->text = period.Title;
    if (_subTitleText) _subTitleText->text = period.SubTitle;
    _kinds = kinds;
    _callBack = std::move(callBack);
    // Added before `SetOpen` below, so that a change raised by that call already finds the
    // handler.
    _fold->Changed.Add({this, [this](bool isOpen) {
        if (isOpen && _subObjs.Cells().IsEmpty()) CreateSub();
    }});
    _fold->SetOpen(open);
}

void HistoryRankingTypeObj::CreateSub() {
    _subObjs.Fill(_kinds, _subTemplate, _fold->Body(), [](const Text& kind, HistoryRankingTypeSubObj& tab) { tab.SetText(kind); });
    for (int32_t kind = 0; const Handle<HistoryRankingTypeSubObj>& tab : _subObjs.Cells()) {
        tab->Initialization(kind, {this, [this](int32_t chosen) { _callBack(chosen); }});
        ++kind;
    }
    // The mark may have been set while the entry was still folded and had no tabs, so it is
    // applied now.
    UpdateSelect(_selected);
}

void HistoryRankingTypeObj::UpdateSelect(std::optional<int32_t> kind) {
    _selected = kind;
    // Without a kind, the comparison is false for each tab, which clears the marks.
    for (int32_t i = 0; i < std::ssize(_subObjs.Cells()); ++i) _subObjs.Cells()[i]->SetSelect(kind == i);
}

void HistoryTree::SetData(const Array<Period>& periods, const Array<Text>& kinds, int32_t openPeriod) {
    int32_t index = 0;
    _typeObjs.Fill(periods, _typeTemplate, _content, [&](const Period& period, HistoryRankingTypeObj& entry) {
        // The inner callback copies `index`, because the outer variable counts on and is gone once
        // `SetData` returns.
        entry.SetData(period, kinds, index == openPeriod, {this, [this, index](int32_t kind) { OnAsk(index, kind); }});
        ++index;
    });
}

void HistoryTree::Select(int32_t period, int32_t kind) {
    for (int32_t i = 0; i < std::ssize(_typeObjs.Cells()); ++i)
        _typeObjs.Cells()[i]->UpdateSelect(i == period ? std::optional(kind) : std::nullopt);
}

}  // namespace game
