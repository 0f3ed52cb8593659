/*
 * Shows text with small words above parts of it, written as "[base]<small words>". `SetText` keeps
 * the raw content, `Parse` splits it into the main text and a list of marks with character
 * positions, and `PlaceAll` puts a copied label over each base. The labels are placed again when
 * the text or its size is set, and at the end of a frame if the bounds or the font have changed.
 */
#include "ui/story/RubyText.h"

#include "engine/scene/Duplicate.h"
#include "engine/text/Markup.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "libs/utilities/Utf8.h"

namespace game {

COMPONENT_FIELDS(RubyText, _textTemplate, _showText, _rubyHeight, _rubySizeScale)
COMPONENT_FIELDS(RubyTest, _inputText, _showBtn, _rubyText)

namespace {

// Code points that Unicode keeps for a program's own use stand in for the signs of a mark until the marks are found.
constexpr std::pair<std::string_view, std::string_view> kStandIns[] {{"[", "\uFDD0"}, {"]", "\uFDD1"}, {"<", "\uFDD2"}, {">", "\uFDD3"}};
constexpr std::string_view kStandInStart = "\xEF\xB7";

Text Unescape(Text text) {
    if (!text.Contains(kStandInStart)) return text;
    // A sign comes back in its markup-escaped form, so that the label shows it and does not read
    // it as the start of a tag.
    for (auto [sign, standIn] : kStandIns) text = text.Replace(standIn, EscapeMarkup(sign));
    return text;
}

// Counts code points without markup tags, to match the character boxes, which `PlaceAll` looks up
// by these numbers.
int32_t CountShown(const Text& marked) {
    return static_cast<int32_t>(Utf8::Count(ReadMarkup(Unescape(marked)).Plain));
}

/// Where the "[", the "]<" and the ">" of a mark stand.
struct Mark {
    size_t Open, Middle, Close;
};

std::optional<Mark> FindMark(std::string_view text) {
    for (size_t open = text.find('['); open != text.npos;) {
        // A mark must be complete within one line.
        const std::string_view toLineEnd = text.substr(0, text.find('\n', open));
        const size_t middle = toLineEnd.find("]<", open), close = toLineEnd.find('>', middle);
        // One test is enough: if "]<" was not found, the search for ">" starts at `npos` and fails
        // too.
        if (close != text.npos) return Mark {open, middle, close};
        // If the first "[" of a line finds no end there, a later one in it cannot either, so the
        // rest of the line is passed over.
        open = text.find('[', toLineEnd.size());
    }
    return {};
}

}  // namespace

// For "ab[cd]<x>e" the main text becomes "abcde", with one mark from 2 to 3 for "x". Both
// positions are inclusive.
RubyText::Parsed RubyText::Parse(std::string_view content) {
    Parsed parsed;
    while (std::optional<Mark> mark = FindMark(content)) {
        auto between = [&](size_t from, size_t to) { return content.substr(from, to - from); };
        parsed.Main += between(0, mark->Open);
        const int32_t start = CountShown(parsed.Main);
        parsed.Main += between(mark->Open + 1, mark->Middle);
        const int32_t end = CountShown(parsed.Main) - 1;
        parsed.Marks.Add({start, end, Unescape(between(mark->Middle + 2, mark->Close))});
        content.remove_prefix(mark->Close + 1);
    }
    parsed.Main = Unescape(parsed.Main + content);
    return parsed;
}

// For words put into a text from outside: call it on them before they are joined to it, and
// `Parse` will turn the signs back.
Text RubyText::Escape(const Text& words) {
    Text escaped = words;
    for (auto [sign, standIn] : kStandIns) escaped = escaped.Replace(sign, standIn);
    return escaped;
}

void RubyText::SetText(Text content) {
    _recordContent = std::move(content);
    SetString();
}

float RubyText::fontSize() const {
    return _showText->fontSize;
}

void RubyText::SetFontSize(float size) {
    _showText->fontSize = size;
    // The size and place of the small words both depend on the main size.
    PlaceAll();
}

void RubyText::SetString() {
    auto [main, marks] = Parse(_recordContent);
    _showText->text = main;
    _marks = std::move(marks);
    PlaceAll();
}

void RubyText::OnLateFrame() {
    if (!_marks.IsEmpty() && _placedFor != PresentSetting()) PlaceAll();
}

RubyText::Setting RubyText::PresentSetting() const {
    return {Object().Bounds(), _showText->font.Object()};
}

void RubyText::PlaceAll() {
    // Done before the test for marks, so that a text without any also removes the labels of the
    // one before.
    for (const Handle<Label>& label : std::exchange(_texts, {})) {
        if (label) label->Object().Destroy();
    }
    if (_marks.IsEmpty()) return;

    _placedFor = PresentSetting();
    const Array<CharacterBox> boxes = _showText->CharacterBoxes();
    auto isLaidOut = [&](int32_t index) { return index >= 0 && std::cmp_less(index, boxes.Count()); };
    for (const auto& [start, end, ruby] : _marks) {
        // A mark can point past the boxes when part of the text is not laid out, and it then gets
        // no label.
        if (!isLaidOut(start) || !isLaidOut(end)) continue;
        const CharacterBox first = boxes[size_t(start)];
        // A box more than half a font size lower belongs to a later line, which at 28 means by
        // more than 14. The loop walks back from the end until it is on the first line.
        CharacterBox last = boxes[size_t(end)];
        // If the base wraps, the small words go above the part in its first line.
        for (int32_t at = end - 1; at >= start && last.Y < first.Y - fontSize() / 2; --at) last = boxes[size_t(at)];
        // Centred over the base: from a left edge of 10 to a last letter at 50 that is 20 wide,
        // the middle is 40.
        PlaceRuby((first.X + last.X + last.Width) / 2, first.Y + first.Width / 2 * _rubyHeight, ruby);
    }
}

void RubyText::PlaceRuby(float x, float y, const Text& content) {
    Handle<Label> label = Duplicate(_textTemplate, this, {x, y, 0});
    if (!label) return;
    label->Object().SetName(content);
    label->Object().SetScale(Vector3::One);
    label->text = content;
    // Cut to a whole size: 0.4 of 36 is 14.4 and becomes 14.
    label->fontSize = std::trunc(_rubySizeScale * fontSize());
    _texts.Add(label);
}

// Connects the trial component's button, so that a click shows the typed text with its marks.
void RubyTest::OnCreated() {
    _showBtn->Click.Add({this, &RubyTest::ClickShowBtn});
}

void RubyTest::ClickShowBtn() {
    _rubyText->SetText(_inputText->Text());
}

}  // namespace game
