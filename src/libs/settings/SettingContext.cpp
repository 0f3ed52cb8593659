#include "libs/settings/SettingContext.h"

#include "libs/settings/TableRows.h"
#include "libs/settings/XmlSettingSerializer.h"

namespace NX::Settings {

std::vector<PropertyMeta> Detail::SortTables(std::vector<PropertyMeta> tables) {
    std::ranges::sort(tables, {}, [](const PropertyMeta& table) { return std::pair(table.Row->Priority, table.Name); });
    return tables;
}

std::span<const PropertyMeta> SettingContext::Metas() {
    std::lock_guard lock(_lock);
    if (!std::exchange(_modelled, true)) OnModelCreated();
    return TableList();
}

void SettingContext::Clear() {
    auto metas = Metas();
    OnClear();
    for (const PropertyMeta& meta : metas) {
        SettingTable& table = meta.Table(*this);
        if (table.Stored()) table.Replace(std::make_shared<TableRows>(*meta.Row));
    }
}

void SettingContext::LoadFromXmlFiles(const std::function<void(const LoadXmlFileStep& step)>& onStep) {
    XmlLoad load(*this);
    for (LoadXmlFileStep step; load.Next(step);) onStep(step);
    OnLoadFinished();
}

XmlLoad::XmlLoad(SettingContext& context) : _context(context), _metas(context.Metas()) {
    for (const PropertyMeta& meta : _metas) _total += static_cast<int32_t>(meta.Row->Files.size());
}

bool XmlLoad::Next(LoadXmlFileStep& step) {
    for (; _table < _metas.size(); ++_table, _file = 0) {
        const PropertyMeta& meta = _metas[_table];
        if (_file == 0) meta.Table(_context).Replace(std::make_shared<TableRows>(*meta.Row));
        if (_file == meta.Row->Files.size()) continue;
        const XmlSettingFileAttribute& file = meta.Row->Files[_file++];
        step = {_total, _index++, file.FileName, [&file, rows = meta.Table(_context).Stored()](std::string_view xml) {
                    XmlSettingSerializer(rows->Class().Type()).ReadXml(xml, file, *rows);
                }};
        return true;
    }
    return false;
}

}  // namespace NX::Settings
