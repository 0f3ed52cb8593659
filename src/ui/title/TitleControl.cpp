#include "ui/title/TitleControl.h"

#include "core/Doors.h"
#include "core/GData.h"
#include "core/Game.h"
#include "core/GameDefine.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/alerts/AlertWnd.h"
#include "core/assets/AssetBundleManager.h"
#include "core/language/LanguageController.h"
#include "core/loading/BundleLoadScreen.h"
#include "core/loading/SettingLoadScreen.h"
#include "core/platform/PlatformNative.h"
#include "core/platform/QTMHelper.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "core/screen/ScreenExtension.h"
#include "engine/platform/Application.h"
#include "engine/template/Steering.h"
#include "network/Network.h"
#include "state/managers/Character.h"
#include "ui/title/InputAccountScreen.h"
#include "ui/title/ServerStatusDetectOverlay.h"

namespace game {

COMPONENT_FIELDS(TitleControl, _mainCanvas, _connectingObj)
static const Steering controlSteers {TitleControl::StaticInfo()};

static constexpr uint32_t kOkWord = 14, kNoUser = 25, kNoticeWord = 32;  // of the local texts

void TitleControl::OnCreated() {
    // Messages of an old session would still be handled while the tables load.
    if (Network::Instance) Network::Instance->LeaveSession();
    PlatformNative::Instance().InitNotification();
    GData::WorldParent = this;
    GData::MainCanvas = _mainCanvas;
}

Routine TitleControl::OnStart() {
    try {
        for (auto step : {&TitleControl::ReadOptions, &TitleControl::ReadLocalStrings, &TitleControl::GetCurrentUser,
                          &TitleControl::ServerStatusDetect, &TitleControl::LoadTables, &TitleControl::BundleLoad,
                          &TitleControl::CoverInWhite, &TitleControl::LoadLanguage, &TitleControl::InputAccount, &TitleControl::OpenNext}) {
            co_await (this->*step)();
            if (_hasEnded) co_return;
        }
    } catch (const std::exception& error) {
        // For example, the options may make no sense. Without the alert, the player would wait for ever.
        End({}, error.what(), "OK");
    }
}

void TitleControl::End(const Text& title, const Text& comment, const Text& button) {
    Log::Error(comment);
    _connectingObj->Hide();
    AlertWnd::Create(title, comment, button, &Application::Quit);
    _hasEnded = true;
}

Action<> TitleControl::NewCallback() {
    _isCalled = false;
    return {this, [this] { _isCalled = true; }};
}

Action<float> TitleControl::ShowProgress() {
    return {this, [this](float progress) {
        if (_settingScreen) _settingScreen->SetProgress(progress);
    }};
}

Routine TitleControl::ReadOptions() {
    co_await ServerOption::Instance->ReleaseServerOption();
    QTMHelper::Initialize();
    LanguageController::InitLanguage();
    ScreenExtension::Start();
}

Routine TitleControl::ReadLocalStrings() {
    return SettingLoadScreen::LoadLocalSetting({this, [this](const std::shared_ptr<LocalSettingContext>& texts, const Text& error) {
        GData::LocalSettings = texts;
        if (!error.IsEmpty()) End({}, "LocalSetting Error\n" + error, "YES");
    }});
}

Routine TitleControl::GetCurrentUser() {
    if (QTMHelper::Instance->IsMarivelPhone()) return {};
    auto keep = [this](const QTMHelper::UserData* user) {
        if (!user) return;
        PlayerPrefsManager::PlayerAccount.Set(user->account);
        GameDefine::IsR18 = user->h != 0;
        _firstGetToken = user->token;
        _firstGetTokenTime = Clock::UtcNow();
    };
    auto fail = [this](const Text& error) {
        Log::Error(error);
        const LocalSettingContext& texts = *GData::LocalSettings;
        End(texts.GetString(kNoticeWord), texts.GetString(kNoUser), texts.GetString(kOkWord));
    };
    return QTMHelper::Instance->WaitForGetCurrentUser({this, keep}, {this, fail});
}

Routine TitleControl::ServerStatusDetect() {
    ServerStatusDetectOverlay::ServerStatus check;
    co_await check.RunCheck(this, PlayerPrefsManager::PlayerAccount.Get());
    _connectingObj->Hide();
    _hasEnded = check.Status != ServerStatusDetectOverlay::ServerStatus::StatusType::None;
}

Routine TitleControl::LoadTables() {
    co_await SettingLoadScreen::Create(_mainCanvas, {this, [this](const Handle<SettingLoadScreen>& screen) { _settingScreen = screen; }});
    co_await Until {[this] { return static_cast<bool>(_settingScreen); }};
    Service<LanguageController>().Initialize();
    Service<Character>().ReloadXML = false;  // of a session that has ended
}

Routine TitleControl::BundleLoad() {
    const Handle<ServerOption> options = ServerOption::Instance;
    if (options->AssetLoaderSource == AssetSource::AssetDatabase) co_return;
    if (options->AssetLoaderSource != AssetSource::AssetBundleUrl) {
        Log::Error(Format("CheckBundleLoad, Unknow AssetLoadSource, option.AssetLoaderSource = {0}", options->AssetLoaderSource));
        _hasEnded = true;
        co_return;
    }
    AssetBundleManager::CallForceUnloadAll();
    co_await AssetBundleManager::Instance().Initialize(options, ShowProgress());
    _settingScreen->Object().Destroy();
    co_await BundleLoadScreen::CreateThenWaitDestroy(_mainCanvas, std::make_shared<AllBundleFilterInfo>(), NewCallback());
    co_await Until {[this] { return _isCalled; }};
}

Routine TitleControl::CoverInWhite() {
    GData::PermanentControl->IntoSoliderMask(Color(), NewCallback());
    co_await Until {[this] { return _isCalled; }};
}

Routine TitleControl::LoadLanguage() {
    co_await Service<LanguageController>().LoadLanguageUse(ShowProgress());
    co_await GData::PermanentControl->CreateLoadMask();
    if (_settingScreen) _settingScreen->Object().Destroy();
}

Routine TitleControl::InputAccount() {
    if (!ServerOption::Instance->UseInputAccount()) co_return;
    auto entered = [callback = NewCallback()](const Handle<InputAccountScreen>&) { callback(); };
    _accountScreen = InputAccountScreen::Create(_mainCanvas, {this, entered});
    co_await Until {[this] { return _isCalled; }};
}

Routine TitleControl::OpenNext() {
    Log::Info(Format("The start took {0:0.00} s.", Clock::RealNow()));
    const auto& next = ServerOption::Instance->UseBeforehand() ? Doors::Beforehand : Doors::Login;
    next(_firstGetToken, _firstGetTokenTime, NewCallback());
    co_await Until {[this] { return _isCalled; }};
    if (_accountScreen) _accountScreen->Object().Destroy();
}

}  // namespace game
