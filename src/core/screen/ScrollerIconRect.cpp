#include "core/screen/ScrollerIconRect.h"

#include "core/Tables.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

namespace game {

COMPONENT_FIELDS(ScrollerIconRect, _iconSp1, _iconSp2, _iconSp3, _icon, As("text", _text), _layoutGroup)

Handle<ScrollerIconRect> ScrollerIconRect::SetData(bool up, IconType iconType) {
    struct Look {
        Asset<Sprite> Icon;
        uint32_t Up, Down;
    };
    const std::array<Look, 3> looks {{{_iconSp1, 1023, 1024}, {_iconSp2, 1028, 1029}, {_iconSp3, 1030, 1031}}};
    const Look& look = looks[static_cast<size_t>(iconType)];
    _layoutGroup->reversed = !up;
    Object().SetPivot({0.5f, up ? 0.0f : 1.0f});
    _icon->sprite = look.Icon;
    _text->text = GetString(up ? look.Up : look.Down);
    return this;
}

}  // namespace game
