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

/// An ordinary stage as the stand-in server creates it, which then also verifies its end.
BattleEntry StageBattle(SampleClient& client, uint32_t stageId);
/// A record of the kind with the player's heroes, and the reply that the kind begins with. The server does not know of it, so a test
/// scripts the answer to its end. Unless `teams` says otherwise, PVP and temple battles have three small ones.
BattleEntry SampleBattle(SampleClient& client, BattleKind kind, int32_t seed = 1, uint32_t teams = 0);
/// Lets the enemies fall at the first blow.
void Weaken(const BattleEntry& entry);
/// A sample battle with such enemies.
BattleEntry ShortBattle(SampleClient& client, BattleKind kind);
/// Up to five of the player's heroes, from this one on.
Ref<HeroWave> SampleTeam(SampleClient& client, uint32_t first = 0, uint32_t count = 5);

/// Makes the first action of automatic play an ace skill.
void BeginWithAce(const BattleEntry& entry);

/// Until its window stands, with the load screen. Empty when none comes.
Handle<BattleWnd> OpenBattle(SampleClient& client, const BattleEntry& entry);
/// Until the first commands are asked for.
void PassOpening(SampleClient& client, const Handle<BattleWnd>& wnd);
/// In frames of these seconds, until the battle is decided, `eachFrame` playing it unless it plays itself.
void PlayToEnd(SampleClient& client, const Handle<BattleWnd>& wnd, double frame = 0.1, const std::function<void()>& eachFrame = {});

/// Where the screen, a fresh model that is given the recorded steps, and the server's referee disagree; empty when they don't.
Text RecordFaults(SampleClient& client, const BattleWnd& wnd);

}  // namespace game
