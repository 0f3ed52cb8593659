#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

class BattleUnit;

/// The base of the small cards that show a unit: its picture, element, bars and buffs.
class UnitCard : public Component {
    COMPONENT(UnitCard)

public:
    const Ref<BattleUnit>& Unit() const { return _unit; }
    /// Empty without a unit.
    Guid UniqueId() const;
    bool IsAlive() const;

protected:
    Ref<BattleUnit> _unit;
    Handle<Image> _heroIcon;

    // Both need a unit.
    /// Shows the picture and the element.
    void ShowPortrait(const Text& pictureName);
    /// Shows bars, buffs and whether the unit is dead.
    void ShowState();

private:
    Asset<SpriteAtlas> _heroIconAtlas, _buffIconAtlas, _elementAtlas;
    OptionalHandle<Image> _element;
    OptionalHandle<SceneObject> _maskDead;
    Handle<Image> _hpBar, _stBar;
    Array<Handle<Image>> _buffIcons;
    Handle<SceneObject> _moreBuffTip;
};

}  // namespace game
