#include "app/Doors.h"
#include "core/Game.h"
#include "engine/Run.h"
#include "engine/platform/Application.h"
#include "engine/platform/Platform.h"
#include "engine/render/Stage.h"
#include "libs/utilities/CommandLineArgs.h"
#include "libs/utilities/Types.h"
#include "server/Deployment.h"

using namespace game;

namespace {

/// What stands behind an option; null without it.
Text OptionOf(std::string_view name) {
    const Array<Text>& args = CommandLineArgs::Environment().Args();
    int32_t at = args.IndexOf(name);
    return at >= 0 && static_cast<uint32_t>(at) + 1 < args.Count() ? args[static_cast<size_t>(at) + 1] : Text();
}

template <class T>
T NumberOf(std::string_view name, T otherwise) {
    T value;
    return TryParse(OptionOf(name), value) ? value : otherwise;
}

/// Saves what a player sees after some seconds, and ends the program.
class ScreenshotTaker final : public Component {
    COMPONENT(ScreenshotTaker)

public:
    static inline bool HasFailed = false;

protected:
    Routine OnStart() override {
        co_await RealSeconds {NumberOf("--after", 3.0)};
        Text file = OptionOf("--screenshot");
        HasFailed = !Capture().Save(file);
        if (HasFailed) Log::Error("The picture cannot be written: " + file);
        Application::Quit();
    }
};
COMPONENT_FIELDS(ScreenshotTaker)

void LoadFirstScene() {
    World::LoadScene("Scene/Splash");
    if (OptionOf("--screenshot").IsNull()) return;
    Handle<SceneObject> taker = World::Make("Screenshot");
    taker->KeepAcrossScenes();
    taker->Add<ScreenshotTaker>();
}

}  // namespace

int main() {
    // A development build brings its own servers.
    std::optional<server::Deployment> deployment;
    if (Text packed = OptionOf("--serve"); !packed.IsNull()) {
        Platform::Settings().ShippedData = Platform::UserData() + "/deployment";
        deployment.emplace(packed, Platform::ShippedData(), server::GameServerOptions {.SaveFile = Platform::UserData() + "/player.records"});
    }
    ConnectDoors();
    Application::BeforeFirstScene(&Game::BeforeSceneLoad);
    const float width = NumberOf("--width", 1280.0f), height = NumberOf("--height", 720.0f);
    Run({.Title = "Lindenhall", .Size = {width, height}, .IsShown = OptionOf("--screenshot").IsNull()}, &LoadFirstScene);
    Game::Clear();
    return ScreenshotTaker::HasFailed;
}
