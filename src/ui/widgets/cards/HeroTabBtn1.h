#pragma once

#include "engine/render/Sprite.h"
#include "ui/widgets/tabs/TabButtonObj.h"

namespace game {

class BattleUnit;

/// A tab with a unit's picture and the number of its position.
class HeroTabBtn1 final : public TabTyp3ButtonObj {
    COMPONENT(HeroTabBtn1)

public:
    Ref<BattleUnit> Unit;

    /// The picture is hidden until `SetData`.
    void Initialize(Action<HeroTabBtn1&> onTab);
    void SetData(const Ref<BattleUnit>& unit);

private:
    Asset<SpriteAtlas> _heroIconAtlas;
    Handle<Image> _heroIcon;
    Handle<Label> _posText;
    Action<HeroTabBtn1&> _onTab;
};

}  // namespace game
