#pragma once

#include "core/ReturnTarget.h"
#include "core/Window.h"

namespace game {

enum class WndGroupValueType : int32_t;

/// The base of the windows that fill the screen of the home scene and replace each other there, under the main bar. It adds to `Window`:
/// the one before it closes when it opens, the bar marks its tab, its music plays, and its back button and the back key lead on to where
/// the player came from, not merely away.
///
///     const WindowSetup StageAreaWnd::Setup {.Template = "Assets/Bundles/GUI/StageAreaWnd/StageAreaWnd", .On = Layer::Main};
///     void StageAreaWnd::Create(Ref<ReturnTarget> from) { Open<StageAreaWnd>(from); }
///     void StageAreaWnd::SetData(Ref<ReturnTarget> from) {
///         SetWayBack(from);
///         ShowHelpOnFirstVisit(WndGroupValueType::StageAreaWnd);
///     }
///
/// Where the back key is to differ from the button, override `OnBackKey`.
class ScreenWindow : public Window {
    COMPONENT(ScreenWindow)

public:
    /// The one that fills the screen now.
    static const Handle<ScreenWindow>& NowOpenWnd();
    /// Goes back; the window that opens there closes this one.
    void CloseWnd() override;
    /// Ends it and opens nothing. Its handles read as gone from then on.
    void WndDestory() { Close(); }

protected:
    /// Where it leads when no way back was given: home, unless a class says otherwise.
    virtual void Back();
    void SetWayBack(Ref<ReturnTarget> wayBack) { _wayBack = std::move(wayBack); }
    /// What `SetWayBack` was given, to be handed on.
    const Ref<ReturnTarget>& CameFrom() const { return _wayBack; }
    /// By the table, for the name of the class. An event's window leaves it to `PlayEventMusic`.
    virtual void PlayMusic();
    /// What the event's row names, unless the table has something for the window.
    void PlayEventMusic(const Text& music);
    static void ShowHelpOnFirstVisit(WndGroupValueType help, uint32_t pageId = 0, Action<> end = {});

    void OnPlaced() override;

private:
    Ref<ReturnTarget> _wayBack;
};

}  // namespace game
