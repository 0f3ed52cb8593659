#include "app/SystemMessage.h"

#include "engine/Run.h"
#include "engine/input/Keys.h"
#include "engine/platform/Application.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/template/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

#include <iostream>

namespace game {

namespace {

constexpr uint32_t kQuit = 13, kOk = 14;

// These use neither the theme nor a picture, which may be what is damaged.
constexpr std::string_view kWindow = R"(
<Canvas>
  <Image stretch="all" color="#2A3152"/>
  <Label name="Message" stretch="all" inset="70 150 70 40" fontSize="34" markup="false"/>
  <Row name="Buttons" at="bottom" stretch="width" pos="0 50" size="0 76" spacing="40" align="center"/>
</Canvas>)";
constexpr std::string_view kButton = R"(
<Button size="340 76" color="#F3B65B"><Label name="Caption" stretch="all" color="#2A3152" fontSize="34"/></Button>)";

/// The system's language, since the player's choice may lie in files that cannot be read.
Text LanguageKey() {
    const Text language = Platform::Language();
    if (language.StartsWith("zh")) return "tw";
    return language.StartsWith("ja") ? Text("jp") : Text("en");
}

/// Return and Escape press the first button, which changes nothing.
Routine PressByKeys(Handle<Button> first) {
    co_await Until {[] { return Keys::WentUp(Key::Enter) || Keys::WentUp(Key::KeypadEnter) || Keys::BackWentUp(); }};
    first->Click.Raise();
}

}  // namespace

SystemMessage::SystemMessage(const Text& packed, bool hasWindow) : _hasWindow(hasWindow) {
    if (packed.IsEmpty()) return;
    // Now, since a later message may be that the files are gone.
    _isRead = Guard("SystemMessage", "Read", [&] {
        XmlLoad load = _texts.LoadFromXmlFilesWithoutCallFinished();
        for (LoadXmlFileStep step; load.Next(step);) {
            step.LoadXml(AsText(ReadFile(Format("{0}/Resources/LocalSetting/{1}/{2}", packed, LanguageKey(), step.FileName))));
        }
    });
}

void SystemMessage::Tell(Id message, const Text& reason) const {
    Show(TextOf(message, reason), {TextOf(kOk, "OK")});
}

bool SystemMessage::Ask(Id question, const Text& reason, Id yes) const {
    return Show(TextOf(question, reason), {TextOf(kQuit), TextOf(yes)}) == 1;
}

std::optional<size_t> SystemMessage::Show(const Text& message, const Array<Text>& buttons) const {
    std::cerr << message << '\n';
    std::optional<size_t> chosen;
    if (!_hasWindow) return chosen;
    // The system's own message boxes need fonts or programs that many systems lack, and then show nothing.
    const Owner owner;
    const auto open = [&] {
        SceneObject& window = *Duplicate<SceneObject>(Template::Parse(kWindow));
        window.Child("Message")->Get<Label>()->text = message;
        for (size_t i = 0; i < buttons.Count(); ++i) {
            const Handle<Button> button = Duplicate<Button>(Template::Parse(kButton), window.Child("Buttons"));
            button->Object().Child("Caption")->Get<Label>()->text = buttons[i];
            button->Click.Add({&owner, [&chosen, i] {
                chosen = i;
                Application::Quit();
            }});
            if (i == 0) button->Start(PressByKeys(button));
        }
    };
    Guard("SystemMessage", "Show", [&] { engine::Run({.Title = Platform::ProductName(), .Size = {800, 450}}, {&owner, open}); });
    return chosen;
}

Text SystemMessage::TextOf(uint32_t id, const Text& reason) const {
    return _isRead ? _texts.Format(id, reason) : reason;
}

}  // namespace game
