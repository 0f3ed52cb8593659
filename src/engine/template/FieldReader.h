#pragma once

#include "engine/assets/ReadValue.h"
#include "engine/assets/XmlFile.h"

namespace engine {

/// Fills described fields as template and data files write them. What is wrong becomes an error with its place. Include it in source files
/// alone.
class FieldReader {
public:
    /// `filled` gets the address of each field that is filled.
    FieldReader(const XmlFile& xml, ValueContext context, std::set<const void*>* filled = nullptr)
        : _xml(xml), _context(std::move(context)), _filled(filled) {}

    void Read(pugi::xml_node node, pugi::xml_attribute attribute, const Field& field) const;
    /// Fills a field from the `<set>` or `<list>` that names it.
    void ReadElement(pugi::xml_node node, const Field& field) const;
    /// Every attribute and small element is a field of the record.
    void ReadRecord(pugi::xml_node node, const Field& record) const;

    /// Has whatever looks like the path of an asset decoded on the worker too, also in the widgets that the file uses.
    static void WantAssets(pugi::xml_node node, const AssetFile& file);

    static bool IsFieldElement(std::string_view name) { return name == "set" || name == "list"; }

private:
    const XmlFile& _xml;
    ValueContext _context;
    std::set<const void*>* _filled;

    void ReadItem(pugi::xml_node item, const Field& element) const;
};

}  // namespace engine
