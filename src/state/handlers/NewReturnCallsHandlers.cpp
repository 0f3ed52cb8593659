#include "protocol/NewReturnCalls.h"
#include "state/handlers/Handler.h"

namespace game {

// No manager keeps anything of a call event: its windows read the replies.
HANDLER(M2C_LoadNewReturnCallHandler, M2C_LoadNewReturnCall)
HANDLER(M2C_LoadNewReturnCallHelpHandler, M2C_LoadNewReturnCallHelp)
HANDLER(M2C_NewReturnCallFindPlayerHandler, M2C_NewReturnCallFindPlayer)
HANDLER(M2C_CreateNewReturnCallLinkHandler, M2C_CreateNewReturnCallLink)
HANDLER(M2C_ConfirmNewReturnCallLinkHandler, M2C_ConfirmNewReturnCallLink)
HANDLER(M2C_RejectNewReturnCallLinkHandler, M2C_RejectNewReturnCallLink)
HANDLER(M2C_HelpNewReturnCallLinkHandler, M2C_HelpNewReturnCallLink)

}  // namespace game
