#pragma once

#include "engine/assets/FileSource.h"
#include "libs/settings/SettingContext.h"

namespace game {

/// The same files with each downloaded sprite atlas as the client wants it: its pictures joined into few pages, which take their place, and
/// its `<blank>` plates drawn, also those for all names in a column of the tables. Throws `FormatError` for a broken atlas.
std::shared_ptr<engine::FileSource> PackAtlases(std::shared_ptr<const engine::FileSource> files, NX::Settings::SettingContext& tables);

}  // namespace game
