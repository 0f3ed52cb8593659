#include "ui/platform/QTMFacade.h"

#include "core/GameDefine.h"
#include "core/ServerOption.h"
#include "engine/platform/Platform.h"
#include "engine/scene/World.h"
#include "engine/template/Steering.h"
#include "libs/utilities/Json.h"
#include "protocol/records/Login.h"
#include "ui/platform/marivel/MarivelSDKHelper.h"
#include "ui/platform/web/QTMHelpers.h"

namespace game {

/// Calls the helper in every frame, and receives what a hosting page sends to the object "QTMHelper".
class QTMFacade::Host final : public Component {
    COMPONENT(Host)

public:
    Action<> Frame, Destroyed;

    void GetCurrentUserComplete(const Text& data) { Get().GetCurrentUserComplete(data); }
    void QTMShopBack(const Text& data) { Get().QTMShopBack(data); }

protected:
    void OnFrame() override { Frame(); }
    void OnDestroyed() override { Destroyed(); }

private:
    static const Steering Steers;
};
COMPONENT_FIELDS(QTMFacade::Host)
COMPONENT_OPERATIONS(QTMFacade::Host, GetCurrentUserComplete, QTMShopBack)
const Steering QTMFacade::Host::Steers {StaticInfo()};

std::unique_ptr<QTMHelper> QTMFacade::Make() {
    return std::make_unique<QTMFacade>(std::make_unique<MarivelSDKHelper>());
}

QTMFacade::QTMFacade(std::unique_ptr<IQTMHelper> helper)
    : _helper(std::move(helper)),
      _marivelSDKHelper(dynamic_cast<MarivelSDKHelper*>(_helper.get())),
      _playerHelper(dynamic_cast<QTMPlayerHelper*>(_helper.get())),
      _androidHelper(dynamic_cast<QTMAndroidHelper*>(_helper.get())) {
    if (!_helper) throw InvalidOperation("helper Null");
    Handle<SceneObject> object = World::Make("QTMHelper");
    object->KeepAcrossScenes();
    Handle<Host> host = object->Add<Host>();
    host->Frame = {_helper.get(), &IQTMHelper::OnFrame};
    host->Destroyed = {_helper.get(), &IQTMHelper::OnDestroyed};
    _host = host;
    _helper->Init(_host, ServerOption::Instance->QTMSdkParameter);
    GameDefine::IsR18 = _helper->H();
}

QTMFacade::~QTMFacade() {
    if (_host) _host->Object().Destroy();
}

QTMFacade& QTMFacade::Get() {
    if (QTMFacade* facade = Find()) return *facade;
    throw InvalidOperation("This build has no publisher.");
}

bool QTMFacade::IsMarivelGuest() const {
    return _marivelSDKHelper && _marivelSDKHelper->IsGuest();
}

ClientLoginPlatform QTMFacade::GetPlatform() {
    switch (Platform::Kind()) {
        case PlatformKind::Windows: return ClientLoginPlatform::QTM_Deskplay_R18;
        case PlatformKind::Android: return ClientLoginPlatform::Marivel_Android;
        case PlatformKind::IPhone: return ClientLoginPlatform::Marivel_Ios;
        case PlatformKind::Web: return ClientLoginPlatform::Marivel_Web;
        default: return ClientLoginPlatform::Unknow;
    }
}

Routine QTMFacade::WaitForGetCurrentUser(Action<const UserData*> onGetCurrentUser, Action<const Text&> onError) {
    if (!_marivelSDKHelper) throw InvalidOperation("_marivelAndroidHelper Null");
    using AuthData = MarivelSDKHelper::MarivelAuthData;
    auto userOf = [this](const AuthData& auth) { return UserData {auth.account, auth.token, _helper->H()}; };
    Owner query;

    if (!ServerOption::Instance->QTMSdkParameter.DevelopmentMode) {
        std::optional<UserData> user;
        co_await _marivelSDKHelper->QTMAuth({&query, [&](const AuthData* auth) {
            if (auth) user = userOf(*auth);
        }});
        onGetCurrentUser(user ? &*user : nullptr);
        co_return;
    }

    const std::optional<AuthData> auth = MarivelSDKHelper::MarivelPhoneTestAuth();
    bool isAnswered = false;
    AnswerUserQuery(nullptr);  // ends a query that this one replaces
    _onGetCurrentUser = {&query, [&](const UserData* user) {
        isAnswered = true;
        onGetCurrentUser(user);
    }};
    GetCurrentUserComplete(auth ? ToJson(userOf(*auth)) : Text("null"));
    co_await Until {[&] { return isAnswered; }};
}

bool QTMFacade::MayPageBeClosed() {
    const Handle<novakit::Novakit> client = novakit::MarivelSDK::Client();
    return client && client->MayPageBeClosed();
}

void QTMFacade::GetCurrentUserComplete(const Text& data) {
    const uint64_t query = ++_userQuery;
    Ref<UserData> user;
    Guard("QTMHelper", "GetCurrentUserComplete", [&] { user = FromJson<Ref<UserData>>(data); });
    if (!user) return AnswerUserQuery(nullptr);
    if (!_marivelSDKHelper || !user->account.IsEmpty()) return AnswerUserQuery(&*user);
    _marivelSDKHelper->WebSetTokenAndGetUserInfo(user->token, {this, [this, user, query](const Text* account) {
        if (query != _userQuery) return;
        if (account) user->account = *account;
        AnswerUserQuery(account ? &*user : nullptr);
    }});
}

void QTMFacade::AnswerUserQuery(const UserData* user) {
    const Action<const UserData*> answer = std::exchange(_onGetCurrentUser, {});
    answer(user);
}

void QTMFacade::OnGameLoginSucceed(const Text& gameAccount) {
    if (_marivelSDKHelper) _marivelSDKHelper->LoginVorul(gameAccount);
}

void QTMFacade::Logout(Action<bool> action) {
    if (_marivelSDKHelper) _marivelSDKHelper->Logout(std::move(action));
}

void QTMFacade::OpenBind(const Text& gameAccount, Action<> onSucceed) {
    if (_marivelSDKHelper) _marivelSDKHelper->OpenBind(gameAccount, std::move(onSucceed));
}

Routine QTMFacade::QTMGet(Action<const QTMGetData*> callback) {
    if (!_androidHelper) throw InvalidOperation("androidHelp Null");
    co_await _androidHelper->QTMGet(callback);
}

Routine QTMFacade::WaitCall(double seconds, Action<> action) {
    co_await Seconds {seconds};
    action();
}

}  // namespace game
