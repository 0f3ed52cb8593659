#pragma once

#include "core/Prelude.h"
#include "engine/scene/Component.h"
#include "libs/utilities/Decimal.h"
#include "ui/widgets/lists/RecycleList.h"

namespace game {

/// A whole number, or a rate, which is shown in percent.
struct StatValue {
    StatValue(std::integral auto number) : Amount(static_cast<int64_t>(number)) {}
    StatValue(const Decimal& rate) : Amount(rate), IsRate(true) {}

    Decimal Amount;
    bool IsRate = false;

    Text ToText() const;
};

/// The lines of a list of stats. A line that has nothing to tell is left out; titles are ids of texts.
///
///     _stats->SetData(StatList().Total(kHp, equip.InitialHP()).Total(kCrit, equip.Crit(), equip.CritEnchant()));
class StatList {
public:
    struct Line {
        Text Title = "", What = "", Old = "", Value = "", Bonus = "";
        bool Rises = false;  // shows a mark, unless there is an old value

        bool operator==(const Line&) const = default;
    };
    enum class Gains : uint8_t { NotZero, AboveZero };

    /// "HP  120 (+20)", unless the value is 0.
    StatList& Total(uint32_t title, const StatValue& value, const StatValue& bonus = 0);
    /// "Level  10 > 11", unless both are the same.
    StatList& Change(uint32_t title, const StatValue& before, const StatValue& after);
    /// Like `Change`, but also if both are the same.
    StatList& Compare(uint32_t title, const StatValue& before, const StatValue& after);
    /// "Bonus  HP +2.00%"
    StatList& Gain(uint32_t title, uint32_t what, const StatValue& gain, Gains shown = Gains::NotZero);
    /// "New skill  Flame Arc"
    StatList& Word(uint32_t title, const Text& word);
    /// Adds any line, even an empty one.
    StatList& Add(Line line) {
        _lines.Add(std::move(line));
        return *this;
    }

    const Array<Line>& Lines() const { return _lines; }

private:
    Array<Line> _lines = Empty;
};

/// One line of `StatLines`.
class StatLine final : public Component {
    COMPONENT(StatLine)

public:
    void SetData(const StatList::Line& line);

private:
    Handle<Label> _title, _addTitle, _oldValue, _value, _addValue;
    Handle<SceneObject> _arrow, _rise;
};

/// Shows a `StatList`. In a column it takes the height that it needs.
class StatLines final : public Component {
    COMPONENT(StatLines)

public:
    void SetData(const StatList& stats);

private:
    Handle<StatLine> _lineTemplate;
    RecycleList<StatLine> _lines;
};

}  // namespace game
