#include "core/Window.h"

#include "core/PermanentControl.h"
#include "core/SolidColorMask.h"
#include "core/assets/Insist.h"
#include "engine/template/FieldBinder.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "libs/utilities/Format.h"
#include "network/NetworkExtension.h"

namespace game {

COMPONENT_FIELDS(Window)
COMPONENT_OPERATIONS(Window, CloseWnd)

static std::vector<Window::Kind>& AllKinds() {
    static std::vector<Window::Kind> kinds;
    return kinds;
}

static std::vector<Handle<Window>> openWindows;  // also those that have gone since the last frame

std::span<const Window::Kind> Window::Kinds() {
    return AllKinds();
}

Window::Registrar::Registrar(const ComponentInfo& info, const WindowSetup& setup) {
    AllKinds().push_back({&info, &setup});
}

void Window::Open(const WindowSetup& setup, Opening opening) {
    Ending end(opening.End);
    GData::PermanentControl->OpenLoadWnd(Load(setup, std::move(opening), std::move(end)));
}

Routine Window::Load(const WindowSetup& setup, Opening opening, Ending end) {
    auto load = AssetLoader::LoadAsync<Template>(setup.Template);
    std::map<Text, AssetLoader::LoadAssetOperation<AssetObject>> assets;
    for (const Text& path : opening.Assets) {
        if (!path.IsEmpty() && !assets.contains(path)) assets[path] = AssetLoader::LoadAsync<AssetObject>(path);
    }
    std::map<Text, LoadedAsset> loaded;
    for (const auto& [path, asset] : assets) {
        co_await asset;
        loaded[path] = {asset.GetAsset(), asset.Hold()};
    }
    co_await load;
    // The player can't go on without a window that the tutorial waits for, or that has to lift a cover of solid colour.
    const bool isNeeded = GData::EscapeManager->GuidwLock || World::FindFirst<SolidColorMask>();
    co_await (isNeeded ? Insist(load, setup.Template) : Offer(load, setup.Template));
    // A template also comes when an archive that it needs has failed, but with empty fields.
    auto wnd = load.Error().IsEmpty() ? Duplicate<Window>(load.GetAsset(), ParentOf(setup.On)) : nullptr;
    if (!wnd) {
        Log::Warning(Format("The window '{0}' cannot open.", setup.Template));
        co_return;
    }
    wnd->_template = load.Hold();
    wnd->_assets = std::move(loaded);
    wnd->Begin(setup, opening, std::move(end));
}

Handle<SceneObject> Window::ParentOf(Layer layer) {
    if (layer == Layer::Alert) return GData::AlertCanvas;
    return layer == Layer::Front && GData::FrontCanvas ? GData::FrontCanvas : GData::MainCanvas;
}

void Window::OnAdded() {
    Object().SetAnchors({0, 0}, {1, 1});
    Object().SetCorners({}, {});
}

/// The button of this field or, without such a field, all objects of this name.
Array<Handle<SceneObject>> Window::ObjectsOf(std::string_view name) {
    Field field = FindField(name);
    if (!field) return FindForField(Object(), name);
    bool isButton = field.Type == &TypeOf<Handle<Button>>() || field.Type == &TypeOf<OptionalHandle<Button>>();
    Handle<SceneObject> object = isButton ? *static_cast<Handle<Button>*>(field.Address) : nullptr;
    return object ? Array {object} : Array<Handle<SceneObject>>();
}

void Window::Begin(const WindowSetup& setup, const Opening& opening, Ending end) {
    _end = std::move(end);
    for (const char* name : {"_maskBtn", "_closeBtn", "_cancelBtn"}) {
        for (const Handle<SceneObject>& object : ObjectsOf(name)) {
            if (auto button = object->Get<Button>()) button->Click.Add({this, &Window::CloseWnd});
        }
    }
    openWindows.push_back(this);
    if (setup.Back == BackKey::Close) _back = EscapeManager::Entry({this, &Window::OnBackKey});
    if (setup.Back == BackKey::Inert) _back = EscapeManager::Entry(Action<>());
    RebuildLayout(this);  // so that lists know their room when they are filled
    OnPlaced();
    // A window that cannot be filled must not stay.
    if (opening.Fill && !Guard(ClassName(), "SetData", [&] { opening.Fill(*this); })) return Close();
    Show();
}

void Window::CloseWnd() {
    if (CanClose()) Close();
}

void Window::Close() {
    Ending end = std::move(_end);
    Uncover();
    _assets.clear();
    _template = {};
    Object().Destroy();
}

void Window::OnDestroyed() {
    Ending end = std::move(_end);
    Uncover();
}

/// Marks the windows below this one: they may show what it has changed. Windows that opened later have seen the changes.
void Window::Uncover() {
    for (const Handle<Window>& wnd : openWindows) {
        if (wnd && _back.IsAbove(wnd->_back)) wnd->_isOutdated = true;
    }
    _back = {};
}

void Window::Outdate() {
    for (const Handle<Window>& wnd : openWindows) {
        if (wnd) wnd->_isOutdated = true;
    }
}

void Window::RenewOutdated() {
    std::erase_if(openWindows, [](const Handle<Window>& wnd) { return !wnd; });
    const auto due = std::ranges::find_if(openWindows, [](const Handle<Window>& wnd) { return wnd->_isOutdated && wnd->IsOnTop(); });
    if (due == openWindows.end() || (*due)->IsPerforming()) return;
    if (GData::EscapeManager->GuidwLock || NetworkExtension::IsWaiting()) return;
    const Handle<Window> wnd = *due;
    wnd->_isOutdated = false;
    Guard(wnd->ClassName(), "OnOutdated", [&] { wnd->OnOutdated(); });
}

void Window::CloseAllBut(const Handle<Window>& next) {
    for (const Handle<Window>& wnd : openWindows) {
        if (wnd && wnd->_back && wnd != next) wnd->Object().Destroy();
    }
}

}  // namespace game
