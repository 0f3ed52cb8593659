/*
 * Gives the elements, rarities and weapon kinds their labels, and lists the elements from the
 * enum's own description.
 */
#include "rules/heroes/HeroKinds.h"

namespace game {

ENUM_NAMES("GameCore.Heros.ElementType", ElementType, As("無", None), As("火", Fire), As("水", Water), As("木", Wood), As("混", Chaos),
           As("光", Light), As("暗", Dark))
ENUM_NAMES("GameCore.Heros.RareType", RareType, None, R, SR, SSR)
ENUM_NAMES("GameCore.Heros.ArmsType", ArmsType, None, As("劍", Sword), As("長柄", Polearm), As("拳套", Fist), As("法杖", Wand),
           As("弓箭", Bow), As("槍械", Gun), As("特殊短程", Special_Short), As("特殊中程", Special_Medium),
           As("特殊遠程", Special_Remotely))

Array<ElementType> Elements::GetAll(bool skipNone) {
    Array<ElementType> elements;
    // Reading the described members means that a new element appears here without a change. With
    // skipNone, the member of value 0 is left out and six remain.
    for (const MemberInfo& member : TypeOf<ElementType>().Members) {
        if (!skipNone || member.Value != 0) elements.Add(ElementType(member.Value));
    }
    return elements;
}

}  // namespace game
