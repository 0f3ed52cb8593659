#include "ui/shared/equipment/EquipActions.h"

#include "core/Ask.h"
#include "core/alerts/AlertYesNoWnd.h"
#include "core/alerts/ResultTexts.h"
#include "protocol/Equips.h"
#include "state/managers/DamageBattleManager.h"
#include "state/managers/EquipManager.h"
#include "state/managers/ExpeditionManager.h"
#include "state/managers/GuildManager.h"
#include "state/managers/PVPManager.h"
#include "state/managers/RaidManager.h"
#include "state/managers/TeamManager.h"
#include "state/managers/TowerManager.h"
#include "ui/shared/equipment/CheckEquipInTeam.h"

namespace game {

namespace {

const ResultTexts<M2C_EquipLock> kEquipLock {Run(M2C_EquipLock::ResultType::Load_Db_Fail, 5301, 3)};
const ResultTexts<M2C_EquipOutAllTeam> kOutAllTeam {Run(M2C_EquipOutAllTeam::ResultType::Load_Db_Fail, 985, 3)};

template <class... Manager>
bool IsHeldByAny(const Guid& equipId) {
    return (Service<Manager>().IsEquipInTeam(equipId) || ...);
}

}  // namespace

bool CheckEquipInTeam::IsEquipInTeam(const Guid& equipId) {
    return IsHeldByAny<DamageBattleManager, ExpeditionManager, GuildManager, PVPManager, RaidManager, TeamManager, TowerManager>(equipId);
}

uint32_t CheckEquipInTeam::TipOf(const Guid& equipId) {
    constexpr uint32_t kInTeamText = 721;
    return IsEquipInTeam(equipId) ? kInTeamText : 0;
}

Ref<EquipData> CheckEquipInTeam::FreePiece(const Guid& equipId) {
    Ref<EquipData> piece = Service<EquipManager>().GetData(equipId);
    return piece && !piece->IsLock && !IsEquipInTeam(equipId) ? piece : nullptr;
}

void EquipActions::ToggleLock(const Guid& equipId, Action<> done) {
    if (_busy) return;
    _done = std::move(done);
    Ask(this, New<C2M_EquipLock>({.Id = equipId}), &EquipActions::EquipLockRecv, _busy);
}

void EquipActions::EquipLockRecv(Ref<M2C_EquipLock> reply) {
    if (kEquipLock.ShowError(reply)) return;
    const Action<> done = std::exchange(_done, {});
    done();
}

void EquipActions::AskTakeOff(const Guid& equipId, Action<> done, uint32_t question) {
    AlertYesNoWnd::Create(question, {this, [this, equipId, done] { SendEquipOutAllTeam(equipId, done); }});
}

void EquipActions::SendEquipOutAllTeam(const Guid& equipId, Action<> done) {
    if (_busy) return;
    _done = std::move(done);
    Ask(this, New<C2M_EquipOutAllTeam>({.Id = equipId}), &EquipActions::RemoveEquipResponse, _busy);
}

void EquipActions::RemoveEquipResponse(Ref<M2C_EquipOutAllTeam> reply) {
    if (kOutAllTeam.ShowError(reply)) return;
    const Action<> done = std::exchange(_done, {});
    done();
}

}  // namespace game
