#include "core/alerts/AskToRetry.h"

#include "core/Tables.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "engine/platform/Application.h"
#include "settings/Captions.h"

namespace game {

Routine AskToRetry(Text question, Text again, Text quit) {
    auto alert = AlertYesNoWnd::Create({}, question, again, quit, {}, &Application::Quit, {});
    const EscapeManager::Entry back {Action<>()};  // nobody quits by mistake
    co_await Until {[alert] { return !alert && !Application::IsQuitting(); }};
}

Routine AskToRetry(Text question) {
    constexpr uint32_t kQuit = 3008;
    return AskToRetry(std::move(question), GetString(TextId("Loading.TryAgain")), GetString(kQuit));
}

}  // namespace game
