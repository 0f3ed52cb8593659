#pragma once

#include "libs/utilities/Text.h"

namespace game {

/// Builds every template below a folder whose files are named from "Assets/" on, as the client would. Tells what is wrong with them and
/// which assets they miss, a line each; empty when all is well.
NX::Text FindTemplateFaults(const NX::Text& assetsFolder);

}  // namespace game
