#include "core/platform/PlatformNative.h"
#include "engine/platform/Application.h"
#include "engine/platform/Device.h"
#include "libs/network/ProtocolClient.h"
#include "tests/core/TestClient.h"

using namespace game;

TEST_F(TestClient, PlatformsDifferInVersionNotificationsAndQuitting) {
    struct Case {
        PlatformKind Kind;
        const char* VersionCode;
        uint32_t Calls;
        bool Quits;
    };
    for (auto [kind, versionCode, calls, quits] : {Case {PlatformKind::Windows, "app", 0, true}, Case {PlatformKind::Web, "app", 0, false},
                                                   Case {PlatformKind::Android, "42", 4, true}, Case {PlatformKind::IPhone, "", 0, true}}) {
        OnPlatform on(kind);
        Platform::Settings().ApplicationId = "app";
        Platform::Settings().VersionCode = "42";
        Engine.SetUtc(DateTime(2024, 1, 1, 0, 0, 0, DateTimeKind::Utc));
        Device::Capture device;
        std::unique_ptr<PlatformNative> native = PlatformNative::Create();
        EXPECT_EQ(native->VersionCode, versionCode);
        native->InitNotification();
        native->SendNotification(MobileNotificationIdType::ExploreFin, TimeSpan::Hours(2), "Back", "They are here.");
        native->DeleteNotification(MobileNotificationIdType::APFull);
        Array<Text> done = device.Take();
        EXPECT_EQ(done.Count(), calls);
        if (calls) {
            EXPECT_EQ(done[2], "Notify 2 ExploreFin 2024-01-01 02:00:00: Back | They are here.");
            EXPECT_EQ(done[3], "CancelNotification 1");
        }
        native->Exit();
        EXPECT_EQ(Application::IsQuitting(), quits) << NameOf(kind);
        Application::StayOpen();
    }
}

TEST_F(TestClient, ARefusingServerCountsAsConnected) {
    using namespace NX::Network;
    Owner caller;
    int connected = 0, failed = 0;
    auto serializer = std::make_shared<ProtocolSerializer>(ProtocolSerializerOptions());
    RoutineHandle run = GData::StartRoutine(PlatformNative::Instance().Connect(
        serializer, "127.0.0.1", 1, false, {&caller, [&](std::shared_ptr<IProtocolClient> client) { connected += !client->Connected(); }},
        {&caller, [&](Text) { ++failed; }}));
    while (run.IsRunning()) Engine.Step();
    EXPECT_EQ(connected, 1);
    EXPECT_EQ(failed, 0);
}
