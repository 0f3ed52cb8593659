#pragma once

#include "core/Busy.h"
#include "ui/widgets/counters/ExpItemObj.h"
#include "ui/widgets/tabs/TabSet.h"

namespace game {

/// A page whose slots are held down to feed a copy of a record: one step at once and, when it was no tap, one every tenth of a second. The
/// server gets one request for all of it. A hold that is cut short, also by hiding the page, sends nothing and throws the copy away.
///
///     void LvPage::SendFed(const ExpItemObj& slot) {
///         Ask(this, RequestOf(slot.ItemId(), slot.UseAmount()), &LvPage::Recv, _addExpLock, {.TimeOut = {this, &LvPage::ResetData}});
///     }
class FeedPage : public TabPage {
    COMPONENT(FeedPage)

public:
    /// A hold, its request or its show is under way. The page draws itself anew when that has ended.
    bool IsFeeding() const { return _nowSelectItem || _addExpLock; }

protected:
    enum class Then : uint8_t { GoOn, SendNow };

    /// For the page's requests, and shows that end by drawing it anew. No hold begins meanwhile.
    Busy _addExpLock;

    /// Once for each slot.
    void BindSlot(ExpItemObj& slot);
    /// Before the page shows another record.
    void CutHold();
    /// As if the player had let go.
    void ReleaseHold();

    /// Without a copy, presses are ignored.
    virtual bool HasCopy() const = 0;
    virtual bool IsCopyAtCap() const = 0;
    /// How many pieces the next step takes.
    virtual uint32_t PiecesOfStep(const ExpItemObj& slot) const { return slot.AddAmountOfOnce; }
    /// Adds the experience of some pieces to the copy; the slot has counted them.
    virtual Then Feed(const ExpItemObj& slot, uint32_t pieces) = 0;
    /// After each `Feed`, and after the request that it asked for. It may hide the page.
    virtual void ShowStep() = 0;
    /// The hold is over: ask the server, or say why not and reset.
    virtual void SendFed(const ExpItemObj& slot) = 0;
    /// Shows the true record again, and resets the slots.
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
