#pragma once

#include "core/Busy.h"
#include "core/Window.h"

namespace protocol {
struct M2C_CreateRole;
}

namespace game {

/// Asks a new player for a name and a birthday. It closes only when the server has accepted them.
class CreatePlayerWnd final : public AnswerWindow<> {
    COMPONENT(CreatePlayerWnd)

public:
    static const WindowSetup Setup;
    /// The callback runs when the server has created the character.
    static void Create(Action<> callback);
    void SetData();

protected:
    void OnCreated() override;

private:
    Handle<Button> _sureBtn;
    Handle<SceneObject> _sureBtnMask;
    Handle<Label> _note2;
    Handle<TextInput> _inputName;
    Handle<DropDown> _dropdownMonth, _dropdownDay;
    Busy _busy;

    void NameChanged(const Text& name);
    void MonthChanged(int32_t index);
    void SureBtnClick();
    void CreateRoleCallBack(Ref<M2C_CreateRole> reply);
};

}  // namespace game
