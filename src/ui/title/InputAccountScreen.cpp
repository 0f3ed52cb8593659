/*
 * Asks for an account name, starting from the stored one, and hands control back through the
 * callback given to Create. The callback reads no name from its argument list: it receives the
 * screen itself, and Login has dealt with the stored account before calling it.
 */
#include "ui/title/InputAccountScreen.h"

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/assets/Archive.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"

namespace game {

COMPONENT_FIELDS(InputAccountScreen, _accountInput, _enterBtn)

Handle<InputAccountScreen> InputAccountScreen::Create(const Handle<SceneObject>& parent, CallBack callBack) {
    auto screen = Duplicate<InputAccountScreen>(BuiltIn::Load<Template>("GUI/Title/InputAccountScreen"), parent);
    if (!screen) return {};
    // Set before the screen is shown, so that Login has something to call.
    screen->_callBack = std::move(callBack);
    screen->Show();
    return screen;
}

Routine InputAccountScreen::OnStart() {
    _recordAccount = PlayerPrefsManager::PlayerAccount.Get();
    _accountInput->SetText(_recordAccount);
    _accountInput->Focus();
    _enterBtn->Click.Add({this, &InputAccountScreen::Login});
    GData::PermanentControl->OutSoliderMask();
    return {};
}

void InputAccountScreen::Login() {
    const Text& account = _accountInput->Text();
    // An empty field does nothing, and the screen goes on waiting.
    if (account.IsEmpty()) return;
    if (account != _recordAccount) PlayerPrefsManager::PlayerAccount.Set(account);
    _callBack(this);
}

}  // namespace game
