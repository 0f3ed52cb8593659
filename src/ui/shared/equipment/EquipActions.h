#pragma once

#include "core/Busy.h"
#include "core/Prelude.h"
#include "engine/scene/Handle.h"
#include "libs/utilities/Guid.h"

namespace protocol {
struct M2C_EquipLock;
struct M2C_EquipOutAllTeam;
}  // namespace protocol

namespace game {

/// Locks gear and takes it off, for the window that owns this object. While one request is under way, others are ignored. Refusals are
/// shown. `done` runs only after a success; read the piece from `EquipManager` then.
///
///     _actions.ToggleLock(id, {this, &WarehouseWnd::UpdateEquips});
class EquipActions final : public Node {
public:
    static constexpr uint32_t kTakeOffQuestion = 726;

    void ToggleLock(const Guid& equipId, Action<> done);
    /// Asks first, and then takes the piece off every team.
    void AskTakeOff(const Guid& equipId, Action<> done, uint32_t question = kTakeOffQuestion);

private:
    Busy _busy;
    Action<> _done;

    void SendEquipOutAllTeam(const Guid& equipId, Action<> done);
    void EquipLockRecv(Ref<M2C_EquipLock> reply);
    void RemoveEquipResponse(Ref<M2C_EquipOutAllTeam> reply);
};

}  // namespace game
