#include "engine/assets/Hash128.h"
#include "engine/input/InputQueue.h"
#include "engine/render/Stage.h"
#include "engine/ui/Button.h"
#include "tests/ui/story/Theater.h"

using namespace game;

/// OpenSSL must begin before the workers that use it, or it ends before them and what they hold counts as a leak.
extern "C" int LLVMFuzzerInitialize(int*, char***) {
    Hash128::Of({});
    return 0;
}

/// The input is both files of a script. It is read, and played by a player whose every move comes from its hash.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static auto& stage = *new EmptyStage;
    static auto& theater = *new Theater(stage);
    const std::string_view xml(reinterpret_cast<const char*>(data), size);
    DialogSettingContext script;
    script.LoadShowSetting(Theater::File(xml));
    script.LoadTextSetting(Theater::File(xml));
    DialogLoadScreen::GetDialogLoadInfo(server::SampleTables(), DialogLoadScreen::InitDialogTypePath(), script.GetNeedResourceInfo());

    DialogScreen::DialogAuto.Set(0);
    Handle<DialogScreen> screen = theater.Play(std::move(script));
    uint64_t chance = TextHash()(xml);
    auto draw = [&](uint32_t below) { return ((chance = chance * 6364136223846793005 + 1442695040888963407) >> 33) % below; };
    for (int move = 0; screen && move < 16; ++move) {
        stage.Engine.Step(4, 0.2);
        if (!screen) break;
        const Array<Handle<Button>> buttons = screen->Object().AllBelow<Button>();
        if (Handle<Button> button = buttons[draw(buttons.Count())]; draw(2) && button->Object().Name() != "_setBtn") {
            button->Click.Raise();
        } else {
            PostInput({InputEvent::Wheel, Key::None, 0, {0, -1}, {}});
        }
        if (draw(16) == 0) Capture();
    }
    if (screen) screen->ExitDialogScreen();
    stage.Engine.Step();

    if (Array<Text> errors = stage.TakeErrors(); !errors.IsEmpty()) throw InvalidOperation(errors[0]);
    if (Clock::Scale() != 1 || GData::EscapeManager->Lock) throw InvalidOperation("The story has not given everything back.");
    stage.Engine.TakeSounds();
    return 0;
}
