#include "state/LoginData.h"

#include "core/Game.h"
#include "engine/log/Log.h"
#include "libs/utilities/Format.h"
#include "protocol/records/Login.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/LoginGiftManager.h"
#include "state/managers/QuestManager.h"

#include <cxxabi.h>

namespace game {

void ForgetPlayer() {
    for (ILoginDataWaitable* manager : Game::GetServices<ILoginDataWaitable>()) manager->ForgetPlayer();
}

void ApplyLoginResult(const LoginResultData& result) {
    Service<LoginGiftManager>().SetLogiGiftTarget(result.LoginGiftTargets);
    Service<IAPShopManager>().GetOpenTimeTargets = {result.NewAddOpenTimeIAP.begin(), result.NewAddOpenTimeIAP.end()};
    Service<QuestManager>().LoginCheckShow(result.QuestTargets);
}

WaitToLoginDataReady::WaitToLoginDataReady() : _waiters(Game::GetServices<ILoginDataWaitable>()) {}

bool WaitToLoginDataReady::IsDone() const {
    return std::ranges::all_of(_waiters, &ILoginDataWaitable::LoginDataReady);
}

void WaitToLoginDataReady::ResetReady() {
    for (ILoginDataWaitable* waiter : _waiters) waiter->ResetReady();
}

Routine WaitToLoginDataReady::EditorWaitDataReady() {
    constexpr int kSeconds = 5;
    WaitToLoginDataReady wait;
    const double end = Clock::Now() + kSeconds;
    while (Clock::Now() < end && !wait.IsDone()) co_await EndOfFrame();
    for (; !wait.IsDone(); co_await Seconds {1}) {
        for (const ILoginDataWaitable* waiter : wait._waiters) {
            if (waiter->LoginDataReady()) continue;
            std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(typeid(*waiter).name(), nullptr, nullptr, nullptr), &std::free);
            Log::Warning(Format("等待讀取資料，超過{0}秒，但 {1} 未得到資料!", kSeconds, name.get()));
        }
    }
}

}  // namespace game
