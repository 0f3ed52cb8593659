#include "core/alerts/AlertWnd.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertTexts.h"
#include "engine/assets/Archive.h"
#include "engine/input/Keys.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace game {

COMPONENT_FIELDS(AlertWnd, _titleText, _commentText, _sureBtnText, _sureBtn, _maskBtn)

Handle<AlertWnd> AlertWnd::Create(uint32_t commentStringId, uint32_t sureBtnTextStringId, Action<> sureAction, Action<> cancelAction) {
    return Create(0, commentStringId, sureBtnTextStringId, std::move(sureAction), std::move(cancelAction));
}

Handle<AlertWnd> AlertWnd::Create(uint32_t titleStringId, uint32_t commentStringId, uint32_t sureBtnTextStringId, Action<> sureAction,
                                  Action<> cancelAction) {
    auto text = [](uint32_t id) { return id ? GetString(id) : Text(); };
    return Create(text(titleStringId), GetString(commentStringId), text(sureBtnTextStringId), std::move(sureAction),
                  std::move(cancelAction));
}

Handle<AlertWnd> AlertWnd::Create(const Text& title, const Text& comment, const Text& sureBtnText, Action<> sureAction,
                                  Action<> cancelAction) {
    if (Instance) EndPressRun(Instance->Object());  // what is being pressed was the answer to the former text
    if (!Instance) Instance = Duplicate<AlertWnd>(BuiltIn::Load<Template>("GUI/Common/AlertWnd"), GData::AlertCanvas);
    if (!Instance) return {};
    Instance->SetData(title, comment, sureBtnText, sureAction, cancelAction ? cancelAction : sureAction);
    Instance->Object().MoveToLast();  // it may lie below windows and overlays that came after it
    Instance->Show();
    RestPresses(0.25, 0);  // it may come by itself
    return Instance;
}

void AlertWnd::SetData(const Text& title, const Text& comment, const Text& sureBtnText, Action<> sureAction, Action<> cancelAction) {
    _titleText->text = title.IsEmpty() ? GetString(Tables(), kAlertTitle, "") : title;
    _commentText->text = comment;
    _sureBtnText->text = sureBtnText.IsEmpty() ? GetString(kAlertSure) : sureBtnText;
    _sureAction = std::move(sureAction);
    _cancelAction = std::move(cancelAction);
    _isRefilled = true;
    _back = EscapeManager::Entry({this, &AlertWnd::CancelBtnClick});
}

void AlertWnd::OnCreated() {
    _sureBtn->Click.Add({this, &AlertWnd::SureBtnClick});
    _maskBtn->Click.Add({this, &AlertWnd::CancelBtnClick});
}

void AlertWnd::SureBtnClick() {
    Leave(_sureAction);
}

void AlertWnd::CancelBtnClick() {
    Leave(_cancelAction);
}

void AlertWnd::Leave(Action<> action) {
    Handle<AlertWnd> self = this;
    _isRefilled = false;
    Guard("Alert", "action", action);
    if (self && !_isRefilled) Delete();
}

void AlertWnd::Delete() {
    if (Instance) Instance->Object().Destroy();
    Instance = {};
}

}  // namespace game
