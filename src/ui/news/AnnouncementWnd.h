#pragma once

#include "core/NotBuiltYet.h"
#include "engine/routine/Routine.h"

namespace game {

/// The notice board.
class AnnouncementWnd {
public:
    /// 0 selects nothing. `updateBannerInfo` runs when something was read.
    static void Create(int64_t selectId, Action<> updateBannerInfo) { NotBuiltYet("AnnouncementWnd"); }
    /// In line, for the daily pop-ups.
    static Routine LoadWnd(int64_t selectId, Action<> closeBack, Action<> updateBannerInfo) {
        closeBack();
        return {};
    }
};

}  // namespace game
