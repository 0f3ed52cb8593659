#pragma once

#include "core/Prelude.h"

namespace game {

/// Announces newly earned titles.
class DesignationGetWnd {
public:
    /// Only when there are any.
    static void CheckCreate();
};

}  // namespace game
