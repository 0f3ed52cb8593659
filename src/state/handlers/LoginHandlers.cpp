#include "core/GData.h"
#include "core/LogManager.h"
#include "core/alerts/AlertWnd.h"
#include "engine/prefs/Prefs.h"
#include "network/Network.h"
#include "protocol/Login.h"
#include "state/LoginData.h"
#include "state/handlers/Handler.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/Character.h"
#include "state/managers/GuideManager.h"
#include "state/managers/HeroManager.h"
#include "state/managers/TeamManager.h"

namespace game {

namespace {

constexpr uint32_t kNoServerTimeText = 1018, kDisconnectedText = 4029;

void LogIn(const M2C_ClientLogin& recv) {
    // The handlers of the load messages need the clock. Some servers repeat this reply at a resume with the time of the login, which must
    // not set the clock back.
    if (GData::ServerTime() < recv.ServerTime) GData::SetServerTime(recv.ServerTime);
    const Guid accountId = recv.Data ? recv.Data->UniqueId : Guid();
    if (accountId != Service<Character>().AccountId()) ForgetPlayer();
    Service<Character>().Initialize(recv.Data);
    // Settings made before the login are kept under the empty account id. They become this player's.
    if (recv.Data) Prefs::Move(Guid().ToText(), accountId.ToText());
    // The reply to a resume has already brought these results.
    if (recv.ResultData && !Service<Network>().IsResuming()) ApplyLoginResult(*recv.ResultData);
}

void ReturnToTitle(const M2C_Disconnect& recv) {
    LogManager::LogFormat("Handle M2C_Disconnect Reason: {0}", recv.Reason);
    Service<Network>().EndSession(kDisconnectedText);
}

void SetClock(const M2C_GetServerTime& recv) {
    if (recv.Result == M2C_GetServerTime::ResultType::Success) return GData::SetServerTime(recv.ServerTime);
    AlertWnd::Create(kNoServerTimeText);
}

void NoteNewTables(const M2C_ReloadXML&) {
    Service<Character>().ReloadXML = true;
}

}  // namespace

HANDLER(M2C_ClientLogin,
        When(&M2C_ClientLogin::Result, ClientLoginResult::Success, ClientLoginResult::SuccessNew, ClientLoginResult::SuccessTaking), LogIn)
HANDLER(M2C_CreateRole, Succeeded, Apply<Character>(&Character::UpdateData, &M2C_CreateRole::UpdateAccount),
        Apply<AccountExtensionManager>(&AccountExtensionManager::UpdateData, &M2C_CreateRole::AccountExtension),
        Apply(&GuideManager::UpdateData, &M2C_CreateRole::UpdateGuide), Apply(&HeroManager::UpdateHero, &M2C_CreateRole::UpdateHeros),
        Apply<TeamManager>(&TeamManager::UpdateData, &M2C_CreateRole::UpdateTeam))
HANDLER(M2C_Disconnect, Always, ReturnToTitle)
HANDLER(M2C_GetServerTime, Always, SetClock)
HANDLER(M2C_ReloadXML, Always, NoteNewTables)

}  // namespace game
