/*
 * Turns the lines of a script that come from the writers' table into `dialog_show` elements and
 * copies the other lines unchanged. `ReadStepLines` walks the text from front to back:
 * `IsStepLine` tests the start of a line, `TakeFields` consumes a table line up to its line break,
 * and `StepOf` builds the XML, where `StepKinds` gives the stored names and values for the table's
 * words. The loop and `TakeFields` shorten the same `script` view, so each goes on where the other
 * stopped.
 */
#include "tools/sources/StepTable.h"

#include <cctype>
#include <pugixml.hpp>
#include <sstream>
#include <vector>

namespace game {

namespace {

// Places of fields, counted from 0. The ten parameters take places 4 to 13, right before the
// delay.
constexpr size_t kStepId = 1, kKind = 3, kParameters = 4, kDelay = 14;

/// A line of the table begins with two numbers, the group's and the step's.
bool IsStepLine(std::string_view line) {
    for (int numbers = 0; numbers < 2; ++numbers) {
        const size_t tab = line.find_first_not_of("0123456789");
        if (tab == 0 || tab == line.npos || line[tab] != '\t') return false;
        line.remove_prefix(tab + 1);
    }
    return true;
}

/// Takes the fields of a line from the start of the text. One in quotes may hold tabs, line breaks and doubled quotes.
std::vector<std::string> TakeFields(std::string_view& text) {
    std::vector<std::string> fields(1);
    bool isQuoted = false;
    size_t at = 0;
    for (; at < text.size(); ++at) {
        const char c = text[at];
        // In quotes a doubled quote stands for one, so `"a""b"` gives `a"b`. This test must come
        // before the next, which would end the quoted part.
        if (isQuoted && c == '"' && text.substr(at + 1).starts_with('"')) {
            fields.back() += c;
            ++at;
        } else if (c == '"' && (isQuoted || fields.back().empty())) {
            isQuoted = !isQuoted;
        } else if (isQuoted || (c != '\t' && c != '\n' && c != '\r')) {
            fields.back() += c;
        } else if (c == '\t') {
            fields.emplace_back();
        } else if (c == '\n') {
            break;
        }
    }
    // The line break stays in the text, and the caller copies it behind the XML.
    text.remove_prefix(at);
    // Short lines get empty fields up to the delay, so `StepOf` can index without checks.
    fields.resize(std::max(fields.size(), kDelay + 1));
    return fields;
}

std::string_view ValueOf(const StepColumn& column, std::string_view field) {
    if (!column.Defines) return field;
    const auto entries = column.Defines->All();
    const auto entry = std::ranges::find(entries, field, &PickEntry::Label);
    // A field that is no label, such as a plain number, passes through as it is.
    return entry == entries.end() ? field : entry->Value;
}

std::string StepOf(const std::vector<std::string>& fields) {
    const auto kinds = StepKinds();
    const auto kind = std::ranges::find(kinds, fields[kKind], &StepKind::Name);
    pugi::xml_document document;
    pugi::xml_node step = document.append_child("dialog_show");
    auto set = [&](const std::string& name, std::string_view value) {
        if (!value.empty()) step.append_attribute(name.c_str()) = std::string(value).c_str();
    };
    set("id", fields[kStepId]);
    set("show_type", kind == kinds.end() ? std::string_view(fields[kKind]) : kind->Member);
    for (size_t i = 0; i < std::size(StepKind().Columns); ++i) {
        const std::string& field = fields[kParameters + i];
        set("parameter" + std::to_string(i + 1), kind == kinds.end() ? field : ValueOf(kind->Columns[i], field));
    }
    set("delay", fields[kDelay]);
    std::ostringstream out;
    document.save(out, "", pugi::format_raw | pugi::format_no_declaration);
    return out.str();
}

}  // namespace

Text ReadStepLines(std::string_view script) {
    std::string xml;
    while (!script.empty()) {
        if (IsStepLine(script)) xml += StepOf(TakeFields(script));
        const size_t lineBreak = script.find('\n');
        const std::string_view rest = lineBreak == script.npos ? script : script.substr(0, lineBreak + 1);
        xml += rest;
        script.remove_prefix(rest.size());
    }
    return xml;
}

}  // namespace game
