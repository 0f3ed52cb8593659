#include "core/NotBuiltYet.h"

#include "core/PermanentControl.h"
#include "core/Tables.h"
#include "core/alerts/AlertMessage.h"
#include "settings/Captions.h"

namespace game {

void NotBuiltYet(const Text& name, const Action<>& end) {
    Log::Warning(name + " is not built yet.");
    if (const auto& control = GData::PermanentControl) {
        control->OutSoliderMask();
        control->CloseConnecting();
        // Like every window, it leaves the loading overlay closed and the back key free.
        AlertMessage::Create(GetString(Tables(), TextId("Kit.NotBuiltYet"), "This part of the game is still to come."));
    }
    end();
}

}  // namespace game
