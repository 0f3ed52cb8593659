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

/// Says where the client gets everything from. The title scene brings it with the values of the build. `ReleaseServerOption` replaces them
/// by those of the deployment: from "sb_opt.json", or on phones from the link that started the program.
class ServerOption final : public Component {
    COMPONENT(ServerOption)

public:
    /// From the title scene that was loaded last.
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

    /// Whether the player types an account. Never, since the publisher's platform names it.
    bool UseInputAccount() const { return false; }
    /// Whether the campaign before the launch opens in place of the login.
    bool UseBeforehand() const { return _useBeforehand; }
    const Text& DefaultLanguage() const { return _defaultLanguage; }
    const Text& ServerStatusUrl() const { return _serverStatusUrl; }

    /// Tenths of a second since 1970. An address that contains them is in no cache yet.
    static int64_t Timestamp();

    /// Reads the options of the deployment. Each start begins with this.
    Routine ReleaseServerOption();
    /// Calls `onSuccess` with the first server of the connection list, or `onFailure` with the reason why there is none.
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

/// The options in the link that started the program; none without a link.
std::optional<ServerOption::OptionsParameterJson> GetMarivel_sb_opt();

}  // namespace game
