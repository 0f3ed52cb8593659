#pragma once

#include "libs/settings/XmlSettingSerializer.h"

namespace NX::Settings {

/// Reads and writes single table files. Every read gives the rows that pass their load check.
struct SettingIO {
    template <SettingEntry R>
    static Array<R> ReadXml(std::string_view xml, std::string_view nodeName) {
        return Read<R>(xml, {"", nodeName});
    }
    /// From the bytes of a whole file.
    template <SettingEntry R>
    static Array<R> ReadXmlStream(std::span<const uint8_t> stream, std::string_view nodeName) {
        return ReadXml<R>({reinterpret_cast<const char*>(stream.data()), stream.size()}, nodeName);
    }
    template <SettingEntry R>
    static Array<R> ReadXmlFile(const Text& filename, std::string_view nodeName) {
        return Read<R>(LoadFile(filename), {filename, nodeName});
    }
    /// Writes all rows; `rows` is any range of them.
    template <SettingEntry R>
    static Text WriteXml(const auto& rows, std::string_view nodeName) {
        std::vector<const void*> places;
        for (const R& row : rows) places.push_back(&row);
        return XmlSettingSerializer(TypeOf<R>()).WriteXml(places, nodeName);
    }
    template <SettingEntry R>
    static void WriteXmlFile(const auto& rows, const Text& filename, std::string_view nodeName) {
        SaveFile(filename, WriteXml<R>(rows, nodeName));
    }

    /// Throw `IoError`.
    static Text LoadFile(const Text& filename);
    static void SaveFile(const Text& filename, std::string_view content);

private:
    template <class R>
    static Array<R> Read(std::string_view xml, const XmlSettingFileAttribute& file) {
        Array<R> rows;
        XmlSettingSerializer(TypeOf<R>()).ReadXml(xml, file, [&] { return &rows.Emplace(); });
        rows.RemoveIf([](R& row) { return !row.OnLoadFinished(); });
        return rows;
    }
};

}  // namespace NX::Settings
