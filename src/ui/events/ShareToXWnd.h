#pragma once

#include "core/Prelude.h"

namespace game {

/// Offers to post a text with a picture.
class ShareToXWnd {
public:
    static void Create(const Text& sendValue, const Text& spName, Action<> endBack);
};

}  // namespace game
