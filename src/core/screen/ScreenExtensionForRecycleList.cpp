#include "core/screen/ScreenExtensionForRecycleList.h"

#include "core/screen/ScreenExtension.h"
#include "engine/scene/Duplicate.h"

namespace game {

void ScreenExtensionForRecycleList::Init(const Handle<ScrollList>& scroller, const Handle<ListSource>& source, const RecycleListRow& row,
                                         bool isChangeShowObjCount) {
    _scroller = scroller;
    _row = row;
    _isChangeShowObjCount = isChangeShowObjCount;
    _haveScreenBorderSet = ScreenExtension::CheckHaveScreenBorderSet(scroller->Object());
    CountRow();
    ScreenUpdateCall::AddCall({this, &ScreenExtensionForRecycleList::OnScreenChanged});
    scroller->SetSource(source);
}

bool ScreenExtensionForRecycleList::CountRow() {
    const int width = static_cast<int>(_row.ObjWidth);
    const int extra = width == 0 ? 0 : ScreenExtension::NowScreenWDiffWithScreenBorderSet(_haveScreenBorderSet) / width;
    const int before = _showObjCount;
    _showObjCount = _row.BaseObjCount + std::max(extra, 0);
    return _showObjCount != before;
}

void ScreenExtensionForRecycleList::OnScreenChanged() {
    const int before = _showObjCount;
    if (!CountRow() || !_scroller) return;
    if (!_scroller->Object().IsVisible()) {
        _haveReload = true;
        return;
    }
    const int firstItem = std::max(_scroller->FirstVisible(), 0) * before;
    _scroller->Reload();
    _scroller->JumpTo(_showObjCount == 0 ? 0 : firstItem / _showObjCount);
    ScreenUpdateReload_AfterDo();
}

void ScreenExtensionForRecycleList::ReloadData(float factor) {
    _haveReload = false;
    _scroller->Reload(factor);
}

void ScreenExtensionForRecycleList::ReloadToDataIndex(int index) {
    _scroller->ReloadAtCell(_showObjCount == 0 ? 0 : index / _showObjCount);
}

void ScreenExtensionForRecycleList::SetAniIcon(int dataIndex, const Handle<SceneObject>& cell, Hints& hints,
                                               const Handle<ScrollerIconRect>& hintTemplate, ScrollerIconRect::IconType iconType,
                                               bool endCreate) const {
    const int count = _scroller->CellCount();
    if (count == 0) return;
    auto show = [&](Handle<ScrollerIconRect>& hint, bool up, float y) {
        if (!hint) hint = Duplicate(hintTemplate, cell);
        if (hint) hint->SetData(up, iconType)->Object().SetAnchorPosition({0, y});
    };
    auto drop = [](Handle<ScrollerIconRect>& hint) {
        if (hint) hint->Object().Destroy();
    };
    const float half = _row.ObjHeight / 2, spare = std::max(_scroller->ViewSize() - _scroller->ContentSize(), 0.0f);
    const bool isFirst = dataIndex == 0, isLast = dataIndex == count - 1;
    if (isFirst) {
        show(hints.ScrollerAniIconUp, true, half + _scroller->padding.Top);
    } else {
        drop(hints.ScrollerAniIconUp);
    }
    if (isFirst && isLast) {
        show(hints.ScrollerAniIconDown, false, -(spare + half + _scroller->padding.Top));
    } else if (isLast && endCreate) {
        show(hints.ScrollerAniIconDown, false, -(spare + half + _scroller->padding.Bottom));
    } else {
        drop(hints.ScrollerAniIconDown);
    }
}

}  // namespace game
