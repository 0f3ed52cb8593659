#include "tools/packer/ArchivePacker.h"

#include "engine/assets/Manifest.h"
#include "engine/template/Expansion.h"
#include "libs/utilities/Format.h"

#include <pugixml.hpp>
#include <set>

namespace game {

namespace {

constexpr std::string_view kBuiltIn = "Assets/Resources/";

Text ArchiveName(std::string_view path, const SpecialFolders& folders) {
    auto isAround = [&](const Text& folder) { return path.starts_with(folder + "/"); };
    const auto whole = std::ranges::find_if(folders.Wholes, isAround);
    Text name = path.substr(0, path.rfind('/'));
    if (whole != folders.Wholes.end()) {
        name = *whole;
    } else if (std::ranges::any_of(folders.Singles, isAround)) {
        name = path;
    }
    return name.Replace("/", "-").Replace(".", "_").ToLower();
}

std::string_view WithoutExtension(std::string_view path) {
    size_t dot = path.rfind('.');
    return dot == path.npos || path.find('/', dot) != path.npos ? path : path.substr(0, dot);
}

/// True when an `if` keeps the element out of the layout, its own or one around it.
bool IsLeftOut(pugi::xml_node node) {
    if (!node) return false;
    std::string_view condition = node.attribute("if").as_string("true");
    return condition.empty() || condition == "false" || IsLeftOut(node.parent());
}

/// Finds the paths of assets in a content file. Commas separate them, "@" precedes a pattern and "#" a part.
struct ReferenceFinder : pugi::xml_tree_walker {
    Text File;
    std::set<Text> Found;
    std::set<Text> Elements;  // each may be a widget with a file of its own

    void Add(std::string_view values) {
        for (const Text& value : Text(values).Split(",", true)) {
            Text trimmed = value.Trim();
            std::string_view path = trimmed.View();
            if (path.starts_with('@')) path.remove_prefix(1);
            path = path.substr(0, path.find('#'));
            if (path.starts_with("./") || path.starts_with("Assets/")) Found.insert(engine::ResolvePath(File, path));
        }
    }
    bool for_each(pugi::xml_node& node) override {
        if (IsLeftOut(node)) return true;
        if (node.type() == pugi::node_element) Elements.insert(node.name());
        Add(node.value());
        for (pugi::xml_attribute attribute : node.attributes()) Add(attribute.value());
        return true;
    }
};

std::set<Text> FindReferences(const Text& path, const Bytes& content, const std::map<Text, Text>& archives) {
    ReferenceFinder finder;
    finder.File = path;
    pugi::xml_document document;
    if (document.load_buffer(content.begin(), content.Count())) document.traverse(finder);
    for (const Text& element : finder.Elements) {
        Text widget = Format("{0}{1}.xml", engine::kWidgetFolder, element);
        if (archives.contains(widget.ToLower())) finder.Found.insert(widget);
    }
    return finder.Found;
}

struct Package {
    Array<engine::ArchiveEntry> Entries;
    std::set<Text> Needs;  // other archives; at first only those that its own files name
};

void AddNeedsOfNeeds(std::map<Text, Package>& packages) {
    for (auto& [name, package] : packages) {
        std::vector<Text> open(package.Needs.begin(), package.Needs.end());
        while (!open.empty()) {
            const std::set<Text>& further = packages[open.back()].Needs;
            open.pop_back();
            for (const Text& need : further) {
                if (package.Needs.insert(need).second) open.push_back(need);
            }
        }
        package.Needs.erase(name);
    }
}

}  // namespace

std::map<Text, Bytes> PackArchives(const engine::FileSource& assets, const SpecialFolders& folders, const Text& manifestName) {
    std::map<Text, Package> packages;
    std::map<Text, Text> archives;  // by path in small letters, with and without extension; empty for built-in files
    for (uint32_t i = 0; i < assets.Paths().Count(); ++i) {
        const Text& path = assets.Paths()[i];
        Text archive = path.StartsWith(kBuiltIn) ? "" : ArchiveName(path, folders);
        for (std::string_view name : {path.View(), WithoutExtension(path)}) archives.emplace(Text(name).ToLower(), archive);
        if (!archive.IsEmpty()) packages[archive].Entries.Add({path, assets.Read(i)});
    }

    Text missing;
    for (auto& [name, package] : packages) {
        for (const engine::ArchiveEntry& entry : package.Entries) {
            for (const Text& reference : FindReferences(entry.Path, entry.Content, archives)) {
                auto found = archives.find(reference.ToLower());
                if (found == archives.end()) {
                    missing += Format("{0}: there is no '{1}'.\n", entry.Path, reference);
                } else if (!found->second.IsEmpty()) {
                    package.Needs.insert(found->second);
                }
            }
        }
    }
    if (!missing.IsEmpty()) throw NX::FormatError(missing);
    AddNeedsOfNeeds(packages);

    std::map<Text, Bytes> files;
    Array<engine::Manifest::Entry> entries;
    for (auto& [name, package] : packages) {
        Bytes content = engine::WriteArchive(std::move(package.Entries));
        entries.Add({name, engine::Hash128::Of({content.begin(), content.Count()}), content.Count(),
                     Array<Text>(package.Needs.begin(), package.Needs.end())});
        files.emplace(name, std::move(content));
    }
    Text manifest = engine::Manifest(std::move(entries)).ToXml();
    Bytes bytes(manifest.Length());
    std::ranges::copy(manifest.View(), bytes.begin());
    files[manifestName] = engine::WriteArchive({{Text(engine::Manifest::EntryName), std::move(bytes)}});
    return files;
}

}  // namespace game
