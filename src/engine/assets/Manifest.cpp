#include "engine/assets/Manifest.h"

#include "engine/assets/XmlFile.h"

#include <sstream>

namespace engine {

const AssetKind Manifest::Kind {"Manifest", "", [](const AssetFile& file) -> AnyAsset { return Parse(file.AsText()); }};

Manifest::Manifest(Array<Entry> entries) : _entries(std::move(entries)) {
    for (uint32_t i = 0; i < _entries.Count(); ++i) _places.emplace(_entries[i].Name, i);
}

std::shared_ptr<Manifest> Manifest::Parse(std::string_view text) {
    AssetFile file;
    file.Path = EntryName;
    file.Content = Bytes(text.begin(), text.end());
    XmlFile xml(file, "manifest");
    if (xml.Get<int32_t>(xml.Root(), "version") != 1) xml.Fail(xml.Root(), "only version 1 is known.");
    Array<Entry> entries;
    for (pugi::xml_node node : xml.Root().children("archive")) {
        Entry entry {.Name = xml.Get<Text>(node, "name"), .Size = xml.Get<uint64_t>(node, "bytes")};
        if (entry.Name.IsEmpty() || !Hash128::TryParse(node.attribute("hash").value(), entry.Hash))
            xml.Fail(node, "the archive has no name or no hash.");
        for (pugi::xml_node needed : node.children("needs")) entry.Needs.Add(xml.Get<Text>(needed, "name"));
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
