#pragma once

#include "libs/settings/SettingContextSeriailization.h"
#include "settings/Prelude.h"

namespace game {

/// Loads a registry from a folder of table files or from a data file, on disk or on the web.
struct SettingLoader {
    /// Downloads the content of a web address. Without this function, web paths throw `NotSupported`.
    using Download = std::function<Bytes(const Text& address)>;

    /// False for an empty path. Any other failure throws.
    static bool LoadGameSetting(SettingContext& context, const Text& settingPath, const SettingContextSeriailizationOptions& options,
                                const Download& download = {});

    /// Finds the setting folder of the client's project, in the working directory or a folder above it. False when there is none.
    static bool GuessClientProjectSetting(Text& path);
};

}  // namespace game
