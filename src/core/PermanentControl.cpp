#include "core/PermanentControl.h"

#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/LoadMask.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/platform/PlatformNative.h"
#include "engine/input/Keys.h"
#include "engine/platform/Application.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "libs/utilities/Logger.h"

namespace game {

COMPONENT_FIELDS(PermanentControl, _escape, _alertCamera, _alertCanvas)

namespace {

constexpr uint32_t kQuitQuestion = 1005, kRequestTimeOut = 1006;

}  // namespace

void PermanentControl::OnCreated() {
    if (GData::PermanentControl && GData::PermanentControl != this) GData::PermanentControl->Object().Destroy();
    Object().KeepAcrossScenes();
    Logger::Instance().Switch(NX::LogLevel::Debug, true);
    Application::SetRunInBackground(true);
    GData::PermanentControl = this;
    GData::RoutineHost = this;
    GData::EscapeManager = _escape;
    GData::AlertCanvas = _alertCanvas;
    SetAlertCameraToCameraStack(World::MainCamera());
}

Routine PermanentControl::OnStart() {
    SetSinglePress(true);
    return {};
}

void PermanentControl::SetAlertCameraToCameraStack(const Handle<Camera>& camera) {
    if (camera && _alertCamera && !camera->Overlays().Contains(_alertCamera)) camera->Overlays().Append(_alertCamera);
}

void PermanentControl::OpenLoadWnd(Routine load) {
    IsWndOpening = true;
    _escape->Lock = true;
    OpenLoading();
    Start(OpenLoadingRoutine(std::move(load)));
}

Routine PermanentControl::OpenLoadingRoutine(Routine load) {
    // Awaited by its handle, since a load that fails must not leave the screen covered.
    co_await Start(std::move(load));
    CloseLoading();
    co_await Seconds {0.4};
    _escape->Lock = false;
    IsWndOpening = false;
}

Routine PermanentControl::CreateLoadMask() {
    return LoadMask::Create(_alertCanvas, {this, [this](Handle<LoadMask> mask) { _loadMask = mask; }});
}

void PermanentControl::OpenLoading() {
    if (_loadMask) _loadMask->SetLoading(true);
}
void PermanentControl::CloseLoading() {
    if (_loadMask) _loadMask->SetLoading(false);
}
void PermanentControl::OpenConnecting() {
    if (_loadMask) _loadMask->SetConnecting(true);
}
void PermanentControl::CloseConnecting() {
    if (_loadMask) _loadMask->SetConnecting(false);
}

void PermanentControl::OpenTimeOutAlert() {
    AlertWnd::Create(kRequestTimeOut);
}

void PermanentControl::ExitGame() {
    if (Platform::Kind() == PlatformKind::Web) return;
    AlertYesNoWnd::Create(kQuitQuestion, [] { PlatformNative::Instance().Exit(); });
}

}  // namespace game
