#pragma once

#include "libs/settings/SettingContextSeriailization.h"
#include "settings/Prelude.h"

namespace game {

/// Fills a registry from whatever a path names: a folder of table files, or a data file or table files on disk or on the web.
struct SettingLoader {
    /// Fetches the content of a web address. The program that has a web client gives it; web paths fail without.
    using Download = std::function<Bytes(const Text& address)>;

    /// False only for an empty path.
    static bool LoadGameSetting(SettingContext& context, const Text& settingPath, const SettingContextSeriailizationOptions& options,
                                const Download& download = {});

    /// The setting folder of the client's project, in the working directory or a folder above it.
    static bool GuessClientProjectSetting(Text& path);
};

}  // namespace game
