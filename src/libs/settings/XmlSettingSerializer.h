#pragma once

#include "libs/settings/SettingEntry.h"

#include <memory>
#include <vector>

namespace NX::Settings {

class TableRows;

/// Reads and writes the table files of one row class: a document element "root" with an element for each row, scalar columns as
/// attributes and array columns as repeated child elements. What the row class does not declare is ignored.
class XmlSettingSerializer {
public:
    explicit XmlSettingSerializer(const TypeInfo& row);

    /// Reads the rows of a file into a table, without a copy of their texts: the table keeps the document.
    void ReadXml(std::string_view xml, const XmlSettingFileAttribute& file, TableRows& rows) const;
    /// Reads each row into the place that `make` returns for it.
    void ReadXml(std::string_view xml, const XmlSettingFileAttribute& file, const std::function<void*()>& make) const;

    Text WriteXml(std::span<const void* const> rows, std::string_view nodeName) const;

private:
    struct Column {
        std::string_view Name;
        uint32_t Offset;
        const TypeInfo* Type;  // of one value
        const TypeInfo* Array = nullptr;
    };
    class Document;

    const TypeInfo& _row;
    std::vector<Column> _attributes, _elements;
};

}  // namespace NX::Settings
