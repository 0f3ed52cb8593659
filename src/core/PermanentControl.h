#pragma once

#include "core/Busy.h"
#include "core/ReturnTarget.h"
#include "engine/scene/Component.h"

namespace protocol {
struct M2C_CreateBattle;
}

namespace game {

class EscapeManager;
class LoadMask;
class ShowQuestComplete;
class SolidColorMask;

/// Opens windows and covers the screen meanwhile. It lives from the title scene to the end of the run, with the back-key stack beside it
/// and the alert canvas below it. `GData::PermanentControl` leads here.
class PermanentControl final : public Component {
    COMPONENT(PermanentControl)

public:
    /// Runs a window's load routine behind the loading overlay, with the back key locked. Windows call it through `Window::Open`.
    void OpenLoadWnd(Routine load);
    /// True from `OpenLoadWnd` until a moment after the window has opened. Whoever opens several windows in a row waits until it is false.
    bool IsWndOpening = false;

    // Calls are not counted: one `Close…` hides the overlay. Before `CreateLoadMask` has run, they do nothing.
    Routine CreateLoadMask();
    void OpenLoading();
    void CloseLoading();
    void OpenConnecting();
    void CloseConnecting();
    /// Tells the player to look before going on. Ignores presses until the windows are up to date, for some seconds at most.
    void LetPlayerLook();

    // Cover everything with one colour while scenes change, and uncover it again. The callback runs when that is done.
    void IntoSoliderMask(const Color& color, Action<> callBack = {});
    void OutSoliderMask(Action<> callBack = {});

    /// Goes to the home scene and opens the window of `fromWndData`, or else the home window. Does nothing while that scene is already
    /// loading.
    void OpenMainScene(Ref<ReturnTarget> fromWndData = {});
    /// Goes there after a battle. The window of `fromWndData` gets the outcome.
    void OpenMainScene(const Ref<ReturnTarget>& fromWndData, const BattleOutcome& outcome);
    /// Enters a battle, after its opening story if the player is to see one. In a tower `hasStoryRecord` decides that.
    void CheckBattleBeforDialog(const BattleEntry& entry, bool hasStoryRecord = false, int cameraOverlayIndex = 1);
    void CheckBattleBeforDialog(const Ref<M2C_CreateBattle>& reply, Ref<ReturnTarget> fromWndData, Action<> releaseAction);
    void OpenBattle(const BattleEntry& entry);

    /// The invite id of whoever has invited the player, for the login. Empty without one.
    Text RecommendInviteId = "";

    /// Loads new archives onto the device, and then runs `endAction`. With a folder of loose files, it runs at once.
    void CheckBundleLoad(Action<> endAction);

    /// Tells the player that a request got no reply.
    static void OpenTimeOutAlert();
    /// Asks whether to quit the program. Does nothing on a web page.
    void ExitGame();

    void SetAlertCameraToCameraStack(const Handle<Camera>& camera);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    /// Brings outdated windows up to date. By then, routines that await a reply have handled it.
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    Handle<EscapeManager> _escape;
    OptionalHandle<Camera> _alertCamera;
    Handle<Canvas> _alertCanvas;
    Handle<LoadMask> _loadMask;
    Handle<SolidColorMask> _solidColorMask;
    RoutineHandle _look;
    Busy _loadMainScene;
    DateTime _nextDay;
    std::shared_ptr<ShowQuestComplete> _showQuestComplete;

    Routine OpenLoadingRoutine(Routine load);
    Routine LookRoutine();
};

}  // namespace game
