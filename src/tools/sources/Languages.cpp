/*
 * Finds out which languages the content has and from which source files a given path is made. The
 * constructor reads the settings tables through the common edition, then builds one edition for
 * each language option, with its own view of the files and its own palette. SourcesOf then maps a
 * path either to the common edition or to one source for each language. Nothing changes after
 * construction.
 */
#include "tools/sources/Languages.h"

#include "libs/utilities/Format.h"
#include "libs/utilities/Json.h"

namespace game {

namespace {

constexpr Text kPalette = "Art/Palette.xml";
constexpr int kLanguageOption = 51, kLanguageSetForBundlePathes = 52;

/// The fields of the two variables that are needed here.
struct LanguageVariables {
    struct Option {
        Text Key;
        RECORD(Option)
    };
    Array<Option> Options;
    Array<Text> Pathes;
    RECORD(LanguageVariables)
};

// Both rows are read into the same object, from any matching table below the settings folder.
// Without such rows both arrays stay empty, so SourcesOf gives one source for any path.
LanguageVariables ReadVariables(const SourceFiles& files) {
    LanguageVariables variables;
    for (const auto& [path, read] : files.All()) {
        if (!path.StartsWith("Assets/Resources/setting/") || !path.EndsWith("/environment_variable.xml")) continue;
        for (pugi::xml_node row : files.Xml(path).children()) {
            const int id = row.attribute("id").as_int();
            if (id != kLanguageOption && id != kLanguageSetForBundlePathes) continue;
            NX::ReadJson(row.attribute("value").value(), NX::TypeOf<LanguageVariables>(), &variables);
        }
    }
    return variables;
}

}  // namespace

RECORD_FIELDS("LanguageVariables+Option", LanguageVariables::Option, Key)
RECORD_FIELDS("LanguageVariables", LanguageVariables, Options, Pathes)

Languages::Edition::Edition(const std::shared_ptr<const engine::FileSource>& content, const Text& language)
    : Files(std::make_shared<const SourceFiles>(content, language)) {
    // Files is initialised before this body runs, so the palette comes from the same edition's
    // view of the files. Without a palette file it stays empty.
    if (Files->All().contains(kPalette)) Palette = Values().WithDefaults(Files->Xml(kPalette));
}

Languages::Languages(const std::shared_ptr<const engine::FileSource>& content) : _common(content) {
    const LanguageVariables variables = ReadVariables(*_common.Files);
    // If a language key is listed twice, the first edition stays.
    for (const auto& option : variables.Options) _editions.emplace(option.Key, Edition(content, option.Key));
    _folders = variables.Pathes;
}

std::vector<Source> Languages::SourcesOf(const Text& path) const {
    auto folder = std::ranges::find_if(_folders, [&](const Text& folder) { return path.StartsWith(folder); });
    // This is a view into the path, and it stays empty if no folder matches.
    const std::string_view inside = folder == _folders.end() ? std::string_view() : path.View().substr(folder->Length());
    // A file that differs in more than its words lies in the subfolder of each language.
    const bool isOwn = _editions.contains(inside.substr(0, inside.find('/')));
    if (inside.empty() || isOwn) return {{_common.Files, path, path, {}, _common.Palette}};
    std::vector<Source> sources;
    // The folder is expected to end in a slash: "Assets/DialogXml/" and "a.xml" give
    // "Assets/DialogXml/en/a.xml" for "en", while the path as written stays the same for all
    // languages.
    for (const auto& [language, edition] : _editions)
        sources.push_back({edition.Files, NX::Format("{0}{1}/{2}", *folder, language, inside), path, {}, edition.Palette});
    return sources;
}

Array<Text> Languages::OwnFolders() const {
    Array<Text> own;
    for (const Text& folder : _folders) {
        for (const auto& [language, edition] : _editions) own.Add(folder + language);
    }
    return own;
}

}  // namespace game
