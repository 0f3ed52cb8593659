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
    // The load messages need the clock. A resume repeats this reply, with the time of the login on some servers, so that never sets it
    // back.
    if (GData::ServerTime() < recv.ServerTime) GData::SetServerTime(recv.ServerTime);
    if ((recv.Data ? recv.Data->UniqueId : Guid()) != Service<Character>().AccountId()) ForgetPlayer();
    Service<Character>().Initialize(recv.Data);
    // What was set before the login, when there was no account, is this player's.
    if (recv.Data) Prefs::Move(Guid().ToText(), recv.Data->UniqueId.ToText());
    // The reply to a resume has brought them already.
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
