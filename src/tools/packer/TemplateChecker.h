#pragma once

#include "engine/assets/FileSource.h"
#include "settings/Texts.h"

namespace game {

/// Builds every template as the client would, and lists their faults, one a line: missing assets, objects and texts, and layouts with
/// colours, font sizes or words of their own. Empty when all is well. The paths in `files` begin with "Assets/".
NX::Text FindTemplateFaults(const std::shared_ptr<const engine::FileSource>& files, const StringTable& texts);

}  // namespace game
