#include "libs/settings/SettingContextSeriailization.h"
#include "libs/settings/TableRows.h"
#include "libs/settings/XmlSettingSerializer.h"
#include "rules/items/ItemRows.h"
#include "settings/EnvironmentVariableSetting.h"
#include "settings/GameSettingContext.h"

#include <benchmark/benchmark.h>
#include <lz4.h>
#include <pugixml.hpp>
#include <random>

// Loads the game's tables with 200,000 rows, and the same bytes with the libraries alone, to compare.

namespace game {
namespace {

constexpr uint32_t kTexts = 40'000, kRowsOfOthers = 1'660;  // 200,000 rows together
constexpr size_t kChunk = 1024 * 1024;

/// Fills rows of any class with values that look like those of a game.
class RowMaker {
public:
    /// Some classes read numbers from their texts, and a few refuse random values, so they get none.
    enum class Texts { Words, Numbers, None };

    void Fill(const TypeInfo& type, char* row, uint32_t number, Texts texts) {
        _number = number;
        _texts = texts;
        bool isKey = true;
        for (const TypeInfo* at = &type; at; at = at->Base ? &at->Base() : nullptr) {
            for (const FieldInfo& field : at->Fields) {
                const TypeInfo& value = field.Type();
                if (isKey && WriteNumber(value, row + field.Offset, number)) {
                    isKey = false;
                } else {
                    Fill(value, row + field.Offset, field.Name);
                }
            }
        }
    }

private:
    std::minstd_rand _random {7};
    uint32_t _number = 0;
    Texts _texts {};

    static bool WriteNumber(const TypeInfo& type, char* value, uint32_t number) {
        return WithNumber((type.Kind == TypeKind::Enum ? type.Element() : type).Kind, [&](auto stored) {
            stored = static_cast<decltype(stored)>(number);
            std::memcpy(value, &stored, sizeof stored);
        });
    }
    uint32_t Draw(uint32_t below) { return static_cast<uint32_t>(_random()) % below; }

    void Fill(const TypeInfo& type, char* value, std::string_view name) {
        if (_texts == Texts::None) {
            if (type.Kind == TypeKind::Enum) WriteMember(type, value, type.Members[0].Value);
            return;
        }
        switch (type.Kind) {
            case TypeKind::Text: *reinterpret_cast<Text*>(value) = MakeText(name); break;
            case TypeKind::Decimal: *reinterpret_cast<Decimal*>(value) = Decimal(Draw(100000)) / 100; break;
            case TypeKind::Single: *reinterpret_cast<float*>(value) = static_cast<float>(Draw(100)) / 4; break;
            case TypeKind::Boolean: *value = static_cast<char>(Draw(2)); break;
            case TypeKind::Enum: WriteMember(type, value, type.Members[Draw(static_cast<uint32_t>(type.Members.size()))].Value); break;
            case TypeKind::Array: {
                const TypeInfo& element = type.Element();
                Items items = type.Ops->Renew(value, 5);
                for (uint32_t i = 0; i < items.Count; ++i) {
                    char* item = static_cast<char*>(items.First) + i * element.Size;
                    // Some classes want the ids in a column to differ.
                    if (element.Kind == TypeKind::Enum || !WriteNumber(element, item, Draw(100) * 5 + i)) Fill(element, item, name);
                }
                break;
            }
            default: WriteNumber(type, value, Draw(3) ? 0 : Draw(100));
        }
    }

    Text MakeText(std::string_view name) {
        if (_texts == Texts::Numbers) return "5";
        if (name.find("Time") != std::string_view::npos) return Draw(4) ? "" : "2024/3/1 12:00:00";
        if (name.find("Pic") != std::string_view::npos) return Format("Icon/{0}/{1}.png", name, Draw(1000));
        return Format("{0} {1}: 每回合恢復{2}點", name, _number, Draw(1000));
    }
};

std::shared_ptr<TableRows> MakeRows(const PropertyMeta& meta, uint32_t count, RowMaker::Texts texts) {
    auto rows = std::make_shared<TableRows>(*meta.Row);
    const TypeInfo& type = meta.Row->Type();
    RowMaker maker;
    bool isEnumKey = type.Fields.size() && type.Fields[0].Type().Kind == TypeKind::Enum;
    for (uint32_t i = 0; i < (isEnumKey ? 2 : count); ++i) maker.Fill(type, static_cast<char*>(rows->Make()), i + 1, texts);
    rows->AddRange();
    for (const void* row : rows->All()) {
        if (meta.Row->TimeInitialize) meta.Row->TimeInitialize(const_cast<void*>(row), "+09");
    }
    return rows;
}

struct Sample {
    GameSettingContext Settings;
    Bytes File, Payload;
    std::map<std::string_view, Text> Xml;
    size_t Rows = 0;

    Sample() {
        auto metas = Settings.Metas();
        for (const PropertyMeta& meta : metas) {
            uint32_t count = meta.Name == "String" ? kTexts : kRowsOfOthers;
            std::shared_ptr<TableRows> rows;
            for (auto texts : {RowMaker::Texts::Words, RowMaker::Texts::Numbers, RowMaker::Texts::None}) {
                try {
                    rows = MakeRows(meta, count, texts);
                    break;
                } catch (const Error&) {
                }
            }
            meta.Table(Settings).Replace(rows);
            Rows += rows->All().size();
        }
        auto environment = std::make_shared<TableRows>(Settings.EnvironmentVariable.Class());
        *static_cast<EnvironmentVariableSetting*>(environment->Make()) = {EnvironmentVariableDefine::TimeZone, "+09"};
        *static_cast<EnvironmentVariableSetting*>(environment->Make()) = {EnvironmentVariableDefine::TimeReset, "4:00"};
        environment->AddRange();
        Settings.EnvironmentVariable.Replace(environment);
        for (const PropertyMeta& meta : metas) {
            for (const XmlSettingFileAttribute& file : meta.Row->Files) {
                bool isFirst = &file == meta.Row->Files.data();
                auto rows = meta.Table(Settings).Entries();
                Xml[file.FileName] = XmlSettingSerializer(meta.Row->Type()).WriteXml(isFirst ? rows : decltype(rows)(), file.NodeName);
            }
        }
        File = SettingContextSeriailizationExtensions::SaveToSerializeStream(Settings);
        Payload = SettingContextSeriailizationExtensions::SaveToSerializeStream(Settings, {.SerializeCompressed = false});
    }

    static const Sample& Get() {
        static const Sample sample;
        return sample;
    }
};

/// The least that any program must do to have the content in its memory.
void UnpackWithLz4Alone(benchmark::State& state) {
    const Bytes& payload = Sample::Get().Payload;
    std::vector<std::vector<char>> chunks;
    for (size_t at = 0; at < payload.Count(); at += kChunk) {
        int size = static_cast<int>(std::min<size_t>(kChunk, payload.Count() - at));
        auto& chunk = chunks.emplace_back(LZ4_compressBound(size));
        auto from = reinterpret_cast<const char*>(payload.begin() + at);
        chunk.resize(static_cast<size_t>(LZ4_compress_default(from, chunk.data(), size, static_cast<int>(chunk.size()))));
    }
    for (auto _ : state) {
        auto plain = std::make_unique_for_overwrite<char[]>(chunks.size() * kChunk);
        char* to = plain.get();
        for (const auto& chunk : chunks) to += LZ4_decompress_safe(chunk.data(), to, static_cast<int>(chunk.size()), kChunk);
        benchmark::DoNotOptimize(plain);
    }
}
BENCHMARK(UnpackWithLz4Alone)->Name("Tables/LZ4 alone")->Unit(benchmark::kMillisecond)->UseRealTime();

/// Does not count the time in which the tables are freed again.
template <class F>
void Load(benchmark::State& state, F load) {
    state.counters["rows"] = static_cast<double>(Sample::Get().Rows);  // also makes the sample before the time runs
    for (auto _ : state) {
        auto settings = std::make_unique<GameSettingContext>();
        load(*settings);
        state.PauseTiming();
        settings = nullptr;
        state.ResumeTiming();
    }
}

void LoadDataFile(benchmark::State& state) {
    Load(state, [](auto& settings) { SettingContextSeriailizationExtensions::LoadFromSerializeStream(settings, Sample::Get().File); });
}
BENCHMARK(LoadDataFile)->Name("Tables/data file")->Unit(benchmark::kMillisecond)->UseRealTime();

void ParseWithPugixmlAlone(benchmark::State& state) {
    const auto& files = Sample::Get().Xml;
    for (auto _ : state) {
        for (const auto& [name, xml] : files) {
            pugi::xml_document document;
            benchmark::DoNotOptimize(document.load_buffer(xml.View().data(), xml.Length()));
        }
    }
}
BENCHMARK(ParseWithPugixmlAlone)->Name("Tables/pugixml alone")->Unit(benchmark::kMillisecond)->UseRealTime();

void LoadXmlFiles(benchmark::State& state) {
    Load(state,
         [](auto& settings) { settings.LoadFromXmlFilesTogether([](std::string_view file) { return Sample::Get().Xml.at(file); }); });
}
BENCHMARK(LoadXmlFiles)->Name("Tables/XML files")->Unit(benchmark::kMillisecond)->UseRealTime();

void FindRow(benchmark::State& state) {
    const auto& items = Sample::Get().Settings.Item;
    uint32_t id = 0;
    for (auto _ : state) {
        id = (id + 7919) % items.Count();
        benchmark::DoNotOptimize(items.Find(id + 1)->Name);
    }
}
BENCHMARK(FindRow)->Name("Tables/find a row");

}  // namespace
}  // namespace game
