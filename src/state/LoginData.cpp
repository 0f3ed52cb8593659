#include "state/LoginData.h"

#include "core/Game.h"

namespace game {

WaitToLoginDataReady::WaitToLoginDataReady() : _waiters(Game::GetServices<ILoginDataWaitable>()) {}

bool WaitToLoginDataReady::IsDone() const {
    return std::ranges::all_of(_waiters, &ILoginDataWaitable::LoginDataReady);
}

void WaitToLoginDataReady::ResetReady() {
    for (ILoginDataWaitable* waiter : _waiters) waiter->ResetReady();
}

}  // namespace game
