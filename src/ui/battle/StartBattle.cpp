#include "ui/shared/battle/StartBattle.h"

#include "core/GData.h"
#include "core/Game.h"
#include "core/PermanentControl.h"
#include "core/alerts/AlertWnd.h"
#include "state/extensions/BattleExtensions.h"
#include "state/managers/AutoNextBattleManager.h"
#include "state/managers/LoopBattleManager.h"
#include "ui/battle/BattleWnd.h"
#include "ui/shared/screens/MainScreen.h"

namespace game {

bool StartBattle(const Ref<M2C_CreateBattle>& reply, Ref<ReturnTarget> back, LateRefusal late) {
    if (reply->Result == CreateBattleResultType::Success) {
        return StartBattle({.Data = reply->Data, .Back = std::move(back)}, !reply->UpdateActivityDialogRecord.IsEmpty());
    }
    if (!BattleWnd::IsBattleOpen || late == LateRefusal::Shown) AlertWnd::Create({}, BattleExtensions::ToMessage(reply->Result));
    return false;
}

bool StartBattle(Ref<CreateBattleData> data, Ref<ReturnTarget> back, Ref<ProtocolBase> beginReply) {
    return StartBattle({.Data = std::move(data), .Back = std::move(back), .BeginReply = std::move(beginReply)});
}

bool StartBattle(BattleEntry entry, bool hasStoryRecord) {
    if (BattleWnd::IsBattleOpen) return false;
    if (!IsPlayable(entry.Data)) {
        AlertWnd::Create({}, BattleExtensions::ToMessage(CreateBattleResultType::Unknown_Battle_Kind));
        return false;
    }
    if (!entry.ReleaseAction) entry.ReleaseAction = &MainScreen::ReleaseResource;
    BattleWnd::MarkOpen(entry);
    GData::PermanentControl->CheckBattleBeforDialog(entry, hasStoryRecord);
    return true;
}

bool IsPlayable(const Ref<CreateBattleData>& battle) {
    return battle && battle->Kind <= BattleKind::Temple;
}

bool IsBattleOpen() {
    return static_cast<bool>(BattleWnd::IsBattleOpen);
}

void EndRepeatsAndRun() {
    Service<LoopBattleManager>().End();
    Service<AutoNextBattleManager>().End();
}

}  // namespace game
