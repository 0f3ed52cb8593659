#pragma once

#include "core/Prelude.h"
#include "engine/render/Picture.h"

namespace game {

struct Tile {
    Picture Shown;
    Text Caption;
    bool IsFaulty = false;
};

/// The pictures in rows of three, made smaller, each with its caption below it.
Picture DrawSheet(std::span<const Tile> tiles);

}  // namespace game
