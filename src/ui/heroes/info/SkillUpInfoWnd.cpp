#include "ui/heroes/info/SkillUpInfoWnd.h"

#include "core/Widgets.h"
#include "rules/battle/SkillInfo.h"
#include "ui/widgets/info/SkillInfoBlock.h"

namespace game {

COMPONENT_FIELDS(SkillUpInfoWnd, _infoArea, _before, _after)

const WindowSetup SkillUpInfoWnd::Setup {.Template = "Assets/Bundles/GUI/SkillInfoWnd/SkillUpInfoWnd"};

void SkillUpInfoWnd::Create(Pairs skills, int32_t index, bool equipSkill) {
    Open<SkillUpInfoWnd>(std::move(skills), index, equipSkill);
}

void SkillUpInfoWnd::SetData(const Pairs& skills, int32_t index, bool equipSkill) {
    _skills = skills;
    _equipSkill = equipSkill;
    SetPages(skills.Count(), index);
}

void SkillUpInfoWnd::ShowPage(std::optional<uint32_t> index) {
    const bool isWhole = index && _skills[*index].first && _skills[*index].second;
    _infoArea->Show(isWhole);
    if (!isWhole) return;
    _before->SetData(_skills[*index].first, _equipSkill);
    _after->SetData(_skills[*index].second, _equipSkill);
}

}  // namespace game
