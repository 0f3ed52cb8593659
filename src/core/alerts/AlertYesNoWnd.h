#pragma once

#include "core/EscapeManager.h"

namespace game {

/// Asks the player a question. It opens at once and needs no archive; each question is a window of its own, the newest on top. The back key
/// means no.
///
///     AlertYesNoWnd::Create(1005, {this, &MyWnd::Leave});
class AlertYesNoWnd final : public Component {
    COMPONENT(AlertYesNoWnd)

public:
    /// With a cancel action, a tap beside the question means no, too.
    static Handle<AlertYesNoWnd> Create(uint32_t commentStringId, Action<> sureAction, Action<> cancelAction = {});
    static Handle<AlertYesNoWnd> Create(const Text& comment, Action<> sureAction, Action<> cancelAction = {});
    static Handle<AlertYesNoWnd> Create(const Text& title, const Text& comment, const Text& sureBtnText, const Text& cancelBtnText,
                                        Action<> sureAction, Action<> cancelAction);
    /// Without a mask action a tap beside the question does nothing.
    static Handle<AlertYesNoWnd> Create(const Text& title, const Text& comment, const Text& sureBtnText, const Text& cancelBtnText,
                                        Action<> sureAction, Action<> cancelAction, Action<> maskAction);

    void SetData(const Text& title, const Text& comment, const Text& sureBtnText, const Text& cancelBtnText, Action<> sureAction,
                 Action<> cancelAction, Action<> maskAction);
    const Handle<Label>& CommentText() const { return _commentText; }

    void SureBtnClick();
    void CancelBtnClick();
    void MaskBtnClick();
    /// Closes the question as if the player had said no.
    void OutCallClose() { CancelBtnClick(); }

protected:
    void OnCreated() override;
    void OnShown() override;
    void OnHidden() override { _back = {}; }

private:
    Handle<Label> _titleText, _commentText, _sureBtnText, _cancelBtnText;
    Handle<Button> _sureBtn, _cancelBtn, _maskBtn;
    Action<> _sureAction, _cancelAction, _maskAction;
    EscapeManager::Entry _back;
};

}  // namespace game
