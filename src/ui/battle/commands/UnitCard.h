#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace game {

class BattleUnit;

/// The base of whatever shows a fighter in small: its picture, element, bars and buffs.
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
    /// What stays the same throughout a battle.
    void ShowPortrait(const Text& pictureName);
    /// What changes.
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
