#pragma once

#include "core/ReturnTarget.h"
#include "core/Window.h"

namespace game {

/// The base of the windows that fill the screen of the home scene and replace each other there. It adds to `Window`: the one before it
/// closes when it opens, its music plays, and its back button and the back key lead on to where the player came from, not merely away.
///
///     const WindowSetup StageAreaWnd::Setup {.Template = "Assets/Bundles/GUI/StageAreaWnd/StageAreaWnd", .On = Layer::Main};
///     void StageAreaWnd::Create(Ref<ReturnTarget> from) { Open<StageAreaWnd>(from); }
///     void StageAreaWnd::SetData(Ref<ReturnTarget> from) { SetWayBack(from); }
///     void StageAreaWnd::Back() { MainWnd::Create(); }
class ScreenWindow : public Window {
    COMPONENT(ScreenWindow)

public:
    /// The one that fills the screen now.
    static const Handle<ScreenWindow>& NowOpenWnd() { return _nowOpenWnd; }
    /// Goes back; the window that opens there closes this one.
    void CloseWnd() override;

protected:
    /// Where it leads when no way back was given.
    virtual void Back() = 0;
    void SetWayBack(Ref<ReturnTarget> wayBack) { _wayBack = std::move(wayBack); }
    /// By the table, for the name of the class. An event's window plays that of its row.
    virtual void PlayMusic();

    void OnPlaced() override;

private:
    static inline Handle<ScreenWindow> _nowOpenWnd;
    Ref<ReturnTarget> _wayBack;
};

}  // namespace game
