/*
 * Saves a registry's tables as one payload and loads them back. For each table, in the order of
 * `Metas`, the payload has a row count and then the rows, with no names or lengths, so writer and
 * reader must agree on tables and columns. `File` keeps the opened payload and the read position.
 * `Next` reads one table per call; `All` first finds row boundaries on one thread, then builds
 * rows on many. Both hand their rows over through `Finish`.
 */
#include "libs/settings/SettingContextSeriailization.h"

#include "libs/settings/DataFile.h"
#include "libs/settings/TableRows.h"
#include "libs/utilities/Parallel.h"

namespace NX::Settings {

using Serialization::Formatter;
using Serialization::ObjectSerializer;
using Serialization::Reader;
using Serialization::Writer;

namespace {

std::shared_ptr<const ObjectSerializer> GetObjectSerializer(const SettingContextSeriailizationOptions& options) {
    if (!options.SingletonSerializer) return std::make_shared<ObjectSerializer>(options.SerializerOptions);
    // Initialised once, so the `SerializerOptions` of later calls have no effect here. A call that
    // needs its own must turn `SingletonSerializer` off.
    static const auto shared = std::make_shared<ObjectSerializer>(options.SerializerOptions);
    return shared;
}

/// A table while it is loaded.
struct TableLoad {
    std::shared_ptr<TableRows> Rows;
    std::optional<uint32_t> Stored;  // rows in the file, null ones included; none for a null array
    std::exception_ptr Fault {};
};

/// Neighbouring rows of a table, which one thread reads.
struct Section {
    size_t Table;
    size_t Place;                    // in the payload
    uint32_t Stored = 0, Count = 0;  // rows with and without the null ones
    char* To = nullptr;              // memory for the rows that are not null
};

}  // namespace

/// An opened data file, and how far it has been read.
struct SerializedLoad::File {
    std::shared_ptr<const ObjectSerializer> Serializer;
    SettingPayload Payload;
    // Must be declared after `Payload`, whose bytes it views from construction on.
    Reader At;

    File(std::span<const uint8_t> file, const SettingContextSeriailizationOptions& options)
        : Serializer(GetObjectSerializer(options)), Payload(OpenDataFile(file, options)), At(Payload.All(), 0, true) {}

    const Formatter& RowFormatter(const PropertyMeta& meta) const { return Serializer->Resolver().ResolveFormatter(meta.Row->Type()); }

    TableLoad ReadTable(const PropertyMeta& meta) try {
        TableLoad table {std::make_shared<TableRows>(*meta.Row), {}};
        // Texts in the rows point into the payload, so the rows must keep it alive after the load
        // is gone.
        table.Rows->Keep(Payload.Data);
        const Formatter& formatter = RowFormatter(meta);
        table.Stored = At.ReadCount();
        for (uint32_t left = table.Stored.value_or(0); left; --left) {
            // A null row is known only once it is read, so its place is made first and then taken
            // back. Five stored rows with one null give four rows, while `Stored` stays 5.
            if (!formatter.DeserializeValue(At, table.Rows->Make())) table.Rows->Unmake();
        }
        return table;
    } catch (const EndOfData&) {
        // Running out of bytes is only the symptom when unpacking ended early, so the cause is
        // thrown instead.
        if (Payload.Fault) std::rethrow_exception(Payload.Fault);
        throw;
    }

    /// Reads the tables in parallel. First one thread finds where the rows begin, then all threads read rows. It stops before the first
    /// table with broken bytes.
    std::vector<TableLoad> ReadTogether(std::span<const PropertyMeta> metas) {
        std::vector<TableLoad> tables;
        std::vector<Section> sections;
        for (const PropertyMeta& meta : metas) {
            if (!FindRows(meta, tables, sections)) break;
        }
        // Sections write to separate memory and each has its own reader, so the threads need no
        // lock.
        auto faults = ParallelTry(sections.size(), [&](size_t i) { ReadRows(RowFormatter(metas[sections[i].Table]), sections[i]); });
        for (size_t i = sections.size(); i-- > 0;) {  // backwards, so that a table's first fault stays
            if (faults[i]) tables[sections[i].Table].Fault = faults[i];
        }
        // This works on whole tables, so it waits until all sections are read. Tables with a fault
        // are left out and keep that fault below.
        faults = ParallelTry(tables.size(), [&](size_t i) {
            if (!tables[i].Fault) tables[i].Rows->AddRange();
        });
        for (size_t i = 0; i < tables.size(); ++i) {
            if (faults[i]) tables[i].Fault = faults[i];
        }
        return tables;
    }

private:
    /// Divides the rows of the next table into sections. False, without an effect, when its bytes are broken.
    bool FindRows(const PropertyMeta& meta, std::vector<TableLoad>& tables, std::vector<Section>& sections) {
        // A table of 2500 rows gives sections of 1024, 1024 and 452.
        constexpr uint32_t kSectionRows = 1024;
        const size_t known = sections.size();
        const Formatter& formatter = RowFormatter(meta);
        TableLoad table {std::make_shared<TableRows>(*meta.Row), {}};
        // Works on a copy, so that after broken bytes `At` still stands at the table's count and
        // `ReadTable` can start there.
        Reader at = At;
        uint32_t count = 0;
        try {
            table.Stored = at.ReadCount();
            for (uint32_t left = table.Stored.value_or(0); left;) {
                Section section {tables.size(), at.Position(), std::min(left, kSectionRows)};
                for (uint32_t i = 0; i < section.Stored; ++i) section.Count += formatter.SkipValue(at);
                left -= section.Stored;
                count += section.Count;
                sections.push_back(section);
            }
        } catch (const Error&) {
            sections.resize(known);
            return false;
        }
        At = at;
        // One block holds the whole table, and each section gets the slice after the one before.
        // With counts 1024 and 1000 and rows of 40 bytes, the third section starts at byte 80960.
        // Null rows take no space, so file order is kept without gaps.
        char* to = table.Rows->MakeRoom(count);
        for (Section& section : std::span(sections).subspan(known)) {
            section.To = to;
            to += size_t {section.Count} * formatter.Type.Size;
        }
        table.Rows->Keep(Payload.Data);
        tables.push_back(std::move(table));
        return true;
    }

    void ReadRows(const Formatter& formatter, const Section& section) const {
        const TypeInfo& type = formatter.Type;
        char* row = section.To;
        // All rows are constructed before any is read, so a fault halfway leaves no raw memory in
        // the section.
        for (uint32_t i = 0; i < section.Count; ++i) type.Ops->Construct(row + size_t {i} * type.Size);
        Reader at(Payload.All(), section.Place, true);
        for (uint32_t left = section.Stored; left; --left) {
            // After a null row the place stays free for the next one. `Count` comes from skipping
            // the same bytes, so it matches the rows filled here.
            if (formatter.DeserializeValue(at, row)) row += type.Size;
        }
    }
};

SerializedLoad::SerializedLoad(SettingContext& context, std::span<const uint8_t> file, SettingContextSeriailizationOptions options)
    : _context(context), _bytes(file), _options(std::move(options)) {}

// Defined here because `unique_ptr` needs the complete `File` to delete it.
SerializedLoad::~SerializedLoad() = default;

bool SerializedLoad::Next(LoadSerializeFileProgress& progress) {
    auto metas = _context.Metas();
    if (_index == metas.size()) return false;
    if (!_file) _file = std::make_unique<File>(_bytes, _options);
    const PropertyMeta& meta = metas[_index++];
    meta.Table(_context).Replace(std::make_shared<TableRows>(*meta.Row));
    TableLoad table = _file->ReadTable(meta);
    // The pointer is copied, as `AddRange` still needs it. The table already has the new rows
    // then, so a fault in `AddRange` leaves them in place, unlike in `All`.
    Finish(meta, table.Rows, table.Stored);
    table.Rows->AddRange();
    progress = {static_cast<int32_t>(metas.size()), static_cast<int32_t>(_index), table.Stored, &meta.Row->Type()};
    return true;
}

void SerializedLoad::Finish(const PropertyMeta& meta, std::shared_ptr<TableRows> rows, std::optional<uint32_t> stored) {
    if (_options.DebugOutput) _options.DebugOutput(Format("DP {0} x{1}", meta.Row->Type().Name, stored.value_or(0)));
    meta.Table(_context).Replace(std::move(rows));
}

void SerializedLoad::All() {
    auto metas = _context.Metas();
    _file = std::make_unique<File>(_bytes, _options);
    for (TableLoad& table : _file->ReadTogether(metas)) {
        // Thrown before `Finish`, so this table and the later ones keep their old rows, even those
        // that were read well.
        if (table.Fault) std::rethrow_exception(table.Fault);
        Finish(metas[_index++], std::move(table.Rows), table.Stored);
    }
    // Has work only when `ReadTogether` stopped early. `_index` and `At` then both stand at the
    // table that couldn't be skipped, and reading it row by row brings up the actual error.
    for (; _index < metas.size(); ++_index) {
        TableLoad table = _file->ReadTable(metas[_index]);
        table.Rows->AddRange();
        Finish(metas[_index], std::move(table.Rows), table.Stored);
    }
    _context.OnLoadFinished();
}

SerializedLoad SettingContextSeriailizationExtensions::LoadFromSerializeFileWithoutCallFinished(
    SettingContext& context, std::span<const uint8_t> file, SettingContextSeriailizationOptions options) {
    return SerializedLoad(context, file, std::move(options));
}

void SettingContextSeriailizationExtensions::LoadFromSerializeStream(SettingContext& context, std::span<const uint8_t> file,
                                                                     const SettingContextSeriailizationOptions& options) {
    SerializedLoad(context, file, options).All();
}

Bytes SettingContextSeriailizationExtensions::SaveToSerializeStream(SettingContext& context,
                                                                    const SettingContextSeriailizationOptions& options) {
    auto serializer = GetObjectSerializer(options);
    Writer payload;
    for (const PropertyMeta& meta : context.Metas()) {
        SettingTable& table = meta.Table(context);
        // An emptied table passes and is written with count 0; only one that never had rows is
        // refused.
        if (!table.Stored()) throw InvalidOperation("Data Not Load.");
        const Formatter& formatter = serializer->Resolver().ResolveFormatter(meta.Row->Type());
        // The reader takes exactly this many rows, as nothing else marks a table's end.
        payload.Write(table.Count());
        for (const void* row : table.Stored()->All()) formatter.SerializeValue(payload, row);
        if (options.DebugOutput) options.DebugOutput(Format("SP {0} x{1}", formatter.Type.Name, table.Count()));
    }
    return MakeDataFile(payload.Written(), options);
}

}  // namespace NX::Settings
