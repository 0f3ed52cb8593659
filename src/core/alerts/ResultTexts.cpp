#include "core/alerts/ResultTexts.h"

#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertTexts.h"
#include "core/alerts/AlertWnd.h"

namespace game {

void Detail::ShowResult(const TypeInfo& type, int64_t code, std::span<const ResultText> texts, Others others,
                        std::span<const FormatArg> args) {
    Window::Outdate();  // a refusal mostly means that the window was out of date
    auto found = std::ranges::find(texts, code, &ResultText::Code);
    if (found != texts.end()) {
        if (found->Instead) return found->Instead();
        Text words = found->Words   ? found->Words()
                     : args.empty() ? GetString(found->Text)
                                    : FormatString(Tables().String, found->Text, args);
        if (found->Shown == As::Alert) AlertWnd::Create({}, words);
        if (found->Shown == As::Toast) AlertMessage::Create(words);
        return;
    }
    Text name = MemberName(type, code);
    switch (others) {
        case Others::MemberName: AlertWnd::Create({}, name); break;
        case Others::FormattedName: AlertWnd::Create({}, FormatString(kAlertFailure, name)); [[fallthrough]];
        case Others::Log: Log::Warning(Format("{0}: {1}", type.Name, name)); break;
        case Others::Nothing: break;
    }
}

}  // namespace game
