#pragma once

#include "core/Prelude.h"

namespace game {

class SkillInfo;

/// Compares skills before and after an upgrade.
class SkillUpInfoWnd {
public:
    static void Create(Array<std::pair<Ref<SkillInfo>, Ref<SkillInfo>>> skills, int32_t index, bool equipSkill);
};

}  // namespace game
