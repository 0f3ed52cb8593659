#pragma once

#include "core/Window.h"

namespace game {

class ItemInfoBlock;
struct ItemSetting;

/// An item with its description.
class ItemDescription final : public Component {
    COMPONENT(ItemDescription)

public:
    /// `getShowValue` replaces the amount that the player holds, except for money and points.
    void SetData(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue, bool showCount);
    void UpdateAmount();

private:
    Handle<ItemInfoBlock> _itemInfoBlock;
    Handle<Label> _comment;
};

class ItemInfoWnd final : public Window {
    COMPONENT(ItemInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue = {}, bool showCount = true);
    void SetData(Row<ItemSetting> itemXml, const Func<int64_t()>& getShowValue, bool showCount);

protected:
    void OnOutdated() override { _description->UpdateAmount(); }

private:
    Handle<ItemDescription> _description;
};

/// Tells about an item, and asks whether to use it. The window is still open when `onSure` runs.
class UseItemInfoWnd final : public AnswerWindow<Row<ItemSetting>> {
    COMPONENT(UseItemInfoWnd)

public:
    static const WindowSetup Setup;
    static void Create(Row<ItemSetting> itemXml, Func<int64_t()> getShowValue, bool showCount, Action<Row<ItemSetting>> onSure);
    void SetData(Row<ItemSetting> itemXml, const Func<int64_t()>& getShowValue, bool showCount);

protected:
    void OnOutdated() override { _description->UpdateAmount(); }

private:
    Handle<ItemDescription> _description;
    Handle<Button> _sureBtn;
};

}  // namespace game
