#pragma once

// Written in ui/home/MainScreen.cpp.

#include "core/ReturnTarget.h"
#include "core/assets/AssetHold.h"
#include "engine/scene/Component.h"

namespace game {

class MainBar;
class ScreenWindow;

/// The frame of the home scene: it has the main bar, the one full-screen window under it and the layer for pop-ups above both. What is
/// static may be called from anywhere; without a home scene it does nothing.
class MainScreen final : public Component {
    COMPONENT(MainScreen)

public:
    using IWndDestory = ScreenWindow;

    static inline Handle<MainScreen> Instance;

    static Routine Create(Handle<SceneObject> parent, Ref<ReturnTarget> toWndData);
    /// Uncovers the scene and opens its first window, unless the tutorial takes over.
    void MainSceneOpen(Ref<ReturnTarget> toWndData);
    /// Follows a way back. Without one, or when it leads to no window, the home window opens.
    static void OpenMainWnd(Ref<ReturnTarget> toWndData);
    /// Loads the tables anew, in the language that was chosen, and begins again at the home window.
    static void GoChangeLanguage();
    /// Closes the open window and releases the main bar's template. Pass it as `BattleEntry::ReleaseAction`.
    static void ReleaseResource();

    /// Closes the full-screen window before this one. Each `ScreenWindow` calls it when it opens.
    static void SetNowOpenWnd(const Handle<ScreenWindow>& newWnd);
    static const Handle<ScreenWindow>& NowOpenWnd() { return _nowOpenWnd; }
    static bool IsMainWinOpen();
    /// The parent of windows on `Layer::Front`, which cover the main bar.
    const Handle<SceneObject>& MainBarBeforeTrans() const { return _mainBarBeforeTrans; }

    static void HideMainBar(bool hide);
    static void UpdateMainBarTip();
    static void UpdateMainBarLockBtn();
    static void UpdateMainBarHeroPrompt();
    static void UpdateMainBarShopPrompt();
    static void UpdateMainBarDrawCardPrompt();
    /// Call it after asking for a window. If none has opened once all requests are answered, the main bar is unlocked, and with `elseHome`
    /// the home window opens.
    static void ExpectWindow(bool elseHome = false);

    void MainSceneOpen_ForGuide();
    void GuideWnd_Skip_ForGuide();

    // The steps of `Create` that open no window.
    static Routine Load(Handle<SceneObject> parent);
    Routine LoadMainBar();
    /// Empty until it is loaded.
    static Handle<MainBar> Bar();

protected:
    void OnCreated() override;

private:
    static constexpr Text _mainBarPath = "Assets/Bundles/GUI/Main/MainBar";
    static inline Handle<ScreenWindow> _nowOpenWnd;

    Handle<SceneObject> _mainBarTrans, _mainBarBeforeTrans;
    Handle<MainBar> _mainBar;
    AssetHold _template, _mainBarTemplate;
    RoutineHandle _expecting;

    Routine MainSceneCreateLoad(Ref<ReturnTarget> toWndData);
    Routine OpenHomeForGuide();
    Routine Expect(bool elseHome);
    Routine Reload();
};

}  // namespace game
