#include "ui/platform/IQTMHelper.h"

#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"

namespace game {

static constexpr Text kNotInit = "Helper Not Init";

void IQTMHelper::CoverScreen() {
    GData::EscapeManager->Lock = true;
    GData::PermanentControl->OpenLoading();
}

void IQTMHelper::FreeScreen() {
    GData::EscapeManager->Lock = false;
    GData::PermanentControl->CloseLoading();
}

void IQTMHelper::RequireInit(bool inited) {
    if (!inited) throw InvalidOperation(kNotInit);
}

void IQTMHelper::RequireInitToBuy(bool inited) {
    if (inited) return;
    AlertWnd::Create({}, kNotInit);
    FreeScreen();
    throw InvalidOperation(kNotInit);
}

Routine IQTMHelper::WaitForSdk(const bool& sdkSuccess) {
    constexpr double kMostSeconds = 10;
    const double end = Clock::Now() + kMostSeconds;
    co_await Until {[&] { return sdkSuccess || Clock::HasPassed(end, Clock::Now()); }};
    if (!sdkSuccess) Log::Info("sdk not success");
}

}  // namespace game
