#pragma once

#include "core/Prelude.h"
#include "engine/platform/Platform.h"

namespace game {

/// While it lives, the program behaves as on another platform.
class OnPlatform {
public:
    explicit OnPlatform(PlatformKind kind) : _before(Platform::Settings()) { Platform::Settings().Kind = kind; }
    ~OnPlatform() { Platform::Settings() = _before; }
    void Change(PlatformKind kind) { Platform::Settings().Kind = kind; }
    OnPlatform(const OnPlatform&) = delete;
    OnPlatform& operator=(const OnPlatform&) = delete;

private:
    PlatformSettings _before;
};

}  // namespace game
