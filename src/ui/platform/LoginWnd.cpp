#include "ui/platform/LoginWnd.h"

#include "core/Ask.h"
#include "core/GameDefine.h"
#include "core/ScreenLocks.h"
#include "core/Widgets.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "core/audio/AudioManager.h"
#include "core/loading/SettingLoadScreen.h"
#include "core/platform/PlatformNative.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/assets/ArchiveCache.h"
#include "engine/platform/Application.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "network/Network.h"
#include "state/LoginData.h"
#include "state/managers/Character.h"
#include "ui/platform/AlertTermsOfService.h"
#include "ui/platform/QTMFacade.h"
#include "ui/profile/SettingWnd.h"

namespace game {

COMPONENT_FIELDS(LoginWnd, _bgmAudio, _gameStartBtn, _clearCatchBtn, _contactCustomerServiceBtn, _settingBtn, _marivelLogOutBtn,
                 _versionText, _idText, _logo, _tolvaneTag, _logo_x, _tolvaneTag_x)
const WindowSetup LoginWnd::Setup {.Template = "Assets/Bundles/GUI/LoginWnd/LoginWnd", .On = Layer::Main, .Back = BackKey::None};

namespace {

using enum ClientLoginResult;

constexpr uint32_t kNoUser = 25, kClearCache = 4004, kVersion = 4006, kInviteId = 4007, kGuestLogsOut = 4010, kNotConnected = 4021,
                   kUpdate = 4023, kOldVersion = 4024;

void AskToUpdate() {
    AlertWnd::Create({}, FormatString(kOldVersion, Network::ProtocolHash()), GetString(kUpdate), &QTMHelper::OpenAppStore);
}

const ResultTexts<M2C_ClientLogin> kRefusals {
    {RejectProtocolMismatch, &AskToUpdate}, {RejectLoadAccountDataFail, 4025}, {RejectServerNotOpen, 4027}, {RejectLockTime, 4026},
    {RejectServerMaxOnlineLimit, 4031},     {RejectSystemError, 4025},         {RejectEmptyAcc, 4025},      {RejectTokenError, 4025}};

Ref<C2M_ClientLogin> MakeLoginRequest(const Text& token) {
    return New<C2M_ClientLogin>({.ProtocolHash = Network::ProtocolHash(),
                                 .Account = PlayerPrefsManager::PlayerAccount.Get(),
                                 .Token = token,
                                 .DeviceId = Platform::DeviceId(),
                                 .Platform = Service<Character>().Platform,
                                 .InviterId = GData::PermanentControl->RecommendInviteId,
                                 .ViewerId = QTMFacade::Get().QtmViewerId(),
                                 .ViewerSignature = QTMFacade::Get().QtmViewerIdSignature()});
}

void ClearCacheAndRestart() {
    ArchiveCache::Clear();
    SettingLoadScreen::ForgetCache();
    World::LoadScene("Scene/Splash");
}

void OpenCustomerService() {
    if (Text address = PlayerPrefsManager::CustomServiceUrl(); !address.IsEmpty()) Device::OpenAddress(address);
}

}  // namespace

void LoginWnd::Create(Text firstGetToken, DateTime firstGetTokenTime, Action<> opened) {
    Open<LoginWnd>(std::move(firstGetToken), firstGetTokenTime, std::move(opened));
}

void LoginWnd::SetData(const Text& firstGetToken, DateTime firstGetTokenTime, const Action<>& opened) {
    _firstGetToken = firstGetToken;
    _firstGetTokenTime = firstGetTokenTime;
    for (const auto& plain : {_logo, _tolvaneTag}) plain->Show(!GameDefine::IsR18);
    for (const auto& adult : {_logo_x, _tolvaneTag_x}) adult->Show(GameDefine::IsR18);
    _versionText->text = FormatString(kVersion, PlatformNative::Instance().VersionName, PlatformNative::Instance().VersionCode);
    ShowInviteId();
    opened();
}

void LoginWnd::OnCreated() {
    ForgetPlayer();  // options that are set before the login belong to whoever logs in
    _marivelLogOutBtn->Hide();
    _gameStartBtn->Click.Add({this, &LoginWnd::GameStartBtnClick});
    _clearCatchBtn->Click.Add([] { AlertYesNoWnd::Create(kClearCache, &ClearCacheAndRestart); });
    _contactCustomerServiceBtn->Click.Add(&OpenCustomerService);
    _settingBtn->Click.Add([] { SettingWnd::Create(SettingWnd::OpenMode::LoginWnd); });
    _marivelLogOutBtn->Click.Add({this, &LoginWnd::MarivelLogOutBtnClick});
}

Routine LoginWnd::OnStart() {
    Service<AudioManager>().PlayBgm(_bgmAudio);
    const Action<> bindBackKey {this, [this] { _escape = EscapeManager::Entry([] { GData::PermanentControl->ExitGame(); }); }};
    GData::PermanentControl->OutSoliderMask(bindBackKey);
    if (!QTMFacade::Get().IsMarivelPhone() || PlayerPrefsManager::PlayerAccount.Get().IsEmpty()) return {};
    _loginRoutine = Start(AskForUser({}));
    return {};
}

bool LoginWnd::CanStart() const {
    if (_userQuery.IsRunning()) return QTMFacade::MayPageBeClosed();
    return !_loginRoutine.IsRunning() && !_isLoggedIn;
}

void LoginWnd::OnFrame() {
    _gameStartBtn->interactable = CanStart();
}

void LoginWnd::OnDestroyed() {
    _escape = {};
    Window::OnDestroyed();
}

void LoginWnd::ShowInviteId() {
    _idText->text = FormatString(kInviteId, PlayerPrefsManager::GetLoginWndInviteId(PlayerPrefsManager::PlayerAccount.Get()));
}

Routine LoginWnd::GetCurrentUser(Action<const Text&> onError) {
    auto take = [this](const QTMHelper::UserData* user) {
        _token = user ? user->token : Text("");
        if (!user) return;
        PlayerPrefsManager::PlayerAccount.Set(user->account);
        GameDefine::IsR18 = user->h != 0;
        _marivelLogOutBtn->Show(QTMFacade::Get().IsMarivelPhone());
    };
    return QTMFacade::Get().WaitForGetCurrentUser({this, take}, std::move(onError));
}

Routine LoginWnd::AskForUser(Action<const Text&> onError) {
    _userQuery = Start(GetCurrentUser(std::move(onError)));
    for (std::optional<ConnectingOverlay> overlay; _userQuery.IsRunning(); co_await NextFrame()) {
        if (QTMFacade::MayPageBeClosed()) {
            overlay.reset();
        } else if (!overlay) {
            overlay.emplace();
        }
    }
}

void LoginWnd::GameStartBtnClick() {
    if (!QTMFacade::Get().IsMarivel() && !PlayerPrefsManager::IsArgeeService.Get()) {
        return AlertTermsOfService::Create({this, [this] {
            PlayerPrefsManager::IsArgeeService.Set(true);
            GameStartBtnClick();
        }});
    }
    if (!CanStart()) return;
    _loginRoutine.Stop();
    _userQuery.Stop();
    _loginRoutine = Start(LoginRoutine());
}

Routine LoginWnd::LoginRoutine() {
    co_await AskForUser([](const Text&) { AlertWnd::Create(kNoUser, 0, &Application::Quit); });
    if (_userQuery.Outcome() == RoutineOutcome::Failed) co_return;
    Service<Character>().SetPlatform(QTMFacade::GetPlatform());

    Handle<Network> network = Game::GetService<Network>();
    if (!network) co_return;
    {
        const ConnectingOverlay overlay;
        co_await network->Connect();
    }
    if (!network->Connected()) {
        Log::Warning("Network not connected.");
        AlertWnd::Create(kNotConnected);
        co_return;
    }

    WaitToLoginDataReady().ResetReady();
    Ref<M2C_ClientLogin> reply = co_await Ask(MakeLoginRequest(_token), {.TimeOut = &ClientLoginTimeOut, .ShowsTimeOut = false});
    const bool isAccepted = reply && ClientLoginRecv(reply);
    if (isAccepted) co_await WaitM2CLoadToOpen(reply);
    if (!_isLoggedIn) network->LeaveSession();  // so what still wants a session is given up without an alert
}

void LoginWnd::ClientLoginTimeOut() {
    Log::Error("ClientLoginTimeOut");
}

bool LoginWnd::ClientLoginRecv(const Ref<M2C_ClientLogin>& receive) {
    if (receive->Result > SuccessTaking) {
        if (receive->Result > RejectServerMaxOnlineLimit) Log::Warning(Format("Login fail: {0}", receive->Result));
        kRefusals.Show(receive->Result);
        return false;
    }
    GData::SetServerTime(receive->ServerTime);  // now, since the records can take a while
    if (const Ref<AccountData>& account = receive->Data) {
        PlayerPrefsManager::PlayerAccount.Set(account->Account);
        PlayerPrefsManager::SetLoginWndInviteId(account->Account, account->InviteId);
        QTMFacade::Get().OnGameLoginSucceed(account->Account);
    }
    return true;
}

Routine LoginWnd::WaitM2CLoadToOpen(Ref<M2C_ClientLogin> protocol) {
    const ConnectingOverlay overlay;
    const WaitToLoginDataReady data;
    const double end = Clock::RealNow() + Network::LoginDataSeconds;
    const Network& network = Service<Network>();
    co_await Until {[&] { return data.IsDone() || !network.IsOpen() || Clock::HasPassed(end, Clock::RealNow()); }};
    if (!data.IsDone()) {
        // Nothing could be resumed yet, so OK only closes it. When the server has ended the session, an alert says why already.
        if (!Network::IsSessionOver()) AlertWnd::Create(kAlertTimeOut);
        co_return;
    }
    _isLoggedIn = true;
    GData::PermanentControl->IntoSoliderMask(Color(0, 0, 0, 1), {this, [this, protocol] { ChangeToMainScreen(*protocol); }});
}

void LoginWnd::ChangeToMainScreen(const M2C_ClientLogin& protocol) {
    if (protocol.Data) PlayerPrefsManager::PlayerAccount.Set(protocol.Data->Account);
    PlayerPrefsManager::PlayerName.Set(Service<Character>().Name());
    GData::Arrival.IsLoginIn = true;
    _escape = {};
    Close();
    GData::PermanentControl->OpenMainScene();
}

void LoginWnd::MarivelLogOutBtnClick() {
    if (!QTMFacade::Get().IsMarivelGuest()) return LogOut();
    AlertYesNoWnd::Create(kGuestLogsOut, {this, &LoginWnd::LogOut});
}

void LoginWnd::LogOut() {
    QTMFacade::Get().Logout({this, [this](bool isLoggedOut) {
        if (!isLoggedOut) return;
        PlayerPrefsManager::PlayerAccount.Set("");
        _marivelLogOutBtn->Hide();
        ShowInviteId();
    }});
}

}  // namespace game
