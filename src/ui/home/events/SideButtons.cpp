/*
 * Runs three side buttons of the home window, each with its own rule for when it is shown and when
 * its badge is lit. `SetData` applies both rules to the current server time. The clicks of the
 * first two look up the running event again instead of keeping one, so a press after the event has
 * ended opens nothing.
 */
#include "ui/home/events/SideButtons.h"

#include "core/Widgets.h"
#include "rules/asmr/ASMRRows.h"
#include "rules/events/CumulativeStoredRows.h"
#include "rules/events/WinningStreakProcess.h"
#include "rules/passes/MonthlyActivityRows.h"
#include "settings/ParameterSetting.h"
#include "settings/RowSearch.h"
#include "state/managers/BannerManager.h"
#include "state/managers/CumulativeStoredManager.h"
#include "state/managers/WinningStreakManager.h"
#include "ui/asmr/ASMRFacts.h"
#include "ui/asmr/ASMRWnd.h"
#include "ui/events/games/CumulativeStoreAwardWnd.h"
#include "ui/events/streak/MoraEventWnd.h"
#include "ui/home/events/Passes.h"
#include "ui/shared/ways/BannerRouter.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(MainWnd::正月猜拳Obj, _正月猜拳Btn, _正月猜拳Tip, _正月猜拳ForecastObj, _正月猜拳TimeArea, _正月猜拳Time)
COMPONENT_FIELDS(MainWnd::累計儲值Obj, _enable, _btn, _tip)
COMPONENT_FIELDS(MainWnd::AsmrObj, _btn, _tip)

namespace {

constexpr uint32_t kBeginsIn = 31034;

// The first top-up banner whose time window holds the server time decides. If its id leads to no
// group the result is null, and later banners aren't tried.
Row<CumulativeStoredGroupSetting> RunningTopUp() {
    for (const Ref<BannerActivityListData>& banner : Service<BannerManager>().ActivityListDatas()) {
        if (banner->GoTo != BannerActivityListData::GoToType::累計儲值) continue;
        if (!InWindow(GData::ServerTime(), banner->StartTime, banner->EndTime, Bounds::Literal)) continue;
        return Tables().CumulativeStoredGroups.Find(BannerRouter::IdOf(*banner).value_or(0));
    }
    return {};
}

}  // namespace

void MainWnd::正月猜拳Obj::OnCreated() {
    _正月猜拳Btn->Click.Add([] {
        if (auto running = Service<WinningStreakManager>().GetRuningData(GData::ServerTime())) MoraEventWnd::Create(running->Id);
    });
}

void MainWnd::正月猜拳Obj::SetData() {
    const DateTime now = GData::ServerTime();
    Ref<WinningStreakData> event = Service<WinningStreakManager>().GetRuningData(now);
    Show(static_cast<bool>(event));
    if (!event) return;
    _正月猜拳Tip->Show(HasTip(event, Service<WinningStreakManager>().GetPlayerData(event->Id), now));
    _正月猜拳ForecastObj->Show(WinningStreakProcess::IsSameDay(event->ForecastTime, now));
    // The event can be returned before it starts. Until then, the start moment included, the
    // button counts down to it; afterwards the time area stays hidden.
    _正月猜拳TimeArea->Show(now <= event->StartTime);
    if (now > event->StartTime) return;
    Countdown::Start(_正月猜拳Time, event->StartTime, {.Seconds = kUnderAMinute, .Around = GetString(kBeginsIn), .Over = ""},
                     {this, [this] { _正月猜拳TimeArea->Hide(); }});
}

bool MainWnd::正月猜拳Obj::HasTip(const Ref<WinningStreakData>& event, const Ref<WinningStreakPlayerData>& player, DateTime utcNow) {
    // A player without a record counts as not having played.
    const bool hasPlayed = player && !WinningStreakProcess::CheckNext(utcNow, player->ThisWinLoseUpdateTime, 0);
    // The first running day is settled before the start and end times are looked at.
    if (WinningStreakManager::GetRuningDays(utcNow, event, 0) == 1) return !hasPlayed;
    if (utcNow <= event->StartTime || utcNow >= event->EndTime) return false;
    // While this number is above 0, the badge reminds the player to play. After that it is lit
    // only for an untaken forecast reward: the player must have made a forecast, and it must be on
    // a holder of the top streak.
    if (event->WinningStreakNumCal > 0) return !hasPlayed;
    return player && !player->ForecastId.IsEmpty() && !player->ForecastArardGet &&
           WinningStreakProcess::HoldsTopStreak(event->ForecastPlayerDatas, player->ForecastId);
}

void MainWnd::累計儲值Obj::OnCreated() {
    _btn->Click.Add([] {
        if (auto event = RunningTopUp()) CumulativeStoreAwardWnd::Create(event->Id);
    });
}

void MainWnd::累計儲值Obj::SetData() {
    // A disabled button is treated like one without an event, which leaves `waiting` empty and
    // hides it.
    const Row<CumulativeStoredGroupSetting> event = _enable ? RunningTopUp() : nullptr;
    const auto& stored = Service<CumulativeStoredManager>();
    const auto waiting = RowsWhere(Tables().CumulativeStoredRewardLists, [&](Row<CumulativeStoredRewardListSetting> reward) {
        // The event is tested first, so without one no reward is listed. That also lets the badge
        // check below use `event` unchecked, since it runs only for listed rewards.
        return event && reward->GroupId == event->ListGroupId && !stored.IsGetAward(event->Id, reward->Id);
    });
    Show(!waiting.IsEmpty());
    // With 500 stored and untaken rewards at 300 and 1000, the first lights the badge. Once it is
    // taken, the badge goes out, but the button stays for the second.
    _tip->Show(std::ranges::any_of(waiting, [&](auto reward) { return reward->Required <= stored.HaveAmount(event->Id); }));
}

void MainWnd::AsmrObj::OnCreated() {
    _btn->Click.Add([] { ASMRWnd::Create(0); });
}

void MainWnd::AsmrObj::SetData() {
    Show(GetParameter(ParameterDefine::ASMR_MainWnd_Open) >= 1);
    // A hidden button needs no badge, so the search through the dramas is skipped.
    if (!IsShown()) return;
    _tip->Show(std::ranges::any_of(Tables().ASMRItemSettings.All(), [](Row<ASMRItemSetting> drama) {
        // The drama itself must be open. Then either a waiting reward of its event or the chance
        // to unlock it is enough, and a drama without an event can still light the badge by the
        // second.
        return drama->IsOpen(GData::ServerTime()) &&
               (Passes::HasReward(Tables().MonthlyActivities.Find(drama->MonthlyActivityId)) || ASMRFacts::CanUnlock(*drama));
    }));
}

}  // namespace game
