/*
 * Offers two static ways to ask for a page of help, by a group value type or by a pair of group
 * ids.
 */
#pragma once

#include "core/Prelude.h"
#include "state/WndGroupValueType.h"

namespace game {

/// The pages of help.
class HelpWnd final {
public:
    using WndGroupValueType = game::WndGroupValueType;

    static void Create(WndGroupValueType groupValueType, uint32_t pageId, Action<> callBack);
    static void Create(uint32_t groupId, uint32_t subGroupId, uint32_t pageId, Action<> callBack);
};

}  // namespace game
