/*
 * Defines the small enums that classify heroes by element, rarity and weapon, each stored in one
 * byte.
 */
#pragma once

#include "settings/Prelude.h"

namespace game {

enum class ElementType : uint8_t { None, Fire, Water, Wood, Chaos, Light, Dark };
ENUM(ElementType)

struct Elements {
    // Pass true where None is not a real choice, such as a list to pick from.
    static Array<ElementType> GetAll(bool skipNone);
};

enum class RareType : uint8_t { None, R, SR, SSR };
ENUM(RareType)

enum class ArmsType : uint8_t {
    None,
    Sword,
    Polearm,
    Fist,
    Wand,
    Bow,
    Gun,
    Special_Short,
    Special_Medium,
    Special_Remotely,
};
ENUM(ArmsType)

}  // namespace game
