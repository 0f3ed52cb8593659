#pragma once

#include "core/EscapeManager.h"

namespace game {

/// Two overlays above all windows: one while a window opens, one while a request waits for its reply. Calls are not counted: one `false`
/// hides an overlay. During a request the back key does nothing, or a window could close before its reply has come.
class LoadMask final : public Component {
    COMPONENT(LoadMask)

public:
    static Routine Create(Handle<SceneObject> parent, Action<Handle<LoadMask>> setMask);

    bool IsLoading() const;
    void SetLoading(bool shown);
    bool IsConnecting() const;
    void SetConnecting(bool shown);

    /// Runs before each frame is drawn. Where one window follows another, the last picture stays until the next one is there, or what lies
    /// behind would flash.
    void SteadyPicture();

protected:
    void OnCreated() override;

private:
    Handle<SceneObject> _loadingMask, _connectingMask;
    EscapeManager::Entry _backWhileConnecting;
    uint64_t _topShown = 0;  // what lay on top of the back-key stack in the last picture
    double _shownAt = 0;

    static void Switch(const Handle<SceneObject>& overlay, bool shown);
};

/// A progress bar.
class PreLoadingWnd final : public Component {
    COMPONENT(PreLoadingWnd)

public:
    void SetProgress(float value);

protected:
    void OnCreated() override { SetProgress(0); }

private:
    Handle<Image> _loadingBar;
};

}  // namespace game
