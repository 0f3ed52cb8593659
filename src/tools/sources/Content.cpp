#include "tools/sources/Content.h"

#include "engine/platform/Files.h"
#include "libs/utilities/Format.h"
#include "tools/sources/Drawings.h"
#include "tools/sources/Languages.h"
#include "tools/sources/Sounds.h"
#include "tools/sources/StepTable.h"

namespace game {

namespace {

void MakeVariants(const Source& source, Products& products);
void MakeScript(const Source& source, Products& products);

struct SourceKind {
    std::string_view Extension;
    /// Adds a recipe for each file that is made from the source. What takes time is left to the recipes.
    void (*Make)(const Source& source, Products& products);
};
constexpr SourceKind kSourceKinds[] {
    {".svg", &MakePicture},       {".spriteatlas", &MakeAtlas},      {".sound", &MakeSound}, {".tune", &MakeTune}, {".film", &MakeFilm},
    {".variants", &MakeVariants}, {"/dialog_show.xml", &MakeScript},
};

const SourceKind* KindOf(const Text& path) {
    auto kind = std::ranges::find_if(kSourceKinds, [&](const SourceKind& kind) { return path.EndsWith(kind.Extension); });
    return kind == std::end(kSourceKinds) ? nullptr : kind;
}

void AppendTree(const Source& source, pugi::xml_node parent, pugi::xml_node from, const Values& values) {
    pugi::xml_node node = AppendFilled(parent, from, values);
    source.Files->ForEachChild(source.WrittenIn, from, values,
                               [&](pugi::xml_node child, const Values& row) { AppendTree(source, node, child, row); });
}

void MakeFilledXml(const Source& source, Products& products) {
    products.Add(source, source.Path, [source] {
        pugi::xml_document document;
        AppendTree(source, document, source.Xml(), source.Given);
        return ToBytes(document);
    });
}

/// For a file that is shipped as it is, or only translated.
void MakeCopy(const Source& source, Products& products) {
    const bool isTranslated = source.Path != source.WrittenIn && source.Path.EndsWith(".xml");
    products.Add(source, source.Path,
                 [source, isTranslated] { return isTranslated ? ToBytes(source.Xml()) : source.Files->Read(source.WrittenIn); });
}

void MakeScript(const Source& source, Products& products) {
    if (source.Element) return MakeFilledXml(source, products);
    products.Add(source, source.Path, [source] {
        const Text script = ReadStepLines(engine::AsText(source.Files->Read(source.WrittenIn)));
        return ToBytes(source.Files->Parse(source.WrittenIn, script));
    });
}

void MakeVariants(const Source& source, Products& products) {
    source.Files->ForEachChild(source.WrittenIn, source.Xml(), source.Given, [&](pugi::xml_node file, const Values& row) {
        if (!file.attribute("path") || !file.first_child()) throw NX::FormatError("a <file> needs a path and its content.");
        Text path = SourceFiles::Resolve(source.Path, row.Fill(file.attribute("path").value()));
        const SourceKind* kind = KindOf(path);
        const auto make = kind ? kind->Make : &MakeFilledXml;
        make({source.Files, path, source.WrittenIn, file.first_child(), row.With(file)}, products);
    });
}

}  // namespace

std::shared_ptr<engine::FileSource> OpenContent(const Text& folder) {
    return OpenContent(engine::OpenFolder(folder, ""));
}

std::shared_ptr<engine::FileSource> OpenContent(std::shared_ptr<const engine::FileSource> sources) {
    const Languages languages(sources);
    Products products;
    for (const auto& [path, read] : languages.Files()) {
        if (!path.StartsWith("Assets/")) continue;
        const SourceKind* kind = KindOf(path);
        const auto make = kind ? kind->Make : &MakeCopy;
        try {
            for (const Source& source : languages.SourcesOf(path)) make(source, products);
        } catch (const NX::FormatError& error) {
            throw NX::FormatError(NX::Format("{0}: {1}", path, error.what()));
        }
    }
    for (const Text& path : products.UsedUp) products.Files.erase(path);
    return std::make_shared<MadeFiles>(products.Files);
}

std::shared_ptr<engine::FileSource> FilesBelow(std::shared_ptr<const engine::FileSource> files, std::string_view start,
                                               std::string_view except) {
    std::map<Text, Recipe> recipes = RecipesOf(files);
    std::erase_if(recipes,
                  [&](const auto& file) { return !file.first.StartsWith(start) || (!except.empty() && file.first.StartsWith(except)); });
    return std::make_shared<MadeFiles>(recipes);
}

}  // namespace game
