#include "ui/widgets/tabs/TabButtonObj.h"

#include "core/extensions/EngineExtension.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"

namespace game {

COMPONENT_FIELDS(TabButton, _btn, _selectObj, _hoverObj, tip)
COMPONENT_OPERATIONS(TabButton, OnPointerEnter, OnPointerExit, OnPointerDown, OnPointerUp)
COMPONENT_FIELDS(TabButtonObj, _tabTexts)
COMPONENT_FIELDS(TabTyp3ButtonObj, _tweenP)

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

}  // namespace game
