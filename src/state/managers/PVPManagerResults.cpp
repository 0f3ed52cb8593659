/*
 * Turns the results of PVP replies into alerts. A check returns true once it has raised an alert,
 * so the caller stops there, and false when the reply succeeded. A reply may carry the result of
 * loading the player as well as its own; the load result is judged first. Refusals that may show
 * the season's opening time, or whose text must reach a callback, are worded in the helpers here,
 * while the other replies use static tables of texts.
 */
#include "core/GameTime.h"
#include "core/Tables.h"
#include "core/alerts/AlertWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/PVP.h"
#include "state/managers/PVPManager.h"

namespace game {

namespace {

Text WithOpenTime(uint32_t text, const PVPOpenData& season) {
    return FormatString(text, GameTimeText(season.OpenTime));
}

// The season may be null, and then the two refusals that print its opening time fall through to
// the bare name of the result, as does a result without a text of its own.
Text RefusalText(LoadPVPPlayerResult result, const Ref<PVPOpenData>& season) {
    using enum LoadPVPPlayerResult;
    if (result == Load_Db_Fail) return GetString(16501);
    if (result == PVP_Enter_NoOpen) return GetString(16502);
    if (result == PVP_OpenData_NoData) return GetString(16503);
    if (result == PVP_OpenData_WaitOpen && season) return WithOpenTime(16504, *season);
    if (result == PVP_OpenData_Calculate && season) return WithOpenTime(16505, *season);
    return NameOf(result);
}

Text RefusalText(M2C_OpenWndLoadPVP::ResultType result) {
    using enum M2C_OpenWndLoadPVP::ResultType;
    if (result == Load_Db_Fail) return GetString(16511);
    if (result == Account_Not_Find) return GetString(16512);
    return NameOf(result);
}

// The lambda captures by value: both parameters are references, and the callers here pass a
// temporary text that is gone once this function returns.
void Tell(const Text& refusal, const Action<Text>& errorCallBack) {
    AlertWnd::Create({}, refusal, {}, Action<>::Around(errorCallBack, [=] { errorCallBack(refusal); }));
}

}  // namespace

bool PVPManager::CheckShowError(LoadPVPPlayerResult result, const Ref<PVPOpenData>& openData, const Action<Text>& errorCallBack) {
    if (result == LoadPVPPlayerResult::Success) return false;
    Tell(RefusalText(result, openData), errorCallBack);
    return true;
}

bool PVPManager::CheckShowError(const Ref<M2C_OpenWndLoadPVP>& recv, const Action<Text>& errorCallBack) {
    // A failed load ends the check, so `Result` is not looked at and one reply raises one alert at
    // most.
    if (CheckShowError(recv->LoadPlayerResult, recv->OpenData, errorCallBack)) return true;
    if (recv->Result == M2C_OpenWndLoadPVP::ResultType::Success) return false;
    Tell(RefusalText(recv->Result), errorCallBack);
    return true;
}

bool PVPManager::CheckShowError(const Ref<M2C_PVPEditTeam>& recv) {
    static const ResultTexts<M2C_PVPEditTeam> texts {Run(M2C_PVPEditTeam::ResultType::Load_Db_Fail, 13271, 14)};
    // The table is asked only if the player was loaded, since `||` stops at the first refusal
    // shown.
    return CheckShowError(recv->LoadPlayerResult, recv->OpenData) || texts.ShowError(recv);
}

bool PVPManager::CheckShowError(const Ref<M2C_GetPVPReport>& recv) {
    static const ResultTexts<M2C_GetPVPReport> texts {Run(M2C_GetPVPReport::ResultType::Load_Db_Fail, 16521, 1)};
    return texts.ShowError(recv);
}

bool PVPManager::CheckShowError(const Ref<M2C_PVPRankingLoad>& recv) {
    static const ResultTexts<M2C_PVPRankingLoad> texts {Run(M2C_PVPRankingLoad::ResultType::Load_Db_Fail, 17901, 3)};
    return texts.ShowError(recv);
}

}  // namespace game
