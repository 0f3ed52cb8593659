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
    Text PublisherReturnAddress = "";  // by which the publisher's pages lead back to a phone; the application's id follows
    Text PublisherCacheKey = "", PublisherCacheVector = "";  // of the cached list of its domains, 8 characters each
    Text PublisherTokenPref = "", PublisherDomainPref = "";  // the keys under which its token and its domain are kept
    Text TraceAddress = "";                                  // where the web build reports starts and logins; empty: nowhere
    Text ShareAddress = "";                                  // the site on which players post what they share
    Text ForumAddress = "";                                  // the page of the publisher's forum that is about this game
    Text TestServerUrl = "";                                 // of the archives that testers look at; {0}: the platform

    static const BuildSettings& Get();
    RECORD(BuildSettings)
};

}  // namespace game
