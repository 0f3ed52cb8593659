#include "ui/platform/marivel/ConfigLoader.h"

#include "core/BuildSettings.h"
#include "core/prefs/Pref.h"
#include "engine/assets/Archive.h"
#include "engine/assets/TextAsset.h"
#include "engine/log/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Cipher.h"
#include "ui/platform/marivel/APIUtil.h"

#include <filesystem>

namespace game::novakit {

namespace {

struct DomainDocument {
    Array<Text> config, login;
    Text payment = "";
    RECORD(DomainDocument)
};
RECORD_FIELDS("Novakit.DomainDocument", DomainDocument, config, login, payment)

/// None for any other answer, like the login page of a hotel's network.
std::optional<DomainDocument> ReadDocument(const RawResponse& response) {
    DomainDocument document;
    if (!response.Read(document).IsEmpty() || document.login.IsNull()) return std::nullopt;
    return document;
}

/// The last document that was fetched, under single DES, which is triple DES with the same key three times.
class Cache {
public:
    explicit Cache(const Text& fileName) : _path(Platform::UserData() + "/" + fileName) {}

    Text Read() const {
        const Bytes secret = ReadFile(_path);
        if (secret.IsNull()) return "";
        try {
            return AsText(SymmetricCipher().Decrypt(secret, AsBytes(_key), AsBytes(_vector)));
        } catch (const Error&) {
            std::error_code ignored;
            std::filesystem::remove(_path.View(), ignored);
            return "";
        }
    }
    void Write(const Text& json) const {
        Guard("ConfigLoader", "Write",
              [&] { WriteFile(_path, SymmetricCipher().Encrypt(AsBytes(json), AsBytes(_key), AsBytes(_vector))); });
    }

private:
    const Text _path;
    const Text _key = Format("{0}{0}{0}", BuildSettings::Get().PublisherCacheKey), _vector = BuildSettings::Get().PublisherCacheVector;
};

Text StartingDocument(const Text& fileName) {
    const Text name = fileName + ".json";
    if (const Bytes ofDeployment = ReadFile(Platform::ShippedData() + "/" + name); !ofDeployment.IsNull()) return AsText(ofDeployment);
    const Asset<TextAsset> builtIn = BuiltIn::Load<TextAsset>(name);
    return builtIn ? builtIn->Text() : Text("");
}

Array<Text> SourcesOf(const Text& json) {
    DomainDocument known;
    return RawResponse {.Data = json}.Read(known).IsEmpty() ? known.config : Array<Text>();
}

void AddNew(Array<Text>& addresses, const Array<Text>& more) {
    for (const Text& address : more) {
        if (!address.IsEmpty() && !addresses.Contains(address)) addresses.Add(address);
    }
}

}  // namespace

Routine ConfigLoader::Load(Text fileName, Action<const Config&> found) {
    const Cache cache(fileName);
    const Array<Text> first = SourcesOf(StartingDocument(fileName));
    // A deployment on this machine has another port in each run. On the old one, another user could wait for the player's login.
    const bool isHere = std::ranges::any_of(first, &Url::IsOnThisMachine);
    Array<Text> sources = isHere ? Array<Text>() : SourcesOf(cache.Read());
    sources.RemoveIf(&Url::IsOnThisMachine);
    AddNew(sources, first);

    std::optional<DomainDocument> live;
    for (const Text& source : sources) {
        const RawResponse response = APIUtil::Response(co_await APIUtil::Get(source));
        live = ReadDocument(response);
        if (!live) continue;
        if (!isHere) cache.Write(response.Data);
        break;
    }
    if (!live) co_return;

    const Pref<Text> lastDomain(PrefOf::Device, BuildSettings::Get().PublisherDomainPref, "");
    Array<Text> domains;
    if (live->login.Contains(lastDomain.Get())) domains.Add(lastDomain.Get());  // an unlisted domain may belong to others by now
    AddNew(domains, live->login);
    for (const Text& domain : domains) {
        if (!APIUtil::Response(co_await APIUtil::Get(domain + "/api/checkLoginUrl")).Exception.IsEmpty()) continue;
        lastDomain.Set(domain);
        found({.Domain = domain, .PaymentDomain = live->payment});
        co_return;
    }
}

}  // namespace game::novakit
