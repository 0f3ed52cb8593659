#pragma once

#include "libs/settings/SettingTables.h"

#include <functional>
#include <mutex>

namespace NX::Settings {

class SettingContext;

/// One table of a registry.
struct PropertyMeta {
    std::string_view Name;
    const RowClass* Row = nullptr;
    SettingTable& (*Table)(SettingContext& context) = nullptr;
};

/// One file of an XML load. The caller fetches the file's content and passes it to `LoadXml`.
struct LoadXmlFileStep {
    int32_t Total = 0;
    int32_t Index = 0;
    std::string_view FileName;
    /// Reads the file's rows into its table. Call it at most once, on any thread, but for one file at a time.
    std::function<void(std::string_view xml)> LoadXml;
};

/// The steps of one XML load. `Next` empties a table before it returns the table's first file.
class XmlLoad {
public:
    explicit XmlLoad(SettingContext& context);
    /// False after the last file.
    bool Next(LoadXmlFileStep& step);

private:
    SettingContext& _context;
    std::span<const PropertyMeta> _metas;
    size_t _table = 0, _file = 0;
    int32_t _index = 0, _total = 0;
};

/// A registry of tables. A derived class has its tables as members and lists them once:
///
///     class LocalSettingContext final : public SettingContext {
///     public:
///         SettingDictionary<LocalStringSetting> String;
///         SETTING_TABLES
///     };
///     SETTING_TABLE_LIST(LocalSettingContext, String)
class SettingContext {
public:
    SettingContext() = default;
    SettingContext(const SettingContext&) = delete;
    SettingContext& operator=(const SettingContext&) = delete;
    virtual ~SettingContext() = default;

    /// The tables in the order in which they are loaded: by priority, then by name.
    std::span<const PropertyMeta> Metas();

    /// The table of a row class. Throws `KeyNotFound`.
    const SettingTable& FindTable(const TypeInfo& row) const;

    /// Called once all tables of a load are filled.
    virtual void OnLoadFinished() {}
    void Clear();

    XmlLoad LoadFromXmlFilesWithoutCallFinished() { return XmlLoad(*this); }
    void LoadFromXmlFiles(const std::function<void(const LoadXmlFileStep& step)>& onStep);
    /// Loads the tables in parallel. `read` returns the content of a file, and is called on any thread.
    void LoadFromXmlFilesTogether(const std::function<Text(std::string_view fileName)>& read);

protected:
    virtual std::span<const PropertyMeta> TableList() const = 0;
    /// Called once, before the first load.
    virtual void OnModelCreated() {}
    /// Called before the tables are emptied.
    virtual void OnClear() {}

    /// Gives the time zone to every row that has times.
    void InitializeTimes(const Text& timeZone);

private:
    std::recursive_mutex _lock;
    bool _modelled = false;
};

namespace Detail {

template <auto Member>
struct TableMember;
template <class Context, class Table, Table Context::* Member>
struct TableMember<Member> {
    static PropertyMeta Meta(std::string_view name) {
        return {name, &Table::Class(), [](SettingContext& context) -> SettingTable& { return static_cast<Context&>(context).*Member; }};
    }
};

std::vector<PropertyMeta> SortTables(std::vector<PropertyMeta> tables);

}  // namespace Detail

}  // namespace NX::Settings

#define SETTING_TABLES \
protected:             \
    std::span<const ::NX::Settings::PropertyMeta> TableList() const override;

#define SETTING_TABLE_LIST(Context, ...)                                                                          \
    std::span<const ::NX::Settings::PropertyMeta> Context::TableList() const {                                    \
        static const auto tables = ::NX::Settings::Detail::SortTables({NX_EACH(NX_TABLE, Context, __VA_ARGS__)}); \
        return tables;                                                                                            \
    }
#define NX_TABLE(Context, table) ::NX::Settings::Detail::TableMember<&Context::table>::Meta(#table),
