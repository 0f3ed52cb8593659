#include "settings/Slips.h"

#include "libs/utilities/Format.h"
#include "settings/GameSettingContext.h"

#include <pugixml.hpp>

namespace game {

namespace {

constexpr std::string_view kMoment = "yyyy/M/d H:m:s";

const FieldInfo* FindFileColumn(const TypeInfo& row, std::string_view name) {
    for (const TypeInfo* type = &row; type; type = type->Base ? &type->Base() : nullptr) {
        const auto found = std::ranges::find(type->Fields, name, &FieldInfo::FileName);
        if (found != type->Fields.end()) return &*found;
    }
    return nullptr;
}

/// False for a text that should be a time and can't be read as one. Only its column's name tells: StartTimeInfo, OpenTimeStr, EndTimeString
/// and NewCreateRoleTime hold dates with times; OpenDayStartTimeInfo and EndPeriodString hold times of the day.
bool IsReadable(const FieldInfo& column, std::string_view value) {
    const TypeInfo& type = column.Type().Kind == TypeKind::Array ? column.Type().Element() : column.Type();
    const auto endsWith = [&](std::string_view end) { return column.Name.ends_with(end); };
    const bool isTime = std::ranges::any_of(std::array {"Time", "TimeInfo", "TimeStr", "TimeString", "PeriodString"}, endsWith);
    if (value.empty() || type.Kind != TypeKind::Text || !isTime) return true;
    TimeSpan timeOfDay;
    DateTime moment;
    return column.Name.starts_with("OpenDay") || endsWith("PeriodString") ? TimeSpan::TryParse(value, timeOfDay)
                                                                          : DateTime::TryParseExact(value, kMoment, moment);
}

/// What is wrong with a cell; empty when nothing is.
Text FindSlip(const TypeInfo& row, std::string_view name, std::string_view value) {
    if (name == "caption") return "";  // the name of a caption, which `ReadTableFile` adds
    const FieldInfo* column = FindFileColumn(row, name.substr(0, name.find('.')));
    if (!column) return "is no column";
    return IsReadable(*column, value) ? Text("") : Format("is no time: {0}", value);
}

/// True when a column like EndTimeInfo holds a time that is not after the StartTimeInfo of its row.
bool EndsBeforeItsStart(pugi::xml_node row, pugi::xml_attribute end) {
    const Text startName = Text(end.name()).Replace("End", "Start");
    DateTime from, to;
    return startName != end.name() && DateTime::TryParseExact(row.attribute(std::string(startName).c_str()).value(), kMoment, from) &&
           DateTime::TryParseExact(end.value(), kMoment, to) && to <= from;
}

}  // namespace

Text FindSlips(const std::function<Text(std::string_view file)>& read) {
    Text report;
    GameSettingContext tables;
    for (const PropertyMeta& table : tables.Metas()) {
        for (const XmlSettingFileAttribute& file : table.Row->Files) {
            const Text xml = read(file.FileName);
            pugi::xml_document document;
            if (!document.load_buffer(xml.View().data(), xml.Length())) continue;  // the load says what is wrong with it
            for (pugi::xml_node row : document.document_element().children()) {
                const auto tell = [&](std::string_view name, const Text& slip) {
                    if (!slip.IsEmpty())
                        report += Format("{0}: {1} of {2} {3}.\n", file.FileName, name, row.first_attribute().value(), slip);
                };
                if (row.name() != file.NodeName) tell(row.name(), "is no row");
                for (pugi::xml_attribute cell : row.attributes()) {
                    tell(cell.name(), FindSlip(table.Row->Type(), cell.name(), cell.value()));
                    if (EndsBeforeItsStart(row, cell)) tell(cell.name(), Format("is not after its start: {0}", cell.value()));
                }
                for (pugi::xml_node cell : row.children()) tell(cell.name(), FindSlip(table.Row->Type(), cell.name(), cell.child_value()));
            }
        }
    }
    return report;
}

}  // namespace game
