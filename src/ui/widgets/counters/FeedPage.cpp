#include "ui/widgets/counters/FeedPage.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(FeedPage)

static constexpr double kTapSeconds = 0.4, kStepSeconds = 0.1;  // a press of less than `kTapSeconds` makes only one step

void FeedPage::BindSlot(ExpItemObj& slot) {
    slot.PointerDownAction = {this, &FeedPage::PointerDown};
    slot.PointerUpAction = {this, &FeedPage::PointerUp};
}

void FeedPage::PointerDown(ExpItemObj& slot) {
    if (_nowSelectItem || _addExpLock || !HasCopy()) return;
    _nowSelectItem = slot;
    _addExpRoutine = Start(FeedWhileHeld(slot));
}

void FeedPage::PointerUp(ExpItemObj& slot) {
    if (_nowSelectItem.Get() != &slot) return;
    EndHold();
    SendFed(slot);
}

Routine FeedPage::FeedWhileHeld(Handle<ExpItemObj> slot) {
    for (double pause = kTapSeconds; slot->HasAmount() && !IsCopyAtCap(); pause = kStepSeconds) {
        const uint32_t before = slot->UseAmount();
        slot->SetUseAmount(before + PiecesOfStep(*slot));
        if (Feed(*slot, slot->UseAmount() - before) == Then::SendNow) {
            EndHold();
            SendFed(*slot);
        }
        ShowStep();
        if (!_nowSelectItem) break;
        co_await Seconds {pause};
    }
}

void FeedPage::EndHold() {
    _addExpRoutine.Stop();
    _nowSelectItem = nullptr;
}

void FeedPage::CutHold() {
    if (!_nowSelectItem) return;
    EndHold();
    ResetData();
}

void FeedPage::ReleaseHold() {
    if (Handle<ExpItemObj> held = _nowSelectItem) PointerUp(*held);
}

void FeedPage::OnHidden() {
    if (!HasStarted()) return;  // the page is being destroyed
    CutHold();
}

}  // namespace game
