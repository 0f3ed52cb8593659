/*
 * Turns bytes into a battle's creation record, partly spoiled, and a list of steps, and hands both
 * to the verifier, which may refuse them with an Error but must not crash. The bytes are used in a
 * fixed order: battle number, count of spoilings, the spoilings, length of the played beginning,
 * then steps until nothing is left. The world and the simulated steps are built once and kept
 * between inputs.
 */
#include "rules/battle/BattleModel.h"
#include "rules/events/ActivityAdd.h"
#include "tests/battle/BattleWorld.h"

#include <cstring>

using namespace game;

namespace {

using OrderType = BattleOrder::OrderType;

/// Takes values from the input; zeros when it has ended.
class Input {
public:
    Input(const uint8_t* data, size_t size) : _data(data), _size(size) {}

    bool IsEmpty() const { return !_size; }
    template <class T>
    T Take() {
        T value {};
        // A value cut off by the end keeps zeros in its remaining bytes: with two bytes left, an
        // int32_t gets two from the input and two zeros.
        const size_t taken = std::min(sizeof value, _size);
        std::memcpy(&value, _data, taken);
        _data += taken;
        _size -= taken;
        return value;
    }
    /// One of few values for most inputs, so that many steps make sense.
    template <class T>
    T TakeSmall(uint8_t most) {
        // With most = 3, a byte of 6 gives 6 % 4 = 2. Only 255 takes eight more bytes and lets a
        // value out of the range through.
        const auto value = Take<uint8_t>();
        return value == 255 ? static_cast<T>(Take<int64_t>()) : static_cast<T>(value % (most + 1));
    }

private:
    const uint8_t* _data;
    size_t _size;
};

/// Puts something unexpected into the creation record.
void Spoil(CreateBattleData& data, Input& input) {
    // An empty list gives null and uses no input.
    auto any = [&](auto& list) { return list.IsEmpty() ? nullptr : list[input.Take<uint8_t>() % list.Count()]; };
    const Ref<HeroWave> team = any(input.Take<uint8_t>() % 2 ? data.HeroWaves : data.RivalWaves);
    const Ref<CreateBattleHero> hero = team ? any(team->Heros) : nullptr;
    // An earlier call may have removed this hero's data (case 8) or added a null hero (case 9).
    if (!hero || !hero->Hero) return;
    switch (input.Take<uint8_t>() % 12) {
        case 0: hero->Position = input.Take<uint8_t>(); break;
        case 1: hero->StartHP = input.Take<int64_t>(); break;
        case 2: hero->StartST = input.Take<int32_t>(); break;
        case 3: hero->Hero->Level = input.Take<int32_t>(); break;
        case 4: hero->Hero->RankLevel = input.Take<int32_t>(); break;
        case 5: hero->Hero->HeroId = input.Take<uint32_t>(); break;
        case 6: hero->Hero->UniqueId = Guid(); break;
        case 7: hero->Hero->Hp_PotentialLevel = input.Take<int32_t>(); break;
        case 8: hero->Hero = nullptr; break;
        case 9: team->Heros.Add(nullptr); break;
        case 10: data.Kind = static_cast<BattleKind>(input.Take<uint8_t>()); break;
        default:
            if (const Ref<EquipData> equip = any(hero->Equips)) equip->Level = equip->Rank = input.Take<int32_t>();
    }
}

// Kind is mostly 0 to 2 and Position 0 to 9; a byte of 255 allows others.
Ref<OrderUnit> TakePlace(Input& input) {
    return New<OrderUnit>({.Kind = input.TakeSmall<OrderUnit::UnitKind>(2), .Position = input.TakeSmall<uint8_t>(9)});
}

Ref<BattleOrder> TakeOrder(Input& input, const Array<Ref<BattleOrder>>& played) {
    const auto order = input.Take<uint8_t>();
    // The upper half of the byte's range repeats a played step, sharing the object. If nothing was
    // played, the byte makes a new step instead: 130 % 14 = 4.
    if (order >= 128 && !played.IsEmpty()) return played[order % played.Count()];
    BattleOrder step {.Order = static_cast<OrderType>(order % 14)};
    if (step.Order == OrderType::Raid_Boss_OtherDmg) step.LongValue = input.Take<int64_t>();
    if (step.Order == OrderType::Set_Unit_Use_Skill) {
        // Counts down to zero inclusive, so there are mostly one to four entries. The % 8 limits
        // the unrestricted value behind a 255 to at most eight.
        for (int i = input.TakeSmall<uint8_t>(3) % 8; i >= 0; --i) {
            step.UseSkillDatas.Add(New<BattleOrder::UseSkillData>({.Attacker = TakePlace(input),
                                                                   .Target = TakePlace(input),
                                                                   .SkillId = input.Take<uint16_t>(),
                                                                   .toCoverAttack = input.Take<uint8_t>() % 2 == 0,
                                                                   .setCommandCustom = input.Take<uint8_t>() % 2 == 0}));
        }
    }
    return New(step);
}

const BattleWorld& World() {
    static const BattleWorld world;
    return world;
}

/// The steps that the model itself takes in the battle of this number.
const Array<Ref<BattleOrder>>& PlayedOrders(uint8_t number) {
    // Simulating is done once for each number. A std::map keeps its elements in place when others
    // are added, so the returned reference stays valid.
    static std::map<uint8_t, Array<Ref<BattleOrder>>> played;
    auto [entry, isNew] = played.try_emplace(number);
    if (isNew) {
        BattleModel model(World().Settings(), World().MakeBattle(number));
        model.SimulateBattle();
        entry->second = model.BattleOrders;
    }
    return entry->second;
}

}  // namespace

/// A list of steps as a player's program could send it, in part taken from a real battle.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    Input input(data, size);
    const uint8_t number = input.Take<uint8_t>() % 36;
    const Ref<CreateBattleData> record = World().MakeBattle(number);
    for (int i = input.TakeSmall<uint8_t>(3) % 8; i > 0; --i) Spoil(*record, input);

    const Array<Ref<BattleOrder>>& played = PlayedOrders(number);
    // The beginning is the first i played steps, put in from the last to the first so that their
    // order is kept: 3 inserts steps 2, 1 and 0. A number above the count of played steps ends the
    // loop at once and gives no beginning. The steps added afterwards use at least one byte each,
    // so that loop ends too.
    Array<Ref<BattleOrder>> orders = Empty;
    // Often the battle is well under way before anything is wrong.
    for (uint32_t i = input.Take<uint8_t>(); i > 0 && i <= played.Count(); --i) orders.Insert(0, played[i - 1]);
    while (!input.IsEmpty()) orders.Add(TakeOrder(input, played));
    try {
        BattleModel::VerifyBattle(World().Settings(), record, orders, {});
    } catch (const Error&) {
        // Refused.
    }
    return 0;
}
