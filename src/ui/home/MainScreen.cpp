/*
 * Builds the frame of the home scene and keeps track of the one window open in it. `Create` loads
 * the frame, and `MainSceneOpen` then either hands over to the tutorial or loads the bar and opens
 * a window: the way back it was given, or the home window. `SetNowOpenWnd` records a window that
 * opens and removes the one before, while `Expect` steps in when none comes. The static calls for
 * the bar go through `Bar()` and do nothing without one. A change of language takes the window
 * down, loads the tables again and enters through `MainSceneOpen` once more.
 */
#include "ui/shared/screens/MainScreen.h"

#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/assets/AssetBundleManager.h"
#include "core/assets/Insist.h"
#include "core/language/LanguageController.h"
#include "core/loading/SettingLoadScreen.h"
#include "engine/template/Template.h"
#include "network/Network.h"
#include "settings/GameSettingContext.h"
#include "state/managers/Character.h"
#include "state/managers/GuideManager.h"
#include "ui/home/MainWnd.h"
#include "ui/home/bar/MainBar.h"
#include "ui/tutorial/GuideWnd.h"

namespace game {

COMPONENT_FIELDS(MainScreen, _mainBarTrans, _mainBarBeforeTrans)

Routine MainScreen::Create(Handle<SceneObject> parent, Ref<ReturnTarget> toWndData) {
    co_await Load(parent);
    if (Instance) Instance->MainSceneOpen(std::move(toWndData));
}

Routine MainScreen::Load(Handle<SceneObject> parent) {
    const Text path = "Assets/Bundles/GUI/MainScreen/MainScreen";
    auto load = AssetLoader::LoadAsync<Template>(path);
    co_await Insist(load, path);
    Instance = Duplicate<MainScreen>(load.GetAsset(), parent);
    if (Instance) Instance->_template = load.Hold();
}

void MainScreen::OnCreated() {
    GData::FrontCanvas = _mainBarBeforeTrans;
}

Routine MainScreen::LoadMainBar() {
    // Tested both before and after the load, because the routine gives up control in between: two
    // callers can both get past this line, and only the first to finish may create the bar.
    if (_mainBar) co_return;
    auto load = AssetLoader::LoadAsync<Template>(_mainBarPath);
    co_await Insist(load, _mainBarPath);
    if (_mainBar) co_return;  // another call has loaded it
    _mainBarTemplate = load.Hold();
    _mainBar = Duplicate<MainBar>(load.GetAsset(), _mainBarTrans);
    if (_mainBar) _mainBar->InitObj();
}

void MainScreen::MainSceneOpen(Ref<ReturnTarget> toWndData) {
    GData::PermanentControl->OutSoliderMask();
    Start(MainSceneCreateLoad(std::move(toWndData)));
}

// A pending step of the tutorial goes first: the routine then ends without loading the bar, and
// `toWndData` is dropped. The tutorial gets this screen through the callback and can open the home
// window itself with `MainSceneOpen_ForGuide`.
Routine MainScreen::MainSceneCreateLoad(Ref<ReturnTarget> toWndData) {
    if (MainGuideFlagType step = Service<GuideManager>().GetNextMainFlag(); step != MainGuideFlagType::None) {
        GuideWnd::Create(step, {this, [this] {
            if (GuideWnd::Instance) GuideWnd::Instance->SetMainScreen(this);
        }});
        co_return;
    }
    co_await LoadMainBar();
    if (_mainBar) OpenMainWnd(std::move(toWndData));
}

void MainScreen::OpenMainWnd(Ref<ReturnTarget> toWndData) {
    if (toWndData) {
        Guard("MainScreen", "way back", [&] { toWndData->Reopen(); });
    } else {
        MainWnd::Create();
    }
    // A way back may end without a window, so only in that case is the home window the fallback.
    // Without a way back `MainWnd::Create` has already been called, and the wait merely brings the
    // bar up to date.
    ExpectWindow(static_cast<bool>(toWndData));
}

void MainScreen::ExpectWindow(bool elseHome) {
    if (!Instance) return;
    // A newer expectation replaces the older one, so that two waits can't both open a home window.
    Instance->_expecting.Stop();
    Instance->_expecting = Instance->Start(Instance->Expect(elseHome));
}

Routine MainScreen::Expect(bool elseHome) {
    // A reply may lead to another request, which takes a frame or two.
    auto isQuiet = [frames = 0]() mutable {
        const bool isBusy = GData::PermanentControl->IsWndOpening || NetworkExtension::IsWaiting();
        // Three quiet checks in a row are needed: the count goes 1, 2, 3, and only 3 is above 2. A
        // busy check after the second sets it back to 0, and the counting starts over.
        frames = isBusy ? 0 : frames + 1;
        return frames > 2;
    };
    co_await Until {isQuiet};
    // Runs even if no window is open, so the bar also learns of an empty handle.
    if (_mainBar) _mainBar->CheckOpenWnd(_nowOpenWnd);
    if (!elseHome) co_return;
    // An alert or a story may still lead on to the window.
    co_await Until {[isQuiet]() mutable { return isQuiet() && GData::EscapeManager->EventCount() == 0; }};
    if (!_nowOpenWnd) MainWnd::Create();
}

void MainScreen::SetNowOpenWnd(const Handle<ScreenWindow>& newWnd) {
    // The new window is recorded before the old one is destroyed, so whatever asks for the open
    // window during the teardown already finds the new one.
    const Handle<ScreenWindow> before = std::exchange(_nowOpenWnd, newWnd);
    if (before) before->WndDestory();
    Window::CloseAllBut(newWnd);
    // The awaited window has come, so the pending wait has nothing left to do.
    if (Instance) Instance->_expecting.Stop();
    if (Handle<MainBar> bar = Bar()) bar->CheckOpenWnd(newWnd);
}

bool MainScreen::IsMainWinOpen() {
    return static_cast<bool>(_nowOpenWnd.As<MainWnd>());
}

void MainScreen::ReleaseResource() {
    if (_nowOpenWnd) _nowOpenWnd->WndDestory();
    if (Instance) Instance->_mainBarTemplate = {};
}

void MainScreen::GoChangeLanguage() {
    if (Instance) Instance->Start(Instance->Reload());
}

// The order matters: the window and the bar go before the old tables are cleared, and they come
// back only after the new ones are loaded. The two local objects at the top last until the routine
// ends, and so cover each wait in between.
Routine MainScreen::Reload() {
    // Nothing may read the tables while they load: no window, no bar, and no handler of what the server sends meanwhile.
    const Busy::Hold quiet = Service<Network>().HoldEvents();
    const EscapeManager::Entry inertBackKey {Action<>()};
    // Must stop before the window goes. With no window left, a waiting `Expect` could open the
    // home window in the middle of the reload.
    _expecting.Stop();
    if (_nowOpenWnd) _nowOpenWnd->WndDestory();
    HideMainBar(true);
    Service<GameSettingContext>().Clear();
    Handle<SettingLoadScreen> screen;
    co_await SettingLoadScreen::Create(_mainBarBeforeTrans,
                                       {this, [&screen](const Handle<SettingLoadScreen>& loaded) { screen = loaded; }});
    // The callback writes into the local `screen`, which stays alive while the routine is
    // suspended. The lines below use it without a test, so they must not run before it is set.
    co_await Until {[&] { return static_cast<bool>(screen); }};

    const Handle<ServerOption> options = ServerOption::Instance;
    if (options->AssetLoaderSource == AssetSource::AssetBundleUrl) {  // the new tables may name new archives
        co_await AssetBundleManager::Instance().Initialize(options, {this, [&screen](float progress) { screen->SetProgress(progress); }});
    }
    auto& language = Service<LanguageController>();
    language.Initialize();
    co_await language.LoadLanguageUse({});
    co_await Seconds {1};
    Service<Character>().ReloadXML = false;
    HideMainBar(false);  // shown again, the bar takes its new captions
    // Only starts a routine and returns, so the loading screen is destroyed without waiting for
    // the home window. The tutorial is asked for its next step here too.
    MainSceneOpen({});
    screen->Object().Destroy();
}

// An empty handle stands for both cases, no frame yet and a frame whose bar isn't loaded, so
// callers need a single test.
Handle<MainBar> MainScreen::Bar() {
    return Instance ? Instance->_mainBar : Handle<MainBar>();
}

void MainScreen::HideMainBar(bool hide) {
    if (Handle<MainBar> bar = Bar()) bar->Show(!hide);
}

void MainScreen::UpdateMainBarTip() {
    if (Handle<MainBar> bar = Bar()) bar->UpdatePrompt();
}

void MainScreen::UpdateMainBarLockBtn() {
    if (Handle<MainBar> bar = Bar()) bar->UpdateLockBtn();
}

void MainScreen::UpdateMainBarHeroPrompt() {
    if (Handle<MainBar> bar = Bar()) bar->UpdateHeroPrompt();
}

void MainScreen::UpdateMainBarShopPrompt() {
    if (Handle<MainBar> bar = Bar()) bar->UpdateShopPrompt();
}

void MainScreen::UpdateMainBarDrawCardPrompt() {
    if (Handle<MainBar> bar = Bar()) bar->UpdateDrawCardPrompt();
}

void MainScreen::MainSceneOpen_ForGuide() {
    Start(OpenHomeForGuide());
}

// Doesn't ask the tutorial for its next step as `MainSceneCreateLoad` does, since that would lead
// straight back to the tutorial instead of the home window.
Routine MainScreen::OpenHomeForGuide() {
    co_await LoadMainBar();
    if (_mainBar) MainWnd::Create();
}

// Three cases: without a window the whole entry runs again, with the tutorial check and the bar;
// an open home window only refreshes itself; in place of another window the home window opens.
void MainScreen::GuideWnd_Skip_ForGuide() {
    if (!_nowOpenWnd) return MainSceneOpen({});
    const Handle<MainWnd> home = _nowOpenWnd.As<MainWnd>();
    if (home) return home->GuideWnd_Skip_ForGuide();
    MainWnd::Create();
}

}  // namespace game
