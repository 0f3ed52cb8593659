#include "core/LoadMask.h"

#include "core/GData.h"
#include "core/assets/Insist.h"
#include "engine/render/Stage.h"
#include "engine/scene/Frame.h"
#include "engine/template/Template.h"
#include "engine/ui/Image.h"

namespace game {

COMPONENT_FIELDS(LoadMask, _loadingMask, _connectingMask)
COMPONENT_FIELDS(PreLoadingWnd, _loadingBar)

static Handle<LoadMask> inUse;

// All that has closed in this frame is gone by then.
static const StepRegistrar beforeDrawing {Step::Drawing, [] {
    if (inUse) inUse->SteadyPicture();
}, -1};

Routine LoadMask::Create(Handle<SceneObject> parent, Action<Handle<LoadMask>> setMask) {
    const Text path = "Assets/Bundles/GUI/LoadMask/LoadMask";
    auto load = AssetLoader::LoadAsync<Template>(path);
    co_await Insist(load, path);  // without the mask, presses would go through while windows open and requests are out
    auto mask = Duplicate<LoadMask>(load.GetAsset(), parent);
    if (!mask) co_return;
    // Each overlay has its own place among the windows, so a question that is asked above one stays there when the other is shown.
    for (const Handle<SceneObject>& overlay : {mask->_loadingMask, mask->_connectingMask}) {
        if (overlay) overlay->SetParent(parent);
    }
    setMask(mask);
}

void LoadMask::OnCreated() {
    inUse = this;
    SetLoading(false);
    SetConnecting(false);
}

bool LoadMask::IsLoading() const {
    return _loadingMask && _loadingMask->IsShown();
}
void LoadMask::SetLoading(bool shown) {
    Switch(_loadingMask, shown);
}
bool LoadMask::IsConnecting() const {
    return _connectingMask && _connectingMask->IsShown();
}
void LoadMask::SetConnecting(bool shown) {
    Switch(_connectingMask, shown);
    const bool wasOnTop = _backWhileConnecting.IsOnTop();
    _backWhileConnecting = shown ? EscapeManager::Entry(Action<>()) : EscapeManager::Entry();  // without an action the key does nothing
    // The end of a request closes no window.
    if (wasOnTop) _topShown = GData::EscapeManager->Top();
}

void LoadMask::SteadyPicture() {
    constexpr double kLongest = 0.25;  // seconds; soon after, the overlay can be seen
    const uint64_t top = GData::EscapeManager->Top();
    if (!IsLoading() || top >= _topShown) {
        _topShown = top;
        _shownAt = Clock::AwakeNow();
    } else if (!Clock::HasPassed(_shownAt + kLongest, Clock::AwakeNow())) {
        KeepLastPicture();
    }
}

void LoadMask::Switch(const Handle<SceneObject>& overlay, bool shown) {
    if (!overlay) return;
    if (shown) overlay->MoveToLast();  // above the windows that have opened since
    overlay->Show(shown);
}

void PreLoadingWnd::SetProgress(float value) {
    _loadingBar->fill = value;
}

}  // namespace game
