#include "libs/utilities/Json.h"

#include "libs/utilities/DateTime.h"
#include "libs/utilities/Decimal.h"
#include "libs/utilities/Guid.h"
#include "libs/utilities/Utf8.h"

#include <charconv>

namespace NX {

namespace {

constexpr int kMaxDepth = 100;
constexpr std::string_view kTimePattern = "yyyy-MM-ddTHH:mm:ss.fffffff";

class Writer {
public:
    explicit Writer(JsonOptions options) : _options(options) {}

    std::string Out;

    void Write(const TypeInfo& type, const void* value) {
        switch (type.Kind) {
            case TypeKind::Boolean: Out += *static_cast<const bool*>(value) ? "true" : "false"; break;
            case TypeKind::Char: Quote(Utf8::Encode(*static_cast<const char16_t*>(value))); break;
            case TypeKind::Decimal: Out += static_cast<const Decimal*>(value)->ToText().View(); break;
            case TypeKind::Text: {
                auto& text = *static_cast<const Text*>(value);
                if (text.IsNull()) return Null();
                return Quote(text);
            }
            case TypeKind::DateTime: {
                auto& time = *static_cast<const DateTime*>(value);
                WriteTime(time.Kind == DateTimeKind::Local ? time.ToUniversal() : time);
                break;
            }
            case TypeKind::DateTimeOffset: WriteTime(static_cast<const DateTimeOffset*>(value)->UtcTime()); break;
            case TypeKind::TimeSpan: Quote(static_cast<const TimeSpan*>(value)->ToText()); break;
            case TypeKind::Guid: Quote(static_cast<const Guid*>(value)->ToText()); break;
            case TypeKind::Enum: Out += std::to_string(ReadMember(type, value)); break;
            case TypeKind::Array: WriteArray(type, value); break;
            case TypeKind::Optional: {
                Items items = type.Ops->View(value);
                if (!items.First) return Null();
                return Write(type.Element(), items.First);
            }
            case TypeKind::Ref: {
                auto& ref = *static_cast<const AnyRef*>(value);
                if (!ref) return Null();
                return Write(ref.Type(), ref.Address());
            }
            case TypeKind::Record: WriteRecord(type, value); break;
            default:
                if (!WithNumber(type.Kind, [&](auto zero) { WriteNumber(*static_cast<const decltype(zero)*>(value)); })) {
                    throw NotSupported("JSON cannot hold this type: " + Text(type.Name));
                }
        }
    }

private:
    JsonOptions _options;
    int _depth = 0;

    void Null() { Out += "null"; }

    void WriteNumber(auto number) {
        if constexpr (std::is_floating_point_v<decltype(number)>) {
            if (!(number - number == 0)) return Null();  // infinite or no number
        }
        char buffer[32];
        auto end = std::to_chars(buffer, buffer + sizeof buffer, number).ptr;
        Out.append(buffer, end);
    }

    void WriteTime(const DateTime& time) {
        Out += '"';
        Out += time.ToText(kTimePattern).View();
        Out += time.Kind == DateTimeKind::Utc ? "Z\"" : "\"";
    }

    void Quote(std::string_view text) {
        constexpr std::string_view kHex = "0123456789abcdef";
        Out += '"';
        for (char c : text) {
            if (c == '"' || c == '\\') {
                Out += '\\';
                Out += c;
            } else if (c == '\n') {
                Out += "\\n";
            } else if (static_cast<unsigned char>(c) < 0x20) {
                Out += "\\u00";
                Out += kHex[static_cast<size_t>(c >> 4)];
                Out += kHex[static_cast<size_t>(c & 15)];
            } else {
                Out += c;
            }
        }
        Out += '"';
    }

    void Open(char bracket) {
        if (++_depth > kMaxDepth) throw InvalidOperation("The value nests too deeply for JSON.");
        Out += bracket;
    }
    void Entry() {
        if (Out.back() != '{' && Out.back() != '[') Out += ',';
        Line();
    }
    void Close(char bracket, bool empty) {
        --_depth;
        if (!empty) Line();
        Out += bracket;
    }
    void Line() {
        if (!_options.Indented) return;
        Out += '\n';
        Out.append(static_cast<size_t>(_depth) * 2, ' ');
    }

    void WriteArray(const TypeInfo& type, const void* value) {
        Items items = type.Ops->View(value);
        if (!items.First) return Null();
        const TypeInfo& element = type.Element();
        Open('[');
        for (uint32_t i = 0; i < items.Count; ++i) {
            Entry();
            Write(element, static_cast<const char*>(items.First) + size_t {i} * element.Size);
        }
        Close(']', !items.Count);
    }

    void WriteRecord(const TypeInfo& type, const void* record) {
        Open('{');
        bool empty = true;
        for (const TypeInfo* part = &type; part; part = part->Base ? &part->Base() : nullptr) {
            for (const FieldInfo& field : part->Fields) {
                const void* value = static_cast<const char*>(record) + field.Offset;
                if (_options.LeaveOutNull && IsNull(field.Type(), value)) continue;
                Entry();
                empty = false;
                Quote(field.Name);
                Out += _options.Indented ? ": " : ":";
                Write(field.Type(), value);
            }
        }
        Close('}', empty);
    }
};

class Reader {
public:
    explicit Reader(std::string_view json) : _all(json), _rest(json) {
        if (_rest.starts_with("\xEF\xBB\xBF")) _rest.remove_prefix(3);
    }

    void ReadAll(const TypeInfo& type, void* value) {
        Read(type, value);
        if (Peek()) Fail("Nothing may follow the value");
    }

private:
    std::string_view _all;
    std::string_view _rest;
    int _depth = 0;

    [[noreturn]] void Fail(std::string_view what) const {
        std::string_view read = _all.substr(0, _all.size() - _rest.size());
        auto line = std::ranges::count(read, '\n') + 1;
        size_t column = read.size() - (read.rfind('\n') + 1) + 1;
        throw FormatError(Text(what) + " (line " + std::to_string(line) + ", column " + std::to_string(column) + ").");
    }

    /// Skips blanks and returns the next character without taking it; 0 at the end.
    char Peek() {
        _rest.remove_prefix(std::min(_rest.find_first_not_of(" \t\r\n"), _rest.size()));
        return _rest.empty() ? '\0' : _rest.front();
    }
    bool Take(char c) {
        if (Peek() != c) return false;
        _rest.remove_prefix(1);
        return true;
    }
    void Expect(char c) {
        if (!Take(c)) Fail("Expected '" + std::string(1, c) + "'");
    }
    bool TakeWord(std::string_view word) {
        Peek();
        if (!_rest.starts_with(word)) return false;
        _rest.remove_prefix(word.size());
        return true;
    }

    /// Reads the brackets and commas of a list or an object; `entry` reads one entry.
    template <class F>
    void Walk(char open, char close, F entry) {
        Expect(open);
        if (++_depth > kMaxDepth) Fail("The value nests too deeply");
        if (!Take(close)) {
            do entry();
            while (Take(','));
            Expect(close);
        }
        --_depth;
    }

    uint32_t TakeUnit() {
        uint32_t unit = 0;
        if (_rest.size() < 4) Fail("Expected four hexadecimal digits");
        auto [end, error] = std::from_chars(_rest.data(), _rest.data() + 4, unit, 16);
        if (error != std::errc() || end != _rest.data() + 4) Fail("Expected four hexadecimal digits");
        _rest.remove_prefix(4);
        return unit;
    }

    uint32_t TakeCodePoint() {
        uint32_t code = TakeUnit();
        if (code >= 0xD800 && code < 0xDC00 && _rest.starts_with("\\u")) {
            _rest.remove_prefix(2);
            uint32_t low = TakeUnit();
            if (low >= 0xDC00 && low < 0xE000) return 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
            Fail("Half a character");
        }
        return code >= 0xD800 && code < 0xE000 ? 0xFFFD : code;
    }

    std::string TakeText() {
        constexpr std::string_view kEscapes = "\"\\/bfnrt", kMeaning = "\"\\/\b\f\n\r\t";
        std::string text;
        Expect('"');
        for (;;) {
            size_t plain = std::min(_rest.find_first_of("\"\\"), _rest.size());
            text += _rest.substr(0, plain);
            _rest.remove_prefix(plain);
            if (_rest.size() < 2 && _rest != "\"") Fail("The text does not end");
            char c = _rest.front();
            _rest.remove_prefix(1);
            if (c == '"') return text;
            c = _rest.front();
            _rest.remove_prefix(1);
            if (c == 'u') {
                text += Utf8::Encode(TakeCodePoint());
            } else if (size_t at = kEscapes.find(c); at != std::string_view::npos) {
                text += kMeaning[at];
            } else {
                Fail("Unknown escape");
            }
        }
    }

    /// Takes a number as it is written, or the content of a text.
    std::string TakeScalar() {
        if (Peek() == '"') return TakeText();
        size_t size = std::min(_rest.find_first_not_of("+-.0123456789eE"), _rest.size());
        if (!size) Fail("Expected a value");
        std::string text(_rest.substr(0, size));
        _rest.remove_prefix(size);
        return text;
    }

    void Skip() {
        switch (Peek()) {
            case '{':
                return Walk('{', '}', [&] {
                    TakeText();
                    Expect(':');
                    Skip();
                });
            case '[': return Walk('[', ']', [&] { Skip(); });
            default:
                if (!TakeWord("true") && !TakeWord("false") && !TakeWord("null")) TakeScalar();
        }
    }

    void Read(const TypeInfo& type, void* value) {
        bool isNull = TakeWord("null");
        switch (type.Kind) {
            case TypeKind::Text: *static_cast<Text*>(value) = isNull ? Text() : Text(TakeScalar()); return;
            case TypeKind::Array:
                if (isNull) {
                    type.Ops->Renew(value, -1);
                } else {
                    ReadArray(type, value);
                }
                return;
            case TypeKind::Optional:
                if (isNull) {
                    type.Ops->Renew(value, 0);
                } else {
                    Read(type.Element(), type.Ops->Renew(value, 1).First);
                }
                return;
            case TypeKind::Ref: {
                auto& ref = *static_cast<AnyRef*>(value);
                if (isNull) {
                    ref = nullptr;
                } else {
                    if (!ref) ref = AnyRef::Make(type.Element());
                    Read(ref.Type(), ref.Address());
                }
                return;
            }
            default: break;
        }
        if (isNull) return;  // a plain value has no null and stays as it is
        if (type.Kind == TypeKind::Record) return ReadRecord(type, value);
        if (type.Kind == TypeKind::Boolean) {
            bool isTrue = TakeWord("true");
            if (!isTrue && !TakeWord("false")) Fail("Expected true or false");
            *static_cast<bool*>(value) = isTrue;
            return;
        }
        if (!ReadScalar(type, value, TakeScalar())) Fail("The value does not fit its field");
    }

    static bool ReadScalar(const TypeInfo& type, void* value, std::string_view text) {
        switch (type.Kind) {
            case TypeKind::Char: return ReadChar(text, *static_cast<char16_t*>(value));
            case TypeKind::Decimal: return ReadDecimal(text, *static_cast<Decimal*>(value));
            case TypeKind::DateTime: return DateTime::TryParse(text, *static_cast<DateTime*>(value));
            case TypeKind::DateTimeOffset: {
                DateTime time;
                if (!DateTime::TryParse(text, time)) return false;
                *static_cast<DateTimeOffset*>(value) = {time.Ticks, {}};
                return true;
            }
            case TypeKind::TimeSpan: return TimeSpan::TryParse(text, *static_cast<TimeSpan*>(value));
            case TypeKind::Guid: return Guid::TryParse(text, *static_cast<Guid*>(value));
            case TypeKind::Enum: {
                int64_t number;
                if (!ParseMember(type, text, number)) return false;
                WriteMember(type, value, number);
                return true;
            }
            default: return ParseNumber(type.Kind, text, value);
        }
    }

    /// Allows an exponent, since other programs write small numbers with one.
    static bool ReadDecimal(std::string_view text, Decimal& value) {
        constexpr int most = 28;
        const size_t mark = std::min(text.find_first_of("eE"), text.size());
        if (!Decimal::TryParse(text.substr(0, mark), value)) return false;
        if (mark == text.size()) return true;
        int exponent = 0;
        if (!TryParse(text.substr(mark + 1), exponent) || exponent < -most || exponent > most) return false;
        const Decimal power = Decimal::FromParts(1, 0, 0, false, static_cast<uint8_t>(std::abs(exponent)));
        value = exponent < 0 ? value * power : value / power;
        return true;
    }

    /// False unless the text is exactly one character, which UTF-16 holds in one unit.
    static bool ReadChar(std::string_view text, char16_t& value) {
        if (text.empty() || text.size() > 3) return false;
        uint32_t code = static_cast<uint8_t>(text[0]) & (text.size() == 1 ? 0x7F : 0x3F >> (text.size() - 1));
        for (char c : text.substr(1)) code = code << 6 | (c & 0x3F);
        value = static_cast<char16_t>(code);
        return Utf8::Encode(code) == text;
    }

    void ReadArray(const TypeInfo& type, void* value) {
        Reader ahead = *this;  // counts the elements
        uint32_t count = 0;
        ahead.Walk('[', ']', [&] {
            ahead.Skip();
            ++count;
        });
        const TypeInfo& element = type.Element();
        char* item = static_cast<char*>(type.Ops->Renew(value, count).First);
        Walk('[', ']', [&] {
            Read(element, item);
            item += element.Size;
        });
    }

    void ReadRecord(const TypeInfo& type, void* record) {
        Walk('{', '}', [&] {
            std::string name = TakeText();
            Expect(':');
            const FieldInfo* field = type.FindField(name);
            if (!field) return Skip();
            Read(field->Type(), static_cast<char*>(record) + field->Offset);
        });
    }
};

}  // namespace

Text WriteJson(const TypeInfo& type, const void* value, JsonOptions options) {
    Writer writer(options);
    writer.Write(type, value);
    return Text(writer.Out);
}

void ReadJson(std::string_view json, const TypeInfo& type, void* value) {
    Reader(json).ReadAll(type, value);
}

}  // namespace NX
