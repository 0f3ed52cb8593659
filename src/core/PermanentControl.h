#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"

namespace engine {
class Camera;
class Canvas;
}  // namespace engine

namespace game {

class EscapeManager;
class LoadMask;

/// Lives from the title scene to the end of the run, with the back-key stack beside it and the alert canvas below. It opens windows and
/// covers the screen meanwhile. `GData::PermanentControl` leads here.
class PermanentControl final : public Component {
    COMPONENT(PermanentControl)

public:
    /// Runs a window's load routine behind the loading overlay, with the back key locked. Windows call it through `Window::Open`.
    void OpenLoadWnd(Routine load);
    /// From then until a moment after the window stands. Who opens several windows in a row waits for it.
    bool IsWndOpening = false;

    // Overlays are switches, not counts. Before `CreateLoadMask` has run they do nothing.
    Routine CreateLoadMask();
    void OpenLoading();
    void CloseLoading();
    void OpenConnecting();
    void CloseConnecting();

    /// What a request says when no reply has come.
    static void OpenTimeOutAlert();
    /// Asks whether to quit; a web page has nothing to quit.
    void ExitGame();

    void SetAlertCameraToCameraStack(const Handle<Camera>& camera);

protected:
    void OnCreated() override;
    Routine OnStart() override;

private:
    Handle<EscapeManager> _escape;
    Handle<Camera> _alertCamera;
    Handle<Canvas> _alertCanvas;
    Handle<LoadMask> _loadMask;

    Routine OpenLoadingRoutine(Routine load);
};

}  // namespace game
