/*
 * Holds what the makers of all kinds of files share: named values that fill braces in text, source
 * files read as XML, and the list of products. Values form a chain of layers, searched from the
 * newest down, so a new layer hides older names without changing the Values it was built on.
 * ForEachChild walks a document and adds layers for table rows where it meets an "each" element.
 * Products collects recipes by path and makes their errors name the source.
 */
#include "tools/sources/Sources.h"

#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"
#include "tools/sources/Translation.h"

#include <charconv>
#include <filesystem>
#include <sstream>

namespace game {

using NX::Format;
using NX::FormatError;

namespace {

/// Light shades are warm and dark ones lean to violet, so that all pictures go together.
struct Shade {
    std::string_view Name;
    uint32_t Towards;
    int Percent;
};
constexpr Shade kShades[] {{"pale", 0xFFF8E8, 68}, {"light", 0xFFF8E8, 32}, {"dark", 0x3A2048, 24}, {"deep", 0x2A1838, 55}};

// Mixes each channel with that of the shade by percent, rounding down. "#804020" made light has
// red (128 * 68 + 255 * 32) / 100 = 168, and comes out as "#A87A60".
std::string Shaded(std::string_view colour, const Shade& shade) {
    uint32_t from = 0;
    // The pointer must reach the end, as from_chars stops without an error at the first character
    // that is no hex digit.
    if (colour.size() != 7 || colour[0] != '#' || std::from_chars(colour.begin() + 1, colour.end(), from, 16).ptr != colour.end())
        throw FormatError(Format("'{0}' is no colour like #RRGGBB.", colour));
    auto part = [&](int shift) {
        return ((from >> shift & 0xFF) * (100 - shade.Percent) + (shade.Towards >> shift & 0xFF) * shade.Percent) / 100;
    };
    char text[8];
    std::snprintf(text, sizeof text, "#%02X%02X%02X", part(16) & 0xFF, part(8) & 0xFF, part(0) & 0xFF);
    return text;
}

/// True for "hair.light". Other braces, like those of a format or a style sheet, stay.
bool IsName(std::string_view text) {
    auto fits = [](unsigned char c) { return std::isalnum(c) || c == '.' || c == '_'; };
    return !text.empty() && std::isalpha(static_cast<unsigned char>(text[0])) && std::ranges::all_of(text, fits);
}

/// The further attributes of an `<each>` say which rows it takes.
bool IsChosen(pugi::xml_node row, pugi::xml_node each, const Values& values) {
    return std::ranges::all_of(each.attributes(), [&](pugi::xml_attribute wanted) {
        // The table attribute names the file and is no condition. A missing attribute of the row
        // reads as empty, so a condition with an empty value picks the rows that lack it.
        return wanted.name() == std::string_view("table") ||
               row.attribute(wanted.name()).value() == std::string_view(values.Fill(wanted.value()));
    });
}

}  // namespace

Values Values::With(pugi::xml_node element) const {
    auto layer = std::make_shared<Layer>(_top);
    // Filled from the layers below only, so attributes of one element cannot refer to each other
    // here.
    for (pugi::xml_attribute attribute : element.attributes()) layer->Entries.emplace_back(attribute.name(), Fill(attribute.value()));
    Values values;
    values._top = std::move(layer);
    return values;
}

Values Values::WithDefaults(pugi::xml_node element) const {
    auto layer = std::make_shared<Layer>(_top);
    Values values;
    // The result shares the layer while it is still growing, so a default can use those before it,
    // as in hair="#804020" cap="{hair.light}". If hair was given from outside, the cap follows
    // that colour.
    values._top = layer;
    for (pugi::xml_attribute attribute : element.attributes()) {
        if (!Find(attribute.name())) layer->Entries.emplace_back(attribute.name(), values.Fill(attribute.value()));
    }
    return values;
}

const std::string* Values::Find(std::string_view name) const {
    for (const Layer* layer = _top.get(); layer; layer = layer->Below.get()) {
        for (const auto& [key, value] : layer->Entries) {
            if (key == name) return &value;
        }
    }
    return nullptr;
}

std::string Values::ValueOf(std::string_view name) const {
    // The full name goes first, so a value named "hair.light" replaces the computed shade.
    // Otherwise the last ending is taken off and the rest looked up the same way, which lets
    // shades stack: "hair.light.dark" darkens the light one.
    if (const std::string* value = Find(name)) return *value;
    if (size_t dot = name.rfind('.'); dot != name.npos) {
        auto shade = std::ranges::find(kShades, name.substr(dot + 1), &Shade::Name);
        if (shade != std::end(kShades)) return Shaded(ValueOf(name.substr(0, dot)), *shade);
    }
    throw FormatError(Format("'{0}' has no value.", name));
}

std::string Values::Fill(std::string_view text) const {
    std::string filled;
    for (size_t open = text.find('{'); open != text.npos; open = text.find('{')) {
        size_t close = text.find('}', open);
        // A brace that is never closed is plain text, and so is all after it.
        if (close == text.npos) break;
        filled += text.substr(0, open);
        std::string_view name = text.substr(open + 1, close - open - 1);
        if (IsName(name)) {
            filled += ValueOf(name);
            text.remove_prefix(close + 1);
        } else {
            // Only the brace itself is passed over, so names further in are still found: in
            // "a{fill:{hair}}" the inner one is filled and the outer braces stay. Inserted values
            // are not searched again.
            filled += '{';
            text.remove_prefix(open + 1);
        }
    }
    return filled.append(text);
}

Text SourceFiles::Resolve(std::string_view source, std::string_view path) {
    // Paths from these two roots are complete. Others count from the folder of the source:
    // "../c.svg" in "Art/a/b.xml" is "Art/c.svg".
    if (path.starts_with("Assets/") || path.starts_with("Art/")) return path;
    return (std::filesystem::path(source).parent_path() / path).lexically_normal().generic_string();
}

Bytes SourceFiles::Read(const Text& path) const {
    auto found = _files.find(path);
    if (found == _files.end()) throw FormatError(Format("there is no '{0}'.", path));
    return found->second();
}

pugi::xml_node SourceFiles::Xml(const Text& path) const {
    // The lock is held while parsing, so two threads never parse the same file twice. The returned
    // node points into the stored document and is valid only as long as that is kept. A file that
    // fails to parse is not stored.
    std::lock_guard lock(_mutex);
    if (auto found = _documents.find(path); found != _documents.end()) return found->second.document_element();
    return _documents.emplace(path, Parse(path, engine::AsText(Read(path)))).first->second.document_element();
}

pugi::xml_document SourceFiles::Parse(const Text& path, std::string_view xml) const {
    pugi::xml_document document;
    if (pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size()); !result) {
        auto lineAt = [&](ptrdiff_t offset) { return std::ranges::count(xml.substr(0, static_cast<size_t>(offset)), '\n') + 1; };
        // An element that was not closed takes in all that follows, so the parser finds it out only at the end. So its row is named too.
        const pugi::xml_node open = document.document_element().last_child();
        const Text row = open.offset_debug() > 0 ? Format(" in the '{0}' of line {1}", open.name(), lineAt(open.offset_debug())) : Text();
        throw FormatError(Format("{0}, line {1}: {2}{3}.", path, lineAt(result.offset), result.description(), row));
    }
    // Translated once, before the document is stored, so callers of Xml see the words of this
    // language.
    if (!_language.IsEmpty()) Translate(document.document_element(), _language);
    return document;
}

void SourceFiles::ForEachChild(const Text& source, pugi::xml_node parent, const Values& values,
                               const std::function<void(pugi::xml_node, const Values&)>& visit) const {
    for (pugi::xml_node child : parent.children()) {
        if (std::string_view(child.name()) != "each") {
            visit(child, values);
            continue;
        }
        // Nested tables too are resolved against the source that is being walked, not against the
        // table around them.
        pugi::xml_node table = Xml(Resolve(source, values.Fill(child.attribute("table").value())));
        Values common = values.With(table);
        for (pugi::xml_node row : table.children()) {
            // Rows are chosen by the values outside the table. The body then sees the row's
            // attributes first, next those of the table's root, then the outer values.
            if (IsChosen(row, child, values)) ForEachChild(source, child, common.With(row), visit);
        }
    }
}

// Copies the node without its children, which the caller has to add, so that "each" elements among
// them can be unfolded.
pugi::xml_node AppendFilled(pugi::xml_node parent, pugi::xml_node from, const Values& values) {
    pugi::xml_node node = parent.append_child(from.type());
    node.set_name(from.name());
    node.set_value(values.Fill(from.value()).c_str());
    for (pugi::xml_attribute attribute : from.attributes())
        node.append_attribute(attribute.name()) = values.Fill(attribute.value()).c_str();
    return node;
}

Text ToText(const pugi::xml_node& node) {
    std::ostringstream out;
    node.print(out, " ", pugi::format_indent | pugi::format_no_declaration);
    return out.str();
}

Bytes ToBytes(const pugi::xml_node& node) {
    return FixedText(ToText(node))();
}

void Products::Add(const Source& source, const Text& path, Recipe recipe) {
    // The recipe is only wrapped here and runs when the file is read. Copies of the names go with
    // it, as the source may be gone by then.
    auto named = [from = source.WrittenIn, path, recipe = std::move(recipe)] {
        try {
            return recipe();
        } catch (const FormatError& error) {
            throw FormatError(Format("{0}, making {1}: {2}", from, path, error.what()));
        }
    };
    // The path is claimed before the recipe is stored, so of two sources for one path the second
    // is refused and the first stays intact.
    auto [other, isNew] = MadeFrom.emplace(path, source.WrittenIn);
    if (!isNew) throw FormatError(Format("'{0}' comes from {1} already.", path, other->second));
    Files.emplace(path, std::move(named));
}

}  // namespace game
