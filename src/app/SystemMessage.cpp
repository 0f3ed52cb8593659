#include "app/SystemMessage.h"

#include "core/LocalSettingContext.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Window.h"

#include <iostream>

namespace game {

namespace {

constexpr uint32_t kQuit = 13, kOk = 14;

/// That of the system, since the player's choice may be in the files that cannot be read.
Text LanguageKey() {
    const Text language = Platform::Language();
    if (language.StartsWith("zh")) return "tw";
    return language.StartsWith("ja") ? Text("jp") : Text("en");
}

}  // namespace

SystemMessage::SystemMessage(const Text& packed, bool hasWindow) : _packed(packed), _hasWindow(hasWindow) {}

void SystemMessage::Tell(Id message, const Text& reason) const {
    Show(Say(message, reason), {Say(kOk)});
}

bool SystemMessage::Ask(Id question, const Text& reason, Id yes) const {
    return Show(Say(question, reason), {Say(kQuit), Say(yes)}) == 1;
}

std::optional<size_t> SystemMessage::Show(const Text& message, const Array<Text>& buttons) const {
    std::cerr << message << '\n';
    return _hasWindow ? engine::Window::Ask(Platform::ProductName(), message, buttons) : std::nullopt;
}

Text SystemMessage::Say(uint32_t id, const Text& reason) const {
    static LocalSettingContext texts;
    static const bool isRead = Guard("SystemMessage", "Say", [&] {
        XmlLoad load = texts.LoadFromXmlFilesWithoutCallFinished();
        for (LoadXmlFileStep step; load.Next(step);) {
            step.LoadXml(AsText(ReadFile(Format("{0}/Resources/LocalSetting/{1}/{2}", _packed, LanguageKey(), step.FileName))));
        }
    });
    return isRead ? texts.Format(id, reason) : reason;
}

}  // namespace game
