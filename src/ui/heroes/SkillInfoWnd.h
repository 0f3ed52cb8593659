#pragma once

#include "core/Prelude.h"

namespace game {

class SkillInfo;

/// Describes one of a list of skills.
class SkillInfoWnd {
public:
    static void Create(Array<Ref<SkillInfo>> skills, int32_t index);
};

}  // namespace game
