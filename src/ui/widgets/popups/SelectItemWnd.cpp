#include "ui/widgets/popups/SelectItemWnd.h"

#include "core/Widgets.h"
#include "ui/widgets/icons/ItemObj.h"

namespace game {

COMPONENT_FIELDS(SelectItemWnd, ItemObjTemplate, TitleText, MessageText, ItemParent)
const WindowSetup SelectItemWnd::Setup {.Template = "Assets/Bundles/GUI/SelectItemWnd/SelectItemWnd"};

void SelectItemWnd::Create(const Text& title, const Text& message, const Array<Ref<ItemData>>& items,
                           Action<Ref<ItemData>> selectItemAction) {
    Open<SelectItemWnd>(selectItemAction, title, message, items);
}

void SelectItemWnd::SetData(const Text& title, const Text& message, const Array<Ref<ItemData>>& items) {
    TitleText->text = title;
    MessageText->text = message;
    for (const Ref<ItemData>& item : items) {
        if (!item) continue;
        Handle<ItemObj> icon = Duplicate(ItemObjTemplate, ItemParent);
        icon->SetData(item);
        icon->OnClick({this, [this, icon] { ClickItem(*icon); }});
    }
}

void SelectItemWnd::ClickItem(ItemObj& obj) {
    if (!obj.Data) return Close();
    Answer(obj.Data);
}

}  // namespace game
