#pragma once

#include "libs/utilities/Random.h"
#include "rules/battle/BattleModel.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/ParameterSetting.h"
#include "tests/rules/Tables.h"

#include <gtest/gtest.h>
#include <queue>

namespace game {

/// Draws the given numbers, then 0.5 each time.
class ScriptedRandom final : public Random {
public:
    ScriptedRandom(std::initializer_list<double> numbers = {}) : _numbers(numbers) {}

    int Draws = 0;

    int Next() override { return Next(INT32_MAX); }
    int Next(int maxValue) override { return static_cast<int>(NextDouble() * maxValue); }
    int Next(int minValue, int maxValue) override { return minValue + Next(maxValue - minValue); }
    double NextDouble() override {
        ++Draws;
        if (_numbers.empty()) return 0.5;
        double number = _numbers.front();
        _numbers.pop_front();
        return number;
    }
    void NextBytes(std::span<uint8_t>) override {}

private:
    std::deque<double> _numbers;
};

inline Decimal operator""_d(const char* digits) {
    return Decimal::Parse(digits);
}

/// A buff as a test puts it on a unit.
struct TestBuff {
    BuffEffect Effect {};
    Decimal Parameter1;
    int32_t Parameter2 = 0;
    Decimal Parameter3;
    int32_t Parameter4 = 0, Parameter5 = 0;
    BuffType Type = BuffType::Positive;

    BuffSetting Setting() const {
        return {.Type = Type,
                .Effect = Effect,
                .Parameter1 = Parameter1,
                .Parameter2 = Parameter2,
                .Parameter3 = Parameter3,
                .Parameter4 = Parameter4,
                .Parameter5 = Parameter5};
    }
};

/// Small tables and units with round numbers.
class UnitTest : public testing::Test {
protected:
    GameSettingContext Settings;

    UnitTest() {
        Fill(Settings.Parameter, {{.Id = ParameterDefine::MaxDef, .Value = 80},
                                  {.Id = ParameterDefine::MaxBuffRate, .Value = 200},
                                  {.Id = ParameterDefine::MiniBuffRate, .Value = -90}});
        Fill(Settings.ElementCounter, {{.Element = ElementType::Wood, .Fire = 0.25_d, .Water = -0.25_d}});
    }

    Ref<BattleUnit> MakeUnit(MonsterSetting row, int32_t level = 1) {
        row.Id = 1;
        Fill(Settings.Monster, {row});
        Fill(Settings.MonsterGroup, {{.Id = 1, .MonsterId = 1, .Level = level}});
        return New(BattleUnit(Settings, New<CreateBattleMonster>({.UniqueId = Guid::NewGuid(), .MonsterGroupId = 1})));
    }

    /// A row that stays as long as the test.
    Row<BuffSetting> MakeRow(BuffSetting row) {
        row.Id = static_cast<uint32_t>(_rows.size()) + 1;
        if (!row.GroupId) row.GroupId = 1000 + row.Id;
        return &_rows.emplace_back(std::move(row));
    }
    /// The buffs last three rounds.
    void PutOn(BattleUnit& unit, const Array<TestBuff>& buffs) {
        for (const TestBuff& buff : buffs) unit.AddBuff(Guid(), MakeRow(buff.Setting()), 1, 3, 0);
        unit.ReCalculateBuff();
    }

private:
    std::deque<BuffSetting> _rows;
};

}  // namespace game
