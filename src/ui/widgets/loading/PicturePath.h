#pragma once

#include "core/GameDefine.h"

namespace game {

/// Where the picture lies that a row or a record names; empty for no name, which loads nothing.
inline Text PicturePath(const Text& name) {
    return name.IsEmpty() ? Text() : GameDefine::LoadDataPath(name + ".png");
}

}  // namespace game
