#pragma once

#include "core/Prelude.h"

namespace game {

struct DrawCardSetting;

/// What the tabs of the main bar show now: the texts of their tags, and whether they have a badge.
struct TabPrompts {
    static Array<Text> HeroTags();
    static Array<Text> StageTags();
    static Array<Text> DrawTags(const Array<Row<DrawCardSetting>>& draws);
    static Array<Text> ShopTags();

    static bool HeroTip();
    static bool ShopTip();
    static bool BookTip();
};

}  // namespace game
