#pragma once

#include "core/EscapeManager.h"

namespace game {

/// Tells the player something, with one button. It opens at once and needs no archive. There is never more than one: while an alert is on
/// screen, `Create` replaces its texts and both its actions. One of its own actions may do so, too; the alert then stays open.
///
///     AlertWnd::Create(1006);
class AlertWnd final : public Component {
    COMPONENT(AlertWnd)

public:
    static inline Handle<AlertWnd> Instance;

    /// Takes the ids of texts; 0 stands for the usual one. A tap beside the alert and the back key run the cancel action, or without one
    /// the sure action. Empty when there is no template.
    static Handle<AlertWnd> Create(uint32_t commentStringId, uint32_t sureBtnTextStringId = 0, Action<> sureAction = {},
                                   Action<> cancelAction = {});
    static Handle<AlertWnd> Create(uint32_t titleStringId, uint32_t commentStringId, uint32_t sureBtnTextStringId, Action<> sureAction = {},
                                   Action<> cancelAction = {});
    /// Empty texts give the usual title and caption.
    static Handle<AlertWnd> Create(const Text& title, const Text& comment, const Text& sureBtnText = {}, Action<> sureAction = {},
                                   Action<> cancelAction = {});

    void SetData(const Text& title, const Text& comment, const Text& sureBtnText, Action<> sureAction, Action<> cancelAction);
    const Handle<Label>& CommentText() const { return _commentText; }

    void SureBtnClick();
    void CancelBtnClick();
    void Delete();

protected:
    void OnCreated() override;
    void OnHidden() override { _back = {}; }

private:
    Handle<Label> _titleText, _commentText, _sureBtnText;
    Handle<Button> _sureBtn, _maskBtn;
    Action<> _sureAction, _cancelAction;
    EscapeManager::Entry _back;
    bool _isRefilled = false;  // an action has called `Create` again

    void Leave(Action<> action);
};

}  // namespace game
