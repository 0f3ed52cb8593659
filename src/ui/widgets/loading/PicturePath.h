#pragma once

#include "core/GameDefine.h"

namespace game {

/// Whether the name of a background is that of a template, which may move.
inline bool IsTemplateName(const Text& name) {
    return name.StartsWith("BackgroundPreafab") || name.StartsWith("BackgroundTemplate");
}

/// The path of the picture that a row or a record names. Empty, which loads nothing, without a name and for that of a template.
inline Text PicturePath(const Text& name) {
    return name.IsEmpty() || IsTemplateName(name) ? Text() : GameDefine::LoadDataPath(name + ".png");
}

}  // namespace game
