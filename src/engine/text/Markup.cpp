#include "engine/text/Markup.h"

#include "engine/text/TextLayout.h"

namespace engine {

namespace {

constexpr std::string_view kKinds[] {"size", "color", "b", "i"};  // by `TextMark::Kind`

bool IsTagStart(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '/';
}

bool ReadValue(std::string_view value, TextMark& mark) {
    switch (mark.Is) {
        case TextMark::Size: return ParseValue(TypeOf<float>(), value, &mark.Number) && mark.Number > 0 && mark.Number <= 1000;
        case TextMark::Color: return Color::TryParse(value, mark.Value);
        default: return value.empty();
    }
}

}  // namespace

MarkedText ReadMarkup(const Text& text) {
    std::string_view rest = text;
    if (!text.Contains("<")) return {text, {}};
    std::string plain;
    std::vector<TextMark> marks;
    std::vector<size_t> open;  // marks that have no end yet
    while (!rest.empty()) {
        size_t start = rest.find('<');
        plain += rest.substr(0, start);
        if (start == std::string_view::npos) break;
        rest.remove_prefix(start);
        size_t end = rest.size() > 1 && IsTagStart(rest[1]) ? rest.find('>') : std::string_view::npos;
        if (end == std::string_view::npos) {
            plain += '<';
            rest.remove_prefix(1);
            continue;
        }
        std::string_view tag = rest.substr(1, end - 1);
        rest.remove_prefix(end + 1);
        auto place = static_cast<uint32_t>(plain.size());
        bool closes = tag.starts_with('/');
        if (closes) tag.remove_prefix(1);
        size_t equals = std::min(tag.find('='), tag.size());
        auto kind = std::ranges::find(kKinds, tag.substr(0, equals));
        if (kind == std::end(kKinds)) continue;
        TextMark mark {.Is = static_cast<TextMark::Kind>(kind - kKinds), .From = place, .To = ~0u};
        if (closes) {
            auto last = std::find_if(open.rbegin(), open.rend(), [&](size_t i) { return marks[i].Is == mark.Is; });
            if (last == open.rend()) continue;
            marks[*last].To = place;
            open.erase(std::next(last).base());
        } else if (ReadValue(tag.substr(std::min(equals + 1, tag.size())), mark)) {
            open.push_back(marks.size());
            marks.push_back(mark);
        }
    }
    for (size_t i : open) marks[i].To = static_cast<uint32_t>(plain.size());
    return {plain, std::move(marks)};
}

Text EscapeMarkup(const Text& text) {
    // "<" before another one begins no tag, and a tag that means nothing is dropped: so only the first "<" is left.
    return text.Replace("<", "<<x>");
}

}  // namespace engine
