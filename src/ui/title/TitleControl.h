#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace game {

class InputAccountScreen;
class SettingLoadScreen;

/// Leads from the title scene to the login window, step by step. A step that fails tells the player why, and the start ends there.
class TitleControl final : public Component {
    COMPONENT(TitleControl)

protected:
    void OnCreated() override;
    Routine OnStart() override;

private:
    Handle<SceneObject> _mainCanvas;
    Handle<SceneObject> _connectingObj;        // until a load screen shows the progress
    Handle<SettingLoadScreen> _settingScreen;  // the background until the archives are loaded
    Handle<InputAccountScreen> _accountScreen;
    Text _firstGetToken = "";  // of the publisher, for the login
    DateTime _firstGetTokenTime;
    bool _hasEnded = false;  // the start ends with this step
    bool _isCalled = false;  // what the step waits for has happened

    // The steps in their order.
    Routine ReadOptions();
    Routine ReadLocalStrings();
    Routine GetCurrentUser();
    Routine ServerStatusDetect();
    Routine LoadTables();
    Routine BundleLoad();
    Routine CoverInWhite();
    Routine LoadLanguage();
    Routine InputAccount();
    Routine OpenNext();

    /// Ends the start with an alert, whose button quits the program.
    void End(const Text& title, const Text& comment, const Text& button);
    /// Makes the callback for which the step then waits.
    Action<> NewCallback();
    Action<float> ShowProgress();
};

}  // namespace game
