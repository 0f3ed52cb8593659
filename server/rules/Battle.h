#pragma once

#include "protocol/Battles.h"
#include "rules/battle/rounds/BattleResult.h"
#include "rules/stages/StageRows.h"
#include "server/Rule.h"

namespace game {
class BattleModel;
}

namespace server {

/// A kind of battle that `C2M_CreateBattle` begins and `C2M_BattleEnd` ends, made known from its feature's file:
/// `const BattleMode towers {BattleKind::Tower, CreateTowerBattle, EndTowerBattle};`
struct BattleMode {
    /// Checks, charges and sets the waves. The record has its seed, and the kind, parameters and team of the request.
    using Create = void (*)(Player& player, CreateBattleData& battle);
    /// Runs for a win and for a loss, once the steps are verified.
    using End = void (*)(Player& player, const CreateBattleData& battle, const BattleEndReslutData& end, M2C_BattleEnd& reply);

    BattleMode(BattleKind kind, Create create, End end);
};

/// Makes the rule for a battle's end give the same reply again to a client that has lost it, until the next battle begins.
Rule AnswerAgain(Rule endBattle);
/// Call it when a battle begins whose end uses `AnswerAgain`.
void ForgetLastEnd(Player& player);

/// The hero of a team's place, with its equipment and the tactics that the player has set for it. Null if the player has no such hero.
Ref<CreateBattleHero> MakeFighter(Player& player, const Guid& heroId, std::array<Guid, 3> equipIds);

/// The heroes of a team of any mode.
template <class Member>
Ref<HeroWave> MakeHeroWave(Player& player, const Array<Ref<Member>>& members) {
    auto wave = New<HeroWave>();
    for (const Ref<Member>& m : members) {
        Ref<CreateBattleHero> hero = MakeFighter(player, m->HeroId, {m->EquipId1, m->EquipId2, m->EquipId3});
        if (!hero) continue;
        hero->Position = m->Position;
        // Teams of the arena and of raids have orders of their own.
        if constexpr (requires { m->CommandKind; }) {
            hero->Command->Kind = m->CommandKind;
            hero->Command->Target = m->CommandTarget;
            hero->Command->Position = m->CommandPosition;
        }
        wave->Heros.Add(hero);
    }
    return wave;
}

/// The waves that have a hero, in their order.
template <class Member>
Array<Ref<HeroWave>> MakeHeroWaves(Player& player, const Array<Ref<Member>>& members) {
    std::map<int32_t, Array<Ref<Member>>> byWave;
    for (const Ref<Member>& member : members) byWave[member->Wave].Add(member);
    Array<Ref<HeroWave>> waves = Empty;
    for (const auto& ofWave : byWave | std::views::values) {
        if (Ref<HeroWave> wave = MakeHeroWave(player, ofWave); !wave->Heros.IsEmpty()) waves.Add(wave);
    }
    return waves;
}

/// The battle after these steps; null when they break the order of play.
std::unique_ptr<BattleModel> Replay(Player& player, const Ref<CreateBattleData>& battle, const Array<Ref<BattleOrder>>& steps);
/// Replays the steps. Nothing when they break the order of play, leave the battle undecided or end otherwise than is claimed.
std::optional<BattleEndReslutData> Verify(Player& player, const Ref<CreateBattleData>& battle, const Array<Ref<BattleOrder>>& steps,
                                          bool claimsWin);

/// Fights a battle to its end in automatic play, for battles that nobody watches.
BattleEndReslutData Simulate(Player& player, const Ref<CreateBattleData>& battle);

/// Counts all monsters of a group for the quests, for a win that does not end with `C2M_BattleEnd`.
void CountBeatenGroup(Player& player, uint32_t monsterGroup, int64_t times = 1);

/// The HP of a stage's boss at full health; 1 without a boss.
int64_t FullBossHp(const Player& player, uint32_t stageId);
/// The player's own damage to a boss that others hit too. It is never more than the HP that were left.
int64_t DamageToBoss(const BattleModel& model);

/// Notes what the player has before the rewards of a battle or a skip, for the result screen.
template <class Reply>
void NoteStart(Player& player, Reply& reply) {
    reply.OldLevel = player.Account()->Level;
    reply.OldAP = player.AP();
    reply.OldPlayerExp = player.Account()->Exp;
}

}  // namespace server
