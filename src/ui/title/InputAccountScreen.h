#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

/// Lets a developer log in as anybody.
class InputAccountScreen final : public Component {
    COMPONENT(InputAccountScreen)

public:
    using CallBack = Action<const Handle<InputAccountScreen>&>;
    /// Calls back when an account was entered; the screen stays open. Empty when there is no template.
    static Handle<InputAccountScreen> Create(const Handle<SceneObject>& parent, CallBack callBack);

protected:
    Routine OnStart() override;

private:
    Handle<TextInput> _accountInput;
    Handle<Button> _enterBtn;
    Text _recordAccount = "";
    CallBack _callBack;

    void Login();
};

}  // namespace game
