#include "core/platform/QTMHelper.h"

#include "core/BuildSettings.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"

namespace game {

RECORD_FIELDS("QTMHelper.UserData", QTMHelper::UserData, account, token, h)

void QTMHelper::Initialize() {
    if (!Instance) Instance = MakeOwn ? MakeOwn() : std::make_unique<QTMHelper>();
}

bool QTMHelper::IsMarivelPhone() const {
    return Platform::IsMobile();
}

Routine QTMHelper::WaitForGetCurrentUser(Action<const UserData*> onUser, Action<const Text&> onError) {
    onUser(nullptr);
    co_return;
}

void QTMHelper::OpenAppStore() {
    Device::OpenAddress(BuildSettings::Get().StoreAddress);
}

}  // namespace game
