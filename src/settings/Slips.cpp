#include "settings/Slips.h"

#include "libs/utilities/Format.h"
#include "settings/GameSettingContext.h"

#include <pugixml.hpp>

namespace game {

namespace {

const FieldInfo* FindFileColumn(const TypeInfo& row, std::string_view name) {
    for (const TypeInfo* type = &row; type; type = type->Base ? &type->Base() : nullptr) {
        const auto found = std::ranges::find(type->Fields, name, &FieldInfo::FileName);
        if (found != type->Fields.end()) return &*found;
    }
    return nullptr;
}

/// True for a column of dates with times. Only its name tells: StartTimeInfo, OpenTimeStr, EndTimeString, NewCreateRoleTime. Names that
/// begin with OpenDay are times of the day.
bool HoldsMoments(const FieldInfo& column) {
    const TypeInfo& type = column.Type().Kind == TypeKind::Array ? column.Type().Element() : column.Type();
    if (type.Kind != TypeKind::Text || column.Name.starts_with("OpenDay")) return false;
    return std::ranges::any_of(std::array {"Time", "TimeInfo", "TimeStr", "TimeString"},
                               [&](std::string_view end) { return column.Name.ends_with(end); });
}

/// What is wrong with a cell; empty when nothing is.
Text FindSlip(const TypeInfo& row, std::string_view name, std::string_view value) {
    if (name == "caption") return "";  // the name of a caption, which `ReadTableFile` adds
    const FieldInfo* column = FindFileColumn(row, name.substr(0, name.find('.')));
    if (!column) return "is no column";
    DateTime moment;
    const bool isRead = value.empty() || !HoldsMoments(*column) || DateTime::TryParseExact(value, "yyyy/M/d H:m:s", moment);
    return isRead ? Text("") : Format("is no time: {0}", value);
}

}  // namespace

Text FindSlips(const std::function<Text(std::string_view file)>& read) {
    Text report;
    GameSettingContext tables;
    for (const PropertyMeta& table : tables.Metas()) {
        for (const XmlSettingFileAttribute& file : table.Row->Files) {
            const Text xml = read(file.FileName);
            pugi::xml_document document;
            document.load_buffer(xml.View().data(), xml.Length());  // the load says what is wrong with it
            for (pugi::xml_node row : document.document_element().children()) {
                const auto tell = [&](std::string_view name, const Text& slip) {
                    if (!slip.IsEmpty())
                        report += Format("{0}: {1} of {2} {3}.\n", file.FileName, name, row.first_attribute().value(), slip);
                };
                if (row.name() != file.NodeName) tell(row.name(), "is no row");
                for (pugi::xml_attribute cell : row.attributes()) tell(cell.name(), FindSlip(table.Row->Type(), cell.name(), cell.value()));
                for (pugi::xml_node cell : row.children()) tell(cell.name(), FindSlip(table.Row->Type(), cell.name(), cell.child_value()));
            }
        }
    }
    return report;
}

}  // namespace game
