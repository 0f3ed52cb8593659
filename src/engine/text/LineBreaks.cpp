#include "engine/text/LineBreaks.h"

#include <algorithm>
#include <limits>
#include <string_view>

namespace engine {

namespace {

/// How much a line's end disturbs the reader. From `kInCompound` on it tears what belongs together.
constexpr float kInWord = 1, kInPhrase = 0.5f, kInCompound = 0.4f, kAfterQuote = 0.3f, kInSentence = 0.06f, kAfterPhrase = 0.03f;

/// Where a line may end. Distances count from the start of the paragraph.
struct Place {
    uint32_t At = 0;         // the byte with which the next line would begin
    int End = 0, Start = 0;  // where this line ends without its last blank, and where the next one starts
    float Harm = 0;
    bool EndsSentence = false;
    int Lines = 1;  // as how many the line before it counts
};

bool IsOneOf(std::u32string_view letters, gunichar letter) {
    return letters.find(static_cast<char32_t>(letter)) != letters.npos;
}

/// How much a line's end between these letters disturbs the reader. Chinese and Japanese have no blanks, and of their words the library
/// knows only that katakana stay together. But a Japanese phrase ends where its kana do, and some letters always begin or end one. Kanji in
/// a row are one word in Japanese, which should rather stay whole; in Chinese they are a whole sentence.
float HarmBetween(gunichar before, gunichar after, const PangoLogAttr& place, bool isJapanese) {
    constexpr std::u32string_view kBegin = U"おご第", kEnd = U"を", kFollow = U"を的了嗎吧呢們著", kParticles = U"をのにはがとでもへ";
    if (before == '-') return kInWord;
    if (g_unichar_type(before) == G_UNICODE_CLOSE_PUNCTUATION && IsOneOf(kParticles, after)) return kAfterQuote;
    if (g_unichar_isspace(before) || g_unichar_ispunct(before)) return 0;
    if (!place.is_word_boundary) return kInWord;
    if (IsOneOf(kFollow, after) || IsOneOf(kBegin, before) || before == after || g_unichar_isdigit(before)) return kInPhrase;
    if (IsOneOf(kEnd, before)) return kAfterPhrase;
    if ((before == U'け' && after == U'取') || (before == U'い' && after == U'出')) return kInCompound;  // as in 受け取る and 思い出
    const GUnicodeScript script = g_unichar_get_script(after), scriptBefore = g_unichar_get_script(before);
    if (script == G_UNICODE_SCRIPT_HIRAGANA) return kInPhrase;
    if (scriptBefore == G_UNICODE_SCRIPT_KATAKANA && g_unichar_isdigit(after)) return kInPhrase;
    if (script != scriptBefore) return kAfterPhrase;
    return isJapanese ? kInCompound : kInSentence;
}

bool IsJapanese(const char* from, const char* end) {
    for (; from < end; from = g_utf8_next_char(from)) {
        const GUnicodeScript script = g_unichar_get_script(g_utf8_get_char(from));
        if (script == G_UNICODE_SCRIPT_HIRAGANA || script == G_UNICODE_SCRIPT_KATAKANA) return true;
    }
    return false;
}

std::vector<int> WidthsOf(PangoLayoutLine* line, const char* text, size_t count) {
    std::vector<int> widths(count + 1), part;
    const char* start = text + line->start_index;
    for (GSList* run = line->runs; run; run = run->next) {
        auto* glyphs = static_cast<PangoGlyphItem*>(run->data);
        part.resize(static_cast<size_t>(glyphs->item->num_chars));
        pango_glyph_item_get_logical_widths(glyphs, text, part.data());
        std::ranges::copy(part, widths.begin() + g_utf8_pointer_to_offset(start, text + glyphs->item->offset));
    }
    return widths;
}

/// Where the paragraph may be broken. The first place is its start, the last one its end.
std::vector<Place> PlacesIn(PangoLayoutLine* line, const char* text, const PangoLogAttr* attributes) {
    const char *letter = text + line->start_index, *end = letter + line->length;
    const std::vector<int> widths = WidthsOf(line, text, static_cast<size_t>(g_utf8_strlen(letter, line->length)));
    const bool isJapanese = IsJapanese(letter, end);
    std::vector<Place> places {{static_cast<uint32_t>(line->start_index)}};
    int reached = 0, blank = 0;
    gunichar before = 0;
    for (size_t i = 0; letter < end; ++i, letter = g_utf8_next_char(letter)) {
        const gunichar after = g_utf8_get_char(letter);
        if (i > 0 && attributes[i].is_line_break) {
            const float harm = HarmBetween(before, after, attributes[i], isJapanese);
            const int lines = !isJapanese || harm < kInCompound ? 1 : harm < kInWord ? 2 : 3;
            places.push_back(
                {static_cast<uint32_t>(letter - text), reached - blank, reached, harm, attributes[i].is_sentence_boundary != 0, lines});
        }
        reached += widths[i];
        blank = attributes[i].is_white ? widths[i] : 0;
        before = after;
    }
    places.push_back({static_cast<uint32_t>(end - text), reached - blank, reached});
    return places;
}

/// The cheapest way to a place, in the least number of lines. A torn Japanese phrase counts as one more, a torn word as two.
struct Way {
    int Lines = std::numeric_limits<int>::max();
    float Harm = 0;
    size_t From = 0;
};

void BreakParagraph(const std::vector<Place>& places, int width, int leastEnd, bool isCentered, std::vector<TextLine>& lines) {
    std::vector<Way> ways(places.size());
    ways[0].Lines = 0;
    for (size_t to = 1; to < places.size(); ++to) {
        const bool isLast = to + 1 == places.size();
        for (size_t from = to; from-- > 0;) {
            const int length = places[to].End - places[from].Start;
            if (length > width) break;
            const float room = static_cast<float>(width - length) / static_cast<float>(width);
            float harm = ways[from].Harm + places[to].Harm;
            if (!isLast || isCentered) harm += room * room;
            if (isCentered && !isLast && !places[to].EndsSentence) harm += 0.2f;
            const int lengthBefore = from > 0 ? places[from].End - places[ways[from].From].Start : 0;
            const bool isStump = length < leastEnd && length * 2 < lengthBefore;
            if (isLast && isStump) harm += 1;
            const int count = ways[from].Lines + places[to].Lines;
            if (count < ways[to].Lines || (count == ways[to].Lines && harm < ways[to].Harm)) ways[to] = {count, harm, from};
        }
        if (ways[to].Lines == std::numeric_limits<int>::max()) return;
    }
    for (size_t to = places.size() - 1; to > 0; to = ways[to].From) lines.push_back({places[ways[to].From].At, places[to].At});
}

}  // namespace

std::vector<TextLine> BreakLines(PangoLayout* text, int width, bool isCentered) {
    const char* words = pango_layout_get_text(text);
    const int leastEnd = pango_font_description_get_size(pango_layout_get_font_description(text)) * 7 / 2;
    int count = 0;
    const PangoLogAttr* attributes = pango_layout_get_log_attrs_readonly(text, &count);
    std::vector<TextLine> lines;
    for (GSList* next = pango_layout_get_lines_readonly(text); next; next = next->next) {
        auto* paragraph = static_cast<PangoLayoutLine*>(next->data);
        PangoRectangle box;
        pango_layout_line_get_extents(paragraph, nullptr, &box);
        if (box.width <= width) continue;
        const PangoLogAttr* own = attributes + g_utf8_pointer_to_offset(words, words + paragraph->start_index);
        BreakParagraph(PlacesIn(paragraph, words, own), width, leastEnd, isCentered, lines);
    }
    return lines;
}

}  // namespace engine
