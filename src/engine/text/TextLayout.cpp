#include "engine/text/TextLayout.h"

#include "engine/assets/AssetKind.h"
#include "engine/platform/Platform.h"
#include "engine/text/LineBreaks.h"
#include "engine/text/Markup.h"
#include "engine/time/Clock.h"
#include "libs/utilities/Utf8.h"

#include <cmath>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>
#include <sys/mman.h>
#include <unistd.h>

// The font library keeps distances in place of pointers, so the leak checker takes its memory for lost.
// libdbus really loses some where there is a display but no session bus, as in a container.
extern "C" {
const char* __lsan_default_suppressions();
const char* __lsan_default_suppressions() {
    return "leak:libfontconfig\nleak:libdbus";
}
const char* __lsan_default_options();
const char* __lsan_default_options() {
    return "print_suppressions=0";
}
}

namespace engine {

namespace {

template <class T>
struct Release {
    void operator()(T* object) const { g_object_unref(object); }
};
template <class T>
using Object = std::unique_ptr<T, Release<T>>;

PangoContext* GetContext() {
    static const Object<PangoContext> context = [] {
        Object<PangoContext> made(pango_font_map_create_context(pango_cairo_font_map_get_default()));
        // Letters stand where their widths say, at every scale: so a text breaks its lines the same way on every screen.
        pango_context_set_round_glyph_positions(made.get(), false);
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        pango_cairo_context_set_font_options(made.get(), options);
        cairo_font_options_destroy(options);
        pango_context_set_language(made.get(), pango_language_from_string(std::string(Platform::Language()).c_str()));
        return made;
    }();
    return context.get();
}

float ToUnits(int size) {
    return static_cast<float>(size) / PANGO_SCALE;
}
int FromUnits(float size) {
    return static_cast<int>(std::clamp(size, 0.0f, 1e6f) * PANGO_SCALE);
}
/// The value between these two; `least` for what is no number.
float Between(float least, float most, float value) {
    return value > least ? std::min(value, most) : least;
}

void SetColor(cairo_t* to, const Color& color) {
    cairo_set_source_rgba(to, color.R, color.G, color.B, color.A);
}

bool TurnsLetters(gunichar sign) {
    return sign == 0x061C || sign == 0x200E || sign == 0x200F || (sign >= 0x202A && sign <= 0x202E) || (sign >= 0x2066 && sign <= 0x2069);
}

/// True for a sign that is invisible and does nothing between these two others. Inside of an emoji it may join, colour or shape it.
bool IsUnseen(gunichar sign, gunichar before, gunichar after) {
    // What Unicode lets everybody leave out (Default_Ignorable_Code_Point), and the pattern of Braille that has no dots.
    constexpr std::pair<gunichar, gunichar> kUnseen[] {
        {0x00AD, 0x00AD}, {0x034F, 0x034F}, {0x061C, 0x061C}, {0x115F, 0x1160},   {0x17B4, 0x17B5},   {0x180B, 0x180F},
        {0x200B, 0x200F}, {0x202A, 0x202E}, {0x2060, 0x206F}, {0x2800, 0x2800},   {0x3164, 0x3164},   {0xFE00, 0xFE0F},
        {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF0, 0xFFF8}, {0x1BCA0, 0x1BCA3}, {0x1D173, 0x1D17A}, {0xE0000, 0xE0FFF}};
    const auto isIn = [](gunichar one, gunichar first, gunichar last) { return one >= first && one <= last; };
    if (std::ranges::none_of(kUnseen, [&](const auto& range) { return isIn(sign, range.first, range.second); })) return false;
    const bool isInFlag = isIn(sign, 0xE0020, 0xE007F) && (before == 0x1F3F4 || isIn(before, 0xE0020, 0xE007F));
    // Some emoji count as punctuation or as arrows, like the two exclamation marks at 0x203C.
    const bool isAfterPicture = isIn(before, 0x1F000, 0x1FAFF) || isIn(before, 0x203C, 0x2BFF) || before == 0x3030 || before == 0x303D ||
                                before == 0xFE0F || g_unichar_type(before) == G_UNICODE_OTHER_SYMBOL;
    const bool joinsPictures = sign == 0x200D && isAfterPicture;
    const bool coloursPicture = sign == 0xFE0F && (isAfterPicture || after == 0x20E3);
    return !isInFlag && !joinsPictures && !coloursPicture;
}

/// Makes a text from outside safe to show. What is no UTF-8 becomes a question mark, and signs that would turn the order of the letters do
/// nothing. A text without markup may be a player's name: there all invisible signs become question marks, or it could look like another's.
Text ToValid(const Text& text, bool hasMarkup) {
    constexpr const char *kNothing = "\u2060", *kQuestionMark = "\uFFFD";  // characters too, so that all others keep their places
    auto length = static_cast<gssize>(text.Length());
    if (text.IsEmpty()) return text;
    const std::unique_ptr<char, void (*)(void*)> valid(g_utf8_make_valid(text.View().data(), length), &g_free);
    std::string shown;
    gunichar before = 0;
    for (const char *at = valid.get(), *next; *at; at = next) {
        next = g_utf8_next_char(at);
        const gunichar sign = g_utf8_get_char(at);
        const bool isReplaced = TurnsLetters(sign) || (!hasMarkup && IsUnseen(sign, before, g_utf8_get_char(next)));
        if (isReplaced) {
            shown.append(hasMarkup ? kNothing : kQuestionMark);
        } else {
            shown.append(at, next);
        }
        before = sign;
    }
    return shown;
}

PangoAttribute* ToAttribute(const TextMark& mark) {
    auto part = [](float share) { return static_cast<guint16>(std::clamp(share, 0.0f, 1.0f) * 65535); };
    switch (mark.Is) {
        case TextMark::Size: return pango_attr_size_new_absolute(FromUnits(mark.Number));
        case TextMark::Color: return pango_attr_foreground_new(part(mark.Value.R), part(mark.Value.G), part(mark.Value.B));
        case TextMark::Bold: return pango_attr_weight_new(PANGO_WEIGHT_BOLD);
        case TextMark::Italic: return pango_attr_style_new(PANGO_STYLE_ITALIC);
    }
    return nullptr;
}

PangoAttribute* Over(PangoAttribute* attribute, uint32_t from, uint32_t to) {
    attribute->start_index = from;
    attribute->end_index = to;
    return attribute;
}

/// All that the lines of a text and their picture depend on, except for the colour where that can be laid on later.
struct Key {
    NX::Text Text;
    NX::Text Family;
    float Size, LineSpacing, Width, Side;
    bool BreaksWords, Markup;
    Color OwnColor, Outline;

    bool operator==(const Key&) const = default;
};
struct KeyHash {
    size_t operator()(const Key& key) const {
        return std::hash<NX::Text>()(key.Text) * 31 + std::hash<float>()(key.Width) * 7 + std::hash<float>()(key.Size);
    }
};

}  // namespace

struct TextLayout::State {
    Key Look;
    MarkedText Marked;
    Object<PangoLayout> Lines;
    PangoRectangle Ink {}, Box {};
    /// How many were drawn for all texts since the cache last forgot some.
    static inline size_t DrawnPixels = 0;

    explicit State(Key key)
        : Look(std::move(key)), Marked(Look.Markup ? ReadMarkup(ToValid(Look.Text, true)) : MarkedText {ToValid(Look.Text, false), {}}) {
        Lines.reset(pango_layout_new(GetContext()));
        PangoLayout* lines = Lines.get();
        PangoFontDescription* font = pango_font_description_new();
        pango_font_description_set_family(font, std::string(Look.Family).c_str());
        pango_font_description_set_absolute_size(font, FromUnits(Look.Size));
        if (Look.Outline.A > 0) pango_font_description_set_weight(font, PANGO_WEIGHT_BOLD);  // thin strokes drown in an outline
        pango_layout_set_font_description(lines, font);
        pango_font_description_free(font);

        pango_layout_set_text(lines, Marked.Plain.View().data(), static_cast<int>(Marked.Plain.Length()));
        pango_layout_set_line_spacing(lines, Look.LineSpacing);
        pango_layout_set_alignment(lines, Look.Side == 0 ? PANGO_ALIGN_LEFT : Look.Side == 1 ? PANGO_ALIGN_RIGHT : PANGO_ALIGN_CENTER);
        pango_layout_set_auto_dir(lines, false);
        PangoAttrList* attributes = pango_attr_list_new();
        for (const TextMark& mark : Marked.Marks) pango_attr_list_change(attributes, Over(ToAttribute(mark), mark.From, mark.To));
        pango_layout_set_attributes(lines, attributes);
        pango_attr_list_unref(attributes);
        pango_layout_get_extents(lines, &Ink, &Box);
        if (Look.Width > 0 && Box.width > FromUnits(Look.Width)) Wrap();
    }

    /// The width in which the lines are aligned.
    float Width() const { return _wraps ? Look.Width : ToUnits(Box.width); }

    /// A long text is drawn in pieces, each when it comes into view.
    void Draw(Pen& pen, Vector2 corner, const Color& tint) {
        const PixelMap& map = pen.Map();
        const float asked = std::max(map.AxisX.Length(), map.AxisY.Length());
        if (!(asked > 1e-3f) || Ink.width == 0) return;
        Print& print = FindPrint(std::min(asked, 16.0f));
        const float scale = print.Scale;

        float margin = Look.Outline.A > 0 ? OutlineWidth() + 1 / scale : 1 / scale;
        auto edge = [&](int units, float more) { return static_cast<int>(std::floor((ToUnits(units) + more) * scale)); };
        int left = edge(Ink.x, -margin), top = edge(Ink.y, -margin);
        int right = edge(Ink.x + Ink.width, margin) + 1, bottom = edge(Ink.y + Ink.height, margin) + 1;
        right = std::min(right, left + Picture::kMaxSide);
        print.Pieces.resize(static_cast<size_t>((bottom - top + kPiece - 1) / kPiece));
        for (Picture& piece : print.Pieces) {
            int from = top + static_cast<int>(&piece - print.Pieces.data()) * kPiece, to = std::min(from + kPiece, bottom);
            Rect area {corner.X + float(left) / scale, corner.Y - float(to) / scale, float(right - left) / scale, float(to - from) / scale};
            if (!pen.Reaches(area)) continue;
            if (!piece) piece = Render({left, from, right, to}, scale);
            pen.Put(piece, area, tint);
        }
    }

private:
    static constexpr int kPiece = 1024;  // pixels
    /// The text in one of the sizes in which it stands.
    struct Print {
        float Scale;
        uint64_t FirstFrame, LastFrame = FirstFrame;
        std::vector<Picture> Pieces;
    };
    bool _wraps = false;
    std::vector<Print> _prints;  // the largest first

    Print& FindPrint(float scale) {
        const uint64_t now = Clock::FrameCount();
        std::erase_if(_prints, [&](const Print& print) { return print.Scale != scale && print.LastFrame + 1 < now; });
        auto found = std::ranges::lower_bound(_prints, scale, std::greater {}, &Print::Scale);
        if (found == _prints.end() || found->Scale != scale) found = _prints.insert(found, {scale, now});
        // A text that grows or shrinks is stretched from its largest size, and drawn anew when it has come to rest.
        if (found->FirstFrame == now) {
            auto earlier =
                std::ranges::find_if(_prints, [&](const Print& print) { return print.FirstFrame < now && !print.Pieces.empty(); });
            if (earlier != _prints.end()) found = earlier;
        }
        found->LastFrame = now;
        return *found;
    }

    /// The library fills line after line. It ends them where we want, since it may not break them anywhere else.
    void Wrap() {
        PangoLayout* lines = Lines.get();
        const int width = FromUnits(Look.Width);
        PangoAttrList* attributes = pango_attr_list_copy(pango_layout_get_attributes(lines));
        for (const TextLine& line : BreakLines(lines, width, Look.Side == 0.5f)) {
            pango_attr_list_insert(attributes, Over(pango_attr_allow_breaks_new(false), line.From, line.To));
        }
        pango_layout_set_attributes(lines, attributes);
        pango_attr_list_unref(attributes);
        pango_layout_set_width(lines, width);
        pango_layout_set_wrap(lines, Look.BreaksWords ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_WORD);
        pango_layout_get_extents(lines, &Ink, &Box);
        _wraps = true;
    }

    float OutlineWidth() const { return std::clamp(Look.Size * 0.1f, 1.5f, 4.0f); }

    Picture Render(const PixelRect& part, float scale) const {
        Picture picture(part.Width(), part.Height());
        DrawnPixels += picture.Pixels().size();
        cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(picture.Pixels().data()),
                                                                       CAIRO_FORMAT_ARGB32, part.Width(), part.Height(), part.Width() * 4);
        cairo_t* to = cairo_create(surface);
        cairo_translate(to, -part.Left, -part.Top);
        cairo_scale(to, scale, scale);
        if (Look.Outline.A > 0) {
            pango_cairo_layout_path(to, Lines.get());
            cairo_set_line_join(to, CAIRO_LINE_JOIN_ROUND);
            cairo_set_line_width(to, OutlineWidth() * 2);
            SetColor(to, Look.Outline);
            cairo_stroke(to);
        }
        SetColor(to, Look.OwnColor);
        cairo_move_to(to, 0, 0);
        pango_cairo_show_layout(to, Lines.get());
        cairo_destroy(to);
        cairo_surface_destroy(surface);
        picture.Changed();
        return picture;
    }
};

TextLayout::TextLayout(const Text& text, const TextStyle& style, float width)
    : _fontSize(Between(1, 1000, style.Size)), _color(style.Color), _align(style.Align) {
    // Where all letters have one colour it is laid on at the end, so that a text may fade or blink without being drawn anew.
    bool hasOwnColor = style.Outline.A > 0 || (style.Markup && text.Contains("<color"));
    Key key {.Text = text,
             .Family = (style.Font ? style.Font : Font::Default())->Family(),
             .Size = _fontSize,
             .LineSpacing = Between(0.1f, 10, style.LineSpacing),
             .Width = style.Wrap && width > 0 ? width : 0,
             .Side = ShareOf(style.Align).X,
             .BreaksWords = style.BreaksWords,
             .Markup = style.Markup,
             .OwnColor = hasOwnColor ? style.Color.WithAlpha(1) : Color::White,
             .Outline = style.Outline};
    if (hasOwnColor) _color = Color::White.WithAlpha(style.Color.A);

    // When `lately` is full, it replaces `before`. So what was not used while it filled up is forgotten.
    constexpr size_t kMost = 1000, kMostPixels = 8 << 20;
    static std::unordered_map<Key, std::shared_ptr<State>, KeyHash> lately, before;
    auto found = lately.find(key);
    if (found != lately.end()) {
        _state = found->second;
        return;
    }
    key.Text = key.Text.View();  // copies the bytes: a table's text only borrows them, and the table may end before the key
    if (auto old = before.find(key); old != before.end()) {
        _state = old->second;
    } else {
        _state = std::make_shared<State>(key);
    }
    if (lately.size() >= kMost || State::DrawnPixels >= kMostPixels) {
        before = std::exchange(lately, {});
        State::DrawnPixels = 0;
    }
    lately.emplace(std::move(key), _state);
}

TextLayout TextLayout::Fitting(const Text& text, TextStyle style, Vector2 room, float least) {
    auto fits = [&](const TextLayout& layout) { return layout.Size().X <= room.X + 0.01f && layout.Size().Y <= room.Y + 0.01f; };
    style.BreaksWords = false;
    TextLayout layout(text, style, room.X);
    if (fits(layout)) return layout;
    float low = std::min(least, style.Size), high = style.Size;
    while (high - low > 0.5f) {
        style.Size = (low + high) / 2;
        if (fits(TextLayout(text, style, room.X))) {
            low = style.Size;
        } else {
            high = style.Size;
        }
    }
    style.Size = low;
    return TextLayout(text, style, room.X);
}

Vector2 TextLayout::Size() const {
    return {ToUnits(_state->Box.width), ToUnits(_state->Box.height)};
}

const Text& TextLayout::Plain() const {
    return _state->Marked.Plain;
}

Vector2 TextLayout::Corner(const Rect& area) const {
    Vector2 share = ShareOf(_align), size = Size();
    return {area.X + (area.Width - _state->Width()) * share.X, area.Y + (area.Height - size.Y) * share.Y + size.Y};
}

Array<CharacterBox> TextLayout::CharacterBoxes(const Rect& area) const {
    Vector2 corner = Corner(area);
    std::string_view plain = Plain();
    Array<CharacterBox> boxes;
    for (size_t i = 0; i < plain.size(); ++i) {
        if (!Utf8::IsFirst(plain[i])) continue;
        PangoRectangle place;
        pango_layout_index_to_pos(_state->Lines.get(), static_cast<int>(i), &place);
        boxes.Add(
            {corner.X + ToUnits(std::min(place.x, place.x + place.width)), corner.Y - ToUnits(place.y), ToUnits(std::abs(place.width))});
    }
    return boxes;
}

Rect TextLayout::InkArea(const Rect& area) const {
    Vector2 corner = Corner(area);
    const PangoRectangle& ink = _state->Ink;
    return {corner.X + ToUnits(ink.x), corner.Y - ToUnits(ink.y + ink.height), ToUnits(ink.width), ToUnits(ink.height)};
}

void TextLayout::Draw(Pen& pen, const Rect& area) const {
    _state->Draw(pen, Corner(area), _color);
}

void Font::Install() {
    // The font library opens fonts by their path alone. This file is in memory and lives as long as the program.
    int file = memfd_create("font", MFD_CLOEXEC);
    bool written = file >= 0 && write(file, _file.begin(), _file.Count()) == static_cast<ssize_t>(_file.Count());
    std::string path = "/proc/self/fd/" + std::to_string(file);
    int count = 0;
    FcPattern* pattern = written ? FcFreeTypeQuery(reinterpret_cast<const FcChar8*>(path.c_str()), 0, nullptr, &count) : nullptr;
    FcChar8* family = nullptr;
    if (pattern && FcPatternGetString(pattern, FC_FAMILY, 0, &family) == FcResultMatch) _family = reinterpret_cast<const char*>(family);
    if (pattern) FcPatternDestroy(pattern);
    _file = {};
    if (_family.IsEmpty() || !FcConfigAppFontAddFile(nullptr, reinterpret_cast<const FcChar8*>(path.c_str()))) {
        if (file >= 0) close(file);
        throw FormatError(Path + " is no font.");
    }
    pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(pango_cairo_font_map_get_default()));
}

}  // namespace engine
