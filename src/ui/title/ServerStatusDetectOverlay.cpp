/*
 * Decides before login whether the player may go on, and tells them if not. RunCheck fetches the
 * server's state, tests it for the account, then compares versions on mobile, and TellPlayer turns
 * the resulting Status into an alert or the maintenance overlay. Status, Errors and the fetched
 * answer are shared by these steps, and a later step runs only while no earlier one has set a
 * Status.
 */
#include "ui/title/ServerStatusDetectOverlay.h"

#include "core/GData.h"
#include "core/LocalSettingContext.h"
#include "core/ServerOption.h"
#include "core/alerts/AlertWnd.h"
#include "core/platform/PlatformNative.h"
#include "core/platform/QTMHelper.h"
#include "engine/assets/Archive.h"
#include "engine/http/Http.h"
#include "engine/platform/Application.h"
#include "engine/platform/Platform.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "libs/utilities/Json.h"

namespace game {

// Of the local texts, since the tables are not there yet.
static constexpr uint32_t kOk = 14, kVersionUnknown = 21, kStatusUnknown = 22, kUpdate = 23, kOldVersion = 24, kMaintenance = 31,
                          kNotice = 32, kServiceEnds = 33;

using ServerStatus = ServerStatusDetectOverlay::ServerStatus;

COMPONENT_FIELDS(ServerStatusDetectOverlay, _maintainTitle, _maintainInfo, _beforeEndInfo, _maintainObj, _beforeEndObj)
RECORD_FIELDS("ServerEnv", ServerStatus::ServerEnv, state, test_white_list, notice, android_ver, webgl_ver, ios_ver)

Array<Text> ServerStatus::ServerEnv::WhiteList() const {
    return test_white_list.Split(";", true);
}

bool ServerStatus::ServerEnv::IsOpenTo(const Text& account) const {
    constexpr std::string_view kClose = "0", kTest = "3";
    // State 0 and a null state are closed to everybody, 3 is open to listed accounts only, and
    // other states are open to all. With state 3 and the list "a;b", account b gets in and c does
    // not.
    return state != kClose && !state.IsNull() && (state != kTest || WhiteList().Contains(account));
}

// Host and account are taken by value because the routine outlives the call at its first wait. The
// object itself must stay alive until the end, as its members are written after each wait.
Routine ServerStatus::RunCheck(Handle<Component> host, Text account) {
    const ServerOption& options = *ServerOption::Instance;
    if (options.CheckServerStatus) {
        co_await GetServerEnv(account);
        // Without an answer GetServerEnv has already set the Status, which also skips the version
        // check below.
        if (_env && !_env->IsOpenTo(account)) {
            Status = StatusType::Maintain;
            MaintainInfo = _env->notice;
        }
    }
    if (Status == StatusType::None && Platform::IsMobile() && options.CheckVersion) {
        // Returns at once if the first check got the answer; it makes the request only when that
        // check is switched off.
        co_await GetServerEnv(account);
        if (_env) CheckVersion();
    }
    TellPlayer(host);
}

void ServerStatus::SetNotSure(const char* missing) {
    Log::Warning(missing);
    Status = StatusType::CheckServerNotSure;
    Errors.Add(missing);
}

Routine ServerStatus::GetServerEnv(Text account) {
    if (_env) co_return;
    auto keep = [this](const ConnectionSetting& first) { _connection = first; };
    auto addError = [this](const Text& why) { Errors.Add(why); };
    // The result arrives through the keep callback, so a connection that is still empty afterwards
    // means failure.
    co_await ServerOption::Instance->LoadConnection({this, keep}, {this, addError});
    if (!_connection) {
        SetNotSure("Connection is null");
        co_return;
    }
    // The account is free text and has to be encoded: an & in it would otherwise begin a new
    // parameter.
    HttpRequest request = co_await Http::Get(Format("{0}?world_set={1}&opensocial_viewer_id={2}", ServerOption::Instance->ServerStatusUrl(),
                                                    _connection->Id, Url::Encode(account)));
    if (request.Result() == HttpResult::Success) {
        Log::Info("GetServerEnv:" + request.Text());
        try {
            _env = FromJson<ServerEnv>(request.Text());
        } catch (const Error& error) {
            // An unreadable answer is handled like a failed request: the reason is noted and _env
            // stays empty.
            Log::Error(error.Message());
            Errors.Add(error.Message());
        }
    } else {
        Log::Error("GetServerEnv error:" + request.Error());
        Errors.Add(request.Error());
    }
    // Added after the detailed reasons. The order matters, since the alert uses Errors as its
    // numbered format arguments.
    if (!_env) SetNotSure("ServerEnv is null");
}

// Needs a filled _env. Two numbers are compared by size, so with 118 wanted, 120 passes and 117
// does not. If either is no number, only equal texts pass.
void ServerStatus::CheckVersion() {
    const Text& wanted = Platform::Kind() == PlatformKind::Android ? _env->android_ver : _env->ios_ver;
    const Text own = Platform::VersionCode();  // an iPhone's `PlatformNative` has none
    int64_t wantedNumber = 0, ownNumber = 0;
    const bool areNumbers = TryParse(wanted, wantedNumber) && TryParse(own, ownNumber);
    const bool isAccepted = areNumbers ? ownNumber >= wantedNumber : own.View() == wanted.View();
    if (isAccepted) return;
    Status = StatusType::VersionEqualsNot;
    // Gives the alert the player's own version as a format argument.
    Errors.Add(own);
}

void ServerStatus::TellPlayer(const Handle<Component>& host) {
    const LocalSettingContext& texts = *GData::LocalSettings;
    auto alert = [&](uint32_t text, uint32_t button, Action<> action) {
        std::vector<FormatArg> errors(Errors.begin(), Errors.end());
        AlertWnd::Create(texts.GetString(kNotice), FormatString(texts.String, text, errors), texts.GetString(button), std::move(action));
    };
    switch (Status) {
        case StatusType::None: break;
        case StatusType::VersionNetworkError: return alert(kVersionUnknown, kOk, &Application::Quit);
        case StatusType::VersionEqualsNot: return alert(kOldVersion, kUpdate, &QTMHelper::OpenAppStore);
        case StatusType::CheckServerNotSure: return alert(kStatusUnknown, kOk, &Application::Quit);
        // The overlay must first load its template, so it runs as a routine of the host, and
        // RunCheck does not wait for it.
        case StatusType::Maintain: host->Start(CreatMaintain(GData::MainCanvas, MaintainInfo)); break;
    }
}

Routine ServerStatusDetectOverlay::CreatMaintain(Handle<SceneObject> parent, Text notice) {
    auto load = co_await BuiltIn::LoadAsync<Template>("GUI/ServerStatusDetect/ServerStatusDetectOverlay");
    auto overlay = Duplicate<ServerStatusDetectOverlay>(load.GetAsset(), parent);
    // Without a template there is nothing to fill, and the routine ends quietly.
    if (!overlay) co_return;
    // The notice doubles as a switch: with this marker in it, the fixed text about the end of
    // service appears in place of the notice.
    const bool isBeforeEnd = notice.Contains("before_end");
    overlay->_beforeEndObj->Show(isBeforeEnd);
    overlay->_maintainObj->Show(!isBeforeEnd);
    overlay->_maintainTitle->text = GData::LocalSettings->GetString(kMaintenance);
    // The notice marks its line breaks as in HTML, while the label needs real ones.
    overlay->_maintainInfo->text = notice.Replace("<br>", "\n");
    overlay->_beforeEndInfo->text = GData::LocalSettings->GetString(kServiceEnds);
}

}  // namespace game
