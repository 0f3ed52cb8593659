#pragma once

#include "core/GameDefine.h"

namespace game {

/// Whether the name of a background is that of a template, which may move.
inline bool IsTemplateName(const Text& name) {
    return name.StartsWith("BackgroundPreafab") || name.StartsWith("BackgroundTemplate");
}

/// Where the picture lies that a row or a record names. Empty, which loads nothing, for no name and for that of a template.
inline Text PicturePath(const Text& name) {
    return name.IsEmpty() || IsTemplateName(name) ? Text() : GameDefine::LoadDataPath(name + ".png");
}

}  // namespace game
