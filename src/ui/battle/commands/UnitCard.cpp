/*
 * Draws the parts that unit cards have in common. A derived class stores the unit in _unit first
 * and then calls ShowPortrait and ShowState, which read it without a check, while UniqueId and
 * IsAlive also answer for an empty card.
 */
#include "ui/battle/commands/UnitCard.h"

#include "core/Widgets.h"
#include "core/extensions/WordSprites.h"
#include "rules/battle/BattleUnit.h"
#include "rules/battle/BuffForIcon.h"
#include "ui/widgets/icons/HeroPictures.h"

namespace game {

COMPONENT_FIELDS(UnitCard, _heroIconAtlas, _buffIconAtlas, _elementAtlas, _heroIcon, _element, _maskDead, _hpBar, _stBar, _buffIcons,
                 _moreBuffTip)

Guid UnitCard::UniqueId() const {
    return _unit ? _unit->UniqueId : Guid();
}

bool UnitCard::IsAlive() const {
    return _unit && _unit->IsAlive();
}

void UnitCard::ShowPortrait(const Text& pictureName) {
    SetSprite(_heroIcon, _heroIconAtlas, pictureName);
    if (_element) SetElementSprite(_element, _elementAtlas, _unit->Element);
}

void UnitCard::ShowState() {
    if (_maskDead) _maskDead->Show(!IsAlive());
    _hpBar->fill = _unit->HPRate().ToFloat();
    _stBar->fill = _unit->STRate().ToFloat();

    const Array<Buff_ForIcon> buffs = Buff_ForIcon::CalStackShow(_unit->ShowIconBuffs());
    for (uint32_t i = 0; i < _buffIcons.Count(); ++i) {
        // A buff whose sprite cannot be set leaves its place hidden, and later buffs do not move
        // up. With three places and five buffs, the last two are only hinted at by _moreBuffTip.
        const bool hasIcon = i < buffs.Count() && SetSprite(_buffIcons[i], _buffIconAtlas, buffs[i].BuffXml->Icon);
        _buffIcons[i]->Show(hasIcon);
    }
    _moreBuffTip->Show(buffs.Count() > _buffIcons.Count());
}

}  // namespace game
