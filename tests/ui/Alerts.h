#pragma once

#include "core/alerts/AlertWnd.h"
#include "tests/driver/Driver.h"

namespace game {

/// Reads the alert, and closes it.
inline Text TakeAlert(Driver& client) {
    const Text text = client.TextOf<AlertWnd>("_commentText");
    client.Click<AlertWnd>("_sureBtn");
    return text;
}

}  // namespace game
