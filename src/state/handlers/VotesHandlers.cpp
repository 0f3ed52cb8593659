#include "protocol/Votes.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountChargeManager.h"
#include "state/managers/CoinManager.h"
#include "state/managers/CreateItemHandle.h"
#include "state/managers/VoteManager.h"

namespace game {

HANDLER(M2C_LoadVote, Always, Apply(&VoteManager::LoadData, &M2C_LoadVote::Datas))
HANDLER(M2C_VoteFavor, Succeeded, Apply(&VoteManager::UpdateData, &M2C_VoteFavor::VoteDatas))
HANDLER(M2C_VoteTarget, Succeeded, Apply(&VoteManager::UpdateData, &M2C_VoteTarget::VoteDatas),
        Apply(&CoinManager::UpdateData, &M2C_VoteTarget::UpdateCoin),
        Apply(&AccountChargeManager::UpdateData, &M2C_VoteTarget::UpdateCharges),
        Apply(&CreateItemHandle::UpdateData, &M2C_VoteTarget::CreateItemUpdateData))
HANDLER(M2C_VoteLoadRanking)
HANDLER(M2C_VoteLoadPlayerRanking)

}  // namespace game
