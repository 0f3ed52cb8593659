#pragma once

#include "core/Window.h"
#include "ui/widgets/lists/ListView.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

// The step awards of a banner, for the number of cards drawn. They come once, or lap after lap.

class ItemObj;
class SlotRow;
struct DrawCardSetting;
struct DrawExtraItemSetting;

/// A step: the cards that it takes, and its rewards.
class DrawCardStepDetailObj final : public ListCell {
    COMPONENT(DrawCardStepDetailObj)

public:
    void SetData(int32_t index, uint32_t drawTimes, const DrawExtraItemSetting& step, bool showArraw);

private:
    Handle<Label> _needAmount, _step;
    Handle<SlotRow> _rewards;
    Handle<SceneObject> _clearTag, _arraw;
};

/// The steps that come only once.
class DrawCardStepDetailWnd final : public Window {
    COMPONENT(DrawCardStepDetailWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<DrawCardSetting> drawCardXml);
    void SetData(Row<DrawCardSetting> drawCardXml);

private:
    Handle<ScrollList> _scroller;
    Handle<DrawCardStepDetailObj> _cellTemplate;
    ListView<Row<DrawExtraItemSetting>, DrawCardStepDetailObj> _showXmls;
};

/// A step of a lap, stamped once it is reached.
class DrawStepAwardObj final : public Component {
    COMPONENT(DrawStepAwardObj)

public:
    void SetData(const DrawExtraItemSetting& drawExtraItemXml, uint32_t setDrawAmount, bool getStamp);

protected:
    void OnCreated() override;

private:
    Handle<Label> _titleText;
    Handle<ItemObj> _itemObj;
    Handle<SceneObject> _getStamp;
};

/// The steps that begin anew after the last, as a stamp card.
class DrawStepAwardWnd final : public Window {
    COMPONENT(DrawStepAwardWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<DrawCardSetting> drawCardXml);
    void SetData(Row<DrawCardSetting> drawCardXml);

private:
    Handle<DrawStepAwardObj> _stepTemplate;
    Handle<SceneObject> _grid;
    RecycleList<DrawStepAwardObj> _awardObjs;
};

}  // namespace game
