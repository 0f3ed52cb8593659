#include "core/language/LanguageController.h"
#include "engine/input/InputQueue.h"
#include "tests/client/Gallery.h"
#include "tests/ui/story/Theater.h"
#include "ui/story/RubyText.h"

using namespace game;

namespace {

constexpr uint32_t kOpening = 65001, kRehearsal = 1, kSaltyRain = 10108;

/// A text of a story's script as the player reads it.
Text WordsOf(uint32_t group, uint32_t text) {
    DialogSettingContext script;
    script.LoadTextSetting(Theater::FileOf(group, "dialog_text", LanguageController::LanguageKey()));
    return RubyText::Parse(script.GetText(text)).Main;
}

/// Reads a story up to this text, and takes the first of all choices.
void ReadUntil(GalleryClient& client, uint32_t group, uint32_t text) {
    const Text words = WordsOf(group, text);
    DialogLoadScreen::Create(group);
    client.PassUntil([] { return bool(World::FindFirst<DialogScreen>()); }, 10);
    for (int turns = 0; turns < 200; ++turns) {
        client.Engine.Step(4, 0.25);
        if (client.Sees(words)) break;
        if (Handle<SceneObject> choice = World::FindNamed("_clickButton")) client.Press(choice);
        PostInput({InputEvent::Wheel, Key::None, 0, {0, -1}, {}});
    }
    client.Pass(0.5);
}

}  // namespace

GALLERY_PAGE(DialogLoadScreen) {
    DialogLoadScreen::Create(kOpening);
    client.Engine.Step(8);
    World::FindFirst<DialogLoadScreen>()->StopRoutines();
}

GALLERY(DialogScreen) {
    ReadUntil(client, kOpening, 81);
}

GALLERY(DialogScreen_Narration) {
    ReadUntil(client, kOpening, 11);
}

GALLERY(DialogScreen_Title) {
    ReadUntil(client, kOpening, 62);
}

GALLERY(DialogScreen_Choice) {
    ReadUntil(client, kOpening, 94);
}

GALLERY(DialogScreen_Head) {
    ReadUntil(client, kRehearsal, 21);
}

GALLERY(DialogScreen_Near) {
    ReadUntil(client, kRehearsal, 51);
}

GALLERY(DialogScreen_Picture) {
    ReadUntil(client, kRehearsal, 201);
}

GALLERY(DialogScreen_Short) {
    ReadUntil(client, kSaltyRain, 3);
}

// The ruby above the words is smaller than other text may be.
GALLERY(DialogScreen_Backlog, .Except = {"_talkContent"}) {
    ReadUntil(client, kOpening, 81);
    client.Click<DialogScreen>("_openLogBtn");
}

GALLERY_PAGE(StoryMoods, .Size = {1280, 720}) {
    Text moods;
    for (const auto& [kind, path] : DialogLoadScreen::InitDialogTypePath().EmoticonsToPath) {
        moods += Format(R"(<Object><Include template="{0}" pos="40 -50"/></Object>)", path);
    }
    client.Show(R"(<Grid inset="60" cell="140 160">)" + moods + "</Grid>");
    client.Pass(0.5);
}

GALLERY_PAGE(StoryTransitions, .Size = {1280, 720}) {
    auto film = [&](int frames, double seconds) {
        for (int i = 0; i < frames; ++i) client.Pass(seconds), client.Frame();
    };
    DialogLoadScreen::Create(kRehearsal);
    client.PassUntil([] { return bool(World::FindFirst<DialogScreen>()); }, 10);
    film(3, 0.25);
    World::FindFirst<DialogScreen>()->ExitDialogScreen();
    ReadUntil(client, kRehearsal, 111);
    client.Click<DialogScreen>("_playNextDialogBtn");
    film(3, 0.3);
    client.PassUntil([&] { return client.Sees(WordsOf(kRehearsal, 201)); }, 2);
    for (int line = 0; line < 2; ++line) client.Pass(1), client.Click<DialogScreen>("_playNextDialogBtn");
    film(2, 0.2);
}
