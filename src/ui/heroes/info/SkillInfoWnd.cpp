// The small pop-ups that explain skills and elements.

#include "core/Widgets.h"
#include "rules/battle/SkillInfo.h"
#include "ui/heroes/info/ElementKindInfoWnd.h"
#include "ui/heroes/info/SkillUpInfoWnd.h"
#include "ui/widgets/icons/HeroPictures.h"
#include "ui/widgets/info/SkillInfoBlock.h"
#include "ui/widgets/tabs/WrapStep.h"

namespace game {

COMPONENT_FIELDS(SkillPagesWnd, _leftArrow, _rightArrow)
COMPONENT_FIELDS(SkillInfoWnd, _skillInfo)
COMPONENT_FIELDS(SkillUpInfoWnd, _infoArea, _before, _after)
COMPONENT_FIELDS(ElementKindInfoWnd, _atlas, _icon, _comment)

const WindowSetup SkillInfoWnd::Setup {.Template = "Assets/Bundles/GUI/SkillInfoWnd/SkillInfoWnd"};
const WindowSetup SkillUpInfoWnd::Setup {.Template = "Assets/Bundles/GUI/SkillInfoWnd/SkillUpInfoWnd"};
const WindowSetup ElementKindInfoWnd::Setup {.Template = "Assets/Bundles/GUI/ElementKindInfoWnd/ElementKindInfoWnd"};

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

void ElementKindInfoWnd::Create(ElementType element) {
    Open<ElementKindInfoWnd>(element);
}

void ElementKindInfoWnd::SetData(ElementType element) {
    using enum ElementType;
    constexpr std::pair<ElementType, uint32_t> kTexts[] {{Fire, 1111},  {Water, 1112}, {Wood, 1113},
                                                         {Light, 1114}, {Dark, 1115},  {Chaos, 1116}};
    auto text = std::ranges::find(kTexts, element, &std::pair<ElementType, uint32_t>::first);
    SetElementSprite(_icon, _atlas, element);
    _comment->text = text == std::end(kTexts) ? "" : GetString(text->second);
}

}  // namespace game
