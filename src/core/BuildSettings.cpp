#include "core/BuildSettings.h"

#include "engine/assets/Archive.h"
#include "engine/assets/TextAsset.h"
#include "engine/log/Log.h"
#include "libs/utilities/Json.h"

namespace game {

RECORD_FIELDS("BuildSettings", BuildSettings, DataFileSecret, TrustedHosts, StoreAddress, PublisherAppId, PublisherConsumerKey,
              PublisherReturnAddress, PublisherCacheKey, PublisherCacheVector, PublisherTokenPref, PublisherDomainPref, TraceAddress,
              ShareAddress, ForumAddress, TestServerUrl)

const BuildSettings& BuildSettings::Get() {
    static const BuildSettings settings = [] {
        BuildSettings read;
        Guard("BuildSettings", "Get", [&] {
            if (auto file = BuiltIn::Load<TextAsset>("build.json")) read = FromJson<BuildSettings>(file->Text());
        });
        return read;
    }();
    return settings;
}

}  // namespace game
