#pragma once

#include "core/Prelude.h"

namespace game {

/// The settings that each build has of its own. They lie in `content/Assets/Resources/build.json`, which the packer reads, too.
struct BuildSettings {
    Text DataFileSecret = "";                             // pass phrase of the data file, 3 characters
    Array<Text> TrustedHosts = Empty;                     // hosts that a launch link may name, beside those of the build's own addresses
    Text StoreAddress = "";                               // where players get a newer version
    Text PublisherAppId = "", PublisherConsumerKey = "";  // for the phone builds, which have no options file
    Text PublisherReturnAddress = "";                     // leads from the publisher's pages back to a phone; the application's id follows
    Text PublisherCacheKey = "", PublisherCacheVector = "";  // encipher the cached list of its domains; 8 characters each
    Text PublisherTokenPref = "", PublisherDomainPref = "";  // the keys under which its token and its domain are kept
    Text TraceAddress = "";                                  // where the web build reports starts and logins; empty: nowhere
    Text ShareAddress = "";                                  // the site on which players post what they share
    Text ForumAddress = "";                                  // the page of the publisher's forum that is about this game
    Text TestServerUrl = "";                                 // where testers load archives from; {0}: the platform

    static const BuildSettings& Get();
    RECORD(BuildSettings)
};

}  // namespace game
