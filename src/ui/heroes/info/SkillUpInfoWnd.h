#pragma once

#include "ui/heroes/info/SkillInfoWnd.h"

namespace game {

/// Compares skills before and after an upgrade.
class SkillUpInfoWnd final : public SkillPagesWnd {
    COMPONENT(SkillUpInfoWnd)

public:
    using Pairs = Array<std::pair<Ref<SkillInfo>, Ref<SkillInfo>>>;

    static const WindowSetup Setup;
    static void Create(Pairs skills, int32_t index, bool equipSkill);
    void SetData(const Pairs& skills, int32_t index, bool equipSkill);

private:
    Handle<SceneObject> _infoArea;
    Handle<SkillInfoObj> _before, _after;
    Pairs _skills;
    bool _equipSkill = false;

    void ShowPage(std::optional<uint32_t> index) override;
};

}  // namespace game
