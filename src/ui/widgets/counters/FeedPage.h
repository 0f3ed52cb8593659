#pragma once

#include "core/Busy.h"
#include "ui/widgets/counters/ExpItemObj.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// A page on which the player feeds items by holding them down. The steps change a copy of the record: one at once and, after the time of a
/// tap, one every tenth of a second. On release the server gets one request for all. If the hold is interrupted, for example by hiding the
/// page, nothing is sent and the copy is dropped.
///
///     void LvPage::SendFed(const ExpItemObj& slot) {
///         Ask(this, RequestOf(slot.ItemId(), slot.UseAmount()), &LvPage::Recv, _addExpLock, {.TimeOut = {this, &LvPage::ResetData}});
///     }
class FeedPage : public TabPage {
    COMPONENT(FeedPage)

public:
    /// A hold, its request or its show is under way. The page updates itself when that has ended.
    bool IsFeeding() const { return _nowSelectItem || _addExpLock; }

protected:
    enum class Then : uint8_t { GoOn, SendNow };

    /// Lock it for requests, and for shows after which the page updates itself. No hold begins meanwhile.
    Busy _addExpLock;

    /// Once for each slot.
    void BindSlot(ExpItemObj& slot);
    /// Drops the hold and the copy. Call it before the page shows another record.
    void CutHold();
    /// Ends the hold as if the player had let go.
    void ReleaseHold();

    /// Without a copy, presses are ignored.
    virtual bool HasCopy() const = 0;
    virtual bool IsCopyAtCap() const = 0;
    /// How many items the next step takes.
    virtual uint32_t PiecesOfStep(const ExpItemObj& slot) const { return slot.AddAmountOfOnce; }
    /// Adds the experience of `pieces` items to the copy. The slot has already counted them.
    virtual Then Feed(const ExpItemObj& slot, uint32_t pieces) = 0;
    /// Shows the copy after each `Feed`. The request of a `SendNow` has already gone out. May hide the page.
    virtual void ShowStep() = 0;
    /// The hold is over: asks the server, or says why not and calls `ResetData`.
    virtual void SendFed(const ExpItemObj& slot) = 0;
    /// Drops the copy: shows the stored record again and resets the slots.
    virtual void ResetData() = 0;

    void OnHidden() override;

private:
    Handle<ExpItemObj> _nowSelectItem;
    RoutineHandle _addExpRoutine;

    void PointerDown(ExpItemObj& slot);
    void PointerUp(ExpItemObj& slot);
    Routine FeedWhileHeld(Handle<ExpItemObj> slot);
    void EndHold();
};

}  // namespace game
