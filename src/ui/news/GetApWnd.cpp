/*
 * Lists the day's gifts of AP and lets the player take them. Schedule picks the day's gifts out of
 * stored JSON, and each row asks StateOf again every frame to set its masks. A click is first
 * checked here against the account limit and the AP cap, and only then sent to the server. A good
 * reply opens GetAPResultWnd and refreshes the rows. The row's FlagIndex identifies the gift both
 * in StateOf and in the request, so the order of the rows matters.
 */
#include "ui/news/GetApWnd.h"

#include "core/Ask.h"
#include "core/EnvironmentValue.h"
#include "core/GameTime.h"
#include "core/Widgets.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Account.h"
#include "rules/account/CharacterProcess.h"
#include "settings/ParameterSetting.h"
#include "state/StoredJson.h"
#include "state/managers/AccountExtensionManager.h"
#include "state/managers/FatigueManager.h"

namespace game {

namespace {

using DailyAPResult = M2C_GetDailyAP::ResultType;

constexpr uint32_t kTimeOfDay = 18002, kLimitedUntil = 18027;

bool IsLimited(DateTime& until) {
    return Service<AccountExtensionManager>().IsAccountLimit(AccountLimitType::DailyAP, GData::ServerTime(), until);
}

// Only the end time matters here, so the answer of IsLimited is dropped. The time is read afresh
// whenever the text is made.
Text LimitText() {
    DateTime until;
    IsLimited(until);
    return FormatString(kLimitedUntil, GameTimeText(until));
}

const ResultTexts<M2C_GetDailyAP> kGetDailyAP {
    Run(DailyAPResult::Load_Db_Fail, 18021, 5), {DailyAPResult::AccountLimit, &LimitText}, {DailyAPResult::DataError, 18026}};

}  // namespace

COMPONENT_FIELDS(GetAPObj, _getBtnMask, _getMask, _getTime, _getAmount)

void GetAPObj::ShowState() {
    const DailyAPResult state = GetApWnd::StateOf(_gift, FlagIndex());
    // A gift already taken shows both masks; one that cannot be taken for another reason shows
    // just the first.
    _getBtnMask->Show(state != DailyAPResult::Success);
    _getMask->Show(state == DailyAPResult::AlreadyGet);
}

void GetAPObj::SetData(const PlayerGetAPData& gift) {
    // Stored before ShowState, which reads _gift here and again on each frame.
    _gift = gift;
    ShowState();
    // GetTime holds hours and minutes as one decimal number: 1830 gives "18" and "30", and 905
    // gives "09" and "05".
    _getTime->text = FormatString(kTimeOfDay, Format("{0:00}", gift.GetTime / 100), Format("{0:00}", gift.GetTime % 100));
    _getAmount->text = Format("{0}", gift.GetAp);
}

COMPONENT_FIELDS(GetApWnd, _scroller, _cellTemplate)
const WindowSetup GetApWnd::Setup {.Template = "Assets/Bundles/GUI/GetApWnd/GetApWnd", .On = Layer::Front};

Ref<PlayerGetAPWithTime> GetApWnd::Schedule() {
    return FromStoredJson<PlayerGetAPCollection>(EnvironmentValue(EnvironmentVariableDefine::PlayerGetAPId))
        .GetPlayerGetAP(GData::ServerTime());
}

DailyAPResult GetApWnd::StateOf(const PlayerGetAPData& gift, int32_t flagIndex) {
    const auto& account = Service<AccountExtensionManager>();
    // The state is worked out from the account's current flags and the server's time. Nothing is
    // kept in the row, so a changed flag shows by the next frame.
    return CharacterProcess::CanGetAp(account.GetApFlag(), account.GetApFlagUpdateTime(), GData::ServerTime(), ResetTime(), gift,
                                      flagIndex);
}

void GetApWnd::Create() {
    Open<GetApWnd>();
}

void GetApWnd::SetData() {
    _getAPDatas.Init(_scroller, _cellTemplate, [](const PlayerGetAPData& gift, GetAPObj& row) { row.SetData(gift); });
    _getAPDatas.OnClick = {this, &GetApWnd::GetAPObjBack};
    ShowGifts();
}

void GetApWnd::ShowGifts() {
    const Ref<PlayerGetAPWithTime> today = Schedule();
    // A day without gifts gives null, which becomes an empty list.
    _getAPDatas.Update(today ? today->getApDatas : Array<PlayerGetAPData>());
}

void GetApWnd::GetAPObjBack(const PlayerGetAPData& gift, GetAPObj& row) {
    if (DateTime until; IsLimited(until)) return kGetDailyAP.Show(DailyAPResult::AccountLimit);
    // The gift must fit in whole. With a limit of 200 and a gift of 50, a player with 150 may take
    // it, but one with 151 is refused without a request.
    if (Service<FatigueManager>().NowAP() + gift.GetAp > GetParameter(ParameterDefine::Get_AP_Limit))
        return kGetDailyAP.Show(DailyAPResult::AP_Is_Full);
    Ask(this, New<C2M_GetDailyAP>({.flagIndex = row.FlagIndex()}), &GetApWnd::GetDailyAPRecv, _busy);
}

void GetApWnd::GetDailyAPRecv(Ref<M2C_GetDailyAP> reply) {
    if (kGetDailyAP.ShowError(reply)) return;
    // The old amount comes from the reply but the new one from FatigueManager, which must
    // therefore be up to date before this runs.
    GetAPResultWnd::Create(reply->OldAp, Service<FatigueManager>().NowAP());
    _getAPDatas.Refresh();
    Log::Info(Format("GetApFlag: {0}", Service<AccountExtensionManager>().GetApFlag()));
}

COMPONENT_FIELDS(GetAPResultWnd, _oldAp, _nowAp)
const WindowSetup GetAPResultWnd::Setup {.Template = "Assets/Bundles/GUI/GetApWnd/GetAPResultWnd", .On = Layer::Front};

void GetAPResultWnd::Create(int32_t oldAp, int32_t nowAp) {
    Open<GetAPResultWnd>(oldAp, nowAp);
}

void GetAPResultWnd::SetData(int32_t oldAp, int32_t nowAp) {
    _oldAp->text = Format("{0}", oldAp);
    _nowAp->text = Format("{0}", nowAp);
}

}  // namespace game
