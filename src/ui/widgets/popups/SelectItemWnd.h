#pragma once

#include "core/Window.h"
#include "protocol/records/Items.h"

namespace game {

class ItemObj;

/// Lets the player pick one of several stacks.
class SelectItemWnd final : public AnswerWindow<Ref<ItemData>> {
    COMPONENT(SelectItemWnd)

public:
    static const WindowSetup Setup;
    static void Create(const Text& title, const Text& message, const Array<Ref<ItemData>>& items, Action<Ref<ItemData>> selectItemAction);
    void SetData(const Text& title, const Text& message, const Array<Ref<ItemData>>& items);
    void ClickItem(ItemObj& obj);

private:
    Handle<ItemObj> ItemObjTemplate;
    Handle<Label> TitleText, MessageText;
    Handle<SceneObject> ItemParent;
};

}  // namespace game
