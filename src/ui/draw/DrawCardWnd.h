#pragma once

#include "core/ReturnTarget.h"

namespace game {

struct DrawCardSetting;

/// Recruits heroes.
class DrawCardWnd {
public:
    /// 0 is the first banner.
    static void Create(uint32_t defaultSelectId = 0, Ref<ReturnTarget> back = {});
    /// The banners that it lists now, in their order.
    static Array<Row<DrawCardSetting>> GetShowDatas();
};

}  // namespace game
