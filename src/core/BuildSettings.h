#pragma once

#include "core/Prelude.h"

namespace game {

/// What the makers of a build decide and keep out of the code. It stands in `content/Assets/Resources/build.json`, which the packer reads
/// too.
struct BuildSettings {
    Text DataFileSecret = "";          // pass phrase of the data file, 3 characters
    Array<Text> TrustedHosts = Empty;  // from which a launch link may have the client load, beside those of the build's own addresses
    Text StoreAddress = "";            // where players get a newer version
    Text PublisherAppId = "", PublisherConsumerKey = "";  // for the phone builds, which have no options file

    static const BuildSettings& Get();
    RECORD(BuildSettings)
};

}  // namespace game
