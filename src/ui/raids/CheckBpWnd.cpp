/*
 * Works out how much BP the player has and how long the next point takes, and writes both into two
 * labels. SetBP takes a fresh BpFacts from the server time on each beat of the pulse, so nothing
 * is counted down locally.
 */
#include "ui/raids/CheckBpWnd.h"

#include "core/Widgets.h"
#include "engine/time/Clock.h"
#include "state/managers/Character.h"
#include "state/managers/FatigueManager.h"
#include "ui/widgets/time/Countdown.h"

namespace game {

COMPONENT_FIELDS(CheckBpWnd, _bp, _info)
const WindowSetup CheckBpWnd::Setup {.Template = "Assets/Bundles/GUI/RaidWnd/CheckBpWnd"};

static constexpr uint32_t kNextPoint = 21125;

BpFacts BpFacts::At(DateTime utcNow) {
    const FatigueManager& fatigue = Service<FatigueManager>();
    BpFacts facts {.Max = fatigue.GetMaxBP(Service<Character>().Level())};
    // Without fatigue data the maximum is still known, so the label reads 0 of Max and the time
    // shows dashes.
    if (!fatigue.Data()) return facts;
    facts.Now = std::max(fatigue.GetBP(utcNow, facts.Max), 0);
    const TimeSpan left = fatigue.Data()->BPFullTime - utcNow;
    const auto each = static_cast<int64_t>(double {fatigue.NeedTimePerRecoverOneBP()} * TimeSpan::TicksPerMinute);
    // The time to full BP is a whole number of intervals plus the rest of the current one. With 5
    // minutes a point and 12 minutes left, 12 % 5 gives 2 minutes to the next point. The check on
    // each also keeps the division from a zero interval.
    if (left.Ticks > 0 && each > 0) facts.Next = TimeSpan {left.Ticks % each};
    return facts;
}

Text BpFacts::AmountText() const {
    return Format("{0}/{1}", Now, Max);
}

void CheckBpWnd::Create() {
    Open<CheckBpWnd>();
}

void CheckBpWnd::OnFrame() {
    if (_pulse.Beats()) SetBP();
}

void CheckBpWnd::SetBP() {
    const BpFacts facts = BpFacts::At(GData::ServerTime());
    _bp->text = facts.AmountText();
    _info->text = FormatString(kNextPoint, facts.Next ? TimeLeftText(*facts.Next, {.Form = TimeText::DaysAndClock}) : Text("--:--:--"));
}

}  // namespace game
