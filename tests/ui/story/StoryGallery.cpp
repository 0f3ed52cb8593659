#include "engine/input/InputQueue.h"
#include "tests/client/Gallery.h"
#include "ui/story/DialogLoadScreen.h"
#include "ui/story/DialogScreen.h"

using namespace game;

namespace {

constexpr uint32_t kOpening = 65001, kRehearsal = 1, kFifthNote = 10207;

/// Reads a story up to these words, and takes the first of all choices.
void ReadUntil(GalleryClient& client, uint32_t group, const Text& words) {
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
    ReadUntil(client, kOpening, "Welcome to");
}

GALLERY(DialogScreen_Narration) {
    ReadUntil(client, kOpening, "That autumn");
}

GALLERY(DialogScreen_Title) {
    ReadUntil(client, kOpening, "Prologue");
}

GALLERY(DialogScreen_Choice) {
    ReadUntil(client, kOpening, "wet socks");
}

GALLERY(DialogScreen_Head) {
    ReadUntil(client, kRehearsal, "Places, everyone");
}

GALLERY(DialogScreen_Near) {
    ReadUntil(client, kRehearsal, "five more minutes");
}

GALLERY(DialogScreen_Picture) {
    ReadUntil(client, kRehearsal, "Above the clouds");
}

GALLERY(DialogScreen_Short) {
    ReadUntil(client, kFifthNote, "My mother sang");
}

GALLERY(DialogScreen_Backlog) {
    ReadUntil(client, kOpening, "Welcome to");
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
    ReadUntil(client, kRehearsal, "sun comes out");
    client.Click<DialogScreen>("_playNextDialogBtn");
    film(3, 0.3);
    client.PassUntil([&] { return client.Sees("Above the clouds"); }, 2);
    for (int line = 0; line < 2; ++line) client.Pass(1), client.Click<DialogScreen>("_playNextDialogBtn");
    film(2, 0.2);
}
