#include "ui/heroes/info/SkillInfoWnd.h"

#include "core/Widgets.h"
#include "engine/scroll/ScrollArea.h"
#include "rules/battle/SkillInfo.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(SkillPagesWnd, _leftArrow, _rightArrow)
COMPONENT_FIELDS(SkillInfoWnd, _skillInfo)

const WindowSetup SkillInfoWnd::Setup {.Template = "Assets/Bundles/GUI/SkillInfoWnd/SkillInfoWnd"};

void SkillPagesWnd::SetPages(uint32_t count, int32_t index) {
    _count = static_cast<int32_t>(count);
    for (const auto& [arrow, step] : {std::pair {_leftArrow, -1}, std::pair {_rightArrow, 1}}) {
        arrow->Show(count > 1);
        arrow->Click.Add({this, [this, step] { TurnTo(WrapStep(_index, _count, step)); }});
    }
    TurnTo(index);
}

void SkillPagesWnd::TurnTo(int32_t index) {
    _index = index;
    ShowPage(index >= 0 && index < _count ? std::optional<uint32_t>(index) : std::nullopt);
    if (Handle<ScrollArea> text = Object().Below<ScrollArea>()) text->SetProgress(0);
}

void SkillInfoWnd::Create(Array<Ref<SkillInfo>> skills, int32_t index) {
    Open<SkillInfoWnd>(std::move(skills), index);
}

void SkillInfoWnd::SetData(const Array<Ref<SkillInfo>>& skills, int32_t index) {
    _skills = skills;
    SetPages(skills.Count(), index);
}

void SkillInfoWnd::ShowPage(std::optional<uint32_t> index) {
    _skillInfo->SetData(index ? _skills[*index] : nullptr);
}

}  // namespace game
