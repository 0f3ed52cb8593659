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

/// Lives from the title scene to the end of the run, with the back-key stack beside it and the alert canvas below. It opens windows and
/// covers the screen meanwhile. `GData::PermanentControl` leads here.
class PermanentControl final : public Component {
    COMPONENT(PermanentControl)

public:
    /// Runs a window's load routine behind the loading overlay, with the back key locked. Windows call it through `Window::Open`.
    void OpenLoadWnd(Routine load);
    /// From then until a moment after the window stands. Who opens several windows in a row waits for it.
    bool IsWndOpening = false;

    // Overlays are switches, not counts. Before `CreateLoadMask` has run they do nothing.
    Routine CreateLoadMask();
    void OpenLoading();
    void CloseLoading();
    void OpenConnecting();
    void CloseConnecting();
    /// Lets presses rest until the windows have caught up with the server, and a moment more.
    void LetPlayerLook();

    // One colour over everything, while scenes change. The callback runs when it is there, or gone; at once when that is so already.
    void IntoSoliderMask(const Color& color, Action<> callBack = {});
    void OutSoliderMask(Action<> callBack = {});

    /// Goes to the home scene and opens what the way back names, else the home window. Ignored while it is on its way there.
    void OpenMainScene(Ref<ReturnTarget> fromWndData = {});
    /// The same after a battle.
    void OpenMainScene(const Ref<ReturnTarget>& fromWndData, const BattleOutcome& outcome);
    /// Enters a battle, after its opening story where one is due. Those of towers are due with a record of them.
    void CheckBattleBeforDialog(const BattleEntry& entry, bool hasStoryRecord = false, int cameraOverlayIndex = 1);
    void CheckBattleBeforDialog(const Ref<M2C_CreateBattle>& reply, Ref<ReturnTarget> fromWndData, Action<> releaseAction);
    void OpenBattle(const BattleEntry& entry);

    /// Who has invited the player, for the login; empty for nobody.
    Text RecommendInviteId = "";

    /// Brings the archives up to date, where there are any.
    void CheckBundleLoad(Action<> endAction);

    /// What a request says when no reply has come.
    static void OpenTimeOutAlert();
    /// Asks whether to quit; a web page has nothing to quit.
    void ExitGame();

    void SetAlertCameraToCameraStack(const Handle<Camera>& camera);

protected:
    void OnCreated() override;
    Routine OnStart() override;
    /// Once the routines that await a reply have handled it.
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
