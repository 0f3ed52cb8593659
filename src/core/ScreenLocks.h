#pragma once

#include "core/EscapeManager.h"
#include "core/GData.h"
#include "core/PermanentControl.h"

namespace game {

/// Keeps one of the permanent controller's switches on while it lives, so that a routine that ends early leaves nothing locked.
template <void (*Switch)(bool on)>
class ScreenLock {
public:
    ScreenLock() { Switch(true); }
    ScreenLock(const ScreenLock&) = delete;
    ~ScreenLock() {
        if (GData::PermanentControl && GData::EscapeManager) Switch(false);
    }
};

namespace Detail {
inline void SwitchLoading(bool on) {
    if (on) return GData::PermanentControl->OpenLoading();
    GData::PermanentControl->CloseLoading();
}
inline void SwitchConnecting(bool on) {
    if (on) return GData::PermanentControl->OpenConnecting();
    GData::PermanentControl->CloseConnecting();
}
inline void SwitchBackKeyLock(bool on) {
    GData::EscapeManager->Lock = on;
}
}  // namespace Detail

using LoadingOverlay = ScreenLock<Detail::SwitchLoading>;
using ConnectingOverlay = ScreenLock<Detail::SwitchConnecting>;
using BackKeyLock = ScreenLock<Detail::SwitchBackKeyLock>;

}  // namespace game
