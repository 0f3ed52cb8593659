/*
 * Loads the text of a table file and, for string.xml alone, adds the captions kept in a folder
 * beside it. ReadTableFile gathers the caption files and parses the table, then CaptionJoiner
 * appends a row per caption and watches over the ids. The joined table is written back to text, so
 * callers get one XML text either way.
 */
#include "settings/Captions.h"

#include "libs/settings/SettingIO.h"
#include "libs/utilities/Format.h"

#include <filesystem>
#include <pugixml.hpp>
#include <sstream>

namespace game {

namespace {

namespace fs = std::filesystem;

// Holds only a handle to the table, so the document it belongs to must outlive the joiner.
class CaptionJoiner {
public:
    CaptionJoiner(pugi::xml_node table, std::string language) : _table(table), _language(std::move(language)) {
        // The numbered texts claim their ids first, so a caption that takes one of them is
        // reported.
        for (pugi::xml_node row : table.children()) _owners[row.attribute("id").as_uint()] = "string.xml";
    }

    void Add(const fs::path& file) {
        pugi::xml_document document;
        if (auto result = document.load_file(file.c_str()); !result) {
            // The last caption is the faulty one: reading stopped there, or it was never closed and holds all that follow.
            const pugi::xml_node caption = document.document_element().last_child();
            throw FormatError(Format("{0}: {1} in '{2}'.", file.string(), result.description(), caption.name()));
        }
        for (pugi::xml_node caption : document.document_element().children()) {
            pugi::xml_attribute number = caption.attribute("id");
            // A caption with an id attribute goes by that number. Otherwise the element Buy in
            // Shop.xml is named "Shop.Buy" and gets a hashed id.
            std::string name = number ? number.value() : file.stem().string() + "." + caption.name();
            // Catches repeated names as well as different names whose hashes meet. The first owner
            // stays in the map, so the error can name both.
            auto [owner, isNew] = _owners.try_emplace(TextId(name), Format("{0} of {1}", name, file.filename().string()));
            if (!isNew) throw FormatError(Format("{0}: the id of {1} is taken by {2}.", file.string(), name, owner->second));
            AddRow(name, caption);
        }
    }

private:
    pugi::xml_node _table;
    std::string _language;
    std::unordered_map<uint32_t, Text> _owners;

    void AddRow(const std::string& name, pugi::xml_node caption) {
        pugi::xml_node row = _table.append_child("string");
        row.append_attribute("id") = TextId(name);
        row.append_attribute("caption") = name.c_str();  // for error messages; not a column
        // A caption without words in this language gets an empty text, since pugixml gives "" for
        // a missing attribute.
        row.append_attribute("text") = caption.attribute(_language.c_str()).value();
        for (pugi::xml_attribute words : caption.attributes()) {
            std::string language = words.name();
            if (language != "id" && language != _language) row.append_attribute(("text." + language).c_str()) = words.value();
        }
    }
};

}  // namespace

Text ReadTableFile(const Text& folder, std::string_view file) {
    Text xml = SettingIO::LoadFile(Format("{0}/{1}", folder, file));
    if (file != "string.xml") return xml;
    // Normalized because the language is taken from the parent folder's name below: "data/en/."
    // would otherwise give "." instead of "en".
    fs::path captions = (fs::path(std::string(folder)) / "captions").lexically_normal();
    // A directory is listed in no fixed order. The sorted set makes the rows, and the owner named
    // in a clash, the same on each run.
    std::set<fs::path> files;
    std::error_code none;
    // With the error code, a missing folder gives an empty listing instead of an exception, and
    // the table is returned as it was.
    for (const auto& entry : fs::directory_iterator(captions, none)) {
        if (entry.path().extension() == ".xml") files.insert(entry.path());
    }
    pugi::xml_document table;
    if (files.empty() || !table.load_buffer(xml.View().data(), xml.Length())) return xml;  // the load says what is wrong with it

    CaptionJoiner joiner(table.document_element(), captions.parent_path().filename().string());
    for (const fs::path& path : files) joiner.Add(path);
    std::ostringstream out;
    table.save(out, "  ");
    return out.str();
}

}  // namespace game
