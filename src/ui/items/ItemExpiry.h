#pragma once

// The windows that tell of items that will expire, or have.

#include "core/Window.h"
#include "protocol/records/Login.h"
#include "ui/shared/items/HeldItems.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class ItemObj;

/// A stack, and when it ends.
class ItemExpirationObj final : public ListCell {
    COMPONENT(ItemExpirationObj)

public:
    void SetData(const HeldItem& item);

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _articleName, _limitTimeText;
    bool _showsAmount = false;  // on the icon too
};

/// Lists all items that have an end, by their kind.
class ItemExpirationWnd final : public Window {
    COMPONENT(ItemExpirationWnd)

public:
    static const WindowSetup Setup;
    static void Create();
    void SetData();

protected:
    void OnOutdated() override { SetData(); }

private:
    Handle<ItemExpirationObj> _itemExpirationObj;
    Handle<SceneObject> _baseObj, _apObj, _bpObj, _noDataObj;
    Array<Handle<ItemExpirationObj>> _rows;
};

/// Lists the items that expire today or tomorrow.
class ItemExpirationReminderWnd final : public Window {
    COMPONENT(ItemExpirationReminderWnd)

public:
    static const WindowSetup Setup;
    /// A step of a routine, which goes on when the window stands. Without such items only the end runs.
    static Routine LoadWnd(Action<> endBack);
    void SetData(const Array<HeldItem>& showDatas);

private:
    Handle<ScrollList> _scroller;
    Handle<ItemExpirationObj> _itemExpirationReminderObjTemplate;
    ListView<HeldItem, ItemExpirationObj> _list;
};

/// Tells what expired items have turned into. Each closing shows the next pair.
class AlertItemExpireConversionWnd final : public Window {
    COMPONENT(AlertItemExpireConversionWnd)

public:
    using Conversions = Array<Ref<ItemExpireConversionData>>;

    static const WindowSetup Setup;
    /// Without records only the end runs.
    static void Create(Conversions showDatas, uint32_t strId, Action<> endBack);
    /// The same as a step of a routine, which goes on when the window stands.
    static Routine LoadWnd(Conversions showDatas, uint32_t strId, Action<> endBack);
    void SetData(const Conversions& showDatas, uint32_t strId);

    void CloseWnd() override { RunNext(); }

private:
    Handle<ItemObj> _oriItem, _conversionItem;
    Handle<Label> _content;
    Conversions _showDatas;  // those still to be shown

    void RunNext();
};

}  // namespace game
