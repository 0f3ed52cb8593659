#pragma once

#include "engine/assets/FileSource.h"
#include "settings/Texts.h"

namespace game {

/// Builds every template as the client would, and lists its faults, one a line: what the client would log, like missing assets and objects,
/// texts that don't exist, and layouts with colours, font sizes or words of their own. Empty when all is well. The paths in `files` begin
/// with "Assets/".
NX::Text FindTemplateFaults(const std::shared_ptr<const engine::FileSource>& files, const StringTable& texts);

}  // namespace game
