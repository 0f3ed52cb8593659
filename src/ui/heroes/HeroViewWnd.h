#pragma once

#include "core/Prelude.h"

namespace game {

struct HeroBookSetting;

/// A hero's picture on the whole screen.
class HeroViewWnd {
public:
    static void Create(Row<HeroBookSetting> heroBook, bool useSkeleton);
    static void Create(const Handle<SceneObject>& parent, Row<HeroBookSetting> heroBook, bool useSkeleton);
};

}  // namespace game
