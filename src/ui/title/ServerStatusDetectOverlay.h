#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "settings/ConnectionSetting.h"

namespace game {

/// Tells the player that the game is closed for maintenance. Nothing closes it.
class ServerStatusDetectOverlay final : public Component {
    COMPONENT(ServerStatusDetectOverlay)

public:
    static Routine CreatMaintain(Handle<SceneObject> parent, Text notice);

    /// Asks whether the game is open to this player and this version:
    ///
    ///     co_await status.RunCheck(this, account);
    ///     if (status.Status != StatusType::None) ...  // the player has been told
    class ServerStatus final : public Owner {
    public:
        enum class StatusType : int32_t { None, VersionNetworkError, VersionEqualsNot, Maintain, CheckServerNotSure };

        StatusType Status = StatusType::None;
        Text MaintainInfo = "";
        Array<Text> Errors = Empty;

        Routine RunCheck(Handle<Component> host, Text account);

        /// What the server's status page says.
        struct ServerEnv {
            Text state = "0", test_white_list, notice, android_ver, webgl_ver, ios_ver;

            Array<Text> WhiteList() const;
            bool IsOpenTo(const Text& account) const;
            RECORD(ServerEnv)
        };

    private:
        std::optional<ConnectionSetting> _connection;
        std::optional<ServerEnv> _env;

        /// Loads the status page, unless it is there already.
        Routine GetServerEnv(Text account);
        void CheckVersion();
        void TellPlayer(const Handle<Component>& host);
        void SetNotSure(const char* missing);
    };

private:
    Handle<Label> _maintainTitle, _maintainInfo, _beforeEndInfo;
    Handle<SceneObject> _maintainObj, _beforeEndObj;
};

}  // namespace game
