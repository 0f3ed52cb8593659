#include "core/BuildSettings.h"
#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Json.h"
#include "libs/utilities/Utility.h"
#include "settings/References.h"
#include "settings/Slips.h"
#include "tools/packer/ArchivePacker.h"
#include "tools/packer/AtlasPacker.h"
#include "tools/packer/TablePacker.h"
#include "tools/packer/TemplateChecker.h"
#include "tools/sources/AssetSearch.h"
#include "tools/sources/Content.h"
#include "tools/sources/Languages.h"

#include <filesystem>
#include <iostream>

// Turns the content folder into what a deployment serves: <out>/<language>/settings.bytes and <out>/<platform>/<archive>. What comes
// with the program itself goes to <out>/Resources, and videos, which are fetched one by one, to <out>/video.

namespace {

using namespace game;

constexpr std::string_view kVideos = "Assets/Video/";

/// Throws when a folder that `WriteFolder` would clear holds something else than packed files.
void RequireOwnFolders(const Text& out, const Array<Text>& languages, const Text& platform) {
    const auto has = [&](const Text& path) { return std::filesystem::exists(std::string(out + "/" + path)); };
    if (std::ranges::any_of(languages, [&](const Text& language) { return has(language + "/settings.bytes"); })) return;
    for (const Text& folder : {platform, Text("Resources"), Text("video")}) {
        if (!engine::OpenFolder(out + "/" + folder, "")->Paths().IsEmpty())
            throw NX::IoError(Format("'{0}/{1}' was not packed, and packing would delete what it holds.", out, folder));
    }
}

void WriteIfChanged(const Text& path, const Bytes& content) {
    if (Bytes old = engine::ReadFile(path); !old.IsNull() && engine::AsText(old) == engine::AsText(content)) return;
    engine::WriteFile(path, content);
}

/// Leaves these files in the folder and no others.
void WriteFolder(const Text& folder, const std::map<Text, Bytes>& files) {
    auto old = engine::OpenFolder(folder, "");
    for (const Text& name : old->Paths()) {
        if (!files.contains(name)) std::filesystem::remove(std::string(folder + "/" + name));
    }
    for (const auto& [name, content] : files) WriteIfChanged(folder + "/" + name, content);
}

std::map<Text, Bytes> FilesIn(const engine::FileSource& assets, std::string_view folder) {
    std::map<Text, Bytes> files;
    for (uint32_t i = 0; i < assets.Paths().Count(); ++i) {
        if (const Text& path = assets.Paths()[i]; path.StartsWith(folder)) files[path.View().substr(folder.size())] = assets.Read(i);
    }
    return files;
}

Text FindTableSlips(const TablePacker& tables) {
    return FindSlips([&](std::string_view file) { return tables.Read(file, tables.Languages()[0]); });
}

/// Throws for tables that can't be read, so the slips, which name their rows, are printed before.
Text FindReferenceFaults(const TablePacker& tables, const Text& content) {
    const auto loaded = tables.Load(tables.Languages()[0]);
    const AssetSearch assets(OpenContent(content));
    return FindBrokenReferences(*loaded, [&](const Text& path) { return assets.Has(path); });
}

Text ReadSecret(const Text& content) {
    const Text file = content + "/Assets/Resources/build.json";
    const Bytes build = engine::ReadFile(file);
    try {
        return build.IsNull() ? "" : NX::FromJson<BuildSettings>(engine::AsText(build)).DataFileSecret;
    } catch (const NX::FormatError& error) {
        throw NX::FormatError(Format("{0}: {1}", file, error.what()));
    }
}

void PackTables(const TablePacker& tables, const Text& content, const Text& out) {
    const Text secret = ReadSecret(content);
    for (const Text& language : tables.Languages()) {
        Bytes file = tables.Pack(language, secret);
        Text path = Format("{0}/{1}/settings.bytes", out, language);
        WriteIfChanged(path, file);
        engine::WriteFile(path + ".hash", engine::AsBytes(Utility::CalcMD5String(file).ToLower()));
    }
}

void PackAssets(const TablePacker& tables, const Text& content, const Text& out, const Text& platform) {
    auto assets = PackAtlases(*OpenContent(content));
    if (Text faults = FindTemplateFaults(assets, tables.Load(tables.Languages()[0])->String); !faults.IsEmpty())
        throw NX::FormatError(faults);
    // Each folder of a single language becomes one archive, since the files of its stories are many and small.
    const SpecialFolders folders {
        .Singles = Text(engine::AsText(engine::ReadFile(content + "/single.txt"))).Replace("\r", "").Split("\n", true),
        .Wholes = Languages(engine::OpenFolder(content, "")).OwnFolders()};
    WriteFolder(out + "/" + platform, PackArchives(*FilesBelow(assets, "Assets/", kVideos), folders, platform));
    std::map<Text, Bytes> resources = FilesIn(*assets, "Assets/Resources/");
    std::erase_if(resources, [](const auto& file) { return file.first.StartsWith("setting/"); });
    for (const Text& language : tables.Languages()) {
        for (const auto& [name, table] : tables.Files(language)) resources[Format("setting/{0}/{1}", language, name)] = table;
    }
    WriteFolder(out + "/Resources", resources);
    WriteFolder(out + "/video", FilesIn(*assets, kVideos));
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || count > 4) {
        std::cerr << "packer CONTENT OUT [PLATFORM]\n";
        return 2;
    }
    const Text platform = count == 4 ? arguments[3] : "windows";
    try {
        TablePacker tables(Text(arguments[1]) + "/Assets/Resources/setting");
        RequireOwnFolders(arguments[2], tables.Languages(), platform);
        std::cerr << tables.FindUntranslated() << tables.FindUntranslatedWords(arguments[1])
                  << tables.FindUntranslatedLocal(Text(arguments[1]) + "/Assets/Resources/LocalSetting") << FindTableSlips(tables)
                  << FindReferenceFaults(tables, arguments[1]);
        PackTables(tables, arguments[1], arguments[2]);
        PackAssets(tables, arguments[1], arguments[2], platform);
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
