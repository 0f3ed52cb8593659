#include "protocol/NewReturnCalls.h"
#include "state/handlers/Handler.h"

namespace game {

// No manager keeps anything of a call event: its windows read the replies.
HANDLER(M2C_LoadNewReturnCall)
HANDLER(M2C_LoadNewReturnCallHelp)
HANDLER(M2C_NewReturnCallFindPlayer)
HANDLER(M2C_CreateNewReturnCallLink)
HANDLER(M2C_ConfirmNewReturnCallLink)
HANDLER(M2C_RejectNewReturnCallLink)
HANDLER(M2C_HelpNewReturnCallLink)

}  // namespace game
