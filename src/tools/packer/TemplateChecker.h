#pragma once

#include "engine/assets/FileSource.h"

namespace game {

/// Builds every template of these files, which are named from "Assets/" on, as the client would. Tells what is wrong with them and which
/// assets they miss, a line each; empty when all is well.
NX::Text FindTemplateFaults(const std::shared_ptr<const engine::FileSource>& files);

}  // namespace game
