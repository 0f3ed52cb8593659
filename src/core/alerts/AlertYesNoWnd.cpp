#include "core/alerts/AlertYesNoWnd.h"

#include "core/GData.h"
#include "core/Tables.h"
#include "core/alerts/AlertTexts.h"
#include "engine/assets/Archive.h"
#include "engine/input/Keys.h"
#include "engine/platform/Application.h"
#include "engine/platform/Platform.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace game {

COMPONENT_FIELDS(AlertYesNoWnd, _titleText, _commentText, _sureBtnText, _cancelBtnText, _sureBtn, _cancelBtn, _maskBtn)

Handle<AlertYesNoWnd> AlertYesNoWnd::Create(uint32_t commentStringId, Action<> sureAction, Action<> cancelAction) {
    return Create(GetString(commentStringId), std::move(sureAction), std::move(cancelAction));
}

Handle<AlertYesNoWnd> AlertYesNoWnd::Create(const Text& comment, Action<> sureAction, Action<> cancelAction) {
    return Create(GetString(kAlertTitle), comment, GetString(kAlertSure), GetString(kAlertCancel), std::move(sureAction),
                  std::move(cancelAction));
}

Handle<AlertYesNoWnd> AlertYesNoWnd::Create(const Text& title, const Text& comment, const Text& sureBtnText, const Text& cancelBtnText,
                                            Action<> sureAction, Action<> cancelAction) {
    return Create(title, comment, sureBtnText, cancelBtnText, std::move(sureAction), cancelAction, cancelAction);
}

Handle<AlertYesNoWnd> AlertYesNoWnd::Create(const Text& title, const Text& comment, const Text& sureBtnText, const Text& cancelBtnText,
                                            Action<> sureAction, Action<> cancelAction, Action<> maskAction) {
    const Asset<Template> layout = BuiltIn::Load<Template>("GUI/Common/AlertYesNoWnd");
    // A question that never opens looks like "Cancel" to its caller, and the player would press in vain.
    if (!layout) Application::Fail(Format("The files in '{0}' can't be read.", Platform::ProgramData()));
    auto wnd = Duplicate<AlertYesNoWnd>(layout, GData::AlertCanvas);
    if (!wnd) return {};  // as when the program ends
    wnd->SetData(title, comment, sureBtnText, cancelBtnText, std::move(sureAction), std::move(cancelAction), std::move(maskAction));
    wnd->Show();
    RestPresses(0.25, 0);  // it may come by itself
    return wnd;
}

void AlertYesNoWnd::SetData(const Text& title, const Text& comment, const Text& sureBtnText, const Text& cancelBtnText, Action<> sureAction,
                            Action<> cancelAction, Action<> maskAction) {
    _titleText->text = title;
    _commentText->text = comment;
    _sureBtnText->text = sureBtnText;
    _cancelBtnText->text = cancelBtnText;
    _sureAction = std::move(sureAction);
    _cancelAction = std::move(cancelAction);
    _maskAction = std::move(maskAction);
}

void AlertYesNoWnd::OnCreated() {
    _sureBtn->Click.Add({this, &AlertYesNoWnd::SureBtnClick});
    _cancelBtn->Click.Add({this, &AlertYesNoWnd::CancelBtnClick});
    _maskBtn->Click.Add({this, &AlertYesNoWnd::MaskBtnClick});
}

void AlertYesNoWnd::OnShown() {
    _back = EscapeManager::Entry({this, &AlertYesNoWnd::CancelBtnClick});
}

void AlertYesNoWnd::SureBtnClick() {
    Guard("Alert", "sure", _sureAction);
    Object().Destroy();
}

void AlertYesNoWnd::CancelBtnClick() {
    Guard("Alert", "cancel", _cancelAction);
    Object().Destroy();
}

void AlertYesNoWnd::MaskBtnClick() {
    if (!_maskAction) return;
    Guard("Alert", "mask", _maskAction);
    Object().Destroy();
}

}  // namespace game
