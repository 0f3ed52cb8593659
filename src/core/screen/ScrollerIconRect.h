#pragma once

#include "core/Prelude.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Component.h"

namespace game {

/// Marks at the end of a list that there is more to see.
class ScrollerIconRect final : public Component {
    COMPONENT(ScrollerIconRect)

public:
    enum class IconType : int32_t { 主要, 活動, 次要 };  // main, event, secondary

    Handle<ScrollerIconRect> SetData(bool up, IconType iconType);

protected:
    void OnCreated() override;

private:
    bool _autoSet = false, _autoSetUp = false;  // it sets itself up, as a child of a list's content
    IconType _autoSetType {};
    Asset<Sprite> _iconSp1, _iconSp2, _iconSp3;
    Handle<Image> _icon;
    Handle<Label> _text;
    Handle<RowLayout> _layoutGroup;

    /// Under a short list it lies at the bottom of the visible area.
    void PlaceBelow();
};
ENUM(ScrollerIconRect::IconType)

}  // namespace game
