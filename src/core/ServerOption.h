#pragma once

#include "core/platform/QTMSdkParameter.h"
#include "engine/scene/Component.h"

namespace game {

struct ConnectionSetting;

enum class ConnectionSource : int32_t {
    LocalResource,     // the list that comes with the program
    ConnectionXmlUrl,  // from `ConnectionUrl`
};
ENUM(ConnectionSource)

enum class SettingSource : int32_t { LocalResource, SerializedPackageFileWithUrl, WebPathOfXmlFiles };
ENUM(SettingSource)

enum class AssetSource : int32_t {
    AssetDatabase,   // a folder of loose files, for development; see `AssetLoader::Mount`
    AssetBundleUrl,  // archives
};
ENUM(AssetSource)

/// Decides where the client gets everything from. It stands in the title scene, on an object that stays, with the values of the build, over
/// which the options of the deployment go: those of "sb_opt.json", on phones those of the link that the program was started with.
class ServerOption final : public Component {
    COMPONENT(ServerOption)

public:
    /// That of the title scene that was loaded last.
    static inline Handle<ServerOption> Instance;

    game::ConnectionSource ConnectionSource = game::ConnectionSource::LocalResource;
    Text ConnectionUrl = "http://localhost/vk2/frontend/connection.xml";  // {0}: the version code
    bool CheckVersion = true, CheckServerStatus = true;
    game::SettingSource SettingSource = game::SettingSource::LocalResource;
    Text SettingUrl = "http://localhost/vk2/setting.dat", SettingFileName = "settings.bytes";
    game::AssetSource AssetLoaderSource = game::AssetSource::AssetDatabase;
    Text AssetBundleUrl = "http://localhost/vk2/res/";  // {0}: the platform, {1}: the version code
    bool UsePreLoadBundle = false, AssetBundleLoadDebug = false;
    game::QTMSdkParameter QTMSdkParameter;

    /// The publisher's platform always names the account.
    bool UseInputAccount() const { return false; }
    /// The campaign before the launch opens in place of the login.
    bool UseBeforehand() const { return _useBeforehand; }
    const Text& DefaultLanguage() const { return _defaultLanguage; }
    const Text& ServerStatusUrl() const { return _serverStatusUrl; }

    /// Tenths of a second since 1970. As a part of an address it gets by every cache.
    static int64_t Timestamp();

    /// Reads the options of the deployment. First of all at each start.
    Routine ReleaseServerOption();
    /// Hands over the first server of the connection list, or else tells and logs why there is none.
    Routine LoadConnection(Action<const ConnectionSetting&> onSuccess, Action<const Text&> onFailure = {});

    /// The content of "sb_opt.json".
    struct OptionsParameterJson {
        Text ConnectionUrl, ServerStatusUrl, SettingUrl, AssetBundleUrl, ShopIconUrl;
        bool H = false;
        Text AppId, ConsumerKey, ConsumerSecret, GameName, OauthSignaturePublicKey;
        bool DevelopmentMode = false;
        Text QtmAuthUrl, QtmIapUrl, QtmIapAuthUrl, QtmIapProductIdPath;
        RECORD(OptionsParameterJson)
    };

protected:
    void OnCreated() override;

private:
    bool _useInputAccount = false, _useBeforehand = false;
    Text _defaultLanguage = "tw", _serverStatusUrl = "http://localhost/qd4/server_env.php";

    void Take(const OptionsParameterJson& options);
    void KeepTrusted(OptionsParameterJson& link) const;
};

/// What the link that started the program says; none without a link.
std::optional<ServerOption::OptionsParameterJson> GetMarivel_sb_opt();

}  // namespace game
