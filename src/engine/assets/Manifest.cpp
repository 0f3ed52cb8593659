#include "engine/assets/Manifest.h"

#include "libs/utilities/Format.h"

#include <pugixml.hpp>
#include <sstream>

namespace engine {

const AssetKind Manifest::Kind {"Manifest", "", [](const AssetFile& file) -> AnyAsset { return Parse(file.AsText()); }};

Manifest::Manifest(Array<Entry> entries) : _entries(std::move(entries)) {
    for (uint32_t i = 0; i < _entries.Count(); ++i) _places.emplace(_entries[i].Name, i);
}

std::shared_ptr<Manifest> Manifest::Parse(std::string_view xml) {
    pugi::xml_document document;
    auto result = document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
    auto root = document.child("manifest");
    if (!result || root.attribute("version").as_int() != 1) throw FormatError("This is no manifest of version 1.");
    Array<Entry> entries;
    for (auto node : root.children("archive")) {
        Entry entry {.Name = node.attribute("name").value(), .Size = node.attribute("bytes").as_ullong()};
        if (entry.Name.IsEmpty() || !Hash128::TryParse(node.attribute("hash").value(), entry.Hash))
            throw FormatError(Format("The manifest has no name or no hash for archive {0}, '{1}'.", entries.Count() + 1, entry.Name));
        for (auto needed : node.children("needs")) entry.Needs.Add(needed.attribute("name").value());
        entries.Add(std::move(entry));
    }
    return std::make_shared<Manifest>(std::move(entries));
}

Text Manifest::ToXml() const {
    pugi::xml_document document;
    auto root = document.append_child("manifest");
    root.append_attribute("version") = 1;
    for (const Entry& entry : _entries) {
        auto node = root.append_child("archive");
        node.append_attribute("name") = std::string(entry.Name).c_str();
        node.append_attribute("hash") = std::string(entry.Hash.Text()).c_str();
        node.append_attribute("bytes") = static_cast<unsigned long long>(entry.Size);
        for (const Text& needed : entry.Needs) node.append_child("needs").append_attribute("name") = std::string(needed).c_str();
    }
    std::ostringstream out;
    document.save(out, "  ", pugi::format_indent | pugi::format_no_declaration, pugi::encoding_utf8);
    return out.str();
}

Array<Text> Manifest::Names() const {
    Array<Text> names;
    for (const Entry& entry : _entries) names.Add(entry.Name);
    return names;
}

const Manifest::Entry& Manifest::Find(std::string_view name) const {
    static const Entry unknown;
    auto found = _places.find(name);
    return found == _places.end() ? unknown : _entries[found->second];
}

}  // namespace engine
