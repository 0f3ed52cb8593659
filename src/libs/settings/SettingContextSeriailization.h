#pragma once

#include "libs/serialization/ObjectSerializer.h"
#include "libs/settings/SettingContext.h"

namespace NX::Settings {

/// How a data file is written and read. Reader and writer need the same options.
struct SettingContextSeriailizationOptions {
    bool SerializeCompressed = true;
    Text SerializeSecret {};          // pass phrase; the file is enciphered only when there is one
    Text SecretAlgorithm {};          // name of the cipher; TripleDES unless given
    bool SingletonSerializer = true;  // all calls share the serializer that the first one makes
    Serialization::ObjectSerializerOptions SerializerOptions {};
    std::function<void(const Text&)> DebugOutput {};  // gets one line for each table
};

/// One table that was read.
struct LoadSerializeFileProgress {
    int32_t Total = 0;
    int32_t Index = 0;                 // from 1 to `Total`
    std::optional<uint32_t> Entities;  // rows in the file, dropped ones included; none for a null array
    const TypeInfo* SettingType = nullptr;
};

/// A load that stops after each table, so that a screen can show how far it is. Nothing is read before the first call of `Next`,
/// and `OnLoadFinished` is left to the caller.
class SerializedLoad {
public:
    SerializedLoad(SettingContext& context, std::span<const uint8_t> file, SettingContextSeriailizationOptions options);
    ~SerializedLoad();
    /// False after the last table.
    bool Next(LoadSerializeFileProgress& progress);

private:
    friend struct SettingContextSeriailizationExtensions;
    struct File;

    SettingContext& _context;
    std::span<const uint8_t> _bytes;
    SettingContextSeriailizationOptions _options;
    std::unique_ptr<File> _file;
    size_t _index = 0;

    void All();
    void Finish(const PropertyMeta& meta, std::shared_ptr<TableRows> rows, std::optional<uint32_t> stored);
};

/// Stores all tables of a registry in one file, one table after the other. The options say whether it is packed and enciphered.
struct SettingContextSeriailizationExtensions {
    static Bytes SaveToSerializeStream(SettingContext& context, const SettingContextSeriailizationOptions& options = {});
    /// Reads a whole file and finishes the load. On an error the tables before the broken one are new, the others as they were.
    static void LoadFromSerializeStream(SettingContext& context, std::span<const uint8_t> file,
                                        const SettingContextSeriailizationOptions& options = {});
    /// The bytes must stay until the last table is read.
    static SerializedLoad LoadFromSerializeFileWithoutCallFinished(SettingContext& context, std::span<const uint8_t> file,
                                                                   SettingContextSeriailizationOptions options = {});
};

}  // namespace NX::Settings
