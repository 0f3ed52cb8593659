#pragma once

#include "core/GData.h"
#include "core/PermanentControl.h"
#include "core/ServerOption.h"
#include "core/Tables.h"
#include "core/Window.h"
#include "core/assets/AssetLoader.h"
#include "engine/render/Stage.h"
#include "engine/template/Template.h"
#include "engine/testing/TestEngine.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "libs/settings/SettingIO.h"
#include "libs/utilities/WorkerPool.h"
#include "network/Network.h"
#include "server/GameServer.h"
#include "tests/core/SampleContent.h"
#include "tests/engine/TemporaryFolder.h"

namespace game {

/// Makes the program take its surroundings for others for a while.
class OnPlatform {
public:
    explicit OnPlatform(PlatformKind kind) : _before(Platform::Settings()) { Platform::Settings().Kind = kind; }
    ~OnPlatform() { Platform::Settings() = _before; }
    void Change(PlatformKind kind) { Platform::Settings().Kind = kind; }
    OnPlatform(const OnPlatform&) = delete;
    OnPlatform& operator=(const OnPlatform&) = delete;

private:
    PlatformSettings _before;
};

/// The client without its start-up: services, canvases and content/ stand, frames run by hand. A test opens a window as its caller would,
/// clicks its fields by their names and looks at what it shows:
///
///     TEST_F(TestClient, ExplainsThings) {
///         ShowDirectionsWnd::Create("Title", "Words");
///         EXPECT_EQ(TextOf<ShowDirectionsWnd>("_contentText"), "Words");
///         Click<ShowDirectionsWnd>("_closeBtn");
///         EXPECT_FALSE(Shown<ShowDirectionsWnd>());
///     }
class TestClient : public testing::Test {
protected:
    TemporaryFolder Folder;
    TestEngine Engine;

    TestClient() {
        BuiltIn::Use(Archive::Open(SampleContent("Assets/Resources/")));
        AssetLoader::Mount(Archive::Open(SampleContent("Assets/Bundles/")));
        World::Make("Options")->Add<ServerOption>();
        _stage = Template::Parse(R"(
            <Object>
              <Canvas name="Main"/>
              <Object name="Permanent">
                <with><EscapeManager name="Escape"/><PermanentControl _escape="Escape" _alertCanvas="Alerts"/></with>
                <Canvas name="Alerts" sortLayer="Alert"/>
              </Object>
            </Object>)");
        Handle<SceneObject> stage = Duplicate(_stage->Root());
        GData::MainCanvas = stage->Child("Main");
        Engine.Step();
    }
    ~TestClient() override {
        if (HasFailure()) {
            for (const LogLine& line : Engine.TakeLog()) std::cerr << line.Message << std::endl;
        }
        World::Clear();
        Game::Clear();
        AssetLoader::Mount({});
    }

    /// The window of this class, once it can be used; empty when there is none.
    template <class T>
    Handle<T> Shown() {
        Settle();
        return World::FindFirst<T>();
    }
    template <class T>
    void Click(std::string_view field) {
        Engine.Click(FieldOf<Button>(Require<T>(), field));
    }
    template <class T>
    Text TextOf(std::string_view field) {
        return FieldOf<Label>(Require<T>(), field)->text;
    }
    /// Saves what a player would see as a PNG file, with real letters.
    void Screenshot(const Text& file) {
        Settle();
        Font::SetDefault({});
        Engine.Step();
        Capture().Save(file);
        Font::SetDefault(Font::Test());
    }
    /// Runs frames until what is opening stands.
    void Settle() {
        Engine.Step();
        for (int i = 0; i < 300 && GData::PermanentControl->IsWndOpening; ++i) {
            WorkerPool::Instance().WaitUntilIdle();
            Engine.Step();
        }
    }

    /// A game server that this client is connected to; see server/GameServer.h for what a test can have it say.
    server::GameServer& Server() {
        if (_server) return *_server;
        _server = std::make_unique<server::GameServer>();
        Text list = SettingIO::WriteXml<ConnectionSetting>(Array {_server->Connection()}, "connection");
        Http::Script web([&](const HttpCall&) { return HttpAnswer {.Content = Bytes(list.View().begin(), list.View().end())}; });
        ServerOption::Instance->ConnectionSource = ConnectionSource::ConnectionXmlUrl;
        Network& network = Game::GetRequiredService<Network>();
        network.ReConnect();
        WaitUntil([&] { return network.Connected(); });
        return *_server;
    }
    /// Runs frames in which no time passes, for what comes from outside.
    template <class F>
    void WaitUntil(F isSo) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!isSo()) {
            if (std::chrono::steady_clock::now() > end) throw InvalidOperation("What the test waits for does not happen.");
            Engine.Step(1, 0);
            std::this_thread::yield();
        }
    }
    /// Runs frames until the routine is over.
    RoutineOutcome Await(Routine routine) {
        RoutineHandle run = GData::StartRoutine(std::move(routine));
        for (int i = 0; i < 1000 && run.IsRunning(); ++i) {
            WorkerPool::Instance().WaitUntilIdle();
            Engine.Step();
        }
        return run.Outcome();
    }

private:
    Asset<Template> _stage;
    std::unique_ptr<server::GameServer> _server;

    template <class T>
    Handle<T> Require() {
        Handle<T> wnd = Shown<T>();
        if (!wnd) throw InvalidOperation(T::StaticInfo().Name + " is not open.");
        return wnd;
    }
};

}  // namespace game
