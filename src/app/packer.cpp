#include "core/BuildSettings.h"
#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"
#include "libs/utilities/Json.h"
#include "libs/utilities/Utility.h"
#include "tools/packer/ArchivePacker.h"
#include "tools/packer/AtlasPacker.h"
#include "tools/packer/TablePacker.h"
#include "tools/packer/TemplateChecker.h"

#include <iostream>

// Turns the content folder into what a deployment serves: <out>/<language>/settings.bytes and <out>/<platform>/<archive>.

namespace {

using namespace game;

void Write(const Text& path, const Bytes& content) {
    engine::WriteFile(path, {content.begin(), content.Count()});
    std::cout << path << ": " << content.Count() << " bytes\n";
}

void PackTables(const TablePacker& tables, const Text& content, const Text& out) {
    Bytes build = engine::ReadFile(content + "/Assets/Resources/build.json");
    Text secret = build.IsNull() ? "" : NX::FromJson<BuildSettings>(engine::AsText(build)).DataFileSecret;
    for (const Text& language : tables.Languages()) {
        Bytes file = tables.Pack(language, secret);
        Text path = Format("{0}/{1}/settings.bytes", out, language);
        Write(path, file);
        engine::WriteFile(path + ".hash", engine::AsBytes(Utility::CalcMD5String(file).ToLower()));
    }
}

void PackAssets(const TablePacker& tables, const Text& content, const Text& out, const Text& platform) {
    auto files = engine::OpenFolder(content + "/Assets", "Assets/");
    auto assets = PackAtlases(files, *tables.Load(tables.Languages()[0]));
    if (Text faults = FindTemplateFaults(assets); !faults.IsEmpty()) throw NX::FormatError(faults);
    Array<Text> singles = Text(engine::AsText(engine::ReadFile(content + "/single.txt"))).Replace("\r", "").Split("\n", true);
    for (const auto& [name, archive] : PackArchives(*assets, singles, platform)) Write(Format("{0}/{1}/{2}", out, platform, name), archive);
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 3 || count > 4) {
        std::cerr << "packer CONTENT OUT [PLATFORM]\n";
        return 2;
    }
    try {
        TablePacker tables(Text(arguments[1]) + "/Assets/Resources/setting");
        PackTables(tables, arguments[1], arguments[2]);
        PackAssets(tables, arguments[1], arguments[2], count == 4 ? arguments[3] : "windows");
    } catch (const std::exception& error) {
        std::cerr << error.what() << '\n';
        return 1;
    }
}
