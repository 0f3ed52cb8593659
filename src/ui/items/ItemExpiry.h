#pragma once

// The windows about items that expire or have expired.

#include "core/Window.h"
#include "protocol/records/Login.h"
#include "ui/shared/items/HeldItems.h"
#include "ui/widgets/lists/ListView.h"

namespace game {

class ItemObj;

/// A stack of items, and when it expires.
class ItemExpirationObj final : public ListCell {
    COMPONENT(ItemExpirationObj)

public:
    void SetData(const HeldItem& item);

private:
    Handle<ItemObj> _itemObj;
    Handle<Label> _articleName, _limitTimeText;
    bool _showsAmount = false;  // also on the icon
};

/// Lists all items that expire, in sections for AP, BP and others.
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
    /// The routine goes on when the window is open. Without such items only `endBack` runs.
    static Routine LoadWnd(Action<> endBack);
    void SetData(const Array<HeldItem>& showDatas);

private:
    Handle<ScrollList> _scroller;
    Handle<ItemExpirationObj> _itemExpirationReminderObjTemplate;
    ListView<HeldItem, ItemExpirationObj> _list;
};

/// Tells which items were converted, one pair at a time. Closing it shows the next.
class AlertItemExpireConversionWnd final : public Window {
    COMPONENT(AlertItemExpireConversionWnd)

public:
    using Conversions = Array<Ref<ItemExpireConversionData>>;

    static const WindowSetup Setup;
    /// Without records only `endBack` runs.
    static void Create(Conversions showDatas, uint32_t strId, Action<> endBack);
    /// Like `Create`; the routine goes on when the window is open.
    static Routine LoadWnd(Conversions showDatas, uint32_t strId, Action<> endBack);
    void SetData(const Conversions& showDatas, uint32_t strId);

    void CloseWnd() override { RunNext(); }

private:
    Handle<ItemObj> _oriItem, _conversionItem;
    Handle<Label> _content;
    Conversions _showDatas;  // the pairs still to be shown

    void RunNext();
};

}  // namespace game
