#include "core/PermanentControl.h"

#include "core/Doors.h"
#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/LoadMask.h"
#include "core/MissedNews.h"
#include "core/PlayerView.h"
#include "core/ServerOption.h"
#include "core/ShowQuestComplete.h"
#include "core/SolidColorMask.h"
#include "core/Tables.h"
#include "core/Window.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/loading/BundleLoadScreen.h"
#include "core/platform/PlatformNative.h"
#include "engine/input/Keys.h"
#include "engine/platform/Browser.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/template/Steering.h"
#include "engine/ui/Canvas.h"
#include "libs/utilities/Logger.h"
#include "network/Network.h"
#include "protocol/Battles.h"
#include "rules/stages/StageRows.h"
#include "rules/towers/TowerRows.h"
#include "settings/Captions.h"
#include "settings/Settings.h"

namespace game {

COMPONENT_FIELDS(PermanentControl, _escape, _alertCamera, _alertCanvas)
static const Steering controlSteers {PermanentControl::StaticInfo()};

namespace {

constexpr uint32_t kQuitQuestion = 1005;

// The story that opens a battle; 0 for none.
uint32_t OpeningStory(const CreateBattleData& battle, bool hasStoryRecord) {
    const PlayerView& player = Service<PlayerView>();
    if (battle.Kind == BattleKind::Normal && !player.IsAutoNextBattle()) {
        Row<StageSetting> stage = Tables().Stage.Find(battle.Parameter1);
        if (stage && !player.HasPassed(battle.Parameter1)) return stage->StartDialog;
    }
    if (battle.Kind == BattleKind::Tower && hasStoryRecord) {
        if (Row<TowerStageSetting> stage = Tables().TowerStage.Find(battle.Parameter1)) return stage->StartDialog;
    }
    return 0;
}

/// Tells the player that no browser has opened a page. Waits until no other alert is open, since the OK of that one may lead on.
Routine TellOfMissingBrowser(Text address) {
    co_await Until {[] { return !AlertWnd::Instance; }};
    AlertWnd::Create({}, FormatString(TextId("Popups.NoBrowser"), address));
}

}  // namespace

void PermanentControl::OnCreated() {
    if (GData::PermanentControl && GData::PermanentControl != this) GData::PermanentControl->Object().Destroy();
    Object().KeepAcrossScenes();
    Logger::Instance().Switch(NX::LogLevel::Debug, true);
    GData::PermanentControl = this;
    GData::RoutineHost = this;
    GData::EscapeManager = _escape;
    GData::AlertCanvas = _alertCanvas;
    SetAlertCameraToCameraStack(World::MainCamera());
    Browser::Failed = [](const Text& address) { GData::StartRoutine(TellOfMissingBrowser(address)); };
}

Routine PermanentControl::OnStart() {
    SetSinglePress(true);
    _showQuestComplete = std::make_shared<ShowQuestComplete>(this);
    return {};
}

void PermanentControl::OnLateFrame() {
    if (const DateTime now = GData::ServerTime(); now >= _nextDay) {
        const DateTime next = NextReset(Period::Daily, now, ResetTime());
        _nextDay = next > now ? next : DateTime(INT64_MAX);  // none follows the last day of the calendar
        MissedNews::Note();
        Window::Outdate();
    }
    Window::RenewOutdated();
}

void PermanentControl::OnDestroyed() {
    _showQuestComplete = {};
}

void PermanentControl::SetAlertCameraToCameraStack(const Handle<Camera>& camera) {
    if (camera && _alertCamera && !camera->Overlays().Contains(_alertCamera)) camera->Overlays().Append(_alertCamera);
}

void PermanentControl::OpenLoadWnd(Routine load) {
    IsWndOpening = true;
    _escape->Lock = true;
    OpenLoading();
    Start(OpenLoadingRoutine(std::move(load)));
}

Routine PermanentControl::OpenLoadingRoutine(Routine load) {
    static Busy openings;  // the next window may begin to open before this one is done
    Busy::Hold opening = openings.Take();
    // Awaited by its handle, since a load that fails must not leave the screen covered.
    co_await Start(std::move(load));
    CloseLoading();
    co_await RealSeconds {0.4};  // also over a paused battle
    opening.reset();
    if (openings) co_return;
    _escape->Lock = false;
    IsWndOpening = false;
}

Routine PermanentControl::CreateLoadMask() {
    return LoadMask::Create(_alertCanvas, {this, [this](Handle<LoadMask> mask) { _loadMask = mask; }});
}

void PermanentControl::OpenLoading() {
    if (_loadMask) _loadMask->SetLoading(true);
}
void PermanentControl::CloseLoading() {
    if (_loadMask) _loadMask->SetLoading(false);
}
void PermanentControl::OpenConnecting() {
    if (_loadMask) _loadMask->SetConnecting(true);
}
void PermanentControl::CloseConnecting() {
    if (_loadMask) _loadMask->SetConnecting(false);
}

void PermanentControl::LetPlayerLook() {
    _look.Stop();
    _look = Start(LookRoutine());
}

Routine PermanentControl::LookRoutine() {
    constexpr int kQuietFrames = 3;  // one window after the other asks for what it shows
    constexpr double kLongest = 5;   // seconds
    RestPresses(0.25, 0);
    co_await NextFrame();                                 // the alert whose OK has led here is gone by then
    co_await Until {[] { return !AlertWnd::Instance; }};  // below another one no window renews itself
    if (Network::IsSessionOver()) co_return;
    AlertMessage::Create(GetString(TextId("Popups.LookFirst")));
    const double end = Clock::AwakeNow() + kLongest;
    for (int quiet = 0; quiet < kQuietFrames && !Clock::HasPassed(end, Clock::AwakeNow()); ++quiet) {
        RestPresses(1, 1);
        co_await NextFrame();
        if (IsWndOpening || !NetworkExtension::IsIdle()) quiet = 0;
    }
}

void PermanentControl::IntoSoliderMask(const Color& color, Action<> callBack) {
    if (_solidColorMask) return callBack();
    _solidColorMask = SolidColorMask::Create(_alertCanvas);
    if (!_solidColorMask) return callBack();
    _solidColorMask->MaskColor = color;
    _solidColorMask->IntoCallBackAciton = std::move(callBack);
}

void PermanentControl::OutSoliderMask(Action<> callBack) {
    auto mask = std::exchange(_solidColorMask, {});
    mask ? mask->Out(std::move(callBack)) : callBack();
}

void PermanentControl::OpenMainScene(Ref<ReturnTarget> fromWndData) {
    if (_loadMainScene) return;
    Window::CloseAllBut({});
    // The callback holds `_loadMainScene` until the scene stands.
    Doors::MainScene(std::move(fromWndData), {this, [running = _loadMainScene.Take()] {}});
}

void PermanentControl::OpenMainScene(const Ref<ReturnTarget>& fromWndData, const BattleOutcome& outcome) {
    if (!fromWndData) return OpenMainScene();
    OpenMainScene(New<ReturnTarget>({[=](const BattleOutcome&) { fromWndData->Reopen(outcome); }}));
}

void PermanentControl::CheckBattleBeforDialog(const Ref<M2C_CreateBattle>& reply, Ref<ReturnTarget> fromWndData, Action<> releaseAction) {
    BattleEntry entry {.Data = reply->Data, .Back = std::move(fromWndData), .ReleaseAction = std::move(releaseAction)};
    CheckBattleBeforDialog(entry, !reply->UpdateActivityDialogRecord.IsEmpty());
}

void PermanentControl::CheckBattleBeforDialog(const BattleEntry& entry, bool hasStoryRecord, int cameraOverlayIndex) {
    if (!entry.Data || entry.Data->Kind > BattleKind::Temple) return;
    if (uint32_t story = OpeningStory(*entry.Data, hasStoryRecord)) {
        Doors::Story(story, cameraOverlayIndex, {this, [this, entry] { OpenBattle(entry); }});
    } else {
        OpenBattle(entry);
    }
}

void PermanentControl::OpenBattle(const BattleEntry& entry) {
    IntoSoliderMask(Color(0, 0, 0, 1), {this, [this, entry] {
        Window::CloseAllBut({});
        _escape->ClearEvent();
        Guard("PermanentControl", "release", entry.ReleaseAction);
        Doors::Battle(entry);
    }});
}

void PermanentControl::CheckBundleLoad(Action<> endAction) {
    if (!ServerOption::Instance || ServerOption::Instance->AssetLoaderSource == AssetSource::AssetDatabase) return endAction();
    if (AssetSource source = ServerOption::Instance->AssetLoaderSource; source != AssetSource::AssetBundleUrl) {
        return Log::Error(Format("CheckBundleLoad, Unknow AssetLoaderSource, options.AssetLoaderSource = {0}", source));
    }
    Start(BundleLoadScreen::CreateThenWaitDestroy(GData::MainCanvas, std::make_shared<AllBundleFilterInfo>(), std::move(endAction)));
}

/// The server may have done what it was asked. So the screen must show the server's records again before the player decides anew.
void PermanentControl::OpenTimeOutAlert() {
    if (Network::IsGivingUp() || Network::IsSessionOver()) return;
    if (Network::Instance) Network::Instance->DoubtScreen();
    AlertWnd::Create(kAlertTimeOut, 0, [] {
        // A request from behind the alert may have resumed the session already, but the windows renew themselves only now.
        if (Network::Instance && !Network::Instance->EndDoubt()) GData::PermanentControl->LetPlayerLook();
    });
}

void PermanentControl::ExitGame() {
    if (Platform::Kind() == PlatformKind::Web) return;
    AlertYesNoWnd::Create(kQuitQuestion, [] { PlatformNative::Instance().Exit(); });
}

}  // namespace game
