#pragma once

#include "engine/assets/FileSource.h"
#include "settings/Texts.h"

namespace game {

/// Builds every template of these files, which are named from "Assets/" on, as the client would. Tells, a line each, what is wrong with
/// them, which assets, objects and texts they miss, and where a layout goes round the theme or the languages; empty when all is well.
NX::Text FindTemplateFaults(const std::shared_ptr<const engine::FileSource>& files, const StringTable& texts);

}  // namespace game
