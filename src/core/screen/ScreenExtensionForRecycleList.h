#pragma once

#include "core/screen/ScrollerIconRect.h"
#include "engine/scroll/ScrollList.h"

namespace game {

/// What fits into a row of the design's width, and how large one item is.
struct RecycleListRow {
    int BaseObjCount = 1;
    float ObjWidth = 0, ObjHeight = 0;
};

/// Puts more items into a row of a list where the screen is wider, and keeps the player's place when its size changes. It is for a list
/// with a `ListSource` of its own. Windows take `GridView`, which counts its slots by the room, and the arrows of the kit's `ScrollList`.
class ScreenExtensionForRecycleList final : public Owner {
public:
    /// Without `isChangeShowObjCount`, a row always holds `BaseObjCount` items.
    void Init(const Handle<ScrollList>& scroller, const Handle<ListSource>& source, const RecycleListRow& row,
              bool isChangeShowObjCount = true);

    int ShowObjCount() const { return _isChangeShowObjCount ? _showObjCount : _row.BaseObjCount; }
    /// True when the number of items in a row has changed while the list was hidden. Call `ReloadData` when it is shown again.
    bool HaveReload() const { return _haveReload; }
    /// Runs after the list was reloaded for a new screen size.
    Action<> ScreenUpdateReload_AfterDo;

    void ReloadData(float factor = 0);
    void ReloadToDataIndex(int index);
    /// Asks for all items again and keeps the scroll position.
    void RefreshData() { _scroller->Rebind(); }
    void RefreshActiveCellViews() { _scroller->RefreshCells(); }
    float NormalizedScrollPosition() const { return _scroller->Progress(); }

    /// Marks the ends of the list: "more above" at the first cell, "more below" at the last. `cell` keeps its marks in `hints`.
    struct Hints {
        Handle<ScrollerIconRect> ScrollerAniIconUp, ScrollerAniIconDown;
    };
    void SetAniIcon(int dataIndex, const Handle<SceneObject>& cell, Hints& hints, const Handle<ScrollerIconRect>& hintTemplate,
                    ScrollerIconRect::IconType iconType, bool endCreate = true) const;

private:
    Handle<ScrollList> _scroller;
    RecycleListRow _row;
    int _showObjCount = 1;
    bool _isChangeShowObjCount = true, _haveScreenBorderSet = false, _haveReload = false;

    /// True when the number of items in a row has changed.
    bool CountRow();
    void OnScreenChanged();
};

}  // namespace game
