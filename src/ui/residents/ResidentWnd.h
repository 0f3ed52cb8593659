#pragma once

#include "core/Prelude.h"
#include "libs/utilities/DateTime.h"

namespace game {

struct ResidentSetting;

/// The rooms that heroes live in.
class ResidentWnd {
public:
    /// The timer of one room at one time.
    struct ObjBtnCDTimeSet {
        bool CanGetAward = false;

        void SetTimeText(Row<ResidentSetting> xml, DateTime utcNow);
    };

    static void Create();
};

}  // namespace game
