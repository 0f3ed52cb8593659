#pragma once

#include "rules/battle/BattleUnit.h"
#include "server/rules/Battle.h"

namespace server {

/// Stored as the HP of an unhurt unit, and as the spirit of one that has not fought.
constexpr int32_t kNotKept = -1;

/// The HP and spirit that units keep from one battle of a tower or an expedition to the next. A unit without a record is unhurt.
template <class HeroState, class MonsterState>
class KeptStates {
public:
    /// The keys are the records' fields for the `place`, the id of a tower or expedition.
    KeptStates(Player& player, uint32_t place, Array<Ref<HeroState>>& heroes, uint32_t HeroState::* heroKey,
               Array<Ref<MonsterState>>& monsters, uint32_t MonsterState::* monsterKey)
        : _player(player), _place(place), _heroes(heroes), _heroKey(heroKey), _monsters(monsters), _monsterKey(monsterKey) {}

    /// Gives the heroes of the first wave their kept HP and spirit. Refuses a team with a fallen hero.
    void StartHeroes(const CreateBattleData& battle, Refusal hasFallen) const {
        for (const Ref<CreateBattleHero>& hero : battle.HeroWaves[0]->Heros) {
            StartAs(*hero, Find(_heroes, _heroKey, _place, &HeroState::HeroId, hero->Hero->UniqueId));
            Require(hero->StartHP != 0, hasFallen);
        }
    }

    /// The waves of a group with their kept wounds, and without the beaten monsters. If all are beaten, the whole group, unhurt.
    Array<Ref<MonsterWave>> MonstersLeft(uint32_t group) const {
        Array<Ref<MonsterWave>> waves = MonsterWave::GenerateMonsterWave(_player.Tables, group);
        for (const Ref<MonsterWave>& wave : waves) {
            for (const Ref<CreateBattleMonster>& monster : wave->Monsters) {
                const MonsterGroupSetting& row = *_player.Tables.MonsterGroup.Find(monster->MonsterGroupId);
                StartAs(*monster,
                        Find(_monsters, _monsterKey, _place, &MonsterState::Wave, row.Wave, &MonsterState::Position, row.Position));
            }
            wave->Monsters.RemoveIf([](const Ref<CreateBattleMonster>& monster) { return monster->StartHP == 0; });
        }
        waves.RemoveIf([](const Ref<MonsterWave>& wave) { return wave->Monsters.IsEmpty(); });
        return waves.IsEmpty() ? MonsterWave::GenerateMonsterWave(_player.Tables, group) : waves;
    }

    void KeepHeroes(const BattleEndReslutData& end) const {
        for (const Ref<BattleUnit>& unit : end.Heros)
            Keep(*_player.FindOrAdd(_heroes, _heroKey, _place, &HeroState::HeroId, unit->UniqueId), *unit);
    }

    void KeepMonsters(const CreateBattleData& battle, const BattleEndReslutData& end) const {
        for (size_t wave = 0; wave < end.MonsterWaves.Count(); ++wave) {
            for (const Ref<BattleUnit>& unit : end.MonsterWaves[wave].Units) {
                const auto entered = Find(battle.MonsterWaves[wave]->Monsters, &CreateBattleMonster::UniqueId, unit->UniqueId);
                if (!entered) continue;
                const MonsterGroupSetting& row = *_player.Tables.MonsterGroup.Find(entered->MonsterGroupId);
                Keep(*_player.FindOrAdd(_monsters, _monsterKey, _place, &MonsterState::Wave, row.Wave, &MonsterState::Position,
                                        row.Position),
                     *unit);
            }
        }
    }

private:
    Player& _player;
    uint32_t _place;
    Array<Ref<HeroState>>& _heroes;
    uint32_t HeroState::* _heroKey;
    Array<Ref<MonsterState>>& _monsters;
    uint32_t MonsterState::* _monsterKey;

    static void StartAs(auto& unit, const auto& state) {
        if (!state) return;
        unit.StartHP = state->HP;
        unit.StartST = std::max(state->ST, 0);
    }

    void Keep(auto& state, const BattleUnit& unit) const {
        if constexpr (requires { state.Id; }) {
            if (state.Id.IsEmpty()) state.Id = _player.NewId();
        }
        // An unhurt unit keeps no HP, or a cure would be spent on it. A debuff can leave it a maximum below the HP with which it came.
        const int64_t full = std::max(unit.MaxHP(), unit.StartHP);
        state.HP = unit.HP() < full ? unit.HP() : kNotKept;
        state.ST = unit.ST();
    }
};

}  // namespace server
