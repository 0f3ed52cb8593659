#pragma once

#include "core/ReturnTarget.h"
#include "core/Window.h"

namespace game {

enum class WndGroupValueType : int32_t;

/// The base of the windows that fill the home scene under the main bar. When one opens, the one before closes, the main bar marks the tab
/// of the new one, and its music plays. The back button and the back key lead to where the player came from.
///
///     const WindowSetup MyWnd::Setup {.Template = "Assets/Bundles/GUI/MyWnd/MyWnd", .On = Layer::Main};
///     void MyWnd::Create(Ref<ReturnTarget> from) { Open<MyWnd>(from); }
///     void MyWnd::SetData(Ref<ReturnTarget> from) {
///         SetWayBack(from);
///         ShowHelpOnFirstVisit(WndGroupValueType::StageAreaWnd);
///     }
///
/// Where the back key is to differ from the button, override `OnBackKey`.
class ScreenWindow : public Window {
    COMPONENT(ScreenWindow)

public:
    static const Handle<ScreenWindow>& NowOpenWnd();
    /// Goes back; the window that opens there closes this one.
    void CloseWnd() override;
    /// Closes the window and opens no other. Handles to it read as gone at once.
    void WndDestory() { Close(); }

protected:
    /// Runs when no way back was set. Opens the home window, unless a class overrides it.
    virtual void Back();
    void SetWayBack(Ref<ReturnTarget> wayBack) { _wayBack = std::move(wayBack); }
    /// The way back that was set, to pass it on.
    const Ref<ReturnTarget>& CameFrom() const { return _wayBack; }
    /// Plays the music that the table names for this class. Event windows override it and call `PlayEventMusic` instead.
    virtual void PlayMusic();
    /// Plays the event's own music, unless the table names some for this window.
    void PlayEventMusic(const Text& music);
    static void ShowHelpOnFirstVisit(WndGroupValueType help, uint32_t pageId = 0, Action<> end = {});

    void OnPlaced() override;

private:
    Ref<ReturnTarget> _wayBack;
};

}  // namespace game
