#pragma once

// Written in ui/battle/StartBattle.cpp.

#include "core/ReturnTarget.h"

namespace protocol {
struct M2C_CreateBattle;
}

namespace game {

/// What becomes of a refusal that arrives while a battle is opening.
enum class LateRefusal : uint8_t { Ignored, Shown };

/// From a window of the home scene into a battle, by way of its opening story. While one battle is open, others are ignored.
///
///     void MyWnd::CreateBattleRecv(Ref<M2C_CreateBattle> reply) { StartBattle(reply, WayBack()); }
///
/// A refusal shows its text. True when the battle is on its way.
bool StartBattle(const Ref<M2C_CreateBattle>& reply, Ref<ReturnTarget> back, LateRefusal late = LateRefusal::Ignored);
/// For the kinds of battle with a reply of their own, whose refusals the caller has shown.
bool StartBattle(Ref<CreateBattleData> data, Ref<ReturnTarget> back, Ref<ProtocolBase> beginReply);
/// For any other battle, like a replay.
bool StartBattle(BattleEntry entry, bool hasStoryRecord = false);

/// Whether there is a battle in what a reply grants.
bool IsPlayable(const Ref<CreateBattleData>& battle);

/// True from the start of a battle until its window has gone.
bool IsBattleOpen();
/// Ends the repeats and the run along the map. Call it where their next battle fails to come, or they would take hold of any other.
void EndRepeatsAndRun();

}  // namespace game
