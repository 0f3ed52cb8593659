#include "ui/platform/AlertTermsOfService.h"

#include "core/Widgets.h"
#include "engine/ui/Switch.h"

namespace game {

COMPONENT_FIELDS(AlertTermsOfService, _checkSelectToggle, _lookBtn, _backBtn, _sureBtn, _sureGray, _mainPage, _detailService)
const WindowSetup AlertTermsOfService::Setup {.Template = "Assets/Bundles/GUI/LoginWnd/AlertTermsOfService"};

void AlertTermsOfService::Create(Action<> sureBack) {
    Open<AlertTermsOfService>(std::move(sureBack));
}

void AlertTermsOfService::OnCreated() {
    _checkSelectToggle->Changed.Add({this, &AlertTermsOfService::ShowAgreed});
    _lookBtn->Click.Add({this, [this] { ShowDetail(true); }});
    _backBtn->Click.Add({this, [this] { ShowDetail(false); }});
    _sureBtn->Click.Add({this, [this] { AnswerFirst(); }});
    _checkSelectToggle->SetSilently(false);
    ShowAgreed(false);
    ShowDetail(false);
}

void AlertTermsOfService::ShowAgreed(bool agreed) {
    _sureBtn->Show(agreed);
    _sureGray->Show(!agreed);
}

void AlertTermsOfService::ShowDetail(bool shown) {
    _detailService->Show(shown);
    _mainPage->Show(!shown);
}

}  // namespace game
