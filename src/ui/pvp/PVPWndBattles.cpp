// Fights against the rivals, those that are skipped, and replays.

#include "core/Ask.h"
#include "core/LogManager.h"
#include "core/Widgets.h"
#include "core/alerts/AlertMessage.h"
#include "core/alerts/AlertWnd.h"
#include "core/prefs/PlayerPrefsManager.h"
#include "engine/platform/Screen.h"
#include "engine/render/Stage.h"
#include "protocol/Battles.h"
#include "protocol/PVP.h"
#include "rules/pvp/PVPRows.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/ItemManager.h"
#include "ui/pvp/PVPWnd.h"
#include "ui/pvp/reports/PVPSkipWnds.h"
#include "ui/pvp/reports/PVPVsListWnd.h"
#include "ui/pvp/rivals/PVPRival3v3TeamWnd.h"
#include "ui/shared/battle/StartBattle.h"
#include "ui/team/HPEditTeamWnd.h"

namespace game {

using EndResult = M2C_BattleEnd::ResultType;

namespace {

constexpr uint32_t kNoTries = 16225, kUpdated = 16226;

Ref<C2M_BattleEnd> SkipToTheEnd() {
    return New<C2M_BattleEnd>({.Kind = BattleKind::PVP, .IsSkip = true});
}

Text RefusalText(EndResult result) {
    if (result == EndResult::Runing) LogManager::LogWarning("Battle Result Error. Runing");
    return BattleExtensions::ToMessage(result);
}

}  // namespace

void PVPWnd::RivalObjBack(Guid rivalId) {
    const auto found = std::ranges::find_if(_rivals, [&](const Ref<PVPRivalData>& rival) { return rival->AccountId == rivalId; });
    if (found == _rivals.end()) return;
    const Ref<PVPRivalData> rival = *found;
    if (_own.Set->BattleType != PVPBattleType::_3v3) return EditAtkTeam(rival);
    PVPRival3v3TeamWnd::Create(_own, rival, {this, [this, rival] { EditAtkTeam(rival); }});
}

void PVPWnd::EditAtkTeam(Ref<PVPRivalData> rival) {
    HPEditTeamWnd::CreateForPVP(_own.Set->Id, _own.Player, rival, {}, {this, &PVPWnd::PVPGoBattle});
}

Ref<C2M_CreateBattle> PVPWnd::BattleAgainst(const Guid& rivalId) const {
    const bool isHere = std::ranges::any_of(_rivals, [&](const Ref<PVPRivalData>& rival) { return rival->AccountId == rivalId; });
    if (!_own.Player || !isHere) return nullptr;
    // The server counts the rivals from 1, in the order of the player's record.
    uint32_t number = 0;
    for (uint32_t i = 0; i < _own.Player->Rivals.Count(); ++i) {
        if (_own.Player->Rivals[i] == rivalId) number = i + 1;
    }
    if (number == 0) return nullptr;
    return New<C2M_CreateBattle>({.Kind = BattleKind::PVP, .Parameter1 = number, .Parameter2 = _own.Set->Id});
}

void PVPWnd::PVPGoBattle(Guid rivalId) {
    if (const Ref<C2M_CreateBattle> request = BattleAgainst(rivalId)) Ask(this, request, &PVPWnd::CreateBattleRecv, _busy);
}

void PVPWnd::CreateBattleRecv(Ref<M2C_CreateBattle> reply) {
    const bool isGranted = reply->Result == CreateBattleResultType::Success;
    if (!isGranted) _renewal.Start();  // the card may be out of date
    const bool skips =
        _own.Set->BattleType == PVPBattleType::_3v3 ? PlayerPrefsManager::IsPVP_3v3_Skip.Get() : PlayerPrefsManager::IsPVPSkip.Get();
    if (!isGranted || !skips) {
        StartBattle(reply, WayBack());  // tells a refusal, too
    } else if (!IsBattleOpen()) {
        Ask(this, SkipToTheEnd(), &PVPWnd::SkipBattleEnd, _busy);
    }
}

void PVPWnd::SkipBattleEnd(Ref<M2C_BattleEnd> reply) {
    const Action<> reload {this, &PVPWnd::Reload};
    if (reply->Result == EndResult::Win) return PVPSkipReport::Create(reply, reload);
    if (reply->Result == EndResult::Lose) return PVPSkipLoseShow::Create(reload);
    if (const Text refusal = RefusalText(reply->Result); !refusal.IsEmpty()) AlertWnd::Create({}, refusal);
}

// Skipping several battles.

void PVPWnd::SkipBtnClick() {
    const uint32_t itemId = _own.Set->BattleItemId;
    auto freeTimes = [this] { return PVPTimes::Of(_own.Set, _own.Player).Now; };
    if (freeTimes() == 0 && Service<ItemManager>().GetItemAmount(itemId) == 0) return AlertMessage::Create(GetString(kNoTries));
    auto skip = [this](int32_t toSkipTimes) { Start(SkipBattles(toSkipTimes)); };
    PVPSkipWnd::Create(itemId, {this, freeTimes}, /*useMax=*/true, {this, skip});
}

/// Each battle is against the last rival in the list, which changes after every battle. A player who goes back ends the run after the
/// battle that is under way. After a refusal an alert tells the reason, and then the results so far are shown.
Routine PVPWnd::SkipBattles(int32_t toSkipTimes) {
    const Busy::Hold busy = _busy.Take();
    RoutineHandle leaving = Start(AwaitLeaving());
    Array<PVPBattle> skipResults;
    Text refusal;
    for (; toSkipTimes > 0 && leaving.IsRunning(); --toSkipTimes) {
        const Ref<C2M_CreateBattle> request = _rivals.IsEmpty() ? nullptr : BattleAgainst(_rivals.Last()->AccountId);
        if (!request) break;
        const Ref<M2C_CreateBattle> begin = co_await Ask(request);
        if (!begin) break;
        refusal = BattleExtensions::ToMessage(begin->Result);
        if (begin->Result != CreateBattleResultType::Success) break;

        const Ref<M2C_BattleEnd> end = co_await Ask(SkipToTheEnd());
        if (!end) break;
        refusal = RefusalText(end->Result);
        if (end->Result > EndResult::Lose) break;
        if (end->PVPInfo && end->PVPInfo->Report) {
            PVPBattle& battle = skipResults.Emplace(PVPBattle::Of(end->PVPInfo->Report, {end->PVPInfo->ReportClient}));
            battle.ShowGetResults = end->ShowGetResults;
            battle.ShowGetResults.AddRange(end->PVPOverweightGetResults);
        }

        const Ref<M2C_OpenWndLoadPVP> reload = co_await Ask(New<C2M_OpenWndLoadPVP>({.SetId = _own.Set->Id}));
        if (!reload) break;
        TakeReload(reload, kUpdated);
    }
    leaving.Stop();
    const Action<> showResults {this, [this, skipResults] {
        if (!skipResults.IsEmpty()) PVPSkipResultWnd::Create(_own.Set, skipResults, {this, &PVPWnd::PVPReplay});
    }};
    if (refusal.IsEmpty()) co_return showResults();
    AlertWnd::Create({}, refusal, {}, showResults);
}

Routine PVPWnd::AwaitLeaving() {
    co_await Until {[this] { return IsLeaving(); }};
}

/// Whether the player presses the back key, the back button or the main bar. The overlay of a request takes these presses, so this looks
/// beneath it.
bool PVPWnd::IsLeaving() const {
    if (Keys::BackWentUp()) return true;
    if (Touches().empty()) return false;
    std::vector<Seen> beneath = SeeAll();
    std::erase_if(beneath, [](const Seen& seen) { return seen.What->Object().IsWithin(*GData::AlertCanvas); });
    const Vector2 finger = Touches().front().Position;
    const Seen* pressed = FindTop(beneath, {finger.X, Screen::Size().Y - finger.Y});
    if (!pressed) return false;
    const SceneObject& object = pressed->What->Object();
    return object.IsWithin(_closeBtn->Object()) || !object.IsWithin(Object());
}

void PVPWnd::PVPReplay(Ref<CreateBattleData> data, Guid attackerId) {
    StartBattle(BattleEntry {.Data = data, .Back = WayBack(), .IsReplay = true, .AttackerId = attackerId});
}

}  // namespace game
