#include "tools/packer/TablePacker.h"

#include "libs/settings/SettingContextSeriailization.h"
#include "libs/settings/SettingIO.h"

#include <filesystem>
#include <pugixml.hpp>
#include <set>
#include <sstream>

namespace game {

namespace {

constexpr unsigned kParse = pugi::parse_default | pugi::parse_ws_pcdata_single;

/// "Name" for "Name.jp" when the language is "jp", else nothing.
std::string Translated(std::string_view name, std::string_view language) {
    size_t dot = name.find('.');
    return dot != name.npos && name.substr(dot + 1) == language ? std::string(name.substr(0, dot)) : "";
}

void TranslateRow(pugi::xml_node row, std::string_view language) {
    for (pugi::xml_attribute attribute : row.attributes()) {
        std::string column = Translated(attribute.name(), language);
        if (!column.empty()) row.attribute(column.c_str()).set_value(attribute.value());
    }
    std::set<std::string> lists;
    for (pugi::xml_node item : row.children()) lists.insert(Translated(item.name(), language));
    lists.erase("");
    for (const std::string& column : lists) {
        while (row.remove_child(column.c_str())) {
        }
    }
    for (pugi::xml_node item : row.children()) {
        std::string column = Translated(item.name(), language);
        if (!column.empty()) item.set_name(column.c_str());
    }
}

}  // namespace

Text TablePacker::Translate(const Text& xml, const Text& language) {
    pugi::xml_document document;
    if (!document.load_buffer(xml.View().data(), xml.Length(), kParse)) return xml;  // the load says what is wrong with it
    for (pugi::xml_node row : document.document_element().children()) TranslateRow(row, language);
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
    settings->LoadFromXmlFilesTogether([&](std::string_view file) {
        Text xml = SettingIO::LoadFile(Format("{0}/{1}", _tables, file));
        return language == _languages[0] ? xml : Translate(xml, language);
    });
    return settings;
}

Bytes TablePacker::Pack(const Text& language, const Text& secret) const {
    SettingContextSeriailizationOptions options {.SerializeSecret = secret, .SingletonSerializer = false};
    options.SerializerOptions.LocalDateTimeTransform = Serialization::LocalDateTimeTransform::KindAndTicks;
    return SettingContextSeriailizationExtensions::SaveToSerializeStream(*Load(language), options);
}

}  // namespace game
