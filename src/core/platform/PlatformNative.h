#pragma once

#include "core/Prelude.h"
#include "engine/routine/Routine.h"

namespace NX::Network {
class IProtocolClient;
class ProtocolSerializer;
}  // namespace NX::Network

namespace game {

/// The notifications that the system shows while the player is away. The names are those of their channels.
enum class MobileNotificationIdType : int32_t {
    APFull = 1,  // the action points are back at their cap
    ExploreFin,  // an exploration has ended
};
ENUM(MobileNotificationIdType)

/// What differs between the platforms that the client runs on. Each has a variant, which overrides what it does in its own way.
class PlatformNative {
public:
    using Connected = Action<std::shared_ptr<NX::Network::IProtocolClient>>;

    /// The variant for `Platform::Kind`.
    static PlatformNative& Instance();
    static std::unique_ptr<PlatformNative> Create();
    virtual ~PlatformNative() = default;

    /// While it is set, it makes every connection in place of a socket. For tests.
    static inline std::function<std::shared_ptr<NX::Network::IProtocolClient>()> ConnectInstead;

    Text VersionCode = "", VersionName = "";  // of the installed build

    virtual void Initialize() {}
    virtual void InitNotification() {}
    virtual void DeleteNotification(MobileNotificationIdType id) {}
    virtual void SendNotification(MobileNotificationIdType id, TimeSpan range, const Text& title, const Text& content) {}
    virtual void Exit();
    /// Calls `onConnect` or `onError`. A server that refuses counts as connected; the client's own events then tell it.
    virtual Routine Connect(std::shared_ptr<const NX::Network::ProtocolSerializer> serializer, Text host, int port, bool wss,
                            Connected onConnect, Action<Text> onError);
};

}  // namespace game
