#include "core/platform/PlatformNative.h"

#include "core/platform/BrowserSocketProtocolClient.h"
#include "engine/log/Log.h"
#include "engine/platform/Application.h"
#include "engine/platform/Device.h"
#include "engine/platform/Platform.h"
#include "libs/utilities/Format.h"

namespace game {

ENUM_NAMES("MobileNotificationIdType", MobileNotificationIdType, APFull, ExploreFin)

namespace {

class AndroidNative final : public PlatformNative {
    void Initialize() override {
        VersionName = Platform::Version();
        VersionCode = Platform::VersionCode();
    }
    void InitNotification() override {
        Device::AddNotificationChannel("APFull", "AP Full Channel", "AP Full Notifications");
        Device::AddNotificationChannel("ExploreFin", "Explore Finish Channel", "Explore Finish Notifications");
    }
    void DeleteNotification(MobileNotificationIdType id) override { Device::CancelNotification(static_cast<int32_t>(id)); }
    void SendNotification(MobileNotificationIdType id, TimeSpan range, const Text& title, const Text& content) override {
        Device::Notify(static_cast<int32_t>(id), DateTime(Clock::UtcNow().Ticks + range.Ticks, DateTimeKind::Utc), title, content,
                       NameOf(id));
    }
};

class StandaloneNative : public PlatformNative {
    void Initialize() override {
        VersionName = Platform::Version();
        VersionCode = Platform::ApplicationId();
    }
};

class WebGlNative final : public StandaloneNative {
    void Exit() override {}  // the page stays
    Routine Connect(std::shared_ptr<const NX::Network::ProtocolSerializer> serializer, Text host, int port, bool wss, Connected onConnect,
                    Action<Text> onError) override {
        auto client = std::make_shared<BrowserSocketProtocolClient>(serializer, wss);
        Text error;
        try {
            co_await client->ConnectRoutine(host, port);
            error = client->error();
        } catch (const std::exception& fault) {
            error = fault.what();
        }
        if (!error.IsEmpty()) co_return onError(error);
        onConnect(client);
    }
};

class IosNative final : public PlatformNative {};

}  // namespace

PlatformNative& PlatformNative::Instance() {
    static std::mutex lock;
    static std::unique_ptr<PlatformNative> instance;
    static PlatformKind kind;
    std::lock_guard guard(lock);
    // Only tests change the platform of a running program.
    if (!instance || kind != Platform::Kind()) {
        kind = Platform::Kind();
        instance = Create();
    }
    return *instance;
}

std::unique_ptr<PlatformNative> PlatformNative::Create() {
    std::unique_ptr<PlatformNative> native;
    switch (Platform::Kind()) {
        case PlatformKind::Android: native = std::make_unique<AndroidNative>(); break;
        case PlatformKind::IPhone: native = std::make_unique<IosNative>(); break;
        case PlatformKind::Web: native = std::make_unique<WebGlNative>(); break;
        default: native = std::make_unique<StandaloneNative>(); break;
    }
    native->Initialize();
    return native;
}

void PlatformNative::Exit() {
    Application::Quit();
}

Routine PlatformNative::Connect(std::shared_ptr<const NX::Network::ProtocolSerializer> serializer, Text host, int port, bool wss,
                                Connected onConnect, Action<Text> onError) {
    if (ConnectInstead) {
        onConnect(ConnectInstead());
        co_return;
    }
    auto client = std::make_shared<NX::Network::WebSocketProtocolClient>(serializer, wss);
    Text error;
    try {
        std::future<void> attempt = client->ConnectAsync(host, port);
        co_await Until {[&] { return attempt.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }};
        attempt.get();
    } catch (const std::exception& fault) {
        error = fault.what();
        Log::Error(Format("WebSocketProtocolClient connect fail: {0}", error));
    }
    if (!error.IsEmpty()) co_return onError(error);
    onConnect(client);
}

}  // namespace game
