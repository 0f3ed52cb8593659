#pragma once

#include "core/Window.h"

namespace game {

/// Asks the player to agree to the terms of service, which can be read on a second page.
class AlertTermsOfService final : public AnswerWindow<> {
    COMPONENT(AlertTermsOfService)

public:
    static const WindowSetup Setup;
    static void Create(Action<> sureBack);

protected:
    void OnCreated() override;

private:
    Handle<Switch> _checkSelectToggle;
    Handle<Button> _lookBtn, _backBtn, _sureBtn;
    Handle<SceneObject> _sureGray, _mainPage, _detailService;

    void ShowAgreed(bool agreed);
    void ShowDetail(bool shown);
};

}  // namespace game
