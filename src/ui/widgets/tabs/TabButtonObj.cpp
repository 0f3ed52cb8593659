#include "core/extensions/EngineExtension.h"
#include "engine/scene/Duplicate.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/widgets/tabs/FoldGroup.h"
#include "ui/widgets/tabs/PageGrid.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

COMPONENT_FIELDS(TabButton, _btn, _selectObj, _hoverObj, tip)
COMPONENT_OPERATIONS(TabButton, OnPointerEnter, OnPointerExit, OnPointerDown, OnPointerUp)
COMPONENT_FIELDS(TabButtonObj, _tabTexts)
COMPONENT_FIELDS(TabTyp3ButtonObj, _tweenP)
COMPONENT_FIELDS(TabPage)
COMPONENT_FIELDS(FoldGroup, _headBtn, _body, _openMark, _closedMark)
COMPONENT_FIELDS(PageBox, _boxBgPic, _boxOnPic)
COMPONENT_FIELDS(PageGrid)
COMPONENT_FIELDS(PageGridHorizontal, _tarLayout)

void TabButton::Initialization(Action<> callBack) {
    _btn->AddPointerClickEvent({this, [callBack](const PointerEvent&) { callBack(); }});
    _btn->AddPointerEnterEvent({this, [this](const PointerEvent&) { OnPointerEnter(); }});
    _btn->AddPointerExitEvent({this, [this](const PointerEvent&) { OnPointerExit(); }});
    _btn->AddPointerDownEvent({this, [this](const PointerEvent&) { OnPointerDown(); }});
    _btn->AddPointerUpEvent({this, [this](const PointerEvent&) { OnPointerUp(); }});
    ShowHover(false);
    SetTip(false);
}

void TabButton::SetSelect(bool select) {
    _selectObj->Show(select);
    _btn->Show(!select);
}

void TabButton::SetTip(bool show) {
    SetActive(tip, show);
}

void TabButton::ShowHover(bool show) {
    SetActive(_hoverObj, show);
}

void TabButtonObj::SetText(const Text& tabText) {
    for (const Handle<Label>& label : _tabTexts) label->text = tabText;
}

void TabTyp3ButtonObj::SetSelect(bool select) {
    TabButton::SetSelect(select);
    if (!_tweenP) return;
    _tweenP->Enable(select);
    if (!select) _tweenP->Reset();
}

void TabPage::SetShow(bool show) {
    if (std::exchange(_isCurrent, show) && !show) OnLeft();
    Show(show);
    if (!show) return;
    if (!std::exchange(_isInit, true)) {
        RebuildLayout(this);  // so that its lists know their room
        Init();
    }
    UpdatePage();
}

void FoldGroup::OnCreated() {
    _headBtn->Click.Add({this, [this] { SetOpen(!IsOpen()); }});
}

void FoldGroup::SetOpen(bool open) {
    if (open == IsOpen()) return;
    _body->Show(open);
    _openMark->Show(open);
    _closedMark->Show(!open);
    Changed.Raise(open);
}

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
    for (const BoxUnit& box : std::exchange(_boxs, {})) {
        if (box._bgPic) box._bgPic->Destroy();
    }
    for (int32_t index = 0; index < count; ++index) {
        Handle<SceneObject> dot = Duplicate(_boxBgPic, _pageTrans);
        dot->Show();
        _boxs.Add({dot, Duplicate(_boxOnPic, dot, Vector3())});
        if (Handle<Button> button = dot->Get<Button>()) button->Click.Add({this, [this, index] { ClickBox(index); }});
    }
    SetIndex(_selectIndex);
}

bool PageBox::SetIndex(int32_t tarIndex) {
    if (tarIndex < 0 || tarIndex >= Count()) return false;
    _selectIndex = tarIndex;
    for (int32_t index = 0; index < Count(); ++index) _boxs[index]._onPic->Show(index == tarIndex);
    return true;
}

bool PageBox::Step(int32_t by) {
    const int32_t target = _selectIndex + by;
    if (IsSycle && target < 0) return SetIndex(Count() - 1);
    return SetIndex(IsSycle && target >= Count() ? 0 : target);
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
