#include "state/LoginData.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/platform/QTMHelper.h"
#include "engine/log/Log.h"
#include "libs/utilities/Format.h"
#include "protocol/records/Login.h"
#include "state/managers/ActivityRewardManager.h"
#include "state/managers/IAPShopManager.h"
#include "state/managers/LoginGiftManager.h"
#include "state/managers/QuestManager.h"

#include <cxxabi.h>

namespace game {

void ForgetPlayer() {
    for (ILoginDataWaitable* manager : Game::GetServices<ILoginDataWaitable>()) manager->ForgetPlayer();
    GData::Arrival = {};
}

static Array<uint32_t> Joined(Array<uint32_t> ids, const Array<uint32_t>& more) {
    for (uint32_t id : more) {
        if (!ids.Contains(id)) ids.Add(id);
    }
    return ids;
}

void ApplyLoginResult(const LoginResultData& result) {
    auto& gifts = Service<LoginGiftManager>();
    auto& offers = Service<IAPShopManager>().GetOpenTimeTargets;
    gifts.SetLogiGiftTarget(Joined(gifts.m_GetGiftTargets, result.LoginGiftTargets));
    offers = Joined(offers, result.NewAddOpenTimeIAP);
    GData::Arrival.ShowItemExpireConvers.AddRange(result.ItemExpireConversionDatas);
    GData::Arrival.IsFirsLogin |= result.IsFirsLogin;
    Service<QuestManager>().LoginCheckShow(result.QuestTargets);
    if (result.NeedCheckIap && QTMHelper::Instance) QTMHelper::Instance->SetCheckIap();
    Service<ActivityRewardManager>().SetActiveNewReturnCall(result.ActiveNewReturnCalls);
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
    while (!wait.IsDone()) {
        for (const ILoginDataWaitable* waiter : wait._waiters) {
            if (waiter->LoginDataReady()) continue;
            std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(typeid(*waiter).name(), nullptr, nullptr, nullptr), &std::free);
            Log::Warning(Format("等待讀取資料，超過{0}秒，但 {1} 未得到資料!", kSeconds, name.get()));
        }
        co_await Seconds {1};
    }
}

}  // namespace game
