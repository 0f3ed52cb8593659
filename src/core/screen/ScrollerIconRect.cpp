#include "core/screen/ScrollerIconRect.h"

#include "core/Tables.h"
#include "core/screen/ScreenExtension.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

namespace game {

ENUM_NAMES("ScrollerIconRect.IconType", ScrollerIconRect::IconType, 主要, 活動, 次要)
COMPONENT_FIELDS(ScrollerIconRect, _autoSet, _autoSetUp, _autoSetType, _iconSp1, _iconSp2, _iconSp3, _icon, As("text", _text), _layoutGroup)

void ScrollerIconRect::OnCreated() {
    if (!_autoSet) return;
    SetData(_autoSetUp, _autoSetType);
    if (_autoSetUp || !Object().Parent()) return;
    PlaceBelow();
    Object().Parent()->SizeChanged().Add({this, &ScrollerIconRect::PlaceBelow});
    ScreenUpdateCall::AddCall({this, &ScrollerIconRect::PlaceBelow});
}

void ScrollerIconRect::PlaceBelow() {
    Handle<SceneObject> content = Object().Parent(), view = content ? content->Parent() : nullptr;
    if (view) Object().SetAnchorPosition({0, std::min(content->Height() - view->Height(), 0.0f)});
}

Handle<ScrollerIconRect> ScrollerIconRect::SetData(bool up, IconType iconType) {
    struct Look {
        Asset<Sprite> Icon;
        uint32_t Up, Down;
    };
    const std::array<Look, 3> looks {{{_iconSp1, 1023, 1024}, {_iconSp2, 1028, 1029}, {_iconSp3, 1030, 1031}}};
    const auto index = static_cast<size_t>(iconType);
    const Look look = index < looks.size() ? looks[index] : Look {_iconSp1, 0, 0};
    _layoutGroup->reversed = !up;
    Object().SetPivot({0.5f, up ? 0.0f : 1.0f});
    _icon->sprite = look.Icon;
    _text->text = GetString(up ? look.Up : look.Down);
    return this;
}

}  // namespace game
