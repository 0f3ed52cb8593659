#pragma once

#include "core/Window.h"
#include "protocol/DrawCards.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class ItemObj;
class SuperIcon;

/// One result of a past draw; a second copy of a hero with what it became.
class DrawCardLogCell final : public Component {
    COMPONENT(DrawCardLogCell)

public:
    /// Hidden without one.
    void SetData(const Ref<DrawCardResultData>& result);

private:
    Array<Handle<SceneObject>> _heroTrans;  // where the icon lies alone, and where it leaves room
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
    /// Asks for the history first, until that has worked once.
    static void Create();
    void SetData();

private:
    struct ShowResultData {
        Ref<DrawCardLog> Data;
        /// Read when first needed; none where the text makes no sense.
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
