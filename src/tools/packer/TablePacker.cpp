#include "tools/packer/TablePacker.h"

#include "engine/assets/FileSource.h"
#include "engine/platform/Files.h"
#include "libs/settings/SettingContextSeriailization.h"
#include "settings/Captions.h"
#include "tools/sources/StepTable.h"
#include "tools/sources/Translation.h"

#include <filesystem>
#include <pugixml.hpp>
#include <sstream>

namespace game {

namespace {

constexpr unsigned kParse = pugi::parse_default | pugi::parse_ws_pcdata_single;

/// The columns of a row that are not empty. Each translation has its own: "Name", "Name.jp".
std::set<std::string> FilledColumns(pugi::xml_node row) {
    std::set<std::string> columns;
    for (pugi::xml_attribute attribute : row.attributes()) {
        if (*attribute.value()) columns.insert(attribute.name());
    }
    for (pugi::xml_node item : row.children()) {
        if (*item.child_value()) columns.insert(item.name());
    }
    return columns;
}

/// The languages in which the row lacks the column. The first of `languages` is the tables' own, which has no suffix.
Array<Text> LanguagesWithout(const std::string& column, const std::set<std::string>& filled, Array<Text> languages) {
    const Text own = languages[0];
    languages.RemoveIf(
        [&](const Text& language) { return filled.contains(language == own ? column : column + "." + std::string(language)); });
    return languages;
}

Text FindUntranslatedRows(const Text& file, pugi::xml_node table, const Array<Text>& languages) {
    std::set<std::string> texts;
    for (pugi::xml_node row : table.children()) {
        for (const std::string& column : FilledColumns(row)) {
            if (size_t dot = column.find('.'); dot != column.npos) texts.insert(column.substr(0, dot));
        }
    }
    Text report;
    for (pugi::xml_node row : table.children()) {
        std::set<std::string> filled = FilledColumns(row);
        for (const std::string& column : texts) {
            const Array<Text> lacking = LanguagesWithout(column, filled, languages);
            std::string_view own = row.attribute(column.c_str()) ? row.attribute(column.c_str()).value() : row.child_value(column.c_str());
            const bool isUntranslated = lacking.Count() + (own.empty() ? 0 : 1) == languages.Count();
            // Addresses and numbers stand in such columns too, and are the same in all languages.
            const bool isSameEverywhere = std::ranges::all_of(own, [](unsigned char c) { return c < 0x80; }) && !row.attribute("caption");
            if (isUntranslated && isSameEverywhere) continue;
            pugi::xml_attribute key = row.attribute("caption") ? row.attribute("caption") : row.first_attribute();
            for (const Text& language : lacking) report += Format("{0}: {1} of {2} lacks {3}.\n", file, column, key.value(), language);
        }
    }
    return report;
}

/// For a drawing or a story: what is translated in one element must be translated in all elements of that name.
Text FindUntranslatedWords(const Text& file, pugi::xml_node root, const Array<Text>& languages) {
    std::map<std::string, std::set<std::string>> texts {{"dialog_text", {"text"}}, {"dialog_show", {"parameter8"}}};
    for (const pugi::xpath_node& found : root.select_nodes("descendant::*/@*[contains(name(), '.')]")) {
        const std::string_view name = found.attribute().name();
        texts[found.parent().name()].insert(std::string(name.substr(0, name.find('.'))));
    }
    Text report;
    // Of the steps only `InsertDialog` has a text in `parameter8`, the speaker's name.
    for (const pugi::xpath_node& found : root.select_nodes("descendant::*[not(self::dialog_show) or @show_type='InsertDialog']")) {
        const std::set<std::string> filled = FilledColumns(found.node());
        for (const std::string& column : texts[found.node().name()]) {
            if (*found.node().attribute(column.c_str()).value() == '{') continue;  // it comes from a table, which is translated
            const Array<Text> lacking = LanguagesWithout(column, filled, languages);
            if (lacking.Count() == languages.Count()) continue;  // there is no text
            for (const Text& language : lacking)
                report += Format("{0}: {1} of {2} lacks {3}.\n", file, column, found.node().first_attribute().value(), language);
        }
    }
    return report;
}

}  // namespace

std::set<Text> TablePacker::FileNames() const {
    std::set<Text> files;
    for (const auto& entry : std::filesystem::directory_iterator(std::string(_tables))) {
        if (entry.path().extension() == ".xml") files.insert(entry.path().filename().string());
    }
    return files;
}

Text TablePacker::Read(std::string_view file, const Text& language) const {
    Text xml = ReadTableFile(_tables, file);
    return language == _languages[0] ? xml : Translate(xml, language);
}

Text TablePacker::FindUntranslated() const {
    Text report;
    for (const Text& file : FileNames()) {
        Text xml = ReadTableFile(_tables, file);
        pugi::xml_document table;
        table.load_buffer(xml.View().data(), xml.Length());
        report += FindUntranslatedRows(file, table.document_element(), _languages);
    }
    return report;
}

Text TablePacker::FindUntranslatedLocal(const Text& folder) const {
    std::map<uint32_t, std::set<Text>> spoken;
    for (const Text& language : _languages) {
        pugi::xml_document texts;
        texts.load_file(std::string(Format("{0}/{1}/string.xml", folder, language)).c_str());
        for (pugi::xml_node row : texts.document_element().children()) spoken[row.attribute("id").as_uint()].insert(language);
    }
    Text report;
    for (const auto& [id, languages] : spoken) {
        for (const Text& language : _languages) {
            if (!languages.contains(language)) report += Format("{0}: text {1} lacks {2}.\n", folder, id, language);
        }
    }
    return report;
}

Text TablePacker::FindUntranslatedWords(const Text& content) const {
    Text report;
    const auto files = engine::OpenFolder(content, "");
    for (uint32_t i = 0; i < files->Paths().Count(); ++i) {
        const Text& path = files->Paths()[i];
        if (path.StartsWith("Assets/Resources/setting/")) continue;
        const Bytes file = files->Read(i);
        const Text xml = path.EndsWith("dialog_show.xml") ? ReadStepLines(engine::AsText(file)) : Text(engine::AsText(file));
        pugi::xml_document document;
        if (!document.load_buffer(xml.View().data(), xml.Length())) continue;
        report += game::FindUntranslatedWords(path, document.document_element(), _languages);
    }
    return report;
}

Text TablePacker::Translate(const Text& xml, const Text& language) {
    pugi::xml_document document;
    if (!document.load_buffer(xml.View().data(), xml.Length(), kParse)) return xml;  // the load says what is wrong with it
    game::Translate(document.document_element(), language);
    std::ostringstream out;
    document.save(out, "", pugi::format_raw);
    return out.str();
}

TablePacker::TablePacker(const Text& folder) {
    namespace fs = std::filesystem;
    std::error_code error;
    for (const auto& entry : fs::directory_iterator(std::string(folder), error)) {
        if (entry.is_directory()) _tables = entry.path().string();
    }
    if (_tables.IsEmpty()) throw IoError(Format("'{0}' holds no folder of tables.", folder));
    _languages.Add(fs::path(std::string(_tables)).filename().string());

    pugi::xml_document texts;
    texts.load_file(std::string(_tables + "/string.xml").c_str());
    for (pugi::xml_attribute attribute : texts.document_element().first_child().attributes()) {
        std::string_view name = attribute.name();
        if (size_t dot = name.find('.'); dot != name.npos) _languages.Add(name.substr(dot + 1));
    }
}

std::unique_ptr<GameSettingContext> TablePacker::Load(const Text& language) const {
    auto settings = std::make_unique<GameSettingContext>();
    settings->LoadFromXmlFilesTogether([&](std::string_view file) { return Read(file, language); });
    return settings;
}

std::map<Text, Bytes> TablePacker::Files(const Text& language) const {
    std::map<Text, Bytes> files;
    for (const Text& file : FileNames()) {
        const Text xml = Read(file, language);
        files[file] = Bytes(xml.View().begin(), xml.View().end());
    }
    return files;
}

Bytes TablePacker::Pack(const Text& language, const Text& secret) const {
    SettingContextSeriailizationOptions options {.SerializeSecret = secret, .SingletonSerializer = false};
    options.SerializerOptions.LocalDateTimeTransform = Serialization::LocalDateTimeTransform::KindAndTicks;
    return SettingContextSeriailizationExtensions::SaveToSerializeStream(*Load(language), options);
}

}  // namespace game
