/*
 * Turns XML into table rows and rows back into XML, guided by the type information of the row
 * class. The constructor sorts the fields into two column lists: arrays become child elements, one
 * per item, and the others become attributes. For reading, a `Document` copies the text, parses
 * the copy in place, matches names to columns and writes each value at its offset in the row.
 * Texts may point into that copy, so `ReadXml` hands it to the `TableRows` before any row is read.
 * Errors are located by turning a pointer into the copy back into a line and column of the
 * untouched input.
 */
#include "libs/settings/XmlSettingSerializer.h"

#include "libs/settings/TableRows.h"
#include "libs/utilities/Utf8.h"

#include <charconv>
#include <pugixml.hpp>

namespace NX::Settings {

namespace {

constexpr std::string_view kBlanks = " \t\r\n";

std::string_view TrimBlanks(std::string_view text) {
    // For a text of blanks only, `from` is the size and the length wraps around to a huge number,
    // which `substr` cuts to nothing. For " 12 " it takes 2 characters from position 1.
    size_t from = std::min(text.find_first_not_of(kBlanks), text.size());
    return text.substr(from, text.find_last_not_of(kBlanks) + 1 - from);
}

template <class N>
bool ReadNumber(const char* text, N& value) {
    if constexpr (std::floating_point<N>) {
        constexpr N kInfinity = std::numeric_limits<N>::infinity(), kNoNumber = std::numeric_limits<N>::quiet_NaN();
        // These spellings are matched exactly, apart from blanks around them; anything else goes
        // on to `TryParse`.
        for (auto [name, special] : {std::pair("INF", kInfinity), std::pair("-INF", -kInfinity), std::pair("NaN", kNoNumber)}) {
            if (TrimBlanks(text) != name) continue;
            value = special;
            return true;
        }
    } else {
        // Nearly all numbers are a few plain digits, which always fit.
        N plain = 0;
        // Returns only when the end of the text comes within the first `digits10` characters. For
        // a 32-bit number that is up to 8 digits, so "123" is done here, while 9 digits, a sign, a
        // blank or an empty text go to `TryParse`.
        for (const char* at = text; at - text < std::numeric_limits<N>::digits10; ++at) {
            if (!*at && at != text) {
                value = plain;
                return true;
            }
            if (*at < '0' || *at > '9') break;
            plain = static_cast<N>(plain * 10 + (*at - '0'));
        }
    }
    return TryParse(text, value);
}

// Knows only "true", "false", "1" and "0", in lower case. Any other text stores false and is
// reported as not fitting.
bool ReadBoolean(std::string_view text, void* value) {
    text = TrimBlanks(text);
    bool yes = text == "true" || text == "1";
    *static_cast<bool*>(value) = yes;
    return yes || text == "false" || text == "0";
}

const MemberInfo* FindFileName(const TypeInfo& type, std::string_view name) {
    auto found = std::ranges::find(type.Members, name, &MemberInfo::FileName);
    return found == type.Members.end() ? nullptr : &*found;
}

bool ReadEnum(const TypeInfo& type, std::string_view text, void* value) {
    // The whole text is tried as one name first, untrimmed, so a plain enum takes no blanks around
    // its name.
    if (const MemberInfo* member = FindFileName(type, text)) {
        WriteMember(type, value, member->Value);
        return true;
    }
    if (!type.IsFlags) return false;
    // Flags are names with blanks between them, combined bit by bit: names for 1 and 4 give 5. A
    // blank text gives 0, and one unknown name rejects the whole text before anything is written.
    int64_t all = 0;
    for (text = TrimBlanks(text); !text.empty(); text = TrimBlanks(text)) {
        std::string_view name = text.substr(0, text.find_first_of(kBlanks));
        const MemberInfo* member = FindFileName(type, name);
        if (!member) return false;
        all |= member->Value;
        text.remove_prefix(name.size());
    }
    WriteMember(type, value, all);
    return true;
}

/// False when the text does not fit the type. With `borrow` a `Text` points into `text`.
bool ReadValue(const TypeInfo& type, const char* text, void* value, bool borrow) {
    switch (type.Kind) {
        case TypeKind::Text: *static_cast<Text*>(value) = borrow ? Text::Borrow(text) : Text(std::string_view(text)); return true;
        case TypeKind::Enum: return ReadEnum(type, text, value);
        case TypeKind::Boolean: return ReadBoolean(text, value);
        case TypeKind::Decimal: return Decimal::TryParse(TrimBlanks(text), *static_cast<Decimal*>(value));
        default: {
            bool fits = false;
            // `zero` only carries the number type that belongs to the kind; its value is not used.
            WithNumber(type.Kind, [&](auto zero) { fits = ReadNumber(text, *static_cast<decltype(zero)*>(value)); });
            return fits;
        }
    }
}

Text WriteEnum(const TypeInfo& type, int64_t value) {
    if (const MemberInfo* member = type.FindMember(value)) return Text::Borrow(member->FileName);
    Text names;
    // Runs from the last member to the first and puts each name in front, so the names come out in
    // declared order. Bits are cleared once named: with A = 1, B = 2, C = 4 and AB = 3 declared in
    // this order, 7 takes AB, then C, and gives "C AB".
    for (size_t i = type.Members.size(); type.IsFlags && i-- > 0;) {
        const MemberInfo& member = type.Members[i];
        if (!member.Value || (value & member.Value) != member.Value) continue;
        value &= ~member.Value;
        names = names.IsEmpty() ? Text::Borrow(member.FileName) : member.FileName + (" " + names);
    }
    // Bits that no member covers could not be read back, so they are an error. For an enum without
    // flags that is any value without a member, except 0.
    if (value) throw FormatError(Format("{0} has no member of the value {1}.", type.Name, value));
    return names;
}

Text WriteNumber(TypeKind kind, const void* value) {
    char digits[32];
    char* end = digits;
    WithNumber(kind, [&](auto number) {
        std::memcpy(&number, value, sizeof number);
        // Without a precision, `to_chars` writes the shortest digits that read back as the same
        // floating-point number.
        end = std::to_chars(digits, std::end(digits), number).ptr;
    });
    std::string_view text(digits, end);
    // Uses the spellings that `ReadNumber` looks for. The check of the ending also covers "-nan".
    return text == "inf" ? "INF" : text == "-inf" ? "-INF" : text.ends_with("nan") ? "NaN" : Text(text);
}

Text WriteValue(const TypeInfo& type, const void* value) {
    switch (type.Kind) {
        case TypeKind::Text: return *static_cast<const Text*>(value);
        case TypeKind::Enum: return WriteEnum(type, ReadMember(type, value));
        case TypeKind::Boolean: return *static_cast<const bool*>(value) ? "true" : "false";
        case TypeKind::Decimal: return static_cast<const Decimal*>(value)->ToText();
        default: return WriteNumber(type.Kind, value);
    }
}

void AppendEscaped(std::string& xml, std::string_view text) {
    for (char c : text) {
        switch (c) {
            case '&': xml += "&amp;"; break;
            case '<': xml += "&lt;"; break;
            case '>': xml += "&gt;"; break;
            case '"': xml += "&quot;"; break;
            default:
                // The cast keeps the bytes of UTF-8 characters, which may be negative as `char`,
                // out of this branch. Control characters become references, such as "&#10;" for a
                // line feed, because a parser would turn a plain one in an attribute into a space.
                if (static_cast<unsigned char>(c) < ' ') {
                    xml += "&#" + std::to_string(c) + ';';
                } else {
                    xml += c;
                }
        }
    }
}

}  // namespace

/// One file while its rows are read. It is parsed in place, so that names and values lie where they stood in the text.
class XmlSettingSerializer::Document {
public:
    Document(const XmlSettingSerializer& serializer, std::string_view xml, const XmlSettingFileAttribute& file)
        : _serializer(serializer), _xml(xml), _file(file), _bytes(std::make_shared_for_overwrite<char[]>(xml.size() + 1)) {
        // The extra flag keeps a text of blanks only when it is the sole content of its element,
        // so an item may consist of blanks, while the indentation between elements is dropped.
        constexpr unsigned kParse = pugi::parse_default | pugi::parse_ws_pcdata_single;
        std::copy(xml.begin(), xml.end(), _bytes.get());
        pugi::xml_parse_result result = _document.load_buffer_inplace(_bytes.get(), xml.size(), kParse);
        // A wrong end tag is let through at first, because `ThrowOpen` needs the partly built tree
        // to tell which element was left open.
        if (!result && result.status != pugi::status_end_element_mismatch) Throw(_bytes.get() + result.offset, result.description());
        _root = _document.document_element();
        _inPlace = IsInBytes(_root.name());
        if (std::string_view(_root.name()) != "root") Throw(_root.name(), "The document element must be \"root\".");
        if (!result) ThrowOpen();
    }

    /// The bytes that borrowed texts point into.
    std::shared_ptr<const void> Bytes() const { return _bytes; }

    template <class F>
    void ReadRows(bool borrow, F make) {
        // Converted text lies in a buffer of the parser, which goes away with `_document`, so
        // nothing may point into it.
        borrow &= _inPlace;
        for (pugi::xml_node node = _root.first_child(); node; node = node.next_sibling()) {
            if (node.name() == _file.NodeName) ReadRow(node, static_cast<char*>(make()), borrow);
        }
    }

private:
    const XmlSettingSerializer& _serializer;
    std::string_view _xml;
    const XmlSettingFileAttribute& _file;
    std::shared_ptr<char[]> _bytes;
    pugi::xml_document _document;
    pugi::xml_node _root;
    bool _inPlace = false;  // not when the text had to be converted to UTF-8

    // The end counts as inside, since an error may be found right behind the last character.
    bool IsInBytes(const char* at) const { return at >= _bytes.get() && at <= _bytes.get() + _xml.size(); }

    // The columns mostly stand in the order of the row class, so the search starts behind the one found last.
    static const Column* Find(const std::vector<Column>& columns, const char* name, size_t& next) {
        // Tries each column at most once, wrapping at the end. With columns a, b, c and b found
        // last, a search for a looks at c, then a. An unknown name goes full circle and leaves
        // `next` at an equivalent place.
        for (size_t tried = 0; tried < columns.size(); ++tried, ++next) {
            if (next >= columns.size()) next = 0;
            std::string_view column = columns[next].Name;
            // A column name may lack a terminator, so its size limits the comparison, and the test
            // after it rejects longer names that only begin the same.
            if (std::strncmp(name, column.data(), column.size()) == 0 && !name[column.size()]) return &columns[next++];
        }
        return nullptr;
    }

    // Columns that the node does not mention keep what `make` put into the row, and names without
    // a column are skipped.
    void ReadRow(pugi::xml_node node, char* row, bool borrow) {
        size_t next = 0;
        for (pugi::xml_attribute attribute = node.first_attribute(); attribute; attribute = attribute.next_attribute()) {
            const Column* column = Find(_serializer._attributes, attribute.name(), next);
            if (column && !ReadValue(*column->Type, attribute.value(), row + column->Offset, borrow)) ThrowBadValue(attribute.name());
        }
        if (!node.first_child() || _serializer._elements.empty()) return;

        next = 0;
        for (pugi::xml_node child = node.first_child(); child; child = child.next_sibling()) {
            if (child.type() != pugi::node_element) continue;
            const Column* column = Find(_serializer._elements, child.name(), next);
            // The first element of a name reads all of them.
            if (column && !HasEarlier(child)) ReadItems(child, *column, row + column->Offset, borrow);
        }
    }

    // Elements of one name may have others between them, so this looks at all earlier siblings.
    // Without it, a second element would renew the array and lose the first item.
    static bool HasEarlier(pugi::xml_node node) { return node.previous_sibling(node.name()); }

    void ReadItems(pugi::xml_node first, const Column& column, char* array, bool borrow) {
        uint32_t count = 0;
        // Counted beforehand, so that the array is made once at its final size and `value` can
        // step through it.
        for (pugi::xml_node item = first; item; item = item.next_sibling(first.name())) ++count;
        char* value = static_cast<char*>(column.Array->Ops->Renew(array, count).First);
        for (pugi::xml_node item = first; item; item = item.next_sibling(first.name()), value += column.Type->Size) {
            pugi::xml_node content = item.first_child();
            // An element without content also counts as whole and reads as an empty text.
            bool whole = !content.next_sibling();
            // A value in several parts, such as text next to a CDATA section, is joined in a
            // temporary string that is gone after this statement, so a `Text` must not borrow from
            // it.
            if (!ReadValue(*column.Type, whole ? content.value() : Joined(item).c_str(), value, borrow && whole))
                ThrowBadValue(item.name());
        }
    }

    static std::string Joined(pugi::xml_node item) {
        std::string text;
        for (pugi::xml_node part : item.children()) text += part.value();
        return text;
    }

    struct Position {
        uint32_t Line, Column;
        std::string_view Content;
    };
    // Counts in `_xml`, because parsing has overwritten parts of `_bytes`; both have the same
    // offsets. `at` must lie in `_bytes`.
    Position PositionOf(const char* at) const {
        std::string_view before = _xml.substr(0, static_cast<size_t>(at - _bytes.get()));
        uint32_t line = 1;
        size_t start = 0;
        for (size_t i = 0; i < before.size(); ++i) {
            bool ends = before[i] == '\n' || (before[i] == '\r' && _xml.substr(i + 1, 1) != "\n");
            if (!ends) continue;
            ++line;
            start = i + 1;
        }
        const size_t column = Utf8::Count(before.substr(start)) + 1;
        std::string_view content = _xml.substr(start);
        return {line, static_cast<uint32_t>(column), content.substr(0, content.find_first_of("\r\n"))};
    }

    // `at` has to be the parser's own pointer, not a copy of the name, as its address gives the
    // position. For a pointer outside the bytes the message has no position.
    [[noreturn]] void Throw(const char* at, std::string_view what) const {
        std::string_view file = _file.FileName.empty() ? "XML document" : _file.FileName;
        if (!IsInBytes(at)) throw FormatError(Format("There is an error in {0}: {1}", file, what));
        Position position = PositionOf(at);
        throw FormatError(Format("There is an error in {0} ({1}, {2}): {3}", file, position.Line, position.Column, what));
    }

    /// The parser only tells where it met the wrong end, mostly the end of the file. An element that was left open contains those after it,
    /// so it has a child of its own name.
    [[noreturn]] void ThrowOpen() const {
        // In <root><row><row/></root> the outer row has a child row and is the open one. The test
        // for a name passes over text nodes.
        pugi::xml_node open = _root.find_node([](pugi::xml_node node) { return *node.name() && node.child(node.name()); });
        // When the open element was the last one, nothing of its own name follows inside it, so
        // the last child of the root is taken.
        if (!open) open = _root.last_child() ? _root.last_child() : _root;
        Throw(open.name(), Format("'{0}' is not closed.", open.name()));
    }

    [[noreturn]] void ThrowBadValue(const char* name) const {
        if (!IsInBytes(name)) Throw(name, Format("The value of '{0}' does not fit its column.", name));
        Position position = PositionOf(name);
        std::string_view row = _serializer._row.Name;
        Text message = Format("Load xml data to {0} type error occurred\nPosition: Line {1} Char {2}\nAttribute: '{3}'\nContent: \n{4}",
                              row.substr(row.find_last_of(".+") + 1), position.Line, position.Column, name, position.Content);
        throw InvalidOperation(_file.FileName.empty() ? message : message + Format("\nFile: {0}", _file.FileName));
    }
};

XmlSettingSerializer::XmlSettingSerializer(const TypeInfo& row) : _row(row) {
    // Goes from the row class up through its bases, so its own columns come first. The offsets of
    // base fields are later added to the address of the row itself and must count from there.
    for (const TypeInfo* type = &row; type; type = type->Base ? &type->Base() : nullptr) {
        for (const FieldInfo& field : type->Fields) {
            const TypeInfo& stored = field.Type();
            if (stored.Kind == TypeKind::Array) {
                // For an array the column's type is that of one item, and the array type is kept
                // beside it to make and view the items.
                _elements.push_back({field.FileName, field.Offset, &stored.Element(), &stored});
            } else {
                _attributes.push_back({field.FileName, field.Offset, &stored});
            }
        }
    }
}

void XmlSettingSerializer::ReadXml(std::string_view xml, const XmlSettingFileAttribute& file, TableRows& rows) const {
    Document document(*this, xml, file);
    // Must come before reading, as the texts of the rows will point into these bytes after
    // `document` is gone.
    rows.Keep(document.Bytes());
    try {
        document.ReadRows(true, [&] { return rows.Make(); });
    } catch (...) {
        rows.Forget();  // or the table's next file would bring them in
        throw;
    }
    // Stands outside the `try`, since `AddRange` empties the list of pending rows itself, even
    // when it throws.
    rows.AddRange();
}

void XmlSettingSerializer::ReadXml(std::string_view xml, const XmlSettingFileAttribute& file, const std::function<void*()>& make) const {
    // The document lives only for this statement, so texts are copied instead of borrowed.
    Document(*this, xml, file).ReadRows(false, make);
}

Text XmlSettingSerializer::WriteXml(std::span<const void* const> rows, std::string_view nodeName) const {
    std::string xml = "<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<root>\n";
    for (const void* row : rows) {
        xml.append("  <").append(nodeName);
        for (const Column& column : _attributes) {
            Text value = WriteValue(*column.Type, static_cast<const char*>(row) + column.Offset);
            // A null text is left out, so that reading leaves the column at its default; an empty
            // one that is not null is written as "".
            if (value.IsNull()) continue;
            xml.append(" ").append(column.Name).append("=\"");
            AppendEscaped(xml, value);
            xml += '"';
        }
        // Remembers where the start tag is still open. If no items follow, it is closed with "/>";
        // otherwise the missing ">" is inserted here afterwards and an end tag is added.
        size_t start = xml.size();
        for (const Column& column : _elements) {
            Items items = column.Array->Ops->View(static_cast<const char*>(row) + column.Offset);
            for (uint32_t i = 0; i < items.Count; ++i) {
                xml.append("\n    <").append(column.Name).append(">");
                AppendEscaped(xml, WriteValue(*column.Type, static_cast<char*>(items.First) + size_t {i} * column.Type->Size));
                xml.append("</").append(column.Name).append(">");
            }
        }
        if (xml.size() == start) {
            xml.append("/>\n");
        } else {
            xml.insert(start, ">").append("\n  </").append(nodeName).append(">\n");
        }
    }
    return Text(xml.append("</root>\n"));
}

}  // namespace NX::Settings
