#pragma once

#include "tests/client/SampleClient.h"
#include "ui/battle/BattleWnd.h"

// Battles of the sample world for tests, the gallery and the benchmarks.
//
//     Handle<BattleWnd> wnd = OpenBattle(*this, SampleBattle(*this, BattleKind::Tower));
//     PassOpening(*this, wnd);
//     ...
//     PlayToEnd(*this, wnd);
//     EXPECT_EQ(RecordFaults(*this, *wnd), "");

namespace game {

inline constexpr BattleKind kBattleKinds[] {BattleKind::Normal,     BattleKind::Tower,        BattleKind::Expedition,
                                            BattleKind::PVP,        BattleKind::GuildWar,     BattleKind::Raid,
                                            BattleKind::ArriveBoss, BattleKind::DamageBattle, BattleKind::Temple};

/// A battle on an ordinary stage. The stand-in server creates it, and also verifies its end.
BattleEntry StageBattle(SampleClient& client, uint32_t stageId);
/// A battle of this kind with the player's heroes, and the reply that begins such a battle. The server does not know it, so a test scripts
/// the reply to its end. With 0 `teams` there is one of five heroes, or three of three in PVP and the temple.
BattleEntry SampleBattle(SampleClient& client, BattleKind kind, int32_t seed = 1, uint32_t teams = 0);
/// Lets each enemy begin with 1 HP.
void Weaken(const BattleEntry& entry);
/// A sample battle whose enemies begin with 1 HP.
BattleEntry ShortBattle(SampleClient& client, BattleKind kind);
/// `count` of the player's heroes, from the index `first` on; fewer if the player has no more.
Ref<HeroWave> SampleTeam(SampleClient& client, uint32_t first = 0, uint32_t count = 5);

/// Makes the first action of automatic play an ace skill.
void BeginWithAce(const BattleEntry& entry);

/// Opens the battle's window, which is still behind the load screen then. Null if none has opened after three seconds.
Handle<BattleWnd> OpenBattle(SampleClient& client, const BattleEntry& entry);
/// Waits for the end of the battle's opening.
void PassOpening(SampleClient& client, const Handle<BattleWnd>& wnd);
/// Runs frames of `frame` seconds until the battle is decided. Without automatic play, `eachFrame` must give the commands.
void PlayToEnd(SampleClient& client, const Handle<BattleWnd>& wnd, double frame = 0.1, const std::function<void()>& eachFrame = {});

/// Replays the recorded steps on a new model and on the server. Tells where the screen or the server disagrees; empty when all agree.
Text RecordFaults(SampleClient& client, const BattleWnd& wnd);

}  // namespace game
