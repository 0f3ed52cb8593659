#include "tools/packer/TemplateChecker.h"

#include "core/language/StringSettingToText.h"
#include "engine/assets/Archive.h"
#include "engine/assets/XmlFile.h"
#include "engine/log/Log.h"
#include "engine/render/Picture.h"
#include "engine/template/Expansion.h"
#include "engine/template/Template.h"
#include "settings/StringSetting.h"
#include "tools/sources/Content.h"
#include "tools/sources/Sources.h"

namespace game {

/// Data files lie in the same folders. What is no valid XML counts as a template, so its fault is reported.
static bool IsTemplate(const engine::FileSource& files, uint32_t index) {
    const Text& path = files.Paths()[index];
    if (!path.EndsWith(".xml") && !path.EndsWith(".scene")) return false;
    Bytes content = files.Read(index);
    pugi::xml_document document;
    return !document.load_buffer(content.begin(), content.Count()) || engine::IsObjectElement(document.document_element());
}

static Text FindUnknownTexts(const Template& layout, const StringTable& texts) {
    Text faults;
    for (const Handle<SceneObject>& root : layout.Objects()->Roots()) {
        for (const auto& label : root->AllBelow<StringSettingToText>(true)) {
            if (label->Id() == 0 || texts.Find(label->Id())) continue;
            faults +=
                Format("{0}: there is no text {1}.\n", layout.Path, label->StringId ? Format("{0}", label->StringId) : label->Caption);
        }
    }
    return faults;
}

/// Signs, numbers and abbreviations like "Lv." or "SSR" read the same in every language.
static bool HasWords(std::string_view text) {
    int letters = 0;
    for (unsigned char c : text) {
        letters = std::islower(c) ? letters + 1 : 0;
        if (letters == 3 || (c >= 0xE3 && c <= 0xE9)) return true;  // the first bytes of kana and Han characters
    }
    return false;
}

static Text WhyNotInLayout(const Text& path, std::string_view name, std::string_view value) {
    if (Color color; value.starts_with('#') && Color::TryParse(value, color)) return "take a colour of the theme, like $ink.";
    if (name == "fontSize" && !value.starts_with('$')) return "take a look of the theme in place of a font size.";
    // What is built in is also seen before there are tables.
    bool isText = (name == "text" || name == "placeholder") && path.StartsWith("Assets/Bundles/") && !value.starts_with('$');
    return isText && HasWords(value) ? "words need a caption, so that they are translated." : "";
}

static Text FindOwnLooks(const Text& path, Bytes content) {
    AssetFile file;
    file.Path = path;
    file.Content = std::move(content);
    XmlFile xml(file);
    Text faults;
    for (const pugi::xpath_node& found : xml.Root().select_nodes("descendant-or-self::*/@*")) {
        Text why = WhyNotInLayout(path, found.attribute().name(), found.attribute().value());
        if (!why.IsEmpty()) faults += xml.PlaceOf(found.parent(), found.attribute()).Describe(why) + "\n";
    }
    return faults;
}

static Bytes WithDotsForSprites(const Bytes& atlas) {
    pugi::xml_document document;
    if (!document.load_buffer(atlas.begin(), atlas.Count())) return atlas;
    for (pugi::xml_node sprite : document.document_element().children()) sprite.attribute("rect").set_value("0 0 1 1");
    return ToBytes(document);
}

/// Makes each picture a single pixel: templates only need it to exist, and decoding all would take longer than the rest of the packing.
static std::shared_ptr<const engine::FileSource> WithDotsForPictures(const std::shared_ptr<const engine::FileSource>& files) {
    std::map<Text, Recipe> recipes = RecipesOf(files);
    for (auto& [path, read] : recipes) {
        if (path.EndsWith(".png")) read = [] { return engine::Picture(1, 1).ToPng(); };
        if (path.EndsWith(".spriteatlas")) read = [whole = read] { return WithDotsForSprites(whole()); };
    }
    return std::make_shared<MadeFiles>(recipes);
}

Text FindTemplateFaults(const std::shared_ptr<const engine::FileSource>& whole, const StringTable& texts) {
    auto files = WithDotsForPictures(whole);
    // Otherwise built-in assets would come from the program's own folder, where they are still sources.
    if (auto own = FilesBelow(files, "Assets/Resources/"); !own->Paths().IsEmpty()) engine::BuiltIn::Use(engine::Archive::Open(own));
    engine::Archive assets = engine::Archive::Open(files);
    engine::Log::Capture log;
    Text faults;
    for (uint32_t i = 0; i < files->Paths().Count(); ++i) {
        const Text& path = files->Paths()[i];
        if (!IsTemplate(*files, i)) continue;
        Asset<Template> built = path.EndsWith(".scene") ? Asset<Template>(FindAsset<Scene>(path)) : FindAsset<Template>(path);
        if (built) faults += FindUnknownTexts(*built, texts);
        if (built && path.Contains("/GUI/")) faults += FindOwnLooks(path, files->Read(i));
        for (const engine::LogLine& line : log.Take()) {
            if (line.Level == engine::LogLevel::Info) continue;
            faults += (line.Message.Contains(path) ? "" : path + ": ") + line.Message + "\n";
        }
    }
    return faults;
}

}  // namespace game
