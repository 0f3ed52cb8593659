#include "engine/Run.h"
#include "engine/platform/Application.h"
#include "engine/render/Stage.h"
#include "engine/scene/World.h"
#include "libs/utilities/CommandLineArgs.h"

using namespace engine;

namespace {

/// The file behind --screenshot; null without it.
Text ScreenshotFile() {
    const Array<Text>& args = CommandLineArgs::Environment().Args();
    int32_t at = args.IndexOf("--screenshot");
    return at >= 0 && static_cast<uint32_t>(at) + 1 < args.Count() ? args[static_cast<size_t>(at) + 1] : Text();
}

/// Saves what a player sees once everything has come to rest, and ends the program.
class ScreenshotTaker final : public Component {
    COMPONENT(ScreenshotTaker)

public:
    static inline bool HasFailed = false;

protected:
    Routine OnStart() override {
        co_await RealSeconds {1};
        HasFailed = !Capture().Save(ScreenshotFile());
        if (HasFailed) Log::Error("The picture cannot be written: " + ScreenshotFile());
        Application::Quit();
    }
};
COMPONENT_FIELDS(ScreenshotTaker)

void LoadFirstScene() {
    World::LoadScene("Scene/Start");
    if (ScreenshotFile().IsNull()) return;
    Handle<SceneObject> taker = World::Make("Screenshot");
    taker->KeepAcrossScenes();
    taker->Add<ScreenshotTaker>();
}

}  // namespace

int main() {
    Run({.Title = "Lindenhall", .IsShown = ScreenshotFile().IsNull()}, &LoadFirstScene);
    return ScreenshotTaker::HasFailed;
}
