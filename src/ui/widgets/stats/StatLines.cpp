#include "ui/widgets/stats/StatLines.h"

#include "core/Widgets.h"

namespace game {

COMPONENT_FIELDS(StatLine, _title, _addTitle, _oldValue, _value, _addValue, _arrow, _rise)
COMPONENT_FIELDS(StatLines, _lineTemplate)

Text StatValue::ToText() const {
    return Format(IsRate ? "{0:P2}" : "{0}", Amount);
}

static Text Signed(const StatValue& value) {
    return value.Amount > 0 ? "+" + value.ToText() : value.ToText();
}

StatList& StatList::Total(uint32_t title, const StatValue& value, const StatValue& bonus) {
    if (value.Amount == 0) return *this;
    _lines.Add({.Title = GetString(title), .Value = value.ToText(), .Bonus = bonus.Amount == 0 ? "" : "(" + Signed(bonus) + ")"});
    return *this;
}

StatList& StatList::Change(uint32_t title, const StatValue& before, const StatValue& after) {
    return before.Amount == after.Amount ? *this : Compare(title, before, after);
}

StatList& StatList::Compare(uint32_t title, const StatValue& before, const StatValue& after) {
    _lines.Add({.Title = GetString(title), .Old = before.ToText(), .Value = after.ToText()});
    return *this;
}

StatList& StatList::Gain(uint32_t title, uint32_t what, const StatValue& gain, Gains shown) {
    const bool tells = shown == Gains::AboveZero ? gain.Amount > 0 : gain.Amount != 0;
    if (tells) _lines.Add({.Title = GetString(title), .What = GetString(what), .Bonus = Signed(gain)});
    return *this;
}

StatList& StatList::Word(uint32_t title, const Text& word) {
    if (!word.IsEmpty()) _lines.Add({.Title = GetString(title), .Value = word});
    return *this;
}

void StatLine::SetData(const StatList::Line& line) {
    auto write = [](Label& label, const Text& text) {
        label.text = text;
        label.Show(!text.IsEmpty());
    };
    write(*_title, line.Title);
    write(*_addTitle, line.What);
    write(*_oldValue, line.Old);
    write(*_value, line.Value);
    write(*_addValue, line.Bonus);
    _arrow->Show(!line.Old.IsEmpty());
    _rise->Show(line.Rises && line.Old.IsEmpty());
}

void StatLines::SetData(const StatList& stats) {
    _lines.Fill(stats.Lines(), _lineTemplate, Object(), [](const StatList::Line& line, StatLine& cell) { cell.SetData(line); });
}

}  // namespace game
