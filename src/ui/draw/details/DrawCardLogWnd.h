#pragma once

#include "core/Window.h"
#include "protocol/DrawCards.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class ItemObj;
class SuperIcon;

/// One result of a past draw. A copy of a hero also shows what it became.
class DrawCardLogCell final : public Component {
    COMPONENT(DrawCardLogCell)

public:
    /// Null hides the cell.
    void SetData(const Ref<DrawCardResultData>& result);

private:
    Array<Handle<SceneObject>> _heroTrans;  // the icon's place alone, and beside what a copy became
    Handle<SuperIcon> _superIcon;
    Handle<ItemObj> _itemObj, _fragmentsTransformItem;
    Handle<SceneObject> _arrow;
};

/// One past draw.
class DrawCardLogObj final : public ListCell {
    COMPONENT(DrawCardLogObj)

public:
    void SetData(const DrawCardLog& log, const Array<Ref<DrawCardResultData>>& results);

private:
    Handle<Label> _name, _time;
    Array<Handle<DrawCardLogCell>> cellObjs;
};

/// The player's latest draws.
class DrawCardLogWnd final : public Window {
    COMPONENT(DrawCardLogWnd)

public:
    static const WindowSetup Setup;
    /// Requests the history first, unless it has been loaded already.
    static void Create();
    void SetData();

private:
    struct ShowResultData {
        Ref<DrawCardLog> Data;
        /// Read at the first call. Empty if the text is broken.
        const Array<Ref<DrawCardResultData>>& DrawResults() const;
        mutable std::optional<Array<Ref<DrawCardResultData>>> _drawResults {};
    };

    Handle<Label> _tip;
    Handle<SceneObject> _emptyObj;
    Handle<ScrollList> _scroller;
    Handle<DrawCardLogObj> _cellTemplate;
    ListView<ShowResultData, DrawCardLogObj> _showDatas;

    static Routine Fetch();
    static Routine OpenAfter(Ref<M2C_GetDrawCardLog> reply);
};

}  // namespace game
