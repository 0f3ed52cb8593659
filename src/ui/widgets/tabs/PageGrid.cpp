#include "ui/widgets/tabs/PageGrid.h"

#include "engine/scene/Duplicate.h"
#include "engine/ui/Button.h"

namespace game {

COMPONENT_FIELDS(PageBox, _boxBgPic, _boxOnPic)
COMPONENT_FIELDS(PageGrid)
COMPONENT_FIELDS(PageGridHorizontal, _tarLayout)

void PageBox::Build(const Handle<SceneObject>& pageTrans, int32_t count, IndexChangeCall indexChangeCall) {
    _boxBgPic->Hide();
    _boxOnPic->Hide();
    _pageTrans = pageTrans;
    _indexChangeCall = std::move(indexChangeCall);
    _selectIndex = 0;
    IsSycle = true;
    ResetCount(count);
}

void PageBox::ResetCount(int32_t count) {
    for (const BoxUnit& box : std::exchange(_boxes, {})) {
        if (box._bgPic) box._bgPic->Destroy();
    }
    for (int32_t index = 0; index < count; ++index) {
        Handle<SceneObject> dot = Duplicate(_boxBgPic, _pageTrans);
        dot->Show();
        _boxes.Add({dot, Duplicate(_boxOnPic, dot, Vector3())});
        if (Handle<Button> button = dot->Get<Button>()) {
            button->Enable(static_cast<bool>(_indexChangeCall));
            dot->Get<Image>()->hit = button->IsEnabled();
            button->Click.Add({this, [this, index] { ClickBox(index); }});
        }
    }
    SetIndex(_selectIndex);
}

bool PageBox::SetIndex(int32_t tarIndex) {
    if (tarIndex < 0 || tarIndex >= Count()) return false;
    _selectIndex = tarIndex;
    for (int32_t index = 0; index < Count(); ++index) _boxes[index]._onPic->Show(index == tarIndex);
    return true;
}

bool PageBox::Step(int32_t by) {
    const int32_t target = _selectIndex + by;
    if (!IsSycle) return SetIndex(target);
    if (target < 0) return SetIndex(Count() - 1);
    return SetIndex(target < Count() ? target : 0);
}

void PageBox::ClickBox(int32_t index) {
    if (index != _selectIndex && _indexChangeCall(index)) SetIndex(index);
}

Handle<PageGrid> PageGrid::InitDuplicate(const Handle<PageGrid>& pattern, const Handle<SceneObject>& tarLayout, int32_t count,
                                         IndexChangeCall indexChangeCall) {
    Handle<PageGrid> grid = Duplicate(pattern, tarLayout->Parent());
    grid->Object().SetLayerBelow(tarLayout->Layer());
    grid->Hide();
    grid->SetData(tarLayout, count, std::move(indexChangeCall));
    return grid;
}

void PageGrid::SetData(const Handle<SceneObject>& tarLayout, int32_t count, IndexChangeCall indexChangeCall) {
    tarLayout->DestroyChildrenObjects();
    Build(tarLayout, count, std::move(indexChangeCall));
}

}  // namespace game
