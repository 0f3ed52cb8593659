#pragma once

#include "core/GData.h"
#include "core/Game.h"
#include "engine/assets/TextAsset.h"
#include "server/GameServer.h"
#include "tests/driver/Driver.h"
#include "tests/driver/SampleContent.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/story/DialogScreen.h"

namespace game {

/// Plays scripts that are no files, with the pictures and sounds of the sample's rehearsal. For tests, the fuzz target and the benchmark.
class Theater : public Owner {
public:
    static constexpr uint32_t kRehearsal = 1;

    Text PlayerName = "Mia";
    int Ends = 0;
    Action<> Ended;

    explicit Theater(Driver& driver) : _driver(driver) { driver.Await(Load()); }

    const DialogSettingContext& Rehearsal() const { return _rehearsal; }

    DialogInfo InfoFor(DialogSettingContext script) {
        return {.Settings = std::make_shared<DialogSettingContext>(std::move(script)),
                .ResourceManager = _resources,
                .AudioManager = Service<AudioManager>(),
                .PlayerName = PlayerName,
                .SetFinishAction = [](Handle<DialogScreen> screen) { screen->StartShow(); },
                .FinishAction = {this, [this] { ++Ends, Ended(); }},
                .CameraOverlayIndex = 1};
    }

    Handle<DialogScreen> NewScreen() const { return Duplicate<DialogScreen>(_screen); }

    /// Starts a script and runs its first step.
    Handle<DialogScreen> Play(DialogSettingContext script) {
        Handle<DialogScreen> screen = NewScreen();
        screen->DialogInfo = InfoFor(std::move(script));
        _driver.Engine.Step();
        return screen;
    }

    static Asset<TextAsset> File(std::string_view xml) { return std::make_shared<TextAsset>(Bytes(xml.begin(), xml.end())); }
    /// One of the two files of a sample story: "dialog_show" or "dialog_text".
    static Asset<TextAsset> FileOf(uint32_t group, std::string_view name, const Text& language = "en") {
        auto file = SampleContent(Format("Assets/DialogXml/{0}/{1}/{2}.xml", language, group, name));
        return File(AsText(file->Read(0)));
    }

private:
    Driver& _driver;
    DialogSettingContext _rehearsal;
    Asset<Template> _screen;
    std::shared_ptr<DialogResourceManager> _resources = std::make_shared<DialogResourceManager>();

    Routine Load() {
        _rehearsal.LoadShowSetting(FileOf(kRehearsal, "dialog_show"));
        _rehearsal.LoadTextSetting(FileOf(kRehearsal, "dialog_text"));
        _screen = (co_await AssetLoader::LoadAsync<Template>(DialogLoadScreen::ScreenPath)).GetAsset();

        const DialogNeedResourceInfo need = _rehearsal.GetNeedResourceInfo();
        const auto paths = DialogLoadScreen::InitDialogTypePath();
        LoadResourceManager loader(4);
        bool isLoaded = false;
        loader.Load(GData::RoutineHost, DialogLoadScreen::GetDialogLoadInfo(server::SampleTables(), paths, need),
                    {this, [&] { isLoaded = true; }}, {});
        co_await Until {[&] { return isLoaded; }};
        DialogLoadScreen::SetResourceManager(server::SampleTables(), loader, need, *_resources, paths);
    }
};

/// A driver with nothing but the canvases and the sample's assets.
struct EmptyStage : Driver {
    EmptyStage() : Driver(server::kSampleTime) { SetStage(); }
};

inline DialogShowSetting StepOf(uint32_t id, ShowType kind, Array<Text> p = {}, float delay = 0) {
    p.Resize(10);
    return {id, kind, p[0], p[1], p[2], p[3], p[4], p[5], p[6], p[7], p[8], p[9], delay};
}

}  // namespace game
