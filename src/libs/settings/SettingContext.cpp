/*
 * Fills a registry's tables from XML files, empties them and gives their rows a time zone. A load
 * walks the list from `Metas` and puts a fresh `TableRows` into each table, so earlier rows are
 * replaced, not merged. `XmlLoad` hands out one file at a time for the caller to fetch;
 * `LoadFromXmlFilesTogether` reads tables in parallel and installs them afterwards in list order.
 */
#include "libs/settings/SettingContext.h"

#include "libs/settings/TableRows.h"
#include "libs/settings/XmlSettingSerializer.h"
#include "libs/utilities/Parallel.h"

namespace NX::Settings {

// A data file holds no table names, only tables in this order. A new priority or a renamed member
// can shift the order, and files saved before then no longer match.
std::vector<PropertyMeta> Detail::SortTables(std::vector<PropertyMeta> tables) {
    std::ranges::sort(tables, {}, [](const PropertyMeta& table) { return std::pair(table.Row->Priority, table.Name); });
    return tables;
}

std::span<const PropertyMeta> SettingContext::Metas() {
    std::lock_guard lock(_lock);
    // The flag is set before the hook runs, so a call of `Metas` inside `OnModelCreated`, which
    // the recursive lock admits, doesn't start it again.
    if (!std::exchange(_modelled, true)) OnModelCreated();
    return TableList();
}

void SettingContext::Clear() {
    auto metas = Metas();
    OnClear();
    for (const PropertyMeta& meta : metas) {
        SettingTable& table = meta.Table(*this);
        // A table that was never loaded stays null, so saving still refuses it.
        if (table.Stored()) table.Replace(std::make_shared<TableRows>(*meta.Row));
    }
}

const SettingTable& SettingContext::FindTable(const TypeInfo& row) const {
    for (const PropertyMeta& meta : TableList()) {
        if (&meta.Row->Type() == &row) return meta.Table(const_cast<SettingContext&>(*this));
    }
    throw KeyNotFound(Format("No table has rows of {0}.", row.Name));
}

void SettingContext::InitializeTimes(const Text& timeZone) {
    auto metas = Metas();
    ParallelFor(metas.size(), [&](size_t i) {
        if (!metas[i].Row->TimeInitialize) return;
        for (const void* row : metas[i].Table(*this).Entries()) metas[i].Row->TimeInitialize(const_cast<void*>(row), timeZone);
    });
}

void SettingContext::LoadFromXmlFiles(const std::function<void(const LoadXmlFileStep& step)>& onStep) {
    XmlLoad load(*this);
    for (LoadXmlFileStep step; load.Next(step);) onStep(step);
    OnLoadFinished();
}

void SettingContext::LoadFromXmlFilesTogether(const std::function<Text(std::string_view fileName)>& read) {
    auto metas = Metas();
    std::vector<std::shared_ptr<TableRows>> tables(metas.size());
    auto faults = ParallelTry(metas.size(), [&](size_t i) {
        tables[i] = std::make_shared<TableRows>(*metas[i].Row);
        XmlSettingSerializer serializer(metas[i].Row->Type());
        for (const XmlSettingFileAttribute& file : metas[i].Row->Files) {
            try {
                serializer.ReadXml(read(file.FileName), file, *tables[i]);
            } catch (const ArgumentError& error) {  // a repeated key; the error doesn't name the file
                throw ArgumentError(Format("{0}: {1}", file.FileName, error.Message()), error.Parameter);
            }
        }
    });
    // A table is installed before its fault is thrown. If table 2 of 0 to 4 fails, it keeps what
    // it read, 0 and 1 are new, and 3 and 4 keep their old rows.
    for (size_t i = 0; i < metas.size(); ++i) {
        metas[i].Table(*this).Replace(tables[i]);
        if (faults[i]) std::rethrow_exception(faults[i]);
    }
    OnLoadFinished();
}

XmlLoad::XmlLoad(SettingContext& context) : _context(context), _metas(context.Metas()) {
    for (const PropertyMeta& meta : _metas) _total += static_cast<int32_t>(meta.Row->Files.size());
}

bool XmlLoad::Next(LoadXmlFileStep& step) {
    // With two files, `_file` goes 0, 1, 2; at 2 the loop moves to the next table. A table without
    // files is emptied and gives no step.
    for (; _table < _metas.size(); ++_table, _file = 0) {
        const PropertyMeta& meta = _metas[_table];
        if (_file == 0) meta.Table(_context).Replace(std::make_shared<TableRows>(*meta.Row));
        if (_file == meta.Row->Files.size()) continue;
        const XmlSettingFileAttribute& file = meta.Row->Files[_file];
        // The step shares ownership of the rows, so it stays usable even if the table gets other
        // rows meanwhile.
        auto load = [&file, rows = meta.Table(_context).Stored()](std::string_view xml) {
            XmlSettingSerializer(rows->Class().Type()).ReadXml(xml, file, *rows);
        };
        step = {_total, _index, file.FileName, std::move(load)};
        ++_file;
        ++_index;
        return true;
    }
    return false;
}

}  // namespace NX::Settings
