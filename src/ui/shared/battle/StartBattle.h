#pragma once

// Written in ui/battle/StartBattle.cpp.

#include "core/ReturnTarget.h"

namespace protocol {
struct M2C_CreateBattle;
}

namespace game {

/// What becomes of a refusal that arrives while a battle is opening.
enum class LateRefusal : uint8_t { Ignored, Shown };

/// Goes from a window of the home scene into a battle, after its opening story. While one battle is open, no other starts.
///
///     void MyWnd::CreateBattleRecv(Ref<M2C_CreateBattle> reply) { StartBattle(reply, WayBack()); }
///
/// Returns true when the battle starts. If the server has refused it, the player is told why.
bool StartBattle(const Ref<M2C_CreateBattle>& reply, Ref<ReturnTarget> back, LateRefusal late = LateRefusal::Ignored);
/// For kinds of battle with a reply of their own (`beginReply`). The caller shows refusals.
bool StartBattle(Ref<CreateBattleData> data, Ref<ReturnTarget> back, Ref<ProtocolBase> beginReply);
/// For any other battle, like a replay.
bool StartBattle(BattleEntry entry, bool hasStoryRecord = false);

/// False without a battle, or for a kind that this client doesn't know.
bool IsPlayable(const Ref<CreateBattleData>& battle);

/// True from the start of a battle until its window has gone.
bool IsBattleOpen();
/// Ends the automatic repeats and the run along the map. Call it when their next battle fails to start; else they would go on after the
/// next battle of any kind.
void EndRepeatsAndRun();

}  // namespace game
