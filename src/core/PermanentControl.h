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
    /// True from `OpenLoadWnd` until a moment after the window stands. Who opens several windows in a row waits for that.
    bool IsWndOpening = false;

    // Overlays are switches, not counts. Before `CreateLoadMask` has run they do nothing.
    Routine CreateLoadMask();
    void OpenLoading();
    void CloseLoading();
    void OpenConnecting();
    void CloseConnecting();
    /// Tells the player to look first. No press counts until the windows have caught up with the server, and a moment more.
    void LetPlayerLook();

    // Cover everything with one colour while scenes change, and uncover it again. The callback runs when that is done.
    void IntoSoliderMask(const Color& color, Action<> callBack = {});
    void OutSoliderMask(Action<> callBack = {});

    /// Goes to the home scene and opens what the way back names, else the home window. Does nothing while the scene is loading already.
    void OpenMainScene(Ref<ReturnTarget> fromWndData = {});
    /// The same after a battle.
    void OpenMainScene(const Ref<ReturnTarget>& fromWndData, const BattleOutcome& outcome);
    /// Enters a battle, after its opening story if the player is to see one. In a tower `hasStoryRecord` decides that.
    void CheckBattleBeforDialog(const BattleEntry& entry, bool hasStoryRecord = false, int cameraOverlayIndex = 1);
    void CheckBattleBeforDialog(const Ref<M2C_CreateBattle>& reply, Ref<ReturnTarget> fromWndData, Action<> releaseAction);
    void OpenBattle(const BattleEntry& entry);

    /// Who has invited the player, for the login; empty for nobody.
    Text RecommendInviteId = "";

    /// Brings the archives up to date, where there are any.
    void CheckBundleLoad(Action<> endAction);

    /// Tells the player that a request got no reply.
    static void OpenTimeOutAlert();
    /// Asks whether to quit; a web page has nothing to quit.
    void ExitGame();

    void SetAlertCameraToCameraStack(const Handle<Camera>& camera);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    /// Renews the windows. Routines that await a reply have handled it by then.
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
