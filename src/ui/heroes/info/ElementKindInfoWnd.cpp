/*
 * Shows the icon of one element and a text about it, picked from a small table of string ids.
 */
#include "ui/heroes/info/ElementKindInfoWnd.h"

#include "core/Widgets.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(ElementKindInfoWnd, _atlas, _icon, _comment)

const WindowSetup ElementKindInfoWnd::Setup {.Template = "Assets/Bundles/GUI/ElementKindInfoWnd/ElementKindInfoWnd"};

void ElementKindInfoWnd::Create(ElementType element) {
    Open<ElementKindInfoWnd>(element);
}

void ElementKindInfoWnd::SetData(ElementType element) {
    using enum ElementType;
    constexpr std::pair<ElementType, uint32_t> kTexts[] {{Fire, 1111},  {Water, 1112}, {Wood, 1113},
                                                         {Light, 1114}, {Dark, 1115},  {Chaos, 1116}};
    // Wood, for example, finds 1113. An element that is not in the table gives the end of it,
    // which must not be read, so the comment is then left empty.
    auto text = std::ranges::find(kTexts, element, &std::pair<ElementType, uint32_t>::first);
    SetElementSprite(_icon, _atlas, element);
    _comment->text = text == std::end(kTexts) ? "" : GetString(text->second);
}

}  // namespace game
